#include "trial/Life.h"

#include <algorithm>

#include "core/Tables.h"
#include "trial/Managers.h"
#include "trial/Serve.h"

namespace club {

double ClubProgress::progress(Progress of) const {
  const auto [found, isNew] = cache_.try_emplace(of);
  if (isNew) found->second = of(*this);
  return found->second;
}

double ClubProgress::requestCount(const char* path) const { return totalCount(club, path); }
double ClubProgress::today(const char* path) const { return countToday(club, path); }

double ClubProgress::highest(const char* field) const {
  double highest = 0;
  for (const Value& card : club.player["cards"].items()) highest = std::max(highest, card[field].num());
  return highest;
}

bool ClubProgress::hasCleared(const std::string& stage) const {
  return club.player["quest"]["list"][stage]["star"].num() > 0;
}

double ClubProgress::level(const ClubProgress& of) { return of.club.info["lvl"].num(); }
double ClubProgress::power(const ClubProgress& of) { return managerRow(of.club)["power"].num(); }
double ClubProgress::collected(const ClubProgress& of) {
  return static_cast<double>(of.club.allSignedPlayers().size());
}

double ClubProgress::stagesCleared(const ClubProgress& of) {
  double stages = 0;
  for (const auto& [id, stage] : of.club.player["quest"]["list"].entries()) stages += stage["star"].num() > 0;
  return stages;
}

double ClubProgress::chaptersCleared(const ClubProgress& of) {
  double chapters = 0;
  for (const auto& [id, row] : tables()["QuestBase"].entries())
    if (const Value stages = row["questList"]; stages.size() > 0)
      chapters += of.hasCleared(stages[stages.size() - 1].text());
  return chapters;
}

}  // namespace club
