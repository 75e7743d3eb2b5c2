/*
 * Turns a console line into commands without running them or looking up their names. A Reader eats
 * the text from the left; ReadCommand builds one command from its pieces, and ReadCommandLine
 * repeats that between semicolons. One piece that can't be read refuses the whole line.
 */
#include "cheater/command_line.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <utility>

namespace wendlecott {

namespace {

bool IsDigit(char c) {
  return c >= '0' && c <= '9';
}

bool IsOfName(char c) {
  return IsDigit(c) || c == '_' || (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z');
}

// Reads from the left. What it can't read is left where it is.
class Reader {
 public:
  explicit Reader(std::string_view text) : rest_(text) {}

  bool AtEnd() {
    SkipBlanks();
    return rest_.empty();
  }

  bool Take(char sign) {
    SkipBlanks();
    if (!rest_.starts_with(sign)) return false;
    rest_.remove_prefix(1);
    return true;
  }

  // Empty when there is none.
  std::string Name() {
    SkipBlanks();
    std::size_t length = 0;
    while (length < rest_.size() && IsOfName(rest_[length])) ++length;
    // A name can't begin with a digit. Nothing is cut then, so the text is still there for the
    // caller.
    if (length > 0 && IsDigit(rest_.front())) return {};
    return Cut(length);
  }

  std::optional<Value> Literal() {
    SkipBlanks();
    if (rest_.empty()) return {};
    if (rest_.front() == '"' || rest_.front() == '\'') return Text();
    if (!IsOfName(rest_.front()) || IsDigit(rest_.front())) return Number();
    const std::string word = Name();
    if (word == "true") return Value(true);
    if (word == "false") return Value(false);
    return {};
  }

 private:
  // With blanks only, the search gives npos, and min turns that into the whole length.
  void SkipBlanks() { rest_.remove_prefix(std::min(rest_.find_first_not_of(' '), rest_.size())); }

  std::string Cut(std::size_t length) {
    const std::string text(rest_.substr(0, length));
    rest_.remove_prefix(length);
    return text;
  }

  // A backslash stands before a quote or a backslash that belongs to the text.
  std::optional<Value> Text() {
    const char quote = rest_.front();
    std::string text;
    for (std::size_t at = 1; at < rest_.size(); ++at) {
      if (rest_[at] == quote) {
        rest_.remove_prefix(at + 1);
        return Value(text);
      }
      // Steps over the backslash, so the next sign is added even if it is a quote. A backslash at
      // the very end leaves the text unclosed, and it is refused.
      if (rest_[at] == '\\' && ++at == rest_.size()) break;
      text += rest_[at];
    }
    return {};
  }

  std::optional<Value> Number() {
    double number = 0;
    const auto [end, error] = std::from_chars(rest_.data(), rest_.data() + rest_.size(), number);
    if (error != std::errc() || !std::isfinite(number)) return {};
    rest_.remove_prefix(static_cast<std::size_t>(end - rest_.data()));
    // The number must end where it seems to: "5px" is refused rather than read as 5 with a rest.
    if (!rest_.empty() && IsOfName(rest_.front())) return {};
    return Value(number);
  }

  std::string_view rest_;
};

std::optional<Command> ReadCommand(Reader& reader) {
  Command command;
  command.name = reader.Name();
  if (reader.Take('(')) {
    command.kind = Command::Kind::Call;
    if (!reader.Take(')')) {
      do {
        const std::optional<Value> argument = reader.Literal();
        if (!argument) return {};
        command.values.push_back(*argument);
      } while (reader.Take(','));
      if (!reader.Take(')')) return {};
    }
  } else {
    // What was read first turns out to be the object: in "spr_hall_key.alpha" the owner becomes
    // spr_hall_key and the name alpha. Without a "=" after it, the kind stays Tell.
    if (reader.Take('.')) command.owner = std::exchange(command.name, reader.Name());
    if (reader.Take('=')) {
      const std::optional<Value> value = reader.Literal();
      if (!value) return {};
      command.kind = Command::Kind::Set;
      command.values = {*value};
    }
  }
  if (command.name.empty()) return {};
  return command;
}

}  // namespace

std::optional<std::vector<Command>> ReadCommandLine(std::string_view line) {
  if (line.size() > longest_command_line) return {};
  Reader reader(line);
  std::vector<Command> commands;
  do {
    const std::optional<Command> command = ReadCommand(reader);
    if (!command) return {};
    commands.push_back(*command);
  } while (reader.Take(';') && !reader.AtEnd());
  if (!reader.AtEnd()) return {};
  return commands;
}

}  // namespace wendlecott
