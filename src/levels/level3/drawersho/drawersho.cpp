// The drawers of the desk in the study. Under twelve covers lie six things, each of them twice. Two covers
// can be lifted at a time; a pair is found, anything else is covered again. Then four things are asked for
// that would mend an elevator, and one of them lies in a skull.
#include <algorithm>

#include "levels/common/motions.h"
#include "levels/common/search_scene.h"
#include "levels/level3/level3.h"

namespace wendlecott {

namespace {

// The two of a kind stand side by side. Each cover slides off its thing by a way of its own.
struct Cover {
  const char* thing;
  Vec way;
};
// Partners must stand at an even index and the odd one after it, because PartnerOf and PairsFound
// work by index alone. The first name is that of the thing; its cover has the same name with
// "_over".
constexpr std::array<Cover, 12> covers = {{{"binoculars_1", {-22, -66}},
                                           {"binoculars_2", {80, -21}},
                                           {"bow_1", {57, -31}},
                                           {"bow_2", {63, 54}},
                                           {"glasses_1", {40, 80}},
                                           {"glasses_2", {40, -80}},
                                           {"head_1", {150, -20}},
                                           {"head_2", {20, -60}},
                                           {"horseshoe_1", {-100, 50}},
                                           {"horseshoe_2", {-35, -110}},
                                           {"razor_1", {15, -45}},
                                           {"razor_2", {-65, -46}}}};
constexpr std::size_t pair_count = covers.size() / 2;
// One past the last index, 12, which is also what a search through the covers gives when it finds
// nothing. It must never be used as an index.
constexpr std::size_t none = covers.size();

constexpr double slide_time = 0.3;
constexpr double fade_time = 0.3;
// What the list answers to the second cover.
constexpr double look_time = 0.6;  // both things are seen
// The things are seen until 0.6 and then fade for another 0.3, which makes 0.9. After a pair the
// knobs take 0.2 more to come back, up to 1.1.
constexpr double miss_time = 0.9;
constexpr double pair_time = 1.1;

constexpr double slot_x = 150;  // to both sides of the middle
constexpr double slot_size = 78;
constexpr double row_y = 19;
constexpr double line_y = -42;
constexpr double knob_step = 34;
constexpr double knob_size = 26;
constexpr double icon_size = 74;
constexpr double icon_step = 120;
constexpr Color unlit = {0.3, 0.26, 0.26};
constexpr Color emptied = {0.5, 0.46, 0.5};  // a cover with nothing more below it

// The list has one icon for each of the four tasks, so their number must stay equal to the size of
// icons_. The last task is the one whose hint begins with the skull's lid.
const SearchSceneTable drawers = {
    .name = "drawersho",
    .host = "rm_ostrakanstudy",
    .reward = "inv_elevatorelement1",
    .tasks = {"obj1", "obj2", "obj3", "obj4"},
    .backdrop = "pictures/places/level3/drawersho.svg",
    .way_back = {986, 566, 88, 44},
    .ambience = {"room"},
};

// A press goes to Open, which leads to Wait for a first cover and to Match or Miss for a second;
// those two end in Close, and each path ends in Arrange. What counts is kept in the record: the
// found things, the waiting cover and the open skull. The animations only lead up to the state
// that Arrange then sets from it.
class Drawers : public SearchScene {
 public:
  explicit Drawers(Story& story) : SearchScene(story, drawers) {}

 private:
  // Flips the lowest bit, which swaps the two of a pair: 4 gives 5, and 5 gives 4.
  static std::size_t PartnerOf(std::size_t cover) { return cover ^ 1; }
  static std::string CoverName(std::size_t cover) { return Join(covers[cover].thing, "_over"); }
  bool IsMatched(std::size_t cover) const { return IsFound(covers[cover].thing); }
  std::size_t PairsFound() const {
    std::size_t found = 0;
    // Looks at the even covers only and adds 1 for each one matched. That is enough because
    // Arrange completes half pairs before it counts.
    for (std::size_t cover = 0; cover < covers.size(); cover += 2) found += IsMatched(cover);
    return found;
  }
  // The cover that is open and waits for its partner.
  std::size_t Waiting() const {
    // The record holds the thing's name and not its index. A text that names no thing in the table
    // ends the search at the end, which gives 12, and that is none.
    const std::string name = std::as_const(Record())["current_obj"].Text();
    const auto cover =
        std::find_if(covers.begin(), covers.end(), [&](const Cover& one) { return name == one.thing; });
    return static_cast<std::size_t>(cover - covers.begin());
  }

  void Build() override {
    for (std::size_t i = 0; i < covers.size(); ++i) {
      // Only covers and spots react during the pairs; the thing below must not catch the press
      // itself.
      Get(covers[i].thing).SetInput(false);
      const Object cover = Get(CoverName(i)).On(Touch::Press, [this, i] { Open(i); });
      // A cover takes the pointer only while a hint may name it. What it lets through is caught below it.
      spots_[i] = cover.Parent().Add({.at = cover.Position(),
                                      .depth = cover.Depth() - 0.01,
                                      .area = Rect::Centred(cover.Size()),
                                      .on_press = [this, i] { Open(i); }});
    }
    lid_ = Get("LastStage_over").On(Touch::Press, [this] { OpenSkull(); });
    BuildList();
  }

  // Both halves of the list, the pairs and the last question, are built at once and lie over each
  // other. Later only their alpha decides which one is seen.
  void BuildList() {
    list_ = story_.scene.Add({.name = "obj_drawersho_panel", .input = false});
    pairs_ = list_.Add({.name = "obj_drawersho_taskpanel_pairs"});
    pairs_left_ = pairs_.Add(
        {.name = "txt_drawersho_found_pairs", .kind = Kind::Text, .at = {0, line_y}, .style = theme::label});
    knobs_ = pairs_.Add({.name = "obj_drawersho_taskpanel_points", .at = {0, row_y}});
    for (std::size_t i = 0; i < pair_count; ++i) {
      // Centres the row: the six knobs stand at -85, -51, -17, 17, 51 and 85. Dividing by 2.0
      // keeps the half of 5 / 2, without which the row would sit half a step to the right.
      knobs_.Add({.kind = Kind::Picture,
                  .at = {(static_cast<double>(i) - (pair_count - 1) / 2.0) * knob_step, 0},
                  .size = {knob_size, knob_size},
                  .picture = "frame:knob"});
    }
    for (std::size_t i = 0; i < slots_.size(); ++i) {
      const Vec at = {i == 0 ? -slot_x : slot_x, row_y};
      pairs_.Add({.kind = Kind::Picture, .at = at, .size = {slot_size, slot_size}, .picture = "frame:slot"});
      // Starts unseen and without a picture; ShowInSlot gives it one before it is faded in.
      slots_[i] = pairs_.Add({.name = Join("spr_drawersho_taskpanel", std::to_string(i + 1)),
                              .kind = Kind::Picture,
                              .at = at,
                              .depth = 1,
                              .alpha = 0});
    }

    stage_ = list_.Add({.name = "obj_drawersho_taskpanel_stage", .alpha = 0});
    stage_.Add({.kind = Kind::Text, .at = {0, line_y}, .text = "str_drawersho_stage", .style = theme::label});
    for (std::size_t i = 0; i < icons_.size(); ++i) {
      const Object thing = Get(table_.tasks[i]);
      // Takes the picture from the thing in the scene, so both look the same. The four stand at
      // -180, -60, 60 and 180.
      icons_[i] = stage_.Add({.name = Join("spr_drawersho_taskpanel_", table_.tasks[i]),
                              .kind = Kind::Picture,
                              .at = {(static_cast<double>(i) - 1.5) * icon_step, row_y},
                              .size = Fit(thing.Size(), icon_size),
                              .picture = thing.Picture()});
    }
  }
  // Scales the longer side to the room and keeps the proportions: 100 by 50 in a room of 74
  // becomes 74 by 37. The longer side must be above zero.
  static Vec Fit(Vec size, double room) { return size * (room / std::max(size.x, size.y)); }

  void Begin() override {
    Record()["current_obj"] = "";
    Record()["open"] = false;
  }

  void Arrange() override {
    // Half a pair can't be left over, whatever the record says.
    for (std::size_t i = 0; i < covers.size(); ++i) {
      // Has to run before PairsFound. If only cover 5 were matched, the count, which looks at
      // cover 4, would miss the pair.
      if (IsMatched(PartnerOf(i))) Find(covers[i].thing, true);
    }
    const std::size_t waiting = Waiting(), found = PairsFound();
    for (std::size_t i = 0; i < covers.size(); ++i) {
      // With nothing waiting, the second test holds for each cover, since no index equals none.
      const bool is_closed = !IsMatched(i) && i != waiting;
      // While cover 4 waits, only cover 5 takes the pointer itself, so a hint can't point at a
      // wrong one. The others can still be tried, because their spots below stay on. The waiting
      // cover and the matched ones lose both, so an open cover can't be pressed as its own second.
      Get(CoverName(i))
          .SetPosition(PlaceOf(i, i == waiting))
          .SetInput(is_closed && (waiting == none || i == PartnerOf(waiting)))
          .SetTint(IsMatched(i) ? emptied : Color());
      spots_[i].SetInput(is_closed);
    }
    CountPairs();
    knobs_.SetAlpha(waiting == none ? 1 : 0);
    slots_[0].SetAlpha(waiting == none ? 0 : 1);
    slots_[1].SetAlpha(0);
    // The test is needed because none is no valid index into the covers.
    if (waiting != none) ShowInSlot(0, waiting);

    const bool is_last_stage = found == pair_count, is_open = std::as_const(Record())["open"].Flag();
    pairs_.SetAlpha(is_last_stage ? 0 : 1);
    stage_.SetAlpha(is_last_stage ? 1 : 0);
    for (std::size_t i = 0; i < icons_.size(); ++i) {
      const bool is_found = IsFound(table_.tasks[i]);
      Get(table_.tasks[i]).SetInput(is_last_stage && !is_found);
      if (is_found) icons_[i].SetAlpha(0);
    }
    lid_.SetInput(is_last_stage && !is_open).SetAlpha(is_open ? 0 : 1);
    ShowInList(list_.Name());
  }

  Vec PlaceOf(std::size_t cover, bool open) const {
    return spots_[cover].Position() + (open ? covers[cover].way : Vec());
  }
  void Slide(std::size_t cover, bool open) const {
    const Vec to = PlaceOf(cover, open);
    // There is no key at 0, only where to end, so the same step serves for opening and closing.
    Get(CoverName(cover)).Animate(Property::Position, {{slide_time, evenly, to.x, to.y}});
  }

  void CountPairs() const {
    // With two pairs found the text gets 4, and the first two knobs shine. The count can't pass
    // six, so the subtraction stays above or at zero.
    const std::size_t found = PairsFound();
    pairs_left_.SetText("str_drawersho_pairs", {std::to_string(pair_count - found)});
    const std::vector<Object> knobs = knobs_.Children();
    for (std::size_t i = 0; i < knobs.size(); ++i) knobs[i].SetTint(i < found ? Color() : unlit);
  }
  void ShowInSlot(std::size_t slot, std::size_t cover) const {
    const Object thing = Get(covers[cover].thing);
    slots_[slot].SetPicture(thing.Picture()).SetSize(Fit(thing.Size(), slot_size * 0.8));
  }

  // The player is held until the cover has slid, and through the steps after it, so no third cover
  // can be opened in between.
  void Open(std::size_t cover) {
    story_.PlaySound("chip_slide");
    Slide(cover, true);
    HoldPlayer(story_, slide_time, [this, cover] {
      const std::size_t waiting = Waiting();
      if (waiting == none) return Wait(cover);
      ShowInSlot(1, cover);
      // Both outcomes share this fade: the slots are seen until 0.6 and gone at 0.9. Match only
      // adds the movement.
      slots_[1].Animate(
          Property::Alpha,
          {{0, evenly, 0}, {fade_time, evenly, 1}, {look_time, evenly, 1}, {miss_time, evenly, 0}});
      slots_[0].Animate(Property::Alpha, {{0, evenly, 1}, {look_time, evenly, 1}, {miss_time, evenly, 0}});
      cover == PartnerOf(waiting) ? Match(waiting, cover) : Miss(waiting, cover);
    });
  }

  void Wait(std::size_t cover) {
    // Written before the fades, so that the Arrange at their end finds this cover waiting and
    // settles on the same picture.
    Record()["current_obj"] = covers[cover].thing;
    ShowInSlot(0, cover);
    knobs_.FadeTo(0, fade_time);
    slots_[0].FadeTo(1, fade_time);
    HoldPlayer(story_, fade_time, [this] { Arrange(); });
  }

  void Miss(std::size_t first, std::size_t second) {
    // The knobs lie in the same row as the slots, so they return just as the slots fade, from 0.6
    // to 0.9.
    knobs_.Animate(Property::Alpha, {{0, evenly, 0}, {look_time, evenly, 0}, {miss_time, evenly, 1}});
    HoldPlayer(story_, miss_time, [this, first, second] { Close(first, second); });
  }

  // The two meet in the middle of the list.
  void Match(std::size_t first, std::size_t second) {
    for (const Object& slot : slots_) {
      const double x = slot.Position().x;
      // From -150 and 150 the slots meet at 0 between 0.3 and 0.6 and stay there while they fade.
      // The two keys at 0.9 make them jump back unseen; otherwise the next pair would start from
      // the middle.
      slot.Animate(Property::X, {{0, evenly, x},
                                 {fade_time, evenly, x},
                                 {look_time, evenly, 0},
                                 {miss_time, evenly, 0},
                                 {miss_time, evenly, x}});
    }
    knobs_.Animate(Property::Alpha, {{0, evenly, 0}, {miss_time, evenly, 0}, {pair_time, evenly, 1}});
    HoldPlayer(story_, miss_time, [this, first, second] {
      Record()["current_obj"] = "";
      Find(covers[first].thing);
      Find(covers[second].thing);
      // Comes after both things are found, or the new pair would not be counted, and at 0.9, while
      // the knobs are still unseen, so the new one shines as they appear.
      CountPairs();
      HoldPlayer(story_, pair_time - miss_time, [this, first, second] { Close(first, second); });
    });
  }

  void Close(std::size_t first, std::size_t second) {
    // A miss still has its first cover recorded here; left in place, Arrange would open that cover
    // again.
    Record()["current_obj"] = "";
    story_.PlaySound("chip_slide");
    Slide(first, false);
    Slide(second, false);
    if (PairsFound() < pair_count) return HoldPlayer(story_, slide_time, [this] { Arrange(); });
    // The next question comes when the covers are closed.
    constexpr double asks_at = 0.4, asked = 0.7;
    pairs_.Animate(Property::Alpha, {{0, evenly, 1}, {asks_at, softly, 1}, {asked, softly, 0}});
    stage_.Animate(Property::Alpha, {{0, evenly, 0}, {asks_at, softly, 0}, {asked, softly, 1}});
    HoldPlayer(story_, asked, [this] { Arrange(); });
  }

  void OpenSkull() {
    story_.PlaySound("stone");
    lid_.FadeTo(0, fade_time);
    HoldPlayer(story_, fade_time, [this] {
      // Recorded after the fade; Arrange then keeps the lid unseen and takes its input away.
      Record()["open"] = true;
      Arrange();
    });
  }

  void Found(const std::string& task) override {
    for (std::size_t i = 0; i < icons_.size(); ++i) {
      // A name that is none of the four tasks, such as a thing from under a cover, leaves the
      // icons alone.
      if (table_.tasks[i] == task) icons_[i].FadeTo(0, fade_time);
    }
  }

  // A hint shows two covers of a kind. While one cover waits, only its partner can be named.
  std::vector<SearchTask> Tasks() const override {
    std::vector<SearchTask> tasks;
    for (std::size_t i = 0; i < covers.size(); ++i) {
      tasks.push_back(
          {.name = covers[i].thing, .hint = {{{NameOf(CoverName(i)), NameOf(CoverName(PartnerOf(i)))}}}});
    }
    // The base's list is a temporary that lives as long as the loop, so its tasks can be moved
    // out.
    for (SearchTask& task : SearchScene::Tasks()) tasks.push_back(std::move(task));
    // Whoever asks for the last task is shown the lid first. This counts on the base's last task
    // being the thing in the skull, so the order in the table matters.
    tasks.back().hint.insert(tasks.back().hint.begin(), {{lid_.Name()}});
    return tasks;
  }

  std::array<Object, covers.size()> spots_;  // where the covers lie when they are closed
  Object lid_;
  Object list_;
  Object pairs_;
  Object pairs_left_;
  Object knobs_;                 // one shines for each pair
  std::array<Object, 2> slots_;  // what lies under the first and the second cover
  Object stage_;
  std::array<Object, 4> icons_;
};

}  // namespace

std::unique_ptr<Room> MakeDrawers(Story& story) {
  return std::make_unique<Drawers>(story);
}

}  // namespace wendlecott
