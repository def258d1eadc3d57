// A match from the line-up to the reward. The loading screen and the match receive it as their argument.
#pragma once

#include "game/match/MatchInfoModel.h"
#include "host/Task.h"
#include "match/coregame/MatchRunner.h"
#include "match/coregame/Weather.h"
#include "tessel/Screen.h"

namespace club::match {

struct Match : SharedObject {
  Match(std::shared_ptr<MatchInfoModel> matchInfo, std::shared_ptr<MatchRunner> matchRunner,
        const Weather& matchWeather = findWeather())
      : info(std::move(matchInfo)), runner(std::move(matchRunner)), weather(matchWeather) {}

  const std::shared_ptr<MatchInfoModel> info;
  const std::shared_ptr<MatchRunner> runner;
  const Weather& weather;
  Value result;                   // the server's reply after the match
  Deferred<bool> playerReturned;  // to the screen from which the match began
};

// `match` contains a `Match`.
inline constexpr Scene<void(Value match)> MatchLoading{"ui/controllers/match/MatchLoadingCtrl"};
inline constexpr Scene<void(Value match)> MatchScreen{"ui/controllers/match/MatchCtrl"};

}  // namespace club::match
