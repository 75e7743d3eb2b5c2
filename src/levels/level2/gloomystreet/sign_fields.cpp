/*
 * Paints signs into nine fields, two deep, and turns the board into a list of nine pairs, the
 * large sign first, and back.
 */
#include "levels/level2/gloomystreet/sign_fields.h"

namespace wendlecott {

const SignFields::Fields SignFields::solved = {
    {{1, 0}, {2, 1}, {1, 3}, {2, 3}, {3, 0}, {3, 1}, {3, 2}, {2, 0}, {1, 2}}};

void SignFields::Paint(int number, int sign) {
  Field& field = fields_[static_cast<std::size_t>(number - 1)];
  if (field.large == 0) {
    field.large = sign;
  } else if (field.small == 0) {
    field.small = sign;
  } else {
    // {2, 1} painted with 3 becomes {1, 3}: the old large sign is gone.
    field = {field.small, sign};
  }
}

Value SignFields::Save() const {
  Value::List fields;
  for (const Field& field : fields_) fields.push_back(Value::List{field.large, field.small});
  return fields;
}

void SignFields::Load(const Value& saved) {
  Reset();
  const Value::List& list = saved.Items();
  if (list.size() != count) return;
  Fields fields;
  for (std::size_t i = 0; i < fields.size(); ++i) {
    const Value::List& pair = list[i].Items();
    if (pair.size() != 2) return;
    fields[i] = {pair[0].Whole(0, signs, -1), pair[1].Whole(0, signs, -1)};
    if (fields[i].large < 0 || fields[i].small < 0) return;
    if (fields[i].large == 0 && fields[i].small > 0) return;
  }
  // The pairs are checked in a copy, so a single bad one leaves the whole board empty.
  fields_ = fields;
}

}  // namespace wendlecott
