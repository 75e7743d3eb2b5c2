// Changes of the picture that belong to a story event. They set end states and never toggle, so a live action
// and a loaded game give the same picture.
#pragma once

#include <string>
#include <vector>

#include "core/chapter.h"

namespace wendlecott {

struct Change {
  enum class What { Delete, Show, Hide, Enable, Disable, Alpha, AtEnd, Picture };
  What what;
  std::string object;
  std::string text = {};  // a clip or a picture
  double value = 0;
  std::vector<std::string> when = {};    // only once all these events are done
  std::vector<std::string> unless = {};  // not when one of these is
};
using Changes = std::vector<Change>;

inline Change Delete(std::string object) {
  return {Change::What::Delete, std::move(object)};
}
inline Change Show(std::string object) {
  return {Change::What::Show, std::move(object)};
}
inline Change Hide(std::string object) {
  return {Change::What::Hide, std::move(object)};
}
// The player can see and use it from now on; Disable only takes the use away.
inline Change Enable(std::string object) {
  return {Change::What::Enable, std::move(object)};
}
inline Change Disable(std::string object) {
  return {Change::What::Disable, std::move(object)};
}
inline Change Alpha(std::string object, double alpha) {
  return {Change::What::Alpha, std::move(object), {}, alpha};
}
// The last frame of a clip.
inline Change AtEnd(std::string object, std::string clip) {
  return {Change::What::AtEnd, std::move(object), std::move(clip)};
}
inline Change Picture(std::string object, std::string picture) {
  return {Change::What::Picture, std::move(object), std::move(picture)};
}
inline Change If(std::string event, Change change) {
  change.when.push_back(std::move(event));
  return change;
}
inline Change Unless(std::string event, Change change) {
  change.unless.push_back(std::move(event));
  return change;
}

void Apply(const Changes& changes, Chapter& chapter);

}  // namespace wendlecott
