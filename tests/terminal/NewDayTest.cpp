// A screen that is open at midnight shows the new day, as if the player had opened it then. All screens are
// tested automatically, except those in `changing`.
#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <regex>

#include "bots/AllScreens.h"
#include "bots/Errands.h"
#include "bots/Pilot.h"
#include "features/activities/Kinds.h"
#include "game/Screens.h"
#include "game/requests/Shared.h"
#include "host/Stage.h"
#include "libs/Debug.h"
#include "libs/Durations.h"
#include "libs/Text.h"
#include "rules/TableConstants.h"
#include "terminal/PageReader.h"
#include "terminal/TrialClient.h"
#include "tessel/StoreKeys.h"
#include "trial/ClubClock.h"
#include "trial/TemporaryFolder.h"
#include "trial/TrialClub.h"
#include "trial/guild/Guilds.h"

namespace club::terminal {

using namespace bots;

namespace {

constexpr double begins = 20'250 * secondsPerDay + 12 * secondsPerHour;  // since 1970
constexpr double settled = 0.75;                                         // s
constexpr double polled = 3.5;  // s, enough for a page that polls the server

// These screens change whenever they open, or have their own clock.
constexpr std::string_view changing[] = {
    "ui/controllers/guild/GuildJoinCtrl",
    "ui/controllers/guild/guildWar/GuildWarAttackCtrl",
    "ui/controllers/guild/guildWar/GuildWarDefenceCtrl",
    "ui/controllers/home/HomeMainCtrl",
    "ui/controllers/teamCreate/TeamLogoCreateCtrl",
    "ui/controllers/teamCreate/TeamNameCtrl",
    "ui/controllers/training/rank/TrainRankCtrl",
    TrainingDrill.path,
};
// these pages need an activity
constexpr std::string_view activityPages = "ui/controllers/activity/content/";

struct Place {
  ScreenCall where;
  const char* touches = "";
};

// Returns the texts on the page, without times that count down.
std::vector<std::string> page() {
  static const std::regex time{R"(\d+(?=:| ?([dhms]|days|hours|minutes|seconds)\b)|:\d+)"};
  Page page = pageOf(stage().root());
  page.bars.clear();
  std::vector<std::string> lines{page.title};
  for (const Entry* entry : entriesOf(page)) {
    std::string line = wordsOf(entry->cells);
    for (const Choice& choice : entry->choices) line += " [" + wordsOf(labelWithValue(choice)) + ']';
    lines.push_back(std::regex_replace(line, time, "#"));
  }
  return lines;
}

std::string withoutNews(const std::vector<std::string>& lines) {
  return std::regex_replace(join(lines, "\n"), std::regex(R"(#\S* )"), "");
}

std::string linesBeside(const std::vector<std::string>& known, std::vector<std::string> lines) {
  std::erase_if(lines, [&](const std::string& line) { return std::ranges::count(known, line) > 0; });
  return join(lines, "\n");
}

class NewDayTest : public testing::Test {
 protected:
  double midnight = begins + secondsPerDay / 2;

  // The player has already done everything that is limited per day.
  NewDayTest() {
    pilot_.logIn();
    const TrialClub club(client_.clubState);
    club.give({{"d", 1'000'000}, {"item", makeItemList(CommonConstants::SweepItemId, 100'000)}});
    markTutorialFinished(stored::PlayerGuide.get());
    joinGuild(club, "4", 1);
    for (const Errand& errand : errands()) {
      goHome();
      run(errand, pilot_);
    }
    spent_ = today().clone();  // includes limits that no errand reaches
    spent_["modes"].ensureRecordAt("NewYearExchange").set("exchange2", {{"count", 2}});
    spent_["modes"].ensureRecordAt("wheel").set("wheelRenewals", 10);
  }

  void open(const Place& place) {
    goHome();
    run({.request = "", .target = place.where, .touches = place.touches}, pilot_);
    pilot_.wait(settled);
  }
  void comeToEvening() {
    client_.clubState.take(clockKey);  // otherwise the club's time wouldn't go back
    client_.host.time.unixTime = midnight - 10;
    for (const auto& [deed, done] : spent_.clone().entries()) today().set(deed, done);
    today().set("day", midnight / secondsPerDay - 1);
  }
  void passMidnight() {
    // Alternates between 80 and 10 seconds, because the game ignores a second new day within a minute.
    secondsAfterMidnight_ = 90 - secondsAfterMidnight_;
    client_.host.time.unixTime = midnight + secondsAfterMidnight_;
    launch([]() -> Task<> { co_await req::mail().asQuery(); });  // every reply announces the new day
    pilot_.wait(polled);
  }

  // The home page offers the new day's reward above an open dialog.
  void closeDailyReward() {
    if (!findOpenDialog(SignPlate.path)) return;
    scenes().goBackOneStep();
    pilot_.wait(settled);
  }

  void expectNewDay(const std::string& name, const Place& place) {
    comeToEvening();
    open(place);
    passMidnight();
    closeDailyReward();
    const std::vector<std::string> kept = page();
    open(place);
    const std::vector<std::string> anew = page();
    EXPECT_EQ(linesBeside(anew, kept), linesBeside(kept, anew)) << name;
  }

 private:
  const TemporaryFolder folder_;
  TrialClient client_{50, {.folder = folder_.path, .contentFolder = PROJECT_DIR}, {.date = begins}};
  Pilot pilot_{client_.host, [](const std::string&) {}};
  Value spent_;
  double secondsAfterMidnight_ = 10;

  Value today() const { return client_.clubState["today"]; }
  void goHome() {
    pilot_.finishMatchOrDrill();
    dialogs().closeScreenDialogs();
    scenes().change(Home.path);
    pilot_.wait(settled);
  }
};

TEST_F(NewDayTest, MidnightUpdatesOpenScreens) {
  open({StoryMap});  // shows its dialogue, which appears only once
  for (const auto& kind : activities::activityKinds) {
    midnight += secondsPerDay;  // other activities end and begin
    expectNewDay(std::string(kind.name), {Activities(std::string(kind.name))});
  }
  constexpr double twoWeeks = 14 * secondsPerDay;
  midnight = std::ceil(midnight / twoWeeks) * twoWeeks;  // all weekly and two-week offers end
  for (const char* tab : {"gacha", "item", "giftBox", "agent"}) expectNewDay(tab, {Shop(tab)});
  open({GuildWar});  // shows the result of the last war, which appears only once
  for (const Errand& errand : errands()) expectNewDay(errand.request, {errand.target});
  const Place further[] = {
      {EnterGuild, "btnSign"}, {EnterGuild, "btnChallenge"}, {Activities("LuckWheel"), "btnDiscountStore"}};
  for (const Place& place : further) expectNewDay(place.touches, place);
  for (const std::string& path : screenPathsOutsideMatches())
    if (!std::ranges::count(changing, path) && !path.starts_with(activityPages))
      expectNewDay(path, {{{path.c_str(), Screen::Kind::Scene}}});
}

TEST_F(NewDayTest, MidnightDoesNotInterruptAnActionThatThePlayerHasBegun) {
  const Place busy[] = {{LineUp, "teamTwo formationBtn"},
                        {Training, "theory scroll/0/btnClick train btnStart"},
                        {Friends, "add searchKeyWord=Tor btnSearch"},
                        {Shop("agent"), "exchange btnTarget cards/0/btnClick btnConfirm"},
                        {StoryMap}};  // shows its dialogue
  for (const Place& place : busy) {
    comeToEvening();
    open(place);
    const std::string before = withoutNews(page());
    passMidnight();
    EXPECT_EQ(withoutNews(page()), before);
  }
}

}  // namespace
}  // namespace club::terminal
