#include "game/goods/Kinds.h"

#include <algorithm>
#include <stdexcept>

#include "core/TableConstants.h"
#include "game/Screens.h"
#include "game/account/PlayerGenericModel.h"
#include "game/account/PlayerInfoModel.h"
#include "game/pay/Currency.h"

namespace club {
namespace {

using namespace CommonConstants;

template <const auto& stock>
constexpr GoodKind keptIn(GoodKind kind) {
  kind.stock = &stock;
  kind.give = [](const GoodKind&, const Value& contents) { stock.updateFromReward(contents); };
  return kind;
}

void giveMedals(const GoodKind& kind, const Value& contents) {
  if (const double won = contents[kind.key].num(); won > 0) setBalance(kind.key, balanceOf(kind.key) + won);
}

void givePlaces(const GoodKind&, const Value& contents) { PlayerGenericModel().updateFromReward(contents); }
double ownPlaces() {
  return PlayerInfoModel().getCardNumberLimit() + PlayerGenericModel().getPlayerCapacity();
}

void showItem(const Good& good, bool inBag) { go(GoodDetail, good, inBag); }
void showCard(const Good& good, bool) { go(CardDetail, Value::list({good.id})); }
void showPiece(const Good& good, bool) { go(PieceDetail, good); }
void showSticker(const Good& good, bool inBag) { go(StickerDetail, good, inBag); }
void showMedal(const Good& good, bool) { go(MedalDetail, good); }
void showCoupon(const Good& good, bool) { go(CouponDetail, good); }
void showEventItem(const Good& good, bool) { go(EventItemDetail, good); }
void showEnvelope(const Good& good, bool) { go(Envelope, good); }

constexpr GoodKind kinds[] = {
    // Currencies
    {.key = "d", .place = 1, .item = DiamondItemId},
    {.key = "m", .place = 2, .item = MoneyItemId},
    {.key = "sp", .place = 4, .item = StrengthItemId},
    {.key = "fp", .place = 7, .item = FriendshipId},
    {.key = "lp", .place = 3, .item = LadderHonorId},
    {.key = "exp", .place = 5, .item = ExpItemId},
    {.key = "csp", .place = 8, .item = CspId},
    {.key = "sd", .place = 10, .item = StardustId},
    {.key = "bs", .place = 11, .item = BenedictionId},
    {.key = "pp", .place = 12, .item = PeakPointId},
    {.key = "silverM", .place = 13, .item = SilverMedalId, .give = giveMedals},
    {.key = "goldenM", .place = 14, .item = GoldenMedalId, .give = giveMedals},
    {.key = "blackM", .place = 15, .item = BlackMedalId, .give = giveMedals},
    {.key = "platinumM", .place = 16, .item = PlatinumMedalId, .give = giveMedals},

    // Things
    keptIn<ItemsMapModel>({.key = "item", .place = 30, .detail = showItem}),
    keptIn<EquipsMapModel>({.key = "eqs",
                            .place = 33,
                            .table = "Equipment",
                            .id = "eid",
                            .look = lookOfEquipment,
                            .detail = showItem}),
    keptIn<EquipPieceMapModel>({.key = "equipPiece",
                                .place = 34,
                                .table = "Equipment",
                                .id = "pid",
                                .look = lookOfEquipment,
                                .detail = showItem}),
    {.key = "bagLimit", .place = 6, .item = BagLimitItemId, .owned = ownPlaces, .give = givePlaces},
    {.key = "card",
     .place = 20,
     .table = "Card",
     .id = "cid",
     .count = "num",
     .look = lookOfCard,
     .detail = showCard},
    keptIn<PlayerPiecesMapModel>({.key = "cardPiece",
                                  .place = 36,
                                  .table = "Card",
                                  .id = "cid",
                                  .unsaid = 1,
                                  .look = lookOfCardPiece,
                                  .detail = showPiece}),
    {.key = "coupon",
     .place = 38,
     .table = "Coupon",
     .count = "num",
     .look = lookOfCoupon,
     .detail = showCoupon},
    keptIn<CardPastersMapModel>({.key = "paster",
                                 .place = 39,
                                 .table = "Paster",
                                 .id = "ptcid",
                                 .unsaid = 1,
                                 .look = lookOfPaster,
                                 .detail = showSticker}),
    keptIn<PasterPiecesMapModel>({.key = "pasterPiece",
                                  .place = 37,
                                  .table = "",
                                  .id = "type",
                                  .unsaid = 1,
                                  .look = lookOfPasterPiece,
                                  .detail = showPiece}),
    keptIn<RedPacketMapModel>(
        {.key = "redPacket", .place = 35, .table = "RedPacket", .otherCount = "num", .detail = showItem}),
    keptIn<PlayerMedalsMapModel>({.key = "medal",
                                  .place = 32,
                                  .table = "Medal",
                                  .id = "medalId",
                                  .look = lookOfMedal,
                                  .detail = showMedal}),
    {.key = "exchangeItem",
     .place = 31,
     .table = "ExchangeItem",
     .look = lookOfExchangeItem,
     .detail = showEventItem},
    {.key = "envelope", .place = 9, .detail = showEnvelope}};

}  // namespace

std::span<const GoodKind> goodKinds() { return kinds; }

const GoodKind& kindOf(std::string_view key) {
  const auto* found = std::ranges::find(kinds, key, &GoodKind::key);
  if (found == std::end(kinds)) throw std::invalid_argument("no kind of good is called " + std::string(key));
  return *found;
}

}  // namespace club
