// A value of free form: nothing, a flag, a number, a text, a list or a record. Profiles, settings and
// puzzle states are made of it; its file form is JSON.
#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <variant>
#include <vector>

namespace wendlecott {

class Value {
 public:
  using List = std::vector<Value>;
  using Record = std::map<std::string, Value, std::less<>>;

  Value() = default;
  Value(bool flag) : data_(flag) {}
  template <typename T>
  requires(std::is_arithmetic_v<T> && !std::is_same_v<T, bool>) Value(T number)
      : data_(static_cast<double>(number)) {}
  Value(const char* text) : data_(std::string(text)) {}
  Value(std::string_view text) : data_(std::string(text)) {}
  Value(std::string text) : data_(std::move(text)) {}
  Value(List list) : data_(std::move(list)) {}
  Value(Record record) : data_(std::move(record)) {}

  bool IsNothing() const { return std::holds_alternative<std::monostate>(data_); }
  bool IsFlag() const { return std::holds_alternative<bool>(data_); }
  bool IsNumber() const { return std::holds_alternative<double>(data_); }
  bool IsText() const { return std::holds_alternative<std::string>(data_); }
  bool IsRecord() const { return std::holds_alternative<Record>(data_); }
  bool IsList() const { return std::holds_alternative<List>(data_); }

  // What is stored, or the fallback when it is of another kind.
  bool Flag(bool fallback = false) const;
  double Number(double fallback = 0) const;
  // A whole number within the bounds, or the fallback.
  int Whole(int lowest, int highest, int fallback) const;
  std::string Text(std::string_view fallback = "") const;
  // Empty when it is of another kind.
  const List& Items() const;
  const Record& Fields() const;

  // Reading a field that is not there gives nothing.
  const Value& operator[](std::string_view field) const;
  // Writing makes the field, and a record or list of a value that was something else.
  Value& operator[](std::string_view field);
  List& MakeList();
  Record& MakeRecord();
  void Erase(std::string_view field);

  friend bool operator==(const Value&, const Value&) = default;

 private:
  std::variant<std::monostate, bool, double, std::string, List, Record> data_;
};

// Fields stand in alphabetical order, so equal values give equal texts. With an indent each stands in a line
// of its own. What JSON can't hold (an endless number, a value nested too deeply) is written as nothing.
std::string ToJson(const Value& value, int indent = -1);
// Nothing when the text is not whole, valid JSON, or nested more than 64 deep.
std::optional<Value> FromJson(std::string_view text);

}  // namespace wendlecott
