#include "trial/ReplyFormat.h"

#include <cstdlib>
#include <stdexcept>
#include <string>

namespace club {
namespace {

bool isEmpty(const Value& value) {
  if (value.isList() || value.isRecord()) return value.size() == 0;
  return value.isAbsent() || (value.isText() && value.view().empty());
}

ReplyFormat selectedFormat() {
  const char* const name = std::getenv("ANSWERS");
  if (!name) return ReplyFormat::Least;
  if (std::string_view(name) == "texts") return ReplyFormat::Texts;
  if (std::string_view(name) == "lists") return ReplyFormat::Lists;
  throw std::runtime_error(std::string("ANSWERS is texts or lists, not ") + name);
}

}  // namespace

ReplyFormat replyFormat() {
  static const ReplyFormat format = selectedFormat();
  return format;
}

Value formatted(const Value& value, ReplyFormat format) {
  if (value.isNumber() && format == ReplyFormat::Texts) return value.text();
  if (value.kind() == Value::Kind::Flag && format == ReplyFormat::Texts) return value.isTruthy() ? "1" : "0";
  if (value.isList()) {
    const Value list = Value::list();
    for (const Value& item : value.elements())
      list.push(formatted(item, format));  // keeps empty elements, so that indexes stay the same
    return list;
  }
  if (!value.isRecord()) return value;
  if (value.size() == 0 && format == ReplyFormat::Lists) return Value::list();
  const Value record = Value::recordWithCapacity(value.size());
  for (const auto& [key, each] : value.entriesView())
    if (const Value formattedValue = formatted(each, format);
        format == ReplyFormat::Lists || !isEmpty(formattedValue))
      record.set(key, formattedValue);
  return record;
}

}  // namespace club
