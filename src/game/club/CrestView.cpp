#include "game/club/CrestView.h"

#include "game/AssetFinder.h"
#include "game/club/CrestDrawing.h"

namespace club {

void CrestView::initView(const Value& crest) {
  const bool hasParts = crest.isRecord();
  if (hasParts && !drawing_) add(drawing_ = makeViewPart<CrestDrawing>());
  if (drawing_) drawing_->show(hasParts);
  if (hasParts) drawing_->initView(crest);
  spriteOverride = hasParts ? "" : getTeamIcon(crest);
  enabled = !hasParts;
}

}  // namespace club
