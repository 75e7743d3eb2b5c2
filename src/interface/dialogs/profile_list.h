// The six places for players: choose one, add one, delete one.
#pragma once

#include <array>

#include "interface/dialogs/dialog.h"

namespace wendlecott {

class ProfileList : public Dialog {
 public:
  ProfileList(Chapter& chapter, Dialogs& dialogs) : Dialog(chapter, dialogs, "profile") {}

  // The profile of the selected row; empty when the row has none.
  std::string Selected() const;
  // Reads the players again and selects the current one.
  void Refresh();

 private:
  void Build() override;
  void Open(std::string_view) override { Refresh(); }
  void Select(int row);

  struct Row {
    Object place;
    Object name;
  };
  std::array<Row, Profiles::most> rows_;
  int current_ = 0;  // the selected row
  Object marker_;
  Object new_button_;
};

}  // namespace wendlecott
