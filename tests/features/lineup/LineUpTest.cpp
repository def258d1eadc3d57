#include <gmock/gmock.h>

#include <set>

#include "game/Screens.h"
#include "game/team/LineUpEditor.h"
#include "game/team/LineUps.h"
#include "game/team/OwnCards.h"
#include "game/team/Tactics.h"
#include "rules/AccountConstants.h"
#include "support/Player.h"
#include "trial/GameServer.h"

namespace club::lineup {
using namespace team;

namespace {

constexpr Scene<void()> Home{"test/home"};
struct HomeView : View {};
struct HomeCtrl : CtrlOf<HomeView> {};
SCREEN(Home, HomeCtrl, "test/Home.prefab");

struct WithServer : testing::Test {
  GameServer server;
  Player c{server.options()};
};

struct LineUpScreen : WithServer, FullTeam {
  LineUpScreen() {
    server.on("team/save", {.val = {{"lock", {{a.text(), 2}}}}});
    server.on("team/clear", {.val = Value::record()});
    c.open(Home);
    open();
  }
  void open() {
    c.open(LineUp);
    c.seconds(0.6);
  }
  void put(const char* card, const char* onto) { c.drop(card, onto, 0.4); }
  void answer(const char* button) {
    c.tap(button);
    c.seconds(1);
  }
  static bool isOpen() { return scenes().curSceneInfo() && scenes().curSceneInfo()->path == LineUp.path; }
  static Value saved(int teamId = 0) { return PlayerTeamsModel().getTeam(teamId); }
};

TEST_F(LineUpScreen, IsDestroyedAfterThePlayerConfirmsLeaving) {
  const std::weak_ptr<BaseCtrl> left = scenes().getTopCtrl();
  put("2", "27");
  c.back();
  c.back();  // cancels
  c.seconds(1);
  EXPECT_TRUE(isOpen());
  c.back();
  answer("button1");
  change(Home);
  c.frames(3);
  EXPECT_TRUE(left.expired());
}

TEST_F(LineUpScreen, SavesChangesOnlyIfTheServerAcceptsThem) {
  EXPECT_EQ(c.text("formationName"), "4-1-2-1-2");
  EXPECT_FALSE(c.isVisible("saveEnableBtn"));
  answer("saveBtn");
  EXPECT_EQ(c.toast(), "formation_noNeedSave");

  put("2", "27");
  EXPECT_TRUE(c.isVisible("saveEnableBtn"));
  answer("saveBtn");
  const Value sent = server.last().body();
  EXPECT_EQ(server.last().path, "team/save");
  EXPECT_EQ(sent["init"]["2"], l);
  EXPECT_EQ(sent["rep"], (Value{{"27", a}, {"28", m}})) << "without empty seats";
  EXPECT_EQ(sent["captain"], b) << "a new captain, because the starters have changed";
  EXPECT_EQ(sent["isDefaultFormation"], false);
  EXPECT_EQ(sent["teamType"], "normal");
  EXPECT_FALSE(sent.has("selectedType")) << "the player has never selected a formation";
  EXPECT_EQ(c.toast(), "formation_saveSuccess");
  EXPECT_FALSE(c.isVisible("saveEnableBtn"));
  EXPECT_EQ(saved()["init"]["2"], l);
  EXPECT_EQ(saved()["rep"].size(), 7u);
  EXPECT_EQ(PlayerCardsMapModel().getCardData(a)["lock"], 2);

  server.once("team/save", {.code = 7});
  put("2", "27");
  answer("saveBtn");
  answer("button2");  // closes the error message
  EXPECT_EQ(saved()["init"]["2"], l) << "the server refused";
  EXPECT_TRUE(c.isVisible("saveEnableBtn"));
}

TEST_F(LineUpScreen, AsksBeforeDiscardingChanges) {
  answer("btnBack");
  EXPECT_FALSE(isOpen()) << "nothing has changed";

  open();
  put("2", "rightBtnGroup");  // removes the card
  answer("btnBack");
  answer("button2");
  EXPECT_EQ(c.toast(), "formation_validType_initPlayers_notEnough");
  EXPECT_TRUE(isOpen());
  EXPECT_EQ(server.received.size(), 0u);

  c.seconds(2);  // a toast would receive the key
  c.back();
  c.seconds(1);
  answer("close");
  EXPECT_TRUE(isOpen());
  answer("btnBack");
  answer("button1");
  EXPECT_FALSE(isOpen());
  EXPECT_EQ(saved()["init"]["2"], a);

  open();
  EXPECT_EQ(c.text("2/name"), "A4");
  put("27", "2");
  answer("btnBack");
  answer("button2");
  EXPECT_FALSE(isOpen());
  EXPECT_EQ(saved()["init"]["2"], l);
}

TEST_F(LineUpScreen, LeavingTheScreenCancelsADrag) {
  const auto card = c.find("2");
  club::tap(*c.find("btnBack"));
  pointer().press(*card);
  for (int i = 0; i < 100 && isOpen(); ++i) c.frames();
  ASSERT_FALSE(isOpen());
  pointer().move(*card, {1, 1});
  pointer().release();
  c.seconds(1);
  EXPECT_EQ(saved()["init"]["2"], a);
}

TEST_F(LineUpScreen, CardsFromTheListCanReplaceStarters) {
  put("candidates/0", "4");
  EXPECT_EQ(c.text("4/name"), "N4");
  EXPECT_EQ(c.text("candidates/0/name"), "B4") << "the replaced starter is now in the list";
  put("candidates/0", "33");
  EXPECT_EQ(c.text("candidates/0/name"), "O4");
  answer("sortBtn");
  EXPECT_EQ(c.text("sortBtnText"), "formation_sortOrderByQuality");
  answer("filterBtn");
  c.tap("GK");
  answer("btnConfirm");
  EXPECT_TRUE(c.find("candidates")->children().empty() || !c.isVisible("candidates/0"));
  answer("automaticBtn");
  EXPECT_EQ(c.text("2/name"), "A4");
  answer("switchInfoBtn");
  EXPECT_TRUE(c.isVisible("2/noPlayer"));
  answer("candidateSwitchBtn");
  EXPECT_EQ(c.find("candidateBox")->size.x, 348);
  EXPECT_EQ(c.find("candidates")->size.x, 280);
  answer("candidateSwitchBtn");
  EXPECT_EQ(c.find("candidateBox")->size.x, 184);
}

TEST_F(LineUpScreen, OnlyASidewaysSwipePicksUpACard) {
  for (char name = 'a'; name < 'z'; ++name) add(std::string{name, name, '4'}, {"FC"}, 100);
  answer("btnBack");
  open();
  pointer().press(*c.find("candidates/0"));
  pointer().move(*c.find("candidates/0"), {5, 300});
  c.seconds(0.4);
  EXPECT_THROW(c.find("lifted"), std::runtime_error) << "a vertical swipe only scrolls";
  pointer().release();
  c.frames(3);
  EXPECT_EQ(c.text("4/name"), "B4");
  EXPECT_THROW(c.find("candidates/0"), std::runtime_error) << "the list has scrolled";
  pointer().press(*c.find("candidates/4"));
  pointer().move(*c.find("4"), {-90, 5});
  EXPECT_TRUE(c.isVisible("lifted"));
  const std::string name = c.text("lifted/name");
  pointer().release();
  c.frames(3);
  EXPECT_EQ(c.text("4/name"), name);
}

TEST_F(LineUpScreen, EachTeamCanBeEditedClearedOrMadeTheDefault) {
  EXPECT_TRUE(c.isVisible("teamOne/icon"));
  answer("setDefaultFormationBtn");
  EXPECT_EQ(c.toast(), "formation_currFormationIsDefault");
  answer("clearFormationBtn");
  EXPECT_EQ(c.toast(), "formation_notClearDefaultFormation");
  answer("teamTwo");
  EXPECT_TRUE(c.isVisible("teamTwo/Text2"));
  EXPECT_TRUE(c.isVisible("benchFormationText"));
  EXPECT_TRUE(c.isVisible("2/addFlag"));
  answer("setDefaultFormationBtn");
  EXPECT_EQ(c.toast(), "formation_currFormationCanNotSetDefault");

  answer("automaticBtn");
  answer("setDefaultFormationBtn");
  EXPECT_EQ(c.toast(), "formation_currFormationIsSetDefault");
  EXPECT_TRUE(c.isVisible("teamTwo/icon"));
  answer("saveBtn");
  EXPECT_EQ(server.last().body()["isDefaultFormation"], true);
  EXPECT_EQ(server.last().body()["ptid"], 1);
  EXPECT_EQ(PlayerTeamsModel().getCurrentTeamId(), 1);

  answer("teamOne");
  answer("setDefaultFormationBtn");
  answer("clearFormationBtn");
  server.once("team/clear", {.val = {{"lock", {{a.text(), 0}}}}});
  EXPECT_EQ(PlayerCardsMapModel().getCardData(a)["lock"], 2);
  answer("button2");
  EXPECT_EQ(PlayerCardsMapModel().getCardData(a)["lock"], 0) << "the card may be sold again";
  EXPECT_EQ(server.last().path, "team/clear");
  EXPECT_EQ(c.toast(), "clear_formation_success");
  EXPECT_EQ(saved(0)["init"]["2"], 0);
  EXPECT_EQ(PlayerTeamsModel().getCurrentTeamId(), 1) << "an empty team doesn't play";
}

TEST_F(LineUpScreen, KeepsUnsavedChangesWhileAnotherScreenIsOpen) {
  put("27", "2");
  answer("switchInfoBtn");
  c.open(Home);
  scenes().clearSceneCache();  // forces the screen to be rebuilt
  c.back();
  EXPECT_EQ(c.text("2/name"), "L4");
  EXPECT_TRUE(c.isVisible("saveEnableBtn"));
  EXPECT_TRUE(c.isVisible("2/noPlayer"));
}

TEST_F(LineUpScreen, TappingACardShowsItsDetails) {
  answer("28");
  EXPECT_EQ(c.text("showArea/name"), "M4") << c.tree();
}

TEST_F(LineUpScreen, AGameModeCanSetItsOwnLineUpRules) {
  LineUpOptions rules = regularLineUpOptions;
  rules.hasMultipleTeams = rules.recommends = false;
  rules.title = "Keepers only";
  rules.condition = "Eleven of them";
  rules.cannotClearReason = "It is being played.";
  const auto edit = std::make_shared<LineUpEditor>(PlayerTeamsModel(), CardSelectionRules(), rules);
  edit->load(1);
  edit->recommend();
  c.open(LineUp, edit);
  c.seconds(0.6);
  EXPECT_EQ(c.text("title") + ": " + c.text("condition"), "Keepers only: Eleven of them");
  EXPECT_FALSE(c.isVisible("automaticBtn") || c.isVisible("switchFormationGroup"));
  answer("clearFormationBtn");
  answer("button2");
  EXPECT_EQ(c.toast(), "It is being played.");
  EXPECT_EQ(server.received.size(), 0);
}

TEST_F(LineUpScreen, KeepsUnsavedChangesWhileAnotherLineUpIsOpen) {
  put("27", "2");
  const auto other = std::make_shared<LineUpEditor>();
  other->load(1);
  c.open(Home);
  c.open(LineUp, other);
  EXPECT_TRUE(c.isVisible("2/addFlag")) << "the second team is empty";
  answer("btnBack");
  c.back();
  EXPECT_EQ(c.text("2/name"), "L4");
  EXPECT_TRUE(c.isVisible("saveEnableBtn"));
}

TEST_F(LineUpScreen, RemembersTheSortOrderAndWhetherLevelsAreShown) {
  answer("sortBtn");
  answer("switchInfoBtn");
  answer("btnBack");
  open();
  EXPECT_EQ(c.text("sortBtnText"), "formation_sortOrderByQuality");
  EXPECT_TRUE(c.isVisible("2/noPlayer"));
}

TEST_F(LineUpScreen, AsksToSaveChangesBeforeSwitchingTeams) {
  put("27", "2");
  answer("teamTwo");
  EXPECT_FALSE(c.isVisible("teamTwo/Text2"));
  answer("button2");
  EXPECT_TRUE(c.isVisible("teamTwo/Text2"));
  EXPECT_EQ(saved(0)["init"]["2"], l);
  answer("automaticBtn");
  answer("teamOne");
  answer("button1");
  EXPECT_TRUE(c.isVisible("teamOne/Text2"));
  EXPECT_EQ(saved(1)["init"]["2"], 0);
}

TEST_F(LineUpScreen, ReloadsTeamsWhenTheServerReportsChanges) {
  server.pushWithEveryReply({{"team", 1}});
  put("2", "27");
  answer("saveBtn");
  put("2", "27");
  const Value news = saved().clone();
  news.set("formationID", 3);
  const Value pcid = PlayerCardsMapModel().getCardList()[0];
  const Value locks = Value::record({{pcid, 4}});
  server.on("team/index",
            {.val = {{"teams", {{"currTid", 0}, {"teams", Value::list({news})}}}, {"lock", locks}}});
  answer("btnBack");
  answer("button1");
  open();
  EXPECT_EQ(server.last().path, "team/index");
  EXPECT_EQ(c.text("formationName"), "Holding MF 4-5-1");
  EXPECT_EQ(PlayerCardsMapModel().getCardData(pcid)["lock"], 4) << "a card in the line-up can't be sold";
  answer("automaticBtn");
  EXPECT_TRUE(c.isVisible("saveEnableBtn"));
  c.open(Home);
  c.back();
  c.seconds(1);
  EXPECT_FALSE(c.isVisible("saveEnableBtn")) << "the edits are dropped, because cards may have gone";
  answer("btnBack");

  server.on("team/index", {.code = 7});
  open();
  answer("button2");  // closes the error message
  EXPECT_FALSE(isOpen()) << "there is nothing to begin with";
}

TEST_F(LineUpScreen, OpensFromTheTeamOverview) {
  answer("btnBack");
  c.open(TeamChoice);
  EXPECT_EQ(c.text("0/formation"), "4-1-2-1-2");
  EXPECT_TRUE(c.isVisible("0/icon"));
  EXPECT_EQ(c.text("1/power"), "0");
  answer("btnEdit");
  EXPECT_TRUE(isOpen());
}

// ---- Dialogs ----

TEST_F(LineUpScreen, ChangingTheFormationKeepsTheStarters) {
  const auto starters = [](const Value& team) {
    std::set<std::string> pcids;
    for (const auto& [place, pcid] : team["init"].entries()) pcids.insert(pcid.text());
    return pcids;
  };
  const auto before = starters(saved());
  ASSERT_EQ(before.size(), 11U);
  answer("formationBtn");
  EXPECT_EQ(c.text("formationNumberName"), "4-1-2-1-2");
  EXPECT_TRUE(c.isVisible("formations/0/border")) << "the first formation with four defenders";
  EXPECT_FALSE(c.isVisible("formations/1/border"));
  c.tap("category1");
  c.tap("formations/0/radioBox");
  EXPECT_EQ(c.text("formationStringName"), "Parallel MF ");
  EXPECT_TRUE(c.isVisible("formations/0/border"));
  answer("btnConfirm");
  EXPECT_EQ(c.text("formationName"), "Parallel MF 3-5-2");
  EXPECT_EQ(c.text("2/name"), "A4");

  answer("formationBtn");
  c.tap("category5");
  c.tap("formations/7/radioBox");
  answer("btnClose");
  EXPECT_EQ(c.text("formationName"), "Parallel MF 3-5-2");
  answer("formationBtn");
  c.tap("category5");  // the tab with formations by forwards
  c.tap("formations/2/radioBox");
  answer("btnConfirm");
  answer("saveBtn");
  EXPECT_EQ(server.last().body()["selectedType"], 2);
  EXPECT_EQ(starters(server.last().body()), before);
  answer("formationBtn");
  EXPECT_TRUE(c.isVisible("formations/2/border")) << "opens where the player found the last one";
}

TEST_F(LineUpScreen, DraggingARoleMarkerToAFootballerAssignsTheRole) {
  const Value skill = {{"sid", "F02"}, {"lvl", 3}, {"plvl", 2}, {"isOpen", true}};
  PlayerCardsMapModel().getCardData(b).set("skills", Value::list({skill}));
  put("8", "12");  // new starters, so the strongest card, A, gets all roles
  answer("keyPlayerBtn");
  EXPECT_EQ(c.text("1/playerName"), "A4");
  EXPECT_EQ(c.text("11/position"), "Goalkeeper");

  const auto marker = c.find("freeKickShoot");
  pointer().press(*marker);
  EXPECT_FALSE(c.isVisible("freeKickPass")) << "the others are out of the way";
  EXPECT_EQ(c.text("1/info/keyPlayerName"), "  A4");
  EXPECT_EQ(c.text("1/info/skillAttr"), "");
  EXPECT_EQ(c.text("1/info/keyPlayerTypeName"), "formation_keyPlayer_freeKickShoot_detail:");
  EXPECT_NE(c.text("1/info/normalAttr"), "");
  EXPECT_TRUE(c.isVisible("highLightBar"));
  pointer().move(*marker, {0, -60});
  EXPECT_FALSE(c.isVisible("1/info"));
  EXPECT_EQ(c.text("2/freeKickShootAttrArea/skillAttr"), "Free-Kick MasterLV5");
  EXPECT_EQ(c.text("2/info/skillAttr"), "Free-Kick Master Lv.5");
  pointer().release();
  c.frames(3);
  EXPECT_TRUE(c.isVisible("freeKickPass"));
  EXPECT_FALSE(c.isVisible("highLightBar"));
  pointer().press(*c.find("corner"));
  pointer().move(*c.find("corner"), {0, -5000});
  EXPECT_EQ(c.find("corner")->position.y, 30) << "no further than the last row";
  pointer().move(*c.find("corner"), {0, 0});
  EXPECT_EQ(c.text("1/info/keyPlayerName"), "  A4") << "where the finger is again";
  pointer().move(*c.find("corner"), {0, -5000});
  pointer().release();
  c.frames(3);
  answer("btnConfirm");
  answer("saveBtn");
  EXPECT_EQ(server.last().body()["freeKickShoot"], b);
  EXPECT_EQ(server.last().body()["corner"], keeper);
}

TEST_F(LineUpScreen, DraggingARoleInAnEmptyLineUpIsHarmless) {
  go(KeyRoleChoice, saved(1));
  c.frames();  // the touch comes before the rows exist
  const auto marker = c.find("freeKickShoot");
  pointer().press(*marker);
  c.frames(5);
  pointer().move(*marker, {0, 300});
  pointer().release();
  answer("btnConfirm");
  EXPECT_TRUE(isOpen());
}

TEST_F(LineUpScreen, SlidersAndSwitchesChangeTheTactics) {
  answer("tacticsBtn");
  EXPECT_FALSE(c.isVisible("wideTendency"));
  c.slide("attackEmphasis", 2);
  EXPECT_TRUE(c.isVisible("wideTendency"));
  c.slide("attackEmphasisDetail", WingTactic::Left);
  c.tap("sideTactic_left2");
  EXPECT_TRUE(c.isOn("sideTactic_left2"));
  c.tap("sideTactic_left1");
  EXPECT_FALSE(c.isOn("sideTactic_left2"));
  c.tap("sideGuardTactic_right2");
  c.tap("sideGuardTactic_right2");
  c.tap("passTacticHelperBtn");
  c.seconds(0.5);
  EXPECT_EQ(c.text("lines/2/content"), "tactics_content_3");
  c.tap("Dialog");
  c.seconds(1);
  answer("btnConfirm");
  answer("saveBtn");
  const Value sent = server.last().body()["tactics"];
  EXPECT_EQ(sent["attackEmphasis"], 2);
  EXPECT_EQ(sent["attackEmphasisDetail"], WingTactic::Left);
  EXPECT_EQ(sent["sideTactic"], (Value{{"left", 1}, {"right", 0}}));
  EXPECT_EQ(sent["sideGuardTactic"], (Value{{"left", 0}, {"right", 0}}));

  answer("tacticsBtn");
  c.slide("passTactic", 5);
  answer("btnCancel");
  EXPECT_FALSE(c.isVisible("saveEnableBtn"));
}

TEST_F(LineUpScreen, OpensTheRequestedLineUpInsteadOfThePreviousOne) {
  for (int i = 0; i < 2; ++i) {
    const auto given = std::make_shared<team::LineUpEditor>();
    c.open(LineUp, given);
    EXPECT_EQ(scenes().getTopCtrl()->stateToSave().as<team::LineUpEditor>(), given);
    c.open(Home);
  }
}

}  // namespace
}  // namespace club::lineup
