// Reads JSON and checks each field. Error messages name the field, as in "player.formation: must be a number
// from 1 to 46".
#pragma once

#include <map>
#include <stdexcept>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

namespace emulator {

struct InvalidInput : std::runtime_error {
  using std::runtime_error::runtime_error;
};

struct JsonValue {
  using List = std::vector<JsonValue>;
  using Record = std::map<std::string, JsonValue, std::less<>>;
  std::variant<std::monostate, bool, double, std::string, List, Record> content;
};

JsonValue parseJson(std::string_view text);  // throws InvalidInput

// Refers to a JSON value, which must outlive this object.
class JsonField {
 public:
  explicit JsonField(const JsonValue& value, std::string path = {})
      : value_(&value), path_(std::move(path)) {}

  // Null and empty strings count as missing.
  bool exists() const { return value_ && value_->content.index() != 0 && !is(""); }
  explicit operator bool() const { return exists(); }

  bool isRecord() const { return value_ && std::holds_alternative<JsonValue::Record>(value_->content); }
  bool is(std::string_view text) const;
  JsonField operator[](std::string_view key) const;
  JsonField either(std::string_view first, std::string_view second) const;
  std::vector<JsonField> items() const;                            // of a list
  std::vector<std::pair<std::string, JsonField>> entries() const;  // of a record

  double number(double min, double max) const;  // also accepts a string that contains a number
  int integer(int min, int max) const;
  bool boolean() const;  // also accepts 0 and 1
  const std::string& text() const;

  double number(double min, double max, double defaultValue) const {
    return exists() ? number(min, max) : defaultValue;
  }
  int integer(int min, int max, int defaultValue) const {
    return exists() ? integer(min, max) : defaultValue;
  }
  bool boolean(bool defaultValue) const { return exists() ? boolean() : defaultValue; }

  std::vector<JsonField> itemsOrEmpty() const { return exists() ? items() : std::vector<JsonField>{}; }
  std::vector<std::pair<std::string, JsonField>> entriesOrEmpty() const {
    return exists() ? entries() : std::vector<std::pair<std::string, JsonField>>{};
  }

  [[noreturn]] void refuse(std::string_view reason) const;

 private:
  JsonField() = default;
  template <class Type>
  const Type& as(std::string_view expected) const;
  template <class Other>
  bool isEmpty() const;

  const JsonValue* value_ = nullptr;
  std::string path_;
};

}  // namespace emulator
