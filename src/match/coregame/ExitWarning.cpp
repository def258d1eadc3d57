// Warns a player who is about to quit the game during a match.
#include "tessel/ExitWarning.h"

#include <algorithm>
#include <memory>
#include <string_view>

#include "features/escorts/Raid.h"
#include "features/peak/Peak.h"
#include "features/peak/Series.h"
#include "match/coregame/MatchScene.h"
#include "tessel/StoreKeys.h"

namespace club::match {
namespace {

// Starting one of these matches uses up an attempt.
constexpr std::string_view limitedTypes[] = {MatchType::LADDER, MatchType::PEAK, MatchType::WORLDBOSS,
                                             MatchType::TRANSPORT, MatchType::GUILDWAR};

std::shared_ptr<MatchInfoModel> matchUnderWay() {
  const LatestMatch& prepared = latestMatch();
  if (prepared.runner && !prepared.hasLoaded) return MatchInfoModel::getInstance();  // still loading
  const auto* match = MatchScene::current();
  return match && !match->isEnding() ? match->info : nullptr;
}

std::string lossAfter(const Value& result) {
  const Value type = result["matchType"], record = result["settlement"];
  if (type == MatchType::PEAK) return peak::Series{record}.exitWarning();
  if (type == MatchType::TRANSPORT) return escorts::Raid{record}.exitWarning();
  return "";
}

std::string describeLoss() {
  if (MatchScene::current())
    if (const std::string loss = lossAfter(stored::MatchResult.get()); !loss.empty()) return loss;
  const auto match = matchUnderWay();
  if (!match || match->isReplay() || match->isDemoMatch) return "";
  const std::string type = match->getMatchType();
  const bool isContinued = (type == MatchType::PEAK && peak::Peak().keepsUnfinishedSeries()) ||
                           (type == MatchType::TRANSPORT && escorts::Raid::canBeResumed()),
             isAttemptLost = std::ranges::count(limitedTypes, type) > 0 && !isContinued;
  return std::string("This match isn't over, and won't count if you leave.") +
         (isAttemptLost ? " The attempt is lost." : "");
}
REGISTER(ExitWarning, {describeLoss});

}  // namespace
}  // namespace club::match
