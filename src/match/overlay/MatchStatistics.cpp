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

std::string textOf(const Statistic& one, const Value& stats) {
  if (stats.isAbsent()) return unknown;
  std::string text = stats[one.value].text();
  if (one.inBrackets) text += '[' + std::to_string(stats[one.inBrackets].toint()) + ']';
  return text + one.unit;
}

}  // namespace

MatchStatistics::MatchStatistics(const MatchInfoModel& info) : teams(this, "teams", info) {
  for (const Statistic& one : statistics) rows_.push_back(addPart<StatisticsRow>(*this, one.name, one.title));
}

void MatchStatistics::initView(const Value& own, const Value& other) {
  const bool hadShootOut = own["penaltyScore"].num() > 0 || other["penaltyScore"].num() > 0;
  const auto goals = [&](const Value& stats) {
    return stats["score"].text() + (hadShootOut ? '/' + stats["penaltyScore"].text() : "");
  };
  withPenalties->show(hadShootOut);
  scoreText->set(own.isAbsent() ? unknown : goals(own) + " - " + goals(other));
  for (size_t i = 0; i < rows_.size(); ++i) {
    rows_[i]->left->set(textOf(statistics[i], own));
    rows_[i]->right->set(textOf(statistics[i], other));
  }
}

LABELS({"statistics/left", "ours"}, {"statistics/right", "theirs"});
ROLES({"controlDataView", rowRole}, {"cornerDataView", rowRole}, {"foulDataView", rowRole},
      {"interceptDataView", rowRole}, {"passDataView", rowRole}, {"shootDataView", rowRole},
      {"stealDataView", rowRole});

}  // namespace club::match
