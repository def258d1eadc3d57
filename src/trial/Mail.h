#pragma once

#include <string>

#include "trial/TrialClub.h"

namespace club {

inline constexpr const char* giftCode = "HARBOUR";  // works once per player, and brings a reward by mail

void sendMail(const TrialClub& club, const std::string& title, const std::string& text,
              const Value& contents = {});

}  // namespace club
