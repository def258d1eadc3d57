// The weather in which a match is played. One that the client doesn't know keeps that of the last match.
#pragma once

#include <string>

namespace club::match {

const std::string& currentWeather();
void chooseWeather(const std::string& name);

double kitIllumination();  // how bright a grey light kits have in it, from 0 to 1

}  // namespace club::match
