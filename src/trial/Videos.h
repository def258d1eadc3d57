// The last matches of a club, to be seen again whatever mode they were of.
#pragma once

#include "trial/Matches.h"

namespace club {

void keepVideo(const SampleAccount& club, const Played& played);

}  // namespace club
