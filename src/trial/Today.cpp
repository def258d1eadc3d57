#include "trial/Today.h"

#include "core/Tables.h"
#include "trial/Moments.h"

namespace club {

Value today(const SampleAccount& club) {
  const Value done = club.remembered("today");
  if (const double now = dayNumber(club); done["day"].num() != now) {
    done.clear();
    done.set("day", now);
    done.set("deedsBefore", club.remembered("deeds").clone());
  }
  return done;
}

double timesDone(const SampleAccount& club, const char* path) { return club.remembered("deeds")[path].num(); }
double timesToday(const SampleAccount& club, const char* path) {
  return timesDone(club, path) - today(club)["deedsBefore"][path].num();
}

double privilege(const SampleAccount& club, const char* name) {
  return tables()["VIP"][club.info["vip"]["lvl"]][name].num();
}

}  // namespace club
