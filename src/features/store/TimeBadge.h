// The remaining time of an offer in days, hours or minutes. With less than a day left, the badge is hidden at
// full hours, for instance at "3 hours 0 minutes".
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
