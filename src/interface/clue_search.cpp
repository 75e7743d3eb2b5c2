/*
 * Makes a task strip whose finds light up on the spot: the object's "_light" fades in, and only
 * after that time does `end` run.
 */
#include "interface/clue_search.h"

#include "core/names.h"

namespace wendlecott {

namespace {

constexpr Vec size = {620, 116};
constexpr double light_time = 0.3;

}  // namespace

ClueSearch::ClueSearch(Chapter& chapter) : TaskList(chapter, "int_cluesearchmode", AtTheBottom(size, 1, 2)) {}

void ClueSearch::Collect(Object found, Object /*slot*/, Callback end) {
  PlaySound("found");
  chapter_.scene[Join(found.Name(), "_light")].FadeTo(1, light_time);
  root_.After(light_time, std::move(end));
}

}  // namespace wendlecott
