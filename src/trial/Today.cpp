#include "trial/Today.h"

#include "core/Tables.h"
#include "trial/Timers.h"

namespace club {
namespace {

Value dayRecordOf(const TrialClub& club) {
  const Value dayRecord = club.modeState("today");
  // A player who travels west may return to yesterday's date, which must not reset the daily limits.
  if (const double currentDay = dayNumber(club), savedDay = dayRecord["day"].num();
      currentDay > savedDay || currentDay < savedDay - 1) {
    for (const auto& [mode, record] : dayRecord["modes"].entries())
      if (record.isRecord()) record.clear();  // clubs of an older version can contain a number here
    dayRecord.set("day", currentDay);
    dayRecord.set("deedsBefore", club.modeState(actionCountsKey).clone());
  }
  return dayRecord;
}

}  // namespace

Value today(const TrialClub& club, const char* mode, const Value& initial) {
  const Value record = dayRecordOf(club).ensureRecordAt("modes").ensureRecordAt(mode);
  addMissingFields(record, initial);
  return record;
}

double totalActionCount(const TrialClub& club, const char* path) {
  return club.modeState(actionCountsKey)[path].num();
}
double actionCountToday(const TrialClub& club, const char* path) {
  return totalActionCount(club, path) - dayRecordOf(club)["deedsBefore"][path].num();
}

double privilege(const TrialClub& club, const char* name) {
  return tables()["VIP"][club.info["vip"]["lvl"]][name].num();
}

}  // namespace club
