// Compares and sorts values.
#pragma once

#include <functional>
#include <vector>

#include "libs/Value.h"

namespace club {

// Returns a negative number if `a` comes first, a positive one if `b` does, and NaN if the order is unclear,
// for example between a string and a number. Absent values come first.
double compare(const Value& a, const Value& b);
// Compares element by element. If one list begins with the other, the shorter list comes first.
double compareArray(const Value& a, const Value& b);

// `concatCompareFunc` uses each comparison only if the earlier ones find no difference.
using Compare = std::function<double(const Value&, const Value&)>;
struct SortKey {
  Compare compare;
  bool reversed = false;
};
Compare concatCompareFunc(std::vector<SortKey> criteria);

// For sorting by a numeric field: `std::ranges::sort(mails, std::greater(), by("c_t"))`
inline auto by(const char* field) {
  return [field](const Value& record) { return record[field].num(); };
}

// Returns the values in the order of their numeric keys. Servers may send a list or a record.
std::vector<Value> sortedByKey(const Value& list);
Value numbered(const Value& list, size_t number);  // counted from 1

}  // namespace club
