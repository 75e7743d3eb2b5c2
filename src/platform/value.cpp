/*
 * Turns values into JSON text and back, and reads them without failing on a wrong kind. FromJson
 * lets the parser call Reader, which puts each value straight into its place in the result; ToJson
 * first builds a json tree with Written and then prints it. Both ways share one limit of depth, so
 * what was written can be read again. The reading methods give a fallback or a shared empty
 * object, while the writing ones change the kind of the value where they must.
 */
#include "platform/value.h"

#include <cmath>
#include <cstdint>
#include <nlohmann/json.hpp>

namespace wendlecott {

namespace {

using nlohmann::json;

// Lists and records within each other. Deeper ones are not read, so no file can use up the stack.
constexpr std::size_t deepest = 64;
constexpr double largest_exact = 9007199254740992;  // whole numbers up to here are written without a point

// Builds a value while the text is read.
class Reader : public nlohmann::json_sax<json> {
 public:
  Value result;

  bool null() override { return Put({}); }
  bool boolean(bool flag) override { return Put(flag); }
  bool number_integer(std::int64_t number) override { return Put(number); }
  bool number_unsigned(std::uint64_t number) override { return Put(number); }
  bool number_float(double number, const std::string&) override { return Put(number); }
  bool string(std::string& text) override { return Put(std::move(text)); }
  bool binary(binary_t&) override { return false; }
  bool start_object(std::size_t) override { return Put(Value::Record(), true); }
  bool start_array(std::size_t) override { return Put(Value::List(), true); }
  bool end_object() override { return Close(); }
  bool end_array() override { return Close(); }
  bool key(std::string& field) override {
    field_ = std::move(field);
    return true;
  }
  bool parse_error(std::size_t, const std::string&, const json::exception&) override { return false; }

 private:
  // Puts a value where the text has come to: the result itself, the end of the innermost open
  // list, or the last named field of the innermost open record. A field named twice keeps its
  // later value. Answering false stops the parser, which happens when the 65th list or record is
  // opened within the others.
  bool Put(Value value, bool open = false) {
    Value* place = &result;
    if (!open_.empty()) {
      Value& holder = *open_.back();
      place = holder.IsList() ? &holder.MakeList().emplace_back() : &holder[field_];
    }
    *place = std::move(value);
    // The pointer stays good because a list gets no further items while something inside it is
    // open; its next item comes only after Close.
    if (open) open_.push_back(place);
    return open_.size() <= deepest;
  }
  bool Close() {
    open_.pop_back();
    return true;
  }

  std::vector<Value*> open_;
  // One name is enough for all depths: Put uses it up before a nested record can bring its own.
  std::string field_;
};

json Written(const Value& value, std::size_t depth) {
  // The outermost value has depth 0, so depths 0 to 63 are written, the same 64 levels that Reader
  // takes.
  if (depth == deepest && (value.IsRecord() || value.IsList())) return nullptr;
  if (value.IsRecord()) {
    json fields = json::object();
    for (const auto& [name, field] : value.Fields()) fields[name] = Written(field, depth + 1);
    return fields;
  }
  if (value.IsList()) {
    json items = json::array();
    for (const Value& item : value.Items()) items.push_back(Written(item, depth + 1));
    return items;
  }
  if (value.IsFlag()) return value.Flag();
  if (value.IsText()) return value.Text();
  if (!value.IsNumber()) return nullptr;
  const double number = value.Number();
  // Whole numbers are written without a point, 3.0 as 3. The size is tested as well, since a
  // double beyond the range of the integer must not be cast. Endless numbers fail the test and go
  // on as doubles, which the library prints as null.
  if (std::abs(number) < largest_exact && number == std::floor(number))
    return static_cast<std::int64_t>(number);
  return number;
}

}  // namespace

bool Value::Flag(bool fallback) const {
  const bool* flag = std::get_if<bool>(&data_);
  return flag ? *flag : fallback;
}

double Value::Number(double fallback) const {
  const double* number = std::get_if<double>(&data_);
  return number ? *number : fallback;
}

int Value::Whole(int lowest, int highest, int fallback) const {
  const double* number = std::get_if<double>(&data_);
  // The range is asked for in the positive and then negated, so that a NaN, for which each
  // comparison is false, gets the fallback too. A 2.5 is refused, not rounded. Only after this is
  // the cast below within range.
  if (!number || !(*number >= lowest && *number <= highest) || *number != std::floor(*number))
    return fallback;
  return static_cast<int>(*number);
}

std::string Value::Text(std::string_view fallback) const {
  const std::string* text = std::get_if<std::string>(&data_);
  return text ? *text : std::string(fallback);
}

const Value::List& Value::Items() const {
  static const List none;
  const List* list = std::get_if<List>(&data_);
  return list ? *list : none;
}

const Value::Record& Value::Fields() const {
  static const Record none;
  const Record* record = std::get_if<Record>(&data_);
  return record ? *record : none;
}

const Value& Value::operator[](std::string_view field) const {
  // A lasting empty value, so the reference stays good and lookups can be chained: a field of a
  // missing field is nothing as well.
  static const Value nothing;
  const Record& fields = Fields();
  const auto found = fields.find(field);
  return found == fields.end() ? nothing : found->second;
}

Value& Value::operator[](std::string_view field) {
  Record& fields = MakeRecord();
  const auto found = fields.find(field);
  // The text of the name is copied only for a new field; the map can search by a view. Adding
  // fields later does not move this one.
  return found == fields.end() ? fields[std::string(field)] : found->second;
}

Value::List& Value::MakeList() {
  if (!IsList()) data_ = List();
  return std::get<List>(data_);
}

Value::Record& Value::MakeRecord() {
  if (!IsRecord()) data_ = Record();
  return std::get<Record>(data_);
}

void Value::Erase(std::string_view field) {
  if (!IsRecord()) return;
  Record& fields = std::get<Record>(data_);
  if (const auto found = fields.find(field); found != fields.end()) fields.erase(found);
}

std::string ToJson(const Value& value, int indent) {
  // Bytes that are not valid UTF-8 are replaced, as the library would otherwise throw.
  return Written(value, 0).dump(indent, ' ', false, json::error_handler_t::replace);
}

std::optional<Value> FromJson(std::string_view text) {
  Reader reader;
  if (!json::sax_parse(text, &reader)) return {};
  return std::move(reader.result);
}

}  // namespace wendlecott
