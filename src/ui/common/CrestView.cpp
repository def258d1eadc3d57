/*
 * Shows a crest that is a record as a drawing in a child, any other as an icon, after destroying
 * the former drawing.
 */
#include "ui/common/CrestView.h"

#include "ui/club/CrestDrawing.h"
#include "ui/common/AssetFinder.h"

namespace club {

void CrestView::show(const Value& crest) {
  if (parts_) parts_->destroy();
  parts_ = nullptr;
  enabled = !crest.isRecord();
  if (enabled) {
    overrideSprite = getTeamIcon(crest);
    return;
  }
  parts_ = makePart<CrestDrawing>();
  parts_->draw(crest);
  add(parts_);
}

}  // namespace club
