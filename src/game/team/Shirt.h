// A shirt as a small picture, in the colours of a kit.
#pragma once

#include "host/Graphics.h"

namespace club::team {

void dress(Image& shirt, const Value& kit);                                // as on the profile
void dressInPreset(Image& shirt, const Value& preset, bool away = false);  // one of the publisher's own kits

}  // namespace club::team
