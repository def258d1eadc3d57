// A card's screen: browsing, its pages and its look.
#include "features/cardDetail/CardScreen.h"
#include "features/cardDetail/Look.h"
#include "game/card/CardPasterModel.h"

namespace club::cardDetail {
namespace {

struct CardDetailTest : CardScreen {
  Value place() const { return scenes().curSceneInfo()->ctrl->stateToSave()["place"]; }
  void leaf(const char* arrow) {
    c.tap(arrow);
    c.seconds(1);
  }
};

TEST_F(CardDetailTest, BrowsingSkipsRemovedCards) {
  const Value a = has().getPcid(), b = has().getPcid(), d = has().getPcid();
  open(CardDetail, Value::list({a, b, d}), 0);
  PlayerCardsMapModel().removeCardData(Value::list({b}));
  leaf("btnRight");
  EXPECT_EQ(place(), 2);
  leaf("btnRight");
  EXPECT_EQ(place(), 0);
  leaf("btnLeft");
  EXPECT_EQ(place(), 2);
  c.drag("dragArea", {200, 0});
  c.seconds(1);
  EXPECT_EQ(place(), 0);
}

TEST_F(CardDetailTest, DoubleTappingTheArrowMovesByOnlyOneCard) {
  open(CardDetail, Value::list({has().getPcid(), has().getPcid(), has().getPcid()}), 0);
  for (int i = 0; i < 2; ++i) {
    club::tap(*c.find("btnRight"));
    c.frames(3);
  }
  c.seconds(1);
  EXPECT_EQ(place(), 1);
}

TEST_F(CardDetailTest, ReturningToARemovedCardShowsTheNextCard) {
  const Value a = has().getPcid(), b = has().getPcid();
  open(CardDetail, Value::list({a, b}), 0);
  open(CardDetail, Value::list({b}));
  PlayerCardsMapModel().removeCardData(Value::list({a}));
  c.back();
  waitUntilIdle();
  EXPECT_EQ(place(), 1);
}

TEST_F(CardDetailTest, PowerGainedOnAnotherScreenIsNotAnnouncedOnTheCardScreen) {
  const CardModel card = has();
  openCard(card);
  const auto grow = [&] {
    card.record.set("lvl", card.getLevel() + 5);
    PlayerCardsMapModel().resetCardData(card.record.clone());
    waitUntilIdle();
  };
  grow();
  EXPECT_TRUE(c.isVisible("powerPlus/content"));
  open(Bag);
  grow();
  c.back();
  waitUntilIdle();
  EXPECT_FALSE(c.isVisible("powerPlus/content")) << c.tree();
}

TEST_F(CardDetailTest, BrowsingToAStrongerCardShowsNoPowerGain) {
  open(CardDetail, Value::list({has().getPcid(), has({.lvl = 9}).getPcid()}), 0);
  leaf("btnRight");
  EXPECT_FALSE(c.isVisible("powerPlus/content"));
}

TEST_F(CardDetailTest, ACardShowsOnlyItsUnlockedPages) {
  const CardModel young = has(), grown = has({.lvl = 40, .upgrade = 4});
  open(CardDetail, Value::list({grown.getPcid(), young.getPcid()}), 0, Value(), 2);
  EXPECT_TRUE(c.isVisible("btnTrainArea")) << c.tree();
  EXPECT_TRUE(c.isVisible("menu/ascend"));
  EXPECT_FALSE(c.isVisible("menu/medal"));
  leaf("btnRight");
  EXPECT_FALSE(c.isVisible("menu/train"));
  EXPECT_TRUE(c.isVisible("btnLevelUp")) << "the base page replaces it";
  open(CardDetail, Value::list({cid}), 0);
  EXPECT_FALSE(c.isVisible("menu/ascend")) << "a card of the catalogue can't be reborn";
  tap("btnLevelUp");
  EXPECT_FALSE(c.has("barRect"));
}

TEST_F(CardDetailTest, TrainingAndRebirthRequireAMinimumQualityAndEnoughUpgrades) {
  struct {
    const char* cid;
    int upgrade;
    bool trains, isReborn;
  } const cards[] = {
      {"Acudim3", 3, false, false}, {cid, 2, false, false}, {cid, 3, true, false}, {cid, 4, true, true}};
  for (const auto& [of, upgrade, trains, isReborn] : cards) {
    openCard(has({.lvl = 30, .upgrade = upgrade}, of));
    EXPECT_EQ(c.isVisible("menu/train"), trains) << of << " +" << upgrade;
    EXPECT_EQ(c.isVisible("menu/ascend"), isReborn) << of << " +" << upgrade;
  }
}

TEST(CardLook, AStickersTypeDeterminesTheCardsBackgroundAndBorder) {
  using namespace PasterMainType;
  const std::string folder = "Assets/MorvaneRes/Game/UI/Common/Card/Paster/";
  EXPECT_EQ(skinImagePath("Bg", General), folder + "Bytes/Bg_General.png");
  EXPECT_EQ(skinImagePath("Tag", Honor), folder + "Image/Tag_Honor.png");
  EXPECT_EQ(skinImagePath("Info_Area", Week), folder + "Bytes/Info_Area_General.png");
  EXPECT_EQ(skinImagePath("Border", Month), folder + "Image/Border_Month.png");
  EXPECT_EQ(skinImagePath("Border1", Month), folder + "Image/Border1_Month.png");
  EXPECT_EQ(skinImagePath("Border1", Week), folder + "Image/Border_Week.png");
}

}  // namespace
}  // namespace club::cardDetail
