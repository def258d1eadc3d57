#include <gtest/gtest.h>

#include "core/Tables.h"
#include "match/coregame/PlayerManager.h"
#include "support/Client.h"

namespace club::match {
namespace {

using namespace playback;

struct AthletesOnPitch : testing::Test {
  static constexpr int squadSize = 18;

  Client c;
  const std::shared_ptr<MatchInfoModel> info = std::make_shared<MatchInfoModel>();
  Characters characters{};
  std::shared_ptr<PlayerManager> players;

  // Gives everybody in both squads his own model.
  AthletesOnPitch() {
    const auto models = tables()["CardModel"].entries();
    auto model = models.begin();
    const auto side = [&] {
      const Value athletes = Value::list();
      for (int index = 0; index < squadSize; ++index, ++model)
        athletes.push(
            {{"role", index < 10 ? index + 1 : index + 16}, {"static", {{"modelID", (*model).key}}}});
      return Value{{"athletes", athletes}, {"logo", "own"}};
    };
    info->initFrom({{"baseInfo", {{"home", 1}}}, {"player", side()}, {"opponent", side()}});
  }
  void begin(const char* weather = "SummerSunny") {
    players = make<PlayerManager>(info, characters, findWeather(weather));
    players->onStart();
  }

  Value athlete(int id) const { return info->athlete({id}); }
  const Value& kitOf(int slot) { return characters[Slot{slot}].kit; }
  Value nameOn(int slot) {
    const Value cell = kitOf(slot)["cell"];
    const double place = cell["v"].num() / 0.25 * 5 + cell["u"].num() / 0.2;
    return kitOf(slot)["nameNum"]["cells"][std::lround(place)]["name"];
  }
};

}  // namespace

TEST_F(AthletesOnPitch, KitsLookDarkerInTheRain) {
  double brightness[2];
  for (const bool isRaining : {false, true}) {
    begin(isRaining ? "Rain" : "SummerNight");
    c.frames(2);
    brightness[isRaining] = kitOf(3)["illumination"].num();
  }
  EXPECT_LT(brightness[true], brightness[false]);
}

TEST_F(AthletesOnPitch, WearTheirTeamsKitWithTheirOwnName) {
  begin();
  EXPECT_EQ(characters[Slot{3}].look["height"], athlete(3)["height"]);
  EXPECT_TRUE(characters[referee].look.has("face"));
  EXPECT_FALSE(kitOf(3).has("shirt"));
  c.frames(2);
  for (const bool isOwn : {true, false}) {
    const Value team = isOwn ? info->getPlayerTeamData() : info->getOpponentTeamData();
    for (const Value& one : team["athletes"].items()) {
      if (!one.has("onfieldId")) continue;
      const int slot = one["onfieldId"].toint() - 1;
      const Value worn = team[Slot{slot}.isGoalkeeper() ? "currentUseGKShirt" : "currentUseShirt"];
      EXPECT_EQ(kitOf(slot)["shirt"]["maskRedChannel"], worn["maskRedChannel"]) << slot;
      EXPECT_EQ(kitOf(slot)["shirt"]["logo"], "own");
      EXPECT_EQ(nameOn(slot), one["kitName"]) << slot;
    }
  }
}

TEST_F(AthletesOnPitch, SubstitutesKeepTheirOwnLookAndWearTheTeamKit) {
  begin();
  players->updateMeshAndKit(Slot{0}, {14});  // before any kit was drawn
  c.frames(5);
  EXPECT_EQ(nameOn(0), athlete(14)["kitName"]);
  EXPECT_EQ(characters[Slot{0}].look["height"], athlete(14)["height"]);
  EXPECT_EQ(kitOf(0)["shirt"]["maskRedChannel"],
            info->getPlayerTeamData()["currentUseGKShirt"]["maskRedChannel"]);

  players->updateMeshAndKit(Slot{4}, {18});
  players->updateMeshAndKit(Slot{5}, {19});   // an opponent
  players->updateMeshAndKit(Slot{15}, {18});  // takes an opponent's position
  c.frames();
  EXPECT_EQ(nameOn(4), athlete(4)["kitName"]) << "the new kit must not appear at once";
  c.frames(3);
  EXPECT_EQ(nameOn(4), athlete(18)["kitName"]);
  EXPECT_EQ(nameOn(5), athlete(5)["kitName"]);
  EXPECT_EQ(nameOn(15), athlete(22)["kitName"]);

  const Value worn = kitOf(4);
  players->updateMeshAndKit(Slot{4}, {18});
  c.frames(5);
  EXPECT_TRUE(kitOf(4).isSameObject(worn)) << "an unchanged look must not be drawn again";
}

TEST_F(AthletesOnPitch, OnlyOutfieldAthletesWearTheClubsSpecialKit) {
  const Value team = info->getPlayerTeamData();
  team.set("specificTeam", "Tavelor");
  team.set("useShirtType", static_cast<int>(MatchUseShirtType::AWAY));
  begin();
  c.frames(2);
  EXPECT_EQ(kitOf(1)["shirt"], "Assets/MorvaneRes/Game/ClothMaker/SpecificCloth/Tavelor1718away.jpg");
  EXPECT_TRUE(kitOf(0)["shirt"].isRecord()) << "the goalkeeper's shirt must be drawn by the game";

  team.set("useShirtType", static_cast<int>(MatchUseShirtType::BACKUP));
  players->initKit();
  c.frames(2);
  EXPECT_TRUE(kitOf(1)["shirt"].isRecord());
}

TEST_F(AthletesOnPitch, AreTheSameHeightWhenTheyInteractInCutScenes) {
  begin();
  const double own = characters[Slot{2}].heightScale(), opponent = characters[Slot{13}].heightScale();
  EXPECT_NE(own, opponent);
  players->equalizePlayersHeight({Slot{2}, Slot{13}});
  players->equalizePlayersHeight({Slot{2}});
  EXPECT_EQ(characters[Slot{2}].heightScale(), characters[Slot{13}].heightScale());
  players->restorePlayersOriginalHeight();
  EXPECT_EQ(characters[Slot{2}].heightScale(), own);
  EXPECT_EQ(characters[Slot{13}].heightScale(), opponent);
}

TEST_F(AthletesOnPitch, DevelopersCanLowerTheGraphicsQualityOfAthletes) {
  begin();
  c.frames(2);
  players->changeBodyMesh(false);
  players->switchMaterialLevel(PerformanceLevel::Low);
  EXPECT_NE(characters[Slot{20}].look["body"].text().find("_LOD2"), std::string::npos);
  EXPECT_EQ(kitOf(20)["quality"], "low");
  EXPECT_EQ(characters[referee].look["quality"], "high");
}

}  // namespace club::match
