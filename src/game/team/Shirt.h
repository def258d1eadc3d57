// A small picture of a shirt in the colours of a kit.
#pragma once

#include "host/Graphics.h"

namespace club::team {

void dress(Image& shirt, const Value& kit);  // `kit` is in the profile's format
// `preset` is one of the publisher's special kits.
void showPresetShirt(Image& shirt, const Value& preset, bool away = false);

}  // namespace club::team
