// Takes the name of a new player, with keys on the screen or the real ones.
#pragma once

#include "interface/dialogs/dialog.h"

namespace wendlecott {

class NewProfile : public Dialog {
 public:
  NewProfile(Chapter& chapter, Dialogs& dialogs) : Dialog(chapter, dialogs, "addprofile") {}

  // The game can't go on without a player: the first one has no way back.
  void Close() override;

 private:
  void Build() override;
  // "new" has no way back, "add" has.
  void Open(std::string_view form) override;

  void AddKeys(std::string_view letters, Vec first);
  void ButtonTap(std::string_view letter);
  void BackspaceTap();
  void Type(std::string_view text);
  void ShowName() const;
  void Down();

  std::string name_;
  bool is_default_name_ = false;  // the first key replaces it
  Object text_;
  Object caret_;
  Object create_;
  Object cancel_;
  Subscription typing_, pressing_;
};

}  // namespace wendlecott
