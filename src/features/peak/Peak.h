// The peak series: three teams of the club meet another's three, and who wins two games wins the series. The
// teams play one after the other, in an order that the manager chooses; places and teams count from 1.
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

// Who stands where. `dailyCount` is what the player had won on the day before.
inline constexpr Scene<void(int dailyCount)> Ranks{"ui/controllers/peak/PeakRankMainCtrl"};

// Another manager, with his three teams
inline constexpr Way<void(Value pid, Value sid)> ShowRival{"ui/controllers/peak/PeakPlayerEntrance"};

// Something has changed of which only the server knows the whole: whoever shows it asks anew.
inline constexpr Event<> Changed{"Refresh_Peak_Main_Page"};

// A club's three
struct Teams {
  Value order, record;  // which stands beside the others of the own club, and among those of an opponent

  int at(int index) const;
  bool hasTeamAt(int index) const { return record["teamFlag"][std::to_string(index)].isTrue(); }
  Value lineUpAt(int index) const;  // absent where no team is
  bool isVisible(int team) const;   // to other managers
  int ready() const;                // how many there are, of the own club
};

// What `peak/info` has told last
struct Peak {
  Value data = known();
  static Value known();

  Teams own() const { return {data["teamOrder"], data["team"]}; }

  // The highest step of the daily score that he has reached; absent below the first
  Value scoreRewardRow() const;
  bool hasTopReward() const;

  // Some servers let the player continue a series later, and tell which one is open. Absent if there is none.
  bool keepsSeries() const { return data["keepsSeries"].isTrue(); }
  Value openSeries() const { return data["openSeries"].size() > 0 ? data["openSeries"] : Value(); }
};

int missingFootballers();  // for three full teams, as nobody can play in two of them

// Who has no team here yet begins with the account's own, once the server has taken it.
Task<> importFirstTeam();

// The editor's argument for one of the teams
Value lineUpEdit(int team);

// What may be changed during a game, as `PlayerTeamsModel` has it
Value lineUpsForGame(int game);

}  // namespace club::peak
