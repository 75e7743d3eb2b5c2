// How the mini-games of the bonus chapter are heard.
#pragma once

#include <string_view>

#include "interface/kit.h"
#include "levels/common/story.h"

namespace wendlecott {

// It lights up under the pointer, and is heard as the pointer finds it.
inline void LightUpAloud(Story& story, Object object, Object light) {
  LightUp(story, object, light);
  object.On(Touch::Enter, [&story, light_up = object.Get(Touch::Enter)](const Object& entered) {
    light_up(entered);
    story.PlaySound("hover");
  });
}

}  // namespace wendlecott
