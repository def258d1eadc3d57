// Mails to the player, such as the reward for a season.
#pragma once

#include <string>

#include "trial/TrialClub.h"

namespace club {

inline constexpr const char* giftCode = "HARBOUR";  // players can enter this once to get a mail

void sendMail(const TrialClub& club, const std::string& title, const std::string& text,
              const Value& contents);

}  // namespace club
