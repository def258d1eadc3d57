#include "libs/Order.h"

#include <algorithm>

namespace club {

std::vector<Value> valuesInKeyOrder(const Value& listOrRecord) {
  if (listOrRecord.isList()) return listOrRecord.elements();
  std::vector<Value::Entry> entries;
  for (const auto& entry : listOrRecord.entries()) entries.push_back(entry);
  std::ranges::stable_sort(entries, {}, [](const Value::Entry& entry) { return entry.key.num(); });
  std::vector<Value> values;
  for (const auto& [key, value] : entries) values.push_back(value);
  return values;
}

Value nthElement(const Value& listOrRecord, size_t number) {
  return listOrRecord.isList() ? listOrRecord[number - 1] : listOrRecord[std::to_string(number)];
}

}  // namespace club
