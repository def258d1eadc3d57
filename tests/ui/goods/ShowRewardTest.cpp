/*
 * Shows a reward with two kinds of goods over a sample account and checks that the account is
 * credited at once, while the popup goes through the goods one tap at a time.
 */
#include "ui/goods/ShowReward.h"

#include "support/Player.h"
#include "trial/SampleAccount.h"
#include "ui/account/Account.h"
#include "ui/account/LevelNotices.h"
#include "ui/account/PlayerInfoModel.h"
#include "ui/account/Stock.h"

namespace club {
namespace {

struct ShowRewardTest : testing::Test {
  Player c;
  SampleAccount club;

  ShowRewardTest() { takeAccount(club.reply()); }
  void show(const Value& contents, const RewardPopup& options = {}) {
    showReward(contents, options);
    c.seconds(0.6);
  }
};

TEST_F(ShowRewardTest, ShowsAFewGoodsOneByOne) {
  const double before = PlayerInfoModel().getDiamond();
  // num is what the player holds afterwards and add what he gained, so the stock says 30 and the
  // popup x5.
  show({{"d", 50}, {"item", Value::list({{{"id", 1001}, {"num", 30}, {"add", 5}}})}});
  EXPECT_EQ(PlayerInfoModel().getDiamond(), before + 50);
  EXPECT_EQ(ItemsMapModel.getNum(1001), 30);
  EXPECT_EQ(c.text("rewardBox/item/addNumText"), "x50") << c.tree();
  c.tap("mask");
  EXPECT_EQ(c.text("rewardBox/item/addNumText"), "x5");
  c.tap("mask");
  c.seconds(0.5);
  EXPECT_THROW(c.find("rewardBox"), std::runtime_error);
}

}  // namespace
}  // namespace club
