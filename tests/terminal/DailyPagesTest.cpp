// A manager opens these pages every day. Each says what it is about and has one main action, which Enter takes.
#include "features/home/Home.h"
#include "game/Screens.h"
#include "game/team/PlayerTeamsModel.h"
#include "libs/Text.h"
#include "terminal/Reading.h"
#include "trial/Today.h"
#include "trial/guild/Guilds.h"

namespace club::terminal {
namespace {

struct DailyPage {
  const char* name;
  void (*open)();
  const char *subject, *mainAction;  // in this order
};

constexpr DailyPage dailyPages[] = {
    {"Home", [] { go(Home); }, "Harbour Town", "play"},
    {"Play", [] { go(PlayModes); }, "PLAY", "story"},
    {"Story", [] { go(StoryMap, "Q103"); }, "União Oliveval", "start"},
    {"League", [] { go(EnterLeague); }, "Next match", "Match"},
    {"Training", [] { go(Training); }, "drills left", "shooting"},
    {"Arena", [] { go(Ladder); }, "daily reward", "challenge"},
    {"TalmiraLeague", [] { go(Arena); }, "suits your team", "sign up"},
    {"FinalDuel", [] { go(PeakSeries); }, "next reward", "Challenge"},
    {"SpecialTournament", [] { go(SpecialEvents); }, "Events", "Samba and Salt Water"},
    {"SponsorTours", [] { go(Escorts); }, "Raids left", "negotiate"},
    {"Association", [] { go(EnterGuild); }, "members", "sign in"},
    {"AssociationWar", [] { go(GuildWar); }, "War 1", "sign up"},
    {"LineUp", [] { go(LineUp); }, "Team 1", "save"},
    {"Players", [] { go(OwnedCards); }, "PLAYERS", "SSS"},
    {"Player", [] { go(CardDetail, Value::list({PlayerTeamsModel().getCurrentTeam()["init"]["2"]})); },
     "power", "level up"},
    {"Bag", [] { go(Bag); }, "Goods", "x1"},
    {"TransferMarket", [] { go(TransferMarket); }, "Free refreshes left", "buy"},
    {"Recruitment", [] { go(Draws); }, "Scouting", "recruit one"},
    {"Tasks", [] { go(TaskRewards); }, "TASKS", "Collect"},
    {"Mail", [] { go(Mail); }, "MAIL", "collect all"},
    {"Letters", [] { go(Letters); }, "Grapes and Headers", "answer"},
    {"Events", [] { go(Activities, "DailyLogin"); }, "A gift for every day", "collect"},
    {"Grounds", [] { go(Grounds); }, "GROUNDS", "stadium"},
    {"Honours", [] { go(HonourPalace); }, "achievement level", "collect"},
};

struct DailyPages : Reading, testing::WithParamInterface<DailyPage> {
  DailyPages() : Reading({.level = 70}) {
    joinGuild(club, 4, GuildRole::Leader);
    today(club, "signIn").set("signed", true);  // otherwise the calendar covers the home screen
    open(Home);
    go(EnterLeague);
    waitUntilIdle();
    club.modeState("league").set("sponsor", 1);  // otherwise the league begins with its welcome
    open(Home);
  }
};

TEST_P(DailyPages, ShowTheirTopicAboveTheirMainAction) {
  GetParam().open();
  waitUntilIdle();
  const std::vector<Choice> choices = choicesOf(pageOf(stage().root()));
  const auto action = std::ranges::find_if(choices, &Choice::isMainAction);
  ASSERT_NE(action, choices.end()) << "`ROLES` in the screen's file can name one (host/Labels.h):\n"
                                   << page();
  EXPECT_THAT(toLowerCase(textOf(*action)), HasSubstr(toLowerCase(GetParam().mainAction)));
  const std::string text = page(),
                    start = wordsOf(action->cellsInRow.empty() ? action->label : action->cellsInRow.front());
  EXPECT_LT(toLowerCase(text).find(toLowerCase(GetParam().subject)), text.find(start)) << text;
}

INSTANTIATE_TEST_SUITE_P(All, DailyPages, testing::ValuesIn(dailyPages),
                         [](const auto& page) { return std::string(page.param.name); });

}  // namespace
}  // namespace club::terminal
