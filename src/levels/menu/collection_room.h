// What the collections share: the frame that tells what the pointer rests on, and the way in and out, for the
// chapters show these rooms to the player as well.
#pragma once

#include <string>
#include <string_view>

#include "core/room.h"
#include "levels/menu/kit.h"

namespace wendlecott {

class InfoFrame {
 public:
  InfoFrame() = default;
  InfoFrame(Story& story, Object room, std::string_view name);

  // The size of the frame around these texts.
  Vec Fill(const std::string& title, const std::string& text = "");
  // Comes up around a place, or as near to it as the screen allows.
  void Show(Vec at) const;
  void Hide() const;

 private:
  const Screen* screen_ = nullptr;
  Object frame_;
  Object plate_;
  Object title_;
  Object text_;
};

class CollectionRoom : public Room {
 public:
  struct Looks {
    std::string_view name;
    std::string_view heading;  // a text id
    std::string_view ambience;
    std::string_view music;
    std::vector<Flame> flames = {};
  };

  void Init() override;
  void PreOpen() override;
  void Close() override;

 protected:
  CollectionRoom(Story& story, const Looks& looks);

  // Back to where the player was: a room of the story, or the extras.
  void Leave();

  Story& story_;
  Scene& scene_;
  Object room_;

 private:
  const Looks looks_;
};

}  // namespace wendlecott
