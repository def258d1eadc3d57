// Colours of crests and kits. The tables store a colour as a text with red, green, blue and alpha:
// "0.803,0.803,0.803,1".
#pragma once

#include "host/Node.h"
#include "libs/Value.h"

namespace club {

struct Hsv {
  double hue, saturation, value;  // hue in degrees, 0 for greys
};

Color parseColorString(const Value& text);
Hsv getHsvFromRgb(const Color& color);
inline Hsv hsvOf(const Value& text) { return getHsvFromRgb(parseColorString(text)); }

bool isLight(const Value& color);                   // white or light grey
bool isCloseColor(const Value& a, const Value& b);  // hard to distinguish when seen from the stands

}  // namespace club
