// How far the player has come in the tutorial: in each of its modules, such as "main" or "court", the last
// step that he has seen.
#pragma once

#include <string>

namespace club {

bool guideIsOnGoing(const std::string& module);  // begun and not yet finished, whichever runs now
bool hasGuideOnGoing();                          // any runs now

}  // namespace club
