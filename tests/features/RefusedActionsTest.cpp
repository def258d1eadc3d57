// Tries actions of all modes under bad conditions. If a busy server refuses an action, nothing changes. A
// second try succeeds exactly once, even if its reply is lost, and the client then has the server's values.
// If the player can't pay, the client sends no request and shows where to get more.
#include <regex>

#include "features/cardDetail/panels/Panels.h"
#include "features/cardList/PieceStore.h"
#include "features/store/Pages.h"
#include "game/Screens.h"
#include "game/account/PlayerCardsMapModel.h"
#include "game/account/Stock.h"
#include "support/Asked.h"
#include "support/ClubTest.h"
#include "trial/arena/Arena.h"
#include "trial/guild/Guilds.h"

namespace club {
namespace {

struct Deed {
  const char *name, *request;
  ScreenCall where;
  std::vector<const char*> way, touches;  // the last touch sends the request
};

// The player's cards by id: a grown card and its copy, a card with all equipment, and a new card
constexpr int grown = 7, copy = 8, ready = 9, young = 10;
ScreenCall cardPage(int pcid, int number) {
  return CardDetail(Value::list({pcid}), 0, Value(), number, false);
}

struct Deeds : ClubTest, testing::WithParamInterface<Deed> {
  Deeds() : ClubTest({.level = 40}) {
    for (const char* currency : {"d", "bkd", "m", "sd", "pp"}) club.info.set(currency, 5'000'000);
    club.info["vip"].set("lvl", 3);
    club.modeState("friends")["friends"].set("manager7", Value::record());
    joinGuild(club, 2, 1);  // as the leader
    for (const char* medal : {"silverM", "goldM"}) arenaStateOf(club)["medals"].set(medal, 9'999);
    giveCards();
    logInAgain();
    stored::IsBeginnerCarnivalOpen.set(true);
    open(Album);  // a background on which nothing moves
  }

  void giveCards() {
    for (const int pcid : {grown, copy, ready}) {
      const Value card =
          club.card("Acudim4", pcid == ready ? CardLevels{.lvl = 10} : CardLevels{.lvl = 40, .upgrade = 4});
      card.set("pcid", pcid);
      for (const Value& slot : card["equips"].items()) slot.set("isEquip", pcid != copy);
      if (pcid != copy) continue;
      const Value slots = card["equips"];
      club.give({{"eqs", makeItemList(slots[0]["eid"])}, {"equipPiece", makeItemList(slots[1]["eid"], 999)}});
    }
    club.card("Acudim4").set("pcid", young);
    const Value given = club.give({{"medal", Value::list({{{"id", 1001}, {"num", 2}}})},
                                   {"paster", makeItemList("83")},
                                   {"pasterPiece", makeItemList(2, 9'999)},
                                   {"cardPiece", makeItemList(generalPiece, 9'999)}});
    ask(server, "medal/equip", {{"pcid", ready}, {"pmid", given["medal"][0]["pmid"]}, {"position", 1}});
    ask(server, "paster/equip", {{"pcid", ready}, {"ptid", given["paster"][0]["ptid"]}});
    server.received.clear();
  }

  // Returns the page without clocks and sounds, which change all the time.
  std::string page() const {
    return std::regex_replace(c.tree(), std::regex(R"([0-9:]*:[0-9]+|\n  AudioManager.*)"), "");
  }
  void tapAll(const std::vector<const char*>& names) {
    for (const char* name : names) tap(name);
  }
};

// Removes fields that only describe how the player got something.
void forgetAsides(const Value& reply) {
  if (reply.isRecord())
    for (const char* aside : {"add", "advanceTmp", "ptid", "teamType", "friendsCount", "friendsLimit"})
      reply.take(aside);
  for (const auto& [name, part] : reply.entries()) forgetAsides(part);
  for (const Value& part : reply.items()) forgetAsides(part);
}

Value account() {
  const Value all =
      Value::list({stored::PlayerInfo.get(), stored::SavedLineUps.get(), PlayerCardsMapModel().data,
                   ItemsMapModel.getMap(), EquipsMapModel.getMap(), EquipPieceMapModel.getMap(),
                   CardPastersMapModel.getMap(), PlayerMedalsMapModel.getMap(), PlayerPiecesMapModel.getMap(),
                   PasterPiecesMapModel.getMap()})
          .clone();
  forgetAsides(all);
  return all;
}

std::string nameOf(const testing::TestParamInfo<Deed>& deed) { return deed.param.name; }

struct RefusedActions : Deeds {};

TEST_P(RefusedActions, ChangeNothingAndCanBeRetried) {
  const auto& [name, request, where, way, touches] = GetParam();
  go(where);
  waitUntilIdle();
  tapAll(way);
  c.seconds(3);  // until toasts have closed
  const Value before = account();
  const std::string shown = page();
  server.shouldRefuse = [&](const std::string& path) { return path == request; };
  tapAll(touches);
  server.shouldRefuse = {};
  ASSERT_EQ(requestCount(request), 1) << c.tree();
  tap("button2");  // closes the message
  EXPECT_EQ(account(), before);
  c.seconds(5);  // until the wheel stops
  EXPECT_EQ(page(), shown);
  server.once(request, {.fault = ConnectionFault::ReplyLost});
  tapAll(touches);
  tap("button1");  // sends the request again
  EXPECT_EQ(requestCount(request), 3);
  c.seconds(5);
  const Value after = account();
  logInAgain();
  EXPECT_EQ(after, account()) << "the client must have the server's values";
  c.errors();
  EXPECT_TRUE(std::ranges::any_of(server.received, [&](const ServerRequest& each) {
    return each.path == request && each.hasChangedState;
  }));
}

INSTANTIATE_TEST_SUITE_P(
    , RefusedActions,
    testing::Values(
        Deed{"BuyAPlan", "activity/buyGrowthPlan", Activities("GrowthPlanLevel"), {}, {"goPayBtn"}},
        Deed{"CollectADailyGift",
             "activity/cumulativeLogin",
             Activities("DailyLogin"),
             {},
             {"contentArea/rewardBtn"}},
        Deed{"SignInForTheDay", "activity/sign", Activities("Sign"), {}, {"btnSign"}},
        Deed{"SignInToTheGuild", "guild/sign", EnterGuild(), {"btnSign"}, {"btnMoneySign"}},
        Deed{
            "CollectATaskReward", "activity/receive", BeginnersCarnival(), {}, {"detailScroll/0/btnOperate"}},
        Deed{"BuyAVipBag", "store/vipbag", Recharge("vip", 1), {}, {"vipPages/0/buyBtn"}},
        Deed{"BuyEnergy", "user/buySP", BuyEnergy(), {}, {"buyButton"}},
        Deed{"BuyCardSlots", "mall/buy", Capacity(), {}, {"btnConfirm"}},
        Deed{"BargainForASponsor", "transport/changeRandSponsor", Escorts(), {}, {"bargainBtn"}},
        Deed{"SignTheBestSponsor", "transport/changeMaxSponsor", Escorts(), {}, {"bestBtn", "button2"}},
        Deed{"GiveEnergy", "friends/donateSp", Friends(), {"manager"}, {"friends/0/btnGiftPower"}},
        Deed{"StartBuilding", "build/upgrade", Grounds(), {"Park"}, {"btnLevelUp"}},
        Deed{"FinishABuilding",
             "build/upgradeCompleted",
             Grounds(),
             {"Park", "btnLevelUp", "btnClose"},
             {"Park", "btnComplete", "button2"}},
        Deed{"Draw", "store/ten", Draws(), {}, {"buyTen", "button2"}},
        Deed{"Explore", "visit/gacha", Activities("TimeLimitVisit"), {}, {"btnTen"}},
        Deed{"CollectEnergy",
             "friends/receiveSp",
             Friends(),
             {"manager", "sendAllButton", "messages"},
             {"btnReceiveAll"}},
        Deed{"ChallengeOnTheLadder", "ladder/start", Ladder(), {}, {"rivals/0/btnChallenge"}},
        Deed{"OpenAGiftBox", "store/useItem", Bag(), {"item", "goods/2/btnClick"}, {"useBtn"}},
        Deed{"SaveTheGuildsSettings",
             "guild/cMulitInfo",
             EnterGuild(),
             {"btnGuildSetting", "level/plusBtn"},
             {"btnSave"}},
        Deed{"CollectAnHonour", "honor/receive", HonourPalace(), {"Collection"}, {"honours/0/btnCollect"}},
        Deed{"SignAFootballer", "transfer/sign", TransferMarket(), {}, {"players/0/btnBuy", "button2"}},
        Deed{"CollectADailyTaskReward",
             "reward/receive",
             TaskRewards(),
             {"daily"},
             {"scrollView/0/btnReceive"}},
        Deed{"SweepTheWorldBoss",
             "activity/worldBossSweep",
             Activities("WorldBoss"),
             {"bosses/0"},
             {"btnSweep"}},
        Deed{"BuyAGiftBox",
             "store/buyGiftBoxByBlackDiamond",
             Shop("giftBox"),
             {"giftBoxItemList/0"},
             {"confirmBtn"}},
        Deed{"BuyAFootballerWithACoupon",
             "luckWheel/buy",
             Activities("LuckWheel"),
             {"btnDiscountStore"},
             {"contentParent/2/btnBuyTop", "btnBuy"}},
        Deed{"SpinTheWheel", "luckWheel/dial", Activities("LuckWheel"), {}, {"btnStartWheel"}},
        Deed{"HuntForTreasure",
             "snatch/gacha",
             Activities("TimeLimitSnatch"),
             {},
             {"btnOneIndiana", "button2"}},
        Deed{"SweepAStage", "quest/sweep", StoryMap("Q101", false, Value()), {}, {"sweepOnce"}},
        Deed{"PlaceABet",
             "lottery/stake",
             Activities("QuizLottery"),
             {"lobbyBoard/0/winButton", "plusBtn"},
             {"btnConfirm"}}),
    nameOf);

INSTANTIATE_TEST_SUITE_P(
    WithCards, RefusedActions,
    testing::Values(
        Deed{"GiveACardExperience", "card/addExp", cardPage(young, 0), {"btnLevelUp"}, {"level1"}},
        Deed{"Train", "card/advance", cardPage(grown, 2), {}, {"btnTrain"}},
        Deed{"TrainSeveralTimes",
             "card/smartAdvance",
             cardPage(grown, 2),
             {"trainIntellect", "attribute2"},
             {"btnTrain"}},
        Deed{"SaveATrainingResult", "card/advanceConfirm", cardPage(grown, 2), {"btnTrain"}, {"btnSave"}},
        Deed{"UpgradeASkill", "card/skillLvlUp", cardPage(grown, 0), {"skillsMap/s1"}, {"itemArea"}},
        Deed{"Ascend",
             "card/ascend",
             cardPage(grown, 3),
             {"btnPlus", "scroll/0/btnArea", "btnConfirm"},
             {"btnAscend", "button2"}},
        Deed{"Upgrade", "card/upgrade", cardPage(ready, 0), {}, {"btnAdvance"}},
        Deed{"PutOnEquipment", "card/upgradeEquips", cardPage(copy, 0), {"equipsMap/s1"}, {"btnEquip"}},
        Deed{"CombineEquipment", "equip/incorporate", cardPage(copy, 0), {"equipsMap/s2"}, {"btnComposite"}},
        Deed{"PutOnAllEquipment", "card/quickUpgrade", cardPage(copy, 0), {}, {"btnOnekey"}},
        Deed{"TrainInAPanel", "card/advance", cardDetail::TrainPanel(grown), {}, {"btnBreak"}},
        Deed{"SaveATrainingInAPanel",
             "card/advanceConfirm",
             cardDetail::TrainPanel(grown),
             {"btnBreak"},
             {"btnSave"}},
        Deed{"UpgradeInAPanel", "card/upgrade", cardDetail::UpgradePanel(ready), {}, {"btnUpgrade"}},
        Deed{"TakeABadgeOff", "medal/unloadMedal", MedalFitting(1, ready), {}, {"btnEquip"}},
        Deed{"TakeAStickerOff",
             "paster/unEquip",
             CardStickers(ready, false),
             {"stickers/0/pasterView/btnClick"},
             {"btnUse", "button2"}},
        Deed{"DismantleManyBadges",
             "medal/decompositionAll",
             Medals(),
             {"btnAutoSplit", "qualityArea/1"},
             {"btnConfirm", "button2"}},
        Deed{"DismantleABadge", "medal/decomposition", Medals(), {}, {"btnSplit", "button2"}},
        Deed{"UpgradeABadge", "medal/upgrade", Medals(), {"btnStrengthin", "btnUpgrade"}, {"btnConfirm"}},
        Deed{"BuyACardWithFragments",
             "card/incorporateSpecial",
             cardList::PlayerPieceStore(),
             {},
             {"offers/0/btnBuy", "button2"}},
        Deed{"BuyAStickerWithFragments",
             "paster/incorporate",
             cardList::StickerPieceStore(2),
             {},
             {"offers/0/btnBuy", "button2"}},
        Deed{"SaveALineUp", "team/save", LineUp(), {"teamTwo", "automaticBtn"}, {"saveBtn"}},
        Deed{"ClearALineUp",
             "team/clear",
             LineUp(),
             {"teamTwo", "automaticBtn", "saveBtn"},
             {"clearFormationBtn", "button2"}},
        Deed{"PutAStickerOn",
             "paster/equip",
             CardStickers(grown, false),
             {"btnAppend"},
             {"stickers/0/btnUse"}},
        Deed{"PutABadgeOn", "medal/equip", MedalFitting(1, grown), {"medals/0/btnClick"}, {"btnEquip"}},
        Deed{
            "TrainWithoutADrill", "littleGame/sweep", Training(), {"shoot", "scroll/0/btnClick"}, {"sweep"}}),
    nameOf);

INSTANTIATE_TEST_SUITE_P(
    InModes, RefusedActions,
    testing::Values(
        Deed{"SignUpForATournament", "arena/sign", Arena(), {}, {"silver/btnState", "button2"}},
        Deed{"PlayInTheStory", "quest/accept", StoryMap("Q101", false, Value()), {}, {"startBtn"}},
        Deed{"PlayForThePowerTarget",
             "activity/activityTimeLimitChallengeFight",
             PowerTarget(),
             {},
             {"challengeBtn"}},
        Deed{"PlayAFriend", "friends/match", Friends(), {"manager", "friends/0/btnViewDetail"}, {"btnMatch"}},
        Deed{"LeaveATournament",
             "arena/unsign",
             Arena(),
             {"silver/btnState", "button2"},
             {"silver/btnState", "button2"}},
        Deed{"SpendArenaMedals",
             "arena/buyArenaStore",
             Arena(),
             {"btnStore"},
             {"offers/0/btnBuy", "purchaseBtn"}},
        Deed{"BuyInThePeakStore",
             "peak/exchangeNormalItem",
             PeakSeries(),
             {"storeBtn"},
             {"offers/0/btnBuy", "purchaseBtn"}},
        Deed{"BuyAPeakBox",
             "peak/exchangeMysteryBox",
             PeakSeries(),
             {"storeBtn"},
             {"dPurchaseBtn", "purchaseBtn"}},
        Deed{"RefreshThePeakStore",
             "peak/shopRefresh",
             PeakSeries(),
             {"storeBtn", "PeakStore/refreshBtn"},
             {"PeakShopRefreshDialog/refreshBtn"}},
        Deed{"RefreshTheLadderStore",
             "ladder/storeRefresh",
             Ladder(),
             {"btnShop", "btnRefresh"},
             {"btnRenew"}},
        Deed{"SignUpForAWar", "guildWar/sign", EnterGuild(), {"btnWar"}, {"btnSign", "button2"}},
        Deed{"SendAGuard", "guildWar/deploy", EnterGuild(), {"btnWar", "post1"}, {"members/1/btnPlace"}},
        Deed{"AcceptAFriend", "friends/accept", Friends(), {"add", "btnApply"}, {"applicants/0/btnAgree"}},
        Deed{"RefuseAFriend", "friends/reject", Friends(), {"add", "btnApply"}, {"applicants/0/btnRefuse"}}),
    nameOf);

struct UnaffordableActions : Deeds {};
TEST_P(UnaffordableActions, LeadToTheRechargePage) {
  const auto& [name, request, where, way, touches] = GetParam();
  go(where);
  waitUntilIdle();
  tapAll(way);
  for (const char* currency : {"d", "bkd"}) club.info.set(currency, 0);
  logInAgain();
  const int before = requestCount(request);
  tapAll(touches);
  EXPECT_EQ(requestCount(request), before);
  tap("button2");
  EXPECT_TRUE(c.has("chargeContent")) << c.tree();
}

INSTANTIATE_TEST_SUITE_P(
    , UnaffordableActions,
    testing::Values(
        Deed{"BuyEnergy", "user/buySP", BuyEnergy(), {}, {"buyButton"}},
        Deed{"BuyCardSlots", "mall/buy", Capacity(), {}, {"btnConfirm"}},
        Deed{"BuyAPlan", "activity/buyGrowthPlan", Activities("GrowthPlanLevel"), {}, {"goPayBtn"}},
        Deed{"BuyAFootballerFromTheAgent",
             "store/buyMystery",
             store::MysteryShop(),
             {},
             {"scrollView/0/btnBuy", "button2"}},
        Deed{"RefreshTheAgentsOffers",
             "store/refreshMystery",
             store::MysteryShop(),
             {},
             {"refresh", "button2"}},
        Deed{"BuyAFootballerWithACoupon",
             "luckWheel/buy",
             Activities("LuckWheel"),
             {"btnDiscountStore"},
             {"contentParent/2/btnBuyTop"}},
        Deed{"RefreshTheCoupons",
             "luckWheel/refresh",
             Activities("LuckWheel"),
             {"btnDiscountStore"},
             {"btnRefresh"}},
        Deed{"BuyGoods", "store/itembuy", Shop("item"), {}, {"storeItemList/0/priceBtn", "purchaseBtn"}},
        Deed{"BuyAGiftBox",
             "store/buyGiftBoxByBlackDiamond",
             Shop("giftBox"),
             {"giftBoxItemList/0"},
             {"confirmBtn"}}),
    nameOf);

}  // namespace
}  // namespace club
