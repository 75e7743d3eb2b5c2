// Cut-scenes: a film, or a scene that moves by itself, with a line of text below and a button to skip it.
//
// A film is told in shots, and most cut-scenes are one call:
//   ui.dialog_video.PlayFilm({{.pictures = {"🌧️", "🏚️", "🚗"}, .text = "sub_intro_1"},
//                             {.pictures = {"👹"}, .text = "sub_intro_2", .backdrop = "#5b2530 #16090d"}},
//                            [this](bool skipped) { ... what the story does next ... });
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "interface/kit.h"
#include "interface/widget.h"

namespace wendlecott {

// The skip button of cut-scenes and conversations; as far from the right edge on each screen.
constexpr Vec skip_place = {912, 706};

struct Shot {
  // Side by side, up to four of them; without any, the room behind the film is seen.
  std::vector<std::string> pictures = {};
  std::string text = {};  // the id of the line below
  double seconds = 0;     // 0: as long as it takes to read the line
  std::string backdrop = "#46597a #161c2c";
  Callback begins = {};
};

class VideoDialog : public Widget {
 public:
  explicit VideoDialog(Chapter& chapter) : Widget(chapter, "int_dialog_video") {}

  // Shows a film and closes; then calls `end` once, whether the film ran out or was skipped. The story waits
  // for that end, so it always comes, and a chapter without this widget gets one here.
  void PlayFilm(std::vector<Shot> shots, std::function<void(bool skipped)> end);

  // For scenes that play something themselves: takes a video, or a group that holds one, out of its place
  // until the dialog hides; with no name the room stays in sight. Does nothing while another one is shown. A
  // skip stops the videos of the object, then calls `skip`, which hides the dialog.
  void DialogVideoShow(std::string_view object, Callback skip = {}, double skip_delay = 0);
  void DialogVideoHide();
  // The line starts empty in each cut-scene.
  void DialogVideoSubtitleShow(std::string_view text_id) const;
  void DialogVideoSubtitleHide() const;

  bool GetDialogVideoActive() const { return slide_.IsUp(); }
  // What a press of the button does.
  void SkipClick();

  // A cut-scene begins.
  Callback on_begin;
  // Tells the inventory bar whether it takes input.
  std::function<void(bool)> set_bar_input = [](bool) {};

 private:
  void Build() override;
  void PlaceForWidth() override;
  void Open(Object object, Callback skip, double skip_delay);
  void PutBack();
  void ShowShot(std::size_t number);
  void AddPictures(const Shot& shot, int number, double fade, double seconds);
  void EndFilm(bool skipped);

  Transition slide_;
  Object line_;
  Object skip_button_;
  Callback skip_;
  bool skipped_ = false;
  Object shown_;  // what was taken out of its place
  Object home_;   // and from where

  std::vector<Shot> shots_;
  std::function<void(bool)> film_end_;
  Object film_;
  Object strip_;
  Object shot_;
};

}  // namespace wendlecott
