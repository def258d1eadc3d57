#include "match/coregame/Weather.h"

#include <algorithm>

#include "host/Graphics.h"

namespace club::match {
namespace {

constexpr double bright = 110 / 255.0, dull = 95 / 255.0;  // brightness of kits

constexpr std::string_view sunGrass = "0.88,0.8,0.7,1", nightGrass = "0.8,0.78,0.8,1",
                           coldGrass = "0.91,0.75,0.7,1", coldNightGrass = "0.85,0.78,0.79,1",
                           greyGrass = "0.62,0.62,0.55,1";
constexpr Weather::Bloom sunBloom{0.824, 0.569, 3}, nightBloom{0.826, 0.91, 3}, greyBloom{0.8, 1.5, 3},
    snowBloom{1, 1, 3};

const Weather weathers[] = {
    {"SummerSunny", "Sunny", 0.9, rgb(255, 253, 213), rgb(236, 236, 236), bright, sunGrass, 1, 1, sunBloom},
    {"SummerNight", "Night", 0.83, rgb(236, 238, 210), rgb(160, 183, 210), bright, nightGrass, 0.97, 0.2,
     nightBloom},
    {"WinterSunny", "Sunny", 0.9, rgb(243, 230, 192), rgb(166, 187, 197), bright, coldGrass, 1, 1, sunBloom},
    {"WinterNight", "Night", 0.83, rgb(251, 253, 240), rgb(165, 187, 216), bright, coldNightGrass, 0.97, 0.2,
     nightBloom},
    {"Rain", "Cloudy", 0.75, rgb(184, 227, 193), rgb(166, 179, 221), dull, greyGrass, 0.82, 0.5, greyBloom},
    {"Snow", "Snowy", 0.75, rgb(232, 251, 254), rgb(170, 196, 214), dull, greyGrass, 0.9, 0.5, snowBloom},
    {"SunShine", "Sunny", 0.9, rgb(255, 253, 213), rgb(166, 175, 219), bright, sunGrass, 1, 1, sunBloom},
    {"Wind", "Cloudy", 0.75, rgb(184, 227, 193), rgb(166, 179, 221), dull, greyGrass, 0.82, 0.5, greyBloom},
    {"Fog", "Cloudy", 0.75, rgb(184, 227, 193), rgb(166, 179, 221), dull, greyGrass, 0.82, 0.5, greyBloom},
    // A sandstorm has the same light as snow.
    {"Sand", "Snowy", 0.75, rgb(232, 251, 254), rgb(170, 196, 214), dull, greyGrass, 0.9, 0.5, snowBloom},
    {"Heat", "Sunny", 0.9, rgb(255, 253, 213), rgb(166, 175, 219), bright, sunGrass, 1, 1, sunBloom}};

}  // namespace

const Weather& findWeather(std::string_view name) {
  const Weather* found = std::ranges::find(weathers, name, &Weather::name);
  return found == std::end(weathers) ? weathers[0] : *found;
}

}  // namespace club::match
