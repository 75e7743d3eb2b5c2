/*
 * Holds the fixed tables of the map and two lookups into them. A place names its screen and part,
 * and a part is found by that same pair and brings its title and scenery. Both lookups walk their
 * table from the start and return what lies in it, not a copy. The tables last as long as the
 * program, so callers may keep these pointers and references.
 */
#include "interface/map_places.h"

#include <algorithm>

namespace wendlecott {

namespace {

// In order: name, screen, part, position, and the place the road comes from. A name must occur
// once, because FindMapPlace stops at the first match. A road starts at a place of the same screen
// and part; several may start at one, as both "ostrakanstudy" and "lab" do at "gloomyhall". The
// first place of each part has no road.
constexpr MapPlace places[] = {
    {"park", 1, 1, {180, 440}},
    {"wendlecottsmansion", 1, 1, {390, 250}, "park"},
    {"hall", 1, 1, {620, 440}, "wendlecottsmansion"},
    {"secretroom", 1, 1, {840, 260}, "hall"},
    {"conflagration", 1, 2, {210, 270}},
    {"villainbase", 1, 2, {510, 430}, "conflagration"},
    {"preparationroom", 1, 2, {810, 270}, "villainbase"},

    {"conflagration2", 2, 1, {210, 270}},
    {"villainbase2", 2, 1, {510, 430}, "conflagration2"},
    {"preparationroom2", 2, 1, {810, 270}, "villainbase2"},
    {"gloomystreet", 2, 2, {160, 250}},
    {"backyard", 2, 2, {330, 450}, "gloomystreet"},
    {"kitchen", 2, 2, {510, 240}, "backyard"},
    {"hall2", 2, 2, {690, 450}, "kitchen"},
    {"pantry", 2, 2, {860, 250}, "hall2"},

    {"shadowcastle", 3, 1, {170, 440}},
    {"basement", 3, 1, {360, 250}, "shadowcastle"},
    {"gloomyhall", 3, 1, {580, 390}, "basement"},
    {"ostrakanstudy", 3, 1, {840, 230}, "gloomyhall"},
    {"lab", 3, 1, {840, 460}, "gloomyhall"},

    {"park_ext", 4, 1, {180, 440}},
    {"wendlecottsmansion_ext", 4, 1, {390, 250}, "park_ext"},
    {"hall_ext", 4, 1, {620, 440}, "wendlecottsmansion_ext"},
    {"secretroom_ext", 4, 1, {840, 260}, "hall_ext"},
    {"docks", 4, 2, {360, 250}},
    {"booth_ext", 4, 2, {160, 440}, "docks"},
    {"submarine", 4, 2, {600, 430}, "docks"},
    {"deskhouse", 4, 2, {840, 260}, "submarine"},
};

// These tint the entries without a picture; the ones with a picture leave the tint at its default.
constexpr Color meadow = {0.55, 0.80, 0.45};
constexpr Color water = {0.40, 0.72, 1.0};
constexpr Color ashes = {0.62, 0.52, 0.55};
constexpr Color dusk = {0.62, 0.58, 0.85};

// Each scenery list begins with two washes that overlap near the middle. Measured from their
// centres, these reach from 30 to 510 and from 470 to 990, inside the paper, which runs from 24 to
// 1000. The other lists keep the same outer bounds.
constexpr Scenery estate[] = {
    {"", {270, 400}, {480, 380}, meadow}, {"", {730, 350}, {520, 400}, meadow}, {"🌲", {82, 320}, {62, 62}},
    {"🌲", {122, 292}, {74, 74}},          {"🌲", {262, 168}, {58, 58}},          {"🌹", {290, 500}, {38, 38}},
    {"⛲", {380, 470}, {56, 56}},          {"🌲", {500, 180}, {62, 62}},          {"🌲", {546, 202}, {48, 48}},
    {"🦌", {640, 250}, {44, 44}},       {"🌲", {936, 424}, {66, 66}},          {"🌲", {890, 452}, {54, 54}},
    {"🦆", {800, 480}, {36, 36}},
};
constexpr Scenery ruin[] = {
    {"", {270, 310}, {480, 400}, ashes}, {"", {720, 360}, {540, 420}, ashes}, {"🪵", {100, 390}, {48, 48}},
    {"🔥", {322, 216}, {40, 40}},         {"🪨", {250, 460}, {54, 54}},      {"🪨", {300, 490}, {38, 38}},
    {"🐀", {390, 500}, {36, 36}},         {"🦇", {560, 220}, {46, 46}},      {"🦇", {618, 190}, {34, 34}},
    {"🪨", {930, 430}, {60, 60}},      {"🕸️", {700, 480}, {44, 44}},
};
constexpr Scenery town[] = {
    {"", {270, 340}, {480, 420}, dusk}, {"", {720, 350}, {540, 420}, meadow},
    {"🌙", {330, 190}, {46, 46}},        {"🚲", {130, 400}, {44, 44}},
    {"🌲", {200, 480}, {56, 56}},        {"🐈‍⬛", {470, 470}, {42, 42}},
    {"🌿", {520, 500}, {40, 40}},        {"🌲", {690, 210}, {58, 58}},
    {"🪴", {870, 460}, {46, 46}},
};
constexpr Scenery castle[] = {
    {"", {270, 360}, {480, 420}, dusk}, {"", {730, 350}, {520, 440}, ashes},
    {"🦇", {150, 240}, {50, 50}},     {"🦇", {212, 206}, {36, 36}},
    {"🌲", {90, 330}, {56, 56}},         {"🪦", {330, 470}, {46, 46}},
    {"🪦", {386, 490}, {38, 38}},     {"🌙", {560, 190}, {52, 52}},
    {"🕯️", {640, 240}, {36, 36}},
};
constexpr Scenery harbour[] = {
    {"", {230, 350}, {400, 420}, meadow}, {"", {680, 360}, {620, 440}, water}, {"🌲", {110, 230}, {62, 62}},
    {"🌲", {158, 254}, {48, 48}},          {"📦", {250, 330}, {38, 38}},         {"⚓", {400, 440}, {48, 48}},
    {"🌊", {500, 290}, {44, 44}},          {"🌊", {720, 320}, {44, 44}},         {"🌊", {840, 470}, {50, 50}},
    {"🐙", {930, 430}, {46, 46}},          {"⛵", {620, 210}, {52, 52}},
};

// Each pair of screen and part used in places needs its row here. Two parts may share scenery: the
// estate serves 1, 1 and 4, 1, the ruin 1, 2 and 2, 1.
constexpr MapPart parts[] = {
    {1, 1, "str_map_estate", estate},   {1, 2, "str_map_ruin", ruin},     {2, 1, "str_map_ruin", ruin},
    {2, 2, "str_map_town", town},       {3, 1, "str_map_castle", castle}, {4, 1, "str_map_estate", estate},
    {4, 2, "str_map_harbour", harbour},
};

}  // namespace

// A view of the table, not a copy. The extern declaration in the header is what makes this const
// visible to other files.
const std::span<const MapPlace> map_places = places;

// Compares whole names, so "hall" does not find "hall2". An unknown name gives null, which callers
// have to check.
const MapPlace* FindMapPlace(std::string_view name) {
  const auto found = std::ranges::find(places, name, &MapPlace::name);
  return found == std::end(places) ? nullptr : found;
}

// The pair must be one of the seven in parts, as there is no result for a missing one. For
// example, 2, 1 gives the ruin and 4, 2 the harbour.
const MapPart& FindMapPart(int screen, int part) {
  return *std::ranges::find_if(parts,
                               [&](const MapPart& it) { return it.screen == screen && it.part == part; });
}

}  // namespace wendlecott
