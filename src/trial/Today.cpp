#include "trial/Today.h"

#include "core/Tables.h"
#include "trial/Timers.h"

namespace club {

Value today(const TrialClub& club) {
  const Value done = club.modeState("today");
  // A player who travels west may return to yesterday's date, which must not reset the daily limits.
  if (const double now = dayNumber(club), noted = done["day"].num(); now > noted || now < noted - 1) {
    done.clear();
    done.set("day", now);
    done.set("deedsBefore", club.modeState("deeds").clone());
  }
  return done;
}

double totalRequestCount(const TrialClub& club, const char* path) {
  return club.modeState("deeds")[path].num();
}
double requestCountToday(const TrialClub& club, const char* path) {
  return totalRequestCount(club, path) - today(club)["deedsBefore"][path].num();
}

double privilege(const TrialClub& club, const char* name) {
  return tables()["VIP"][club.info["vip"]["lvl"]][name].num();
}

}  // namespace club
