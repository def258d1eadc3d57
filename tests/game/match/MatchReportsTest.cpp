// The events that analytics receive after a match, depending on the mode
#include <gmock/gmock.h>

#include "game/match/MatchReports.h"
#include "support/Client.h"
#include "support/ToldOutside.h"

namespace club::match {
namespace {

using testing::ElementsAre;

struct MatchReportsTest : testing::Test {
  ToldOutside told;
  Client c{told.by({})};
  MatchInfoModel info;

  MatchReportsTest() {
    info.context = {.stage = "Q103"};
    stored::LeagueInfo.set({{"base", {{"diff", 4}}}});
  }
  std::vector<std::string> reports(const char* mode, const Value& settlement, int goals = 0) {
    const Value statistics = {{"player", {{"score", goals}}}, {"opponent", {{"score", 1}}}};
    reportMatch(info, statistics,
                {{"matchType", mode}, {"settlement", settlement}, {"statistics", statistics}});
    return told.lines("PelloryBISendCounterCoregame");
  }
};

TEST_F(MatchReportsTest, ReportsUseEachModesOwnDefinitionOfAWin) {
  const std::string counter = "PelloryBISendCounterCoregame ";
  EXPECT_THAT(reports(MatchType::QUEST, {{"isPass", true}}), ElementsAre(counter + "1 Q103 true"));
  EXPECT_THAT(reports(MatchType::QUEST, {{"isPass", false}}, 2), ElementsAre(counter + "1 Q103 false"));
  EXPECT_THAT(reports(MatchType::LEAGUE, {{"winGoals", 1}}), ElementsAre(counter + "2 4 true"));
  EXPECT_THAT(reports(MatchType::LEAGUE, {{"winGoals", 0}}, 2), ElementsAre(counter + "2 4 false"));
  EXPECT_THAT(reports(MatchType::LADDER, {}, 2), ElementsAre(counter + "3  true"));
  EXPECT_THAT(reports(MatchType::LADDER, {}, 1), ElementsAre(counter + "3  false"));
  EXPECT_THAT(reports(MatchType::PEAK, {}), ElementsAre(counter + "4  true"));
}

}  // namespace
}  // namespace club::match
