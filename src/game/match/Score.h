// What a match has come to. Whoever reads its row in place of seeing it finds that between both clubs.
//
//   Ui<Score> score{this, "score"};
#pragma once

#include "host/Graphics.h"

namespace club {

struct Score : Text {};

}  // namespace club
