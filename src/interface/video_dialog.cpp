#include "interface/video_dialog.h"

#include <algorithm>
#include <utility>

#include "core/milestones.h"
#include "core/names.h"
#include "interface/moving_picture.h"

namespace wendlecott {

namespace {

constexpr double fade_time = 0.3;
constexpr double shot_fade_time = 0.5;
constexpr double closer = 1.06;  // a picture slowly grows this large while it is seen

constexpr Vec middle = Screen::middle;
constexpr Vec screen_size = Screen::wide_size;
constexpr double bar_height = 124;  // black, below the film
constexpr double bar_y = Screen::field_height - bar_height / 2;
constexpr double film_y = (Screen::field_height - bar_height) / 2 + 4;
constexpr double film_height = 612;
constexpr double film_edge = 24;  // the holes above and below the picture
constexpr Vec shot_size = {screen_size.x, film_height - 2 * film_edge};
constexpr double line_width = 660;  // on the narrow screen

void StopVideos(Object object) {
  object.StopClip();
  for (const Object child : object.Children()) StopVideos(child);
}

}  // namespace

Shot ShotOf(std::string_view name, double seconds) {
  return {.text = Join("sub_", name), .picture = Join("pictures/films/", name, ".svg"), .seconds = seconds};
}

void VideoDialog::Build() {
  root_.SetAlpha(0);
  root_.Add({.name = "obj_int_dialog_video_input",
             .at = middle,
             .size = screen_size,
             .depth = -2000,
             .on_press = [this] { GoOn(); }});
  AddPicture(root_, "#000000", {middle.x, bar_y}, {screen_size.x, bar_height}, 0.8);
  line_ = root_.Add(
      {.name = "txt_int_dialog_video_subtitle", .kind = Kind::Text, .at = {middle.x, bar_y}, .depth = 1});
  // A press on the button doesn't reach the film, also before it answers.
  skip_corner_ = root_.Add({.depth = 2, .area = Rect::Centred(skip_size)});
  skip_button_ = AddButton(chapter_, skip_corner_,
                           {.name = "obj_int_dialog_video_skip",
                            .size = skip_size,
                            .text = "str_int_dialog_video_skip",
                            .on_press = [this] { SkipClick(); }});
  slide_ = Transition(root_);
}

void VideoDialog::PlaceForWidth() {
  const double margin = chapter_.platform.screen.Margin();
  skip_corner_.SetPosition(skip_place + Vec{margin, 0});
  line_.SetStyle(theme::Wrapped(theme::body, line_width + margin));
}

void VideoDialog::Show(std::string_view object, Callback skip, double skip_delay) {
  if (!IsAdded() || slide_.IsUp()) return;
  Open(object.empty() ? Object() : chapter_.scene[object], std::move(skip), skip_delay);
}

void VideoDialog::Open(Object object, Callback skip, double skip_delay) {
  if (!slide_.IsClosed()) PutBack();  // one cut-scene follows the other at once
  if (on_begin) on_begin();
  chapter_.platform.pointer.ForgetKept();
  show_hud(false);
  skipped_ = false;
  if (chapter_.platform.options.IsTouch()) {
    chapter_.platform.device.Ask("keep_awake", "on");
    chapter_.platform.Report(Milestone::BeginCutScene, object.Name());
  }

  skip_ = std::move(skip);
  skip_button_.SetInput(false).SetVisible(skip_ && skip_delay <= 0).SetAlpha(1).StopCountdown();
  line_.Stop(Property::Alpha).SetAlpha(0);
  shown_ = object;
  home_ = object.Parent();
  number_ = 0;
  shown_at_ = chapter_.platform.scene.Now();
  object.SetDepth(-1000).SetAlpha(1).SetActive(true).SetVisible(true).AttachTo(root_);
  slide_.Open({{Property::Alpha, {{fade_time, softly, 1}}}}, true, [this, skip_delay] {
    if (skip_delay <= 0) {
      skip_button_.SetInput(true);
      return;
    }
    skip_button_.Countdown(skip_delay, [this] {
      skip_button_.SetAlpha(0).SetVisible(true).FadeTo(1, fade_time, [this] { skip_button_.SetInput(true); });
    });
  });
}

void VideoDialog::Hide() {
  if (!slide_.IsUp()) return;
  show_hud(true);
  skip_ = nullptr;
  skip_button_.StopCountdown().Stop(Property::Alpha).SetInput(false);
  slide_.Close({{Property::Alpha, {{fade_time, softly, 0}}}}, [this] {
    PutBack();
    chapter_.platform.pointer.DoKept();
  });
  root_.SetInput(true);  // what lies below stays out of reach until the film is gone
}

void VideoDialog::PutBack() {
  shown_.AttachTo(home_);
  film_.Delete();
  shown_ = home_ = film_ = {};
  chapter_.SetCursorAlways(Cursor::Default);
  if (chapter_.platform.options.IsTouch()) {
    chapter_.platform.device.Ask("keep_awake", "off");
    chapter_.platform.Report(Milestone::LeaveCutScene, skipped_ ? "yes" : "no");
  }
}

void VideoDialog::SkipClick() {
  skipped_ = true;
  const Callback skip = std::exchange(skip_, nullptr);
  if (!skip) return;
  PlaySound("click");
  StopVideos(shown_);  // their end must not come after the skip
  skip();
}

void VideoDialog::ShowLine(std::string_view text_id) const {
  line_.SetText(text_id);
  FadeFocus(line_, true, fade_time);
}

void VideoDialog::HideLine() const {
  FadeFocus(line_, false, fade_time);
}

void VideoDialog::PlayFilm(std::vector<Shot> shots, std::function<void(bool)> end) {
  if (slide_.IsUp()) {
    chapter_.platform.log.Mistake("a film was to begin while another cut-scene is shown");
    return end(true);
  }
  shots_ = std::move(shots);
  film_end_ = std::move(end);
  // A missing text is told at once, also to a player who skips the film.
  for (const Shot& shot : shots_) chapter_.platform.strings.Get(shot.text);

  const Object film = chapter_.scene.Add({.input = false});
  Open(
      film, [this] { EndFilm(true); }, 0);
  film_ = film;
  strip_ = film_.Add({.at = {middle.x, film_y}, .alpha = 0});
  strip_.Add(
      {.kind = Kind::Picture, .at = {0, middle.y - film_y}, .size = screen_size, .picture = "#000000"});
  // Its ends lie beyond the screen.
  strip_.Add({.kind = Kind::Picture, .size = {screen_size.x + 88, film_height}, .picture = "frame:film"});
  // Between two pictures it is dark for a moment: parts that fade one by one would be seen through each
  // other.
  cover_ =
      strip_.Add({.kind = Kind::Picture, .size = shot_size, .depth = 1, .alpha = 0, .picture = "#000000"});
  // Pictures that will be seen are made beforehand.
  pictures_.clear();
  for (const Shot& shot : shots_) pictures_.push_back(MakePicture(shot));
  ShowShot(0);
}

double VideoDialog::SecondsOf(const Shot& shot) const {
  if (shot.seconds > 0) return shot.seconds;
  return ReadingTime(shot.text.empty() ? "" : chapter_.platform.strings.Get(shot.text));
}

Object VideoDialog::MakePicture(const Shot& shot) const {
  if (shot.picture.empty()) return {};
  const double seconds = SecondsOf(shot) + shot_fade_time;
  const Object picture = strip_.Add({.alpha = 0, .active = false, .visible = false});
  picture.SetCrop(Rect::Centred(shot_size));
  const Object camera = picture.Add({});
  camera.Animate(Property::Scale, {{0, evenly, 1, 1}, {seconds, evenly, closer, closer}});
  AddMovingPicture(chapter_, camera, shot.picture, shot_size, seconds);
  return picture;
}

void VideoDialog::ShowShot(std::size_t number) {
  if (number == shots_.size()) return EndFilm(false);
  const Object last = number > 0 ? pictures_[number - 1] : Object();
  const Shot& shot = shots_[number];
  const double fade = number == 0 ? 0 : shot_fade_time;
  const bool follows = strip_.Alpha() == 1;  // on another picture; all else comes out of the dark
  strip_.FadeTo(shot.picture.empty() ? 0 : 1, fade);
  const auto change = [last, next = pictures_[number]] {
    last.Delete();
    next.SetAlpha(1).SetActive(true).SetVisible(true);
  };
  constexpr double dark_at = shot_fade_time / 2;
  cover_.Animate(Property::Alpha,
                 {{0, evenly, follows ? 0.0 : 1.0}, {dark_at, evenly, 1}, {shot_fade_time, evenly, 0}});
  follows ? void(cover_.After(dark_at, change)) : change();

  line_.SetAlpha(0);
  if (shot.text.empty()) {
    HideLine();
  } else {
    ShowLine(shot.text);
  }
  number_ = number;
  shown_at_ = chapter_.platform.scene.Now();
  film_.Countdown(SecondsOf(shot), [this, number] { ShowShot(number + 1); });
  if (const Callback begins = shot.begins) begins();  // which may start another film
}

void VideoDialog::GoOn() {
  Pointer& pointer = chapter_.platform.pointer;
  if (!slide_.IsUp()) {  // it fades out: meant for the room, or one click too many
    if (!pointer.GoesOnThere()) pointer.KeepForLater();
    return;
  }
  // As soon as this it was meant for what was there before: the room, or the last picture.
  const double seen_for = chapter_.platform.scene.Now() - shown_at_;
  if (seen_for < (number_ == 0 ? hand::glance : hand::double_click)) return;
  if (film_end_) return ShowShot(number_ + 1);
  pointer.KeepForLater(chapter_.scene[chapter_.rooms.Current()]);  // it is meant for what is seen there
  SkipClick();
}

void VideoDialog::EndFilm(bool skipped) {
  film_.SetActive(false);  // it stands still while it fades out
  Hide();
  if (const auto end = std::exchange(film_end_, nullptr)) end(skipped);
}

}  // namespace wendlecott
