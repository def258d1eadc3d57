// Sends mail to the player.
#pragma once

#include <string>

#include "trial/TrialClub.h"

namespace club {

inline constexpr const char* giftCode = "HARBOUR";  // the news reveal it

void sendMail(const TrialClub& club, const std::string& title, const std::string& text,
              const Value& contents = {});

}  // namespace club
