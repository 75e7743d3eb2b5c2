// Asks the player to accept the privacy terms before the game goes on. It has no way to refuse, and the back
// key leaves it open. The answer is kept with the settings.
#pragma once

#include "interface/dialogs/dialog.h"

namespace wendlecott {

class Consent : public Dialog {
 public:
  Consent(Chapter& chapter, Dialogs& dialogs) : Dialog(chapter, dialogs, "gdpr") {}

  bool IsGiven() const;
  // The player will be asked again.
  void TakeBack() { Keep(false); }

  // Called once the player has accepted.
  Callback on_accept;
  void Close() override {}

 private:
  void Build() override;
  void Open(std::string_view form) override;
  void Accept();
  void Keep(bool given);

  Object heading_;
  Object text_;
  Object buttons_;
};

}  // namespace wendlecott
