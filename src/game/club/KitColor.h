// Colours of crests and kits. The tables store red, green, blue and alpha as text: "0.803,0.803,0.803,1".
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

bool isPale(const Value& color);
bool areColorsSimilar(const Value& a, const Value& b);

}  // namespace club
