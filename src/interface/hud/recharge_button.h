// A button that helps when it is charged, and recharges after it has helped. The game mode says how long that
// takes.
#pragma once

#include "interface/hud/hud_button.h"

namespace wendlecott {

class RechargeButton : public HudButton {
 public:
  struct Recharge {
    Help help;  // that the game mode may forbid
    RechargeTimes Options::*seconds;
    double CustomMode::*custom_seconds;
    std::string_view spent_sound = {};
    std::string_view charged_sound = {};
  };
  RechargeButton(Chapter& chapter, std::string name, Looks looks, Recharge recharge)
      : HudButton(chapter, std::move(name), std::move(looks)), recharge_(recharge) {}

  void Show();
  void Hide();
  bool IsShown() const { return shown_.IsUp(); }

  // The part of a full recharge that is still to run, from 0 to 1; 0 is charged. It goes on while the button
  // is hidden.
  void Reload(double fraction);
  double GetTime() const;
  bool IsCharged() const { return root_.CountdownLeft() == 0; }
  // It has helped: its light goes out, and it recharges from the start.
  void Spend();

 protected:
  void Build() override;
  // One click too many, as it has just helped, does nothing.
  void Click() override;

 private:
  double FullTime() const;
  void ShowCharge() const;

  Recharge recharge_;
  double full_time_ = 0;
  double spent_at_ = -1e9;
  Transition shown_;
  Object charge_;
  Object shade_;
  Object glow_;
  Object flash_;
  Object barred_;
  Subscription mode_;
};

}  // namespace wendlecott
