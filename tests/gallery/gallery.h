// The gallery shows one thing of the interface at a time in a real window:
//   gallery remark --picture remark.png --picture-after 1
// Without a name it lists what there is. To exhibit a thing, define an Exhibit in a file of this folder.
#pragma once

#include <functional>
#include <map>
#include <string>

#include "interface/ui.h"
#include "levels/common/story.h"

namespace wendlecott {

// The rules of the showroom, which is a story of its own.
inline GameRules& RulesOf(const Ui& ui) {
  return static_cast<Story&>(ui.chapter).rules;
}

struct Exhibit {
  // Called when the room behind it is open.
  Exhibit(const std::string& name, std::function<void(Ui&)> show) { All()[name] = std::move(show); }
  static std::map<std::string, std::function<void(Ui&)>>& All() {
    static std::map<std::string, std::function<void(Ui&)>> all;
    return all;
  }
};

}  // namespace wendlecott
