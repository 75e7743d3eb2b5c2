// Cut-scenes: a film, or a scene that moves by itself, with a line of text below and a button to skip it.
//
// A film is told in shots. A press anywhere goes on to the next one, or ends a scene that moves by itself.
// Most cut-scenes are one call:
//   ui.films.PlayFilm({ShotOf("preintro_1"), ShotOf("preintro_2"), {.text = "sub_preintro_3"}},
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
constexpr Vec skip_size = {130, 56};

struct Shot {
  std::string text = {};     // the id of the line below
  std::string picture = {};  // fills the film; without one, the room behind it is seen
  double seconds = 0;        // 0: as long as it takes to read the line
  Callback begins = {};
};

// A line with the picture that was drawn for it: "park_intro_1".
Shot ShotOf(std::string_view name, double seconds = 0);

class VideoDialog : public Widget {
 public:
  explicit VideoDialog(Chapter& chapter) : Widget(chapter, "int_dialog_video") {}

  // Shows a film and closes; then calls `end` once, whether the film ran out or was skipped. The story waits
  // for that end, so it always comes, and a chapter without this widget gets one here.
  void PlayFilm(std::vector<Shot> shots, std::function<void(bool skipped)> end);

  // For scenes that play something themselves: takes a video, or a group that holds one, out of its place
  // until the dialog hides; with no name the room stays in sight. Does nothing while another one is shown. A
  // skip stops the videos of the object, then calls `skip`, which hides the dialog.
  void Show(std::string_view object, Callback skip = {}, double skip_delay = 0);
  void Hide();
  // The line starts empty in each cut-scene.
  void ShowLine(std::string_view text_id) const;
  void HideLine() const;

  bool IsPlaying() const { return slide_.IsUp(); }
  bool IsClosing() const { return slide_.GetState() == Transition::State::Closing; }
  // What a press of the button does.
  void SkipClick();

  // A cut-scene begins.
  Callback on_begin;
  // What the player has in hand goes for the film, and comes back.
  std::function<void(bool)> show_hud = [](bool /*shown*/) {};

 private:
  void Build() override;
  void PlaceForWidth() override;
  void Open(Object object, Callback skip, double skip_delay);
  void PutBack();
  double SecondsOf(const Shot& shot) const;
  // Out of sight, and standing still.
  Object MakePicture(const Shot& shot) const;
  void ShowShot(std::size_t number);
  void GoOn();
  void EndFilm(bool skipped);

  Transition slide_;
  Object line_;
  Object skip_corner_;
  Object skip_button_;
  Callback skip_;
  bool skipped_ = false;
  Object shown_;  // what was taken out of its place
  Object home_;   // and from where

  std::vector<Shot> shots_;
  std::vector<Object> pictures_;  // of the shots
  std::function<void(bool)> film_end_;
  Object film_;
  Object strip_;
  Object cover_;            // black, between two pictures
  std::size_t number_ = 0;  // of the shot that is seen
  double shown_at_ = 0;
};

}  // namespace wendlecott
