// The lucky draw, an event in which the player can win diamonds
#include <string>

#include "libs/Durations.h"
#include "rules/AccountConstants.h"
#include "trial/Chance.h"
#include "trial/Serve.h"
#include "trial/activities/Activities.h"
#include "trial/mail/Mail.h"

namespace club {
namespace {

constexpr double drawDelay = 30 * secondsPerMinute;
constexpr int levelToExceed = 10;
constexpr int participationPrize = 4;  // `subID` of the prize for participants who win nothing else
constexpr const char* drawKind = "LuckyDraw";

// The draw takes place half an hour after the player has seen the list of activities. Until he opens the draw's tab
// or joins, each new look at the list postpones the draw.
Value drawOf(const TrialClub& club) {
  const Value draw = club.modeState(drawKind);
  if (!hasOpenedActivity(club, drawKind) && !draw["joined"].isTruthy())
    draw.set("held", activitiesLastListedAt(club) + drawDelay);
  return draw;
}
double secondsUntilDraw(const TrialClub& club, const Value& draw) { return secondsLeft(club, draw, "held"); }

Value prizes() {
  return Value::list(
      {{{"subID", 1}, {"rewardDesc", "First prize"}, {"picIndex", "0"}, {"contents", {{"d", 2000}}}},
       {{"subID", 2}, {"rewardDesc", "Second prize"}, {"picIndex", "0"}, {"contents", {{"d", 500}}}},
       {{"subID", 3}, {"rewardDesc", "Third prize"}, {"picIndex", "0"}, {"contents", {{"d", 200}}}},
       {{"subID", 4}, {"rewardDesc", "For taking part"}, {"picIndex", "0"}, {"contents", {{"d", 30}}}}});
}

Value drawRecord(const TrialClub& club) {
  const Value draw = drawOf(club), list = prizes();
  list[0].set("lvLimit", levelToExceed);
  list[0].set("showRemainTime", secondsUntilDraw(club, draw));
  list[0].set("wetherLink", 0);
  if (draw["joined"].isTruthy()) list[0].set("c_t", 1);
  return {{"list", list}};
}

// Draws the player's prize on the first call, and sends it by mail if the player is a winner. Returns the
// prize's `subID`, or 0 if the player hasn't joined the draw.
int drawPrize(const TrialClub& club) {
  const Value draw = drawOf(club);
  if (!draw["joined"].isTruthy()) return 0;
  if (!draw.has("prize")) {
    const Value prize = randomKey(club, {{"1", 1}, {"2", 2}, {"3", 3}, {"4", 30}});
    draw.set("prize", prize);
    if (prize != participationPrize)
      sendMail(club, "Lucky Draw", "You are among the winners!", prizes()[prize.num() - 1]["contents"]);
  }
  return draw["prize"].toint();
}

void sendUncollected(const TrialClub& club) {
  if (drawPrize(club) == participationPrize && !drawOf(club)["paid"].isTruthy())
    sendMail(club, "Lucky Draw", "Thank you for taking part.", prizes()[participationPrize - 1]["contents"]);
}
REGISTER(ServerActivity, {.kind = drawKind,
                          .name = "Lucky Draw",
                          .desc = "One draw, six winners, and something for everybody who enters.",
                          .record = drawRecord,
                          .durationDays = 5,
                          .pauseDays = 3,
                          .grantOtherRewards = sendUncollected});

Value drawResult(const TrialClub& club) {
  const Value draw = drawOf(club), ownPrizes = prizes(), winners = Value::record();
  if (secondsUntilDraw(club, draw) > 0) throw Refused{"The draw hasn't taken place yet."};
  for (const Value& prize : ownPrizes.items()) prize.set("status", RewardStatus::NotEarned);
  const int wonPrize = drawPrize(club);
  if (wonPrize > 0)
    ownPrizes[static_cast<size_t>(wonPrize) - 1].set(
        "status", draw["paid"].isTruthy() ? RewardStatus::Received : RewardStatus::Earned);
  for (int prize = 1; prize < participationPrize; ++prize) {
    const Value winnerRows = Value::list();
    const int winnerCount = prize;  // one first prize, two second prizes, three third prizes
    for (int i = 0; i < winnerCount; ++i) {
      // The factor 7 gives each prize other winners.
      const Value winner =
          i == 0 && prize == wonPrize ? managerRow(club) : managerRow(managerPid(7 * prize + i));
      // The client shows the server's name directly before the manager's.
      winnerRows.push({{"serverName", winner["serverName"].text() + " "}, {"name", winner["name"]}});
    }
    winners.set(std::to_string(100 + prize), winnerRows);  // the client expects the keys 101 to 103
  }
  return {{"draw", winners}, {"list", Value::record({{"1", {{"list", ownPrizes}}}})}};
}

SERVE([](const TrialClub& club, GameServer& server) {
  server.on("activity/joinDraw", ifActive(club, drawKind, [=](const Value&) {
              const Value draw = drawOf(club);
              if (secondsUntilDraw(club, draw) <= 0) throw Refused{"The draw is over."};
              if (club.info["lvl"].num() <= levelToExceed)
                throw Refused{"Your squad level is too low to enter the draw."};
              draw.set("joined", true);
              return Value::record();
            }));
  server.on("activity/draw", [=](const Value&) { return drawResult(club); });
  server.on("activity/receiveBrennorReward", ifActive(club, drawKind, [=](const Value&) -> Value {
              const Value draw = drawOf(club);
              if (secondsUntilDraw(club, draw) > 0 || drawPrize(club) != participationPrize ||
                  draw["paid"].isTruthy())
                throw Refused{"There is nothing to collect."};
              draw.set("paid", true);
              return {{"contents", club.give(prizes()[participationPrize - 1]["contents"])}};
            }));
  server.on("activity/redirectLink", [](const Value&) -> Value { return {{"link", ""}}; });
});

}  // namespace
}  // namespace club
