// Compares and sorts values.
#pragma once

#include <functional>
#include <vector>

#include "libs/Value.h"

namespace club {

// Returns a negative number if `a` comes first, 0 if the values are equal, and a positive number if `b` comes
// first. Absent values come first. Returns NaN if there is no clear order, for example between a text and a
// number.
double compare(const Value& a, const Value& b);
// Compares element by element. A list comes before longer lists that begin with the same elements.
double compareArray(const Value& a, const Value& b);

// Combines several comparisons. Each comparison is used only if all earlier ones find no difference.
using Compare = std::function<double(const Value&, const Value&)>;
struct SortKey {
  Compare compare;
  bool reversed = false;
};
Compare concatCompareFunc(std::vector<SortKey> criteria);

// Returns a projection for sorting by a numeric field: `std::ranges::sort(mails, std::greater(), by("c_t"))`
inline auto by(const char* field) {
  return [field](const Value& record) { return record[field].num(); };
}

// Returns the values of a list, or the values of a record with numeric keys in the order of the keys. Servers
// may send either form.
std::vector<Value> sortedByKey(const Value& list);
Value numbered(const Value& list, size_t number);  // the value with this number, counted from 1

}  // namespace club
