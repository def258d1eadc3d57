// The final duel: a club with three teams plays up to three matches against another club.
#pragma once

#include "core/EventSystem.h"
#include "tessel/Screen.h"

namespace club::peak {

inline constexpr Scene<void()> Rules{"ui/controllers/peak/PeakRuleCtrl"};
inline constexpr Scene<void(Value edit)> TeamLineUp{"ui/controllers/peak/PeakFormationPageCtrl"};
inline constexpr Dialog<void()> Tasks{"ui/controllers/peak/PeakEveryTaskCtrl"},
    Store{"ui/controllers/peak/PeakStoreCtrl"};
inline constexpr Dialog<void(Value reply)> History{"ui/controllers/peak/PeakHistoryMainCtrl"},
    Opponents{"ui/controllers/peak/PeakChallengeBoardCtrl"};

inline constexpr Scene<void(int scoreYesterday)> Ranks{"ui/controllers/peak/PeakRankMainCtrl"};

inline constexpr Route<void(Value pid, Value sid)> ShowRival{"ui/controllers/peak/PeakPlayerEntrance"};

inline constexpr Event<> PeakChanged{"Refresh_Peak_Main_Page"};

struct Teams {
  // `order` says when each team plays, such as {peak1: 2, peak2: 1, peak3: 3}.
  Value order, record;

  int teamInGame(int gameNumber) const;
  bool hasTeamInGame(int gameNumber) const {
    return record["teamFlag"][std::to_string(gameNumber)].isTruthy();
  }
  Value lineUpInGame(int gameNumber) const;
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

int missingFootballerCount();

Task<> createFirstTeamIfNone();

// Returns the argument for the screen `TeamLineUp`.
Value makeLineUpEditor(int team);

// Returns data for `PlayerTeamsModel`, with the line-up `tid` selected. By default, selects the line-up that is
// next to play match `gameNumber`.
Value ownLineUpsForGame(int gameNumber, const Value& tid);

}  // namespace club::peak
