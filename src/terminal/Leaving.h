// What he would lose who ends the game now.
#pragma once

#include <string>

namespace club::terminal {

std::string lostByLeaving();  // the match, series or quiz that he plays, and what it took; or ""

}  // namespace club::terminal
