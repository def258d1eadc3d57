#include "game/account/Records.h"

#include <algorithm>

namespace club {

Value recordsById(const char* idField, const Value& records) {
  const Value map = Value::recordWithCapacity(records.size());
  for (const Value& record : records.items())
    if (const std::string key = record[idField].text(); !key.empty()) map.set(key, record);
  for (const auto& [key, record] : records.entries()) {
    if (!record.isRecord()) continue;
    if (!record.has(idField)) record.set(idField, key);
    map.set(record[idField].text(), record);
  }
  return map;
}

Value toList(const Value& map) {
  if (map.isList() && std::ranges::all_of(map.elements(), &Value::isRecord)) return map;
  const Value list = Value::list();
  const auto add = [&list](const Value& record) {
    if (record.isRecord()) list.push(record);
  };
  for (const Value& record : map.items()) add(record);
  for (const auto& [key, record] : map.entries()) add(record);
  return list;
}

Value toList(const Value& map, const char* keyField) {
  for (const auto& [name, record] : map.entries())
    if (record.isRecord()) record.set(keyField, name);
  return toList(map);
}

void replaceContent(const Value& record, const Value& content) {
  if (record.isSameObject(content)) return;
  record.clear();
  for (const auto& [key, value] : content.entries()) record.set(key, value);
}

void replaceContent(const StoreKey& key, const Value& content) {
  if (const Value held = key.get(); held.isRecord())
    replaceContent(held, content);
  else
    key.set(content);
}

}  // namespace club
