// A match's score. The terminal shows it between the names of the two clubs.
//
//   Ui<Score> score{this, "score"};
#pragma once

#include "host/Graphics.h"

namespace club {

struct Score : Text {};

}  // namespace club
