#include "interface/place_view.h"

#include <algorithm>

#include "core/names.h"

namespace wendlecott {

namespace {

struct Place {
  std::string_view name;  // the room without its prefix
  const char* sky;
  const char* emblem;
  const char* left;
  const char* right;
};

constexpr const char* day = "#7fa6c4 #3f6b4a";
constexpr const char* night = "#28365c #131526";
constexpr const char* warm = "#8a5a3a #3c2214";
constexpr const char* cold = "#4d5f66 #1c2529";
constexpr const char* glare = "#b5532a #2a100c";

// For a case that has not begun.
constexpr Place desk = {"", warm, "🕵️", "🕯️", "📜"};
constexpr Place places[] = {
    {"park", day, "🌳", "🌹", "🛵"},
    {"wendlecottsmansion", night, "🏰", "🌲", "⛲"},
    {"hall", warm, "🕰️", "🖼️", "🚪"},
    {"secretroom", warm, "🗝️", "📚", "🕯️"},
    {"conflagration", glare, "🏚️", "🔥", "💨"},
    {"villainbase", night, "🎭", "🕯️", "🍷"},
    {"preparationroom", cold, "⚙️", "⚗️", "📦"},
    {"preparationroom2", cold, "⚙️", "⛓️", "📦"},
    {"gloomystreet", night, "🏘️", "🌙", "🚲"},
    {"backyard", night, "🏡", "🪣", "🌿"},
    {"kitchen", warm, "🍳", "🔪", "🍲"},
    {"hall2", warm, "🪞", "🏺", "⚔️"},
    {"pantry", cold, "🧀", "🥫", "🧺"},
    {"shadowcastle", night, "🏰", "🦇", "🌙"},
    {"basement", cold, "🕸️", "🛢️", "🕯️"},
    {"gloomyhall", night, "🏛️", "🕯️", "🪦"},
    {"ostrakanstudy", warm, "🦉", "📚", "🖋️"},
    {"lab", cold, "🧪", "⚗️", "🔬"},
    {"docks", night, "🚢", "⚓", "📦"},
    {"booth", cold, "🛖", "🔧", "🧰"},
    {"submarine", "#2f6a86 #0b2233", "🐟", "⚓", "⚙️"},
    {"deskhouse", cold, "🎛️", "📡", "🕹️"},
};
// Where nothing is known but the kind.
constexpr Place search = {"ho", warm, "🔎", "🧸", "🎻"};
constexpr Place puzzle = {"mg", cold, "🧩", "⚙️", "🔒"};

const Place& FindPlace(std::string_view room) {
  // Chapter 2 and the bonus chapter come back to places that look as before.
  for (const std::string_view ending : {"", "2", "_ext"}) {
    std::string_view name = GetObjectName(room);
    if (!name.ends_with(ending)) continue;
    name.remove_suffix(ending.size());
    const auto found = std::ranges::find(places, name, &Place::name);
    if (found != std::end(places)) return *found;
  }
  for (const Place* kind : {&search, &puzzle}) {
    if (GetObjectPrefix(room) == kind->name) return *kind;
  }
  return desk;
}

}  // namespace

std::string_view EmblemOf(std::string_view room) {
  return FindPlace(room).emblem;
}

void ShowPlace(Object view, std::string_view room) {
  constexpr double edge = 5;
  const Place& place = FindPlace(room);
  const Vec size = view.Size();
  view.DeleteChildren();
  view.SetPicture("frame:slot");
  AddPicture(view, place.sky, {}, size - Vec{2 * edge, 2 * edge});
  const double big = size.y * 0.62, small = size.y * 0.34;
  AddPicture(view, place.emblem, {0, -size.y * 0.06}, {big, big});
  AddPicture(view, place.left, {-size.x * 0.33, size.y * 0.24}, {small, small});
  AddPicture(view, place.right, {size.x * 0.33, size.y * 0.24}, {small, small});
}

}  // namespace wendlecott
