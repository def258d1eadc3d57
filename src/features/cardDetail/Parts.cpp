#include "features/cardDetail/Parts.h"

#include "core/Tables.h"
#include "host/Session.h"
#include "host/Task.h"
#include "rules/GameRules.h"

namespace club::cardDetail {
namespace {

struct PauseCount {
  int count = 0;
};

}  // namespace

CardModel findCard(const Value& id, const Value& squadRecord) {
  if (tables()["Card"].has(id.text())) return CardModel::fromCatalogue(id);
  const Squad squad = Squad::from(squadRecord);
  return squad.cards.isAbsent() ? CardModel::owned(id, squad.team) : CardModel::fromSquad(squad, id);
}

int requiredMaterialUpgrades(const CardModel& card) {
  const int ascensions = card.getAscensions();
  if (ascensions >= card.getMaxAscensions()) return -1;
  return copyForNextRebirth(ascensions).minUpgrades;
}

CardDisplayPause::CardDisplayPause() { ++service<PauseCount>().count; }
CardDisplayPause::~CardDisplayPause() {
  --service<PauseCount>().count;
  launch([]() -> Task<> {
    co_await nextFrame();
    if (!isActive()) sendSafely(CardDisplayResumed);
  });
}
bool CardDisplayPause::isActive() { return service<PauseCount>().count > 0; }

}  // namespace club::cardDetail
