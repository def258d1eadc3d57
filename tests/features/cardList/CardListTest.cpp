#include <algorithm>

#include "core/Lang.h"
#include "core/Tables.h"
#include "features/cardList/AlbumGrid.h"
#include "features/cardList/CardOrder.h"
#include "features/cardList/PieceStore.h"
#include "features/cardList/Search.h"
#include "game/Screens.h"
#include "game/account/PlayerCardsMapModel.h"
#include "game/account/PlayerInfoModel.h"
#include "game/account/Stock.h"
#include "game/card/CardSources.h"
#include "game/card/CardStrength.h"
#include "game/team/PlayerTeamsModel.h"
#include "support/ClubTest.h"
#include "tessel/control/ScrollList.h"

namespace club::cardList {
namespace {

struct CardListTest : ClubTest {
  std::vector<Value> ids() const { return PlayerCardsMapModel().getCardList(); }
  std::vector<CardModel> cards() const {
    std::vector<CardModel> all;
    for (const Value& pcid : ids()) all.push_back(CardModel::owned(pcid));
    return all;
  }
  // Adds a card outside the line-up.
  Value recruit(const std::string& cid, double since = 0) {
    const Value card = club.card(cid);
    card.set("c_t", since);
    return card;
  }
  size_t placeOf(const Value& pcid, const SortOrder& sorting) const {
    const std::vector<Value> order = sortedCardIds(cards(), sorting);
    return static_cast<size_t>(std::ranges::find(order, pcid.text(), &Value::text) - order.begin());
  }
  // Scrolls to the card, and returns the name of its cell.
  std::string cell(const Value& pcid) const {
    const size_t index = placeOf(pcid, {"default", true});
    static_cast<ScrollList&>(*c.find("cards")).scrollToCellImmediate(index);
    return "cards/" + std::to_string(index);
  }
  double balance() const { return PlayerInfoModel().getMoney(); }
};

// ---- Order and search ----

TEST_F(CardListTest, SortingByNameOrQualityKeepsCopiesTogether) {
  const Value good = recruit("Maravel5"), poor = recruit("Maravel5"), between = recruit("Charbonnet5");
  good.set("lvl", 50);
  between.set("lvl", 25);
  logInAgain();
  const auto power = [](const Value& card) { return getPower(CardModel::owned(card["pcid"])); };
  ASSERT_TRUE(power(good) > power(between) && power(between) > power(poor));
  for (const char* by : {"default", "quality", "name"})
    for (const bool falls : {true, false})
      EXPECT_EQ(placeOf(poor["pcid"], {by, falls}), placeOf(good["pcid"], {by, falls}) + 1) << by << falls;
  const std::vector<Value> order = sortedCardIds(cards(), {"default", true});
  EXPECT_TRUE(isPlayerAmongStarters(PlayerTeamsModel().getCurrentTeam(), order[10]));
  EXPECT_TRUE(isPlayerOnBench(PlayerTeamsModel().getCurrentTeam(), order[11]));
}

TEST_F(CardListTest, ASpareCopyOfAStarterIsListedAfterTheBench) {
  const Value starter = sortedCardIds(cards(), {"default", true})[0];
  const Value spare = recruit(CardModel::owned(starter).getCid().text());
  logInAgain();
  const std::vector<Value> order = sortedCardIds(cards(), {"default", true});
  EXPECT_TRUE(isPlayerAmongStarters(PlayerTeamsModel().getCurrentTeam(), order[10]));
  EXPECT_GT(placeOf(spare["pcid"], {"default", true}), 11U);
}

TEST_F(CardListTest, ASearchFindsOnlyCardsThatMeetAllCriteria) {
  const CardModel card = cards().front();
  const Value skill = card.getSkills()[0]["sid"], nation = card.getNation();
  const std::string name = card.getEnglishName(), position = card.getPosition()[0].text();
  const struct {
    Value search;
    bool found;
  } cases[] = {
      {{}, true},
      {{{"nation", nation}, {"positions", Value::list({position})}}, true},
      {{{"nation", "Nowhere"}, {"positions", Value::list({position})}}, false},
      {{{"name", toLowerCase(name)}}, true},
      {{{"name", "%("}}, false},
      {{{"skills", Value::list({skill})}}, true},
      {{{"skills", Value::list({skill, "none"})}}, false},
      {{{"qualities", Value::list({"7", std::to_string(card.getCardQuality())})}}, true},
      {{{"qualities", Value::list({std::to_string(card.getCardQuality()) + "_Plus"})}}, card.isPlusCard()},
  };
  for (const auto& [search, found] : cases) EXPECT_EQ(matchesSearch(card, search), found) << toJson(search);
}

// ---- The screen ----

TEST_F(CardListTest, SellingACardPaysItsPriceOnlyOnce) {
  const Value card = recruit("Maravel5");
  logInAgain();
  const double price = getValue(CardModel::owned(card["pcid"])), before = balance();
  const size_t owned = ids().size();
  ASSERT_GT(price, 0);
  open(OwnedCards);
  tap("menuButtonGroup/sell");
  tap("cards/0");  // a starter can't be sold
  tap("btnSell");
  tap("button2");  // closes the message that nobody is selected
  tap(cell(card["pcid"]));
  tap("btnCancel");
  EXPECT_FALSE(c.isVisible(cell(card["pcid"]) + "/sell")) << "the selection was cancelled";
  tap(cell(card["pcid"]));
  server.once("card/sell", {.fault = ConnectionFault::ReplyLost});
  tap("btnSell");
  tap("button2");
  tap("button1");  // sends the request again
  EXPECT_EQ(balance(), before + price) << c.tree();
  EXPECT_EQ(balance(), club.info["m"].num());
  EXPECT_EQ(ids().size(), owned - 1);
  c.errors();
}

TEST_F(CardListTest, APartlyFailedSaleStillClearsTheSelection) {
  const Value kept = recruit("Maravel5"), sold = recruit("Maravel4");
  logInAgain();
  open(OwnedCards);
  tap("menuButtonGroup/sell");
  for (const Value& card : {kept, sold}) tap(cell(card["pcid"]));
  server.once("card/sell", {.val = {{"pcids", Value::list({sold["pcid"]})}, {"m", 5}}});
  tap("btnSell");
  tap("button2");
  EXPECT_EQ(c.text("selectCount"), trans("select_player_num", 0)) << c.tree();
  EXPECT_FALSE(c.isVisible(cell(kept["pcid"]) + "/sell"));
}

TEST_F(CardListTest, TheSelectionForASaleSurvivesAVisitToTheStore) {
  const Value first = recruit("Maravel5"), second = recruit("Maravel4");
  logInAgain();
  open(OwnedCards);
  tap("menuButtonGroup/sell");
  for (const Value& card : {first, second}) tap(cell(card["pcid"]));
  tap("btnMoney");
  PlayerCardsMapModel().removeCardData(Value::list({second["pcid"]}));  // exchanged there
  c.back();
  waitUntilIdle();
  EXPECT_EQ(c.text("selectCount"), trans("select_player_num", 1)) << c.tree();
}

TEST_F(CardListTest, SoldCardsDisappearEvenIfTheServerDoesNotListThem) {
  const Value sold = recruit("Maravel5");
  logInAgain();
  open(OwnedCards);
  tap("menuButtonGroup/sell");
  tap(cell(sold["pcid"]));
  server.once("card/sell", {.val = {{"m", 5}}});
  tap("btnSell");
  tap("button2");
  EXPECT_FALSE(PlayerCardsMapModel().getCardData(sold["pcid"]).isRecord());
}

TEST_F(CardListTest, RemovedCardsAreDeselected) {
  const Value gone = recruit("Maravel5"), stays = recruit("Maravel4");
  logInAgain();
  open(OwnedCards);
  tap("menuButtonGroup/sell");
  for (const Value& card : {gone, stays}) tap(cell(card["pcid"]));
  PlayerCardsMapModel().removeCardData(Value::list({gone["pcid"]}));
  EXPECT_EQ(c.text("selectCount"), trans("select_player_num", 1)) << c.tree();
  tap("btnSell");
  tap("button2");
  EXPECT_EQ(lastRequest("card/sell")["pcids"], Value::list({stays["pcid"]}));
}

TEST_F(CardListTest, CardsWithAStickerOrBadgeCannotBeSold) {
  const Value card = recruit("Maravel5");
  for (const char* worn : {"paster", "medals"}) {
    card.set("paster", Value::list());
    card.set(worn, Value::list({club.player["paster"][0].clone()}));
    logInAgain();
    open(OwnedCards);
    tap("menuButtonGroup/sell");
    tap(cell(card["pcid"]));
    tap("button2");  // closes the error message
    EXPECT_FALSE(c.isVisible(cell(card["pcid"]) + "/sell")) << worn << c.tree();
    tap("btnSell");
    tap("button2");  // closes the message that nobody is selected
  }
  EXPECT_EQ(requestCount("card/sell"), 0);
}

TEST_F(CardListTest, SellingACardNeededToAnswerALetterRequiresConfirmation) {
  std::string wanted;
  for (const auto& [cid, letters] : tables()["LetterCards"].entries())
    if (isNeededForLetter(cid)) wanted = cid.text();
  const Value card = recruit(wanted);
  logInAgain();
  open(OwnedCards);
  EXPECT_TRUE(c.isVisible(cell(card["pcid"]) + "/message"));
  tap("menuButtonGroup/sell");
  for (const bool isSure : {false, true}) {
    tap(cell(card["pcid"]));
    tap(isSure ? "button2" : "button1");
    EXPECT_EQ(c.isVisible(cell(card["pcid"]) + "/sell"), isSure) << c.tree();
  }
}

TEST_F(CardListTest, OnlyCardsOutsideTheLineUpCanBeLocked) {
  const Value card = recruit("Maravel5");
  logInAgain();
  open(OwnedCards);
  tap("menuButtonGroup/lock");
  tap("cards/0");
  EXPECT_EQ(requestCount("card/lock"), 0);
  for (const double lock : {1, 0}) {
    tap(cell(card["pcid"]));
    EXPECT_EQ(PlayerCardsMapModel().getCardData(card["pcid"])["lock"], lock);
    EXPECT_EQ(c.isVisible(cell(card["pcid"]) + "/lock"), lock == 1);
  }
}

TEST_F(CardListTest, AtMostThreeSkillsCanBeSelectedForASearch) {
  open(OwnedCards);
  tap("btnSearch");
  tap("skillLayout/0");
  for (const char* skill : {"skills/0", "skills/1", "skills/2", "skills/3"}) tap(skill);
  EXPECT_EQ(c.text("skillInfo"), trans("cardIndex_selectSkillCount", 3, 3)) << "a fourth is too many";
  tap("skills/0");
  tap("skills/3");
  const std::string last = c.text("skills/3/skillName");
  tap("btnSkillConfirm");
  EXPECT_EQ(c.text("skillLayout/0/skillName"), last) << c.tree();
  tap("skillLayout/0");
  c.back();
  EXPECT_TRUE(c.isVisible("mainPage"));
}

TEST_F(CardListTest, TheSearchIsRestoredWhenThePlayerReturns) {
  open(OwnedCards);
  tap("btnSearch");
  tap("posArea/GK");
  tap("btnConfirm");
  const auto keepers = [&] {
    return std::ranges::count_if(cards(), [](const CardModel& card) { return card.plays("GK"); });
  };
  const auto listed = [&] { return static_cast<ScrollList&>(*c.find("cards")).count(); };
  EXPECT_EQ(listed(), static_cast<size_t>(keepers()));
  open(Bag);
  scenes().clearSceneCache();
  c.back();
  waitUntilIdle();
  EXPECT_EQ(listed(), static_cast<size_t>(keepers()));
}

TEST_F(CardListTest, SwitchingToFragmentsClearsAllSearchCriteriaExceptPositions) {
  const auto listed = [&] { return static_cast<ScrollList&>(*c.find("cards")).count(); };
  open(OwnedCards);
  tap("btnSearch");
  tap("posArea/GK");
  c.type("nameInput", "nobody is called that");
  tap("btnConfirm");
  EXPECT_EQ(listed(), 0);
  tap("menuButtonGroup/piece");
  tap("menuButtonGroup/list");
  EXPECT_EQ(listed(), static_cast<size_t>(std::ranges::count_if(
                          cards(), [](const CardModel& card) { return card.plays("GK"); })));
}

TEST_F(CardListTest, SearchingForAQualityAlsoFindsPlusCardsOfThatQuality) {
  Value plus;
  for (const auto& [cid, row] : tables()["Card"].entries())
    if (row["qualitySpecial"].num() == 1) plus = cid;
  const std::string quality = tables()["Card"][plus.text()]["quality"].text();
  for (const CardModel& card : {CardModel::fromCatalogue(plus), CardModel::owned(recruit(plus.text()))}) {
    EXPECT_TRUE(matchesSearch(card, {{"qualities", Value::list({quality + "_Plus"})}}));
    EXPECT_TRUE(matchesSearch(card, {{"qualities", Value::list({quality})}}));
  }
}

TEST_F(CardListTest, TheAlbumCanBeSearchedByPositionNationOrQuality) {
  const auto count = [](const Value& search) {
    size_t found = 0;
    for (const auto& [cid, row] : tables()["Card"].entries())
      found += row["valid"].num() == 1 && matchesSearch(CardModel::fromCatalogue(cid), search);
    return found;
  };
  const auto listed = [&] { return static_cast<ScrollList&>(*c.find("cards")).count(); };
  open(Album);
  go(FieldSearch);
  tap("positions/DC");
  tap("positions/GK");  // replaces the first position
  tap("skills/0");
  for (const char* skill : {"scroll/0", "scroll/1", "scroll/2", "scroll/3", "scroll/1", "scroll/2"})
    tap(skill);
  EXPECT_EQ(c.text("CardIndexSkillList/count"), "1 / 3") << c.tree();
  tap("scroll/0");
  tap("CardIndexSkillList/btnClose");
  tap("SearchBox/btnSearch");
  const Value keepers = {{"positions", Value::list({"GK"})}};
  EXPECT_EQ(listed(), count(keepers)) << c.tree();

  go(FieldSearch);
  waitUntilIdle();
  EXPECT_EQ(c.text("skills/0/skillName"), "?");
  EXPECT_TRUE(c.isVisible("skills/0/empty"));
  tap("nationality/btnOpen");
  tap("nationality/Italy");
  tap("SearchBox/btnSearch");
  EXPECT_EQ(listed(), count({{"nation", "Italy"}})) << c.tree();

  go(QualitySearch, keepers);
  tap("qualities/0");
  tap("btnConfirm");
  EXPECT_EQ(listed(), count({{"positions", Value::list({"GK"})}, {"qualities", Value::list({"7"})}}));
}

TEST_F(CardListTest, TheAlbumLeavesOutDisabledCards) {
  tables()["Card"]["Maravel5"].set("valid", 0);
  open(Album);
  const size_t all = tables()["Card"].size() - 1;
  EXPECT_EQ(static_cast<ScrollList&>(*c.find("cards")).count(), all);
  EXPECT_THAT(c.text("playerNumber"), testing::EndsWith("/" + std::to_string(all)));
}

TEST_F(CardListTest, TheAlbumMarksCardsThatTheClubHasOwned) {
  server.on("album/get", {.val = Value::list({"Almourado7"})});
  open(Album);  // sorted by quality and name
  EXPECT_FALSE(c.isVisible("cards/0/own")) << c.tree();
  EXPECT_TRUE(c.isVisible("cards/1/own"));
}

TEST_F(CardListTest, TheAlbumGridDarkensCardsTheClubHasNeverOwned) {
  const auto grid = c.open<AlbumGrid>();
  grid->initView({"Maravel5", "Charbonnet5"}, {"Charbonnet5"});
  c.frames(3);
  EXPECT_TRUE(c.isVisible("0/mask")) << c.tree();
  EXPECT_FALSE(c.isVisible("1/mask"));
  Value touched;
  Scope listening{&*grid};
  listening.on(AlbumCardSelected, [&](const Value& cid) { touched = cid; });
  tap("1");
  EXPECT_EQ(touched, "Charbonnet5");
}

TEST_F(CardListTest, LeavingTheCardListOrTheAlbumPlaysAnExitAnimation) {
  for (const auto& screen : {OwnedCards, Album}) {
    open(Bag);
    open(screen);
    c.back();
    EXPECT_TRUE(c.has("playerNumber")) << "the exit animation must still be running";
    waitUntilIdle();
    c.seconds(1);
    EXPECT_FALSE(c.has("playerNumber"));
  }
}

// ---- Fragments and slots ----

TEST_F(CardListTest, FragmentsCanBeCombinedIntoACard) {
  const std::string cid = "Maravel5";
  const double needed = tables()["Card"][cid]["cardPiece"].num();
  club.player["cardPiece"].push({{"cid", cid}, {"num", needed}});
  logInAgain();
  const size_t owned = ids().size();
  open(OwnedCards);
  tap("menuButtonGroup/piece");
  for (int index = 0; index < 5; ++index)
    if (c.text("pieces/" + std::to_string(index) + "/name") == tables()["Card"][cid]["name2"].text()) {
      tap("pieces/" + std::to_string(index) + "/btnClick");
      break;
    }
  tap("btnUse");
  c.seconds(1);
  EXPECT_EQ(ids().size(), owned + 1) << c.tree();
  EXPECT_EQ(PlayerPiecesMapModel.getNum(cid), 0);
}

TEST_F(CardListTest, CombiningFragmentsAgainMakesAnotherCopyOfTheSameCard) {
  const double needed = tables()["Card"]["Maravel5"]["cardPiece"].num();
  club.player["cardPiece"].push(
      {{"cid", "Maravel5"}, {"num", 2 * needed + 50}});  // after one card, the other footballer has more
  club.player["cardPiece"].push({{"cid", "Adrikovac5"}, {"num", 2 * needed}});
  logInAgain();
  open(OwnedCards);
  tap("menuButtonGroup/piece");
  int index = 0;
  while (c.text("pieces/" + std::to_string(index) + "/name") != "Maravel") ++index;
  tap("pieces/" + std::to_string(index) + "/btnClick");
  for (const double left : {needed + 50, 50.}) {
    tap("btnUse");
    c.back();  // closes the reward
    waitUntilIdle();
    EXPECT_EQ(PlayerPiecesMapModel.getNum("Maravel5"), left) << c.tree();
  }
  tap("btnUse");
  EXPECT_EQ(c.toast(), "You don't have enough fragments.");
  EXPECT_EQ(PlayerPiecesMapModel.getNum("Maravel5"), 50);
  EXPECT_EQ(PlayerPiecesMapModel.getNum("Adrikovac5"), 2 * needed);
}

TEST_F(CardListTest, TheSelectedFragmentStaysSelectedAfterAVisitToTheStore) {
  for (const char* cid : {"Maravel5", "Adrikovac5"})
    club.player["cardPiece"].push({{"cid", cid}, {"num", 1}});
  logInAgain();
  open(OwnedCards);
  tap("menuButtonGroup/piece");
  tap("pieces/1/btnClick");
  const std::string selected = c.text("pieceInfo/name");
  tap("btnMoney");
  c.back();
  waitUntilIdle();
  EXPECT_EQ(c.text("pieceInfo/name"), selected) << c.tree();
}

TEST_F(CardListTest, BuyingACardRequiresEnoughUniversalFragments) {
  open(PlayerPieceStore);
  const double price = std::stod(c.text("offers/0/cost").substr(1));
  PlayerPiecesMapModel.resetData({{"cid", generalPiece}, {"num", price - 1}});
  tap("offers/0/btnBuy");
  EXPECT_EQ(c.toast(), trans("piece_not_enough"));
  club.player.set("cardPiece", Value::list({{{"cid", generalPiece}, {"num", price}}}));
  logInAgain();
  const size_t owned = ids().size();
  tap("offers/0/btnBuy");
  tap("button2");
  c.seconds(1);
  EXPECT_EQ(ids().size(), owned + 1) << c.tree();
  EXPECT_EQ(PlayerPiecesMapModel.getNum(generalPiece), 0);
}

TEST_F(CardListTest, ABoughtStickerIsMarkedAsOwned) {
  club.give({{"pasterPiece", makeItemList(2, 1'000)}});
  logInAgain();
  open(StickerPieceStore, 2);
  int index = 0;
  const auto mark = [&] { return "offers/" + std::to_string(index) + "/box/symbol"; };
  while (c.isVisible(mark())) ++index;
  tap("offers/" + std::to_string(index) + "/btnBuy");
  tap("button2");
  c.back();  // closes the reward
  waitUntilIdle();
  EXPECT_TRUE(c.isVisible(mark())) << c.tree();
}

TEST_F(CardListTest, CardSlotsAreBoughtOnlyOnceDespiteALostReply) {
  club.info.set("d", 120);
  logInAgain();
  open(OwnedCards);
  const auto places = [this] {
    const std::string count = c.text("playerNumber");
    return std::stoi(count.substr(count.find('/') + 1));
  };
  const int had = places();
  tap("btnPlayerLimit");
  c.tapNow("btnConfirm");
  c.seconds(0.1);
  c.tapNow("btnConfirm");  // a double tap buys once: he hasn't read the next price
  server.once("mall/buy", {.fault = ConnectionFault::ReplyLost});
  tap("btnConfirm");
  tap("button1");  // sends the request again
  EXPECT_EQ(PlayerInfoModel().getDiamond(), 20);
  EXPECT_EQ(club.player["cardBagExtend"], 10);
  EXPECT_EQ(places(), had + 10);
  EXPECT_EQ(c.text("cost"), "x100");
  tap("btnConfirm");  // only 20 diamonds are left
  EXPECT_EQ(requestCount("mall/buy"), 3);
  c.errors();
}

}  // namespace
}  // namespace club::cardList
