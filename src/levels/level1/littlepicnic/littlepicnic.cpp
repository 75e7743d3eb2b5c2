// The picnic in the park: twelve things lie on the clasps of a basket, and the basket holds the family's
// symbol.
#include "interface/ui.h"
#include "levels/common/search_scene.h"
#include "levels/level1/level1.h"
#include "services/rules.h"

namespace wendlecott {

namespace {

// The first twelve tasks of the table hide one clasp each. The code counts on that order: index i
// means task i, its clasp and its hole, while 12 is the newspaper and 13 the symbol.
constexpr int clasp_count = 12;
constexpr double clasp_size = 40;
constexpr double fly_time = 0.6;
constexpr double open_time = 1;
constexpr double newspaper_time = 0.4;

// What stands under later comes out in stages: the small newspaper when the basket is open, the
// large one when the small one is pressed, the symbol when the newspaper task is done.
const SearchSceneTable picnic = {
    .name = "littlepicnic",
    .host = "rm_park",
    .reward = "inv_wendlecottssymbol",
    .tasks = {"pie", "garnet", "pretzel", "cake", "pepper", "fungus", "garlic", "egg", "umbrella", "book",
              "apple", "grapes", "newspaper", "wendlecottssymbol"},
    .tools = {{.task = "apple",
               .name = "knife",
               .sound = "cut",
               .remark = "bbt_littlepicnic_use_knife",
               .remark_sound = "metal_small"},
              {.task = "book",
               .name = "amulet",
               .sound = "metal",
               .remark = "bbt_littlepicnic_use_amulet",
               .remark_sound = "metal_small"}},
    .notes = {{.name = "readbook"}},
    .later = {"newspaper_small", "newspaper", "wendlecottssymbol"},
    .backdrop = "pictures/places/level1/littlepicnic.svg",
    .props = {{"newspaper", "frame:paper", {512, 300, 430, 340}},
              {"wendlecottssymbol", "wendlecottssymbol", {512, 270, 100}}},
    .way_back = {930, 548, 100},
    .ambience = {"night"},
};

class LittlePicnic : public SearchScene {
 public:
  explicit LittlePicnic(Story& story) : SearchScene(story, picnic) {}

  void Open() override { story_.rules.tutorial.Show("tutorial_page_6"); }

 private:
  void Build() override {
    basket_ = Get("clk_basket");
    small_newspaper_ = Get("newspaper_small");
    newspaper_ = Get("newspaper");
    basket_.On(Touch::Press, [this] { Tap(basket_, "bbt_littlepicnic_clk_basket", "rope"); });
    const auto add_clasp = [](Object parent, std::string name, Vec at, double depth) {
      return parent.Add({.name = std::move(name),
                         .kind = Kind::Picture,
                         .at = at,
                         .size = {clasp_size, clasp_size},
                         .depth = depth,
                         .picture = "clasp"});
    };
    for (std::size_t i = 0; i < clasp_count; ++i) {
      const Object thing = Get(table_.tasks[i]);
      // It shares the thing's parent, position and depth, so it lies exactly where the thing lies,
      // and stays switched off until Arrange sees that the thing is found.
      loose_[i] = add_clasp(thing.Parent(), ClaspName(i), thing.Position(), thing.Depth()).Switch(false);
      loose_[i].On(Touch::Press, [this, i] { CollectClasp(i); });
      // Two rows of six, centred on the basket: clasp 0 goes to x = (0 - 2.5) * 36 = -90 and clasp
      // 5 to 90, both at y 16; clasp 6 starts the second row at -90, 58.
      const Vec hole = {(static_cast<double>(i % 6) - 2.5) * 36, i < 6 ? 16.0 : 58.0};
      // As a child of the basket it is stretched with it when the basket opens. It takes no
      // presses, and is unseen until its clasp has arrived.
      fixed_[i] = add_clasp(basket_, "", hole, 1).SetInput(false).SetAlpha(0);
    }
    small_newspaper_.On(Touch::Press, [this] { OpenNewspaper(); });
    newspaper_.Add({.kind = Kind::Text,
                    .text = "str_littlepicnic_newspaper",
                    .style = theme::Wrapped(theme::note, 370)});
    // Escape puts it away, as any other paper.
    story_.rules.back_key.in_room[Name()] = [this] {
      // With the paper unfolded the key finds the newspaper, and Arrange can then bring out the
      // symbol. Otherwise it does what the menu button does.
      newspaper_.Active() ? Find("newspaper") : story_.ui.hud.menu_button.on_click();
    };
  }

  void Begin() override {
    Record()["parts"] = Value::List(clasp_count, false);
    Record()["newspaper"] = false;
  }

  std::string ClaspName(std::size_t i) const { return NameOf(Join("parts_", std::to_string(i + 1))); }
  // The clasp that lies under a thing is free once the thing is found.
  bool IsFree(std::size_t i) const { return IsFound(table_.tasks[i]); }
  // A list that is too short counts as clasps not yet fixed, instead of being read past its end.
  bool IsFixed(std::size_t i) const {
    const Value::List& parts = std::as_const(Record())["parts"].Items();
    return i < parts.size() && parts[i].Flag();
  }
  int Count(bool (LittlePicnic::*what)(std::size_t) const) const {
    int count = 0;
    for (std::size_t i = 0; i < clasp_count; ++i) count += (this->*what)(i);
    return count;
  }

  // Derives what is shown from the finds and the record, not from what happened just before, so it
  // can be called after each change. The stages are worked through in order, and each builds on
  // the one before.
  void Arrange() override {
    for (std::size_t i = 0; i < clasp_count; ++i) {
      if (IsFixed(i)) {
        loose_[i].Delete();
        // collected_ isn't saved. Without this a clasp restored from the record would count as
        // still lying there, and CollectClasp wouldn't notice the last one.
        collected_[i] = true;
      }
      if (IsFree(i) && !collected_[i]) loose_[i].Switch(true);
      fixed_[i].SetAlpha(IsFixed(i) ? 1 : 0);
    }
    const int left = clasp_count - Count(&LittlePicnic::IsFixed);
    const bool read = IsFound("newspaper");
    const bool unfolded = left == 0 && std::as_const(Record())["newspaper"].Flag();
    if (left == 0) {
      basket_.SetInput(false).SetPicture("picnic_hamper_open");
      small_newspaper_.Switch(true);
    }
    if (unfolded) {
      small_newspaper_.Delete();
      // The scale is set here too, because the record may say unfolded although OpenNewspaper
      // hasn't run its animation on this object.
      if (!read) newspaper_.SetScale(1).Switch(true);
    }
    if (read && !IsFound("wendlecottssymbol")) Get("wendlecottssymbol").Switch(true);

    // Until all twelve things are found the task line stays as it is. Then it counts the missing
    // clasps: with 3 fixed it says 9.
    if (Count(&LittlePicnic::IsFree) < clasp_count) return;
    if (left > 0) return Ask("str_littlepicnic_clasps", {std::to_string(left)});
    Ask(read ? "str_littlepicnic_symbol" : "str_littlepicnic_find_newspaper");
  }

  void Found(const std::string&) override { Arrange(); }

  void CollectClasp(std::size_t i) {
    // Marked before it flies, so that an Arrange in the meantime, after another find, doesn't
    // switch the flying clasp on again.
    collected_[i] = true;
    Callback arrived = [this, i] { FixClasp(i); };
    // After the last one nothing else may happen before the basket is open.
    if (std::all_of(collected_.begin(), collected_.end(), [](bool collected) { return collected; })) {
      arrived = story_.locks.Until(std::move(arrived));
    }
    story_.PlaySound("whoosh");
    story_.platform.flights.Start({.carried = loose_[i].SetInput(false),
                                   .target = fixed_[i],
                                   .seconds = fly_time,
                                   .lift = 60,
                                   .arrived = std::move(arrived)});
  }

  void FixClasp(std::size_t i) {
    story_.PlaySound("metal");
    Value::List& parts = Record()["parts"].MakeList();
    // Makes index i valid even when the record holds a shorter list; marks already there are kept.
    parts.resize(clasp_count, false);
    parts[i] = true;
    if (Count(&LittlePicnic::IsFixed) < clasp_count) return Arrange();
    // The last clasp is swapped and the count set to 0 by hand, because this time Arrange waits
    // until the basket is half open.
    loose_[i].Delete();
    fixed_[i].SetAlpha(1);
    Ask("str_littlepicnic_clasps", {"0"});
    story_.PlaySound("rope");
    basket_.Animate(Property::Scale,
                    {{0, softly, 1, 1}, {open_time / 2, softly, 1.15, 0.9}, {open_time, softly, 1, 1}},
                    story_.locks.Until());
    // At 0.5 of 1 second the basket is at its widest, so the change to the open picture falls into
    // the movement.
    basket_.After(open_time / 2, [this] { Arrange(); });
  }

  void OpenNewspaper() {
    story_.PlaySound("page");
    story_.rules.remarks.Show("bbt_littlepicnic_clk_newspaper");
    small_newspaper_.FadeTo(0, newspaper_time);
    newspaper_.Switch(true).Animate(Property::Scale,
                                    {{0, evenly, 0, 0}, {newspaper_time, slowing_down, 1, 1}},
                                    story_.locks.Until([this] {
                                      // Recorded when the paper is fully open. If the scene ends
                                      // before that, the small newspaper is there to be pressed
                                      // again.
                                      Record()["newspaper"] = true;
                                      Arrange();
                                    }));
  }

  // The last two tasks wait for all that comes before them, and a hint for them shows the next step.
  std::vector<SearchTask> Tasks() const override {
    std::vector<SearchTask> tasks = SearchScene::Tasks();
    std::vector<TaskHint> chain;
    for (const SearchTask& task : tasks) {
      if (task.name == "newspaper") break;
      chain.insert(chain.end(), task.hint.begin(), task.hint.end());
    }
    for (std::size_t i = 0; i < clasp_count; ++i) chain.push_back({{ClaspName(i)}});
    for (const char* name : {"newspaper_small", "newspaper", "wendlecottssymbol"}) {
      chain.push_back({{NameOf(name)}});
    }
    // Both get the whole chain: the hints of the twelve things, then twelve clasps, then three
    // more steps. The indices hold because these two tasks come last in the table.
    tasks[clasp_count].hint = tasks[clasp_count + 1].hint = chain;
    return tasks;
  }

  Object basket_;
  Object small_newspaper_;
  Object newspaper_;
  std::array<Object, clasp_count> loose_;  // on the grass
  std::array<Object, clasp_count> fixed_;  // on the basket
  std::array<bool, clasp_count> collected_ = {};
};

}  // namespace

std::unique_ptr<Room> MakeLittlePicnic(Story& story) {
  return std::make_unique<LittlePicnic>(story);
}

}  // namespace wendlecott
