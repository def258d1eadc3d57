// Requests for the story and the training base
#pragma once

#include "tessel/Request.h"

namespace club::req {

inline constexpr Endpoint questInfo{"quest/info"};
inline constexpr Endpoint questAccept{"quest/accept", "qid"};
inline constexpr Endpoint questSweep{"quest/sweep", "qid"};
inline constexpr Endpoint questSweepTen{"quest/sweepTen", "qid", "cnt"};
// `step`: 1 is the dialogue before the match, 2 the one after it.
inline constexpr Endpoint questReadStory{"quest/readStory", "qid", "step"};
inline constexpr Endpoint questResetCost{"quest/resetCost", "qid"};
inline constexpr Endpoint questReset{"quest/reset", "qid"};

// Drills
inline constexpr Endpoint littleGameInfo{"littleGame/info"};
inline constexpr Endpoint littleGamePlay{"littleGame/play", "gameID", "pcid", "result"};
inline constexpr Endpoint littleGameSweep{"littleGame/sweep", "gameID", "pcid"};
inline constexpr Endpoint littleGameQuestionInfo{"littleGame/questionInfo"};
inline constexpr Endpoint littleGameBeginAnswer{"littleGame/beginAnswer", "pcid"};
inline constexpr Endpoint littleGameAnswer{"littleGame/answer", "id", "result", "useTime"};
inline constexpr Endpoint littleGameRankInfo{"littleGame/rankInfo", "cate"};

}  // namespace club::req
