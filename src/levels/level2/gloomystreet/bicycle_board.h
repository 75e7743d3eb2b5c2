// The board in the bicycle's basket: the player chooses a sign, or the rubber, and clicks the fields.
#pragma once

#include <array>

#include "levels/common/board_puzzle.h"
#include "levels/level2/gloomystreet/sign_fields.h"

namespace wendlecott {

class BicycleBoard : public BoardPuzzle<SignFields> {
 public:
  explicit BicycleBoard(Story& story) : BoardPuzzle(story) {}

  void Build(Object parent) override;
  void Reset() override;
  void Skip() override;
  void GiveWay(Callback end) override;

 private:
  static constexpr int rubber = SignFields::signs + 1;  // the button after those of the signs

  struct Field {
    Object object;
    Object large;
    Object small;
  };
  void BuildField(int field);
  void BuildButton(int button);
  const Field& At(int field) const { return objects_[static_cast<std::size_t>(field - 1)]; }

  void Draw() override;
  void Choose(int button);
  void Press(int field);
  // Turns fields over: what has changed shows on the other side.
  void TurnOver(const std::vector<int>& fields, double seconds);

  SignFields& fields_ = Board();
  int chosen_ = 0;   // button, 0 for none
  int painted_ = 0;  // the last field, by that button: a double click paints it once
  double painted_at_ = 0;

  Object board_;
  std::array<Field, SignFields::count> objects_;
  std::array<Object, rubber> buttons_;
  Object light_;  // behind the chosen button
};

}  // namespace wendlecott
