// Remarks of the detective in the black bar, and what is said to a wrong item.
#pragma once

#include <string_view>
#include <vector>

#include "core/chapter.h"

namespace wendlecott {

class Ui;

class Remarks {
 public:
  Remarks(Chapter& chapter, Ui& ui);

  // Makes a remark; not in the modes without remarks. A new place, a film or a search begins without the
  // remark that was still up.
  void Show(std::string_view text_id);
  // One of four remarks, never the same twice in a row, and a sound.
  void RefuseItem();

 private:
  Chapter& chapter_;
  Ui& ui_;
  std::vector<Subscription> moves_;
};

}  // namespace wendlecott
