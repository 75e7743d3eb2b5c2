// What a click on the hint button does: it lights up the nearest open step, or the way there.
#pragma once

#include <string>
#include <vector>

#include "services/hint_effects.h"
#include "services/steps.h"

namespace wendlecott {

class TaskList;

// The room, the close-up on top of it and the open complex item "deploy_inv_<item>"; empty when there is
// none.
struct Whereabouts {
  std::string room;
  std::string closeup = {};
  std::string item = {};
};

// The nearest of these steps, the first one of several that are equally near. None when there is no step.
const HintRecord* FindNearest(const std::vector<const HintRecord*>& steps, const Whereabouts& player);

struct HintAnswer {
  std::vector<std::string> lights = {};
  // The lights show the step itself and not only the way there. Only then the button has to recharge.
  bool is_step = false;
  std::string travel = {};  // offers to go to this room instead

  friend bool operator==(const HintAnswer&, const HintAnswer&) = default;
};
HintAnswer ShowStep(const HintRecord& step, const Whereabouts& player);

class Hints {
 public:
  Hints(Chapter& chapter, Ui& ui, Steps& steps, HintEffects& effects);

  void Click(bool charged);

 private:
  void RememberUse();
  TaskList* ListThatAnswers();
  void ShowNearestStep();

  Chapter& chapter_;
  Ui& ui_;
  Steps& steps_;
  HintEffects& effects_;
  Subscription loaded_;
};

}  // namespace wendlecott
