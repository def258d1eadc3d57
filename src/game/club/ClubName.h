// What clubs are called.
#pragma once

#include <string>

namespace club {

std::string randomClubName();  // a place, perhaps something to play for, and what clubs call themselves
std::string withoutEmoji(const std::string& typed);  // which the server can't keep

}  // namespace club
