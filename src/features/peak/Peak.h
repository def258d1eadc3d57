// The final duel: three teams of the player's club play against three teams of another club. The first club
// to win two matches wins the series. The player chooses the order of his teams. Teams and their positions in
// this order are numbered from 1.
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

// The rankings. `dailyCount` is the player's score from yesterday.
inline constexpr Scene<void(int dailyCount)> Ranks{"ui/controllers/peak/PeakRankMainCtrl"};

// The profile of another manager, with his three teams
inline constexpr Route<void(Value pid, Value sid)> ShowRival{"ui/controllers/peak/PeakPlayerEntrance"};

// Sent when a series may have changed the player's data. The main screen then requests the new data from the
// server.
inline constexpr Event<> Changed{"Refresh_Peak_Main_Page"};

// A club's three teams
struct Teams {
  // `order` is {peak1, peak2, peak3}, the position of each team. It isn't part of the player's own `record`,
  // because the server sends it separately.
  Value order, record;

  int at(int index) const;
  bool hasTeamAt(int index) const { return record["teamFlag"][std::to_string(index)].isTrue(); }
  Value lineUpAt(int index) const;  // absent if this position has no line-up
  bool isVisible(int team) const;   // whether other managers can see the team
  int ready() const;                // number of teams with a line-up
};

// The last reply to `peak/info`, with all changes since then
struct Peak {
  Value data = known();
  static Value known();

  Teams own() const { return {data["teamOrder"], data["team"]}; }

  // Returns the table row of the highest reward that the daily score has reached, or absent if the score is
  // too low.
  Value scoreRewardRow() const;
  bool hasTopReward() const;

  // On some servers, the player can continue a series later. `unfinishedSeries` returns this series, or
  // absent if there is none.
  bool canResumeSeries() const { return data["keepsSeries"].isTrue(); }
  Value unfinishedSeries() const;
};

// Returns how many more footballers the player needs for three teams of eleven. A footballer can play in only
// one team.
int missingFootballerCount();

// Saves the account's current line-up as the first team, if there is no team yet.
Task<> importFirstTeam();

// Creates the argument that opens the line-up editor for a team.
Value makeLineUpEdit(int team);

// Returns all the player's line-ups for the final duel, in the format of `PlayerTeamsModel`. The selected
// line-up is the one for this match of the series.
Value lineUpsForGame(int game);

}  // namespace club::peak
