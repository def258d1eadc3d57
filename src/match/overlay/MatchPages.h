// The line-up and the tactics during a match
#pragma once

#include <memory>

namespace club::match {

struct Match;

void openLineUp(std::shared_ptr<Match> match);
void openTactics(std::shared_ptr<Match> match);

}  // namespace club::match
