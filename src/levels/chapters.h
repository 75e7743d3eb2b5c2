// All chapters of the game, by their names.
#pragma once

#include <memory>
#include <string>

#include "core/chapter.h"

namespace wendlecott {

// None for an unknown name.
std::unique_ptr<Chapter> MakeChapter(Game& game, const std::string& name);

}  // namespace wendlecott
