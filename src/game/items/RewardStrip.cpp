#include "game/items/RewardStrip.h"

namespace club {

RewardStrip::RewardStrip(const ListLayout& layout) : ListView(layout) {}

void RewardStrip::initView(const Value& contents, const RewardOptions& options) {
  fill = [box = options.box](ItemBox& itemBox, const GameItem& item) { showItem(itemBox, item, box); };
  refresh(rewardsIn(contents, options));
}

void RewardStrip::onDrag(const PointerEvent& event) {
  ScrollList::onDrag(event);
  auto* outerList = alsoDragsOuterList ? nearest<ScrollList>(parent()) : nullptr;
  if (outerList && outerList->canScroll) outerList->onDrag(event);
}

}  // namespace club
