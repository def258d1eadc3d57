#include "trial/Recruits.h"

#include <algorithm>

#include "core/Tables.h"
#include "sides/Growth.h"

namespace club {
namespace {

bool isKnown(const Value& cards, const Value& baseId) {
  return std::ranges::any_of(
      cards.elements(), [&](const Value& card) { return tables()["Card"][card["cid"]]["baseID"] == baseId; });
}

}  // namespace

Value addRandomFootballer(const TrialClub& club, const Value& position, int quality, const CardLevels& growth,
                          sides::Rng& chance) {
  Value row;
  do row = sides::randomCard(tables(), position, quality, chance);
  while (isKnown(club.player["cards"], row["baseID"]));
  return club.card(row["ID"].text(), growth);
}

Value recruit(const TrialClub& club, const Value& position, int chapter, sides::Rng& chance) {
  const sides::Growth& growth = sides::typicalCardsAt(chapter);
  return addRandomFootballer(club, position, growth.quality,
                             {growth.level, growth.upgrades, growth.ascensions, growth.skillLv}, chance);
}

// There are sixty levels and twenty chapters, so each chapter covers three levels.
int chapterForLevel(int managerLevel) { return 1 + (managerLevel - 1) / 3; }

}  // namespace club
