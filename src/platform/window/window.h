// The game's window: shows the scene, hands mouse and keyboard to the pointer, plays the sounds.
#pragma once

#include <filesystem>
#include <memory>
#include <string>

#include "platform/platform.h"

union SDL_Event;

namespace wendlecott {

class Window {
 public:
  // Throws std::runtime_error, with a line for the player, where the machine can't show a window.
  explicit Window(Platform& platform);
  ~Window();

  // The game runs until the player closes the window, or the game asks for its end. With a picture to save
  // it ends after that; it throws when the picture can't be saved.
  void Run();
  // Saves what is on the screen now; throws when that fails.
  void SavePicture(const std::filesystem::path& file);

 private:
  struct Parts;
  // The same for one object, as large as the screen that the window stands on.
  void SaveObject(Object object, const std::filesystem::path& file);
  void Handle(const SDL_Event& event);
  void TakePicture();
  bool IsHidden() const;
  void Show();
  void OpenSound();

  Platform& platform_;
  std::unique_ptr<Parts> parts_;
};

}  // namespace wendlecott
