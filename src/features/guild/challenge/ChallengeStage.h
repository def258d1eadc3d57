// The guild's challenge: five clubs, each at seven difficulties, on certain days of the week.
//
//   const ChallengeStage stage{record};
//   if (stage.stars(7) == 3) launch(rush(stage, 7));
#pragma once

#include "core/EventSystem.h"
#include "host/Task.h"
#include "tessel/Screen.h"

namespace club {
class Node;
}

namespace club::guild {

inline constexpr Event<> StageChanged{"GuildChallenge_Changed"};  // its stars or tries

inline constexpr int challengeStageCount = 5;

// A handle on the server's record {qid, diff, count, star, recommandDiff}. What holds for all of them today
// stands in it, too: `sweep`, `vip` and up to which difficulty rewards are `doubled`.
struct ChallengeStage {
  Value record;

  std::string id() const { return record["qid"].text(); }
  int number() const { return record["number"].toint(); }
  bool isOpen() const { return record.has("diff"); }
  int maxDifficulty() const { return record["diff"].toint(); }  // of those that he has reached
  int tries() const { return record["count"].toint(); }
  int stars(int difficulty) const { return record["star"][std::to_string(difficulty)].toint(); }
  Value row(int difficulty) const;

  void take(int difficulty, int stars) const;  // a win or a rush: it costs a try, and stars never fall
};

std::vector<ChallengeStage> stagesOf(const Value& info);  // the answer to `guild/challengeInfo`

inline constexpr Scene<void(ChallengeStage stage, int difficulty)> EnterStage{
    "ui/controllers/guild/GuildChallengeEnterCtrl"};

// What a difficulty brings; of currencies and items only the first kind, if so asked
void showPrizes(Node& parent, const Value& row, bool isFirstClear = false);

// These belong to no screen: what was won arrives in any case.
Task<> play(ChallengeStage stage, int difficulty);
Task<> sweepChallenge(ChallengeStage stage, int difficulty);

}  // namespace club::guild
