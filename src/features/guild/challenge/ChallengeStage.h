// The guild's challenge: matches against five clubs, each at seven difficulties
#pragma once

#include "core/EventSystem.h"
#include "host/Task.h"
#include "tessel/Screen.h"

namespace club {
class Node;
}

namespace club::guild {

inline constexpr Event<> StageChanged{"GuildChallenge_Changed"};

inline constexpr int challengeStageCount = 5;

// `record["doubled"]` is the highest difficulty with double rewards.
struct ChallengeStage {
  Value record;

  std::string id() const { return record["qid"].text(); }
  int number() const { return record["number"].toint(); }
  bool isOpen() const { return record.has("diff"); }
  int highestUnlockedDifficulty() const { return record["diff"].toint(); }
  int attemptsLeft() const { return record["count"].toint(); }
  int stars(int difficulty) const { return record["star"][std::to_string(difficulty)].toint(); }
  Value row(int difficulty) const;

  // Uses up one attempt, and keeps the best number of stars.
  void recordAttempt(int difficulty, int starsWon) const;
};

std::vector<ChallengeStage> stagesOf(const Value& info);  // `info` is the reply to `guild/challengeInfo`

inline constexpr Scene<void(ChallengeStage stage, int difficulty)> EnterStage{
    "ui/controllers/guild/GuildChallengeEnterCtrl"};

// An abridged list has the equipment, but only one of diamonds, money and items.
void showPrizes(Node& parent, const Value& row, bool isAbridged = false);

// Start these tasks with `launch`, so that the rewards arrive even if the screen closes.
Task<> play(ChallengeStage stage, int difficulty);
Task<> sweepChallenge(ChallengeStage stage, int difficulty);

}  // namespace club::guild
