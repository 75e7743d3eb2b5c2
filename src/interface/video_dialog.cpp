#include "interface/video_dialog.h"

#include <algorithm>
#include <utility>

#include "core/names.h"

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
  root_.Add({.name = "obj_int_dialog_video_input", .at = middle, .size = screen_size, .depth = -2000});
  AddPicture(root_, "#000000", {middle.x, bar_y}, {screen_size.x, bar_height}, 0.8);
  line_ = root_.Add(
      {.name = "txt_int_dialog_video_subtitle", .kind = Kind::Text, .at = {middle.x, bar_y}, .depth = 1});
  skip_button_ = AddButton(chapter_, root_,
                           {.name = "obj_int_dialog_video_skip",
                            .size = {130, 56},
                            .text = "str_int_dialog_video_skip",
                            .depth = 2,
                            .on_press = [this] { SkipClick(); }});
  slide_ = Transition(root_);
}

void VideoDialog::PlaceForWidth() {
  const double margin = chapter_.platform.screen.Margin();
  skip_button_.SetPosition(skip_place + Vec{margin, 0});
  line_.SetStyle(theme::Wrapped(theme::body, line_width + margin));
}

void VideoDialog::DialogVideoShow(std::string_view object, Callback skip, double skip_delay) {
  if (!IsAdded() || slide_.IsUp()) return;
  Open(object.empty() ? Object() : chapter_.scene[object], std::move(skip), skip_delay);
}

void VideoDialog::Open(Object object, Callback skip, double skip_delay) {
  if (!slide_.IsClosed()) PutBack();  // one cut-scene follows the other at once
  if (on_begin) on_begin();
  set_bar_input(false);
  skipped_ = false;
  if (chapter_.platform.options.IsTouch()) {
    chapter_.platform.device.Ask("keep_awake", "on");
    chapter_.platform.Report(11, object.Name());
  }

  skip_ = std::move(skip);
  skip_button_.SetInput(false).SetVisible(skip_ && skip_delay <= 0).SetAlpha(1).StopCountdown();
  line_.Stop(Property::Alpha).SetAlpha(0);
  shown_ = object;
  home_ = object.Parent();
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

void VideoDialog::DialogVideoHide() {
  if (!slide_.IsUp()) return;
  set_bar_input(true);
  skip_ = nullptr;
  skip_button_.StopCountdown().Stop(Property::Alpha).SetInput(false);
  slide_.Close({{Property::Alpha, {{fade_time, softly, 0}}}}, [this] { PutBack(); });
  root_.SetInput(true);  // what lies below stays out of reach until the film is gone
}

void VideoDialog::PutBack() {
  shown_.AttachTo(home_);
  film_.Delete();
  shown_ = home_ = film_ = {};
  chapter_.SetCursorAlways(Cursor::Default);
  if (chapter_.platform.options.IsTouch()) {
    chapter_.platform.device.Ask("keep_awake", "off");
    chapter_.platform.Report(12, skipped_ ? "yes" : "no");
  }
}

void VideoDialog::SkipClick() {
  skipped_ = true;
  const Callback skip = std::exchange(skip_, nullptr);
  if (!skip) return;
  PlaySfx("common/audio/aud_click_menu");
  StopVideos(shown_);  // their end must not come after the skip
  skip();
}

void VideoDialog::DialogVideoSubtitleShow(std::string_view text_id) const {
  line_.SetText(text_id);
  FadeFocus(line_, true, fade_time);
}

void VideoDialog::DialogVideoSubtitleHide() const {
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

  const Object film = chapter_.scene.Add({});
  Open(
      film, [this] { EndFilm(true); }, 0);
  film_ = film;
  strip_ = film_.Add({.at = {middle.x, film_y}, .alpha = 0});
  strip_.Add(
      {.kind = Kind::Picture, .at = {0, middle.y - film_y}, .size = screen_size, .picture = "#000000"});
  // Its ends lie beyond the screen.
  strip_.Add({.kind = Kind::Picture, .size = {screen_size.x + 88, film_height}, .picture = "frame:film"});
  // Pictures that will be seen are made beforehand.
  for (const Shot& shot : shots_) AddPicture(film_, shot.picture, {}, shot_size).SetVisible(false);
  ShowShot(0);
}

void VideoDialog::ShowShot(std::size_t number) {
  if (number == shots_.size()) return EndFilm(false);
  const Shot& shot = shots_[number];
  const double fade = number == 0 ? 0 : shot_fade_time;
  const bool covers = strip_.Alpha() == 1;  // the new pictures come over the old ones, or with the whole film
  strip_.FadeTo(shot.picture.empty() ? 0 : 1, fade);
  shot_.After(fade, [last = shot_] { last.Delete(); });

  line_.SetAlpha(0);
  if (shot.text.empty()) {
    DialogVideoSubtitleHide();
  } else {
    DialogVideoSubtitleShow(shot.text);
  }
  const double seconds = shot.seconds > 0 ? shot.seconds : ReadingTime(shot.text.empty() ? "" : line_.Text());

  if (!shot.picture.empty()) ShowPicture(shot.picture, static_cast<int>(number), covers ? fade : 0, seconds);
  film_.Countdown(seconds, [this, number] { ShowShot(number + 1); });
  if (const Callback begins = shot.begins) begins();  // which may start another film
}

void VideoDialog::ShowPicture(std::string_view picture, int number, double fade, double seconds) {
  shot_ = strip_.Add({.depth = number + 1.0, .alpha = 0});
  shot_.SetCrop(Rect::Centred(shot_size));
  shot_.FadeTo(1, fade);
  AddPicture(shot_, picture, {}, shot_size)
      .Animate(Property::Scale, {{0, evenly, 1, 1}, {seconds + shot_fade_time, evenly, closer, closer}});
}

void VideoDialog::EndFilm(bool skipped) {
  film_.SetActive(false);  // it stands still while it fades out
  DialogVideoHide();
  if (const auto end = std::exchange(film_end_, nullptr)) end(skipped);
}

}  // namespace wendlecott
