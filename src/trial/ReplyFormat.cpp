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

ReplyFormat chosen() {
  const char* const name = std::getenv("ANSWERS");
  if (!name) return ReplyFormat::Least;
  if (std::string_view(name) == "texts") return ReplyFormat::Texts;
  if (std::string_view(name) == "lists") return ReplyFormat::Lists;
  throw std::runtime_error(std::string("ANSWERS is texts or lists, not ") + name);
}

}  // namespace

ReplyFormat replyFormat() {
  static const ReplyFormat manner = chosen();
  return manner;
}

Value said(const Value& value, ReplyFormat manner) {
  if (value.isNumber() && manner == ReplyFormat::Texts) return value.text();
  if (value.kind() == Value::Kind::Flag && manner == ReplyFormat::Texts) return value.isTrue() ? "1" : "0";
  if (value.isList()) {
    const Value list = Value::list();
    for (const Value& item : value.elements()) list.push(said(item, manner));  // keeps each element's index
    return list;
  }
  if (!value.isRecord()) return value;
  if (value.size() == 0 && manner == ReplyFormat::Lists) return Value::list();
  const Value record = Value::recordFor(value.size());
  for (const auto& [key, each] : value.entriesInPlace())
    if (const Value words = said(each, manner); manner == ReplyFormat::Lists || !isEmpty(words))
      record.set(key, words);
  return record;
}

}  // namespace club
