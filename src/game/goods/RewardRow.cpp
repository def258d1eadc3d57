#include "game/goods/RewardRow.h"

#include <algorithm>

#include "tessel/control/addPart.h"

namespace club {
namespace {

constexpr const char *amounts[] = {"d", "m", "lp", "sp", "exp", "fp", "csp", "envelope", "sd", "bs", "pp"},
                     *things[] = {"item",      "exchangeItem", "medal",       "eqs",    "equipPiece",
                                  "redPacket", "cardPiece",    "pasterPiece", "coupon", "paster"};

std::vector<const char*> orderOf(const RewardRow& options) {
  std::vector<const char*> order;
  if (options.amounts) order.assign(std::begin(amounts), std::end(amounts));
  if (options.cards) order.push_back("card");
  if (options.piecesFirst) order.push_back("cardPiece");
  for (const char* thing : things)
    if (!options.piecesFirst || thing != std::string_view("cardPiece")) order.push_back(thing);
  return order;
}

// No box for an amount of 0. Experience is told as it was given.
bool isNothing(std::string_view key, const Value& held) {
  return key != "exp" && !held.isRecord() && !held.isList() && held.num() == 0;
}

// Some keep their own fonts and colours, too.
BoxOptions optionsFor(const Good& good, BoxOptions options) {
  const auto isOneOf = [&](auto... kinds) { return ((good.kind == kinds) || ...); };
  if (isOneOf("coupon")) options.name = options.count = true;
  if (isOneOf("coupon", "envelope")) options.detail = true;
  if (isOneOf("coupon", "envelope", "card")) options.nameColor = {};
  if (isOneOf("coupon", "envelope", "card", "eqs", "equipPiece")) options.numFont = 0;
  return options;
}

}  // namespace

void showGood(GoodBox& box, const Good& good, const BoxOptions& options) {
  box.initView(good, optionsFor(good, options));
}

size_t showRewards(Node& parent, const Value& contents, const RewardRow& options) {
  parent.clearChildren();
  return addRewards(parent, contents, options);
}

size_t addRewards(Node& parent, const Value& contents, const RewardRow& options) {
  const std::vector<Good> goods = rewardsIn(contents, options);
  auto place = std::ranges::count_if(parent.children(), [](const auto& child) { return !child->dying(); });
  for (const Good& good : goods)
    showGood(*addPart<GoodBox>(parent, std::to_string(place++)), good, options.box);
  return goods.size();
}

std::vector<Good> rewardsIn(const Value& contents, const RewardRow& options) {
  std::vector<Good> all;
  for (const char* key : orderOf(options)) {
    if (isNothing(key, contents[key])) continue;
    for (Good& good : goodsIn(contents, key, options.received)) all.push_back(std::move(good));
  }
  return all;
}

}  // namespace club
