/*
 * Makes the things in a site answer clicks: doors, things to look at, notes and things that only
 * give a remark. BindClicks goes through the corners once and registers for the rows when their
 * objects are present, how they come and go, and what a press does. What a press on a look leads
 * to is decided at the press, from the state of the story at that moment. The handlers keep
 * references to the site and its rows, so these have to outlive them.
 */
#include "levels/common/clicks.h"

#include <algorithm>

#include "interface/kit.h"
#include "levels/common/happenings.h"
#include "levels/common/motions.h"
#include "levels/common/uses.h"
#include "services/rules.h"

namespace wendlecott {

namespace {

void LookAt(Site& site, Happenings& happenings, const Corner& corner, const LookRow& row) {
  Story& story = site.story;
  if (happenings.Shows(row.event)) return;
  const Object thing = story.scene[corner.ObjectOf(row)];
  // Too early, a person gives no answer here. A thing names what is missing, or gives the general
  // remark when nothing particular is.
  if (!story.IsDue(row.event)) {
    if (row.person) return;
    const std::string missing = WhatIsMissing(story, corner, NeedsOf(row));
    return site.Tap(thing, row.sound, missing.empty() ? "bbt_look_too_early" : missing, {});
  }
  // Kept as a callback so that the event is finished, and its remark shown, only after the thing
  // has shaken or lifted away.
  const auto finish = [&story, &happenings, &row] {
    happenings.Finish(row);
    if (!row.remark.empty()) story.rules.remarks.Show(row.remark);
  };
  // For a person the row's sound and with_it play no part here, and nothing shakes or lifts.
  if (row.person) return finish();
  story.PlaySound(row.sound);
  Take(site, row.with_it);
  // Another look on the same object that isn't done yet keeps the thing in place. The row itself
  // is left out by address, as its own event isn't done at this point.
  const bool has_more = std::ranges::any_of(corner.looks, [&](const LookRow& other) {
    return &other != &row && corner.ObjectOf(other) == thing.Name() && !story.Done(other.event);
  });
  if (row.remains || has_more) return Shake(story, thing, finish);
  // Lifting away is the default for a thing that goes. If the row has something to show or a
  // visible way of going, finishing comes at once and no lift is added.
  row.shows.empty() && !row.goes.IsSeen() ? LiftAway(story, thing, finish) : finish();
}

void Bind(Site& site, Happenings& happenings, const Corner& corner, const LookRow& row) {
  const std::string name = corner.ObjectOf(row);
  const Object thing = site.story.scene[name];
  if (!row.optional) site.AddHint(corner, row.event, HintType::Click, name);
  site.presence.Add(name, {row.after, {row.event}},
                    row.remains ? Presence::Kind::Sleeper : Presence::Kind::Thing);
  // What remains is registered a second time without an end, so its picture outlasts the event
  // that ends the first entry.
  if (row.remains) site.presence.Add(name, {row.after}, Presence::Kind::Picture);
  site.presence.Moves(name, row.comes, row.goes);
  site.AskFor(row.remark, row.sound);
  // One thing may have several of them, one after the other.
  thing.On(Touch::Press, [&site, &happenings, &corner, name] {
    // Looks for the row at the press instead of keeping one: the first in table order that isn't
    // done answers. With two looks on a drawer, the first press gets the first, and once that is
    // done the next press gets the second. When none is left, nothing happens.
    for (const LookRow& next : corner.looks) {
      if (corner.ObjectOf(next) != name || site.story.Done(next.event)) continue;
      return LookAt(site, happenings, corner, next);
    }
  });
}

// What the player sees from close by.
void Enlarge(Object big, Object small, bool is_paper, const std::string& text) {
  if (is_paper) {
    big.SetPicture("frame:paper");
    big.Add({.kind = Kind::Text, .text = text, .style = theme::Wrapped(theme::note, 390)});
    return;
  }
  constexpr Vec thing_size = {350, 350}, thing_at = {0, -70}, around = {48, 28};
  constexpr double words_y = 158, lowest = 222;  // so that long ones stay above the item bar
  AddPicture(big, small.Picture(), thing_at, thing_size);
  // The words are added before their place is known, because both the place and the plate behind
  // them depend on their measured size.
  const Object words =
      big.Add({.kind = Kind::Text, .depth = 2, .text = text, .style = theme::Wrapped(theme::body, 460)});
  // Words 100 high stay at 158. At 180 high the middle moves up to 132, so that the lower edge
  // stays at 222; this begins above a height of 128.
  const Vec words_at = {0, std::min(words_y, lowest - words.Size().y / 2)};
  words.SetPosition(words_at);
  AddPicture(big, "frame:plate", words_at, words.Size() + around).SetDepth(1);
}

void Bind(Site& site, const Corner& corner, const NoteRow& row) {
  Story& story = site.story;
  const std::string object = corner.ObjectOf(row);
  const Object small = story.scene[object];
  // The big view is a sibling of the small one, not its child, and starts inactive, without input
  // and at alpha 0.
  const Object big = small.Parent().Add({.name = Join("spr_", GetObjectName(object), "_big"),
                                         .kind = Kind::Picture,
                                         .at = corner.closeup ? Vec() : Vec{512, 340},
                                         .size = {460, 420},
                                         .depth = 60,
                                         .alpha = 0,
                                         .active = false,
                                         .input = false});
  Enlarge(big, small, row.is_paper, row.text.empty() ? Join("str_", GetObjectName(object)) : row.text);
  site.presence.Add(object, {row.after, row.until});
  site.presence.Moves(object, row.comes, {});
  story.rules.notes.Add(object, row.remark, [&site, &story, &row] {
    // A note can be read too early or again, so its event is finished only when due and not yet
    // done. Take and Perform are called whenever this runs, even if the event isn't due.
    if (!row.event.empty() && !story.Done(row.event) && story.IsDue(row.event)) story.Finish(row.event);
    Take(site, row.with_it);
    Perform(story, row.then);
  });
  if (!row.event.empty()) site.AddHint(corner, row.event, HintType::Click, object);
}

void Bind(Site& site, const TapRow& row) {
  const Object thing = site.story.scene[row.object];
  site.presence.Add(row.object, {row.after, row.until});
  site.presence.Moves(row.object, {}, row.goes);
  site.AskFor(row.remark, row.tap_sound);
  for (const WrongItem& wrong : row.refuses) site.AskFor(wrong.remark);
  thing.On(Touch::Press, [&site, thing, &row] { site.Tap(thing, row.tap_sound, row.remark, row.tap_moves); });
}

}  // namespace

void BindClicks(Site& site, Happenings& happenings) {
  // Corners and rows are taken by reference throughout, because the handlers hold on to them; a
  // copy made in the loop would be gone by the first press.
  for (const Corner& corner : site.corners) {
    for (const auto& [door, things] : corner.Doors()) {
      AnswerAs(site.story, site.story.scene[door].SetInput(true), things);
    }
    for (const LookRow& row : corner.looks) Bind(site, happenings, corner, row);
    for (const NoteRow& row : corner.notes) Bind(site, corner, row);
    for (const TapRow& row : corner.taps) Bind(site, row);  // a door may have an answer of its own
  }
}

}  // namespace wendlecott
