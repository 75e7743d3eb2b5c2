// The textures, by what they show, each in the sizes in which it is seen. A texture is drawn pixel for pixel
// wherever the size rests; until it is there, or while the size changes, one of another size is stretched.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

#include "platform/log.h"
#include "platform/window/board.h"
#include "platform/window/workshop.h"

struct SDL_Renderer;
struct SDL_Texture;

namespace wendlecott {

struct Stamp {
  Texture texture;
  std::unique_ptr<const Sheet> sheet;  // in place of the texture
  int number = 0;                      // each has its own
  int width = 0;                       // of the object in pixels, without the margin
  int height = 0;
  int margin = 0;
  std::optional<Box> layer = {};  // where it lies, from the object's corner
  std::size_t pixels = 0;
  bool opaque = false;
  int used = 0;  // the last frame that showed or expected it
};

class Stamps {
 public:
  using Maker = std::function<Work()>;

  Stamps(SDL_Renderer* renderer, Fonts& fonts, const std::filesystem::path& assets, Log& log)
      : renderer_(renderer), log_(log), workshop_(fonts, assets, DrawsInMemory(renderer)) {}

  // The texture of this key for an object of so many pixels, or the nearest one; none when there is no such
  // picture yet.
  const Stamp* Find(const std::string& key, int width, int height, const Maker& make);
  void Order(const std::string& key, int width, int height, Workshop::Need need, const Maker& make);
  // Waits for everything that was ordered; with the sharper ones, for what is stretched now as well.
  void Finish(bool sharper = false);
  void NextFrame();

  // Pictures that will be seen later, the next ones first. False when there is no room for more.
  void BeginExpecting();
  bool Expect(const std::string& key, int width, int height, const Maker& make);
  void EndExpecting();

 private:
  struct Wish {
    int width;
    int height;
    int frame;
  };
  struct Sizes {
    std::vector<std::unique_ptr<Stamp>> stamps;
    std::vector<Wish> wishes;
  };
  bool Rests(Sizes& sizes, int width, int height) const;
  void Keep(Workshop::Made made);

  SDL_Renderer* renderer_;
  Log& log_;
  std::unordered_map<std::string, Sizes> sizes_;
  int frame_ = 0;
  int count_ = 0;
  std::size_t pixels_ = 0;    // of all textures
  std::size_t expected_ = 0;  // of those that are seen or expected now
  std::size_t ordered_ = 0;   // of those that are expected and not made yet
  Workshop workshop_;
};

}  // namespace wendlecott
