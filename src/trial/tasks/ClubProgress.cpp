#include "trial/tasks/ClubProgress.h"

#include <algorithm>

#include "core/Tables.h"
#include "trial/Managers.h"
#include "trial/Today.h"
#include "trial/story/Story.h"

namespace club {

double ClubProgress::valueOf(Measure measure) const {
  const auto [found, isNew] = cachedValues.try_emplace(measure);
  if (isNew) found->second = measure(*this);
  return found->second;
}

double ClubProgress::actionCount(const char* path) const { return totalActionCount(club, path); }
double ClubProgress::actionCountToday(const char* path) const { return ::club::actionCountToday(club, path); }

double ClubProgress::highest(const char* field) const {
  double highest = 0;
  for (const Value& card : club.player["cards"].items()) highest = std::max(highest, card[field].num());
  return highest;
}

double ClubProgress::level(const ClubProgress& progress) { return progress.club.info["lvl"].num(); }
double ClubProgress::power(const ClubProgress& progress) { return managerRow(progress.club)["power"].num(); }
double ClubProgress::collectedCardCount(const ClubProgress& progress) {
  return static_cast<double>(progress.club.cidsEverOwned().size());
}

double ClubProgress::clearedStageCount(const ClubProgress& progress) {
  double stages = 0;
  for (const auto& [id, stage] : progress.club.player["quest"]["list"].entries())
    stages += stage["star"].num() > 0;
  return stages;
}

double ClubProgress::clearedChapterCount(const ClubProgress& progress) {
  double chapters = 0;
  for (const auto& [id, row] : tables()["QuestBase"].entries())
    if (const Value stages = row["questList"]; stages.size() > 0)
      chapters += hasCleared(progress.club, stages[stages.size() - 1]);
  return chapters;
}

}  // namespace club
