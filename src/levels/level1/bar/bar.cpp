// The villain's bar. A box on the counter has four gaps; the pieces lie in the four compartments of the list.
// A skull opens a compartment, the three things that are written in it free its piece.
#include <utility>

#include "levels/common/motions.h"
#include "levels/common/search_scene.h"
#include "levels/level1/level1.h"
#include "platform/palette.h"
#include "services/rules.h"

namespace wendlecott {

namespace {

constexpr std::size_t count = 4;       // of skulls, compartments and pieces
constexpr std::size_t word_count = 3;  // in each compartment

constexpr Vec compartment_size = {170, 106};
constexpr double compartment_step = 178;
constexpr double word_step = 32;
constexpr double slide_time = 1;
constexpr double open_time = 1;
constexpr double skull_size = 70;
// Shared by the hollow on a cover and the skull that is laid into it, so that the one lies exactly
// over the other.
constexpr Vec hollow_at = {0, -13};
constexpr double tool_size = 20;
constexpr double piece_size = 66;

// Piece i fits gap i alone, so both arrays have to keep the same order.
constexpr std::array<const char*, count> pieces = {"suit_spade", "suit_heart", "suit_club", "suit_diamond"};
constexpr std::array<Vec, count> gaps = {{{-62, -20}, {62, -20}, {-62, 54}, {62, 54}}};

constexpr Color word_color = {1, 0.9412, 0.7843};
constexpr Color marked_color = {0.5882, 0.7843, 1};
constexpr Color found_color = {0.45, 0.4, 0.35};

// The numbers of the words decide their compartment: obj1 to obj3 are in the first, obj4 to obj6
// in the second, and so on. The tools' tasks obj1, obj5 and obj7 so fall into the first, second
// and third. Tasks() adds those of the skulls and pieces.
const SearchSceneTable bar = {
    .name = "bar",
    .host = "rm_villainbase",
    .reward = "inv_corkscrew",
    .tasks = {"obj1", "obj2", "obj3", "obj4", "obj5", "obj6", "obj7", "obj8", "obj9", "obj10", "obj11",
              "obj12", "obj_win"},
    .tools =
        {{.task = "obj1", .name = "knife", .sound = "cut", .remark = "bbt_bar_use_1", .remark_sound = "bell"},
         {.task = "obj5", .name = "feather", .sound = "write", .remark = "bbt_bar_use_5"},
         {.task = "obj7", .name = "cherry", .sound = "splash", .remark = "bbt_bar_use_7"}},
    .later = {"obj_win"},
    .backdrop = "pictures/places/level1/bar.svg",
    .props = {{"obj_win", "corkscrew", {512, 200, 120}}},
    .way_back = {930, 480, 110, 250},
    .ambience = {"hall"},
};

// Indices run from 0, but the names of objects and tasks count from 1.
std::string Number(std::size_t i) {
  return std::to_string(i + 1);
}

// Progress is kept as found tasks, and Arrange() derives the look of the scene from them; a step
// therefore marks its tasks first and arranges afterwards. Skulls do so in UseSkull(), words come
// in through Found(), pieces through UsePiece(). The fourth piece also opens the box, which brings
// out obj_win.
class Bar : public SearchScene {
 public:
  explicit Bar(Story& story) : SearchScene(story, bar) {}

 private:
  // Skulls are known by their kind and the compartment that they open.
  static std::string Skull(std::size_t kind, std::size_t compartment) {
    return Join("skull", Number(kind), "_", Number(compartment));
  }
  static std::string Word(std::size_t compartment, std::size_t word) {
    // Compartment 1, word 2 gives 1 * 3 + 2 = 5, which Number() turns into obj6.
    return Join("obj", Number(compartment * word_count + word));
  }
  static std::string Piece(std::size_t i) { return Join("piece", Number(i)); }
  std::string PieceName(std::size_t i) const { return NameOf(Join("panel_", Piece(i))); }
  std::string GapName(std::size_t i) const { return NameOf(Join("use_", Piece(i))); }

  // A skull that is used up belongs to every compartment, and an open compartment to every skull.
  bool IsUsed(std::size_t kind) const {
    return AllOf([&](std::size_t i) { return IsFound(Skull(kind, i)); });
  }
  bool IsOpen(std::size_t compartment) const {
    return AllOf([&](std::size_t i) { return IsFound(Skull(i, compartment)); });
  }
  bool IsEmpty(std::size_t compartment) const {
    return IsFound(Word(compartment, 0)) && IsFound(Word(compartment, 1)) && IsFound(Word(compartment, 2));
  }
  // A piece is looked up by its object's name, the first argument that UsePiece() gives to
  // FindInScene(), and not by its task.
  bool IsPlaced(std::size_t i) const { return story_.rules.searches.IsFound(search_, PieceName(i)); }
  template <typename Test>
  static bool AllOf(Test&& test) {
    for (std::size_t i = 0; i < count; ++i) {
      if (!test(i)) return false;
    }
    return true;
  }

  void Build() override {
    // The box and the list have to exist before the loop: AddCompartment() hangs the gap on the
    // one and the compartment on the other.
    box_ = Get("clk_cap");
    box_.On(Touch::Press, [this] { Tap(box_, "bbt_bar_clk_cap", "wood"); });
    story_.ShowCursorOver(box_, Cursor::Use);
    list_ = story_.scene.Add({.name = "obj_bar_panel"});
    for (std::size_t i = 0; i < count; ++i) {
      AddCompartment(i);
      AddSkull(i);
    }
  }

  void AddSkull(std::size_t kind) {
    const Object skull = Get(Join("skull", Number(kind)));
    // Each of the skull's four tasks gets a child without a picture, so that its name exists in
    // the scene. These children take no input and leave the presses to the skull.
    for (std::size_t i = 0; i < count; ++i) skull.Add({.name = NameOf(Skull(kind, i)), .input = false});
    MakeTool(skull, Cursor::Hand, [this, skull, kind] { return UseSkull(skull, kind); });
    skulls_[kind] = skull;
  }

  // Stacks a compartment by depth: the slot, the piece at 1, the board with the words at 2 and the
  // cover at 3. The gap is the exception, as it belongs to the box. The crop cuts off whatever
  // slides out of the compartment.
  void AddCompartment(std::size_t i) {
    Compartment& compartment = compartments_[i];
    // The offsets are -267, -89, 89 and 267, so the row is centred, with 8 between neighbours.
    const Object place = list_.Add({.at = {(static_cast<double>(i) - 1.5) * compartment_step, 0}});
    place.SetCrop(Rect::Centred(compartment_size));
    place.Add({.kind = Kind::Picture, .size = compartment_size, .input = false, .picture = "frame:slot"});
    compartment.piece = place.Add({.name = PieceName(i),
                                   .kind = Kind::Picture,
                                   .size = {piece_size, piece_size},
                                   .depth = 1,
                                   .picture = pieces[i]});
    // The words stand on a board of their own, which hides the piece.
    compartment.board = place.Add({.kind = Kind::Picture,
                                   .size = compartment_size,
                                   .depth = 2,
                                   .input = false,
                                   .picture = "frame:slot"});
    for (std::size_t word = 0; word < word_count; ++word) {
      const Vec at = {0, (static_cast<double>(word) - 1) * word_step};
      const Object text = compartment.board.Add({.kind = Kind::Text,
                                                 .at = at,
                                                 .depth = 1,
                                                 .text = Join("tsk_bar_", Word(i, word)),
                                                 .style = theme::label});
      // The stroke takes its width from the text, so the text has to be added first.
      const Object line = compartment.board.Add({.kind = Kind::Picture,
                                                 .at = at,
                                                 .size = {text.Size().x + 12, 2},
                                                 .depth = 2,
                                                 .visible = false,
                                                 .picture = palette::PictureOf(palette::brass)});
      // The wrench's centre lies 14 left of the text's edge. Half its width is 10, which leaves 4
      // between them.
      const Object tool = compartment.board.Add({.kind = Kind::Picture,
                                                 .at = at - Vec{text.Size().x / 2 + tool_size * 0.7, 0},
                                                 .size = {tool_size, tool_size},
                                                 .depth = 1,
                                                 .visible = false,
                                                 .picture = "wrench"});
      compartment.words[word] = {text, line, tool};
    }
    // The gap is the piece's own picture in a dark tint. Setting the tint to white makes it look
    // filled, so the piece itself needn't be moved there.
    const Object gap = box_.Add({.name = GapName(i),
                                 .kind = Kind::Picture,
                                 .at = gaps[i],
                                 .size = {piece_size, piece_size},
                                 .tint = {0.15, 0.12, 0.1},
                                 .picture = pieces[i]});
    compartment.gap = gap;
    MakeTool(compartment.piece, Cursor::Hand, [this, i] { return UsePiece(i); });

    compartment.cover = place.Add({.name = CoverName(i),
                                   .kind = Kind::Picture,
                                   .size = compartment_size,
                                   .depth = 3,
                                   .picture = "frame:tile"});
    compartment.cover.Add({.kind = Kind::Picture,
                           .at = hollow_at,
                           .size = {skull_size, skull_size},
                           .tint = {0.2, 0.14, 0.1},
                           .input = false,
                           .picture = Get("skull1").Picture()});
    TextStyle request = theme::label;
    request.color = theme::ink;
    compartment.cover.Add(
        {.kind = Kind::Text, .at = {0, 36}, .depth = 1, .text = "str_bar_skull", .style = request});
    compartment.cover.On(Touch::Press, [this] { story_.rules.remarks.Show("bbt_bar_clk_skull"); });
    story_.ShowCursorOver(compartment.cover, Cursor::Use);
  }

  // Goes over every compartment each time, since a skull, a word or a piece may have changed any
  // of them, in any order.
  void Arrange() override {
    for (std::size_t i = 0; i < count; ++i) {
      if (IsUsed(i)) skulls_[i].Delete();
      const Compartment& compartment = compartments_[i];
      const bool open = IsOpen(i), empty = IsEmpty(i), placed = IsPlaced(i);
      if (open) compartment.cover.Delete();
      if (empty) compartment.board.Delete();
      for (std::size_t word = 0; word < word_count; ++word) ArrangeWord(i, word, open);
      // The piece is on from the moment the third word is found until it lies in the box.
      compartment.piece.Switch(empty && !placed);
      if (placed) compartment.gap.SetTint({1, 1, 1});
      compartment.gap.SetInput(empty && !placed);  // a hint shows it with its piece
    }
    // The list shows the compartments until the fourth piece is placed. From then on the box is
    // open, takes no more presses, and the corkscrew is asked for.
    if (!AllOf([this](std::size_t i) { return IsPlaced(i); })) return ShowInList(list_.Name());
    box_.SetInput(false).SetPicture("card_box_open");
    // Without this test, another call would switch the corkscrew on again after it was found.
    if (!IsFound("obj_win")) Get("obj_win").Switch(true);
    Ask("str_bar_corkscrew");
  }

  // Before its compartment is open, a thing can't be taken and its tool can't be used.
  void ArrangeWord(std::size_t i, std::size_t word, bool open) const {
    const std::string task = Word(i, word);
    const SearchTool* tool = ToolFor(task);
    // A task with a tool is held back at both ends, the tool and the place where it is used. Other
    // things are held back themselves, and left alone once they are found.
    if (tool) {
      Get(tool->name).SetInput(open);
      Get(Join("use_", tool->name)).SetInput(open);
    } else if (!IsFound(task)) {
      Get(task).SetInput(open);
    }
    TextStyle style = theme::label;
    // Found comes before the tool's colour, so a finished word is dimmed even where its wrench
    // stays beside it.
    style.color = IsFound(task) ? found_color : tool ? marked_color : word_color;
    const auto& [text, line, wrench] = compartments_[i].words[word];
    text.SetStyle(style);
    line.SetVisible(IsFound(task));
    wrench.SetVisible(tool != nullptr);
  }

  void Slide(Object cover, Callback end) const {
    story_.PlaySound("drawer");
    // The keys are absolute heights, which suits cover and board as both rest at 0. They rise by
    // 10, then sink to 116. Their upper edge is then at 63, below the crop's edge at 53, so
    // nothing of them is left in view.
    cover.Animate(Property::Y,
                  {{0, softly, 0}, {0.2, softly, -10}, {slide_time, softly, compartment_size.y + 10}},
                  std::move(end));
  }

  bool UseSkull(Object skull, std::size_t kind) {
    for (std::size_t i = 0; i < count; ++i) {
      const Object cover = compartments_[i].cover;
      // IsOpen() has to be asked first, because Arrange() deletes the cover of an open
      // compartment.
      if (IsOpen(i) || !skull.Hits(cover)) continue;
      story_.PlaySound("metal_small");
      // A copy of the skull goes onto the cover and slides away with it, while the skull itself is
      // switched off.
      cover.Add({.kind = Kind::Picture,
                 .at = hollow_at,
                 .size = {skull_size, skull_size},
                 .depth = 1,
                 .input = false,
                 .picture = skull.Picture()});
      skull.Switch(false);
      Slide(cover, {});
      // The marks wait until the slide is over: Arrange() deletes the cover as soon as the
      // compartment counts as open, which would cut the motion short.
      WaitForPieces(story_, slide_time, [this, kind, i] {
        // Marks every pairing that can't be made any more. The first skull on the third
        // compartment marks skull1_1 to skull1_4 and skull1_3 to skull4_3. After three skulls the
        // last compartment has three of its four marks, and so stays closed.
        for (std::size_t other = 0; other < count; ++other) {
          Find(Skull(kind, other), true);
          Find(Skull(other, i), true);
        }
        Arrange();
      });
      return true;
    }
    return false;
  }

  void Found(const std::string& task) override {
    // Skulls and pieces call Arrange() on their own, and obj_win lies in no compartment.
    if (!task.starts_with("obj") || task == "obj_win") return;
    for (std::size_t i = 0; i < count; ++i) {
      if (!IsEmpty(i) || !compartments_[i].board) continue;
      // Emptying the field keeps Arrange() below from deleting the board in mid-slide, and a later
      // word from sliding it again. The callback deletes it at the end.
      const Object board = std::exchange(compartments_[i].board, {});  // the search goes on meanwhile
      Slide(board, [board] { board.Delete(); });
    }
    Arrange();
  }

  bool UsePiece(std::size_t i) {
    // Only the gap with the same index is tested, so a piece dropped on another gap is not taken.
    if (!compartments_[i].piece.Hits(compartments_[i].gap)) return false;
    story_.PlaySound("wood");
    story_.rules.searches.FindInScene(PieceName(i), Piece(i), true);
    if (!AllOf([this](std::size_t piece) { return IsPlaced(piece); })) {
      Arrange();
      return true;
    }
    // The last piece doesn't arrange at once, so its gap is lit here.
    compartments_[i].gap.SetTint({1, 1, 1});
    story_.PlaySound("drawer");
    box_.Animate(Property::Scale,
                 {{0, softly, 1, 1}, {open_time / 2, softly, 1.12, 1.12}, {open_time, softly, 1, 1}},
                 story_.locks.Until());
    // The box is at its largest, 1.12, after half a second. The picture changes to the open box at
    // that moment, in the middle of the motion.
    box_.After(open_time / 2, [this] { Arrange(); });
    return true;
  }

  std::vector<SearchTask> Tasks() const override {
    std::vector<SearchTask> tasks = SearchScene::Tasks();
    for (std::size_t kind = 0; kind < count; ++kind) {
      for (std::size_t i = 0; i < count; ++i) {
        // Any skull opens any compartment, so all sixteen pairs are tasks. The hint for each leads
        // from the skull to the cover.
        tasks.push_back(
            {.name = Skull(kind, i), .hint = {{{NameOf(Join("skull", Number(kind))), CoverName(i)}}}});
      }
      tasks.push_back({.name = Piece(kind), .hint = {{{PieceName(kind), GapName(kind)}}}});
    }
    return tasks;
  }
  static std::string CoverName(std::size_t i) { return Join("obj_bar_panel", Number(i), "_use"); }

  struct Line {
    Object text;
    Object stroke;  // through what was found
    Object wrench;  // beside what needs a tool
  };
  struct Compartment {
    Object cover;
    // Empty once Found() has sent it sliding.
    Object board;
    std::array<Line, word_count> words;
    Object piece;
    Object gap;
  };
  Object box_;
  Object list_;
  std::array<Object, count> skulls_;
  std::array<Compartment, count> compartments_;
};

}  // namespace

std::unique_ptr<Room> MakeBar(Story& story) {
  return std::make_unique<Bar>(story);
}

}  // namespace wendlecott
