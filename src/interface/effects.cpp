/*
 * Makes short-lived lights and dust that delete themselves when their animation ends. The class
 * keeps no list of them: a light's name is derived from the name of its target, and ShineOn and
 * StopShining find a running light in the scene by that name. AddHintLight builds just the look,
 * without an end, for callers that fade and delete it themselves.
 */
#include "interface/effects.h"

#include "core/names.h"

namespace wendlecott {

namespace {

constexpr double size = 130;
constexpr double pulse_time = 0.9;
constexpr double shine_time = 3;
constexpr double fade_time = 0.3;
constexpr double dust_size = 80;
constexpr double dust_time = 0.35;

std::string LightOn(Object target) {
  return Join("anm_int_effects_ho_hint_", target.Name());
}

}  // namespace

Object AddHintLight(Object parent, std::string name, Vec at, double depth) {
  const Object light = parent.Add({.name = std::move(name), .at = at, .depth = depth, .input = false});
  light.Add({.kind = Kind::Picture, .size = {size * 1.5, size * 1.5}, .alpha = 0.25, .picture = "frame:glow"})
      .SetAdditive(true);
  // The ring closes on what it shows, again and again.
  light.Add({.kind = Kind::Picture, .size = {size, size}, .depth = 1, .picture = "frame:ring"})
      .Animate(Property::Scale,
               {{0, evenly, 1.35, 1.35},
                {pulse_time * 0.6, slowing_down, 0.9, 0.9},
                {pulse_time, softly, 1.35, 1.35}},
               {}, {.loop = true});
  light.Add({.kind = Kind::Particles, .size = {size * 1.2, size * 1.2}, .depth = 2});
  return light;
}

void Effects::ShowHint(const std::vector<std::string>& objects) const {
  for (const std::string& object : objects) ShineOn(chapter_.scene[object]);
}

void Effects::Puff(Vec at) const {
  const Object dust = AddPicture(root_, "frame:glow", root_.FromField(at), {dust_size, dust_size});
  dust.Animate(Property::Scale, {{0, slowing_down, 0.3, 0.3}, {dust_time, slowing_down, 1, 1}});
  // Both animations last 0.35 seconds, so the dust is deleted just as it has grown from 24 to 80
  // and faded out.
  dust.Animate(Property::Alpha, {{0, evenly, 1}, {dust_time, speeding_up, 0}}, [dust] { dust.Delete(); });
}

void Effects::ShineOn(Object target) const {
  if (!IsAdded() || !target) return;
  const std::string name = LightOn(target);
  const Object shining = chapter_.scene.Find(name);
  // A light that is still there is used again, so a target does not gather several under one name.
  // Its alpha starts over: up by 0.3 seconds, steady until 2.7, gone at 3.
  const Object light = shining ? shining : AddHintLight(root_, name, target.PositionIn(root_));
  light.Animate(Property::Alpha,
                {{0, evenly, 0},
                 {fade_time, slowing_down, 1},
                 {shine_time - fade_time, evenly, 1},
                 {shine_time, speeding_up, 0}},
                [light] { light.Delete(); });
}

void Effects::StopShining(Object target) const {
  const Object light = chapter_.scene.Find(LightOn(target));
  light.FadeTo(0, fade_time, [light] { light.Delete(); });
}

}  // namespace wendlecott
