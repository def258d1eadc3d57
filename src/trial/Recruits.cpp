#include "trial/Recruits.h"

#include <algorithm>

#include "core/Tables.h"
#include "sides/TypicalCards.h"

namespace club {
namespace {

bool isInSquad(const Value& cards, const Value& baseId) {
  return std::ranges::any_of(
      cards.elements(), [&](const Value& card) { return tables()["Card"][card["cid"]]["baseID"] == baseId; });
}

}  // namespace

Value addRandomFootballer(const TrialClub& club, const Value& position, int quality, const CardLevels& levels,
                          sides::Rng& rng) {
  Value row;
  do row = sides::randomCard(tables(), position, quality, rng);
  while (isInSquad(club.player["cards"], row["baseID"]));
  return club.card(row["ID"].text(), levels);
}

Value recruit(const TrialClub& club, const Value& position, int chapter, sides::Rng& rng) {
  const sides::TypicalCard& typicalCard = sides::typicalCardAt(chapter);
  return addRandomFootballer(
      club, position, typicalCard.quality,
      {typicalCard.level, typicalCard.upgrades, typicalCard.ascensions, typicalCard.skillLv}, rng);
}

int chapterForLevel(int managerLevel) { return 1 + (managerLevel - 1) / 3; }

}  // namespace club
