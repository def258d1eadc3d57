#pragma once

#include <string>

namespace club {

inline constexpr size_t maxClubNameLength = 24;  // in characters; also for names of guilds and managers

std::string sanitizedClubName(const std::string& typed);

std::string randomClubName();

}  // namespace club
