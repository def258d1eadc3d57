#include "core/Tables.h"
#include "game/account/LevelNotices.h"
#include "game/account/PlayerInfoModel.h"
#include "game/bars/ShareButton.h"
#include "game/card/CardModel.h"
#include "game/items/ShowReward.h"
#include "libs/Json.h"
#include "support/Account.h"
#include "support/Player.h"
#include "trial/DataFuzzer.h"
#include "trial/TrialClub.h"

namespace club {
namespace {

struct ShowRewardTest : testing::Test {
  Player c;
  TrialClub club;
  std::vector<std::string> told;

  ShowRewardTest() {
    applyAccount(club.reply());
    events().addEvent(UserLevelUp, [this] { told.push_back("level"); });
    events().addEvent(CongratulationsPageClosed,
                      [this](const Value& reward) { told.push_back("closed " + toJson(reward)); });
  }
  void show(const Value& offered, const RewardDialogOptions& options = {}) {
    showReward(club.give(offered), options);
    c.frames(3);
  }
  bool open() { return dialogs().topDialog() != nullptr; }
  std::string reward() {
    return c.isVisible("rewardBox/item")
               ? c.text("rewardBox/name") + ' ' + c.text("rewardBox/item/addNumText")
               : c.text("rewardBox/name");
  }
};

TEST_F(ShowRewardTest, GrantsRewardsImmediatelyAndShowsThemOneByOne) {
  const double diamonds = PlayerInfoModel().getDiamond();
  show({{"d", 50}, {"card", Value::list({{{"id", "Ardoisier4"}, {"lvl", 5}}})}, {"csp", 3}});
  EXPECT_EQ(PlayerInfoModel().getDiamond(), diamonds + 50);
  EXPECT_EQ(reward(), "Diamonds x50");
  c.waitUntilIdle();
  c.tapNow("mask");  // only finishes the animation
  EXPECT_EQ(reward(), "Diamonds x50");
  c.seconds(0.3);
  c.tapNow("mask");
  EXPECT_EQ(reward(), "Club Star Points x3");
  c.tapNow("mask");
  EXPECT_EQ(reward(), "Club Star Points x3") << "a double tap must not skip a reward";
  c.seconds(0.3);
  c.tapNow("mask");
  EXPECT_EQ(reward(), CardModel::fromCatalogue("Ardoisier4").getName());
  EXPECT_EQ(c.text("rewardBox/card/playerLevel"), "5");
  c.seconds(0.3);
  c.tapNow("mask");
  c.tapNow("mask");
  EXPECT_TRUE(open());
  c.seconds(0.5);
  EXPECT_FALSE(open());
}

TEST_F(ShowRewardTest, ShowsManyRewardsInOneList) {
  show({{"d", 0},
        {"m", 5},
        {"item", makeItemList(1001)},
        {"eqs", makeItemList("1101")},
        {"coupon", makeItemList(1)}},
       {.title = "Visited"});
  EXPECT_EQ(c.text("titleInfo"), "Visited");
  c.tap("mask");
  c.seconds(1);
  EXPECT_TRUE(open());  // the page ignores touches until it's ready
  c.seconds(3);
  EXPECT_EQ(c.text("scroll/0/addNumText"), "x5") << c.tree();
  EXPECT_FALSE(c.isVisible("scroll/0/name"));
  EXPECT_TRUE(c.isVisible("scroll/3/name")) << "coupons must show their names";
  c.tap("mask");
  c.seconds(0.5);
  EXPECT_FALSE(open());
  EXPECT_EQ(told, std::vector<std::string>{"closed null"});
}

TEST_F(ShowRewardTest, OpensNoPageIfThereIsNothingToShow) {
  show({{"exchangeItem", makeItemList(1)}});
  EXPECT_FALSE(open()) << c.tree();
  show(Value::record());
  EXPECT_FALSE(open()) << c.tree();
}

TEST_F(ShowRewardTest, AnnouncesANewLevelAfterTheRewardPageCloses) {
  const Value given = club.give({{"exp", 5000}});
  bool goesOn = false;
  launch([&]() -> Task<> { goesOn = co_await showReward(given); });
  c.seconds(1);
  EXPECT_GT(PlayerInfoModel().getLevel(), 20);
  EXPECT_TRUE(told.empty());
  c.tapNow("mask");
  c.seconds(0.35);
  EXPECT_FALSE(open());
  EXPECT_TRUE(told.empty());
  EXPECT_FALSE(goesOn);
  c.seconds(0.2);
  EXPECT_EQ(told, (std::vector<std::string>{"closed " + toJson(given), "level"}));
  EXPECT_TRUE(goesOn);
}

TEST_F(ShowRewardTest, AnnouncesANewLevelEvenIfThePageCannotOpen) {
  assets().remove("Assets/MorvaneRes/Game/UI/Scene/Congratulations/Congratulations.prefab");
  showReward({});
  showReward("odd");
  show({{"exp", 5000}});
  EXPECT_NE(c.errors(), "");
  EXPECT_EQ(told, std::vector<std::string>{"level"});
  EXPECT_EQ(PlayerInfoModel().getExp(), club.info["exp"].num());
}

// With any damaged reply, the player must be able to leave the page, and must not lose anything.
TEST_F(ShowRewardTest, ThePageCanBeClosedEvenIfTheRewardDataIsDamaged) {
  const Value whole = club.give({{"d", 5},
                                 {"exp", 9},
                                 {"card", makeItemList("Ardoisier4")},
                                 {"item", makeItemList(1001)},
                                 {"eqs", makeItemList("1101")},
                                 {"cardPiece", makeItemList("Ardoisier4")},
                                 {"paster", makeItemList("1")},
                                 {"medal", makeItemList("1001")},
                                 {"redPacket", makeItemList(5001)},
                                 {"mDetail", Value::list({3, 4})},
                                 {"m", 7}});
  const Value cardsBefore = stored::PlayerCardsByPcid.get().clone();
  DataFuzzer fuzzer;
  for (int i = 0; i < 500; ++i) {
    const Value reward = Value::record();
    for (const auto& [key, value] : whole.entries())
      if (fuzzer.oneIn(4)) reward.set(key, value);
    const Value fuzzed = fuzzer.fuzzed(reward);
    showReward(fuzzed);
    for (int taps = 0; taps < 20 && (c.seconds(0.6), open()); ++taps) c.tap("mask");
    ASSERT_FALSE(open()) << toJson(fuzzed);
    for (const auto& [pcid, card] : cardsBefore.entries())
      ASSERT_EQ(card, stored::PlayerCardsByPcid.get()[pcid]) << toJson(fuzzed);
    c.seconds(1);
  }
}

TEST_F(ShowRewardTest, ARestartCancelsTheAnnouncementOfANewLevel) {
  show({{"exp", 5000}});
  c.host().restart();
  c.seconds(1);
  EXPECT_TRUE(told.empty());
}

// Nearly half of the cards play in more than one line.
TEST_F(ShowRewardTest, TheSharedTextForANewCardMatchesItsFirstPosition) {
  for (const auto& [first, occasion] :
       {std::pair{"MF#FW", "GachaMF"}, {"FW#MF", "GachaFW"}, {"GK", "GachaGK"}}) {
    Value drawn;
    for (const auto& [cid, row] : tables()["Card"].entries())
      if (row["mainPosition"] == first) drawn = cid;
    show({{"card", makeItemList(drawn)}}, {.canShare = true});
    EXPECT_EQ(static_cast<ShareButton&>(*c.find("shareBtn")).shareCall.args[0], occasion) << first;
    dialogs().closeScreenDialogs();
    c.seconds(1);
  }
}

TEST_F(ShowRewardTest, TheShareButtonIsHiddenInTheSharedPicture) {
  std::vector<bool> onPicture;
  events().addEvent(ShareRenderComplete, [&] { onPicture.push_back(c.isVisible("shareBtn")); });
  show({{"card", makeItemList("Ardoisier4")}}, {.canShare = true});
  EXPECT_TRUE(c.isVisible("shareInfo"));
  stored::IsShareTaskComplete.set(true);
  send(Event<>{"ShareTask_UpdateState"});
  EXPECT_FALSE(c.isVisible("shareInfo"));
  c.tap("shareBtn");
  send(ShareRenderComplete);
  EXPECT_FALSE(onPicture.front());
  EXPECT_TRUE(c.isVisible("shareBtn"));
}

}  // namespace
}  // namespace club
