// A drawing whose parts move as they say themselves (src/README.md, Pictures).
#pragma once

#include <string_view>

#include "core/chapter.h"

namespace wendlecott {

// In the size in which it was drawn, around the middle of the parent. It is seen for so many seconds. A
// mistake in what the parts say is told.
void AddMovingPicture(const Chapter& chapter, Object parent, std::string_view picture, Vec size,
                      double seconds);

}  // namespace wendlecott
