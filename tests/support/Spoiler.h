// Replies as no server should send them: with strange values in the place of others.
#pragma once

#include <iterator>

#include "libs/Random.h"
#include "libs/Value.h"

namespace club {

class Spoiler {
 public:
  explicit Spoiler(size_t oneOf = 8) : oneOf_(oneOf) {}  // so many values, one is changed

  Value changed(const Value& value) {
    const Value strange[] = {
        {},         true, false, -1, 1e300, "", "x", Value::list(), Value::record(), Value::list({{}, "x"}),
        {{"id", 1}}};
    if (oneIn(oneOf_)) return strange[upTo(std::size(strange))];
    if (value.isList()) {
      const Value list = Value::list();
      for (const Value& item : value.items()) list.push(changed(item));
      return list;
    }
    if (!value.isRecord()) return value;
    const Value record = Value::record();
    for (const auto& [key, each] : value.entries()) record.set(key, changed(each));
    return record;
  }

  size_t upTo(size_t end) { return static_cast<size_t>(chance_.real() * static_cast<double>(end)); }
  bool oneIn(size_t many) { return upTo(many) == 0; }

 private:
  size_t oneOf_;
  Random chance_{1};
};

}  // namespace club
