// Small notes, photos and papers in a scene that grow until they can be read. One can be open at a time.
#pragma once

#include <string_view>
#include <vector>

#include "services/remarks.h"

namespace wendlecott {

class Notes {
 public:
  Notes(Chapter& chapter, Ui& ui, Remarks& remarks);

  // The small note is a scene object "<kind>_<n>"; the big one is "spr_<n>_big" at its reading place, with an
  // optional shadow "<small note>_shadow" and an optional "spr_<n>_dark" behind it.
  //
  // Gives a note its clicks: the small one opens it with a remark, and then a press anywhere puts it back.
  // It has been read then, and also when the player leaves it open behind him.
  void Add(std::string_view small_note, std::string_view remark = "", Callback read = {});

  void Open(std::string_view small_note, Callback read = {});
  void Close();
  // Puts an open note back at once; done by itself when its close-up, panel or room closes.
  void PutBack();
  bool IsOpen() const { return is_open_; }
  // On its way to the player or back.
  bool IsMoving() const { return note_.big.IsAnimated(Property::Scale); }
  // Does what a press on the open note would do; none when no note is open.
  Callback Closer() const;

 private:
  struct Note {
    Object small = {};
    Object shadow = {};
    Object big = {};
    Object dark = {};
    Vec home = {};  // where the big one is read
    Vec from = {};  // where the small one lies
    Callback read = {};
  };
  Note Find(std::string_view small_note) const;
  void Move(bool open, Callback end);
  void CountAsRead();

  Chapter& chapter_;
  Ui& ui_;
  Remarks& remarks_;
  Note note_;  // the one that is up
  bool is_open_ = false;
  std::vector<Subscription> left_;
};

}  // namespace wendlecott
