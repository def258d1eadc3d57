#include "libs/Order.h"

#include <algorithm>
#include <cmath>

namespace club {
namespace {

constexpr double unordered = NAN;

bool isTable(const Value& value) { return value.isList() || value.isRecord(); }

double compareScalars(const Value& a, const Value& b) {
  if (a.isAbsent() || b.isAbsent()) return b.isAbsent() - a.isAbsent();
  if (a.kind() != b.kind()) return unordered;
  if (a.isNumber()) return a.num() - b.num();
  if (a.isText()) return a.view() < b.view() ? -1 : a.view() > b.view();
  return a == b ? 0 : unordered;
}

}  // namespace

double compare(const Value& a, const Value& b) {
  if (!isTable(a) || !isTable(b) || a.kind() != b.kind()) return compareScalars(a, b);
  double result = 0;
  const auto addDifference = [&](double entry) {
    if (std::isnan(entry) || entry * result < 0) {
      result = unordered;
      return false;
    }
    if (entry != 0) result = entry;
    return true;
  };
  for (size_t i = 0; a.isList() && i < std::max(a.size(), b.size()); ++i)
    if (!addDifference(compare(a[i], b[i]))) return result;
  for (const auto& [key, value] : a.entries())
    if (!addDifference(compare(value, b[key]))) return result;
  for (const auto& [key, value] : b.entries())
    if (!a.has(key) && !addDifference(compare({}, value))) return result;
  return result;
}

double compareArray(const Value& a, const Value& b) {
  if (!a.isList() || !b.isList()) return compareScalars(a, b);
  for (size_t i = 0; i < a.size(); ++i)
    if (const double result = compareArray(a[i], b[i]); result != 0) return result;
  return b.size() > a.size() ? -1 : 0;
}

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
