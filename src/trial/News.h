// What the server tells all managers.
#pragma once

#include "trial/SampleAccount.h"

namespace club {

// What the home screen praises: some of the activities that are on, and the draws
Value banners(const SampleAccount& club);

}  // namespace club
