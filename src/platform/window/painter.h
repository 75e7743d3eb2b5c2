// Draws the scene as it is now.
#pragma once

#include <string>
#include <unordered_map>

#include "platform/platform.h"
#include "platform/window/stamps.h"

namespace wendlecott {

class Painter {
 public:
  Painter(SDL_Renderer* renderer, Fonts& fonts, Platform& platform);

  // The whole window: the scene, or the loading screen, between black bars where the shapes differ.
  void DrawAll();
  // The point of the field at a place of the window, both sides of which are 1 long.
  Vec ToField(Vec place) const;

 private:
  struct Look {
    Transform transform;  // from the object to the pixels of the view
    double alpha = 1;
    Color tint = {};
    bool additive = false;
    std::optional<Rect> crop = {};
  };

  void FitView();
  void Draw(const Drawn& drawn);
  void DrawPicture(const Node& node, const Look& look);
  void DrawColors(const Colors& colors, Vec size, const Look& look);
  void DrawLabel(const Node& node, const Look& look);
  void DrawText(const TextLayout& layout, const std::string& text, const TextStyle& style, const Look& look);
  void DrawSparkles(const Node& node, const Look& look);
  void DrawLoading();
  void ApplyGamma();

  // Draws what the key stands for over the object's area, or makes it first.
  using Maker = std::function<Drawing(int width, int height, Vec unit)>;
  bool Stamped(const std::string& key, Rect area, const Look& look,
               const Maker& make);  // true when it is named
  Drawing MakeFrame(std::string_view name, int width, int height, Vec unit);
  std::string PictureNow(const Node& node) const;

  SDL_Renderer* renderer_;
  Platform& platform_;
  Fonts& fonts_;
  Pictures pictures_;
  Stamps stamps_;
  std::unordered_map<std::string, TextLayout> labels_;
  Vec output_;  // of the whole window, in pixels
  Rect view_;   // where the field is drawn, in pixels
  double scale_ = 1;
};

}  // namespace wendlecott
