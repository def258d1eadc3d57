#pragma once

#include "trial/SampleAccount.h"

namespace club {

// {list, honor}: all honours of a club, and its trophies on display, as a profile shows them.
Value honoursOf(const SampleAccount& club);

}  // namespace club
