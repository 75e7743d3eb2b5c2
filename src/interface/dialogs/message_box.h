// The message box: a question or a notice with up to three buttons, by its type.
#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "interface/dialogs/dialog.h"

namespace wendlecott {

class MessageBox : public Dialog {
 public:
  MessageBox(Chapter& chapter, Dialogs& dialogs);

  // Every answer closes the box, then acts.
  struct Answer {
    std::string text;  // the caption is "str_common_<text>"
    Callback act = {};
  };
  struct Row {
    std::optional<Answer> left = {};
    std::optional<Answer> center = {};
    std::optional<Answer> right = {};
    std::function<std::string()> about = {};  // what stands for "%0" in the text
  };
  // The text is "str_dialog_common_<type>". A room can add types of its own.
  void AddType(std::string type, Row row) { types_[std::move(type)] = std::move(row); }

  // A question stays unanswered. A notice is answered: what its button does must not be left out.
  void Close() override;

 private:
  void Build() override;
  void Open(std::string_view type) override;
  void Choose(const Answer& answer);

  void ChooseSavedPlayer();
  void Repair();
  void DeletePlayer();
  void StartAgain(ProgressType type);
  void DeleteData();
  std::string PlayerNames() const;

  std::map<std::string, Row, std::less<>> types_;
  const Row* row_ = nullptr;  // of the type shown last
  Object text_;
  std::vector<Object> buttons_;
};

}  // namespace wendlecott
