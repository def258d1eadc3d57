// The final duel: a club with three teams plays up to three matches against another club.
#pragma once

#include <vector>

#include "core/EventSystem.h"
#include "game/requests/LineUp.h"
#include "tessel/Request.h"
#include "tessel/Screen.h"

namespace club::peak {

inline constexpr Scene<void()> Rules{"ui/controllers/peak/PeakRuleCtrl"};
inline constexpr Scene<void(Value editor)> TeamLineUp{"ui/controllers/peak/PeakFormationPageCtrl"};
inline constexpr Dialog<void()> Tasks{"ui/controllers/peak/PeakEveryTaskCtrl"},
    Store{"ui/controllers/peak/PeakStoreCtrl"}, Opponents{"ui/controllers/peak/PeakChallengeBoardCtrl"};
inline constexpr Dialog<void(Value reply)> History{"ui/controllers/peak/PeakHistoryMainCtrl"};

inline constexpr Scene<void(int scoreYesterday)> Ranks{"ui/controllers/peak/PeakRankMainCtrl"};

inline constexpr Route<void(Value pid, Value sid)> ShowRival{"ui/controllers/peak/PeakPlayerEntrance"};

inline constexpr Endpoint peakInfo{"peak/info"};
inline constexpr Endpoint peakReceivePeakPoint{"peak/receivePeakPoint"};
Request peakSwapTeam(const Value& placeOfTeam1, const Value& placeOfTeam2, const Value& placeOfTeam3);
Request peakHideTeam(const Value& showsTeam1, const Value& showsTeam2, const Value& showsTeam3);
Request peakSaveTeam(req::LineUp lineUp);
inline constexpr Endpoint peakNewOpponent{"peak/newOpponent"};
inline constexpr Endpoint peakCanSweepChallenge{"peak/canSweepChallenge"};
inline constexpr Endpoint peakRecordList{"peak/recordList"};
inline constexpr Endpoint peakViewVideo{"peak/viewVideo", "videoId"};
inline constexpr Endpoint peakRank{"peak/rank"};
inline constexpr Endpoint peakSeasonRank{"peak/seasonRank"};
inline constexpr Endpoint peakClearTeam{"peak/clearTeam", "ptid"};
inline constexpr Endpoint peakViewOpponent{"peak/viewOpponent", "sid", "pid"};
inline constexpr Endpoint peakInitChallenge{"peak/initChallenge", "pid"};
inline constexpr Endpoint peakChallenge{"peak/challenge", "pid", "challengeId", "challengeOrder"};
inline constexpr Endpoint peakSweepChallenge{"peak/sweepChallenge", "pid", "challengeId", "challengeOrder"};
inline constexpr Endpoint peakChallengeOver{"peak/challengeOver", "pid", "challengeId"};
inline constexpr Endpoint peakResetPlayCd{"peak/resetPlayCd"};
inline constexpr Endpoint peakShop{"peak/shop"};
inline constexpr Endpoint peakExchangeNormalItem{"peak/exchangeNormalItem", "itemId", "num"};
inline constexpr Endpoint peakExchangeMysteryBox{"peak/exchangeMysteryBox", "financeType", "num"};
inline constexpr Endpoint peakShopRefresh{"peak/shopRefresh"};
inline constexpr Endpoint peakDailyTaskInfo{"peak/dailyTaskInfo"};
inline constexpr Endpoint peakReceiveDailyTaskReward{"peak/receiveDailyTaskReward", "taskId"};
inline constexpr Endpoint peakBuyChallengeTimes{"peak/buyChallenge"};

inline constexpr Event<> PeakChanged{"Refresh_Peak_Main_Page"};

struct Teams {
  // `order` says when each team plays, such as {peak1: 2, peak2: 1, peak3: 3}.
  Value order, record;

  int teamInGame(int gameNumber) const;
  bool hasTeamInGame(int gameNumber) const {
    return record["teamFlag"][std::to_string(gameNumber)].isTruthy() || lineUpInGame(gameNumber).isRecord();
  }
  Value lineUpInGame(int gameNumber) const;
  std::vector<Value> lineUps() const;  // without missing teams
  bool isVisibleToOthers(int team) const;
  int readyTeamCount() const;
};

// The player's data for the final duel, from the reply to `peak/info`
struct Peak {
  Value data = storedRecord();
  static Value storedRecord();

  Teams ownTeams() const { return {data["teamOrder"], data["team"]}; }

  Value reachedRewardRow() const;
  bool hasReachedTopReward() const;

  // On some servers, the player can continue an unfinished series later.
  bool keepsUnfinishedSeries() const { return data["keepsSeries"].isTruthy(); }
  Value unfinishedSeries() const;
};

std::string missingFootballersHint();

Task<> createFirstTeamIfNone();

// Returns the argument for the screen `TeamLineUp`.
Value makeLineUpEditor(int team);

// Returns data for `PlayerTeamsModel`, with the line-up `tid` selected. If `tid` is absent, selects the line-up
// for match `gameNumber`.
Value ownLineUpsForGame(int gameNumber, const Value& tid);

}  // namespace club::peak
