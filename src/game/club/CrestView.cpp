#include "game/club/CrestView.h"

#include "game/AssetFinder.h"
#include "game/club/CrestDrawing.h"

namespace club {

void CrestView::initView(const Value& crest) {
  const bool hasParts = crest.isRecord();
  if (hasParts && !parts_) add(parts_ = makePart<CrestDrawing>());
  if (parts_) parts_->show(hasParts);
  if (hasParts) parts_->initView(crest);
  overrideSprite = hasParts ? "" : getTeamIcon(crest);
  enabled = !hasParts;
}

}  // namespace club
