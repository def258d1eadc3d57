#include "libs/Json.h"

#include <rapidjson/error/en.h>
#include <rapidjson/memorystream.h>
#include <rapidjson/prettywriter.h>
#include <rapidjson/reader.h>
#include <rapidjson/stringbuffer.h>
#include <rapidjson/writer.h>

#include <cmath>

namespace club {
namespace {

// Gets the parts as the text is read, and makes a list or record when its end shows how long it is.
class Builder {
 public:
  explicit Builder(size_t deepest) : deepest_(deepest) { parts_.reserve(256); }
  Value result() { return parts_.empty() ? Value() : std::move(parts_.front()); }
  bool tooDeep() const { return depth_ > deepest_; }

  bool Null() { return add({}); }
  bool Bool(bool flag) { return add(flag); }
  bool Int(int number) { return add(number); }
  bool Uint(unsigned number) { return add(number); }
  bool Int64(int64_t number) { return add(number); }
  bool Uint64(uint64_t number) { return add(number); }
  bool Double(double number) { return add(number); }
  bool RawNumber(const char*, rapidjson::SizeType, bool) { return false; }
  bool String(const char* text, rapidjson::SizeType length, bool) {
    return add(std::string_view(text, length));
  }
  bool Key(const char* text, rapidjson::SizeType length, bool) { return add(std::string_view(text, length)); }
  bool StartArray() { return ++depth_ <= deepest_; }
  bool StartObject() { return ++depth_ <= deepest_; }

  bool EndArray(rapidjson::SizeType count) {
    const auto first = parts_.end() - count;
    std::vector<Value> items(std::make_move_iterator(first), std::make_move_iterator(parts_.end()));
    return end(count, Value::list(std::move(items)));
  }

  bool EndObject(rapidjson::SizeType count) {
    std::vector<Value::Entry> entries;
    entries.reserve(count);
    for (auto part = parts_.end() - 2 * static_cast<std::ptrdiff_t>(count); part != parts_.end(); part += 2)
      entries.emplace_back(std::move(part[0]), std::move(part[1]));
    return end(2 * count, Value::record(std::move(entries)));
  }

 private:
  std::vector<Value> parts_;
  size_t depth_ = 0, deepest_;

  bool add(Value part) {
    parts_.push_back(std::move(part));
    return true;
  }

  bool end(size_t parts, Value made) {
    --depth_;
    parts_.resize(parts_.size() - parts);
    return add(std::move(made));
  }
};

template <class Writer>
void write(Writer& to, const Value& value, size_t depth) {
  if (depth > JsonLimits{}.depth) throw ValueError("too deep for JSON: does the value hold itself?");
  switch (value.kind()) {
    case Value::Kind::Flag: to.Bool(value.truth()); break;
    case Value::Kind::Text:
      to.String(value.view().data(), static_cast<rapidjson::SizeType>(value.view().size()));
      break;
    case Value::Kind::Number: {
      const double number = value.num();
      if (!std::isfinite(number))
        to.Null();
      else if (std::fabs(number) < 1e15 && number == std::trunc(number))
        to.Int64(static_cast<int64_t>(number));
      else
        to.Double(number);
      break;
    }
    case Value::Kind::List:
      to.StartArray();
      for (const Value& item : value.items()) write(to, item, depth + 1);
      to.EndArray();
      break;
    case Value::Kind::Record:
      to.StartObject();
      for (const auto& [key, entry] : value.entries()) {
        const std::string name = key.text();
        to.Key(name.data(), static_cast<rapidjson::SizeType>(name.size()));
        write(to, entry, depth + 1);
      }
      to.EndObject();
      break;
    default: to.Null();
  }
}

}  // namespace

Value readJson(std::string_view text, std::string* error, JsonLimits limits) {
  const auto refuse = [&](std::string why) {
    if (error) *error = std::move(why);
    return Value();
  };
  if (error) error->clear();
  if (text.size() > limits.bytes) return refuse("longer than " + std::to_string(limits.bytes) + " bytes");

  Builder builder(limits.depth);
  rapidjson::Reader reader;
  rapidjson::MemoryStream stream(text.data(), text.size());
  constexpr unsigned strict = rapidjson::kParseFullPrecisionFlag | rapidjson::kParseValidateEncodingFlag;
  const auto result = reader.Parse<strict>(stream, builder);
  if (result) return builder.result();
  const std::string why = builder.tooDeep() ? "nested deeper than " + std::to_string(limits.depth)
                                            : rapidjson::GetParseError_En(result.Code());
  return refuse(why + " at byte " + std::to_string(result.Offset()));
}

std::string writeJson(const Value& value) {
  rapidjson::StringBuffer text;
  rapidjson::Writer writer(text);
  write(writer, value, 0);
  return {text.GetString(), text.GetSize()};
}

std::string writeJsonPretty(const Value& value) {
  rapidjson::StringBuffer text;
  rapidjson::PrettyWriter writer(text);
  writer.SetIndent(' ', 2);
  write(writer, value, 0);
  return {text.GetString(), text.GetSize()};
}

}  // namespace club
