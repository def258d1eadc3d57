// Who plays for a club that has chosen nobody.
#pragma once

#include "trial/SampleAccount.h"

namespace club {

Value bestLineUp(const SampleAccount& club, int bestCard = 7);  // by power, of cards up to this quality

}  // namespace club
