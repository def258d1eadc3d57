// What clubs are called.
#pragma once

#include <string>

namespace club {

inline constexpr size_t maxClubNameLength = 24;  // characters, where a player writes it

std::string validClubName(
    const std::string& typed);  // without blanks around it and what the server can't keep

std::string randomClubName();  // a place, perhaps something to play for, and what clubs call themselves

}  // namespace club
