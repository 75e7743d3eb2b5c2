// How quick the hand and the eye of a player are, in seconds. What is clicked too early, too late or once too
// often is judged by these times alone.
#pragma once

namespace wendlecott::hand {

// From the first half of a double click to the second.
constexpr double double_click = 0.4;
// What comes or moves now can't stop a hand any more that is on its way.
constexpr double reaction = 0.25;
// Then he has seen that something else is there. Who clicks again sooner goes on with what he was doing.
constexpr double glance = 0.85;
// So long he waits for an answer: what he clicked too early still counts, and what he clicks again at the
// same spot isn't meant for what has come there.
constexpr double patience = 1.5;

// A hand that rests moves so far, in units of the field, also from one half of a double click to the other.
constexpr double tremor = 8;

}  // namespace wendlecott::hand
