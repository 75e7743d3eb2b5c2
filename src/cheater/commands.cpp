/*
 * Runs console lines against the open chapter. Tables list the functions and properties by name,
 * each with a check for the value it takes. RunCommandLine reads the line, has Prepare turn every
 * command into a Ready that holds all it needs, and only then runs them in order. So a line with
 * one command that doesn't fit changes nothing in the game. What the commands have to say is
 * logged and joined into the result.
 */
#include "cheater/commands.h"

#include <algorithm>
#include <cmath>
#include <functional>
#include <iterator>
#include <vector>

#include "cheater/cheater.h"
#include "cheater/command_line.h"
#include "core/names.h"
#include "core/player_settings.h"
#include "interface/ui.h"

namespace wendlecott {

namespace {

// What a value must be to be taken.
using Check = bool (*)(Story&, const Value&);

bool IsFlag(Story&, const Value& value) {
  return value.IsFlag();
}
bool IsText(Story&, const Value& value) {
  return value.IsText();
}
// Far beyond the screen is far enough.
bool IsNumber(Story&, const Value& value) {
  return value.IsNumber() && std::abs(value.Number()) <= 1e5;
}
bool IsPart(Story&, const Value& value) {
  return value.IsNumber() && value.Number() >= 0 && value.Number() <= 1;
}
// The lower bound is above 0, so the console can slow the game down but not halt it by this
// property.
bool IsSpeed(Story&, const Value& value) {
  return value.IsNumber() && value.Number() >= 0.01 && value.Number() <= 100;
}
bool IsRoom(Story& story, const Value& value) {
  return story.rooms.Find(value.Text()) != nullptr;
}
bool IsCloseUp(Story& story, const Value& value) {
  return story.closeups.HooksOf(value.Text()) != nullptr;
}
bool IsEvent(Story& story, const Value& value) {
  return story.progress.Table().events.contains(value.Text());
}
// Both must hold: the name has the prefix "inv", and the scene has an object of that name now.
bool IsItem(Story& story, const Value& value) {
  return GetObjectPrefix(value.Text()) == "inv" && story.scene.Find(value.Text());
}

// A row without a parameter is called with an empty text. A call that returns an empty Value has
// nothing to say, and RunCommandLine leaves it out of the answer.
struct Function {
  std::string_view name;
  Check parameter;                                  // none when it takes nothing
  Value (*call)(Story&, const std::string& about);  // gives what it has to say
};

const Function functions[] = {
    {"GotoRoom", IsRoom,
     [](Story& story, const std::string& room) {
       story.rooms.GoTo(room);
       return Value();
     }},
    {"GotoSubRoom", IsCloseUp,
     [](Story& story, const std::string& closeup) {
       story.closeups.Open(closeup);
       return Value();
     }},
    {"CloseSubRoom", nullptr,
     [](Story& story, const std::string&) {
       story.closeups.Close();
       return Value();
     }},
    {"LevelSwitch", IsText,
     [](Story& story, const std::string& chapter) {
       // The check asks only for a text, so a name that belongs to no chapter gets as far as this
       // call.
       story.game.SwitchTo(chapter);
       return Value();
     }},
    {"IsEventDone", IsEvent, [](Story& story, const std::string& event) { return Value(story.Done(event)); }},
    {"SetEventDone", IsEvent,
     [](Story& story, const std::string& event) {
       story.progress.SetDone(event);
       return Value();
     }},
    {"CallEventHandler", IsEvent,
     [](Story& story, const std::string& event) {
       story.events.Fire(event);
       return Value();
     }},
    {"InventoryItemAdd", IsItem,
     [](Story& story, const std::string& item) {
       story.ui.hud.inventory.Add(item);
       return Value();
     }},
    {"InventoryItemRemove", IsItem,
     [](Story& story, const std::string& item) {
       story.ui.hud.inventory.Remove(item);
       return Value();
     }},
    {"SaveProfile", nullptr,
     [](Story& story, const std::string&) { return Value(story.game.SaveProfile()); }},
};

// Owner is Object for things in the scene and Story* for the game itself, so one Prepare serves
// both tables. A row with a getter alone can be told but not set.
template <typename Owner>
struct Property {
  std::string_view name;
  Value (*get)(Owner);
  Check fits = nullptr;  // none for what can only be read
  void (*set)(Owner, const Value&) = nullptr;
};

const Property<Object> object_properties[] = {
    {"active", [](Object object) { return Value(object.Active()); }, IsFlag,
     [](Object object, const Value& value) { object.SetActive(value.Flag()); }},
    {"visible", [](Object object) { return Value(object.Visible()); }, IsFlag,
     [](Object object, const Value& value) { object.SetVisible(value.Flag()); }},
    {"input", [](Object object) { return Value(object.Input()); }, IsFlag,
     [](Object object, const Value& value) { object.SetInput(value.Flag()); }},
    {"alpha", [](Object object) { return Value(object.Alpha()); }, IsPart,
     [](Object object, const Value& value) { object.SetAlpha(value.Number()); }},
    {"x", [](Object object) { return Value(object.Position().x); }, IsNumber,
     [](Object object, const Value& value) { object.SetX(value.Number()); }},
    {"y", [](Object object) { return Value(object.Position().y); }, IsNumber,
     [](Object object, const Value& value) { object.SetY(value.Number()); }},
    {"scale", [](Object object) { return Value(object.Scale().x); }, IsNumber,
     [](Object object, const Value& value) { object.SetScale(value.Number()); }},
    {"angle", [](Object object) { return Value(object.Angle()); }, IsNumber,
     [](Object object, const Value& value) { object.SetAngle(value.Number()); }},
    {"depth", [](Object object) { return Value(object.Depth()); }, IsNumber,
     [](Object object, const Value& value) { object.SetDepth(value.Number()); }},
    {"text", [](Object object) { return Value(object.Text()); }, IsText,
     [](Object object, const Value& value) { object.SetPlainText(value.Text()); }},
    {"picture", [](Object object) { return Value(object.Picture()); }},
    {"parent", [](Object object) { return Value(object.Parent().Name()); }},
};

// The dial is a template parameter because the table holds plain function pointers, and a lambda
// that captured it couldn't become one. Each dial so gets its own pair of functions, and takes
// values from 0 to 1.
template <Dial dial>
Property<Story*> DialProperty(std::string_view name) {
  return {name, [](Story* story) { return Value(Get(story->platform, dial)); }, IsPart,
          [](Story* story, const Value& value) { Set(story->platform, dial, value.Number()); }};
}

const Property<Story*> game_properties[] = {
    {"chapter", [](Story* story) { return Value(story->name); }},
    {"room", [](Story* story) { return Value(story->rooms.Current()); }},
    {"closeup", [](Story* story) { return Value(story->closeups.Current()); }},
    {"speed", [](Story* story) { return Value(story->platform.speed); }, IsSpeed,
     [](Story* story, const Value& value) { story->platform.speed = value.Number(); }},
    DialProperty<Dial::Effects>("effects"),
    DialProperty<Dial::Ambience>("ambience"),
    DialProperty<Dial::Music>("music"),
    DialProperty<Dial::Voice>("voice"),
    DialProperty<Dial::Gamma>("gamma"),
};

template <typename Row, std::size_t count>
const Row* Find(const Row (&table)[count], std::string_view name) {
  const Row* row = std::find_if(std::begin(table), std::end(table),
                                [name](const Row& candidate) { return candidate.name == name; });
  return row == std::end(table) ? nullptr : row;
}

// A command that fits, ready to run.
using Ready = std::function<Value()>;

// An empty Ready means that the command is refused: the property is unknown, can't be written, or
// the value fails its check.
template <typename Owner>
Ready Prepare(const Property<Owner>* property, Owner owner, Story& story, const Command& command) {
  if (!property) return {};
  if (command.kind == Command::Kind::Tell) return [property, owner] { return property->get(owner); };
  // Calls are handled before this overload is reached, so the kind is Set here, and the reader
  // gave it exactly one value. It is copied into the lambda, as is the pointer to the row, which
  // lies in a table that lasts as long as the program.
  const Value value = command.values[0];
  if (!property->fits || !property->fits(story, value)) return {};
  return [property, owner, value] {
    property->set(owner, value);
    return Value();
  };
}

// One entry for each row of the table, so a property added there shows up here too.
Value AllOf(Object object) {
  Value all;
  for (const auto& property : object_properties) all[property.name] = property.get(object);
  return all;
}

// None when the command doesn't fit the game as it is now.
Ready Prepare(Story& story, const Command& command) {
  if (command.kind == Command::Kind::Call) {
    const Function* function = Find(functions, command.name);
    // The number of values must match exactly: one for a function with a check, none for the
    // others. "CloseSubRoom(1)" is refused, and so is "GotoRoom()".
    if (!function || command.values.size() != (function->parameter ? 1 : 0)) return {};
    if (function->parameter && !function->parameter(story, command.values[0])) return {};
    return [function, &story, about = command.values.empty() ? "" : command.values[0].Text()] {
      return function->call(story, about);
    };
  }
  if (!command.owner.empty()) {
    const Object object = story.scene.Find(command.owner);
    // With an owner only the scene is searched, so "spr_hall_key.speed" never reaches the speed of
    // the game.
    return object ? Prepare(Find(object_properties, command.name), object, story, command) : Ready();
  }
  // The game's own names go before objects: "room" tells the current room even if an object in the
  // scene has that name.
  if (const auto* property = Find(game_properties, command.name)) {
    return Prepare(property, &story, story, command);
  }
  const Object object = story.scene.Find(command.name);
  // A bare object name can only be asked for, and then tells all its properties. "spr_hall_key =
  // 1" is refused, as it names no property to set.
  if (!object || command.kind != Command::Kind::Tell) return {};
  return [object] { return AllOf(object); };
}

}  // namespace

CommandResult RunCommandLine(Game& game, std::string_view line) {
  Log& log = game.platform.log;
  const auto refuse = [&] {
    const std::string error = Join("ERROR console can't execute '", line, "'");
    log.Line(error);
    return CommandResult{false, error};
  };
  // The chapter is tested before StoryOf is used below; without one, every line is refused.
  const auto commands = ReadCommandLine(line);
  if (!game.GetChapter() || !commands) return refuse();
  std::vector<Ready> ready;
  for (const Command& command : *commands) {
    // Each check sees the game as it is before the first command runs. A command that would fit
    // only after an earlier one in the same line is refused, and the whole line with it.
    ready.push_back(Prepare(StoryOf(game), command));
    if (!ready.back()) return refuse();
  }

  CommandResult result{true};
  for (std::size_t i = 0; i < ready.size(); ++i) {
    // Fresh for each command, so that an answer can't carry over to the next one.
    Value said;
    game.platform.scene.Guard([&] { said = ready[i](); });
    // Setting a property says nothing, so "speed = 2; room" answers with the room alone. A line in
    // which no command speaks gives true with an empty answer.
    if (said.IsNothing()) continue;
    const Command& command = (*commands)[i];
    const std::string answer =
        Join(command.owner, command.owner.empty() ? "" : ".", command.name, " = ", ToJson(said));
    log.Line(answer);
    result.answer += (result.answer.empty() ? "" : "; ") + answer;
  }
  return result;
}

}  // namespace wendlecott
