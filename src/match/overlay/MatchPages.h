#pragma once

namespace club::match {

void openLineUp();
void openTactics();

}  // namespace club::match
