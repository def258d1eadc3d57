/*
 * Keeps the session's weather by name and derives the light on the kits from it. The name is at
 * all times one from the table, because it begins with the first row and chooseWeather ignores
 * others.
 */
#include "ui/match/Weather.h"

#include <algorithm>
#include <string_view>

#include "host/Session.h"

namespace club::match {
namespace {

struct Weather {
  std::string_view name;
  int kitIllumination;  // of 255
};
// The first row is also the weather before one is chosen.
constexpr Weather weathers[] = {{"SummerSunny", 110}, {"SummerNight", 110}, {"WinterSunny", 110},
                                {"WinterNight", 110}, {"Rain", 95},         {"Snow", 95},
                                {"SunShine", 110},    {"Wind", 95},         {"Fog", 95},
                                {"Sand", 95},         {"Heat", 110}};

struct Chosen {
  std::string weather{weathers[0].name};
};

}  // namespace

const std::string& currentWeather() { return service<Chosen>().weather; }

void chooseWeather(const std::string& name) {
  if (std::ranges::find(weathers, name, &Weather::name) != std::end(weathers))
    service<Chosen>().weather = name;
}

double kitIllumination() {
  // The search needs no check for a miss, since only names from the table are kept. Rain gives 95
  // / 255, about 0.37.
  return std::ranges::find(weathers, currentWeather(), &Weather::name)->kitIllumination / 255.0;
}

}  // namespace club::match
