#include "game/goods/RewardStrip.h"

namespace club {

RewardStrip::RewardStrip(const Cells& cells) : ListView(cells) {}

void RewardStrip::initView(const Value& contents, const RewardRow& options) {
  fill = [box = options.box](GoodBox& shown, const Good& good) { showGood(shown, good, box); };
  refresh(rewardsIn(contents, options));
}

void RewardStrip::onDrag(const PointerEvent& event) {
  ScrollList::onDrag(event);
  auto* around = movesBoth ? nearest<ScrollList>(parent()) : nullptr;
  if (around && around->scrolls) around->onDrag(event);
}

}  // namespace club
