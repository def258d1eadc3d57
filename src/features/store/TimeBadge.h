// The time left on an offer. On the last day, it's hidden while a whole number of hours is left.
#pragma once

#include <string>

#include "tessel/View.h"

namespace club::store {

class TimeBadge : public View {
 public:
  explicit TimeBadge(const char* textKeyPrefix) : textKeyPrefix_(textKeyPrefix) {}
  void initView(const Value& end);

 private:
  std::string textKeyPrefix_;
  Ui<Text> timeLimitText{this, "timeLimitText"};
};

}  // namespace club::store
