#include "match/overlay/MatchStatistics.h"

#include "host/Labels.h"
#include "tessel/control/addPart.h"

namespace club::match {
namespace {

struct Statistic {
  const char *name, *title, *value;
  const char* inBrackets = nullptr;
  const char* unit = "";
};
constexpr Statistic statistics[] = {{"shootDataView", "Shots [on goal]", "shootTimes", "shootOnGoalTimes"},
                                    {"stealDataView", "Tackles", "stealTimes"},
                                    {"interceptDataView", "Interceptions", "interceptTimes"},
                                    {"foulDataView", "Fouls [offside]", "foulTimes", "offsideTimes"},
                                    {"cornerDataView", "Corners", "cornerTimes"},
                                    {"passDataView", "Passes", "passing", nullptr, "%"},
                                    {"controlDataView", "Possession", "possession", nullptr, "%"}};
constexpr const char* unknown = "-";

std::string textOf(const Statistic& statistic, const Value& stats) {
  if (stats.isAbsent()) return unknown;
  std::string text = stats[statistic.value].text();
  if (statistic.inBrackets) text += '[' + std::to_string(stats[statistic.inBrackets].toint()) + ']';
  return text + statistic.unit;
}

}  // namespace

MatchStatistics::MatchStatistics(const MatchInfoModel& info) : teams(this, "teams", info) {
  for (const Statistic& statistic : statistics)
    rows_.push_back(addPart<StatisticsRow>(*this, statistic.name, statistic.title, info));
}

void MatchStatistics::initView(const Value& playerStats, const Value& opponentStats) {
  const bool hadShootOut = playerStats["penaltyScore"].num() > 0 || opponentStats["penaltyScore"].num() > 0;
  const auto goals = [&](const Value& stats) {
    return stats["score"].text() + (hadShootOut ? '/' + stats["penaltyScore"].text() : "");
  };
  penaltiesLabel->show(hadShootOut);
  scoreText->set(playerStats.isAbsent() ? unknown : goals(playerStats) + " - " + goals(opponentStats));
  for (size_t i = 0; i < rows_.size(); ++i) {
    rows_[i]->left->set(textOf(statistics[i], playerStats));
    rows_[i]->right->set(textOf(statistics[i], opponentStats));
  }
}

ROLES({"controlDataView", rowRole}, {"cornerDataView", rowRole}, {"foulDataView", rowRole},
      {"interceptDataView", rowRole}, {"passDataView", rowRole}, {"shootDataView", rowRole},
      {"stealDataView", rowRole});

LABELS({"statistics/left", ""}, {"statistics/right", ""});

}  // namespace club::match
