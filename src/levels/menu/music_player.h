// The music of the game, to listen to: a panel over the extras.
#pragma once

#include <filesystem>

#include "interface/kit.h"
#include "levels/menu/menu.h"

namespace wendlecott {

class MusicPlayer {
 public:
  static constexpr int tracks = 4;

  MusicPlayer(Menu& menu, Object room, Callback save);

  void Open();
  void Close();
  bool IsOpen() const { return overlay_.IsUp(); }
  // The recording of the piece that is chosen; empty when there is none.
  std::filesystem::path Recording() const;
  bool IsPlaying() const { return is_playing_; }
  // A piece that is played again starts from its beginning.
  void Pause();

 private:
  void Play();
  void Press(int track);
  void Change(int way);
  void ChangeVolume(double change);
  void Update() const;

  Menu& menu_;
  Transition overlay_;
  int track_ = 1;
  bool is_playing_ = false;
};

}  // namespace wendlecott
