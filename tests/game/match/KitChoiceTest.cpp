#include <gtest/gtest.h>

#include "core/Tables.h"
#include "game/match/KitChoice.h"
#include "game/match/MatchInfoModel.h"
#include "support/Client.h"

namespace club::match {
namespace {

using enum MatchUseShirtType;

const char *red = "0.8,0.1,0.1,1", *blue = "0.1,0.1,0.8,1", *white = "1,1,1,1", *green = "0.1,0.7,0.2,1";

Value kit(const char* main, const char* second = white, const char* mask = "Mask_01") {
  return {{"mask", mask}, {"maskRedChannel", main}, {"maskGreenChannel", second}};
}
const Value yellowKeeper = kit("0.9,0.9,0.1,1"), blackKeeper = kit("0,0,0,1");

Value side(const Value& home, const Value& away) {
  return {
      {"homeShirt", home}, {"awayShirt", away}, {"homeGkShirt", yellowKeeper}, {"awayGkShirt", blackKeeper}};
}

struct KitChoice : testing::Test {
  Client client;
  Value match = {{"baseInfo", Value::record()},
                 {"player", side(kit(red), kit(white))},
                 {"opponent", side(kit(red), kit(green))}};
  const Value own = match["player"], opponent = match["opponent"];

  void choose(int home) {
    match["baseInfo"].set("home", home);
    chooseKits(match);
  }
  void expectTypes(MatchUseShirtType ownType, MatchUseShirtType opponentType) {
    EXPECT_EQ(own["useShirtType"], static_cast<int>(ownType));
    EXPECT_EQ(opponent["useShirtType"], static_cast<int>(opponentType));
  }
};

}  // namespace

TEST_F(KitChoice, WhenKitsClashTheVisitingTeamChangesItsKitFirst) {
  const struct {
    int home;
    const char *ownHome, *ownAway, *opponentHome, *opponentAway;
    MatchUseShirtType own, opponent;
  } cases[] = {{1, red, white, blue, green, HOME, HOME}, {1, red, white, red, green, HOME, AWAY},
               {0, red, white, red, green, AWAY, HOME},  {2, red, white, red, green, AWAY, HOME},
               {1, red, white, red, red, AWAY, HOME},    {0, red, red, red, green, HOME, AWAY},
               {0, red, green, red, green, AWAY, HOME},  {1, red, red, red, red, BACKUP, BACKUP}};
  for (const auto& one : cases) {
    own.set("homeShirt", kit(one.ownHome));
    own.set("awayShirt", kit(one.ownAway));
    opponent.set("homeShirt", kit(one.opponentHome));
    opponent.set("awayShirt", kit(one.opponentAway));
    SCOPED_TRACE(&one - cases);
    choose(one.home);
    expectTypes(one.own, one.opponent);
    EXPECT_FALSE(areShirtsSimilar(own["currentUseShirt"], opponent["currentUseShirt"]));
  }
  EXPECT_EQ(own["currentUseShirt"]["maskRedChannel"], tables()["AwayShirt"]["AwayWhite"]["maskRedChannel"]);
  choose(2);
  EXPECT_EQ(own["currentUseShirt"]["maskRedChannel"], tables()["AwayShirt"]["AwayBlue"]["maskRedChannel"]);
}

TEST_F(KitChoice, AShirtsSecondColourMattersOnlyIfItCoversALargeArea) {
  const char *plain = "Mask_01", *striped = "Mask_02";
  EXPECT_FALSE(areShirtsSimilar(kit(red, blue, plain), kit(blue, red, plain)));
  EXPECT_TRUE(areShirtsSimilar(kit(red, blue, striped), kit(blue, green, plain)));
  EXPECT_FALSE(areShirtsSimilar(kit(red, blue, striped), kit(green, blue, plain)));
  EXPECT_TRUE(areShirtsSimilar(kit(red, blue, striped), kit(green, blue, striped)));
  EXPECT_FALSE(areShirtsSimilar(kit(red, blue, "1"), kit(blue, red, "1")))
      << "in an unknown pattern, only the first colour must count";
}

TEST_F(KitChoice, GoalkeepersWearColoursThatNobodyElseWears) {
  own.set("homeGkShirt", kit(blue));
  opponent.set("homeShirt", kit(blue));
  choose(1);
  expectTypes(HOME, HOME);
  const Value worn[] = {own["currentUseGKShirt"], own["currentUseShirt"], opponent["currentUseGKShirt"],
                        opponent["currentUseShirt"]};
  for (const Value& one : worn)
    for (const Value& other : worn) {
      if (one.isSameObject(other)) continue;
      const auto plain = [](const Value& shirt) { return kit(shirt["maskRedChannel"].text().c_str()); };
      EXPECT_FALSE(areShirtsSimilar(plain(one), plain(other)));
    }
}

TEST_F(KitChoice, EachClubsSupportersWearItsColours) {
  const Value shirts = tables()["HomeShirt"], row = shirts["Valmourim"];
  opponent.set("homeShirt", "Valmourim");
  opponent.set("awayShirt", {});
  choose(1);
  EXPECT_EQ(opponent["spectators"]["firstColor"], row["FirstColor"]);
  EXPECT_EQ(own["spectators"]["firstColor"], red);
  EXPECT_EQ(own["spectators"]["maskTex"], "SpectatorsMask1");

  opponent.set("teamType", TeamType::ROBOT);
  opponent.set("robotID", "KelvarroPlayer");
  choose(1);
  EXPECT_EQ(opponent["logo"], "KelvarroPlayer");
  EXPECT_EQ(opponent["spectators"]["maskTex"], tables()["InitShirt"]["KelvarroHome2"]["MaskTex"]);
}

TEST_F(KitChoice, TeamsWithMissingKitsWearStandardKits) {
  opponent.set("teamType", TeamType::ROBOT);
  opponent.set("robotID", "nobody");
  opponent.set("awayShirt", {});
  choose(1);
  expectTypes(HOME, AWAY);
  EXPECT_EQ(opponent["currentUseShirt"]["maskRedChannel"], "1.000,1.000,1.000,1.000")
      << "a missing kit must be white";

  for (const char* field : {"homeShirt", "homeGkShirt", "awayShirt", "awayGkShirt"}) {
    own.set(field, {});
    opponent.set(field, {});
  }
  choose(0);
  expectTypes(BACKUP, BACKUP);
  EXPECT_TRUE(opponent["currentUseGKShirt"].has("maskRedChannel"));
}

TEST_F(KitChoice, AClubWearsItsSpecialKitInMatches) {
  MatchInfoModel model;
  own.set("specificTeam", "Brennor");  // also in red
  model.initFrom(match);
  EXPECT_EQ(model.getPlayerTeamData()["currentUseShirt"]["mask"], "Mask_59");
  EXPECT_EQ(model.getPlayerTeamData()["logo"], "BrennorLogo");
  EXPECT_EQ(model.getPlayerTeamData()["currentUseGKShirt"], blackKeeper)
      << "must use the club's own goalkeeper kit";

  const Value scripted = {{"player", {{"logo", "Own"}}}, {"opponent", Value::record()}};
  model.isDemoMatch = true;
  model.initFrom(scripted);
  EXPECT_EQ(model.getPlayerTeamData()["logo"], "Own");
  EXPECT_EQ(model.getPlayerTeamData()["currentUseShirt"]["mask"], "Mask_31");
  EXPECT_EQ(model.getOpponentTeamData()["spectators"]["firstColor"], "0.596,0.092,0.165,0.000");
}

}  // namespace club::match
