// A challenge: up to three games against one opponent, each team against the one at its place. The server
// keeps the record of it, which any dialog may show.
#pragma once

#include <vector>

#include "game/pay/CostMark.h"
#include "tessel/Screen.h"

namespace club::peak {

// ---- The opponents on offer, and whether rushes are allowed now: as the server has told last ----

bool hasOpponents();
Value opponents();  // from the first place on
bool canSweep();

// ---- Playing ----

enum class By { Hand, Sweep };
inline const MatchCost sweepCost{.tickets = 1, .title = "tips"};
struct Challenge {
  Value pid, id;  // of the opponent, and of the series
};
// Both answer whether the game began. What comes of it opens the board.
Task<bool> beginSeries(Value pid, By by);
Task<bool> beginGame(Challenge challenge, int game, By by);

// ---- Its record ----

struct Side {
  Value record;  // absent where it fielded no team
  bool isOwn = false;

  bool hasTeam() const { return record["team"].isTrue(); }
  double goals() const { return record["score"].num() + record["penaltyScore"].num(); }
  bool won() const { return record["win"].isTrue(); }
};
struct Game {
  int number = 0;
  Value record;
  Side own, other;
  std::string score() const;
};

struct Series {
  Value record;

  bool isInProgress() const { return record["list"].isTrue(); }  // else one of the past
  bool isAttacker() const { return isInProgress() || record["selfIsAttacker"].isTrue(); }
  Value own() const { return record[isAttacker() ? "attacker" : "defender"]; }
  Value other() const { return record[isAttacker() ? "defender" : "attacker"]; }
  std::vector<Game> games() const;

  // Of a live one
  bool hasNextGame() const;
  int nextGame() const;
  bool isLostOnLeaving() const;  // because the server won't continue it later
  Challenge challenge() const { return {record["defender"]["pid"], record["challengeId"]}; }
};

inline constexpr Dialog<void(Series series)> SeriesBoard{"ui/controllers/peak/PeakMatchDetailsCtrl"};

}  // namespace club::peak
