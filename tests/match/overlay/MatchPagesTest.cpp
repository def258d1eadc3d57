// Changes to the line-up and the tactics during a match.
#include <gmock/gmock.h>

#include "game/match/PlayMatch.h"
#include "game/requests/Shared.h"
#include "game/team/OwnCards.h"
#include "match/coregame/MatchScene.h"
#include "match/overlay/MatchPages.h"
#include "sides/StoryMatch.h"
#include "support/Player.h"
#include "trial/GameServer.h"

namespace club::match {
namespace {

using namespace playback;

struct WithServer : testing::Test {
  GameServer server;
  Player c{server.options()};
};

struct Deployments : MatchListener {
  int told = 0;
  void onDeployed() override { ++told; }
};

struct DuringAMatch : WithServer, FullTeam {
  Deployments deployments;

  DuringAMatch() {
    server.on("match/match", {.val = {{"matchType", "quest"}}});
    stored::SkipsMatchOpening.set(true);
  }

  // Starts a match with the saved line-up.
  void begin(const Value& tactics = {}) {
    const Value record = sides::makeStoryMatchSetup(tables(), "Q101", 3, 5), side = record["player"];
    if (!tactics.isAbsent()) side.set("tactics", tactics);
    const Value team = PlayerTeamsModel().getCurrentTeam(), athletes = Value::list();
    side.set("formation", team["formationID"]);
    for (const char* taker : {"captain", "corner"}) side.set(taker, 2);
    for (const Value& seats : {team["init"], team["rep"]})
      for (const auto& [place, pcid] : seats.entries()) {
        if (pcid == 0) continue;
        const Value athlete = side["athletes"][athletes.size() % 11].clone();
        athlete.set("role", place.toint());
        athlete.set("cid", CardModel::owned(pcid).getCid());
        athletes.push(athlete);
      }
    side.set("athletes", athletes);
    launch([record]() -> Task<> { co_await playMatch(record); });
    const auto isPlaying = [] { return MatchScene::current() && scene().playback.live.time > 0; };
    for (int i = 0; i < 60 && !isPlaying(); ++i) c.seconds(0.5);
    if (!isPlaying()) throw std::runtime_error("the match hasn't begun");
    scene().listeners.add(deployments);
  }
  static MatchScene& scene() { return *MatchScene::current(); }
  static Value athlete(int index) { return scene().info->getPlayerTeamData()["athletes"][index]; }

  void open() {
    openLineUp(scene().shownMatch);
    c.waitUntilIdle();
  }
  void put(const char* card, const char* onto) { c.drop(card, onto, 0.4); }
  void answer(const char* button) {
    c.tapNow(button);
    c.seconds(0.5);
  }
  bool isOpen() const { return c.has("alreadyChange"); }
  void playUntilDeployed() {
    const int before = athlete(0)["role"].toint();
    for (int second = 0; second < 300 && athlete(0)["role"] == before; ++second) c.seconds(1);
  }
};

TEST_F(DuringAMatch, ASubstituteComesOnAtTheNextStoppage) {
  begin();
  open();
  EXPECT_EQ(c.text("alreadyChange"), "matchFormation_alreadyChange(0, 3)") << c.tree();
  EXPECT_EQ(c.text("2/name"), "A4");
  answer("saveBtn");
  EXPECT_EQ(c.toast(), "formation_noNeedSave");

  put("27", "2");
  EXPECT_TRUE(c.isVisible("saveEnableBtn"));
  answer("keyPlayerBtn");
  c.drag("spotKick", {0, -60});
  answer("btnConfirm");
  answer("saveBtn");
  EXPECT_EQ(c.toast(), "formation_saveSuccess");
  EXPECT_EQ(athlete(0)["role"], 2) << "the change must wait until play stops";
  EXPECT_FALSE(athlete(11).has("onfieldId"));

  put("27", "4");
  EXPECT_EQ(c.text("4/name"), "B4") << "a substituted footballer must not come back on";
  answer("btnBack");
  EXPECT_FALSE(isOpen());
  open();
  EXPECT_EQ(c.text("2/name"), "L4");
  answer("btnBack");

  playUntilDeployed();
  EXPECT_EQ(athlete(0)["role"], 0);
  EXPECT_FALSE(athlete(0).has("onfieldId"));
  EXPECT_EQ(athlete(11)["role"], 2);
  EXPECT_EQ(scene().info->getPlayerTeamData()["captain"], 4) << "a substituted captain must be replaced";
  const Value side = scene().info->getPlayerTeamData(),
              edited = PlayerTeamsModel(scene().info->context.playerLineUps).getCurrentTeam();
  ASSERT_TRUE(side.has("penaltyKicker"));
  EXPECT_EQ(edited["init"][side["penaltyKicker"].text()], edited["spotKick"]);
  EXPECT_EQ(scene().playback.live.athleteIdAt({athlete(11)["onfieldId"].toint() - 1}).number, 12);
  EXPECT_EQ(PlayerTeamsModel().getCurrentTeam()["init"]["2"], a) << "the saved line-up must not change";

  for (int second = 0; second < 20 && !c.isVisible("deployedPanel"); ++second) c.seconds(1);
  EXPECT_TRUE(c.isVisible("deployedPanel")) << "the change must be announced when play continues";
  EXPECT_EQ(deployments.told, 1);
  EXPECT_NE(c.text("substitutePanel/athlete").find(athlete(0)["name"].text()), std::string::npos);
}

TEST_F(DuringAMatch, AFourthSubstitutionIsRejected) {
  const Value team = PlayerTeamsModel().getCurrentTeam().clone();
  for (const char* slot : {"29", "30"}) team["rep"].set(slot, add(std::string(slot) + "4", {"FC"}, 1000));
  lineUp(team["init"], team["rep"]);
  begin();
  open();
  put("2", "31");
  answer("saveBtn");
  EXPECT_EQ(c.toast(), "formation_validType_initPlayers_notEnough");
  put("31", "2");
  EXPECT_EQ(c.text("alreadyChange"), "matchFormation_alreadyChange(0, 3)")
      << "an undone change must not count";

  put("27", "2"), put("28", "4"), put("29", "8"), put("30", "12");
  EXPECT_EQ(c.text("alreadyChange"), "matchFormation_alreadyChange(4, 3)");
  answer("btnBack");
  answer("button2");
  EXPECT_EQ(c.toast(), "formation_validType_extra_substitution_sum");
  EXPECT_TRUE(isOpen());
  put("30", "12"), put("14", "18");
  answer("btnBack");
  answer("button2");
  EXPECT_FALSE(isOpen());
  open();
  EXPECT_EQ(c.text("alreadyChange"), "matchFormation_alreadyChange(3, 3)");
}

// A page over the pitch would block the player's swipe.
TEST_F(DuringAMatch, AShotClosesTheLineUpPageAndItsDialogs) {
  begin();
  open();
  put("27", "2");
  answer("keyPlayerBtn");
  Action shot{.slot = {14}, .type = ActionType::Shoot};
  shot.shot = Shot{.shooter = {14}};
  scene().playback.notify(&MatchListener::onShootStart, shot);
  c.frames(3);
  EXPECT_FALSE(isOpen()) << c.tree();
  EXPECT_THROW(c.find("btnConfirm"), std::runtime_error);
  open();
  EXPECT_EQ(c.text("2/name"), "A4") << "the interrupted edit must not be saved";
}

// The line-up may have been changed on another device since kick-off.
TEST_F(DuringAMatch, TheLineUpPageIgnoresChangesMadeOnOtherDevices) {
  begin();
  const Value now = PlayerTeamsModel().getCurrentTeam().clone();
  now["init"].set("2", n);
  now["rep"].set("27", a);
  server.on("team/index", {.val = {{"teams", {{"currTid", 0}, {"teams", Value::list({now})}}}}});
  server.pushWithEveryReply({{"team", 1}});
  launch([]() -> Task<> { co_await req::teamIndex(); });
  c.frames(3);
  open();
  c.seconds(0.5);
  EXPECT_EQ(c.text("2/name"), "A4");
  EXPECT_EQ(c.text("27/name"), "L4");
  answer("btnBack");

  server.on("team/index", {.val = Value::record()});
  open();
  c.seconds(0.5);
  EXPECT_FALSE(isOpen()) << "an empty reply must not open the page";
  server.on("team/index", {.code = 7});
  open();
  c.seconds(0.5);
  answer("button2");  // closes the message about the failure
  EXPECT_FALSE(isOpen());
}

TEST_F(DuringAMatch, ChangedTacticsApplyImmediately) {
  begin();
  openTactics(scene().shownMatch);
  c.frames(3);
  answer("btnConfirm");
  EXPECT_TRUE(c.isVisible("passTactic")) << "the page must stay open if nothing has changed";
  c.drag("passTactic", {40, 0});
  c.slide("passTactic", 5);
  answer("btnConfirm");
  EXPECT_EQ(c.toast(), "formation_saveSuccess");
  EXPECT_EQ(scene().info->getPlayerTeamData()["tactics"]["passTactic"], 5);
  c.seconds(1);
  const Value operations = scene().runner->operations();
  ASSERT_EQ(operations.size(), 1u);
  for (const auto& [frame, operation] : operations.entries())
    EXPECT_EQ(operation["tactics"]["passTactic"], 5);
  c.seconds(5);
  EXPECT_EQ(deployments.told, 1);

  openTactics(scene().shownMatch);
  c.frames(3);
  c.drag("passTactic", {-40, 0});
  c.slide("passTactic", 5);
  answer("btnConfirm");
  EXPECT_FALSE(c.has("passTactic"));
  c.seconds(20);  // the match may be waiting for the player
  int changes = 0;
  for (const auto& [frame, operation] : scene().runner->operations().entries())
    changes += operation.has("tactics");
  EXPECT_EQ(changes, 1) << "unchanged tactics must not be sent";

  openTactics(scene().shownMatch);
  c.frames(3);
  c.tap("passTactic");
  answer("btnConfirm");
  EXPECT_THROW(c.find("passTactic"), std::runtime_error) << "a tap without dragging must count as a change";

  openTactics(scene().shownMatch);
  c.frames(3);
  c.slide("passTactic", 1);
  c.back();
  c.seconds(1);
  EXPECT_EQ(scene().info->getPlayerTeamData()["tactics"]["passTactic"], 5)
      << "leaving with the back key must discard the change";
}

TEST_F(DuringAMatch, MissingTacticsFallBackToDefaults) {
  begin({{"sideTactic", {{"left", 1}}}, {"passTactic", 4}});
  openTactics(scene().shownMatch);
  c.frames(3);
  c.drag("passTactic", {40, 0});
  c.slide("passTactic", 5);
  answer("btnConfirm");
  c.seconds(1);
  const Value operations = scene().runner->operations();
  ASSERT_EQ(operations.size(), 1u);
  for (const auto& [frame, operation] : operations.entries()) {
    EXPECT_EQ(operation["tactics"]["passTactic"], 5);
    EXPECT_EQ(operation["tactics"]["attackRhythm"], 3);
  }
}

}  // namespace
}  // namespace club::match
