#include "libs/Json.h"

#include <simdjson.h>

#include <algorithm>
#include <charconv>
#include <cmath>

#include "libs/Number.h"
#include "libs/Text.h"

namespace club {
namespace {

// Integers beyond the precision of `double` are ids, so they become strings.
template <class Whole>
Value exactValue(Whole number) {
  const auto rounded = static_cast<double>(number);
  return std::fabs(rounded) < maxExactInteger ? Value(rounded) : Value(std::to_string(number));
}

class Reader {
 public:
  explicit Reader(size_t values) : remainingCount_(values) {}
  bool hasTooManyValues = false;

  Value read(const simdjson::dom::element& element) {
    using enum simdjson::dom::element_type;
    switch (element.type()) {
      case ARRAY: {
        const simdjson::dom::array array = element.get_array().value_unsafe();
        if (!reserve(array.size())) return {};
        std::vector<Value> items;
        items.reserve(array.size());
        for (const auto& item : array) items.push_back(read(item));
        return Value::list(std::move(items));
      }
      case OBJECT: {
        const simdjson::dom::object object = element.get_object().value_unsafe();
        if (!reserve(object.size())) return {};
        const Value record = Value::recordWithCapacity(object.size());
        for (const auto& field : object) record.set(field.key, read(field.value));
        return record;
      }
      case STRING: return element.get_string().value_unsafe();
      case BOOL: return element.get_bool().value_unsafe();
      case NULL_VALUE: return {};
      case INT64: return exactValue(element.get_int64().value_unsafe());
      case UINT64: return exactValue(element.get_uint64().value_unsafe());
      default: return element.get_double().value_unsafe();
    }
  }

 private:
  size_t remainingCount_;

  bool reserve(size_t values) {
    hasTooManyValues |= values > remainingCount_;
    if (!hasTooManyValues) remainingCount_ -= values;
    return !hasTooManyValues;
  }
};

// The fast parser doesn't say where an error is. To find it, this function parses the text again and throws
// at the error.
void parseAll(simdjson::ondemand::value value, size_t depth) {
  if (depth == 0) return;
  switch (value.type()) {
    case simdjson::ondemand::json_type::array:
      for (auto item : value.get_array()) parseAll(item.value(), depth - 1);
      break;
    case simdjson::ondemand::json_type::object:
      for (auto field : value.get_object()) {
        (void)field.unescaped_key().value();
        parseAll(field.value().value(), depth - 1);
      }
      break;
    case simdjson::ondemand::json_type::string: (void)value.get_string().value(); break;
    case simdjson::ondemand::json_type::number: (void)value.get_double().value(); break;
    case simdjson::ondemand::json_type::boolean: (void)value.get_bool().value(); break;
    case simdjson::ondemand::json_type::null: (void)value.is_null(); break;
  }
}

std::string lineOfFirstError(std::string_view text, size_t depth) {
  const simdjson::padded_string padded(text);
  simdjson::ondemand::parser parser;
  simdjson::ondemand::document document;
  if (parser.iterate(padded).get(document)) return "";
  try {
    parseAll(document.get_value().value(), depth);
  } catch (const simdjson::simdjson_error&) {
    const char* errorPosition = nullptr;
    if (document.current_location().get(errorPosition)) return "";
    return " near line " + std::to_string(1 + std::count(padded.data(), errorPosition, '\n'));
  }
  return "";
}

constexpr size_t maxDepth = JsonLimits{}.depth;

class Writer {
 public:
  std::string text;

  void write(const Value& value, size_t depth = 0) {
    if (depth >= maxDepth) throw ValueError("too deep for JSON: does the value hold itself?");
    switch (value.kind()) {
      case Value::Kind::Flag: text += value.isTruthy() ? "true" : "false"; break;
      case Value::Kind::Number: number(value.num()); break;
      case Value::Kind::Text: writeText(value.view()); break;
      case Value::Kind::List:
        writeGroup('[', ']', value.elements(), [&](const Value& item) { write(item, depth + 1); });
        break;
      case Value::Kind::Record:
        writeGroup('{', '}', value.entriesView(), [&](const Value::Entry& entry) {
          writeText(entry.key.isText() ? entry.key.view() : entry.key.text());
          text += ':';
          write(entry.value, depth + 1);
        });
        break;
      default: text += "null";
    }
  }

 private:
  template <class Elements, class Each>
  void writeGroup(char open, char close, const Elements& elements, Each each) {
    text += open;
    for (bool first = true; const auto& element : elements) {
      if (!std::exchange(first, false)) text += ',';
      each(element);
    }
    text += close;
  }

  void number(double number) {
    char digits[32];
    if (!std::isfinite(number)) {
      text += "null";
    } else if (std::fabs(number) < maxExactInteger && number == std::trunc(number)) {
      text.append(digits, std::to_chars(digits, std::end(digits), static_cast<long long>(number)).ptr);
    } else {
      text.append(digits, std::to_chars(digits, std::end(digits), number).ptr);
    }
  }

  void writeText(std::string_view plain) {
    text += '"';
    size_t copiedUntil = 0;
    for (size_t position = 0; position < plain.size(); ++position) {
      const char c = plain[position];
      if (static_cast<unsigned char>(c) >= 0x20 && c != '"' && c != '\\') continue;
      text.append(plain, copiedUntil, position - copiedUntil);
      text += c == '"' || c == '\\' ? std::string{'\\', c} : c == '\n' ? "\\n" : format("\\u%04x", c);
      copiedUntil = position + 1;
    }
    text.append(plain, copiedUntil).append(1, '"');
  }
};

// Replaces damaged UTF-8 characters, and drops bytes that never begin one.
std::string withoutInvalidCharacters(std::string_view text) {
  const auto byte = [text](size_t position) { return static_cast<unsigned char>(text[position]); };
  std::string result;
  result.reserve(text.size());
  for (size_t position = 0, end = 0; position < text.size(); position = end) {
    for (end = position + 1; end < text.size() && byte(end) >= 128 && byte(end) < 192;) ++end;
    const std::string_view character = text.substr(position, end - position);
    if (byte(position) < 128)
      result += text[position];
    else if (byte(position) >= 194 && byte(position) <= 244)
      result += simdjson::validate_utf8(character) ? character : "\uFFFD";
  }
  return result;
}

// An emoji may be escaped as a pair, such as \ud83d\ude00. Replaces half a pair, because the parser would
// reject the whole text.
std::string withWholeEscapes(std::string_view text) {
  const auto unit = [&](size_t position) {
    unsigned value = 0;
    const std::string_view escape = text.substr(std::min(position, text.size()), 6);
    if (escape.size() == 6 && escape.starts_with("\\u"))
      std::from_chars(escape.data() + 2, escape.data() + 6, value, 16);
    return value;
  };
  std::string result;
  for (size_t position = 0; position < text.size();) {
    size_t length = text[position] == '\\' ? 2 : 1;
    const unsigned first = unit(position) >> 10, second = unit(position + 6) >> 10;
    const bool isPair = first == 0xD800 >> 10 && second == 0xDC00 >> 10;
    const bool isHalf = !isPair && (first == 0xD800 >> 10 || first == 0xDC00 >> 10);
    if (isPair) length = 12;
    if (isHalf) length = 6;
    result += isHalf ? "\uFFFD" : text.substr(position, length);
    position += length;
  }
  return result;
}

}  // namespace

Value parseJson(std::string_view text, std::string* error, JsonLimits limits) {
  if (error) error->clear();
  simdjson::dom::parser parser(limits.bytes);
  simdjson::dom::element root;
  simdjson::error_code problem =
      text.size() > limits.bytes ? simdjson::CAPACITY : parser.allocate(text.size(), limits.depth);
  if (!problem) problem = parser.parse(text.data(), text.size()).get(root);
  if (!problem) {
    Reader reader(limits.values);
    Value value = reader.read(root);
    if (!reader.hasTooManyValues) return value;
    problem = simdjson::CAPACITY;
  }
  if (error)
    *error = simdjson::error_message(problem) +
             (problem == simdjson::CAPACITY ? "" : lineOfFirstError(text, limits.depth));
  return {};
}

std::string repairJsonCharacters(std::string_view text) {
  return withWholeEscapes(withoutInvalidCharacters(text));
}

std::string toJson(const Value& value) {
  Writer writer;
  writer.write(value);
  // A single invalid character would make the whole JSON unreadable.
  return simdjson::validate_utf8(writer.text) ? std::move(writer.text)
                                              : withoutInvalidCharacters(writer.text);
}

}  // namespace club
