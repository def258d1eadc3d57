#include "game/items/RewardBox.h"

#include <algorithm>

#include "game/items/Kinds.h"

namespace club {
namespace {

// The card as it is in the squad now
CardModel cardOf(const GameItem& good) {
  const CardModel own = CardModel::own(good.record["pcid"]);
  return own.exists() ? own : CardModel::catalogue(good.id);
}

}  // namespace

void RewardBox::initView(const Value& received) {
  remainingItems_.clear();
  for (const ItemKind& kind : itemKinds())
    for (GameItem& good : itemsIn(received, kind.key, true)) remainingItems_.push_back(std::move(good));
  std::ranges::reverse(remainingItems_);
}

bool RewardBox::showNext() {
  if (remainingItems_.empty()) return false;
  const GameItem good = remainingItems_.back();
  remainingItems_.pop_back();
  name->set(good.getName());
  const bool isCard = good.kind == "card";
  card->show(isCard);
  item->show(!isCard);
  if (isCard) {
    card->initView(cardOf(good));
    card->isShowName(false);
  } else {
    // A tap shows the next item. Only stickers show details instead.
    item->initView(good, {.count = good.kind != "coupon", .detail = good.kind == "paster"});
  }
  return true;
}

}  // namespace club
