// The things that a search asks for, as a strip of pictures in its list. Only the first few can be found at a
// time; when one is found, the later ones move up. A picture's place follows from how many still stand before
// it, so quick finds never leave gaps.
#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "levels/common/story.h"

namespace wendlecott {

class PictureStrip {
 public:
  struct Look {
    int window = 3;       // how many pictures are in view
    Vec step = {0, 90};   // from one picture to the next
    double picture = 66;  // the size of one
    bool shapes_only = false;
  };
  // How long a picture takes to go, and how long the others take to move up.
  static constexpr double fade_time = 0.6;
  static constexpr double slide_time = 0.4;

  // The search's short name, and the scene objects that can be found, in the order of the strip. They exist
  // by now; the strip shows their pictures.
  PictureStrip(Story& story, std::string search, std::vector<std::string> things, Look look);

  // Whether nothing lies over a thing that is asked for.
  std::function<bool(std::string_view thing)> is_free = [](std::string_view) { return true; };

  // The name of the strip's object, for ShowPictures of the list.
  const std::string& Name() const { return strip_.Name(); }
  // Stands as the search's record says. To be called each time the list is shown.
  void Show() const;
  // The thing was just found.
  void Found(std::string_view thing) const;

 private:
  void Arrange(bool at_once) const;

  Story& story_;
  std::string search_;
  std::vector<std::string> things_;
  Look look_;
  Object strip_;
  std::vector<Object> pictures_;  // those that are gone were found
};

}  // namespace wendlecott
