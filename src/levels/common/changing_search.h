// A hidden-object scene with things that can't decide what they are.
#pragma once

#include <memory>
#include <optional>
#include <string>

#include "levels/common/picture_strip.h"
#include "levels/common/search_scene.h"
#include "services/rules.h"

namespace wendlecott {

// A search in three steps: some things, then those that keep changing, and last what lies under a cover. The
// second ones are called "morph1" and so on; "morph1_next" is what the first of them looks like as well.
class ChangingSearch : public SearchScene {
 public:
  // With a strip it asks for the first things by their pictures.
  ChangingSearch(Story& story, const SearchSceneTable& table, std::string cover,
                 std::optional<PictureStrip::Look> strip = {});

 protected:
  void Build() override;
  // It goes, seen by the player.
  virtual void TakeCover(Object cover, Callback end) = 0;

 private:
  std::size_t FoundCount() const {
    return static_cast<std::size_t>(story_.rules.searches.FoundCount(search_));
  }
  const std::string& Last() const { return table_.tasks.back(); }

  void Arrange() override;
  void Found(const std::string& task) override;
  void AskForChanging() const;
  void KeepChanging(Object thing, bool is_first = true) const;

  const std::string cover_;
  const std::optional<PictureStrip::Look> look_;
  const std::size_t first_count_;  // of the things before those that change
  std::unique_ptr<PictureStrip> strip_;
};

}  // namespace wendlecott
