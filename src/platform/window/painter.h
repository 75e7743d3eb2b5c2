// Draws the scene as it is now.
#pragma once

#include <chrono>
#include <string>
#include <unordered_map>
#include <vector>

#include "platform/platform.h"
#include "platform/window/canvas.h"
#include "platform/window/stamps.h"

namespace wendlecott {

class Painter {
 public:
  Painter(SDL_Renderer* renderer, Fonts& fonts, Platform& platform);

  // The whole window: the scene, or the loading screen, between black bars where the shapes differ. Only what
  // has changed since the last time is drawn again; those parts are the answer.
  const std::vector<Box>& Draw();
  // How many strokes the picture has.
  int StrokeCount() const { return canvas_.StrokeCount(); }
  // Whether a film is seen that is drawn in memory.
  bool ShowsFilm() const { return canvas_.ShowsSheets(); }
  // How long the last picture had to wait for others to be made.
  std::chrono::nanoseconds Waited() const { return waited_; }
  // Draws everything anew next time, as the window has lost it.
  void Forget() { canvas_.Forget(); }
  // Draws until nothing is stretched for want of a sharper picture.
  void DrawSharp();
  // Has pictures made that were not seen yet, beginning with those that were set up together with the place
  // on the screen.
  void Prepare();

  // The point of the field at a place of the window, both sides of which are 1 long.
  Vec ToField(Vec place) const;
  // Whether that point is on the screen and not in a black bar.
  bool Shows(Vec point) const;

 private:
  struct Look {
    Transform transform;  // from the object to the pixels of the view
    double alpha = 1;
    Color tint = {};
    bool additive = false;
    std::optional<Rect> crop = {};
  };

  void FitView();
  void Collect();
  void Draw(const Drawn& drawn);
  void Leave(const Drawn& drawn);
  void DrawNode(const Node& node, const Look& look);
  void DrawPicture(const Node& node, const Look& look);
  void DrawColors(const Colors& colors, Vec size, const Look& look);
  void DrawText(const TextLayout& layout, const std::string& text, const TextStyle& style, const Look& look);
  void DrawSparkles(const Node& node, const Look& look);
  void DrawLoading();
  void ApplyGamma();
  void Add(Stroke stroke);

  // What is half clear, with all below it in the tree, fades as one picture.
  struct Fade {
    const Node* node;
    double alpha;
    std::size_t first;  // of its strokes
    int left_out;       // before it
  };
  // The alpha of the picture that is put together now.
  double Faded() const { return fades_.empty() ? 1 : fades_.back().alpha; }

  // Draws what the key stands for over the object's area.
  using Maker = std::function<Work(int width, int height, Vec unit)>;
  void Stamped(const std::string& key, Rect area, const Look& look, const Maker& make);
  void AddStamp(const Stamp& stamp, Rect area, const Look& look, bool is_exact);
  void StampedPicture(const std::string& picture, Vec size, const Look& look);
  // How much larger the object will be when it rests.
  double Growth() const;
  const std::string& PictureNow(const Node& node) const;

  Platform& platform_;
  SDL_Renderer* renderer_;
  Stamps stamps_;
  Canvas canvas_;
  Vec output_;  // of the whole window, in pixels
  Rect view_;   // where the field is drawn, in pixels
  double scale_ = 1;
  std::chrono::nanoseconds waited_{};

  std::vector<Stroke> strokes_;
  std::vector<Fade> fades_;  // one within the other
  bool missing_ = false;     // a picture that is not made yet
  int left_out_ = 0;         // pictures that nobody waits for
  bool preparing_ = false;   // nothing is drawn now, but expected
  bool full_ = false;        // there is no room to expect more
  // What is drawn now.
  const Node* node_ = nullptr;
  Transform node_transform_;
  Box clip_;
  int part_ = 0;
  const Node* ground_ = nullptr;  // the lowest large picture
};

}  // namespace wendlecott
