// The frame around every close-up, with its close button. It hangs on the close-up and comes and goes with
// it.
#pragma once

#include "interface/kit.h"
#include "interface/widget.h"

namespace wendlecott {

class CloseUpFrame : public Widget {
 public:
  explicit CloseUpFrame(Chapter& chapter) : Widget(chapter, "int_frame_subroom") {}

 private:
  void Build() override;
  void Put(const CloseUps::Opening& closeup) const;

  Subscription opening_;
  Subscription closed_;
};

}  // namespace wendlecott
