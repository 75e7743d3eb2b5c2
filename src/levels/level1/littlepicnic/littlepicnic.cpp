// The picnic in the park: twelve things lie on the clasps of a basket, and the basket holds the family's
// symbol.
#include "levels/common/ho_scene.h"
#include "levels/level1/level1.h"

namespace wendlecott {

namespace {

constexpr int clasp_count = 12;
constexpr Vec basket_place = {512, 300};
constexpr double basket_size = 250;
constexpr double clasp_size = 46;
constexpr double fly_time = 0.6;
constexpr double open_time = 1;
constexpr double newspaper_time = 0.4;
constexpr Vec newspaper_size = {430, 340};

const HoSceneTable picnic = {
    .name = "littlepicnic",
    .host = "rm_park",
    .reward = "inv_wendlecottssymbol",
    .things = {{.task = "pie", .picture = "🥧"},
               {.task = "garnet", .picture = "💎"},
               {.task = "pretzel", .picture = "🥨"},
               {.task = "cake", .picture = "🍰"},
               {.task = "pepper", .picture = "🌶️"},
               {.task = "fungus", .picture = "🍄"},
               {.task = "garlic", .picture = "🧄"},
               {.task = "egg", .picture = "🥚"},
               {.task = "umbrella", .picture = "☂️"},
               {.task = "book", .picture = "📖", .size = 76},
               {.task = "apple", .picture = "pictures/half_apple.svg", .size = 70},
               {.task = "grapes", .picture = "🍇"},
               {.task = "newspaper", .picture = "frame:paper", .at = basket_place, .later = true},
               {.task = "wendlecottssymbol", .picture = "🔰", .size = 100, .at = basket_place, .later = true}},
    .tools = {{.task = "apple",
               .name = "knife",
               .picture = "🔪",
               .place_picture = "🍎",
               .sound = "level1/aud_cut_knife",
               .remark = "bbt_littlepicnic_use_knife",
               .remark_sound = "level1/aud_xx_amulet"},
              {.task = "book",
               .name = "amulet",
               .picture = "🧿",
               .place_picture = "pictures/locked_book.svg",
               .sound = "level1/aud_ins_metal1",
               .remark = "bbt_littlepicnic_use_amulet",
               .remark_sound = "level1/aud_xx_amulet"}},
    .notes = {{.object = "spr_littlepicnic_readbook", .text = "str_littlepicnic_readbook"}},
    .clutter = {"🧀", "🍞", "🥖", "🍷",    "🥕", "🍋", "🌼", "🍓",    "🥐", "🍐",    "☕",    "🌿", "🥒",
                "🍪",    "🐞", "🍊",    "🥜", "🧂", "🍒", "🌰", "🐌",    "🍌",    "🌻",    "🥄", "🍑", "🦋",
                "🥔", "🍯", "🍀",    "🫖", "🧅", "🍂", "🌽", "🪵", "🐜",    "🥦", "🍅",    "🌸"},
    .kept_free = {{382, 170, 260, 260}},
    .backdrop = "#86a75a #3c5a2c",
    .ambience = {"common/audio/level1/aud_park_env"},
};

class LittlePicnic : public HoScene {
 public:
  explicit LittlePicnic(Story& story) : HoScene(story, picnic) {}

  void Open() override { story_.rules.tutorial.TutorialShow("tutorial_page_6"); }

 private:
  void Build() override {
    const Object room = story_.scene[Name()];
    basket_ = room.Add({.name = "obj_littlepicnic_clk_basket",
                        .kind = Kind::Picture,
                        .at = basket_place,
                        .size = {basket_size, basket_size},
                        .depth = 1,
                        .picture = "🧺"});
    basket_.On(Touch::Press, [this] { Tap(basket_, "bbt_littlepicnic_clk_basket", "level1/aud_xx_basket"); });

    const auto add_clasp = [](Object parent, std::string name, Vec at) {
      return parent.Add({.name = std::move(name),
                         .kind = Kind::Picture,
                         .at = at,
                         .size = {clasp_size, clasp_size},
                         .depth = 1,
                         .picture = "🔩"});
    };
    for (std::size_t i = 0; i < clasp_count; ++i) {
      const Vec under = Get(table_.things[i].task).Position();
      loose_[i] = add_clasp(room, NameOf(Join("parts_", std::to_string(i + 1))), under).Switch(false);
      loose_[i].On(Touch::Press, [this, i] { CollectClasp(i); });
      const Vec on_basket = {(static_cast<double>(i % 6) - 2.5) * 36, i < 6 ? 16.0 : 58.0};
      fixed_[i] = add_clasp(basket_, "", on_basket).SetInput(false).SetAlpha(0);
    }

    small_newspaper_ = room.Add({.name = NameOf("newspaper_small"),
                                 .kind = Kind::Picture,
                                 .at = basket_place + Vec{0, -40},
                                 .size = {110, 110},
                                 .depth = 4,
                                 .picture = "🗞️"})
                           .Switch(false);
    small_newspaper_.On(Touch::Press, [this] { OpenNewspaper(); });
    newspaper_ = Get("newspaper").SetSize(newspaper_size).SetDepth(10);
    newspaper_.Add({.kind = Kind::Text,
                    .text = "str_littlepicnic_newspaper",
                    .style = theme::Wrapped(theme::note, 370)});
  }

  void Begin() override {
    Record()["parts"] = Value::List(clasp_count, false);
    Record()["newspaper"] = false;
  }

  // The clasp that lies under a thing is free once the thing is found.
  bool IsFree(std::size_t i) const { return IsFound(table_.things[i].task); }
  bool IsFixed(std::size_t i) const {
    const Value::List& parts = std::as_const(Record())["parts"].Items();
    return i < parts.size() && parts[i].Flag();
  }
  int Count(bool (LittlePicnic::*what)(std::size_t) const) const {
    int count = 0;
    for (std::size_t i = 0; i < clasp_count; ++i) count += (this->*what)(i);
    return count;
  }

  void Arrange() override {
    for (std::size_t i = 0; i < clasp_count; ++i) {
      if (IsFixed(i)) {
        loose_[i].Delete();
        collected_[i] = true;
      }
      if (IsFree(i) && !collected_[i]) loose_[i].Switch(true);
      fixed_[i].SetAlpha(IsFixed(i) ? 1 : 0);
    }
    const int left = clasp_count - Count(&LittlePicnic::IsFixed);
    const bool read = IsFound("newspaper"), unfolded = std::as_const(Record())["newspaper"].Flag();
    if (left == 0) {
      basket_.SetInput(false);
      if (!unfolded) small_newspaper_.Switch(true);
    }
    if (unfolded) {
      small_newspaper_.Delete();
      if (!read) newspaper_.SetScale(1).Switch(true);
    }
    if (read && !IsFound("wendlecottssymbol")) Get("wendlecottssymbol").Switch(true);

    if (Count(&LittlePicnic::IsFree) < clasp_count) return;
    if (left > 0) return Ask("str_littlepicnic_clasps", {std::to_string(left)});
    Ask(read ? "str_littlepicnic_symbol" : "str_littlepicnic_find_newspaper");
  }

  void Found(const std::string&) override { Arrange(); }

  void CollectClasp(std::size_t i) {
    collected_[i] = true;
    // After the last one nothing else may happen before the basket is open.
    if (std::all_of(collected_.begin(), collected_.end(), [](bool collected) { return collected; })) {
      story_.locks.Lock(true);
    }
    PlaySfx("level1/aud_fly_part");
    story_.platform.flights.Start({.carried = loose_[i].SetInput(false),
                                   .target = fixed_[i],
                                   .seconds = fly_time,
                                   .lift = 60,
                                   .arrived = [this, i] { FixClasp(i); }});
  }

  void FixClasp(std::size_t i) {
    PlaySfx("level1/aud_ins_metal");
    Value::List& parts = Record()["parts"].MakeList();
    parts.resize(clasp_count, false);
    parts[i] = true;
    if (Count(&LittlePicnic::IsFixed) < clasp_count) return Arrange();
    loose_[i].Delete();
    fixed_[i].SetAlpha(1);
    PlaySfx("level1/aud_open_basket");
    basket_.Animate(Property::Scale, {{0, 3, 1, 1}, {open_time / 2, 3, 1.15, 0.9}, {open_time, 3, 1, 1}},
                    [this] {
                      story_.locks.Lock(false);
                      Arrange();
                    });
  }

  void OpenNewspaper() {
    story_.locks.Lock(true);
    PlaySfx("aud_paperzoom");
    story_.rules.captions.ShowBbt("bbt_littlepicnic_clk_newspaper");
    small_newspaper_.FadeTo(0, newspaper_time);
    newspaper_.SetVisible(true).SetActive(true).Animate(Property::Scale,
                                                        {{0, 0, 0, 0}, {newspaper_time, 2, 1, 1}}, [this] {
                                                          story_.locks.Lock(false);
                                                          Record()["newspaper"] = true;
                                                          Arrange();
                                                        });
  }

  // The last two tasks wait for all that comes before them, and a hint for them shows the next step.
  std::vector<HoTask> Tasks() const override {
    std::vector<HoTask> tasks = HoScene::Tasks();
    std::vector<HoHintGroup> chain;
    for (const HoTask& task : tasks) {
      if (task.name == "newspaper") break;
      chain.insert(chain.end(), task.hint.begin(), task.hint.end());
    }
    for (const Object& clasp : loose_) chain.push_back({{clasp.Name()}});
    for (const char* name : {"newspaper_small", "newspaper", "wendlecottssymbol"}) {
      chain.push_back({{NameOf(name)}});
    }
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
