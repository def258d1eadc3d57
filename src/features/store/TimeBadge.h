// The time left on an offer. It's hidden while it would read "3h 0m left" or similar.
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
