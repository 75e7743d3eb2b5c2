// Things of a search that can't decide what they are.
#pragma once

#include <string>
#include <utility>
#include <vector>

#include "levels/common/story.h"

namespace wendlecott {

// Something that can't decide what it is: two pictures on one spot. At first it looks as it always did.
inline void GiveSecondPicture(Object thing, const std::string& second) {
  for (const std::string& picture : {thing.Picture(), second}) {
    thing.Add({.kind = Kind::Picture, .size = thing.Size(), .input = false, .picture = picture});
  }
  thing.Children()[1].SetAlpha(0);
  thing.SetPicture("");
}

// Shows one of the two for a while, and then the other, as long as the thing is there.
inline void KeepChanging(Story& story, Object thing, bool is_first = true) {
  constexpr double change_time = 0.5;
  if (!thing) return;
  const double wait = story.platform.random.Whole(is_first ? 15 : 20, is_first ? 30 : 60) / 10.0;
  const std::vector<Object> pictures = thing.Children();
  const auto fade = [&](Object picture, double from, Callback end) {
    picture.Animate(Property::Alpha, {{0, 0, from}, {wait, 0, from}, {wait + change_time, 0, 1 - from}},
                    std::move(end));
  };
  fade(pictures[0], is_first ? 1 : 0, {});
  fade(pictures[1], is_first ? 0 : 1, [&story, thing, is_first] { KeepChanging(story, thing, !is_first); });
}

}  // namespace wendlecott
