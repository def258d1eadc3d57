#include "trial/Today.h"

#include "core/Tables.h"
#include "trial/Timers.h"

namespace club {

Value today(const TrialClub& club) {
  const Value dayRecord = club.modeState("today");
  // A player who travels west may return to yesterday's date, which must not reset the daily limits.
  if (const double currentDay = dayNumber(club), savedDay = dayRecord["day"].num();
      currentDay > savedDay || currentDay < savedDay - 1) {
    dayRecord.clear();
    dayRecord.set("day", currentDay);
    dayRecord.set("deedsBefore", club.modeState("deeds").clone());
  }
  return dayRecord;
}

double totalActionCount(const TrialClub& club, const char* path) {
  return club.modeState("deeds")[path].num();
}
double actionCountToday(const TrialClub& club, const char* path) {
  return totalActionCount(club, path) - today(club)["deedsBefore"][path].num();
}

double privilege(const TrialClub& club, const char* name) {
  return tables()["VIP"][club.info["vip"]["lvl"]][name].num();
}

}  // namespace club
