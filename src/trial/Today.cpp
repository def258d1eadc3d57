#include "trial/Today.h"

#include "core/Tables.h"
#include "trial/Timers.h"

namespace club {

Value today(const TrialClub& club) {
  const Value done = club.modeState("today");
  if (const double now = dayNumber(club); done["day"].num() != now) {
    done.clear();
    done.set("day", now);
    done.set("deedsBefore", club.modeState("deeds").clone());
  }
  return done;
}

double totalCount(const TrialClub& club, const char* path) { return club.modeState("deeds")[path].num(); }
double countToday(const TrialClub& club, const char* path) {
  return totalCount(club, path) - today(club)["deedsBefore"][path].num();
}

double privilege(const TrialClub& club, const char* name) {
  return tables()["VIP"][club.info["vip"]["lvl"]][name].num();
}

}  // namespace club
