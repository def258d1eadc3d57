// A series of up to three matches against one opponent
#pragma once

#include <utility>
#include <vector>

#include "game/pay/MatchCostView.h"
#include "tessel/Screen.h"

namespace club::peak {

// ---- The server's last offer of opponents, and whether sweeps are allowed now ----

bool hasOpponents();
Value opponents();  // a list
bool canSweep();

// ---- Playing ----

enum class PlayMethod { Manual, Sweep };
inline const MatchCost sweepCost{.tickets = 1, .title = "tips"};
struct Challenge {
  Value pid, id;
};
// Returns true if the player has a team for this match, or agrees to lose the match.
Task<bool> agreesToPlay(int gameNumber);
// These functions return whether the calling dialog should close.
Task<bool> beginSeries(Value pid, PlayMethod method);
Task<bool> beginGame(Challenge challenge, int gameNumber, PlayMethod method);

// ---- The record of a series ----

struct Side {
  Value record;
  bool isOurs = false;

  bool hasTeam() const { return record["team"].isTruthy(); }
  double goals() const { return record["score"].num() + record["penaltyScore"].num(); }
  bool hasWon() const { return record["win"].isTruthy(); }
};
struct Game {
  int number = 0;
  Value record;
  Side ourSide, theirSide;
  std::pair<double, double> goals() const;  // ours first
};

struct Series {
  Value record;

  bool isCurrent() const { return record["list"].isTruthy(); }  // false for a series from the history
  bool isPlayerChallenger() const { return isCurrent() || record["selfIsAttacker"].isTruthy(); }
  Value ourClub() const { return record[isPlayerChallenger() ? "attacker" : "defender"]; }
  Value theirClub() const { return record[isPlayerChallenger() ? "defender" : "attacker"]; }
  std::vector<Game> games() const;

  // `nextGameNumber` and `challenge` are only for a series in progress.
  bool hasNextGame() const;
  int nextGameNumber() const;
  bool isForfeitedOnLeaving() const;
  std::string exitWarning() const;
  Challenge challenge() const { return {record["defender"]["pid"], record["challengeId"]}; }
};

inline constexpr Dialog<void(Series series)> SeriesBoard{"ui/controllers/peak/PeakMatchDetailsCtrl"};

}  // namespace club::peak
