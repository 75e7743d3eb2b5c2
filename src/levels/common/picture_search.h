// A hidden-object scene that asks by pictures.
#pragma once

#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "levels/common/changing_picture.h"
#include "levels/common/ho_scene.h"
#include "levels/common/motions.h"
#include "levels/common/picture_strip.h"

namespace wendlecott {

// A search in three steps. The first things are asked for by a strip of their pictures; then come those that
// keep changing, "morph1" and so on; the last thing of all lies under the prop "cover".
class PictureSearch : public HoScene {
 public:
  PictureSearch(Story& story, HoSceneTable table, std::vector<std::string> second_pictures,
                PictureStrip::Look look)
      : HoScene(story, std::move(table)),
        second_pictures_(std::move(second_pictures)),
        look_(look),
        strip_count_(table_.tasks.size() - second_pictures_.size() - 1) {}

 protected:
  // It goes, seen by the player.
  virtual void TakeCover(Object cover, Callback end) = 0;

 private:
  std::size_t FoundCount() const {
    return static_cast<std::size_t>(story_.rules.searches.FoundCount(search_));
  }
  const std::string& Last() const { return table_.tasks.back(); }

  void Build() override {
    std::vector<std::string> things;
    for (std::size_t i = 0; i < strip_count_; ++i) things.push_back(NameOf(table_.tasks[i]));
    strip_ = std::make_unique<PictureStrip>(story_, search_, std::move(things), look_);
    for (std::size_t i = 0; i < second_pictures_.size(); ++i) {
      GiveSecondPicture(Get(table_.tasks[strip_count_ + i]).SetInput(false), second_pictures_[i]);
    }
    Get(Last()).Switch(false);
    Get("cover").SetInput(false);
  }

  void Arrange() override {
    const std::size_t found = FoundCount(), before_last = table_.tasks.size() - 1;
    if (found < strip_count_) {
      strip_->Show();
      return ShowInList(strip_->Name());
    }
    if (found >= before_last) {
      Get("cover").Delete();
      if (!IsFound(Last())) Get(Last()).Switch(true);
      return Ask(Join("str_", table_.name, "_", Last()));
    }
    for (std::size_t i = strip_count_; i < before_last; ++i) {
      const Object morph = Get(table_.tasks[i]);
      if (IsFound(table_.tasks[i]) || morph.Input()) continue;
      morph.Switch(true);
      KeepChanging(story_, morph);
    }
    Ask(Join("str_", table_.name, "_morph"), {std::to_string(before_last - found)});
  }

  void Found(const std::string& task) override {
    if (task == Last()) return;
    const std::size_t found = FoundCount();
    if (found <= strip_count_) strip_->Found(NameOf(task));
    if (found < strip_count_) return;
    // The last picture is seen to go.
    if (found == strip_count_) return HoldPlayer(story_, PictureStrip::fade_time, [this] { Arrange(); });
    if (found < table_.tasks.size() - 1) return Arrange();
    Get(Last()).Switch(true).SetInput(false);
    TakeCover(Get("cover"), [this] { Arrange(); });
  }

  const std::vector<std::string> second_pictures_;
  const PictureStrip::Look look_;
  const std::size_t strip_count_;
  std::unique_ptr<PictureStrip> strip_;
};

}  // namespace wendlecott
