// Pins the inventory bar open, or lets it hide by itself. It hangs in the bar, which must be added first.
#pragma once

#include "interface/inventory.h"
#include "interface/widget.h"

namespace wendlecott {

class LockButton : public Widget {
 public:
  LockButton(Chapter& chapter, Inventory& inventory);

  void SetLock(bool autohide) const;

 private:
  void Build() override;
  void Click();

  Inventory& inventory_;
  Object pin_;
};

}  // namespace wendlecott
