#include "core/ItemList.h"
#include "game/items/RewardRow.h"
#include "libs/Text.h"
#include "support/Client.h"

namespace club {
namespace {

const Value everything = {{"paster", makeItemList("1")},
                          {"coupon", makeItemList(1)},
                          {"pasterPiece", makeItemList(1)},
                          {"cardPiece", makeItemList("Ardoisier4")},
                          {"redPacket", makeItemList(5001)},
                          {"equipPiece", makeItemList("1101")},
                          {"eqs", makeItemList("1101")},
                          {"medal", makeItemList("1001")},
                          {"exchangeItem", makeItemList(1)},
                          {"item", makeItemList(1001)},
                          {"card", makeItemList("Ardoisier4")},
                          {"blackM", 1},
                          {"pp", 1},
                          {"bs", 1},
                          {"sd", 1},
                          {"envelope", {{"id", Value::list({1001})}}},
                          {"csp", 1},
                          {"fp", 1},
                          {"exp", 1},
                          {"sp", 1},
                          {"lp", 1},
                          {"m", 1},
                          {"d", 1},
                          {"gh", 1},
                          {"bagLimit", 1},
                          {"vip", {{"lvl", 2}}}};

std::string shown(const Value& contents, const RewardOptions& options = {}) {
  std::vector<std::string> all;
  for (const GameItem& item : rewardsIn(contents, options)) {
    const bool isCurrency = item.kind == "item" && item.id.num() < 1000;
    all.push_back((isCurrency ? "#" + item.id.text() : std::string(item.kind)) +
                  (item.count == 1 ? "" : ":" + Value(item.count).text()));
  }
  return join(all, " ");
}

const std::string currencies = "#4 #3 #9 #5 #6 #7 #8 #14 envelope:0 #11 #12 #13 #17 ",
                  things = "item medal eqs equipPiece redPacket cardPiece pasterPiece coupon paster";

TEST(RewardList, AlwaysListsItemsInTheSameOrder) {
  Client c;
  EXPECT_EQ(shown(everything), currencies + "card " + things);
  EXPECT_EQ(shown(everything, {.showsCurrencies = false, .showsCards = false}), things);
  EXPECT_EQ(shown(everything, {.showsCurrencies = false, .groupsPiecesWithCards = true}),
            "card cardPiece item medal eqs equipPiece redPacket pasterPiece coupon paster");
}

TEST(RewardList, LeavesOutInvalidItems) {
  Client c;
  const Value item = makeItemList(1001)[0],
              damaged = {{"item", Value::list({"x", {}, item, 5})}, {"card", 7}};
  EXPECT_EQ(shown(damaged), "item");
}

TEST(RewardList, ShowsEventItemsOnlyInEditionsThatHaveThem) {
  Client c({.flags = {"lang_orv"}});
  EXPECT_EQ(shown({{"exchangeItem", makeItemList(1, 3)},
                   {"item", makeItemList(1001)},
                   {"medal", makeItemList("1001")}}),
            "item exchangeItem:3 medal");
}

TEST(RewardList, ShowsTheAmountGainedNotTheNewTotal) {
  Client c;
  EXPECT_EQ(shown({{"d", 0}, {"m", 500}}), "#3:500");
  EXPECT_EQ(shown({{"m", 1000}, {"mDetail", Value::list({600, 400})}}), "#3:600 #3:400");
  EXPECT_EQ(shown({{"exp", 0}}), "#6:0");
  EXPECT_EQ(shown({{"exp", {{"exp", 90}, {"addExp", 0}}}}), "");
  EXPECT_EQ(shown({{"exp", {{"exp", 90}, {"addExp", 30}}}}), "#6:30");
  EXPECT_EQ(shown({{"item", 5}, {"card", "none"}, {"m", "much"}}), "");
}

struct Row : View {
  Ui<Node> rewards{this, "rewards"};
};

TEST(RewardList, ACustomNameColourDoesNotApplyToCards) {
  Client c;
  const auto row = c.open<Row>();
  const Color red{1, 0, 0};
  showRewards(
      *row->rewards,
      {{"card", makeItemList("Ardoisier4")}, {"item", makeItemList(1001)}, {"eqs", makeItemList("1101")}},
      {.box = {.nameColor = red, .nameShadowColor = red, .countFontSize = 11}});
  c.frames(2);
  const auto text = [&](const char* path) { return std::dynamic_pointer_cast<Text>(c.find(path)); };
  EXPECT_NE(text("rewards/0/name")->color, red);
  EXPECT_EQ(text("rewards/1/name")->color, red);
  EXPECT_EQ(text("rewards/1/addNumText")->fontSize, 11);
  EXPECT_EQ(text("rewards/2/addNumText")->fontSize, 16);
}

TEST(RewardList, NewRewardsReplaceThePreviousOnes) {
  Client c;
  const auto row = c.open<Row>();
  const auto texts = [&](const std::string& box) {
    return (c.isVisible(box + "name") ? c.text(box + "name") : "") +
           (c.isVisible(box + "addNum") ? c.text(box + "addNumText") : "");
  };
  showRewards(*row->rewards, {{"m", 5}, {"d", 1}});
  c.frames();
  EXPECT_EQ(showRewards(*row->rewards, {{"coupon", makeItemList(1, 12500)}}, {.box = {.showsCount = false}}),
            1u);
  appendRewards(*row->rewards, {{"item", makeItemList(1001, 12500)}});
  c.frames();
  ASSERT_EQ(row->rewards->children().size(), 2u);
  EXPECT_EQ(texts("rewards/0/"), "40%-Off SS Couponx12500");
  EXPECT_EQ(texts("rewards/1/").front(), 'x');
  EXPECT_NE(texts("rewards/1/"), "x12500");
}

}  // namespace
}  // namespace club
