/*
 * Turns a player's record into a Value tree and back, and starts or redirects progress. Fields
 * without a member of their own travel in the `more` values: reading copies the whole source there
 * and erases the known names, and writing begins with `more` and lays the known fields over it.
 * Both directions share the tables of names, so a switch or a kind of progress is read under the
 * name it was written with.
 */
#include "core/profile.h"

#include <algorithm>

#include "platform/options.h"

namespace wendlecott {

namespace {

// Indexed by ProgressType, so the order must stay that of the enum: Std, Ext, Scr.
constexpr std::array<std::string_view, 3> first_chapters = {story_chapters.front(), story_chapters.back(),
                                                            "levelscr"};

// One row for each switch of the custom mode, for reading and writing alike.
constexpr std::pair<std::string_view, bool CustomMode::*> custom_switches[] = {
    {"skip", &CustomMode::skip},
    {"hint", &CustomMode::hint},
    {"cursor", &CustomMode::cursor},
    {"plus_inv", &CustomMode::plus_inv},
    {"sparkle_area", &CustomMode::sparkle_area},
    {"tutorial", &CustomMode::tutorial},
    {"tasks", &CustomMode::tasks},
    {"text", &CustomMode::text},
};

// Of an event in the file, so that the owner can name his fields as he likes.
constexpr std::string_view owners_part = "kept";

// Replaces rather than clamps: a recharge of 100 with the range 15 to 90 becomes the fallback 60,
// not 90. NaN fails the comparison and gets the fallback too.
double Within(double value, double lowest, double highest, double fallback) {
  return value >= lowest && value <= highest ? value : fallback;
}

Value ToValue(const ProgressTable& table) {
  Value value = table.more;
  value.MakeRecord();
  value["gamestart"] = table.gamestart;
  value["gamewin"] = table.gamewin;
  value["chapter"] = table.chapter;
  if (!table.currentroom.empty()) value["currentroom"] = table.currentroom;
  value["hinttimer"] = table.hinttimer;
  Value& events = value["events"];
  events.MakeRecord();
  for (const auto& [name, record] : table.events) {
    Value& event = events[name];
    event["done"] = record.done;
    event["start"] = record.start;
    if (!record.state.IsNothing()) event[owners_part] = record.state;
  }
  return value;
}

// Older records have what the owner keeps beside the event's own flags.
Value FlatState(Value event) {
  event.Erase("done");
  event.Erase("start");
  return event.Fields().empty() ? Value() : event;
}

ProgressTable TableFrom(const Value& value, std::string_view first_chapter) {
  ProgressTable table;
  table.gamestart = value["gamestart"].Flag();
  table.gamewin = value["gamewin"].Flag();
  table.chapter = value["chapter"].Text(first_chapter);
  table.currentroom = value["currentroom"].Text();
  table.hinttimer = Within(value["hinttimer"].Number(), 0, 1, 0);
  for (const auto& [name, event] : value["events"].Fields()) {
    EventRecord record{event["done"].Flag(), event["start"].Flag(), event[owners_part]};
    // An event {done, start, board} without a "kept" part gets a state that holds board alone. The
    // next ToValue writes it under "kept", so older records change their form when they are saved.
    if (record.state.IsNothing()) record.state = FlatState(event);
    table.events.emplace(name, std::move(record));
  }
  // The known names must go from this copy. ToValue writes no key for an empty currentroom, so an
  // old one left here would come back with the next save.
  table.more = value;
  for (const char* own : {"gamestart", "gamewin", "chapter", "currentroom", "hinttimer", "events"}) {
    table.more.Erase(own);
  }
  return table;
}

}  // namespace

ProfileState FreshProfile() {
  ProfileState profile;
  // A default table has an empty chapter; the reset fills in the first one of its kind.
  for (int type = 0; type < 3; ++type) ResetProgress(profile, static_cast<ProgressType>(type), false);
  return profile;
}

// Works on its own copy, so the caller's record stays as it was. The events of the chosen table
// are kept; just the place changes.
ProfileState GoingTo(ProfileState record, ProgressType type, std::string_view chapter,
                     std::string_view room) {
  // Has to come before Current(), which picks the table by this field.
  record.currentprogress = type;
  ProgressTable& table = record.Current();
  table.gamestart = true;
  table.chapter = chapter;
  table.currentroom = room;
  return record;
}

void ResetProgress(ProfileState& profile, ProgressType type, bool keep_win) {
  ProgressTable& table = profile.Of(type);
  // Read before the table is replaced, which drops its events and its `more` as well.
  const bool won = keep_win && table.gamewin;
  table = ProgressTable();
  table.gamewin = won;
  table.chapter = first_chapters[static_cast<std::size_t>(type)];
  // These two belong to the whole profile, so a reset of the bonus chapter or the replays clears
  // them too.
  profile.inventory_autohide = false;
  profile.more.Erase("see_tutorial");
  // The modes in which the story is played are kept anew with it.
  if (keep_win && type == ProgressType::Std && profile.more["achievements"].IsRecord()) {
    profile.more["achievements"]["count"]["hard_mode"] = Value::List();
  }
}

Value ToValue(const ProfileState& profile) {
  Value value = profile.more;
  value.MakeRecord();
  value["project"]["name"] = profile.project_name;
  value["project"]["version"] = profile.project_version;
  value["gamemode"] = static_cast<int>(profile.gamemode);
  Value& custom = value["gamemode_custom"];
  for (const auto& [name, field] : custom_switches) custom[name] = profile.gamemode_custom.*field;
  custom["hint_value"] = profile.gamemode_custom.hint_value;
  custom["skip_value"] = profile.gamemode_custom.skip_value;
  value["inventory_autohide"] = profile.inventory_autohide;
  // Written as text such as "ext", while gamemode is written as its number. The order of GameMode
  // is therefore part of the saved form.
  value["currentprogress"] = progress_types[static_cast<std::size_t>(profile.currentprogress)];
  for (std::size_t type = 0; type < progress_types.size(); ++type) {
    value["progress"][progress_types[type]] = ToValue(profile.progress[type]);
  }
  return value;
}

ProfileState ProfileFrom(const Value& value) {
  ProfileState profile;
  profile.project_name = value["project"]["name"].Text();
  profile.project_version = value["project"]["version"].Text();
  // The bound 3 is GameMode::Custom and must grow with the enum, or a mode added after it could
  // not be read back.
  profile.gamemode = static_cast<GameMode>(value["gamemode"].Whole(0, 3, 0));
  const Value& custom = value["gamemode_custom"];
  for (const auto& [name, field] : custom_switches) profile.gamemode_custom.*field = custom[name].Flag(true);
  const auto recharge = [&](const char* name) {
    return Within(custom[name].Number(), CustomMode::shortest_time, CustomMode::longest_time, 60);
  };
  profile.gamemode_custom.hint_value = recharge("hint_value");
  profile.gamemode_custom.skip_value = recharge("skip_value");
  profile.inventory_autohide = value["inventory_autohide"].Flag();
  const auto type = std::find(progress_types.begin(), progress_types.end(), value["currentprogress"].Text());
  // An unknown or missing name leaves the default, Std.
  if (type != progress_types.end())
    profile.currentprogress = static_cast<ProgressType>(type - progress_types.begin());
  for (std::size_t i = 0; i < progress_types.size(); ++i) {
    profile.progress[i] = TableFrom(value["progress"][progress_types[i]], first_chapters[i]);
  }
  profile.more = value;
  for (const char* own :
       {"project", "gamemode", "gamemode_custom", "inventory_autohide", "currentprogress", "progress"}) {
    profile.more.Erase(own);
  }
  return profile;
}

}  // namespace wendlecott
