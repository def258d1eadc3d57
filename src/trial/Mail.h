// What a mode sends its managers, such as the reward of a season. A mail pays once, when it is collected.
#pragma once

#include <string>

#include "trial/TrialClub.h"

namespace club {

inline constexpr const char* giftCode = "HARBOUR";  // brings a mail, once

void sendMail(const TrialClub& club, const std::string& title, const std::string& text,
              const Value& contents);

}  // namespace club
