// Daily sign-in rewards, energy, and the club's settings
#include <algorithm>
#include <cmath>

#include "rules/GameRules.h"
#include "trial/Serve.h"
#include "trial/activities/Activities.h"
#include "trial/carnival/Welcome.h"
#include "trial/founding/Founding.h"
#include "trial/grounds/Grounds.h"
#include "trial/home/News.h"

namespace club {
namespace {

constexpr int calendarDays = 30, diamondDay = 5;
constexpr int secondsPerEnergy = 360;
constexpr int renamePrice = 500;

// ---- The calendar ----

Value giftOf(int day) {
  return {{"contents", day % diamondDay == 0 ? Value{{"d", 50}} : Value{{"m", 20'000}}}};
}

Value signInRecordOf(const TrialClub& club) { return today(club, "signIn"); }
bool hasSignedIn(const TrialClub& club) { return signInRecordOf(club)["signed"].isTruthy(); }
Value signsOf(const TrialClub& club) { return club.modeState("signs", {{"lastDay", 0}}); }

Value calendarOf(const TrialClub& club) {
  const Value days = Value::record();
  for (int day = 1; day <= calendarDays; ++day) days.set(std::to_string(day), giftOf(day));
  return {{"type", "Sign"},
          {"id", 1},
          {"isSigned", hasSignedIn(club)},
          {"lastDay", signsOf(club)["lastDay"]},
          {"sign", days}};
}

REGISTER(ServerActivity, {.kind = "Sign",
                          .name = "Sign In",
                          .desc = "",
                          .record =
                              [](const TrialClub& club) {
                                const Value calendar = calendarOf(club);
                                calendar.set("waits", !hasSignedIn(club));
                                return calendar;
                              },
                          .durationDays = calendarDays,
                          .pauseDays = 0});

// Until the player has signed in, the home screen opens the calendar once after each login.
Value calendarToOpen(const TrialClub& club) {
  const Value signInRecord = signInRecordOf(club), visit = totalActionCount(club, "player");
  if (hasSignedIn(club) || signInRecord["toldInVisit"] == visit) return Value::list();
  signInRecord.set("toldInVisit", visit);
  return Value::list({calendarOf(club)});
}

void serveSignIn(const TrialClub& club, GameServer& server) {
  const Value signs = signsOf(club);
  server.on("player/homeEvent", [=](const Value&) -> Value {
    return Value::joinDisjointRecords(
        welcomeEventFlags(club), {{"sp", club.info["sp"]},
                                  {"build", buildingInfoOf(club)},
                                  {"share", actionCountToday(club, "reward/finishCondition") > 0 ? 1 : 0},
                                  {"bannerNote", banners(club)},
                                  {"signNote", calendarToOpen(club)}});
  });
  server.on("activity/sign", [=](const Value&) -> Value {
    if (hasSignedIn(club)) throw Refused{"You have already signed in today."};
    const int day = signs["lastDay"].toint() % calendarDays + 1;
    signInRecordOf(club).set("signed", true);
    signs.set("lastDay", day);
    return {{"lastDay", day}, {"contents", club.give(giftOf(day)["contents"])}};
  });
}

// ---- Energy ----

void recover(const TrialClub& club, const Value& energy) {
  const double elapsed = secondsSince(club, energy, "since"),
               gainedEnergy = std::floor(elapsed / secondsPerEnergy), energyBefore = club.info["sp"].num();
  if (gainedEnergy < 1) return;
  energy.set("since", club.now() - std::fmod(elapsed, secondsPerEnergy));
  if (energyBefore < energyCap) club.info.set("sp", std::min<double>(energyCap, energyBefore + gainedEnergy));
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
REGISTER(ServerActivity, {.kind = "RewardDouble",
                          .name = "Energy Sale",
                          .desc = "Your first, third and fifth energy purchases give twice as much.",
                          .record = moreEnergy,
                          .durationDays = 6,
                          .pauseDays = 8});

double multiplierOfNextPurchase(const TrialClub& club) {
  const double purchaseNumber = energyBought(club) + 1;
  return isActive(club, "RewardDouble") && std::ranges::count(doubledPurchases, purchaseNumber) > 0 ? 2 : 1;
}

Value offerOf(const TrialClub& club) {
  const double boughtCount = today(club, "energy")["bought"].num();
  return {{"cnt", boughtCount},
          {"totalCnt", privilege(club, "buyEnergy")},
          {"cost", nextPrice("sp", boughtCount)},
          {"brings", energyPerPurchase * multiplierOfNextPurchase(club)},
          {"rewardActivity", isActive(club, "RewardDouble")}};
}

void serveEnergy(const TrialClub& club, GameServer& server) {
  const Value energy = club.modeState("energy", {{"since", club.now()}});
  server.beforeEachReply([=] { recover(club, energy); });
  server.on("user/getSPInfo", [=](const Value&) { return offerOf(club); });
  server.on("user/spRecover", [=](const Value&) -> Value {
    const double missingEnergy = std::max(0.0, energyCap - club.info["sp"].num()),
                 next = missingEnergy > 0 ? secondsPerEnergy - (club.now() - energy["since"].num()) : 0;
    return {{"sp", club.info["sp"]},
            {"next", next},
            {"full", missingEnergy > 0 ? next + (missingEnergy - 1) * secondsPerEnergy : 0}};
  });
  server.on("user/buySP", [=](const Value&) -> Value {
    const Value dayRecord = today(club, "energy"), offer = offerOf(club);
    if (offer["cnt"].num() >= offer["totalCnt"].num()) throw Refused{"You can't buy any more energy today."};
    const Value cost = club.pay("d", offer["cost"].num());
    club.give({{"sp", offer["brings"]}});
    dayRecord.set("bought", offer["cnt"].num() + 1);
    energy.add("bought", 1);  // all purchases, for the activity `RewardDouble`
    return {{"cost", cost}, {"sp", {{"curr_num", club.info["sp"]}}}, {"info", offerOf(club)}};
  });
}

// ---- Settings ----

void serveSettings(const TrialClub& club, GameServer& server) {
  const Value settings = club.modeState(
      "settings",
      {{"changeName", 0}, {"logoShirt", {{"useSpecific", ""}, {"specificTeam", Value::record()}}}});
  server.on("player/setting", [=](const Value&) { return settings; });
  server.on("player/changeName", [=](const Value& body) -> Value {
    requireValidName(body["name"]);
    const Value cost = club.pay("d", settings["changeName"].num());
    settings.set("changeName", renamePrice);
    club.info.set("name", body["name"]);
    return {{"cost", cost}};
  });
  server.on("player/useSpecificTeam", [=](const Value& body) {
    const Value teamId = body["use"].isTruthy() ? body["ID"] : Value("");
    if (teamId != "" && !settings["logoShirt"]["specificTeam"].has(teamId))
      throw Refused{"You don't own this club set."};
    settings["logoShirt"].set("useSpecific", teamId);
    club.info.set("specificTeam", teamId);
    return Value::joinDisjointRecords(settings["logoShirt"], {{"logo", club.info["logo"]}});
  });
}

SERVE(serveSignIn, serveEnergy, serveSettings);

}  // namespace
}  // namespace club
