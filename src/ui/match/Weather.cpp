#include "ui/match/Weather.h"

#include <algorithm>
#include <string_view>

#include "host/Session.h"

namespace club::match {
namespace {

constexpr std::string_view weathers[] = {"SummerSunny", "SummerNight", "WinterSunny", "WinterNight",
                                         "Rain",        "Snow",        "SunShine",    "Wind",
                                         "Fog",         "Sand",        "Heat"};

struct Chosen {
  std::string weather{weathers[0]};
};

}  // namespace

const std::string& currentWeather() { return service<Chosen>().weather; }

void chooseWeather(const std::string& name) {
  if (std::ranges::find(weathers, name) != std::end(weathers)) service<Chosen>().weather = name;
}

}  // namespace club::match
