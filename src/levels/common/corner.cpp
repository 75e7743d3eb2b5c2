#include "levels/common/corner.h"

namespace wendlecott {

std::vector<Corner> CornersOf(const PlaceTable& table, std::string_view room) {
  const auto corner = [](const CloseUpRow* closeup, std::string name, std::string asleep_until,
                         const auto& rows) {
    return Corner{closeup,      std::move(name), std::move(asleep_until),
                  rows.pickups, rows.uses,       rows.looks,
                  rows.notes,   rows.taps,       rows.scenery};
  };
  const std::string& asleep_until =
      table.closeups_asleep_until.empty() ? table.asleep_until : table.closeups_asleep_until;
  std::vector<Corner> corners = {corner(nullptr, std::string(room), "", table)};
  for (const CloseUpRow& row : table.closeups) corners.push_back(corner(&row, row.name, asleep_until, row));
  return corners;
}

std::vector<SearchThing> ThingsOf(const SearchRow& search, const Corner& corner) {
  std::vector<SearchThing> things;
  for (const std::string& task : search.tasks)
    things.push_back({task, corner.Thing(Join(search.prefix, task))});
  constexpr int unnamed = 6;
  for (int i = 1; search.tasks.empty() && i <= unnamed; ++i) {
    const std::string number = std::to_string(i);
    things.push_back({number, corner.Thing(Join("ho_", number))});
  }
  return things;
}

}  // namespace wendlecott
