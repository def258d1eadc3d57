// Converts seconds since 1970 to days since 1970 in the local time zone, and back.
#pragma once

namespace club {

double localDayNumber(double moment);
double startOfLocalDay(double dayNumber);

}  // namespace club
