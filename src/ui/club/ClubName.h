// A name for a new club: a place, perhaps something to play for, and what clubs call themselves.
#pragma once

#include <string>

namespace club {

std::string randomClubName();

}  // namespace club
