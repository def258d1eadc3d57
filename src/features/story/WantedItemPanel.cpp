#include "features/story/WantedItemPanel.h"

#include <algorithm>

#include "core/Lang.h"
#include "core/Tables.h"
#include "features/story/Story.h"
#include "game/AssetFinder.h"
#include "game/account/Stock.h"

namespace club::story {
namespace {

bool isIn(const Value& received, const std::string& equipment) {
  for (const auto& [kind, id] : {std::pair{"eqs", "eid"}, {"equipPiece", "pid"}})
    for (const Value& one : received[kind].items())
      if (one[id].text() == equipment) return true;
  return false;
}

std::string stateOf(const std::string& equipment) {
  const int needed = requiredPieceCount(equipment);
  const double owned = EquipPieceMapModel.getNum(equipment);
  if (needed == 1) return trans("sweepEqsCanWear");
  return needed <= owned ? trans("sweepEqsCanWear_1") : trans("sweepDebris", owned, needed);
}

}  // namespace

int requiredPieceCount(const std::string& equipment) {
  return std::max(1, tables()["Equipment"][equipment]["pieceNum"].toint());
}

void WantedItemPanel::initView(const Value& received) {
  const std::string& equipment = visit().equipment;
  const bool found = !equipment.empty() && isIn(received, equipment);
  show(found);
  if (!found) return;
  nameTxt->set(tables()["Equipment"][equipment]["name"]);
  countTxt->set(stateOf(equipment));
  debrisImg->sprite = getEquipIcon(equipment);
}

}  // namespace club::story
