// Days of the local calendar, counted from 1970. Moments are in seconds since 1970. A day has 23 or 25 hours
// when summer time begins or ends.
#pragma once

namespace club {

double localDayNumber(double moment);
double startOfLocalDay(double day);

}  // namespace club
