#include "features/story/WantedItemPanel.h"

#include <algorithm>

#include "core/Lang.h"
#include "core/Tables.h"
#include "features/story/Story.h"
#include "game/AssetFinder.h"
#include "game/account/Stock.h"
#include "host/Labels.h"

namespace club::story {
namespace {

bool isIn(const Value& reward, const std::string& equipment) {
  for (const auto& [kind, id] : {std::pair{"eqs", "eid"}, {"equipPiece", "pid"}})
    for (const Value& item : reward[kind].items())
      if (item[id].text() == equipment) return true;
  return false;
}

std::string stateOf(const std::string& equipment) {
  const int neededCount = requiredPieceCount(equipment);
  const double ownedCount = EquipPieceMapModel.getNum(equipment);
  if (neededCount == 1) return trans("sweepEqsCanWear");
  return neededCount <= ownedCount ? trans("sweepEqsCanWear_1")
                                   : trans("sweepDebris", ownedCount, neededCount);
}

}  // namespace

int requiredPieceCount(const std::string& equipment) {
  return std::max(1, tables()["Equipment"][equipment]["pieceNum"].toint());
}

void WantedItemPanel::initView(const Value& reward) {
  const std::string& equipment = visit().equipment;
  const bool isFound = !equipment.empty() && isIn(reward, equipment);
  show(isFound);
  if (!isFound) return;
  nameTxt->set(tables()["Equipment"][equipment]["name"]);
  countTxt->set(stateOf(equipment));
  debrisImg->sprite = getEquipIcon(equipment);
}

LABELS({"debrisObj", "wanted"});

}  // namespace club::story
