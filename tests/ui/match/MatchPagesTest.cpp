// Line-up and tactics of a running match.
#include <gmock/gmock.h>

#include "datagen/opponents/StoryMatch.h"
#include "support/Player.h"
#include "trial/GameServer.h"
#include "ui/coregame/MatchLoader.h"
#include "ui/coregame/MatchScene.h"
#include "ui/lineup/OwnCards.h"
#include "ui/match/MatchPages.h"

namespace club::match {
namespace {

struct WithServer : testing::Test {
  GameServer server;
  Player c{server.options()};
};

// Plays a story match with the player's saved line-up, so that the line-up page opens over a
// running match. begin has to come first, since scene and athlete need a current match.
struct InMatch : WithServer, FullTeam {
  InMatch() { server.on("match/match", {.val = {{"matchType", "quest"}}}); }

  // The line-up that was saved plays.
  void begin() {
    // side is part of record rather than a copy, so what is set on it below reaches playMatch.
    const Value record = datagen::storyMatch(tables(), "Q101", 3, 5), side = record["player"];
    const Value team = PlayerTeamsModel().getNowTeam(), athletes = Value::list();
    side.set("formation", team["formationID"]);
    for (const char* taker : {"captain", "corner"}) side.set(taker, 2);
    for (const Value& seats : {team["init"], team["rep"]})
      for (const auto& [place, pcid] : seats.entries()) {
        if (pcid == 0) continue;
        // The story's side gives eleven athletes to start from, so the twelfth filled seat takes
        // the first again; cloning keeps their roles and cards apart.
        const Value athlete = side["athletes"][athletes.size() % 11].clone();
        athlete.set("role", place.toint());
        athlete.set("cid", CardModel::own(pcid).getCid());
        athletes.push(athlete);
      }
    side.set("athletes", athletes);
    start([record]() -> Task<> { co_await playMatch(record); });
    while (!MatchScene::current() || scene().playback.live.time == 0) c.seconds(0.5);
  }
  static MatchScene& scene() { return *MatchScene::current(); }
  static Value athlete(int place) { return scene().info->getPlayerTeamData()["athletes"][place]; }

  void open() {
    openLineUp();
    c.frames(3);
  }
  void put(const char* card, const char* onto) { c.drop(card, onto, 0.4); }
  void answer(const char* button) {
    c.tap(button);
    c.seconds(0.5);
  }
  // Looks for the name in the printed tree, because find throws when there is no such node.
  bool isOpen() const { return c.tree().find("alreadyChange") != std::string::npos; }
  void playUntilDeployed() {
    const int before = athlete(0)["role"].toint();
    // Stops after 300 seconds, so a change that doesn't come ends in a failed expectation rather
    // than a hang.
    for (int second = 0; second < 300 && athlete(0)["role"] == before; ++second) c.seconds(1);
  }
};

TEST_F(InMatch, ASubstituteComesOnAtTheNextStoppage) {
  begin();
  open();
  EXPECT_EQ(c.text("alreadyChange"), "matchFormation_alreadyChange(0, 3)") << c.tree();
  EXPECT_EQ(c.text("2/name"), "A4");
  answer("saveBtn");
  EXPECT_EQ(c.toast(), "formation_noNeedSave");

  put("27", "2");
  EXPECT_TRUE(c.shown("saveEnableBtn"));
  answer("saveBtn");
  EXPECT_EQ(c.toast(), "formation_saveSuccess");
  // Saving leaves the team on the field as it is until play stops. The order of the list stays
  // too, so 0 is the one going off and 11 the one coming on, before and after.
  EXPECT_EQ(athlete(0)["role"], 2) << "he plays on until then";
  EXPECT_FALSE(athlete(11).has("onfieldId"));

  put("27", "4");
  EXPECT_EQ(c.text("4/name"), "B4") << "whoever has gone off can't come back";
  answer("btnBack");
  EXPECT_FALSE(isOpen());
  open();
  EXPECT_EQ(c.text("2/name"), "L4");
  answer("btnBack");

  playUntilDeployed();
  EXPECT_EQ(athlete(0)["role"], 0);
  EXPECT_FALSE(athlete(0).has("onfieldId"));
  EXPECT_EQ(athlete(11)["role"], 2);
  // onfieldId counts from 1 and the live match from 0; number 12 is the place 11 in the list plus
  // one.
  EXPECT_EQ(scene().playback.live.athleteAt({athlete(11)["onfieldId"].toint() - 1}).number, 12);
  EXPECT_EQ(PlayerTeamsModel().getNowTeam()["init"]["2"], a) << "the saved line-up stays as it is";
}

}  // namespace
}  // namespace club::match
