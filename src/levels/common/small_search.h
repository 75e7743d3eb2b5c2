// A small search in a close-up: its list stands beside the things, and its end gives something.
#pragma once

#include <memory>
#include <string>

#include "interface/task_list.h"
#include "levels/common/picture_strip.h"
#include "levels/common/site.h"

namespace wendlecott {

class SmallSearch {
 public:
  // The corner's row has a search.
  SmallSearch(Site& site, const Corner& corner);

 private:
  // Begins it, or goes on, as soon as all that must come before has happened.
  void GoOn();
  struct SearchThing {
    std::string task;
    std::string object;
  };
  const SearchRow& Row() const { return *corner_.closeup->search; }
  std::vector<SearchTask> Tasks() const;
  void Find(const SearchThing& thing);
  std::string TextForAll() const { return Join("str_", corner_.name, "_left"); }
  void AskForTheRest() const;

  // What lies over things of the search.
  const SearchThing* SearchedCover(const CoverRow& cover) const;
  bool IsAway(const CoverRow& cover) const;
  bool IsCovered(std::string_view task) const;
  void SlideAway(const CoverRow& cover);
  void ArrangeCovers() const;

  Story& story_;
  const Corner& corner_;
  const std::string place_;  // "zz_motorbike"
  const std::string win_;
  std::vector<SearchThing> things_;
  std::unique_ptr<PictureStrip> strip_;
  Object line_;   // in the list
  Object sheet_;  // of pictures, beside its names
  Subscription listens_;
};

}  // namespace wendlecott
