// The way through the league: in with a sponsor, to a match, and on to what it and the season have brought.
// Whoever comes from elsewhere opens `EnterLeague`.
#pragma once

#include "features/league/League.h"
#include "tessel/Screen.h"

namespace club::league {

// They belong to no screen, as screens come and go on the way: `launch(play())`.
Task<> continueLeague();  // once there is a sponsor
Task<> play();            // a match
Task<> newSeason();       // after the last one

inline constexpr Scene<void()> Main{"ui/controllers/league/LeagueMainPageCtrl"};
inline constexpr Dialog<void()> Welcome{"ui/controllers/league/LeagueSponsorPageCtrl"};
inline constexpr Dialog<void()> MoreMatches{"ui/controllers/league/LeagueBuyChallengeTimesCtrl"};
inline constexpr Way<void()> Ranks{"ui/controllers/league/LeagueRankPageCtrl"};
inline constexpr Way<void()> SeasonInfo{"ui/controllers/league/LeagueSeasonInfoPageCtrl"};

// What a match and a season have brought, as the server told it
inline constexpr Dialog<void(Settlement settlement)> MatchReward{"ui/scene/league/LeagueMatchRewardPageView"};
inline constexpr Dialog<void(Value freeAdvances)> PlayerReward{"ui/scene/league/LeaguePlayerRewardPageView"};
inline constexpr Dialog<void(Value season)> SeasonReward{"ui/scene/league/LeagueSeasonRewardPageView"};

}  // namespace club::league
