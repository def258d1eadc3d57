// A small picture of a shirt in the colours of a kit.
#pragma once

#include "host/Graphics.h"

namespace club::team {

void dress(Image& shirt, const Value& kit);  // `kit` has the format of the profile
// `preset` is one of the publisher's special kits.
void showPresetShirt(Image& shirt, const Value& preset, bool away = false);

}  // namespace club::team
