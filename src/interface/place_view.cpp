#include "interface/place_view.h"

#include <algorithm>

#include "core/names.h"

namespace wendlecott {

namespace {

struct Place {
  std::string_view name;  // the room without its prefix; in the bonus chapter also without "_ext"
  const char* sky;
  const char* thing;  // the one to know the place by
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
    {"secretroom", warm, "📚", "🗝️", "🕯️"},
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
    {"ostrakanstudy", warm, "📚", "🦉", "🖋️"},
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
  std::string_view name = GetObjectName(room);
  if (name.ends_with("_ext")) name.remove_suffix(4);
  const auto found = std::ranges::find(places, name, &Place::name);
  if (found != std::end(places)) return *found;
  for (const Place* kind : {&search, &puzzle}) {
    if (GetObjectPrefix(room) == kind->name) return *kind;
  }
  return desk;
}

}  // namespace

void ShowPlace(Object view, std::string_view room) {
  constexpr double edge = 5;
  const Place& place = FindPlace(room);
  const Vec size = view.Size();
  view.DeleteChildren();
  view.SetPicture("frame:slot");
  const auto add = [&](const char* picture, Vec at, Vec its_size) {
    view.Add({.kind = Kind::Picture, .at = at, .size = its_size, .input = false, .picture = picture});
  };
  add(place.sky, {}, size - Vec{2 * edge, 2 * edge});
  const double big = size.y * 0.62, small = size.y * 0.34;
  add(place.thing, {0, -size.y * 0.06}, {big, big});
  add(place.left, {-size.x * 0.33, size.y * 0.24}, {small, small});
  add(place.right, {size.x * 0.33, size.y * 0.24}, {small, small});
}

}  // namespace wendlecott
