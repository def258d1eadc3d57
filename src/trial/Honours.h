// What a club has achieved.
#pragma once

#include <string>

#include "trial/SampleAccount.h"

namespace club {

// One more of what a mode keeps no count of itself. ServeHonours.cpp and ServeTasks.cpp name them all.
void achieve(const SampleAccount& club, const std::string& feat);

// {list, honor}: all honours of a club, and its trophies on display, as a profile shows them.
Value honoursOf(const SampleAccount& club);

}  // namespace club
