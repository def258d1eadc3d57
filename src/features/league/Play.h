// The steps of the league: sign a sponsor, play a match, show the result, start the next season.
#pragma once

#include "features/league/League.h"
#include "tessel/Screen.h"

namespace club::league {

// Start these tasks with `launch`, because they outlive the screen.
Task<> openLeague();  // only for a club that has a sponsor
Task<> play();
Task<> startNewSeason();

inline constexpr Scene<void()> Main{"ui/controllers/league/LeagueMainPageCtrl"};
inline constexpr Dialog<void()> Welcome{"ui/controllers/league/LeagueSponsorPageCtrl"};
inline constexpr Dialog<void()> MoreMatches{"ui/controllers/league/LeagueBuyChallengeTimesCtrl"};
inline constexpr Route<void()> Ranks{"ui/controllers/league/LeagueRankPageCtrl"};
inline constexpr Route<void()> SeasonInfo{"ui/controllers/league/LeagueSeasonInfoPageCtrl"};

inline constexpr Dialog<void(Settlement settlement)> MatchReward{"ui/scene/league/LeagueMatchRewardPageView"};
inline constexpr Dialog<void(Value freeAdvances)> PlayerReward{"ui/scene/league/LeaguePlayerRewardPageView"};
inline constexpr Dialog<void(Value season)> SeasonReward{"ui/scene/league/LeagueSeasonRewardPageView"};

}  // namespace club::league
