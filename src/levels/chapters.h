// All chapters of the game, by their names.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/chapter.h"

namespace wendlecott {

// None for an unknown name.
std::unique_ptr<Chapter> MakeChapter(Game& game, const std::string& name);

// One for each chapter of the story, in their order.
std::vector<DeveloperKey> MakeDeveloperKeys();

}  // namespace wendlecott
