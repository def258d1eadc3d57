#include "game/items/Kinds.h"

#include <algorithm>
#include <stdexcept>

#include "game/Screens.h"
#include "game/account/PlayerGenericModel.h"
#include "game/account/PlayerInfoModel.h"
#include "game/pay/Currency.h"
#include "rules/TableConstants.h"

namespace club {
namespace {

using namespace CommonConstants;
using enum ItemKind::CountStyle;

template <const auto& stock>
constexpr ItemKind withStock(ItemKind kind) {
  kind.stock = &stock;
  kind.grant = [](const ItemKind&, const Value& contents) { stock.updateFromReward(contents); };
  return kind;
}

void grantArenaMedals(const ItemKind& kind, const Value& contents) {
  if (const double gain = contents[kind.key].num(); gain > 0)
    setBalance(kind.key, balanceOf(kind.key) + gain);
}

void grantCardSlots(const ItemKind&, const Value& contents) {
  PlayerGenericModel().updateFromReward(contents);
}
double cardSlotCount() {
  return PlayerInfoModel().getCardNumberLimit() + PlayerGenericModel().getPlayerCapacity();
}

void showItem(const GameItem& item, bool isFromBag) { go(ItemDetail, item, isFromBag); }
void showCard(const GameItem& item, bool) { go(CardDetail, Value::list({item.id})); }
void showPiece(const GameItem& item, bool) { go(PieceDetail, item); }
void showSticker(const GameItem& item, bool isFromBag) { go(StickerDetail, item, isFromBag); }
void showMedal(const GameItem& item, bool) { go(MedalDetail, item); }
void showCoupon(const GameItem& item, bool) { go(CouponDetail, item); }
void showEventItem(const GameItem& item, bool) { go(EventItemDetail, item); }
void showEnvelope(const GameItem& item, bool) { go(Envelope, item); }

// `RewardBox` shows the items of a reward in the order of these rows, and `RewardRow` sorts them by `order`.
constexpr ItemKind kinds[] = {
    {.key = "d", .order = 1, .item = DiamondItemId},
    {.key = "m", .order = 2, .item = MoneyItemId},
    {.key = "sp", .order = 4, .item = StrengthItemId},
    {.key = "fp", .order = 7, .item = FriendshipId},
    {.key = "lp", .order = 3, .item = LadderHonorId},
    {.key = "exp", .order = 5, .item = ExpItemId},
    {.key = "csp", .order = 8, .item = CspId},
    {.key = "sd", .order = 10, .item = StardustId},
    {.key = "bs", .order = 11, .item = BenedictionId},
    {.key = "pp", .order = 12, .item = PeakPointId},
    {.key = "silverM", .order = 13, .item = SilverMedalId, .grant = grantArenaMedals},
    {.key = "goldenM", .order = 14, .item = GoldMedalId, .grant = grantArenaMedals},
    {.key = "blackM", .order = 15, .item = BlackGoldMedalId, .grant = grantArenaMedals},
    {.key = "platinumM", .order = 16, .item = PlatinumMedalId, .grant = grantArenaMedals},

    withStock<ItemsMapModel>({.key = "item", .order = 30, .openDetails = showItem}),
    withStock<EquipsMapModel>({.key = "eqs",
                               .order = 33,
                               .table = "Equipment",
                               .id = "eid",
                               .look = equipmentLook,
                               .openDetails = showItem}),
    withStock<EquipPieceMapModel>({.key = "equipPiece",
                                   .order = 34,
                                   .table = "Equipment",
                                   .id = "pid",
                                   .look = equipmentPieceLook,
                                   .openDetails = showItem}),
    {.key = "bagLimit", .order = 6, .item = BagLimitItemId, .owned = cardSlotCount, .grant = grantCardSlots},
    {.key = "card",
     .order = 20,
     .table = "Card",
     .id = "cid",
     .count = "num",
     .countStyle = Exact,
     .look = cardLook,
     .openDetails = showCard},
    withStock<PlayerPiecesMapModel>({.key = "cardPiece",
                                     .order = 36,
                                     .table = "Card",
                                     .id = "cid",
                                     .defaultCount = 1,
                                     .look = cardPieceLook,
                                     .openDetails = showPiece}),
    {.key = "coupon",
     .order = 38,
     .table = "Coupon",
     .count = "num",
     .countStyle = Exact,
     .look = couponLook,
     .openDetails = showCoupon},
    withStock<CardPastersMapModel>({.key = "paster",
                                    .order = 39,
                                    .table = "Paster",
                                    .id = "ptcid",
                                    .defaultCount = 1,
                                    .countStyle = Hidden,
                                    .look = stickerLook,
                                    .openDetails = showSticker}),
    withStock<PasterPiecesMapModel>({.key = "pasterPiece",
                                     .order = 37,
                                     .table = "",
                                     .id = "type",
                                     .defaultCount = 1,
                                     .look = stickerPieceLook,
                                     .openDetails = showPiece}),
    withStock<RedPacketMapModel>({.key = "redPacket",
                                  .order = 35,
                                  .table = "RedPacket",
                                  .otherCount = "num",
                                  .openDetails = showItem}),
    withStock<PlayerMedalsMapModel>({.key = "medal",
                                     .order = 32,
                                     .table = "Medal",
                                     .id = "medalId",
                                     .look = medalLook,
                                     .openDetails = showMedal}),
    {.key = "exchangeItem",
     .order = 31,
     .table = "ExchangeItem",
     .look = eventItemLook,
     .openDetails = showEventItem},
    {.key = "envelope", .order = 9, .countStyle = Hidden, .openDetails = showEnvelope}};

}  // namespace

std::span<const ItemKind> itemKinds() { return kinds; }

const ItemKind& findKind(std::string_view key) {
  const auto* found = std::ranges::find(kinds, key, &ItemKind::key);
  if (found == std::end(kinds)) throw std::invalid_argument("no kind of item is called " + std::string(key));
  return *found;
}

}  // namespace club
