// The final duel: two clubs with three teams each play until one club has won two matches. Teams and their
// positions in the playing order are numbered from 1.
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

// `dailyCount` is the player's score from yesterday.
inline constexpr Scene<void(int dailyCount)> Ranks{"ui/controllers/peak/PeakRankMainCtrl"};

inline constexpr Route<void(Value pid, Value sid)> ShowRival{"ui/controllers/peak/PeakPlayerEntrance"};

inline constexpr Event<> PeakChanged{"Refresh_Peak_Main_Page"};

struct Teams {
  // `order` is {peak1, peak2, peak3}: the position of each team in the playing order.
  Value order, record;

  int at(int index) const;
  bool hasTeamAt(int index) const { return record["teamFlag"][std::to_string(index)].isTrue(); }
  Value lineUpAt(int index) const;
  bool isVisible(int team) const;  // to other managers
  int ready() const;
};

// The last reply to `peak/info`, with all changes since then
struct Peak {
  Value data = known();
  static Value known();

  Teams own() const { return {data["teamOrder"], data["team"]}; }

  Value reachedRewardRow() const;
  bool hasReachedTopReward() const;

  // On some servers, the player can continue an unfinished series later.
  bool canResumeSeries() const { return data["keepsSeries"].isTrue(); }
  Value unfinishedSeries() const;
};

int missingFootballerCount();

Task<> createFirstTeamIfNone();

// Returns the argument for `TeamLineUp`.
Value makeLineUpEdit(int team);

// Returns data for `PlayerTeamsModel`: the player's line-ups, with the one for match number `game` selected.
Value lineUpsForGame(int game);

}  // namespace club::peak
