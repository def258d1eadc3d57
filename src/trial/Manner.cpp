#include "trial/Manner.h"

#include <cstdlib>
#include <stdexcept>
#include <string>

namespace club {
namespace {

bool isEmpty(const Value& value) {
  if (value.isList() || value.isRecord()) return value.size() == 0;
  return value.absent() || (value.isText() && value.view().empty());
}

Manner chosen() {
  const char* const name = std::getenv("ANSWERS");
  if (!name) return Manner::Least;
  if (std::string_view(name) == "texts") return Manner::Texts;
  if (std::string_view(name) == "lists") return Manner::Lists;
  throw std::runtime_error(std::string("ANSWERS is texts or lists, not ") + name);
}

}  // namespace

Manner mannerOfAnswers() {
  static const Manner manner = chosen();
  return manner;
}

Value said(const Value& value, Manner manner) {
  if (value.isNumber() && manner == Manner::Texts) return value.text();
  if (value.kind() == Value::Kind::Flag && manner == Manner::Texts) return value.truth() ? "1" : "0";
  if (value.isList()) {
    const Value list = Value::list();
    for (const Value& item : value.elements()) list.push(said(item, manner));  // each keeps its place
    return list;
  }
  if (!value.isRecord()) return value;
  if (value.size() == 0 && manner == Manner::Lists) return Value::list();
  const Value record = Value::recordFor(value.size());
  for (const auto& [key, each] : value.entriesInPlace())
    if (const Value words = said(each, manner); manner == Manner::Lists || !isEmpty(words))
      record.set(key, words);
  return record;
}

}  // namespace club
