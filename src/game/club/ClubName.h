// Names that players type for their clubs, and random names
#pragma once

#include <string>

#include "rules/GameRules.h"  // for `maxClubNameLength`

namespace club {

std::string sanitizedClubName(const std::string& typed);

std::string randomClubName();

}  // namespace club
