// Days of the local calendar, counted from 1970. A day has 23 or 25 hours when summer time begins or ends.
#pragma once

namespace club {

double localDayNumber(double moment);  // `moment` is in seconds since 1970
double startOfLocalDay(double day);    // returns seconds since 1970

}  // namespace club
