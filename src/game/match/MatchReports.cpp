#include "game/match/MatchReports.h"

#include "game/reports/CustomEvent.h"
#include "game/team/PlayerTeamsModel.h"
#include "host/NativeEvents.h"
#include "libs/Debug.h"

namespace club::match {

namespace {

bool haveSameResult(const Value& sentStatistics, const Value& playedStatistics) {
  for (const char* side : {"player", "opponent"})
    for (const char* statistic : {"score", "passTimes", "possession"})
      if (sentStatistics[side][statistic] != playedStatistics[side][statistic]) return false;
  return true;
}

}  // namespace

void reportMatch(const MatchInfoModel& info, const Value& sentStatistics, const Value& result) {
  echoInfo(haveSameResult(sentStatistics, result["statistics"])
               ? "Result is matched!"
               : "Result is NOT matched! (Please ignore this if match skiped)");
  enum Counter { Quest = 1, League, Ladder, Other };
  const auto count = [](Counter counter, const Value& detail, bool isWon) {
    natevt().trig(native::PelloryBISendCounterCoregame, static_cast<int>(counter), detail, isWon);
  };
  const Value type = result["matchType"], settlement = result["settlement"];
  const double power = PlayerTeamsModel().getTotalPower();
  if (type == MatchType::QUEST) {
    const bool isPassed = settlement["isPass"].isTruthy();
    count(Quest, info.context.stage, isPassed);
    report("StoryMatchEnd", info.context.stage, isPassed, power);
  } else if (type == MatchType::LEAGUE) {
    const Value level = stored::LeagueInfo.get()["base"]["diff"];
    const bool isWon = settlement["winGoals"].num() > 0;
    count(League, level, isWon);
    report("LeagueMatchEnd", level, isWon, power);
  } else if (type == MatchType::LADDER) {
    const Value statistics = result["statistics"];
    count(Ladder, "", statistics["opponent"]["score"].num() < statistics["player"]["score"].num());
  } else {
    count(Other, "", true);  // in other modes, only the number of matches is of interest
  }
}

}  // namespace club::match
