// Clubs saved by earlier versions keep everything that was paid for, won or claimed.
#include <gtest/gtest.h>

#include <set>

#include "core/Tables.h"
#include "libs/Durations.h"
#include "libs/Json.h"
#include "rules/TableConstants.h"
#include "support/Asked.h"
#include "support/Client.h"
#include "trial/Migrations.h"
#include "trial/SavedClub.h"
#include "trial/activities/Activities.h"
#include "trial/charge/MonthCards.h"
#include "trial/guild/Guilds.h"
#include "trial/league/LeagueSeason.h"

namespace club {
namespace {

// The state of a club from the time when activities had no end
constexpr const char* before = R"({
  "activities": {"days": 4,
                 "seen": {"GrowthPlan1": true},
                 "had": {"GrowthPlan1": true, "TimeLimitChallengeC101": true, "PowerTarget1": true,
                         "CumulativeConsume101": true, "SevenDayLogin1": true}},
  "spent": {"d": 900},
  "events": {"paid": {}, "plans": {"GrowthPlan": true}, "boxes": {"box3": {"cnt": 4}},
             "won": {"C101": true, "C201": true}},
  "powerTarget": {"won": {"1": true, "2": true}, "recovers": 0},
  "luckyDraw": {"joined": true},
  "worldBoss": {"points": 150, "matches": 3, "pool": 1120, "grabbed": 12},
  "exchange": {"item": {"1": 7, "2": 9, "3": 9}, "3": {"count": 1}},
  "tasks": {"received": {"1001": 1}}
})";

struct ClubsFromOlderVersions : testing::Test {
  Client c;
  GameServer server;
  const Value state = TrialClub(40).state;

  TrialClub restored() {
    c.host().files.write("trial", "club", toJson(state));
    const TrialClub club = loadOrCreateClub(c.host().files, [] { return TrialClub(1); }).club;
    club.serve(server);
    return club;
  }
  std::string refused(const char* path, const Value& body) { return ask(server, path, body).refusal; }
  // Status -1: not reached yet, 0: can be collected, 1: collected
  std::string rewards(const char* kind) {
    std::string all;
    for (const Value& each : ask(server, "activity/activityList").val["list"].items())
      for (const Value& row : each["list"].items())
        if (each["type"] == kind) all += row["status"].text() + ' ';
    return all;
  }
};

TEST_F(ClubsFromOlderVersions, GetAnInterruptedLeagueMatchBackOnce) {
  for (const auto& [paidRounds, refund] : {std::pair{4, 1}, {3, 0}}) {
    state.set("league", {{"round", 3}, {"paidRounds", paidRounds}, {"free", 2}});
    const TrialClub club = restored();
    EXPECT_EQ(club.modeState("league")["free"], 2 + refund);
    EXPECT_EQ(migrateClub(club).modeState("league")["free"], 2 + refund);
  }
}

TEST_F(ClubsFromOlderVersions, KeepPurchasesAndCollectedRewards) {
  for (const auto& [mode, memory] : parseJson(before).entries()) state.set(mode, memory);
  state.take("signed");
  const TrialClub club = restored();
  EXPECT_EQ(rewards("GrowthPlan"), "1 0 0 0 -1 ");
  EXPECT_EQ(rewards("PowerTarget"), "1 0 -1 -1 -1 -1 -1 ");
  EXPECT_EQ(rewards("TimeLimitChallenge"), "1 0 -1 -1 -1 -1 -1 -1 ");
  EXPECT_EQ(rewards("CumulativeConsume"), "0 -1 -1 1 0 -1 ") << "there are two activities of this kind";
  const Value money = club.info["m"];
  EXPECT_EQ(refused("activity/buyGrowthPlan", {{"type", "GrowthPlan"}}),
            "You have already bought this plan.");
  EXPECT_EQ(club.info["m"], money);
  EXPECT_EQ(refused("activity/buyGiftBag", {{"idBox", 3}, {"num", 2}}), "You can't buy any more of these.");
  EXPECT_EQ(refused("activity/worldBossExchange", {{"exchangeId", 3}}),
            "You can't exchange any more of these.");
  EXPECT_EQ(ask(server, "activity/worldBossInfo").val["grabDiamond"], 12);
  EXPECT_EQ(club.modeState("LuckyDraw")["joined"], true);
  EXPECT_EQ(refused("activity/receive", {{"type", "SevenDayLogin"}, {"id", 1}}),
            "There is nothing to collect here.");
  EXPECT_EQ(refused("reward/receive", {{"rewardID", 1001}}), "Finish this task first.");
  EXPECT_EQ(refused("reward/receive", {{"rewardID", 1002}}), "");
  EXPECT_EQ(club.cidsEverOwned().size(), club.players().size());
}

// The second letter asks for the footballer who joined after the first, whatever the date is.
TEST_F(ClubsFromOlderVersions, CanStillAnswerTheSecondPlayerLetter) {
  c.host().time.unixTime = 30 * secondsPerDay;
  state.ensureRecordAt("activities").ensureRecordAt("had").set("TimeLimitLetter", {{"1", true}});
  state["player"]["cards"].push(TrialClub(40).card("Olivanca3"));
  restored();
  EXPECT_EQ(rewards("TimeLimitLetter"), "1 0 ");
}

TEST_F(ClubsFromOlderVersions, KeepThePlayersRecentGuildContributions) {
  const TrialClub old(state);
  joinGuild(old, 4);
  guildOf(old)["members"][old.info["_id"].text()].set("cumulativeTotalLastThreeDay", 20);
  restored();
  const auto lately = [&] {
    for (const Value& member : ask(server, "guild/mlist").val.items())
      if (member["_id"] == old.info["_id"]) return member["cumulativeTotalLastThreeDay"].num();
    return -1.0;
  };
  EXPECT_EQ(lately(), 20);
  EXPECT_EQ(refused("guild/sign", {{"id", 1}}), "");
  EXPECT_EQ(lately(), 30);
  c.host().time.unixTime += 4 * secondsPerDay;
  EXPECT_EQ(lately(), 0);
}

TEST_F(ClubsFromOlderVersions, HaveTheirLeagueLevelBeforeSigningASponsor) {
  state.set("league", {{"level", 7}});
  EXPECT_EQ(restored().player["leagueDiff"], 7);
}

TEST_F(ClubsFromOlderVersions, RememberCardsThatWereSold) {
  state.take("signed");
  state.set("album", {{"Acudim4", 1}});
  const TrialClub club = restored();
  EXPECT_TRUE(club.cidsEverOwned().has("Acudim4"));
  EXPECT_EQ(club.cidsEverOwned().size(), club.players().size() + 1);
}

TEST_F(ClubsFromOlderVersions, BadgesWithWrongAttributesAreCorrectedOnLoading) {
  state["player"]["medal"].set("9", {{"pmid", 9},
                                     {"medalId", 3002},
                                     {"baseAttribute", {{"dribble", 30}}},
                                     {"extraAttribute", {{"dribble", 0.02}}},
                                     {"skill", {{"E04", 1}}}});
  const Value medal = restored().player["medal"]["9"];
  EXPECT_EQ(toJson(medal["baseAttribute"]), R"({"shoot":30})");
  EXPECT_EQ(toJson(medal["extraAttribute"]), R"({"shoot":0.02})") << "the player paid for the highest value";
  EXPECT_FALSE(medal["skill"].has("E04")) << "a skill for goalkeepers";
  EXPECT_EQ(medal["skill"].size(), 1u);
}

TEST_F(ClubsFromOlderVersions, ItemsThatShareAnIdGetDifferentIdsOnLoading) {
  const Value cards = state["player"]["cards"], medal = {{"pmid", 5}, {"medalId", "1001"}};
  const auto sticker = [] { return Value{{"ptid", 7}, {"ptcid", "83"}, {"type", 1}}; };
  state["player"].set("paster", Value::list({sticker(), sticker()}));
  state["player"].set("medal", Value::record({{"5", medal}}));
  for (const size_t wearer : {0, 1}) {
    cards[wearer].set("paster", Value::list({sticker()}));
    cards[wearer].set("medals", Value::list({medal.clone()}));
    const Value skill = {{"sid", tables()["Paster"]["83"]["skill"]}, {"ptid", 7}};
    cards[wearer]["skills"].push(skill);
  }
  restored();
  for (const Value& card : ask(server, "player").val["cards"].items()) {
    if (card["medals"].size() == 0) continue;
    EXPECT_EQ(refused("paster/unEquip", {{"pcid", card["pcid"]}, {"ptid", card["paster"][0]["ptid"]}}), "");
    EXPECT_EQ(refused("medal/unload", {{"pcid", card["pcid"]}}), "");
    for (const Value& skill : card["skills"].items())
      if (skill.has("ptid")) EXPECT_EQ(skill["ptid"], card["paster"][0]["ptid"]);
  }
  std::set<double> stickers;
  const Value club = ask(server, "player").val;
  for (const Value& one : club["paster"].items()) stickers.insert(one["ptid"].num());
  EXPECT_EQ(stickers.size(), 4u) << toJson(club["paster"]);
  EXPECT_EQ(club["medal"].size(), 3u);
  for (const auto& [number, one] : club["medal"].entries()) EXPECT_EQ(number.text(), one["pmid"].text());
}

TEST_F(ClubsFromOlderVersions, KeepTheRemainingDaysOfTheirMonthCards) {
  constexpr double day = 86'400, today = 20'000;
  const Value bought = Value::list({{{"at", (today - 12) * day}}, {{"at", (today - 2) * day}}});
  for (const auto& [cards, left] : {std::pair{Value{{"601", today + 45}, {"most601", 50}}, 45},
                                    {Value{{"601", today + 365}, {"most601", 30}}, 30},
                                    {Value{{"601", bought}}, 48}}) {
    state.set("clock", {{"date", (today - 1) * day}, {"ahead", day}});
    state.set("monthCards", cards);
    EXPECT_EQ(monthCardGiftsLeft(restored(), monthCardTaskId), left);
  }
}

TEST_F(ClubsFromOlderVersions, RecoverActivitiesLostBecauseOfAWrongDate) {
  constexpr double day = 86'400, today = 20'000, year = 365;
  const auto period = [](double begins) -> Value {
    return {{"begins", begins * day}, {"ends", (begins + 60) * day}};
  };
  const Value plan = {{"own", {{"bought", true}}}, {"periods", period(today - 9)}, {"had", {{"1", true}}}};
  state.set("clock", {{"date", (today + year) * day}});
  state.set("ladder", {{"paidAt", (today + year) * day},
                       {"paidAtLeaps", Value::list({{{"to", (today + year) * day}, {"by", year * day}}})}});
  state.set("activities", {{"periods", {{"GrowthPlan", period(today + year)}}},
                           {"before", Value::record()},
                           {"seen", Value::record()},
                           {"had", Value::record()},
                           {"aside", {{"GrowthPlan", toJson(plan)}}}});
  c.host().time.unixTime = (today + 1) * day;
  restored();
  EXPECT_EQ(rewards("GrowthPlan"), "1 0 0 0 -1 ");
  EXPECT_EQ(server.now(), c.host().time.unixTime);
}

// Earlier versions stored today's values of all modes in one record.
TEST_F(ClubsFromOlderVersions, KeepWhatThePlayerHasDoneToday) {
  constexpr double day = 20'000, noon = (day + 0.5) * secondsPerDay;
  c.host().time.unixTime = noon;
  state.set("clock", {{"date", noon}, {"now", noon}});
  for (const bool hasSignedIn : {false, true}) {
    state.set("deeds", {{"activity/sign", 7 + hasSignedIn}, {"transport/sign", 5}});
    state.set("today", {{"day", day},
                        {"deedsBefore", {{"activity/sign", 7}, {"transport/sign", 3}}},
                        {"signed", 2 + hasSignedIn},
                        {"ladder", 4},
                        {"league", {{"vip", 0}, {"bought", 2}}},
                        {"com.pellory.manager.item_training", {{"cnt", 1}, {"event", 0}}},
                        {"quizzes", 2}});
    const TrialClub club = restored();
    EXPECT_EQ(refused("activity/sign", {}) != "", hasSignedIn);
    EXPECT_EQ(ask(server, "transport/index").val["transport"]["sign_times"], 2);
    EXPECT_EQ(ask(server, "ladder/info").val["matchCount"], 6);
    EXPECT_EQ(leagueMatchAllowance(club)["buy"], 2);
    EXPECT_EQ(ask(server, "littleGame/info").val["question"]["f_cnt"], 2);
    for (const Value& box : ask(server, "store/giftBox").val["list"].items())
      EXPECT_EQ(box["buyCounter"], box["ID"] == "com.pellory.manager.item_training" ? 1 : 0);
  }
}

// Earlier versions stored numbers that no mode uses any more.
TEST_F(ClubsFromOlderVersions, BeginTheNextDayDespiteUnknownValuesOfTheDayBefore) {
  constexpr double noon = 20'000.5 * secondsPerDay;
  for (const Value& oldValues : {Value{{"peakScore", 12}}, Value{{"modes", {{"peakScore", 12}}}}}) {
    c.host().time.unixTime = noon;
    state.set("clock", {{"date", noon}, {"now", noon}});
    state.set("today",
              Value::joinDisjointRecords(oldValues, {{"day", 20'000}, {"deedsBefore", Value::record()}}));
    restored();
    for (int day = 0; day < 2; ++day) {
      EXPECT_EQ(refused("activity/sign", {}), "") << toJson(oldValues);
      c.host().time.unixTime += secondsPerDay;
    }
  }
}

// Older clubs started with a special kit, which newer clubs have to buy.
TEST_F(ClubsFromOlderVersions, KeepTheirSpecialKitAndCanBuyOnlyTheOtherOne) {
  const auto offered = [&] {
    std::string sets;
    for (const Value& box : ask(server, "store/giftBox").val["list"].items())
      sets += box["setSpecial"].text();
    return sets;
  };
  const auto owned = [&] { return ask(server, "player/setting").val["logoShirt"]["specificTeam"]; };
  const auto buy = [&] {
    return refused("store/buyGiftBoxByBlackDiamond", {{"product", "com.pellory.manager.item_brennor"}});
  };
  state["player"]["info"].set("bkd", 500);
  const TrialClub newClub = restored();
  EXPECT_EQ(owned().size(), 0u);
  EXPECT_EQ(offered(), "BrennorTavelor");
  EXPECT_EQ(buy(), "");
  EXPECT_TRUE(owned().has("Brennor"));
  EXPECT_EQ(newClub.info["bkd"], 260);

  state.set("settings", {{"logoShirt", {{"useSpecific", "Brennor"}, {"specificTeam", {{"Brennor", 1}}}}}});
  const TrialClub older = restored();
  EXPECT_TRUE(owned().has("Brennor"));
  EXPECT_EQ(offered(), "Tavelor");
  EXPECT_EQ(buy(), "You already own this.");
  EXPECT_EQ(older.info["bkd"], 500);
}

// Times from a wrong date may be far in the future.
TEST_F(ClubsFromOlderVersions, WaitingTimesCausedByAWrongDateAreCancelled) {
  constexpr double day = 86'400, today = 20'000 * day, nextYear = today + 365 * day;
  state.set("clock", {{"date", today}, {"now", today}});
  c.host().time.unixTime = today;
  const TrialClub club = restored();
  ask(server, "ladder/reward");
  for (const auto& [mode, moment] :
       {std::pair{"ladder", "restUntil"}, {"ladder", "paidAt"}, {"energy", "since"}})
    club.modeState(mode).set(moment, nextYear);
  const double honour = club.info["lp"].num();
  club.info.set("sp", 0);
  EXPECT_EQ(ask(server, "ladder/info").val["cd"], 0) << "his team may play";
  c.host().time.unixTime += day / 2;
  ask(server, "ladder/reward");
  EXPECT_GT(club.info["lp"].num(), honour);
  EXPECT_EQ(club.info["sp"], 120);
}

TEST_F(ClubsFromOlderVersions, DoNotGoBackInTimeIfTheComputersDateIsTooEarly) {
  const double left = 20'000 * 86'400.0;
  state.set("ladder", {{"paidAt", left}});
  restored();
  ask(server, "player");
  EXPECT_GE(server.now(), left) << "although the computer's date is in 1970";
}

// The results of these matches followed from their numbers. Since then, each club has other results.
TEST_F(ClubsFromOlderVersions, ReceiveUnpaidWinningsFromOldBets) {
  state.set("quiz", {{"began", 0},
                     {"bets",
                      {{"3-1", {{"match", 3}, {"result", 1}, {"units", 2}}},
                       {"7-2", {{"match", 7}, {"result", 2}, {"units", 1}}},
                       {"4-1", {{"match", 4}, {"result", 1}, {"units", 5}}},
                       {"6-1", {{"match", 6}, {"result", 1}, {"units", 1}, {"paid", true}}}}}});
  const double had = state["player"]["info"]["m"].num();
  EXPECT_EQ(restored().info["m"], had + 2 * 1.8e6 + 3.2e6);
  EXPECT_EQ(restored().info["m"], had + 2 * 1.8e6 + 3.2e6) << "must be paid only once";
}

TEST_F(ClubsFromOlderVersions, RememberHowMuchThePlayerPaidEachDay) {
  constexpr double day = 20'000;
  state.set("clock", {{"date", day * secondsPerDay}, {"now", day * secondsPerDay}});
  c.host().time.unixTime = day * secondsPerDay;
  state.set("events", {{"paid", Value::record({{Value(day - 1).text(), 60}, {Value(day).text(), 30}})}});
  const TrialClub club = restored();
  ask(server, "player");  // starts the activities
  const Value recharges = findActivity(club, "SerialPay");
  EXPECT_EQ(recharges["param"][1], 60) << toJson(recharges);
  EXPECT_EQ(recharges["param"][2], 30) << toJson(recharges);
}

}  // namespace
}  // namespace club
