// Sorts records, and reads lists that some servers send as records.
#pragma once

#include <vector>

#include "libs/Value.h"

namespace club {

// For sorting by a numeric field: `std::ranges::sort(mails, std::greater(), numericField("c_t"))`
inline auto numericField(const char* field) {
  return [field](const Value& record) { return record[field].num(); };
}

// A record must have numbers as keys, such as "1".
std::vector<Value> valuesInKeyOrder(const Value& listOrRecord);
Value nthElement(const Value& listOrRecord, size_t number);  // `number` starts at 1

}  // namespace club
