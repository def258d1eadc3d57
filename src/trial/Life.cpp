#include "trial/Life.h"

#include <algorithm>

#include "core/Tables.h"
#include "trial/Managers.h"
#include "trial/Serve.h"

namespace club {

double Life::progress(Progress of) const {
  const auto [found, isNew] = known.try_emplace(of);
  if (isNew) found->second = of(*this);
  return found->second;
}

double Life::done(const char* path) const { return timesDone(club, path); }
double Life::today(const char* path) const { return timesToday(club, path); }

double Life::most(const char* field) const {
  double highest = 0;
  for (const Value& card : club.player["cards"].items()) highest = std::max(highest, card[field].num());
  return highest;
}

bool Life::hasCleared(const std::string& stage) const {
  return club.player["quest"]["list"][stage]["star"].num() > 0;
}

double Life::level(const Life& of) { return of.club.info["lvl"].num(); }
double Life::power(const Life& of) { return lineOf(of.club)["power"].num(); }
double Life::collected(const Life& of) { return static_cast<double>(of.club.everSigned().size()); }

double Life::stagesCleared(const Life& of) {
  double stages = 0;
  for (const auto& [id, stage] : of.club.player["quest"]["list"].entries()) stages += stage["star"].num() > 0;
  return stages;
}

double Life::chaptersCleared(const Life& of) {
  double chapters = 0;
  for (const auto& [id, row] : tables()["QuestBase"].entries())
    if (const Value stages = row["questList"]; stages.size() > 0)
      chapters += of.hasCleared(stages[stages.size() - 1].text());
  return chapters;
}

}  // namespace club
