#include "game/items/RewardBox.h"

#include <algorithm>

#include "game/items/Kinds.h"

namespace club {
namespace {

CardModel cardOf(const GameItem& item) {
  const CardModel ownCard = CardModel::owned(item.record["pcid"]);
  return ownCard.exists() ? ownCard : CardModel::fromCatalogue(item.id);
}

}  // namespace

void RewardBox::initView(const Value& received) {
  remainingItems_.clear();
  for (const ItemKind& kind : itemKinds())
    for (GameItem& each : itemsIn(received, kind.key, true)) remainingItems_.push_back(std::move(each));
  std::ranges::reverse(remainingItems_);
}

bool RewardBox::showNextItem() {
  if (remainingItems_.empty()) return false;
  const GameItem nextItem = remainingItems_.back();
  remainingItems_.pop_back();
  const bool isCard = nextItem.kind == "card";
  // In the terminal, the card below already shows the footballer's name.
  name->set(nextItem.getName(), isCard ? "" : nextItem.getName());
  card->show(isCard);
  item->show(!isCard);
  if (isCard) {
    card->initView(cardOf(nextItem));
    card->showName(false);
  } else {
    item->initView(nextItem, {.isNamedBeside = true,
                              .showsCount = nextItem.kind != "coupon",
                              .opensDetails = nextItem.kind == "paster"});
  }
  return true;
}

}  // namespace club
