#include "game/goods/RewardBox.h"

#include <algorithm>

#include "game/goods/Kinds.h"

namespace club {
namespace {

// As it is in the squad by now
CardModel cardOf(const Good& good) {
  const CardModel own = CardModel::own(good.record["pcid"]);
  return own.exists() ? own : CardModel::catalogue(good.id);
}

}  // namespace

void RewardBox::initView(const Value& received) {
  left_.clear();
  for (const GoodKind& kind : goodKinds())
    for (Good& good : goodsIn(received, kind.key, true)) left_.push_back(std::move(good));
  std::ranges::reverse(left_);
}

bool RewardBox::showNext() {
  if (left_.empty()) return false;
  const Good good = left_.back();
  left_.pop_back();
  name->set(good.getName());
  const bool isCard = good.kind == "card";
  card->show(isCard);
  item->show(!isCard);
  if (isCard) {
    card->initView(cardOf(good));
    card->isShowName(false);
  } else {
    // A tap shows the next one, except that a sticker tells more about itself.
    item->initView(good, {.count = good.kind != "coupon", .detail = good.kind == "paster"});
  }
  return true;
}

}  // namespace club
