// What clubs are called.
#pragma once

#include <string>

namespace club {

std::string randomClubName();  // a place, perhaps something to play for, and what clubs call themselves

}  // namespace club
