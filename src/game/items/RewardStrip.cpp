#include "game/items/RewardStrip.h"

namespace club {

RewardStrip::RewardStrip(const Cells& cells) : ListView(cells) {}

void RewardStrip::initView(const Value& contents, const RewardOptions& options) {
  fill = [box = options.box](ItemBox& shown, const GameItem& item) { showItem(shown, item, box); };
  refresh(rewardsIn(contents, options));
}

void RewardStrip::onDrag(const PointerEvent& event) {
  ScrollList::onDrag(event);
  auto* around = alwaysDragsOuterList ? nearest<ScrollList>(parent()) : nullptr;
  if (around && around->scrolls) around->onDrag(event);
}

}  // namespace club
