// What can be done next in the chapter, and what a hint shows for each step.
#pragma once

#include <functional>
#include <map>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "core/chapter.h"

namespace wendlecott {

enum class HintType { Get, Use, Click, Win };

// Where a step happens and with what. Fields that a step does not need stay empty.
struct HintRecord {
  static constexpr std::string_view in_item = "int_deploy_inv";

  HintType type = HintType::Click;
  std::string room = {};     // or `in_item` for a step inside a complex item
  std::string closeup = {};  // the close-up, complex item, search or puzzle in that room
  std::string gate = {};     // what leads there
  std::string inner = {};    // a close-up inside the close-up
  std::string inner_gate = {};
  std::string get_obj = {};
  std::string inv_obj = {};
  std::string use_place = {};
  std::vector<std::string> after = {};  // steps that are shown first, though this one could be done
  std::string event = {};               // the step itself; AddHint fills it in
};

class Steps {
 public:
  explicit Steps(Chapter& chapter) : chapter_(chapter) {}

  void AddHint(std::string_view event, HintRecord record);
  const HintRecord* HintOf(std::string_view event) const;

  // A way on foot from one place to another.
  void AddWay(std::string_view from, std::string_view to, std::function<bool()> is_open);

  // The steps that are not done, whose needs are done and that a hint can show, in the chapter's order. Steps
  // that can't be reached any more, behind a gate that is gone or in a finished close-up, are left out, and
  // so are those that are under way and those in places from which the player couldn't walk back to where he
  // is, while there are others.
  std::vector<const Step*> OpenSteps() const;

  // Events that the player sees happen now; they count when that has ended.
  std::set<std::string, std::less<>> under_way;

  // Whether nothing is left to do in a close-up; the gates know.
  std::function<bool(std::string_view closeup)> is_finished;

 private:
  bool CanBeReached(const HintRecord& hint) const;
  // The places from which open ways lead to the player, and where he is.
  std::set<std::string_view> PlacesAround() const;

  struct Way {
    std::string from;
    std::string to;
    std::function<bool()> is_open;
  };
  Chapter& chapter_;
  std::vector<Way> ways_;
  std::map<std::string, HintRecord, std::less<>> hints_;
};

}  // namespace wendlecott
