// What clubs are called.
#pragma once

#include <string>

namespace club {

inline constexpr size_t longestClubName = 24;  // characters, where a player writes it

std::string randomClubName();  // a place, perhaps something to play for, and what clubs call themselves

}  // namespace club
