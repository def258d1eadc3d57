#include "emulator/libs/Json.h"

#include <charconv>
#include <cmath>

namespace emulator {
namespace {

constexpr int maxDepth = 32;

class Reader {
 public:
  explicit Reader(std::string_view text) : text_(text) {}

  JsonValue document() {
    JsonValue value = read(0);
    skipSpace();
    if (position_ != text_.size()) fail("one value only");
    return value;
  }

 private:
  [[noreturn]] void fail(std::string_view expected) const {
    throw InvalidInput("not valid JSON: expected " + std::string(expected) + " at character " +
                       std::to_string(position_ + 1));
  }

  void skipSpace() {
    while (position_ < text_.size() &&
           std::string_view(" \t\r\n").find(text_[position_]) != std::string_view::npos)
      ++position_;
  }
  bool take(char c) {
    skipSpace();
    if (position_ == text_.size() || text_[position_] != c) return false;
    ++position_;
    return true;
  }
  void expect(char c) {
    if (!take(c)) fail(std::string{'\'', c, '\''});
  }
  bool takeWord(std::string_view word) {
    if (text_.substr(position_, word.size()) != word) return false;
    position_ += word.size();
    return true;
  }

  JsonValue read(int depth) {
    if (depth > maxDepth) fail("less nesting");
    if (take('{')) return {record(depth)};
    if (take('[')) return {list(depth)};
    if (take('"')) return {string()};
    if (takeWord("true")) return {true};
    if (takeWord("false")) return {false};
    if (takeWord("null")) return {};
    return {number()};
  }

  JsonValue::Record record(int depth) {
    JsonValue::Record fields;
    if (take('}')) return fields;
    do {
      expect('"');
      std::string key = string();
      expect(':');
      fields.insert_or_assign(std::move(key), read(depth + 1));
    } while (take(','));
    expect('}');
    return fields;
  }

  JsonValue::List list(int depth) {
    JsonValue::List items;
    if (take(']')) return items;
    do items.push_back(read(depth + 1));
    while (take(','));
    expect(']');
    return items;
  }

  double number() {
    double value = 0;
    const auto [end, error] = std::from_chars(text_.data() + position_, text_.data() + text_.size(), value);
    const bool isNumber = position_ < text_.size() &&
                          (text_[position_] == '-' || (text_[position_] >= '0' && text_[position_] <= '9'));
    if (error != std::errc() || !isNumber || !std::isfinite(value)) fail("a value");
    position_ = static_cast<std::size_t>(end - text_.data());
    return value;
  }

  std::string string() {
    std::string result;
    for (;;) {
      if (position_ == text_.size()) fail("the end of a text");
      const char c = text_[position_++];
      if (c == '"') return result;
      if (static_cast<unsigned char>(c) < 0x20) fail("no control character in a text");
      if (c == '\\') {
        escape(result);
      } else {
        result += c;
      }
    }
  }

  void escape(std::string& result) {
    constexpr std::string_view codes = "\"\\/bfnrt", characters = "\"\\/\b\f\n\r\t";
    const char code = position_ < text_.size() ? text_[position_++] : '\0';
    if (code == 'u') return appendUtf8(result, codePoint());
    const std::size_t index = codes.find(code);
    if (index == std::string_view::npos) fail("a known escape");
    result += characters[index];
  }

  unsigned hex4() {
    unsigned value = 0;
    const std::string_view digits = text_.substr(position_, 4);
    const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), value, 16);
    if (error != std::errc() || end != digits.data() + 4) fail("four hexadecimal digits");
    position_ += 4;
    return value;
  }

  unsigned codePoint() {
    const unsigned first = hex4();
    if (first < 0xd800 || first > 0xdfff) return first;
    if (first > 0xdbff || !takeWord("\\u")) fail("a whole surrogate pair");
    const unsigned second = hex4();
    if (second < 0xdc00 || second > 0xdfff) fail("a whole surrogate pair");
    return 0x10000 + ((first - 0xd800) << 10) + (second - 0xdc00);
  }

  static void appendUtf8(std::string& result, unsigned code) {
    const auto add = [&](unsigned byte) { result += static_cast<char>(byte); };
    if (code < 0x80) return add(code);
    if (code < 0x800) {
      add(0xc0 | code >> 6);
    } else {
      if (code < 0x10000) {
        add(0xe0 | code >> 12);
      } else {
        add(0xf0 | code >> 18);
        add(0x80 | (code >> 12 & 0x3f));
      }
      add(0x80 | (code >> 6 & 0x3f));
    }
    add(0x80 | (code & 0x3f));
  }

  std::string_view text_;
  std::size_t position_ = 0;
};

std::string shortest(double value) {
  char text[32];
  return {text, std::to_chars(text, text + sizeof text, value).ptr};
}

}  // namespace

JsonValue parseJson(std::string_view text) { return Reader(text).document(); }

void JsonField::refuse(std::string_view reason) const {
  throw InvalidInput((path_.empty() ? "the record" : path_) + ": " + std::string(reason));
}

template <class Type>
const Type& JsonField::as(std::string_view expected) const {
  if (!exists()) refuse("is missing");
  const Type* content = std::get_if<Type>(&value_->content);
  if (!content) refuse("must be " + std::string(expected));
  return *content;
}

bool JsonField::is(std::string_view text) const {
  const auto* content = value_ ? std::get_if<std::string>(&value_->content) : nullptr;
  return content && *content == text;
}

// Some servers send an empty list for an empty record, or the reverse.
template <class Other>
bool JsonField::isEmpty() const {
  const auto* collection = value_ ? std::get_if<Other>(&value_->content) : nullptr;
  return collection && collection->empty();
}

JsonField JsonField::operator[](std::string_view key) const {
  JsonField field;
  field.path_ = path_.empty() ? std::string(key) : path_ + '.' + std::string(key);
  if (isEmpty<JsonValue::List>()) return field;
  const auto& fields = as<JsonValue::Record>("a record");
  const auto found = fields.find(key);
  if (found != fields.end()) field.value_ = &found->second;
  return field;
}

JsonField JsonField::either(std::string_view first, std::string_view second) const {
  const JsonField field = (*this)[first];
  return field ? field : (*this)[second];
}

std::vector<JsonField> JsonField::items() const {
  std::vector<JsonField> result;
  if (isEmpty<JsonValue::Record>()) return result;
  for (const JsonValue& item : as<JsonValue::List>("a list")) {
    result.emplace_back(item, path_ + '[' + std::to_string(result.size()) + ']');
  }
  return result;
}

std::vector<std::pair<std::string, JsonField>> JsonField::entries() const {
  std::vector<std::pair<std::string, JsonField>> result;
  if (isEmpty<JsonValue::List>()) return result;
  for (const auto& [key, value] : as<JsonValue::Record>("a record")) {
    result.emplace_back(key, JsonField(value, path_.empty() ? key : path_ + '.' + key));
  }
  return result;
}

double JsonField::number(double min, double max) const {
  const std::string expected = "a number from " + shortest(min) + " to " + shortest(max);
  const auto* text = value_ ? std::get_if<std::string>(&value_->content) : nullptr;
  double value = 0;
  if (text) {
    const char* const last = text->data() + text->size();
    const auto [end, error] = std::from_chars(text->data(), last, value);
    if (error != std::errc() || end != last) refuse("must be " + expected);
  } else {
    value = as<double>(expected);
  }
  if (!(value >= min && value <= max)) refuse("must be " + expected);
  return value;
}

int JsonField::integer(int min, int max) const {
  const double value = number(min, max);
  if (value != std::floor(value)) refuse("must be a whole number");
  return static_cast<int>(value);
}

bool JsonField::boolean() const {
  const auto* flag = value_ ? std::get_if<bool>(&value_->content) : nullptr;
  return flag ? *flag : integer(0, 1) != 0;
}
const std::string& JsonField::text() const { return as<std::string>("a text"); }

}  // namespace emulator
