// What he would lose who ends the game now.
#pragma once

#include <string>

namespace club::terminal {

// The line-up that he changes, or the match, series or quiz that he plays, and what it took; or ""
std::string lossOnLeaving();

}  // namespace club::terminal
