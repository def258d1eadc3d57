// The player meets computer clubs in all modes except the story: a whole league season, a special event and
// the power target. Each match is played on screen.
#include <algorithm>
#include <string>

#include "core/Tables.h"
#include "features/lineup/LineUpCtrl.h"
#include "features/specialEvents/SpecialEvents.h"
#include "game/Screens.h"
#include "game/account/PlayerInfoModel.h"
#include "match/coregame/MatchScene.h"
#include "support/ClubTest.h"
#include "trial/Matches.h"

namespace club {
namespace {

// Buttons that continue, in the order of priority
constexpr const char* waysOn[] = {"btnContinue", "comfirm", "skip", "rewardBtn", "touchMask", "mask"};

struct ComputerClubs : ClubTest {
  ComputerClubs() {
    club.give({{"item", makeItemList(2, 100)}});  // tickets for skipping matches
    logInAgain();
    open(Home);
    dialogs().closeScreenDialogs();
  }

  void win(const char* button) {
    planResult(club, 3, 0);
    const int before = requestCount("match/match");
    playThrough(button, button);
    EXPECT_EQ(requestCount("match/match"), before + 1);
  }
  // Plays the match that starts with this tap, and closes everything after it, until `button` is there again.
  void playThrough(const char* begins, const char* button) {
    const std::string from = scenes().curSceneInfo()->path;
    bool seen = false;
    tap(begins);
    int calm = 0;
    for (int step = 0; step < 300 && calm < 3; ++step) {
      c.seconds(1);
      const SceneInfo* screen = scenes().curSceneInfo();
      seen |= match::MatchScene::current() != nullptr;
      const bool isBack = seen && screen && screen->path == from && screen->view;
      const auto above = dialogs().topDialog();  // except if the button is in this dialog
      const bool isCovered = above && !above->find(button);
      const auto way = std::ranges::find_if(waysOn, [&](const char* name) { return c.has(name); });
      if (way != std::end(waysOn))
        c.tapNow(*way);
      else if (isBack && isCovered)
        c.back();
      calm = isBack && !isCovered && c.has(button) ? calm + 1 : 0;
    }
    ASSERT_EQ(calm, 3) << "stuck after " << button << c.tree();
  }
  void expectSameAccount() {
    const PlayerInfoModel me;
    EXPECT_EQ(me.getMoney(), club.info["m"].num());
    EXPECT_EQ(me.getDiamond(), club.info["d"].num());
  }
};

TEST_F(ComputerClubs, CanBeBeatenInSpecialEventsPowerTargetsAndTheLeague) {
  const Value season = club.modeState("league");
  const double money = club.info["m"].num();
  go(EnterLeague);
  waitUntilIdle();
  for (const char* page : {"level/clickArea", "rivals/clickArea"}) {
    c.seconds(1);
    tap(page);
  }
  tap("group2/confirmBtn");
  c.seconds(1);
  for (int round = 1; round <= 14; ++round) {
    season.set("free", 4);
    win("startBtn");
  }
  EXPECT_EQ(requestCount("league/reward"), 1);
  const Value prize = tables().row("League", season["level"])["rank1Income"];
  EXPECT_EQ(club.info["m"].num(), money + season["income"].num() + prize.num());
  EXPECT_EQ(c.text("startBtnText"), "New Season");
  expectSameAccount();

  open(SpecialEvents);
  tap("events/0/itemButton");
  tap("editBtn");
  const auto editor = std::static_pointer_cast<lineup::LineUpCtrl>(scenes().getTopCtrl());
  editor->stateToSave().as<team::LineUpEditor>()->recommend();
  tap("switchInfoBtn");  // draws the dialog
  tap("saveBtn");
  c.back();
  c.seconds(1);
  win("challengeBtn");
  EXPECT_TRUE(specialEvents::Challenge{"101"}.isCleared());
  expectSameAccount();
  tap("tabs/0");
  tap("recordBtn");
  playThrough("latest/1/videoBtn", "videoBtn");  // a match of another manager
  c.back();

  open(PowerTarget);
  win("challengeBtn");
  EXPECT_TRUE(c.isVisible("tabs/0/RedPoint")) << c.tree();
  tap("tabs/0");
  tap("receiveBtn");
  EXPECT_EQ(requestCount("activity/activityTimeLimitChallengeReceiveReward"), 1);
  expectSameAccount();
}

}  // namespace
}  // namespace club
