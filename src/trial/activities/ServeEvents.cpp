// Events such as top-up rewards, gift boxes and the Harbour Cup
#include <algorithm>
#include <array>
#include <cmath>

#include "core/Tables.h"
#include "libs/Durations.h"
#include "rules/AccountConstants.h"
#include "rules/GameRules.h"
#include "rules/TableConstants.h"
#include "trial/Serve.h"
#include "trial/activities/Activities.h"
#include "trial/league/LeagueSeason.h"
#include "trial/mail/Mail.h"

namespace club {
namespace {

// ---- Recharges ----

constexpr const char *dailyKind = "SerialPay", *severalKind = "MultiSerialPay";
constexpr int seriesLength = 10;  // in days

void recordRecharges(const TrialClub& club) {
  const Value state = club.modeState("events", {{"paid", Value::record()}}), paid = state["paid"];
  const double newDiamonds = purchaseValueInDiamonds(club) - state["seen"].num();
  if (newDiamonds <= 0) return;
  paid.add(Value(club.now()).text(), newDiamonds);
  state.set("seen", purchaseValueInDiamonds(club));
  for (const auto& [moment, amount] : paid.clone().entries())
    if (moment.num() < club.now() - seriesLength * secondsPerDay) paid.take(moment);
}

// Each day of the activity lasts 24 hours, even when the clocks change.
Value paidByDay(const TrialClub& club, const char* kind) {
  const Value days = Value::list();
  const auto [beginsAt, endsAt] = latestActivityPeriod(club, kind);
  for (double day = beginsAt; day < endsAt; day += secondsPerDay) {
    double sum = 0;
    for (const auto& [moment, amount] : club.modeState("events")["paid"].entries())
      if (day <= moment.num() && moment.num() < day + secondsPerDay) sum += amount.num();
    days.push(sum);
  }
  return days;
}

struct PaidDays {
  double price, days;
  Value contents;
};

Value rewardsFor(const TrialClub& club, const char* kind, const Value& paid,
                 const std::vector<PaidDays>& targets) {
  const Value rows = Value::list();
  for (const auto& [price, days, contents] : targets) {
    const Value dayCount =
        std::min(days, static_cast<double>(std::ranges::count_if(
                           paid.elements(), [&](const Value& sum) { return sum.num() >= price; })));
    rows.push({{"value", dayCount},
               {"condition", days},
               {"condition1", price},
               {"conditionDesc", "Days with " + Value(price).text() + " diamonds bought: " + dayCount.text() +
                                     '/' + Value(days).text()},
               {"contents", contents}});
  }
  return addRewardStatus(club, kind, rows);
}

Value dailyRecharge(const TrialClub& club) {
  const Value paid = paidByDay(club, dailyKind);
  return {{"param", paid},
          // One second earlier, so that the client shows the date of the last day
          {"endTime", latestActivityPeriod(club, dailyKind).endsAt - 1},
          {"list", rewardsFor(club, dailyKind, paid, {{60, 1, {{"m", 50'000}}}, {60, 3, {{"d", 60}}}})}};
}

Value severalRecharges(const TrialClub& club) {
  const Value paid = paidByDay(club, severalKind);
  return {{"param", paid},
          {"currTime", club.now()},
          {"list", rewardsFor(club, severalKind, paid,
                              {{60, 1, {{"m", 40'000}}}, {60, 5, {{"d", 50}}}, {300, 1, {{"d", 80}}}})}};
}

Value serverWidePurchases(const TrialClub& club) {
  constexpr int otherPlayersTotal = 4'200, step = 1'000, rewardCount = 10;
  const double total = otherPlayersTotal + growthThisPeriod(club, "ServerPay", purchaseValueInDiamonds(club));
  const Value rows = Value::list();
  for (int i = 1; i <= rewardCount; ++i) {
    const bool isEntitled =
        i <= activities::serverPayRewardsForEverybody || club.info["vip"]["lvl"].num() > 0;
    rows.push({{"value", total},
               {"condition", step * i},
               {"status", RewardStatus::statusFor(isEntitled && total >= step * i)},
               {"contents", {{"m", 10'000 * i}}}});
  }
  return {{"value", total}, {"list", addRewardStatus(club, "ServerPay", rows)}};
}

Value firstRechargeGift() { return {{"d", 100}, {"m", 100'000}}; }

Value firstRecharge(const TrialClub& club) {
  return {{"list", Value::list({{{"subID", 1},
                                 {"status", purchaseValueInDiamonds(club) > 0 ? RewardStatus::Received
                                                                              : RewardStatus::NotEarned},
                                 {"contents", firstRechargeGift()}}})}};
}

void sendFirstRechargeGift(const TrialClub& club) {
  const Value state = club.modeState("events");
  if (purchaseValueInDiamonds(club) <= 0 || state["thanked"].isTruthy()) return;
  state.set("thanked", true);
  sendMail(club, "Thank You", "This is the gift for your first top-up.", firstRechargeGift());
}

// ---- On sale ----

struct PlanOffer {
  const char *kind, *currency;
  double price;
  const char* rewardCurrency;
  double rewardAmount;
};
constexpr PlanOffer plans[] = {{"GrowthPlanLevel", "d", 500, "d", 150},
                               {"GrowthPlan", "m", 200'000, "m", 60'000}};

// A plan is on sale for ten days. Players who have bought it can collect its rewards until the activity ends.
Value planOf(const TrialClub& club, const PlanOffer& plan) {
  constexpr int levels[] = {10, 20, 30, 40, 50};
  constexpr double saleSeconds = 10 * secondsPerDay;
  const auto [beginsAt, endsAt] = latestActivityPeriod(club, plan.kind);
  const double saleSecondsLeft = beginsAt + saleSeconds - club.now();
  const bool isBought = club.modeState(plan.kind)["bought"].isTruthy();
  if (!isBought && saleSecondsLeft <= 0) return {};
  const Value rows = Value::list(), level = club.info["lvl"];
  for (const int requiredLevel : levels)
    rows.push({{"value", level},
               {"condition", requiredLevel},
               {"status", RewardStatus::statusFor(isBought && level.num() >= requiredLevel)},
               {"conditionDesc", "Squad level " + std::to_string(requiredLevel) + " (now {1})"},
               {"diamond", plan.price},
               {"currencyType", plan.currency},
               {"contents", Value::record({{plan.rewardCurrency, plan.rewardAmount}})}});
  return {{"type", plan.kind},
          {"id", 1},
          {"title", "Invest in your club"},
          {"isBuy", isBought},
          {"remainTime", saleSecondsLeft},
          {"showRemainTime", endsAt - club.now()},
          {"list", addRewardStatus(club, plan.kind, rows)}};
}

Value buyPlan(const TrialClub& club, const Value& kind) {
  for (const PlanOffer& plan : plans) {
    if (kind != plan.kind || planOf(club, plan).isAbsent()) continue;
    const Value state = club.modeState(plan.kind);
    if (state["bought"].isTruthy()) throw Refused{"You have already bought this plan."};
    club.pay(plan.currency, plan.price);
    state.set("bought", true);
    return Value::record({{"1", findActivity(club, plan.kind)}});
  }
  throw Refused{"This plan isn't on sale."};
}

struct Box {
  int id, item, count = 1;
  const char* currency;
  double price, oldPrice = 0;
  int limitType = LimitType::Unlimited, limit = 0;
};
constexpr Box boxes[] = {
    {.id = 3,
     .item = 1002,
     .count = 5,
     .currency = "d",
     .price = 40,
     .oldPrice = 80,
     .limitType = LimitType::LimitedPerActivity,
     .limit = 5},
    {.id = 7, .item = CommonConstants::SweepItemId, .count = 10, .currency = "m", .price = 50'000},
    {.id = 1, .item = 1003, .currency = "d", .price = 60, .limitType = LimitType::LimitedPerDay, .limit = 2}};

Value contentsOf(const Box& box, int count) { return {{"item", makeItemList(box.item, box.count * count)}}; }

Value salesOf(const TrialClub& club, const Box& box) {
  const Value sales = box.limitType == LimitType::LimitedPerDay ? today(club, "TimeLimitGiftBag")
                                                                : club.modeState("TimeLimitGiftBag");
  const std::string name = "box" + std::to_string(box.id);
  return sales.ensureRecordAt(name);
}

Value boxesOnSale(const TrialClub& club) {
  const Value store = Value::list();
  for (const Box& box : boxes) {
    store.push({{"idBox", box.id},
                {"contents", contentsOf(box, 1)},
                {"price", box.price},
                {"currencytype", box.currency},
                {"baseboard", 1},
                {"limitType", box.limitType},
                {"limitAmount", box.limit},
                {"buyCount", salesOf(club, box)["cnt"].num()},
                {"plate", ItemPlateType::OrdinaryItemMulti}});
    if (box.oldPrice > 0) store[store.size() - 1].set("ordinalPrice", box.oldPrice);
  }
  return {{"store", store}};
}

Value sellBox(const TrialClub& club, const Value& body) {
  const auto* box = std::ranges::find(boxes, body["idBox"].toint(), &Box::id);
  if (box == std::end(boxes)) throw Refused{"This isn't for sale."};
  const int count = requireCount(body["num"]);
  const Value sale = sell(club, {.currency = box->currency,
                                 .price = box->price * count,
                                 .contents = contentsOf(*box, count),
                                 .count = count,
                                 .record = salesOf(club, *box),
                                 .limit = box->limit});
  return {{"gift", sale["contents"]}, {"cost", sale["cost"]}};
}

// ---- A partial refund of all spending, collected in the last days ----

Value belatedGift(const TrialClub& club) {
  constexpr int refundDivisor = 10;
  constexpr double collectionPeriod = 2 * secondsPerDay;
  const auto [beginsAt, endsAt] = latestActivityPeriod(club, "BelatedGift");
  const double collectableAt = endsAt - collectionPeriod;
  const Value rows = Value::list();
  for (const char* currency : {"d", "m"}) {
    const double spent =
        growthThisPeriod(club, "BelatedGift", club.modeState("spent")[currency].num(), currency);
    rows.push({{"titleWord", "Spent"},
               {"status", RewardStatus::statusFor(spent > 0 && club.now() >= collectableAt)},
               {"rebateType", currency},
               {"rebateConsumeNum", spent},
               {"rebateProportion", refundDivisor},
               {"rebateBeginTime", collectableAt},
               {"rebateEndTime", endsAt},
               {"contents", Value::record({{currency, std::ceil(spent / refundDivisor)}})}});
  }
  return {{"sort", 40},
          {"descTip", "Once the spending period is over, you have two days to collect each refund."},
          {"activityEndTime", collectableAt},
          {"list", addRewardStatus(club, "BelatedGift", rows)}};
}

// ---- A cup against ever stronger clubs ----

struct Round {
  const char* rival;
  std::array<int, 2> boxes;
};
constexpr Round rounds[] = {{"C101", {4011}}, {"C201", {4012}}, {"C301", {4013}}, {"C401", {4014}},
                            {"C501", {4015}}, {"C601", {122}},  {"C701", {3024}}, {"C801", {3025, 3026}}};

Value prizeOf(const Round& round, double diamonds) {
  const Value prize = {{"d", diamonds}};
  for (const int box : round.boxes)
    if (box > 0) addReward(prize, {{"item", makeItemList(box)}});
  return prize;
}

Value cup(const TrialClub& club) {
  const Value rows = Value::list();
  for (const Round& round : rounds)
    rows.push({{"subID", round.rival},
               {"value", tables()["LeagueTeam"][round.rival]["power"]},
               {"status", RewardStatus::statusFor(club.modeState("TimeLimitChallenge").has(round.rival))},
               {"contents", prizeOf(round, 10 * (rows.size() + 1))}});
  return {{"list", addRewardStatus(club, "TimeLimitChallenge", rows)}};
}

Value playRound(const TrialClub& club, GameServer& server, const Value& rival) {
  if (std::ranges::find(rounds, rival.text(), &Round::rival) == std::end(rounds))
    throw Refused{"This club isn't in the cup."};
  return beginMatch(club, server, matchAgainst(club, tables()["LeagueTeam"][rival], "cup"),
                    [=](const PlayedMatch& played) {
                      if (played.isWon()) club.modeState("TimeLimitChallenge").set(rival, true);
                      return Value::record();
                    });
}

// ---- Letters: a footballer joins the club if a certain other one is there ----

Value letters(const TrialClub& club) {
  constexpr const char* writers[] = {"Olivanca3", "Eldergate4"};
  const Value rows = Value::list();
  Value wantedCid = club.player["cards"][0]["cid"];
  for (const char* writer : writers) {
    const bool ownsWantedCard = club.players().has(wantedCid);
    rows.push({{"value", ownsWantedCard ? 1 : 0},
               {"condition", 1},
               {"conditionDesc", Value::record({{wantedCid, "Have this player in your club"}})},
               {"param", Value::record({{wantedCid, ownsWantedCard ? 1 : -1}})},
               {"contents", {{"card", makeItemList(writer)}}}});
    wantedCid = writer;
  }
  return {{"list", addRewardStatus(club, "TimeLimitLetter", rows)}};
}

// ---- Daily gifts, and events of other screens ----

Value welcome(const TrialClub& club) {
  return {
      {"list", addRewardStatus(club, "CumulativeLoginSelf",
                               Value::list({{{"value", 1}, {"condition", 1}, {"contents", {{"d", 50}}}}}))}};
}

Value dailyGift(const TrialClub& club) {
  const auto packets = tables()["RedPacket"].entriesView();
  const Value packet = packets[static_cast<size_t>(std::abs(dayNumber(club))) % packets.size()].key,
              gift = {{"subID", dayNumber(club)},
                      {"status", RewardStatus::statusFor(isActive(club, "DailyLogin"))},
                      {"contents", {{"m", 15'000}, {"redPacket", makeItemList(packet)}}}};
  return {{"list", addRewardStatus(club, "DailyLogin", Value::list({gift}))}};
}

constexpr int doubledPurchases[] = {1, 3, 5};

double energyBought(const TrialClub& club) {
  return growthThisPeriod(club, "RewardDouble", club.modeState("energy")["bought"].num());
}

Value moreEnergy(const TrialClub& club) {
  const Value steps = Value::list();
  for (const int purchase : doubledPurchases) steps.push(purchase);
  return {{"value", energyBought(club)}, {"list", Value::list({{{"condition", steps}}})}};
}

Value leagueWeek(const TrialClub& club) {
  const double purchasableCount = purchasableMatchesLeft(club),
               purchaseLimit = purchasableCount + matchesBoughtToday(club);
  return {{"times", purchaseLimit},
          {"base", isLeagueUnlocked(club) ? Value{{"l_buy", purchasableCount}} : Value::record()}};
}

Value thanks(const TrialClub& club) {
  const PaymentTotal total = totalPaid(club);
  return {
      {"value", {{"fee", total.money}, {"d", total.receivedDiamonds}, {"vip", club.info["vip"].clone()}}}};
}

Value onlyNews(const TrialClub&) { return Value::record(); }

REGISTER(
    ServerActivity, {dailyKind, "Daily Top-up", "Buy some diamonds every day.", dailyRecharge, seriesLength},
    {severalKind, "Top-up Series", "The more diamonds you buy a day, the more you get.", severalRecharges,
     seriesLength, 8},
    {"ServerPay", "For Everybody",
     "The diamonds that all managers buy earn rewards for everybody, and two more for VIP 1 and higher.",
     serverWidePurchases, 14, 7},
    {"FirstPay", "First Top-up", "A gift for your first top-up or gift box. It comes by mail.", firstRecharge,
     30, 0},
    {"FirstPayReset", "Double Top-ups", "Every offer gives double diamonds once more.", onlyNews, 5, 25},
    {"NewFirstPayReset", "Top-up Days", "Every offer gives double diamonds once more.", onlyNews, 6, 20},
    {.kind = "GrowthPlanLevel",
     .name = "Growth Plan",
     .desc = "Buy the plan to collect a reward at every tenth squad level. It pays back more than it costs.",
     .record = [](const TrialClub& club) { return planOf(club, plans[0]); },
     .duration = 60,
     .pause = 10,
     .isExtendedByMissedDays = true},
    {.kind = "GrowthPlan",
     .name = "Savings Plan",
     .desc = "Buy the plan to collect a reward at every tenth squad level. It pays back more than it costs.",
     .record = [](const TrialClub& club) { return planOf(club, plans[1]); },
     .duration = 60,
     .pause = 20,
     .isExtendedByMissedDays = true},
    {.kind = "TimeLimitGiftBag",
     .name = "Gift Box Sale",
     .desc = "Good things for less.",
     .record = boxesOnSale,
     .duration = 7,
     .pause = 3,
     .isExtendedByMissedDays = true},
    {"BelatedGift", "Spending Refund", "Part of what you spend comes back. Bets and transfers don't count.",
     belatedGift, 8, 6},
    {"TimeLimitChallenge", "Harbour Cup", "Eight rounds, each against a stronger club.", cup, 9, 9},
    {"TimeLimitLetter", "Player Letters", "These players will join your club if you grant their wishes.",
     letters},
    {"CumulativeLoginSelf", "Welcome Gifts", "It is good to have you here.", welcome, 10, endlessPause},
    {"DailyLogin", "Daily Gift", "A gift for every day.", dailyGift, 21, 0},
    {"RewardDouble", "Energy Sale", "Your first, third and fifth energy purchases give twice as much.",
     moreEnergy, 6, 8},
    {"CareerDouble", "League Week", "League matches earn twice as much money.", leagueWeek, 7, 7},
    {"TimeLimitMystery", "Secret Agent", "An agent with rare players is in town.", onlyNews, 5, 9},
    {"TimeLimitQuiz", "Training Week", "Every day that you train, you get a Skill Ticket by mail.", onlyNews,
     7, 14},
    {"CBTDiamond", "Thank You", "Your payments so far, and the diamonds they brought.", thanks, 15,
     endlessPause});

SERVE([](const TrialClub& club, GameServer& server) {
  server.beforeEachReply([=] {
    recordRecharges(club);
    sendFirstRechargeGift(club);
  });
  server.on("activity/buyGrowthPlan", [=](const Value& body) { return buyPlan(club, body["type"]); });
  server.on("activity/buyGiftBag",
            ifActive(club, "TimeLimitGiftBag", [=](const Value& body) { return sellBox(club, body); }));
  server.on("activity/activityHalverdCupFight",
            ifActive(club, "TimeLimitChallenge",
                     [=, &server](const Value& body) { return playRound(club, server, body["subId"]); }));
});

}  // namespace

double energyMultiplierOfNextPurchase(const TrialClub& club) {
  const double purchaseNumber = energyBought(club) + 1;
  return isActive(club, "RewardDouble") && std::ranges::count(doubledPurchases, purchaseNumber) > 0 ? 2 : 1;
}

}  // namespace club
