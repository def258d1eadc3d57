#include "game/items/RewardRow.h"

#include <algorithm>

#include "core/Format.h"
#include "game/items/Kinds.h"
#include "libs/Text.h"
#include "tessel/control/addPart.h"

namespace club {
namespace {

// Currencies come before the cards, and all other items after them.
std::vector<const ItemKind*> orderedKinds(const RewardOptions& options) {
  const int card = findKind("card").order;
  std::vector<const ItemKind*> order;
  for (const ItemKind& kind : itemKinds())
    if (kind.order < card ? options.showsCurrencies : kind.order > card || options.showsCards)
      order.push_back(&kind);
  std::ranges::stable_sort(order, {}, [&](const ItemKind* kind) {
    return options.groupsPiecesWithCards && kind->key == "cardPiece" ? card : kind->order;
  });
  return order;
}

// A reward of 0 experience is shown.
bool isNothing(std::string_view key, const Value& held) {
  return key != "exp" && !held.isRecord() && !held.isList() && held.num() == 0;
}

// Boxes for these kinds have a fixed design, which the caller's options can't change.
ItemBoxOptions optionsFor(const GameItem& item, ItemBoxOptions options) {
  const auto isOneOf = [&](auto... kinds) { return ((item.kind == kinds) || ...); };
  if (isOneOf("coupon")) options.showsName = options.showsCount = true;
  if (isOneOf("coupon", "envelope")) options.opensDetails = true;
  if (isOneOf("coupon", "envelope", "card")) options.nameColor = {};
  if (isOneOf("coupon", "envelope", "card", "eqs", "equipPiece")) options.countFontSize = 0;
  return options;
}

}  // namespace

void showItem(ItemBox& box, const GameItem& item, const ItemBoxOptions& options) {
  box.initView(item, optionsFor(item, options));
}

size_t showRewards(Node& parent, const Value& contents, const RewardOptions& options) {
  parent.clearChildren();
  return appendRewards(parent, contents, options);
}

size_t appendRewards(Node& parent, const Value& contents, const RewardOptions& options) {
  const std::vector<GameItem> goods = rewardsIn(contents, options);
  auto index =
      std::ranges::count_if(parent.children(), [](const auto& child) { return !child->isBeingDestroyed(); });
  for (const GameItem& item : goods) {
    showItem(*addPart<ItemBox>(parent, std::to_string(index)), item, options.box);
    ++index;
  }
  return goods.size();
}

std::vector<GameItem> rewardsIn(const Value& contents, const RewardOptions& options) {
  std::vector<GameItem> items;
  for (const ItemKind* kind : orderedKinds(options)) {
    if (isNothing(kind->key, contents[kind->key])) continue;
    for (GameItem& item : itemsIn(contents, kind->key, options.isReceived)) items.push_back(std::move(item));
  }
  return items;
}

std::string rewardText(const Value& contents) {
  std::vector<std::string> items;
  for (const GameItem& item : rewardsIn(contents, {}))
    items.push_back(item.getFullName() + " x" + formatNumWithUnit(item.count));
  return join(items, ", ");
}

}  // namespace club
