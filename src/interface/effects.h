// The light that a hint puts on things.
#pragma once

#include "interface/kit.h"
#include "interface/widget.h"

namespace wendlecott {

// A sparkling ring of light that every hint looks like. It shines until it is deleted; whoever makes it fades
// it by its alpha.
Object AddHintLight(Object parent, std::string name, Vec at = {}, double depth = 0);

class Effects : public Widget {
 public:
  explicit Effects(Chapter& chapter) : Widget(chapter, "int_effects") {}

  // Lights up what a search found for the player, each thing for three seconds where it is now. One that
  // shines already starts anew.
  void ShowHint(const std::vector<std::string>& objects) const;
  void ShineOn(Object target) const;
  void StopShining(Object target) const;
  // Some dust, where a hand has met nothing.
  void Puff(Vec at) const;

 private:
  void Build() override {}
};

}  // namespace wendlecott
