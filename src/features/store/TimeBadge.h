// A badge that shows how much time is left for an offer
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
