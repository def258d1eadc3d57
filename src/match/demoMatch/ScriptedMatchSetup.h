// Loads the teams and settings of a scripted match from a table.
#pragma once

#include <memory>
#include <string>

#include "game/match/MatchInfoModel.h"

namespace club::demoMatch {

std::shared_ptr<match::MatchInfoModel> scriptedMatch(const std::string& table);

}  // namespace club::demoMatch
