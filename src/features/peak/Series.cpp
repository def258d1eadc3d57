#include "features/peak/Series.h"

#include "core/GameRules.h"
#include "features/peak/Peak.h"
#include "game/account/Records.h"
#include "game/items/Grant.h"
#include "game/items/ShowReward.h"
#include "game/match/PlayMatch.h"
#include "game/pay/Affordable.h"
#include "game/requests/Peak.h"
#include "host/Session.h"
#include "libs/Order.h"
#include "tessel/Popups.h"
#include "tessel/RequestListeners.h"
#include "tessel/StoreKeys.h"

namespace club::stored {
inline constexpr StoreKey PeakOpponents{"keyPeakOpponentData"}, PeakCanSweep{"keyPeakSweepFlag"};
}  // namespace club::stored

namespace club::peak {
namespace {

// A series that has used up a challenge but hasn't begun. Starting it again doesn't use up another
// challenge.
struct OpenedSeries {
  Challenge challenge;
};

void offer(const Value& opponents) {
  stored::PeakOpponents.set(opponents);
  service<OpenedSeries>() = {};
}

LISTEN_TO_REQUESTS([](RequestListeners& on) {
  on.reply[req::peakNewOpponent.path].push_back([](const Reply& reply) { offer(reply.val["opponents"]); });
  on.reply[req::peakCanSweepChallenge.path].push_back(
      [](const Reply& reply) { stored::PeakCanSweep.set(reply.val["inSweepTime"]); });
});

// Returns the record of the series so far, or an absent value if the match was interrupted.
Task<Value> playOut(int game, Value begun) {
  if (const Value settled = begun["settlement"]; settled.size() > 0) co_return settled;
  if (!begun["needMatch"].isTrue()) co_return begun["matchData"];
  co_return (co_await match::playMatch(begun["matchData"], {.lineUps = lineUpsForGame(game)}))["settlement"];
}

// Start this task with `launch`, because a match closes all screens.
Task<> finish(Challenge challenge, int game, Value begun) {
  co_await nextFrame();  // otherwise an open series board would reappear after the match
  offer({});
  if (begun["sweepConsume"].isRecord()) grant(begun["sweepConsume"]);
  const bool isPlayed = begun["needMatch"].isTrue() && begun["settlement"].size() == 0;
  const Series series{co_await playOut(game, begun)};
  if (series.record.size() == 0) {
    if (!isPlayed) showToast("peak_nil_sweep");
    co_return;
  }
  go(SeriesBoard, series);
  grantAndShowDrops(series.record);
  const bool isOver = !series.hasNextGame();
  if (isOver && !(co_await req::peakChallengeOver(challenge.pid, challenge.id)).success) co_return;
  announce(PeakChanged);
}

}  // namespace

// ---- Opponents ----

Value opponents() { return toList(stored::PeakOpponents.get()); }
bool hasOpponents() { return stored::PeakOpponents.get().size() > 0; }
bool canSweep() { return stored::PeakCanSweep.get().isTrue(); }

// ---- Playing ----

// For a sweep, checks the tickets before the series uses up a challenge.
Task<bool> beginSeries(Value pid, PlayMethod method) {
  if (method == PlayMethod::Sweep && !co_await canPay(sweepCost)) co_return false;
  if (service<OpenedSeries>().challenge.pid != pid) {
    const Reply opened = co_await req::peakInitChallenge(pid);
    if (!opened.success) co_return false;
    service<OpenedSeries>().challenge = {pid, opened.val["challengeId"]};
  }
  co_return co_await beginGame(service<OpenedSeries>().challenge, 1, method);
}

Task<bool> beginGame(Challenge challenge, int game, PlayMethod method) {
  if (method == PlayMethod::Sweep && !co_await canPay(sweepCost)) co_return false;
  const auto& send = method == PlayMethod::Sweep ? req::peakSweepChallenge : req::peakChallenge;
  const Reply begun = co_await send(challenge.pid, challenge.id, game);
  if (!begun.success) {
    announce(PeakChanged);  // the server may have ended the series, or opened it without a match
    co_return false;
  }
  launch(finish(challenge, game, begun.val));
  // The series board stays open if the reply contains no match. The first match starts from the list of
  // opponents, which always closes.
  const bool hasMatch = begun.val["needMatch"].isTrue() || begun.val["settlement"].size() > 0 ||
                        begun.val["matchData"].size() > 0;
  co_return game == 1 || hasMatch;
}

// ---- The record of a series ----

// A side without a team loses 0 : 3. If neither side has a team, the player loses.
std::string Game::score() const {
  const bool bothThere = own.hasTeam() && other.hasTeam();
  const double left = bothThere ? own.goals() : own.hasTeam() ? 3 : 0;
  const double right = bothThere ? other.goals() : own.hasTeam() ? 0 : 3;
  return Value(left).text() + " : " + Value(right).text();
}

std::vector<Game> Series::games() const {
  const Value played = record["match"].isTrue() ? record["match"] : record["list"];
  std::vector<Game> all;
  for (int number = 1; number <= teams; ++number) {
    const Value game = numbered(played, static_cast<size_t>(number));
    if (!game.isRecord()) continue;
    const Side attacker{game["attacker"], isPlayerAttacking()},
        defender{game["defender"], !isPlayerAttacking()};
    all.push_back(
        {number, game, isPlayerAttacking() ? attacker : defender, isPlayerAttacking() ? defender : attacker});
  }
  return all;
}

int Series::nextGameNumber() const { return static_cast<int>(games().size()) + 1; }

bool Series::isForfeitedOnLeaving() const { return hasNextGame() && !Peak().canResumeSeries(); }

std::string Series::exitWarning() const {
  return isForfeitedOnLeaving() ? "This series isn't over. The challenge is lost if you leave." : "";
}

bool Series::hasNextGame() const {
  const std::vector<Game> played = games();
  return isInProgress() && played.size() < teams &&
         !(played.size() == 2 && played[0].own.won() == played[1].own.won());
}

}  // namespace club::peak
