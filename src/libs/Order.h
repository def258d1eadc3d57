// Which of two values comes first.
#pragma once

#include <functional>
#include <vector>

#include "libs/Value.h"

namespace club {

// Below 0, 0 or above 0; not a number where there is no order: values of different kinds, two different
// objects, or records of which one is the smaller in this entry and the greater in that.
double compare(const Value& a, const Value& b);
double compareArray(const Value& a, const Value& b);  // element by element, the shorter list first

// Several comparisons as one: the first that tells two values apart decides.
using Compare = std::function<double(const Value&, const Value&)>;
struct SortKey {
  Compare compare;
  bool reversed = false;
};
Compare concatCompareFunc(std::vector<SortKey> criteria);

// A number by which records are sorted: `std::ranges::sort(mails, std::greater(), by("c_t"))`
inline auto by(const char* field) {
  return [field](const Value& record) { return record[field].num(); };
}

// The values of a list, or of a record whose keys are numbers, by these: a server may tell one as the other.
std::vector<Value> sortedByKey(const Value& list);
Value numbered(const Value& list, size_t number);  // one of them, from 1

}  // namespace club
