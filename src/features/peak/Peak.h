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

// Sent after a change that only the server can calculate. Screens then request their data again.
inline constexpr Event<> Changed{"Refresh_Peak_Main_Page"};

// A club's three teams
struct Teams {
  // `order` is part of an opponent's record, but the server sends the player's own order separately.
  Value order, record;

  int at(int index) const;
  bool hasTeamAt(int index) const { return record["teamFlag"][std::to_string(index)].isTrue(); }
  Value lineUpAt(int index) const;  // absent if there is no team
  bool isVisible(int team) const;   // whether other managers can see the team
  int ready() const;                // the number of teams with a line-up
};

// The last reply to `peak/info`
struct Peak {
  Value data = known();
  static Value known();

  Teams own() const { return {data["teamOrder"], data["team"]}; }

  // Returns the highest reward step that the daily score has reached, or absent below the first step.
  Value scoreRewardRow() const;
  bool hasTopReward() const;

  // On some servers, the player can continue a series later. `unfinishedSeries` is absent if no series is open.
  bool canResumeSeries() const { return data["keepsSeries"].isTrue(); }
  Value unfinishedSeries() const;
};

// Returns how many more footballers the player needs for three full teams. A footballer can play in only one
// team.
int missingFootballerCount();

// Saves the account's current line-up as the first team, if there is no team yet.
Task<> importFirstTeam();

// Creates the argument that opens the line-up editor for a team.
Value makeLineUpEdit(int team);

// Returns the line-ups that the player can use during a match, in the format of `PlayerTeamsModel`.
Value lineUpsForGame(int game);

}  // namespace club::peak
