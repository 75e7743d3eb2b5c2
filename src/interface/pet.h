// A companion that is picked up and dropped on the scene like an item. No chapter has one.
#pragma once

#include <array>
#include <string>
#include <string_view>

#include "interface/kit.h"
#include "interface/widget.h"

namespace wendlecott {

class Pet : public Widget {
 public:
  // Can be picked up; is there but locked; is not to be had.
  enum class Style { Normal, Lock, None };

  explicit Pet(Chapter& chapter) : Widget(chapter, "int_pet") {}

  // "raccoon" or "falcon". It takes the place of the one that was there.
  void Define(std::string_view pet, Style style);
  void SetStyle(std::string_view pet, Style style);
  void Active(bool on) const { area_.Switch(on); }
  void Input(bool on) const;
  void SetFreeze(bool frozen) const { freeze_.SetVisible(frozen); }

  // What a drop of the carried pet does. Where nothing took it, it stays in the hand.
  void OnUse(Callback used);
  void DoNotDrop();
  void Fly(Callback end = {});
  void Return(Callback end = {});
  void Disturb(std::string_view pet, Callback end = {});
  void CallPlayer(std::string_view pet = "");  // the active one, unless told
  void RefuseItem();

  // A click on a pet of this style.
  void SetClick(std::string_view pet, Style style, Callback click) const;
  void SetUsualClick(std::string_view pet, Style style);

  Object Carried() const { return carried_; }
  Object HintPlace(std::string_view pet) const { return ClickArea(pet, Style::Normal); }
  const std::string& Current() const { return pet_; }
  bool IsInHand() const { return in_hand_; }

  std::function<void(std::string_view text_id)> say;
  Callback wrong_item;

 private:
  void Build() override;
  void PlaceForWidth() override { area_.SetX(BesideEdge(-1, -80)); }
  Object Figure(std::string_view pet) const;
  Object ClickArea(std::string_view pet, Style style) const;
  void PickUp();
  void Carry(bool on);
  void Idle();
  void Act(std::string_view clip, Callback end = {});

  Object area_;
  Object blocker_;
  Object shadow_;
  Object light_;
  Object freeze_;
  Object carried_;
  std::string pet_;
  std::array<Style, 2> styles_ = {Style::None, Style::None};
  bool in_hand_ = false;
  bool signalling_ = false;
};

}  // namespace wendlecott
