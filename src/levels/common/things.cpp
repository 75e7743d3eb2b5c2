#include "levels/common/things.h"

#include "core/names.h"

namespace wendlecott {

namespace {

std::string_view WithoutNumber(std::string_view name) {
  const std::size_t end = name.find_last_not_of("0123456789_");
  return end == name.npos ? name : name.substr(0, end + 1);
}

// The text under one of the kinds, for the name, then for less and less of it.
std::string Find(const Strings& strings, std::initializer_list<std::string_view> kinds,
                 std::string_view name) {
  for (std::string_view part = name; !part.empty(); part = GetObjectName(part)) {
    for (const std::string_view candidate : {part, WithoutNumber(part)}) {
      for (const std::string_view kind : kinds) {
        const std::string id = Join(kind, candidate);
        if (strings.Has(id)) return strings.Get(id);
      }
    }
  }
  return {};
}

}  // namespace

Thing LookUpThing(const Strings& strings, std::string_view name) {
  return {Find(strings, {"pic_"}, name), Find(strings, {"thing_", "inv_"}, name)};
}

}  // namespace wendlecott
