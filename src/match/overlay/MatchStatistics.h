// Both teams with the score and their statistics, at half-time and after the match.
#pragma once

#include "match/overlay/BothTeams.h"

namespace club::match {

struct StatisticsRow : View {
  Ui<Text> left{this, "left"}, right{this, "right"};
};

class MatchStatistics : public View {
 public:
  explicit MatchStatistics(const MatchInfoModel& info);
  void initView(const Value& own, const Value& other);  // `stats` of the teams; absent if there is no result

  Ui<BothTeams> teams;
  Ui<Text> scoreText{this, "scoreText"};

 private:
  std::vector<std::shared_ptr<StatisticsRow>> rows_;
};

}  // namespace club::match
