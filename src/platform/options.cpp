/*
 * Fills an Options from the command line and the settings file, and writes the help from the same
 * table. Each table row points to a field of one Options object, and the type of that pointer
 * selects the Read and Show functions that turn text into a value and back. A table must therefore
 * not outlive the object it was made for. ReadOptions leads the way: usual values, command line,
 * settings file, command line again, then checks that need the final values. Errors on the command
 * line stop the run, while those in the file are gathered as complaints.
 */
#include "platform/options.h"

#include <algorithm>
#include <charconv>
#include <cstdlib>
#include <variant>

#include "platform/files.h"
#include "platform/settings.h"
#include "platform/value.h"

namespace wendlecott {

namespace fs = std::filesystem;

namespace {

// An hour in seconds, the upper limit of the four hint and skip times.
constexpr double longest_recharge = 3600;
// Names that start like this bypass the table: any text is taken and kept in Options::entries
// under the full name, prefix included.
constexpr std::string_view entry_start = "bot.";

// The limits count for numbers only. A highest of 0 also tells Allowed that the field holds free
// text, so a number needs a highest above 0.
struct Option {
  std::string_view name;
  std::variant<bool*, int*, double*, std::optional<unsigned>*, std::string*, fs::path*> field;
  std::string_view help;
  double lowest = 0;
  double highest = 0;
  // The texts that are allowed, any when there is none. Two of them name what a flag is when off and on.
  std::vector<std::string_view> allowed = {};
};

// In order: menu, level1, level2, level3, levelext, levelscr. The views point to literals and so
// stay valid after the vector is gone.
std::vector<std::string_view> AllChapters() {
  std::vector<std::string_view> chapters = {"menu"};
  chapters.insert(chapters.end(), story_chapters.begin(), story_chapters.end());
  chapters.push_back("levelscr");
  return chapters;
}

// Every option there is: the command line, the settings file and the help follow this table.
std::vector<Option> Table(Options& o) {
  return {
      {.name = "language",
       .field = &o.language,
       .help = "language of the texts",
       .allowed = {"en"}},  // each has a folder of texts
      {.name = "fullscreen", .field = &o.fullscreen, .help = "start in full screen"},
      {.name = "window-width",
       .field = &o.window_width,
       .help = "width of the window",
       .lowest = 320,
       .highest = 7680},
      {.name = "silent", .field = &o.silent, .help = "play as if there were no sound device"},
      {.name = "weak-device", .field = &o.weak_device, .help = "leave out heavy effects"},
      {.name = "data",
       .field = &o.data,
       .help = "folder of your games and settings, \"\" to play without saving"},
      {.name = "assets", .field = &o.assets, .help = "folder of the game's texts and pictures"},

      {.name = "edition",
       .field = &o.collectors,
       .help = "edition of the game",
       .allowed = {"standard", "collectors"}},
      {.name = "inventory-slots",
       .field = &o.inventory_slots,
       .help = "items that the bar shows",
       .lowest = 1,
       .highest = 5},
      {.name = "hint-casual",
       .field = &o.hint_seconds.casual,
       .help = "seconds between hints in the casual mode",
       .highest = longest_recharge},
      {.name = "hint-advanced",
       .field = &o.hint_seconds.advanced,
       .help = "seconds between hints in the advanced mode",
       .highest = longest_recharge},
      {.name = "skip-casual",
       .field = &o.skip_seconds.casual,
       .help = "seconds until a puzzle can be skipped in the casual mode",
       .highest = longest_recharge},
      {.name = "skip-advanced",
       .field = &o.skip_seconds.advanced,
       .help = "seconds until a puzzle can be skipped in the advanced mode",
       .highest = longest_recharge},

      {.name = "developer", .field = &o.developer, .help = "developer tools"},
      {.name = "editor", .field = &o.editor, .help = "with --developer, a more detailed log"},
      {.name = "chapter", .field = &o.chapter, .help = "chapter to start in", .allowed = AllChapters()},
      {.name = "seed", .field = &o.seed, .help = "makes chance repeatable", .highest = 4294967295},
      {.name = "platform",
       .field = &o.platform,
       .help = "device to play the part of",
       .allowed = {"desktop", "ios", "android"}},
      {.name = "device-model", .field = &o.device_model, .help = "its model"},
      {.name = "tablet", .field = &o.tablet, .help = "it is a tablet"},
      {.name = "force-fullscreen",
       .field = &o.force_fullscreen,
       .help = "start in full screen and tell it, as when the device asks for it"},
      {.name = "picture", .field = &o.picture, .help = "save a picture of the game in this file, then end"},
      {.name = "picture-after",
       .field = &o.picture_after,
       .help = "seconds of the game until the picture",
       .highest = 1e6},
  };
}

// A bool with names of its own, such as the edition, is no flag: it needs a value, and "no-" can't
// be put before it.
bool IsFlag(const Option& option) {
  return std::holds_alternative<bool*>(option.field) && option.allowed.empty();
}

// For a bool the name for off comes first and the one for on second. Read and Show both count on
// that order.
std::vector<std::string_view> Names(const Option& option) {
  return IsFlag(option) ? std::vector<std::string_view>{"false", "true"} : option.allowed;
}

std::string Allowed(const Option& option) {
  std::string text;
  const auto names = Names(option);
  for (const auto name : names) {
    // The last name is recognised by its text, so the names of an option must differ. The three
    // platforms become "desktop, ios or android".
    if (!text.empty()) text += name == names.back() ? " or " : ", ";
    text += name;
  }
  if (!text.empty()) return text;
  if (std::holds_alternative<fs::path*>(option.field)) return "a path";
  if (option.highest == 0) return "a text";
  const bool whole = !std::holds_alternative<double*>(option.field);
  // The window width gives "a whole number from 320 to 7680".
  return (whole ? "a whole number from " : "a number from ") + ToJson(option.lowest) + " to " +
         ToJson(option.highest);
}

// How each kind of field is read from a text and shown as one.
template <typename Number>
requires std::is_arithmetic_v<Number>
bool Read(const Option& option, std::string_view text, Number& field) {
  // Read into a local first, so that a refused text leaves the field as it was.
  Number number = 0;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  // from_chars stops at the first character that doesn't fit, so "12px" yields 12 with the end
  // short of the text and is refused. A number too large for the type is reported as an error.
  if (error != std::errc() || end != text.data() + text.size()) return false;
  // Written as a negated "within", because every comparison with NaN is false: "nan" is refused
  // this way, whereas a test for "below or above" would let it through.
  if (!(number >= option.lowest && number <= option.highest)) return false;
  field = number;
  return true;
}
bool Read(const Option& option, std::string_view text, std::optional<unsigned>& field) {
  unsigned number = 0;
  // Goes through the number version as unsigned, which takes no minus sign. A seed of 0 is a value
  // like others and differs from having none.
  if (!Read(option, text, number)) return false;
  field = number;
  return true;
}
bool Read(const Option& option, std::string_view text, bool& field) {
  // Counts on Set having checked the names before; here any text but the second name would mean
  // off.
  field = text == Names(option).back();
  return true;
}
bool Read(const Option&, std::string_view text, std::string& field) {
  field = text;
  return true;
}
bool Read(const Option&, std::string_view text, fs::path& field) {
  field = text;
  return true;
}

std::string Show(const Option& option, bool field) {
  return std::string(Names(option)[field ? 1 : 0]);
}
template <typename Number>
requires std::is_arithmetic_v<Number> std::string Show(const Option&, Number field) {
  return ToJson(field);
}
std::string Show(const Option&, const std::string& field) {
  return field;
}
std::string Show(const Option&, const fs::path& field) {
  return field.string();
}
std::string Show(const Option&, const std::optional<unsigned>&) {
  // Empty, so that the help leaves out the usual value.
  return "";
}

// False when the value is not allowed.
bool Set(const Option& option, std::string_view text) {
  // Fixed names are checked before the field is touched. What has no names, such as a number, is
  // judged by its Read alone.
  const auto names = Names(option);
  if (!names.empty() && std::ranges::find(names, text) == names.end()) return false;
  return std::visit([&](auto* field) { return Read(option, text, *field); }, option.field);
}

// A complaint, or nothing when all is well.
std::string ReadCommandLine(const std::vector<std::string>& arguments, Options& options) {
  const std::vector<Option> table = Table(options);
  for (auto argument = arguments.begin(); argument != arguments.end(); ++argument) {
    // An argument without "--" gives an empty name, which no row has, and so ends in the complaint
    // below.
    const std::string name = argument->starts_with("--") ? argument->substr(2) : "";
    const bool off = name.starts_with("no-");
    // "--no-fullscreen" is looked up as "fullscreen". A name in the table must therefore not begin
    // with "no-" itself.
    const auto option = std::ranges::find(table, off ? name.substr(3) : name, &Option::name);
    const bool entry = name.starts_with(entry_start);
    // An entry has no row, so the option may only be looked at when this is not one.
    if (!entry && (option == table.end() || (off && !IsFlag(*option)))) {
      return "There is no option \"" + *argument + "\"; --help tells them all.";
    }
    // A flag takes no value: in "--fullscreen true" the second word is read as an argument of its
    // own and refused.
    if (!entry && IsFlag(*option)) {
      Set(*option, off ? "false" : "true");
      continue;
    }
    const std::string allowed = entry ? "a text" : Allowed(*option);
    const auto value = std::next(argument);
    // Two dashes mean the next option, not a value. A single dash passes, and so does an empty
    // text, which is how --data "" turns saving off.
    if (value == arguments.end() || value->starts_with("--"))
      return *argument + " needs a value: " + allowed + ".";
    if (entry) {
      options.entries[name] = *value;
    } else if (!Set(*option, *value)) {
      return *argument + " can't be \"" + *value + "\". Allowed: " + allowed + ".";
    }
    // Steps onto the value, and the loop then steps past it.
    argument = value;
  }
  return "";
}

// What could not be followed, a line each.
std::string ReadSettings(Options& options) {
  const fs::path file = options.data / settings_file;
  std::error_code error;
  // Without the test for an empty folder, the path would be the bare file name and be looked up in
  // the current folder.
  if (options.data.empty() || !fs::exists(file, error)) return "";
  const auto settings = ReadRecord(file);
  if (!settings) return file.string() + " is damaged; the usual settings are used.\n";

  std::string complaints;
  const std::vector<Option> table = Table(options);
  for (const auto& [name, value] : settings->Fields()) {
    // Values other than texts become their JSON form, such as true to "true" and 5 to "5", so that
    // Set can serve the file as it serves the command line.
    const std::string text = value.IsText() ? value.Text() : ToJson(value);
    if (name.starts_with(entry_start)) options.entries[name] = text;
    // The condition below also does the work: Set, its last part, stores the value, and only a
    // refused one gets as far as the complaint. The test for the end of the table has to stay in
    // front, since Set needs a real row.
    const auto option = std::ranges::find(table, name, &Option::name);
    // The file can't say where it lies itself. Other names are what the player has set within the game.
    if (option == table.end() || name == "data" || Set(*option, text)) continue;
    complaints += file.string() + ": \"" + name + "\" can't be " + ToJson(value) +
                  ". Allowed: " + Allowed(*option) + ".\n";
  }
  return complaints;
}

}  // namespace

std::string Options::Entry(std::string_view name) const {
  // An absent entry and one set to an empty text look the same to the caller.
  const auto found = entries.find(name);
  return found == entries.end() ? "" : found->second;
}

std::string BuildVersion() {
  return VERSION;
}

fs::path UsualAssetsFolder() {
  std::error_code error;
  // On Linux this link leads to the running program, whatever folder it was started from.
  const fs::path beside = fs::read_symlink("/proc/self/exe", error).parent_path() / "assets";
  return fs::is_directory(beside, error) ? beside : fs::path(ASSETS_FOLDER);
}

fs::path UsualDataFolder() {
  const char* data = std::getenv("XDG_DATA_HOME");
  // A relative or empty XDG_DATA_HOME is passed over and the home folder is used.
  if (data && fs::path(data).is_absolute()) return fs::path(data) / "wendlecott";
  const char* home = std::getenv("HOME");
  return home && *home ? fs::path(home) / ".local/share/wendlecott" : fs::path();
}

OptionsResult ReadOptions(const std::vector<std::string>& arguments) {
  // Comes before all checks, so that help is shown even beside a wrong option. It has no options
  // to return, yet doesn't count as failed.
  if (std::ranges::find(arguments, "--help") != arguments.end()) return {.message = HelpText()};

  // The command line is read twice: it names the folder of the settings file, and it wins over that file.
  Options options;
  options.data = UsualDataFolder();
  const std::string wrong = ReadCommandLine(arguments, options);
  if (!wrong.empty()) return {.message = wrong, .failed = true};
  std::string complaints = ReadSettings(options);
  // With "standard" in the file and --edition collectors, the edition goes from collectors to
  // standard and back to collectors. The result can be ignored, since the same arguments have
  // passed once already.
  ReadCommandLine(arguments, options);

  // Tested only now because the edition may come from the file while the chapter comes from the
  // command line.
  if (options.chapter == "levelscr" && !options.collectors) {
    return {.message =
                "The replays (--chapter levelscr) belong to the collectors edition (--edition collectors).",
            .failed = true};
  }
  std::error_code error;
  if (!fs::is_directory(options.assets, error)) {
    return {.message = "There is no folder " + options.assets.string() + "; --assets names the right one.",
            .failed = true};
  }
  // Unlike missing assets, this only adds a complaint: the game can be played without saving.
  if (!options.data.empty() && !CanWriteIn(options.data)) {
    complaints += "Your game will not be saved: " + options.data.string() +
                  " can't be written to. --data names another folder.\n";
  }
  if (!complaints.empty()) complaints.pop_back();  // the last line end
  return {.options = std::move(options), .message = std::move(complaints)};
}

std::string HelpText() {
  std::string text =
      "Wendlecott " + BuildVersion() +
      ", a detective story.\n\n"
      "An option can also stand in the file settings.json of the data folder, such as\n"
      "{\"edition\": \"standard\", \"fullscreen\": true}. --no-fullscreen then undoes it for once.\n\n";
  // A fresh object, so the help tells the usual values and not those of this run.
  Options usual;
  usual.data = UsualDataFolder();
  for (const Option& option : Table(usual)) {
    std::string line = "  --" + std::string(option.name);
    // Pads the names to one column, but would also cut a longer line. The dashes and indent take 4
    // of the 22 places, so a name may have 17 letters at most to keep a space before the help.
    line.resize(22, ' ');
    line += option.help;
    if (!IsFlag(option)) {
      const std::string usually = std::visit([&](auto* field) { return Show(option, *field); }, option.field);
      line += " (" + Allowed(option) + (usually.empty() ? "" : "; usually " + usually) + ")";
    }
    text += line + "\n";
  }
  return text + "  --bot.NAME          a setting of the test bot, for developers (a text)";
}

}  // namespace wendlecott
