/*
 * Draws the parts of the map as pictures and texts under the objects it is given, and keeps no
 * state of its own. The land comes first, then roads, places and legend, with clouds laid over
 * them at a greater depth. Functions return an object where the caller has more to do with it: the
 * light to fade, the player's head to move, the clouds to send away. Which signs a place gets is
 * decided beforehand in MapMarkers.
 */
#include "interface/map_drawing.h"

#include <cmath>
#include <tuple>

#include "core/names.h"
#include "interface/place_view.h"

namespace wendlecott {

namespace {

constexpr double middle = map_paper_at.x;
constexpr double title_height = 66;
constexpr double help_height = 104;
constexpr double line_height = 592;
constexpr double legend_height = 628;

constexpr Vec place_size = {156, 98};
constexpr double name_height = 66;
constexpr Vec marker_at = {74, -44};
constexpr Vec coin_at = {-74, -44};
constexpr double sign_size = 46;
constexpr Vec player_at = {-88, 12};
constexpr Vec player_size = {72, 72};

constexpr const char* player_picture = "detective_head";
constexpr const char* blocked_picture = "no_entry_sign";
constexpr const char* lit_picture = "attention_sign";
constexpr const char* plain_picture = "check_sign";
constexpr const char* coin_picture = "coin_sign";

constexpr const char* road_colour = "#8c5a34";
constexpr Vec road_dash = {12, 5};
constexpr double road_step = 21;
constexpr double road_bend = 0.16;
constexpr Rect road_ends = {-88, -64, 176, 154};  // around the picture and the name of a place

struct Cloud {
  Vec at;
  double size;
};
// Offsets are from the middle of the place. For one at 180, 440 the first cloud lies at 138, 448
// and is 120 across.
constexpr Cloud clouds[] = {{{-42, 8}, 120}, {{44, 14}, 112}, {{4, -34}, 104}};

// The style is taken by value, so the shared one in the theme stays as it is.
TextStyle InInk(TextStyle style, double size) {
  style.color = theme::ink;
  style.size = size;
  return style;
}

// A picture on a brass token.
Object AddSign(Object parent, const char* picture, Vec at, double size) {
  AddPicture(parent, "frame:knob", at, {size, size});
  return AddPicture(parent, picture, at, {size * 0.62, size * 0.62});
}

}  // namespace

void DrawLand(Object drawing, const MapPart& part) {
  AddPicture(drawing, part.land, map_paper_at, map_paper_size);
  // The folds lie a sixth of the width from the middle, at about 349 and 675, and divide the paper
  // into three equal strips. Each ends 4 short of the upper and lower edge.
  for (const double fold : {-1.0, 1.0}) {
    AddPicture(drawing, "#a07a48", {middle + fold * map_paper_size.x / 6, map_paper_at.y},
               {2, map_paper_size.y - 8}, 0.25);
  }
  drawing.Add(
      {.kind = Kind::Text, .at = {middle, title_height}, .text = part.title, .style = theme::note_heading});
  drawing.Add({.kind = Kind::Text,
               .at = {middle, help_height},
               .text = "str_map_help",
               .style = InInk(theme::note, 24)});
}

void DrawLegend(Object drawing, bool shows_tasks, bool shows_coins) {
  constexpr double picture_size = 38, picture_gap = 8, row_gap = 26;
  struct Row {
    bool shown;
    const char* picture;
    const char* text;
    bool on_token = true;
  };
  const Row rows[] = {{true, player_picture, "str_map_legend_player", false},
                      {true, blocked_picture, "str_map_legend_blocked"},
                      {shows_tasks, lit_picture, "str_map_legend_task"},
                      {shows_tasks, plain_picture, "str_map_legend_no_task"},
                      {shows_coins, coin_picture, "str_map_legend_coin"}};
  AddPicture(drawing, road_colour, {middle, line_height}, {880, 2}, 0.4);
  const Object legend = drawing.Add({.depth = 1, .input = false});
  // Rows are laid out from 0 and centred afterwards, since their width is known only once the
  // texts exist. The first picture has its middle at 19 and its text begins at 38 + 8 = 46; the
  // next row begins 26 after that text ends.
  double x = 0;
  for (const Row& row : rows) {
    if (!row.shown) continue;
    const Vec at = {x + picture_size / 2, 0};
    row.on_token ? AddSign(legend, row.picture, at, picture_size)
                 : AddPicture(legend, row.picture, at, {picture_size, picture_size});
    x += picture_size + picture_gap;
    TextStyle style = InInk(theme::label, 20);
    // Without this, x would not be the left end of the text and the widths would not add up.
    style.align = Align::Left;
    x += legend.Add({.kind = Kind::Text, .at = {x, 0}, .text = row.text, .style = style}).Size().x + row_gap;
  }
  // The last row has left one gap too many in x; it is taken off before halving, or the legend
  // would sit 13 too far left.
  legend.SetPosition({middle - (x - row_gap) / 2, legend_height});
}

// A dashed line in a gentle bow.
void DrawRoad(Object drawing, Vec from, Vec to, bool known) {
  const Vec way = to - from;
  // This is the way turned by a right angle and cut to 16 percent. The sign depends on the slope:
  // going right, a rising road bows upwards and a falling one downwards.
  const Vec bow = Vec{way.y, -way.x} * (way.y < 0 ? road_bend : -road_bend);
  const double length = Distance(from, to);
  // A road of length 0 never enters the loop, so the division below is by a positive length.
  for (double done = 0; done < length; done += road_step) {
    const double t = done / length;
    // The factor 4t(1 - t) is 0 at both ends and 1 halfway. From 180, 440 to 390, 250 the bow is
    // -30.4, -33.6, so the middle moves from 285, 345 to about 255, 311.
    const Vec at = from + way * t + bow * (4 * t * (1 - t));
    // Dashes that would run under the picture or name of either place are left out.
    if (road_ends.Contains(at - from) || road_ends.Contains(at - to)) continue;
    // The slope of the curve at t, so that each dash lies along the bow. Halfway the bow's share
    // is 0 and the dash is parallel to the straight way.
    const Vec direction = way + bow * (4 * (1 - 2 * t));
    AddPicture(drawing, road_colour, at, road_dash, known ? 0.85 : 0.35)
        .SetAngle(-std::atan2(direction.y, direction.x));
  }
}

void DrawUnknownPlace(Object site) {
  AddPicture(site, "frame:slot", {}, place_size * 0.6, 0.12, {0, 0, 0});
}

Object DrawKnownPlace(const Chapter& chapter, Object site, const MapPlace& place, const MapMarkers& markers) {
  // Added first so that it lies behind the picture, twice its size. It starts invisible, and the
  // caller fades it.
  const Object light = AddPicture(site, "frame:glow", {}, place_size * 2, 0);
  ShowPlace(chapter, AddPicture(site, "", {}, place_size, markers.blocked ? 0.6 : 1),
            Join("rm_", place.name));
  site.Add({.kind = Kind::Text,
            .at = {0, name_height},
            .text = Join("pop_", place.name),
            .style = InInk(theme::button, 21)});
  // Plain, lit and blocked share one corner. This works because MarkersOf sets at most one of
  // them; a coin can join the first two and has the opposite corner.
  const std::tuple<bool, const char*, Vec> signs[] = {{markers.plain, plain_picture, marker_at},
                                                      {markers.lit, lit_picture, marker_at},
                                                      {markers.blocked, blocked_picture, marker_at},
                                                      {markers.coin, coin_picture, coin_at}};
  for (const auto& [shown, picture, at] : signs) {
    if (shown) AddSign(site, picture, at, sign_size);
  }
  return light;
}

Object DrawPlayer(Object site) {
  return AddPicture(site, player_picture, player_at, player_size);
}

std::vector<Object> DrawClouds(Object drawing, const MapPlace& place) {
  std::vector<Object> drawn;
  for (const Cloud& cloud : clouds) {
    // Depth 2 puts the clouds above the places, which the map adds at depth 1.
    drawn.push_back(
        AddPicture(drawing, "cloud_sign", place.at + cloud.at, {cloud.size, cloud.size}).SetDepth(2));
  }
  return drawn;
}

}  // namespace wendlecott
