#include "features/draw/Draw.h"

#include <algorithm>

#include "core/Lang.h"
#include "game/Screens.h"
#include "game/card/CardModel.h"
#include "game/guide/GuideModel.h"
#include "game/items/Grant.h"
#include "game/items/ShowReward.h"
#include "game/pay/Affordable.h"
#include "game/reports/CustomEvent.h"
#include "game/requests/Store.h"
#include "host/Host.h"
#include "tessel/Popups.h"
#include "tessel/StoreKeys.h"
#include "tessel/control/MusicManager.h"

namespace club::stored {
// True after the player has been asked to rate the game
inline constexpr StoreKey HasSSCard{"keyHasSSCard", Persistence::Preference};
}  // namespace club::stored

namespace club::draw {
namespace {

constexpr int worthRating = 6;

std::string question(const CardDrawKind& kind, bool ten) {
  if (kind.hasSteps()) return trans("gacha_limit_step" + std::to_string(kind.step()), kind.price(ten));
  return trans(ten ? "gacha_normal_ten" : "gacha_normal_one", kind.price(ten));
}

// Returns false if the player may have seen an outdated price.
Task<bool> hasReadPrice(CardDrawKind kind, bool ten) {
  if (!areDrawKindsOutdated()) co_return true;
  const std::pair read(kind.payment(ten), kind.price(ten));
  if (!(co_await req::storeInfo()).success) co_return false;
  co_return read == std::pair(kind.payment(ten), kind.price(ten));
}

Task<bool> mayPay(CardDrawKind kind, bool ten, Presentation manner) {
  if (kind.payment(ten) != Payment::Diamonds) co_return true;  // the server checks all other balances
  if (manner == Presentation::Immediate && !co_await confirmed("tips", question(kind, ten))) co_return false;
  co_return co_await affordable(kind.price(ten), "d",
                                manner == Presentation::Immediate ? "store_gacha_tip" : "");
}

Task<> present(Value won, std::string tag, bool ten, Presentation manner) {
  MusicManager::stop();
  if (manner == Presentation::Animated) co_await ask(DrawScene, won);
  if (ten) {
    if (co_await ask(TenDrawn, won, tag, manner == Presentation::Animated)) co_return;
  } else {
    const bool shares = stored::IsSharingEnabled.get().isTrue() && !guideIsOnGoing("main");
    co_await showReward(won, {.granted = true, .share = shares});
    maybeAskForRating(won);
  }
  MusicManager::play();
}

Task<> pay(std::string tag, bool ten, Presentation manner, Deferred<bool> answer) {
  const Reply drawn = co_await (ten ? req::buyTenCard(tag) : req::buyOneCard(tag));
  const Value won = drawn.val["contents"];
  if (!drawn.success || !won.isRecord()) co_return answer.give(false);
  grant(won);
  markDrawKindsOutdated();
  answer.give(true);
  launch(present(won, tag, ten, manner));
  co_await req::storeInfo();
}

REPORTS({req::buyOneCard.path,
         [](const Reply& drawn) {
           report("GachaOne", drawn.body["id"], drawn.val["cost"]["num"]);
           reportCost(drawn.val["cost"], "6", {.phylum = "store", .classfield = "gacha", .genus = "one"});
         }},
        {req::buyTenCard.path, [](const Reply& drawn) {
           report("GachaTen", drawn.body["id"], drawn.val["cost"]["num"]);
           reportCost(drawn.val["cost"], "6", {.phylum = "store", .classfield = "gacha", .genus = "ten"});
         }});

}  // namespace

Task<bool> draw(std::string tag, bool ten, Presentation manner) {
  const CardDrawKind kind{tag};
  if (!co_await hasReadPrice(kind, ten)) co_return false;
  if (kind.price(ten) <= 0) {
    showToast("can_buy_is_full");
    co_return false;
  }
  if (!co_await mayPay(kind, ten, manner)) co_return false;
  const Deferred<bool> answer;
  launch(pay(tag, ten, manner, answer));
  co_return co_await answer;
}

void maybeAskForRating(const Value& won) {
  if (host().options().platform != "iOS" || stored::HasSSCard.get().isTrue()) return;
  const auto isGreat = [](const Value& card) {
    return CardModel::catalogue(card["cid"]).getCardQuality() >= worthRating;
  };
  if (!won["card"].isList() || std::ranges::none_of(won["card"].elements(), isGreat)) return;
  stored::HasSSCard.set(true);
  go(GoodGuide, true);
}

}  // namespace club::draw
