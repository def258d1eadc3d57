#include "trial/Migrations.h"

#include <algorithm>
#include <cmath>
#include <string>

#include "core/Tables.h"
#include "libs/Durations.h"
#include "libs/Json.h"
#include "rules/GameRules.h"
#include "rules/TableConstants.h"
#include "trial/ClubClock.h"
#include "trial/ItemIds.h"
#include "trial/SampleCard.h"
#include "trial/Timers.h"
#include "trial/Today.h"
#include "trial/charge/MonthCards.h"
#include "trial/medals/Medals.h"

namespace club {
namespace {

void mergeKeepingLarger(const Value& target, const Value& source) {
  for (const auto& [key, value] : source.entries())
    if (target[key].isRecord())
      mergeKeepingLarger(target[key], value);
    else if (!target.has(key) || (value.isNumber() && value.num() > target[key].num()))
      target.set(key, value.clone());
}

bool isOver(const TrialClub& club, const std::string& kind) {
  const Value period = club.modeState("activities")["periods"][kind];
  return period.isRecord() && !period["isFirst"].isTruthy();
}

void migrateProgress(const TrialClub& club, const std::string& kind, const Value& progress) {
  if (progress.isRecord() && !isOver(club, kind)) mergeKeepingLarger(club.modeState(kind.c_str()), progress);
}

void migrateActivities(const TrialClub& club) {
  const Value events = club.modeState("events"), exchange = club.modeState("exchange");
  for (const auto& [kind, isBought] : events.take("plans").entries())
    migrateProgress(club, kind.text(), {{"bought", isBought}});
  migrateProgress(club, "TimeLimitGiftBag", events.take("boxes"));
  migrateProgress(club, "TimeLimitChallenge", events.take("won"));
  migrateProgress(club, "PowerTarget", club.state.take("powerTarget"));
  migrateProgress(club, "LuckyDraw", club.state.take("luckyDraw"));
  migrateProgress(club, "WorldBoss", club.state.take("worldBoss"));
  for (const char* offer : {"1", "2", "3"})
    migrateProgress(club, "NewYearExchange",
                    Value::record({{std::string("exchange") + offer, exchange.take(offer)}}));
}

// Groups collected rewards and opened tabs by activity. Earlier versions stored them under names such as
// "CumulativePay2" and "TimeLimitChallengeC101".
void groupByActivity(const TrialClub& club, const char* recordName) {
  const Value records = club.modeState("activities")[recordName];
  for (const auto& [key, value] : records.clone().entries()) {
    if (value.isRecord()) continue;
    const std::string name = key.text();
    const size_t numberStart = name.find_last_not_of("C0123456789") + 1;
    const std::string kind = name.substr(0, numberStart);
    records.take(key);
    if (isOver(club, kind)) continue;
    records.ensureRecordAt(kind).set(name.substr(numberStart), value);
  }
}

// In earlier versions, a wrong date on the computer changed the club's date.
void migrateClock(const TrialClub& club) {
  const Value ladder = club.modeState("ladder"), activities = club.modeState("activities"),
              clock = club.modeState(clockKey, {{"date", ladder["paidAt"].num()}}),
              dateJumps = ladder.take("paidAtLeaps"), replacedActivities = activities.take("aside");
  if (clock.has("now")) return;
  double now = clock["date"].num() + clock["ahead"].num();
  for (const Value& jump : dateJumps.items())
    if (const double since = now - jump["to"].num(); 0 <= since && since < secondsPerDay)
      now -= jump["by"].num();
  clock.set("now", now);
  for (const auto& [kind, text] : replacedActivities.entries()) {
    if (activities["periods"][kind]["begins"].num() <= now) continue;
    const Value oldRecords = parseJson(text.text()), newProgress = club.state.take(kind);
    for (const char* recordName : {"periods", "before", "seen", "had"})
      activities[recordName].set(kind, oldRecords[recordName]);
    mergeKeepingLarger(club.modeState(kind.text().c_str(), oldRecords["own"]), newProgress);
  }
}

// Earlier versions didn't store the remaining days of a month card.
void migrateMonthCards(const TrialClub& club) {
  const Value cards = club.state.take("monthCards");
  const double today = dayNumber(club);
  for (const std::string& card : {std::to_string(monthCardTaskId), std::to_string(supremeMonthCardTaskId)}) {
    const double maxDays = cards["most" + card].num();
    double endDay = cards[card].num();
    for (const Value& purchase : cards[card].items())
      endDay = std::max(endDay, std::min(today, std::floor(purchase["at"].num() / secondsPerDay))) +
               daysPerMonthCard;
    const double daysLeft = maxDays > 0 ? std::min(maxDays, endDay - today) : endDay - today;
    if (daysLeft > 0) club.modeState("cardDays").set(card, daysLeft);
  }
}

// Earlier versions stored one sum for the last three days. It now counts as today's contribution.
void migrateContribution(const TrialClub& club) {
  const Value guilds = club.state["guilds"],
              member = guilds["known"][guilds["own"].text()]["members"][club.info["_id"].text()];
  if (const Value sum = member["cumulativeTotalLastThreeDay"]; sum.num() > 0 && !member.has("days"))
    member.ensureRecordAt("days").set(Value(dayNumber(club)).text(), sum);
}

// Bets from earlier versions are settled by the old rules.
void settleOldBets(const TrialClub& club) {
  constexpr double odds[] = {1.8, 3.2, 4.1};
  const Value quiz = club.state["quiz"], oldBets = quiz["bets"];
  if (!quiz.isRecord() || quiz["hasChance"].isTruthy()) return;
  quiz.set("hasChance", true);
  for (const auto& [id, bet] : oldBets.entries()) {
    const int result = bet["match"].toint() % 3 + 1;
    if (bet["result"] == result && !bet["paid"].isTruthy())
      club.info.add("m", bet["units"].num() * bets::stakeUnit * odds[result - 1]);
  }
  quiz.set("bets", Value::record());
}

// Earlier versions stored the day of each diamond purchase instead of its time.
void migrateRecharges(const TrialClub& club) {
  constexpr double maxDayNumber = 1e6;
  const Value paid = club.modeState("events")["paid"];
  for (const auto& [moment, sum] : paid.clone().entries())
    if (moment.num() < maxDayNumber)
      paid.set(Value((moment.num() + 0.5) * secondsPerDay).text(), paid.take(moment));
}

// In earlier versions, league matches were paid for before they began.
void refundInterruptedMatch(const TrialClub& club) {
  const Value league = club.state["league"];
  if (league.isRecord() && league.take("paidRounds").num() > league["round"].num()) league.add("free", 1);
}

// Earlier versions gave some medals wrong attributes or skills.
void migrateMedals(const TrialClub& club) {
  for (const auto& [pmid, medal] : club.player["medal"].entries()) recalculateMedal(medal);
  for (const Value& card : club.player["cards"].items()) {
    if (card["medals"].size() == 0) continue;
    for (const Value& medal : card["medals"].items()) recalculateMedal(medal);
    updateSkillLevels(card);
  }
}

// Earlier versions stored today's values of all modes in one record. Most modes had a name for each value, and
// some had a record of their own.
constexpr struct {
  const char *mode, *name, *oldName = name;
} valuesOfToday[] = {{"activities", "here"},
                     {"cardExchange", "count", "exchanges"},
                     {"chat", "messages"},
                     {"draws", "isFreeDrawUsed", "draw"},
                     {"energy", "bought", "energy"},
                     {"escorts", "bargains"},
                     {"escorts", "guardWanted"},
                     {"escorts", "maps"},
                     {"escorts", "raids"},
                     {"friends", "given"},
                     {"friends", "received"},
                     {"ladder", "matches", "ladder"},
                     {"NewYearExchange", "exchange2"},
                     {"peak", "boxes_d"},
                     {"peak", "boxes_pp"},
                     {"peak", "peakBought"},
                     {"peak", "peakChallenges"},
                     {"peak", "peakGames"},
                     {"peak", "peakRefreshes"},
                     {"peak", "peakTasks"},
                     {"peak", "peakWins"},
                     {"signIn", "toldInVisit"},
                     {"story", "hasVisited", "story"},
                     {"tasks", "receivedTasks"},
                     {"TimeLimitGiftBag", "box1"},
                     {"training", "drills"},
                     {"training", "quizzes"},
                     {"transfer", "refreshes", "transfer"},
                     {"wheel", "turns"},
                     {"wheel", "wheelRenewals"},
                     {"worldBoss", "bossTries"}};

void migrateToday(const TrialClub& club) {
  const Value dayRecord = club.modeState("today");
  if (dayRecord.has("modes")) return;
  // Tour sponsors and the daily sign-in wrote the same value, so only the counted requests tell them apart.
  const double sponsorCount = actionCountToday(club, "transport/sign");
  const bool hasSignedIn = actionCountToday(club, "activity/sign") > 0;
  dayRecord.take("signed");
  const Value modes = Value::record();
  for (const auto& [mode, name, oldName] : valuesOfToday)
    if (dayRecord.has(oldName)) modes.ensureRecordAt(mode).set(name, dayRecord.take(oldName));
  modes.ensureRecordAt("escorts").set("signed", sponsorCount);
  modes.ensureRecordAt("signIn").set("signed", hasSignedIn);
  for (const auto& [name, value] : dayRecord.clone().entries()) {
    if (name == "day" || name == "deedsBefore") continue;
    const Value taken = dayRecord.take(name);
    if (tables()["PayItem"].has(name))
      modes.ensureRecordAt("giftBoxes").set(name, taken);
    else if (taken.isRecord())  // anything else is a value that no mode uses any more
      modes.set(name, taken);
  }
  dayRecord.set("modes", modes);
}

}  // namespace

TrialClub migrateClub(const TrialClub& club) {
  migrateActivities(club);
  for (const char* recordName : {"had", "seen"}) groupByActivity(club, recordName);
  const Value tasks = club.modeState("tasks", {{"receivedTasks", Value::record()}});
  mergeKeepingLarger(tasks["receivedTasks"], tasks.take("received"));
  mergeKeepingLarger(club.cidsEverOwned(), club.state.take("album"));
  for (const Value& card : club.player["cards"].items()) club.cidsEverOwned().set(card["cid"], true);
  replaceDuplicateIds(club);
  migrateClock(club);  // before all migrations that need the date
  migrateToday(club);
  migrateMonthCards(club);
  migrateContribution(club);
  migrateRecharges(club);
  settleOldBets(club);
  refundInterruptedMatch(club);
  migrateMedals(club);
  // Earlier versions set this level only when the player signed a sponsor.
  if (const Value level = club.state["league"]["level"]; level.num() > 0)
    club.player.set("leagueDiff", level);
  return club;
}

}  // namespace club
