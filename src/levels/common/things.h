// What the things of the story look like and are called. The texts beside a place's other texts say it:
//   pic_hose = pictures/things/hose.svg
//   thing_hose = garden hose
// An item's name "inv_hose" serves as well. Numbers at the end of a name may be left out.
#pragma once

#include <string>
#include <string_view>

#include "platform/strings.h"

namespace wendlecott {

struct Thing {
  std::string picture;  // empty when there is none
  std::string name;
};

// By the name of a scene object without its kind: "roses_hose" looks for itself first, then for "hose".
Thing LookUpThing(const Strings& strings, std::string_view name);

}  // namespace wendlecott
