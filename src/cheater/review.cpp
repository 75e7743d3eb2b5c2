/*
 * Lets a reviewer put numbered marks with notes over the game and saves the screen with them as a
 * picture. Start takes the input away from the level and the console, and Finish gives it back
 * once the picture is saved. One note is written at a time: AddMark opens a text field, and
 * FinishNote turns it into a text that can be dragged, or removes the note if it is empty. The
 * parts of a note lie in notes_ under its number, and last_ is the number of the newest. Whatever
 * moves or resizes a box or mark must call PlaceLink to keep the band between them.
 */
#include "cheater/review.h"

#include <algorithm>
#include <cmath>
#include <string>
#include <system_error>

#include "core/chapter.h"
#include "core/names.h"
#include "interface/kit.h"

namespace wendlecott {

namespace {

constexpr double above_all = 3e6;  // the console too
constexpr Vec middle = Screen::middle;
constexpr double mark_size = 64;
constexpr double mark_line = 6;
constexpr Vec back_size = {300, 64};
// Half a mark, 32, and half a note, 150, leave a band of 4 between them.
constexpr double back_distance = 186;  // from the middle of the mark
constexpr double link_width = 18;
constexpr double size_step = 0.1;
constexpr int longest_note = 300;
constexpr std::string_view help = "Click to add a note. F12 saves the picture.";

constexpr TextStyle note_style = {.font = Font::Label, .size = 20, .color = theme::ink, .wrap = 270};

std::string PartName(std::string_view kind, std::string_view part, int number) {
  return Join(kind, "_cheater_review_field_", part, "_", std::to_string(number));
}

// An open square, so that what is marked stays in sight.
Object AddMarkAt(Object parent, int number, Vec at) {
  const Object mark = parent.Add({.name = PartName("spr", "mark", number),
                                  .at = at,
                                  .size = {mark_size, mark_size},
                                  .depth = 2,
                                  .input = false});
  // The middle of each strip lies 29 from the centre, so its outer edge, 3 further, ends with the
  // mark at 32.
  const double side = (mark_size - mark_line) / 2;
  for (const double sign : {-1., 1.}) {
    AddPicture(mark, "#ffffff", {sign * side, 0}, {mark_line, mark_size});
    AddPicture(mark, "#ffffff", {0, sign * side}, {mark_size, mark_line});
  }
  mark.Add({.kind = Kind::Text,
            .plain_text = std::to_string(number),
            .style = {.font = Font::Bold, .size = 28, .outline = true}});
  return mark;
}

// A band from the edge of the mark to the edge of the note that faces it.
void PlaceLink(Object link, Object mark, Object back) {
  // The larger distance decides which edges face each other. With a mark at 500, 300 and a note at
  // 686, 300, the band runs sideways from 532 to 536. Only the height of the note is scaled, since
  // FitBack leaves its width at 1.
  const Vec scale = mark.Scale();
  Vec from = mark.OnField(), to = back.OnField();
  const Vec way = to - from;
  const double half_height = back_size.y / 2 * back.Scale().y;
  if (std::abs(way.x) >= std::abs(way.y)) {
    const double side = way.x < 0 ? -1 : 1;
    from.x += side * mark_size / 2 * scale.x;
    to.x -= side * back_size.x / 2;
  } else {
    const double side = way.y < 0 ? -1 : 1;
    from.y += side * mark_size / 2 * scale.y;
    to.y -= side * half_height;
  }
  // Measured again, because moving the ends to the edges has changed the slope as well as the
  // length.
  const Vec band = to - from;
  link.SetPosition((from + to) * 0.5).SetSize({Distance(from, to), link_width});
  link.SetAngle(-std::atan2(band.y, band.x));
}

}  // namespace

void Review::Toggle() {
  if (IsOn()) {
    Finish();
  } else {
    Start();
  }
}

void Review::Start() {
  game_.GetChapter()->level_layer.SetActive(false);
  const Object console = game_.platform.scene.Find("cheater_execute_list");
  // Remembered only if it took input, so that Finish doesn't give input to a console that had
  // none.
  console_ = console.Input() ? console : Object();
  console_.SetInput(false);
  field_ = game_.platform.scene.AddLayer("obj_cheater_review_field", above_all);
  field_.SetArea({middle.x - Screen::wide_width / 2, 0, Screen::wide_width, Screen::field_height});
  field_.On(Touch::Press, [this] { AddMark(); });
  banner_ = field_.Add({.name = "txt_cheater_review_field",
                        .kind = Kind::Text,
                        .at = {middle.x, 30},
                        .depth = 4,
                        .plain_text = std::string(help),
                        .style = {.font = Font::Bold, .size = 24, .outline = true}});
  banner_.Animate(Property::Alpha, {{0, softly, 0.5}, {1.5, softly, 1}, {3, softly, 0.5}}, {},
                  {.loop = true});
}

void Review::AddMark() {
  // A press while a note is being written does nothing; that note has to be finished first.
  if (typed_) return;
  // Numbers aren't used twice: if note 2 is left empty, the next one is still 3.
  const int number = ++last_;
  const Vec at = game_.platform.pointer.OnField();
  // The note goes towards the middle of the screen, so that a mark near the left or right edge
  // doesn't push it out.
  const Vec beside = {at.x > middle.x ? at.x - back_distance : at.x + back_distance, at.y};
  Note& note = notes_[number];
  note.mark = AddMarkAt(field_, number, at);
  note.mark.Animate(Property::Tint, {{0, softly, 1, 0, 0}, {0.3, softly, 1, 1, 1}, {0.6, softly, 1, 0, 0}},
                    {}, {.loop = true});
  note.back = field_.Add({.name = PartName("spr", "back", number),
                          .kind = Kind::Picture,
                          .at = beside,
                          .size = back_size,
                          .depth = 2,
                          .input = false,
                          .picture = "#fff3cf"});
  note.link = field_.Add({.name = PartName("grd", "link", number),
                          .kind = Kind::Picture,
                          .depth = 1,
                          .input = false,
                          .picture = "#d9534a"});
  typed_.emplace(*game_.GetChapter(), field_,
                 TextField::Looks{.name = PartName("ted", "text", number),
                                  .at = beside,
                                  .size = back_size,
                                  .picture = "",
                                  .style = note_style,
                                  .longest = longest_note});
  typed_->GetObject().SetDepth(3);
  typed_->on_enter = [this] { FinishNote(); };
  typed_->on_change = [this] { FitBack(); };
  // The link was made without a place or size and gets both here. This needs the mark, the box and
  // the field.
  FitBack();
}

// The box grows with its text.
void Review::FitBack() const {
  // The note being written is the newest, so last_ finds it. A text 84 high scales the box to (84
  // + 20) / 64 = 1.625, and a short one leaves it at 1.
  const Note& note = notes_.at(last_);
  note.back.SetScale({1, std::max(1.0, (typed_->Height() + 20) / back_size.y)});
  PlaceLink(note.link, note.mark, note.back);
}

void Review::FinishNote() {
  // Finish calls this too, whether or not a note is open.
  if (!typed_) return;
  const int number = last_;
  Note& note = notes_.at(number);
  // Taken before the field is deleted, as the text goes with it.
  const std::string text = typed_->Text();
  typed_->GetObject().Delete();
  typed_.reset();
  if (text.empty()) {
    // There is no text object to delete yet; it is made further down for notes that stay.
    for (const Object part : {note.mark, note.back, note.link}) part.Delete();
    notes_.erase(number);
    return;
  }
  note.mark.Animate(Property::Tint, {{0.3, softly, 1, 0, 0}});
  note.text = field_.Add({.name = PartName("txt", "text", number),
                          .kind = Kind::Text,
                          .at = note.back.Position(),
                          .depth = 3,
                          .plain_text = text,
                          .style = note_style});
  // Comes last, because dragging the box also moves note.text.
  MakeDraggable(number, note.mark);
  MakeDraggable(number, note.back);
}

void Review::MakeDraggable(int number, Object handle) {
  // The note is looked up by number at each move, while the handle tells which of its two parts is
  // in the hand.
  const auto move = [this, number, handle] { MoveToPointer(notes_.at(number), handle); };
  handle.SetInput(true).SetDraggable(true);
  handle.On(Touch::DragStart, [this] { game_.GetChapter()->SetCursorAlways(Cursor::Null); });
  handle.On(Touch::Drag, move);
  // Moves once more while the offset of the drag still counts, so that the link ends where the
  // handle is seen. Only then does the handle get its plain position.
  handle.On(Touch::Drop, [this, move, handle] {
    move();
    handle.SetPosition(game_.platform.pointer.OnField());  // what the drag has added goes now
    game_.GetChapter()->SetCursorAlways(Cursor::Default);
  });
}

void Review::MoveToPointer(const Note& note, Object handle) const {
  const Vec place = game_.platform.pointer.OnField();
  // While an object is dragged, the offset is added to its position. With the pointer at 400 and
  // an offset of 30, it is set to 370 and seen at 400. The text isn't dragged itself, so it gets
  // the place as it is.
  handle.SetPosition(place - game_.platform.scene.DragOffset());
  if (handle == note.back) note.text.SetPosition(place);
  PlaceLink(note.link, note.mark, note.back);
}

// Of the mark in the developer's hand.
void Review::Resize(int steps) const {
  // Nothing happens if no mark is being dragged, not even for a box. Three steps down take a scale
  // of 1 to 0.7, and it stops at 0.1, so a mark can't vanish or turn over.
  const Object dragged = game_.platform.pointer.Dragged();
  for (const auto& [number, note] : notes_) {
    if (note.mark == dragged) dragged.SetScale(std::max(size_step, dragged.Scale().x + steps * size_step));
  }
}

// The notes stay until the picture is saved. Where that fails, the next toggle tries again.
void Review::Finish() {
  // An open field becomes plain text first, or goes if it is empty, so that the picture shows
  // finished notes.
  FinishNote();
  // With an error code these calls don't throw. If the folder can't be made, that shows when the
  // picture is saved.
  std::error_code error;
  const std::filesystem::path& data = game_.platform.options.data;
  const auto folder = (data.empty() ? std::filesystem::temp_directory_path(error) : data) / "review";
  std::filesystem::create_directories(folder, error);
  std::filesystem::path file;
  // Looks for the first free number, so that no earlier picture is overwritten: if the one ending
  // in _1 exists, _2 is tried. If the question itself fails, the answer is false and the search
  // ends.
  for (int number = 1; file.empty() || std::filesystem::exists(file, error); ++number) {
    file = folder / Join(game_.GetChapter()->rooms.Current(), "_", std::to_string(number), ".png");
  }
  // The help must not be in the picture. After a failure the banner comes back with the reason,
  // and the layer, the notes and the blocked input stay as they are.
  banner_.SetVisible(false);
  if (!game_.platform.screen.save_picture(file)) {
    const std::string failure = Join("The picture can't be saved: ", file.string());
    game_.platform.log.Line(failure);
    banner_.SetPlainText(failure).SetVisible(true);
    return;
  }
  game_.platform.log.Line(Join("The picture is saved: ", file.string()));
  // The marks, boxes, links and texts are children of this layer and go with it, so notes_ must be
  // emptied too.
  field_.Delete();
  notes_.clear();
  console_.SetInput(true);
  game_.GetChapter()->level_layer.SetActive(true);
}

}  // namespace wendlecott
