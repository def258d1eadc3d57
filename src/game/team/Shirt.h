#pragma once

#include "host/Graphics.h"

namespace club::team {

void dress(Image& shirt, const Value& kit);
void showPresetShirt(Image& shirt, const Value& preset, bool isAway = false);

}  // namespace club::team
