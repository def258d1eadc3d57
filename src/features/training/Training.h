// The training base, where cards improve their skills in drills and a quiz
#pragma once

#include <algorithm>
#include <string>

#include "core/EventSystem.h"
#include "libs/Value.h"
#include "tessel/Request.h"
#include "tessel/Screen.h"

namespace club::training {

enum Kind { Shooting = 1, Dribbling, Stealing, Saving, Quiz };  // the server's numbers

struct Discipline {
  Kind kind;
  const char* gameID;
  const char *nameKey, *rankTabKey, *resultKey;  // of texts
  const char* picture;
  bool isScoredByTime;  // the result is a time in seconds, not a count
};
// clang-format off
inline constexpr Discipline disciplines[] = {
    {Shooting,  "101", "training_shooter", "train_rank_shoot",    "train_goalCount",     "Shooter",    false},
    {Dribbling, "201", "training_dribble", "train_rank_juggling", "train_jugglingCount", "Dribbler",   false},
    {Stealing,  "301", "training_defend",  "train_rank_chasing",  "train_chasingTime",   "Defender",   true},
    {Saving,    "401", "training_gk",      "train_rank_save",     "train_saveCount",     "Goalkeeper", false},
    {Quiz,      "501", "",                 "train_rank_brain",    "",                    "Thinker",    false},
};
// clang-format on

inline std::string pictureOf(const Discipline& discipline) {
  return std::string("Assets/MorvaneRes/Game/UI/Scene/Training/Images/") + discipline.picture + ".png";
}
inline const Discipline& findDiscipline(int kind) {
  const auto* found = std::ranges::find(disciplines, kind, &Discipline::kind);
  return found == std::end(disciplines) ? disciplines[0] : *found;
}

inline constexpr Event<> AttemptsChanged{"Training_TriesChanged"};
struct Attempts {
  Value reply;  // {maxTimes, times, question: {isOpen, totalCnt, f_cnt}}; absent before the first reply

  int drillsLeft() const { return reply["maxTimes"].toint() - reply["times"].toint(); }
  int quizzesLeft() const {
    return reply["question"]["totalCnt"].toint() - reply["question"]["f_cnt"].toint();
  }
  int attemptsLeft(Kind kind) const { return kind == Quiz ? quizzesLeft() : drillsLeft(); }
  bool isQuizOpen() const { return reply["question"]["isOpen"].isTruthy(); }
};
Attempts attempts();

// `outcome` is {cardInfo, reward, score}.
inline constexpr Dialog<void(Value outcome)> Outcome{"ui/controllers/training/CoreResultCtrl"};

inline constexpr Dialog<void(int kind)> Trainees{"ui/controllers/training/TrainListCtrl"};
inline constexpr Scene<void(Value pcid)> BrainQuiz{"ui/controllers/training/brain/BrainTrainingCtrl"};
inline constexpr Scene<void(bool isQuizOpen)> Ranks{"ui/controllers/training/rank/TrainRankCtrl"};

inline constexpr Endpoint littleGameInfo{"littleGame/info"};
inline constexpr Endpoint littleGameSweep{"littleGame/sweep", "gameID", "pcid"};
inline constexpr Endpoint littleGameBeginAnswer{"littleGame/beginAnswer", "pcid"};
inline constexpr Endpoint littleGameAnswer{"littleGame/answer", "id", "result", "useTime"};
inline constexpr Endpoint littleGameRankInfo{"littleGame/rankInfo", "cate"};

}  // namespace club::training
