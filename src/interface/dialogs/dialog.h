// A dialog: a window of its own, made when it is first asked for, that is filled anew each time.
#pragma once

#include <string>
#include <string_view>

#include "interface/kit.h"
#include "interface/window_stack.h"

namespace wendlecott {

class Dialogs;

class Dialog {
 public:
  Dialog(Chapter& chapter, Dialogs& dialogs, std::string name)
      : chapter_(chapter), dialogs_(dialogs), name_(std::move(name)) {}
  virtual ~Dialog() = default;
  Dialog(const Dialog&) = delete;
  Dialog& operator=(const Dialog&) = delete;

  // Opens the window, or fills it again when it is open. The form is a word that says what for.
  void Show(std::string_view form = "");
  void Hide();
  // What the back key does to the open dialog.
  virtual void Close() { Hide(); }

  const std::string& Name() const { return name_; }
  // "wnd_dialog_<name>"; gone until the dialog is first shown.
  Object Window() const { return window_; }

 protected:
  // Makes the window's content.
  virtual void Build() = 0;
  // Fills it for a form.
  virtual void Open(std::string_view form) = 0;

  // The frame behind everything, called "grd_dialog_<name>". Its size can be set again.
  void SetFrame(Vec size);
  // A button that clicks, then acts.
  Object AddButton(ButtonLooks looks);
  void PlayClick() const { chapter_.audio.Play(AudioChannel::Effects, "click"); }

  Chapter& chapter_;
  Dialogs& dialogs_;
  Object window_;

 private:
  std::string name_;
  Object frame_;
};

}  // namespace wendlecott
