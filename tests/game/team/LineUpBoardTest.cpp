#include <gmock/gmock.h>

#include "game/card/CardPasterModel.h"
#include "game/team/LineUpBoard.h"
#include "game/team/OwnCards.h"
#include "host/Assets.h"
#include "support/Player.h"
#include "tessel/Audio.h"
#include "tessel/Sounds.h"
#include "tessel/StoreKeys.h"

namespace club::team {
namespace {

using testing::ElementsAre, testing::IsEmpty;

struct Screen : View {
  Ui<LineUpBoard> board{this, "board", Size{800, 600}};
  Ui<Node> elsewhere{this, "elsewhere"};
};

struct WithPlayer : testing::Test {
  Player c{{.flags = {"guideOpen"}}};
};

struct LineUpBoardTest : WithPlayer, FullTeam {
  std::shared_ptr<LineUpEditor> edit = std::make_shared<LineUpEditor>();
  std::shared_ptr<Screen> screen = c.Client::open<Screen>();
  std::vector<std::string> clicked;

  LineUpBoardTest() {
    screen->board->clickCard = [this](const CardPlace&, const CardModel& card) {
      clicked.push_back(card.getName());
    };
    show();
  }
  void show() {
    screen->board->showLineUp(edit);
    c.frames(3);
  }
  void put(const char* card, const char* onto) { c.drop(card, onto, 0.4); }
};

TEST_F(LineUpBoardTest, CardsCanBeSwappedAndRemovedByDragging) {
  EXPECT_EQ(c.text("2/name"), "A4");
  EXPECT_EQ(c.text("2/power"), "3000");
  put("2", "27");
  EXPECT_EQ(c.text("2/name"), "L4");
  EXPECT_EQ(c.text("27/name"), "A4");
  put("27", "33");
  EXPECT_FALSE(c.isVisible("27/name"));
  EXPECT_TRUE(c.isVisible("27/addFlag"));
  put("33", "courtArea");
  EXPECT_EQ(edit->pcidAt({Group::Bench, 33}), a) << "a drop beside the positions must change nothing";
  put("33", "elsewhere");
  EXPECT_EQ(edit->pcidAt({Group::Bench, 33}), 0);

  const Value other = add("B3", {"FC"}, 1);
  edit->team["rep"].set("30", other);
  show();
  put("30", "2");
  EXPECT_EQ(c.toast(), "formation_validType_hasSamePlayer");
  EXPECT_EQ(c.text("30/name"), "B3");
}

TEST_F(LineUpBoardTest, DraggingACardHighlightsPossiblePositions) {
  pointer().press(*c.find("27"));
  c.seconds(0.4);
  EXPECT_EQ(c.find("areaGroup")->children().size(), 3u) << c.tree();
  EXPECT_TRUE(c.isVisible("areaGroup/2/formationArea1"));
  EXPECT_TRUE(c.isVisible("areaGroup/3/formationArea2"));
  EXPECT_TRUE(c.isVisible("initPlayerGroup/4/swapPlayerImage"));
  EXPECT_FALSE(c.isVisible("initPlayerGroup/8/swapPlayerImage"));
  EXPECT_EQ(c.text("lifted/name"), "L4");
  pointer().release();
  c.frames(3);
  EXPECT_THAT(c.find("areaGroup")->children(), IsEmpty());
  EXPECT_FALSE(c.isVisible("initPlayerGroup/4/swapPlayerImage"));
  EXPECT_THAT(clicked, IsEmpty());
}

TEST_F(LineUpBoardTest, ATapSelectsACardButALongPressDoesNot) {
  c.tap("2");
  c.tap("27");
  c.tap("33");
  c.hold("2", 0.5);
  EXPECT_THAT(clicked, ElementsAre("A4", "L4"));
  stored::PlayerGuide.set({{"main", 1100}});
  show();
  UISoundManager::stop();
  c.tap("2");
  EXPECT_EQ(clicked.size(), 2u);
  EXPECT_FALSE(audio().getPlayer("ui")->isPlaying());
  put("2", "4");
  EXPECT_EQ(c.text("2/name"), "A4") << "the tutorial must not replace starters";
  put("27", "4");
  EXPECT_EQ(c.text("4/name"), "L4");
}

TEST_F(LineUpBoardTest, AStarterOutOfPositionHasHalfTheNormalPower) {
  EXPECT_FALSE(c.isVisible("2/downFlag"));
  EXPECT_TRUE(c.isVisible("8/downFlag"));
  EXPECT_EQ(c.text("8/downFlagText"), "50%");
  EXPECT_EQ(c.text("8/power"), "1400");
  EXPECT_FALSE(c.isVisible("27/downFlag"));
}

TEST_F(LineUpBoardTest, ShowsThePictureAndQualityOfEachCard) {
  const auto picture = [this](const char* name) {
    const std::string path = dynamic_cast<Image&>(*c.find(name)).sprite;
    return path.substr(path.rfind('/') + 1);
  };
  const Value card = PlayerCardsMapModel().getCardData(a), row = tables()["Card"]["A4"];
  row.set("pictureID", "Ann");
  row.set("qualitySpecial", 1);
  card.set("ascend", 2);
  show();
  EXPECT_EQ(picture("2/icon"), "Ann.png");
  EXPECT_EQ(picture("2/quality"), "CardCircleBox4_Plus.png");
  EXPECT_EQ(picture("2/ascend"), "Ascend2.png");
  EXPECT_FALSE(c.isVisible("2/decorate"));
  EXPECT_FALSE(c.isVisible("4/ascend"));

  tables()["Paster"].set("9", {{"type", PasterMainType::Honor}, {"all", 1}});
  card.set("paster", Value::list({{{"ptid", 1}, {"ptcid", "9"}}}));
  assets().remove("Assets/MorvaneRes/Game/UI/Common/Images/PlayerIcon/Ann.png");
  show();
  EXPECT_EQ(picture("2/decorate"), "Paster_Circle_Decorate_Honor4_Plus.png");
  EXPECT_EQ(picture("2/icon"), "Default.png");
}

TEST_F(LineUpBoardTest, ShowsWhoIsSuitableForASpecialEvent) {
  tables()["SpecificMatchBase"].set("7", {{"nation", Value::list({"Here"})}, {"attenuation", 25}});
  tables()["Card"]["A4"].set("nationIcon", "Here");
  tables()["Card"]["L4"].set("nationIcon", "Here");
  edit->matchId = 7;
  show();
  EXPECT_FALSE(c.isVisible("2/noFlag"));
  EXPECT_TRUE(c.isVisible("4/noFlag"));
  EXPECT_EQ(c.text("4/downFlagText"), "25%");
  EXPECT_EQ(c.text("8/downFlagText"), "63%");
  EXPECT_TRUE(c.isVisible("27/suggestedBox"));
  EXPECT_FALSE(c.isVisible("28/suggestedBox"));
}

TEST_F(LineUpBoardTest, SubstitutedFootballersCannotReturnToThePitch) {
  screen->board->canRemoveCards = false;
  screen->board->isSubstituted = [](const CardModel& card) { return card.getCid() == "L4"; };
  show();
  EXPECT_TRUE(c.isVisible("27/mask"));
  put("27", "2");
  put("2", "27");
  put("2", "elsewhere");
  EXPECT_EQ(c.text("2/name"), "A4");
  put("28", "2");
  EXPECT_EQ(c.text("2/name"), "M4");
}

}  // namespace
}  // namespace club::team
