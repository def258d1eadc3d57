// The time left on an offer. On the last day, the badge is hidden whenever whole hours are left, such as "3h
// 0m".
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
