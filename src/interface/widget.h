// What all widgets share. A chapter adds the widgets that it has; one that was not added is absent, and
// asking it for anything does nothing.
#pragma once

#include <functional>
#include <set>
#include <string>
#include <string_view>
#include <utility>

#include "core/chapter.h"

namespace wendlecott {

constexpr double widget_fade_time = 0.6;

// Shows or hides something: at once, or fading from how it is now in just this time.
void SetShown(Object object, bool shown, double fade_seconds = 0);

class Widget {
 public:
  Widget(Chapter& chapter, std::string name) : chapter_(chapter), name_(std::move(name)) {}
  virtual ~Widget() = default;
  Widget(const Widget&) = delete;
  Widget& operator=(const Widget&) = delete;

  // Makes the widget's root under the interface hub, and everything in it.
  void Add(double depth);
  bool IsAdded() const { return root_.Exists(); }

  // Cut-scenes, searches, puzzles and visits need the screen for themselves. Whoever needs the widget away
  // says so by a name, and takes it back later. The widget is there while nobody does.
  void KeepAway(std::string_view who, bool away, double fade_seconds = widget_fade_time);

  const std::string& Name() const { return name_; }
  Object Root() const { return root_; }

 protected:
  // Makes what the widget consists of; the root is there.
  virtual void Build() = 0;
  // Puts things where the present width of the screen wants them; also called when it changes.
  virtual void PlaceForWidth() {}
  // Where something stands that keeps its distance to an edge of the screen, the left (-1) or the right one
  // (1). `x` is its place on a wide screen.
  double BesideEdge(int edge, double x) const;
  // The width of a panel that stands between the buttons at the bottom.
  double BottomWidth() const { return chapter_.platform.screen.Wide() ? 780 : 624; }

  void PlaySound(std::string_view path) const { chapter_.audio.Play(AudioChannel::Effects, path); }

  Chapter& chapter_;
  Object root_;

 private:
  std::string name_;
  std::set<std::string, std::less<>> away_for_;
  Subscription width_;
};

}  // namespace wendlecott
