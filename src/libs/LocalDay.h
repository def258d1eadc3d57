// Converts seconds since 1970 to dates in the local time zone, and to days since 1970.
#pragma once

#include <ctime>

namespace club {

std::tm localDate(double moment);
double localDayNumber(double moment);
double startOfLocalDay(double dayNumber);

}  // namespace club
