// What is on for a new manager: a carnival, and gifts for his first seven days.
#pragma once

#include "trial/SampleAccount.h"

namespace club {

// Whether the home screen shows the ways there: {bcShow, sevenDayShow}
Value waysToWelcome(const SampleAccount& club);

}  // namespace club
