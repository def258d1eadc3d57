// Compares and sorts `Value` objects.
#pragma once

#include <functional>
#include <vector>

#include "libs/Value.h"

namespace club {

// Negative if `a` comes first, positive if `b` comes first, and NaN if they can't be compared.
double compare(const Value& a, const Value& b);
// Compares element by element, so [1, 2] comes before [1, 2, 3], and [1, 2, 3] before [1, 4].
double compareArray(const Value& a, const Value& b);

// For sorting by a numeric field: `std::ranges::sort(mails, std::greater(), numericField("c_t"))`
inline auto numericField(const char* field) {
  return [field](const Value& record) { return record[field].num(); };
}

// A record must have numbers as keys, such as "1".
std::vector<Value> valuesInKeyOrder(const Value& listOrRecord);
Value nthElement(const Value& listOrRecord, size_t number);  // `number` starts at 1

}  // namespace club
