// The player's payments so far
#pragma once

#include "trial/TrialClub.h"

namespace club {

// The diamonds that the player has bought, and the value of his gift boxes
inline double purchaseValueInDiamonds(const TrialClub& club) { return club.info["vip"]["d"].num(); }

struct PaymentTotal {
  double money = 0, receivedDiamonds = 0;
};
PaymentTotal totalPaid(const TrialClub& club);

}  // namespace club
