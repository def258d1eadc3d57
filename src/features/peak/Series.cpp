#include "features/peak/Series.h"

#include "core/Lang.h"
#include "features/peak/Peak.h"
#include "game/account/Records.h"
#include "game/items/Grant.h"
#include "game/items/ShowReward.h"
#include "game/match/PlayMatch.h"
#include "game/pay/RequireBalance.h"
#include "host/Session.h"
#include "libs/Order.h"
#include "rules/GameRules.h"
#include "tessel/Popups.h"
#include "tessel/ReplyListeners.h"
#include "tessel/StoreKeys.h"

namespace club::stored {
inline constexpr StoreKey PeakOpponents{"keyPeakOpponentData"}, PeakCanSweep{"keyPeakSweepFlag"};
}  // namespace club::stored

namespace club::peak {
namespace {

// Remembers the challenge, so that a retry doesn't use up a second one.
struct OpenedSeries {
  Challenge challenge;
};

void storeOpponents(const Value& opponents) {
  stored::PeakOpponents.set(opponents);
  service<OpenedSeries>() = {};
}

LISTEN_TO_REPLIES([](ReplyListeners& on) {
  on.reply[peakNewOpponent.path].push_back(
      [](const Reply& reply) { storeOpponents(reply.val["opponents"]); });
  on.reply[peakCanSweepChallenge.path].push_back(
      [](const Reply& reply) { stored::PeakCanSweep.set(reply.val["inSweepTime"]); });
});

// Returns the updated record of the series, or an empty value.
Task<Value> playOut(int gameNumber, Value reply) {
  if (const Value settlement = reply["settlement"]; settlement.size() > 0) co_return settlement;
  if (!reply["needMatch"].isTruthy()) co_return reply["matchData"];
  // Some servers say which team plays, because the player may have changed the order during the series.
  co_return (co_await match::playMatch(
      reply["matchData"], {.playerLineUps = ownLineUpsForGame(gameNumber, reply["tid"])}))["settlement"];
}

// Start this task with `launch`, because the calling dialog closes before the match.
Task<> finish(Challenge challenge, int gameNumber, Value reply) {
  co_await nextFrame();  // lets the calling dialog close first
  storeOpponents({});
  // A sweep's cost has the format of a reward, whose `num` is the new number of tickets.
  if (reply["sweepConsume"].isRecord()) grant(reply["sweepConsume"]);
  const bool isPlayed = reply["needMatch"].isTruthy() && reply["settlement"].size() == 0;
  const Series series{co_await playOut(gameNumber, reply)};
  if (series.record.size() == 0) {
    if (!isPlayed) showToast("peak_nil_sweep");
    co_return;
  }
  go(SeriesBoard, series);
  grantAndShowEventDrops(series.record);
  const bool isOver = !series.hasNextGame();
  if (isOver && !(co_await peakChallengeOver(challenge.pid, challenge.id)).success) co_return;
  sendSafely(PeakChanged);
}

}  // namespace

// ---- Opponents ----

Value opponents() { return toList(stored::PeakOpponents.get()); }
bool hasOpponents() { return stored::PeakOpponents.get().size() > 0; }
bool canSweep() { return stored::PeakCanSweep.get().isTruthy(); }

// ---- Playing ----

Task<bool> agreesToPlay(int gameNumber) {
  co_return Peak().ownTeams().hasTeamInGame(gameNumber) ||
      co_await askToConfirm("tips", trans("peak_forfeit_match", gameNumber));
}

Task<bool> beginSeries(Value pid, PlayMethod method) {
  if (!co_await agreesToPlay(1)) co_return false;
  // Checks the balance first, because `peakInitChallenge` uses up a challenge
  if (method == PlayMethod::Sweep && !co_await requireMatchCost(sweepCost)) co_return false;
  if (service<OpenedSeries>().challenge.pid != pid) {
    const Reply reply = co_await peakInitChallenge(pid);
    if (!reply.success) co_return false;
    service<OpenedSeries>().challenge = {pid, reply.val["challengeId"]};
  }
  co_return co_await beginGame(service<OpenedSeries>().challenge, 1, method);
}

Task<bool> beginGame(Challenge challenge, int gameNumber, PlayMethod method) {
  if (method == PlayMethod::Sweep && !co_await requireMatchCost(sweepCost)) co_return false;
  const auto& send = method == PlayMethod::Sweep ? peakSweepChallenge : peakChallenge;
  const Reply reply = co_await send(challenge.pid, challenge.id, gameNumber);
  if (!reply.success) {
    sendSafely(PeakChanged);  // the server may have ended the series
    co_return false;
  }
  launch(finish(challenge, gameNumber, reply.val));
  const bool hasMatch = reply.val["needMatch"].isTruthy() || reply.val["settlement"].size() > 0 ||
                        reply.val["matchData"].size() > 0;
  co_return gameNumber == 1 || hasMatch;
}

// ---- The record of a series ----

// A side without a team loses 0 : 3. If neither side has a team, the player loses.
std::pair<double, double> Game::goals() const {
  if (!ourSide.hasTeam()) return {0, 3};
  if (!theirSide.hasTeam()) return {3, 0};
  return {ourSide.goals(), theirSide.goals()};
}

std::vector<Game> Series::games() const {
  const Value gameRecords = record["match"].isTruthy() ? record["match"] : record["list"];
  std::vector<Game> all;
  for (int number = 1; number <= teamCount; ++number) {
    const Value game = nthElement(gameRecords, static_cast<size_t>(number));
    if (!game.isRecord()) continue;
    const Side attacker{game["attacker"], isPlayerChallenger()},
        defender{game["defender"], !isPlayerChallenger()};
    all.push_back({number, game, isPlayerChallenger() ? attacker : defender,
                   isPlayerChallenger() ? defender : attacker});
  }
  return all;
}

int Series::nextGameNumber() const { return static_cast<int>(games().size()) + 1; }

bool Series::isForfeitedOnLeaving() const { return hasNextGame() && !Peak().keepsUnfinishedSeries(); }

std::string Series::exitWarning() const {
  return isForfeitedOnLeaving() ? trans("exit_unfinished_series") : "";
}

bool Series::hasNextGame() const {
  const std::vector<Game> played = games();
  return isCurrent() && played.size() < teamCount &&
         !(played.size() == 2 && played[0].ourSide.hasWon() == played[1].ourSide.hasWon());
}

}  // namespace club::peak
