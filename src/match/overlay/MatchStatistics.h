// A table that compares both teams' statistics in a match
#pragma once

#include "host/Labels.h"
#include "host/TerminalOnlyText.h"
#include "match/overlay/TeamsView.h"

namespace club::match {

struct StatisticsRow : View {
  StatisticsRow(const char* titleText, const MatchInfoModel& info) : title(this, titleText) {
    leftLabel->set(sideLabel(info, true));
    rightLabel->set(sideLabel(info, false));
  }
  Ui<TerminalLabel> title;
  Ui<TerminalOnlyText> leftLabel{this, "leftLabel"}, rightLabel{this, "rightLabel"};
  Ui<Text> left{this, "left"}, right{this, "right"};
};

class MatchStatistics : public View {
 public:
  explicit MatchStatistics(const MatchInfoModel& info);
  void initView(const Value& playerStats, const Value& opponentStats);

  Ui<TeamsView> teams;
  Ui<Text> scoreText{this, "scoreText"};
  Ui<TerminalLabel> penaltiesLabel{this, "(goals/penalties)"};

 private:
  std::vector<std::shared_ptr<StatisticsRow>> rows_;
};

}  // namespace club::match
