#pragma once

#include <string>

#include "rules/GameRules.h"

namespace club {

std::string sanitizedClubName(const std::string& typed);

std::string randomClubName();

}  // namespace club
