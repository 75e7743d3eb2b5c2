#include "services/notes.h"

#include "core/names.h"
#include "interface/ui.h"

namespace wendlecott {

namespace {

constexpr double move_time = 0.3;
constexpr Vec reach = {2000, 2000};  // of the big note: a press anywhere on the field meets it
constexpr double dark_depth = 199;   // over all that a close-up shows, its frame too
constexpr double big_depth = 200;

}  // namespace

Notes::Notes(Chapter& chapter, Ui& ui, Remarks& remarks) : chapter_(chapter), ui_(ui), remarks_(remarks) {
  chapter.answers.note_is_open = [this] { return is_open_; };
  const auto leave = [this](const std::string&) { CountAsRead(); };
  left_.push_back(chapter.rooms.leaving.Subscribe(leave));
  left_.push_back(chapter.closeups.closing.Subscribe(leave));
  left_.push_back(ui.hud.item_panel.closing.Subscribe(leave));
  const auto put_back = [this] { PutBack(); };
  left_.push_back(chapter.rooms.at_black.Subscribe(put_back));
  left_.push_back(ui.hud.item_panel.opening.Subscribe(put_back));
  left_.push_back(ui.hud.item_panel.closed.Subscribe(put_back));
  left_.push_back(chapter.closeups.closed.Subscribe([this](const std::string& closeup) {
    if (note_.big.IsWithin(chapter_.scene[closeup])) PutBack();
  }));
}

Notes::Note Notes::Find(std::string_view small_note) const {
  Scene& scene = chapter_.scene;
  const std::string_view name = GetObjectName(small_note);
  return {.small = scene[small_note],
          .shadow = scene.Find(Join(small_note, "_shadow")),
          .big = scene[Join("spr_", name, "_big")],
          .dark = scene.Find(Join("spr_", name, "_dark"))};
}

void Notes::Add(std::string_view small_note, std::string_view remark, Callback read) {
  const Note note = Find(small_note);
  note.big.SetAlpha(0).Switch(false);
  note.dark.SetAlpha(0).SetInput(false);
  for (const Object object : {note.small, note.big}) {
    chapter_.ShowCursorOver(object, Cursor::Loupe);
  }
  note.small.On(Touch::Press,
                [this, name = std::string(small_note), remark = std::string(remark), read = std::move(read)] {
                  Open(name, read);
                  if (!remark.empty()) remarks_.Show(remark);
                });
  note.big.On(Touch::Press, [this](const Object& big) {
    // It lies over all else, also over the cross of its close-up, which closes both.
    Pointer& pointer = chapter_.platform.pointer;
    const Object thing = pointer.IsPressed() ? ThingBelow(chapter_, big) : Object();
    if (thing && thing.Name() == CrossOf(chapter_.closeups.Current())) return chapter_.closeups.Close();
    Close();
    if (thing && pointer.GoesOnElsewhere()) pointer.KeepForLater();  // his hand was on its way there
  });
}

void Notes::Open(std::string_view small_note, Callback read) {
  PutBack();
  Note note = Find(small_note);
  if (!note.small || !note.big) return;
  note.home = note.big.Position();
  note.from = note.small.PositionIn(note.big.Parent());
  note.read = std::move(read);
  note_ = note;
  ui_.tooltip.Hide();  // its name doesn't lie over what it says
  note.dark.SetDepth(dark_depth).SetActive(true).SetVisible(true);
  note.big.SetDepth(big_depth).SetArea(Rect::Centred(reach)).SetAlpha(1).Switch(true);
  Move(true, [this] { is_open_ = true; });
}

void Notes::Close() {
  if (is_open_) Move(false, [this] { PutBack(); });
}

void Notes::CountAsRead() {
  const Callback read = is_open_ ? std::exchange(note_.read, {}) : Callback();
  if (read) read();
}

Callback Notes::Closer() const {
  if (!is_open_) return {};
  return [big = note_.big] { big.Get(Touch::Press)(big); };
}

void Notes::Move(bool open, Callback end) {
  const double small_alpha = open ? 0 : 1, size = open ? 1 : 0;
  const Vec from = open ? note_.from : note_.home, to = open ? note_.home : note_.from;
  const bool is_head = note_.small.Name().find("_head") != std::string::npos;
  const char* sound = is_head ? (open ? "zoom_in" : "zoom_out") : "page";
  chapter_.audio.Play(AudioChannel::Effects, sound);
  for (const Object object : {note_.small, note_.shadow}) object.FadeTo(small_alpha, move_time);
  note_.dark.FadeTo(1 - small_alpha, move_time);
  note_.big.Animate(Property::Position, {{0, softly, from.x, from.y}, {move_time, softly, to.x, to.y}});
  note_.big.Animate(Property::Scale, {{0, softly, 1 - size, 1 - size}, {move_time, softly, size, size}},
                    chapter_.locks.Until(std::move(end)));
}

void Notes::PutBack() {
  const Note note = std::exchange(note_, {});
  const bool was_open = std::exchange(is_open_, false);
  for (const Object object : {note.small, note.shadow}) object.Stop(Property::Alpha).SetAlpha(1);
  note.dark.Stop(Property::Alpha).SetAlpha(0);
  note.big.Stop(Property::Position).Stop(Property::Scale);
  note.big.SetPosition(note.home).SetScale(1).SetAlpha(0).Switch(false);
  if (was_open && note.read) note.read();
}

}  // namespace wendlecott
