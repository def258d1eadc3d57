// Shows a kit in a picture of a shirt.
#pragma once

#include "host/Graphics.h"

namespace club::team {

void dress(Image& shirt, const Value& kit);
void showSpecialKit(Image& shirt, const Value& kitId, bool isAway = false);

}  // namespace club::team
