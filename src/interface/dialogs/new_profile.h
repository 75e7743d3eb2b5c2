// Takes the name of a new player, with keys on the screen or the real ones.
#pragma once

#include <memory>

#include "interface/dialogs/dialog.h"
#include "interface/text_field.h"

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
  void Down();

  std::unique_ptr<TextField> name_;
  Object create_;
  Object cancel_;
};

}  // namespace wendlecott
