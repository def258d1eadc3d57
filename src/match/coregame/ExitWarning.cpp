// Warns a player who is about to quit the game during a match.
#include "tessel/ExitWarning.h"

#include <algorithm>
#include <memory>
#include <string_view>

#include "core/Lang.h"
#include "features/escorts/Raid.h"
#include "features/peak/Series.h"
#include "match/coregame/Match.h"
#include "tessel/BaseCtrl.h"

namespace club::match {
namespace {

// Most servers take an attempt when one of these matches starts.
constexpr std::string_view limitedTypes[] = {MatchType::LADDER, MatchType::PEAK, MatchType::WORLDBOSS,
                                             MatchType::TRANSPORT, MatchType::GUILDWAR};

// The loading screen and the match have the same argument.
std::shared_ptr<Match> matchOnScreen() {
  const SceneInfo* screen = scenes().curSceneInfo();
  return screen && screen->ctrl ? MatchScreen.read(screen->ctrl->arguments()).as<Match>() : nullptr;
}

std::string lossAfter(const Value& result) {
  const Value type = result["matchType"], record = result["settlement"];
  if (type == MatchType::PEAK) return peak::Series{record}.exitWarning();
  if (type == MatchType::TRANSPORT) return escorts::Raid{record}.exitWarning();
  return "";
}

std::string describeLoss() {
  const auto match = matchOnScreen();
  if (!match) return "";
  if (const std::string loss = lossAfter(match->result); !loss.empty()) return loss;
  const bool hasServerResult = match->result.isRecord();
  if (hasServerResult || match->info->isReplay() || match->info->isDemoMatch) return "";
  const std::string type = match->info->getMatchType();
  const bool isAttemptLost = std::ranges::count(limitedTypes, type) > 0 && !match->info->isFreeUntilOver();
  return trans(isAttemptLost ? "exit_unfinished_match_attempt" : "exit_unfinished_match");
}
REGISTER(ExitWarning, {describeLoss});

}  // namespace
}  // namespace club::match
