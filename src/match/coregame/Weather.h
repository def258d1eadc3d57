// The weather during a match, and how it lights the stadium
#pragma once

#include <string>
#include <string_view>

#include "host/Node.h"

namespace club::match {

struct Weather {
  std::string name;
  std::string_view lightmap;
  double lightIntensity;
  Color light, ambientLight;
  double kitBrightness;
  std::string_view pitchColor;
  double pitchLineLightness;
  double shadowIntensity;
  struct Bloom {
    double threshold, intensity, blurSize;
  } bloom;

  bool isNight() const { return lightmap == "Night"; }
};

// Returns a sunny summer day if there is no weather with this name.
const Weather& findWeather(std::string_view name = {});

}  // namespace club::match
