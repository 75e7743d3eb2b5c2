// The textures, by what they show, each in the sizes in which it is seen. A texture is drawn pixel for pixel
// wherever the size rests; while it changes, a texture of a near size is stretched.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

#include "platform/window/pictures.h"

struct SDL_Renderer;
struct SDL_Texture;

namespace wendlecott {

struct Stamp {
  struct Destroy {
    void operator()(SDL_Texture* texture) const;
  };
  std::unique_ptr<SDL_Texture, Destroy> texture;
  int width = 0;  // of the object in pixels, without the margin
  int height = 0;
  int margin = 0;
  bool named = false;
  bool opaque = false;
  int used = 0;  // the last frame that showed it
};

class Stamps {
 public:
  explicit Stamps(SDL_Renderer* renderer) : renderer_(renderer) {}

  // The texture of this key for an object of so many pixels. It is drawn when there is none yet.
  const Stamp& Get(const std::string& key, int width, int height, const std::function<Drawing()>& draw);
  void NextFrame();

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
  std::unique_ptr<Stamp> Make(int width, int height, Drawing drawing);

  SDL_Renderer* renderer_;
  std::unordered_map<std::string, Sizes> sizes_;
  int frame_ = 0;
  std::size_t pixels_ = 0;
};

}  // namespace wendlecott
