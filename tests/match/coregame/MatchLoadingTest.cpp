#include "match/coregame/Match.h"
#include "support/Player.h"
#include "support/Publisher.h"

namespace club::match {
namespace {

struct MatchLoadingScreen : testing::Test {
  Publisher publisher;
  Player c{options()};
  const char* manager = "Ann";

  HostOptions options() {
    HostOptions options;
    options.handleNativeEvent = publisher.side();
    return options;
  }
  void open(const Value& baseInfo, const char* weather = "SummerNight") {
    const Value side = {{"teamName", "Own"}, {"athletes", Value::list()}};
    const auto info = std::make_shared<MatchInfoModel>();
    info->initFrom({{"baseInfo", baseInfo},
                    {"player", side},
                    {"opponent", {{"teamName", "Ashgrave"}, {"name", manager}, {"logo", "TavelorPlayer"}}}});
    c.open(MatchLoading, std::make_shared<Match>(info, nullptr, findWeather(weather)));
  }
};

}  // namespace

TEST_F(MatchLoadingScreen, RevealsTheMatchDetailsGradually) {
  open({{"matchType", MatchType::LEAGUE}, {"tips", "Shoot!"}, {"grassTech", "Mixed"}});
  EXPECT_EQ(c.text("tip"), "Shoot!");
  EXPECT_FALSE(c.isVisible("loadingCircle"));
  EXPECT_FALSE(c.isVisible("opponentTeamLogo"));
  c.seconds(8);
  EXPECT_EQ(c.text("stadiumName"), "matchLoading_stadium_name(Own)");
  EXPECT_EQ(c.text("opponentTeamName"), "Ashgrave - Ann");
  EXPECT_TRUE(c.isVisible("opponentTeamLogo/crest"));
  EXPECT_EQ(publisher.last("SetOnBackType")[0], "forbid") << "the back key must be blocked";
  EXPECT_EQ(c.text("grassName"), "grass_mixed");
  EXPECT_EQ(c.text("matchTime2"), "19:00");
  EXPECT_EQ(c.text("matchTime"), "");
  EXPECT_TRUE(c.isVisible("loadingCircle"));
}

TEST_F(MatchLoadingScreen, ShowsNoGrassTypeForStoryMatches) {
  manager = "Ashgrave";
  open({{"matchType", MatchType::QUEST}, {"stadiumName", "The Den"}, {"kickoffTime", "13:30"}});
  c.seconds(6);
  EXPECT_EQ(c.text("stadiumName"), "The Den");
  EXPECT_EQ(c.text("opponentTeamName"), "Ashgrave") << "computer clubs must have no manager's name";
  EXPECT_EQ(c.text("matchTime"), "13:30");
  EXPECT_EQ(c.text("grassName"), "");
}

}  // namespace club::match
