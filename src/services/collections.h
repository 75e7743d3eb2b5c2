// Coins, figurines and morphing items of the collector's edition. What was taken once belongs to the player
// for good and never lies in a room again. In the standard edition everything counts as taken.
#pragma once

#include <string_view>

#include "services/achievements.h"

namespace wendlecott {

class Collections {
 public:
  static constexpr int coin_count = 32;
  static constexpr std::string_view coin_event = "get_collect2_obj_";  // and the coin's number

  Collections(Chapter& chapter, Ui& ui, Achievements& achievements);

  // What is taken fades from the scene; then its event is fired, whose handlers put it away.

  // Takes a coin, by its number in the whole game, 1 to 32; without a scene object quietly.
  void TakeCoin(int coin, std::string_view scene_object = "");
  bool HasCoin(int coin) const;  // whether the player has the coin
  // Take a figurine, "get_collect_item_<chapter>_<n>", or a morphing item,
  // "get_collect_morph_item_<chapter>_<n>".
  void TakeFigurine(std::string_view event, std::string_view scene_object);
  void TakeMorphingItem(std::string_view event, std::string_view scene_object);

  // By the event of any of them.
  bool Has(std::string_view event) const;
  // Takes any of them. False when the player has it, and for another event.
  bool Take(std::string_view event, std::string_view scene_object = "");
  // The same for developers, who have it from nowhere, with the sound and the popup of a find.
  void Give(std::string_view event);
  // As if it had never been taken, from the next load on.
  void Forget(std::string_view event);

 private:
  void Restore() const;
  int Count(std::string_view event) const;
  void Tell(std::string_view event) const;
  void ShowFind(Object thing, double seconds, Callback end) const;
  void MorphItemMorphing() const;

  Chapter& chapter_;
  Ui& ui_;
  Achievements& achievements_;
  Subscription loaded_;
  Subscription opening_;
};

}  // namespace wendlecott
