#include "features/draw/Draw.h"

#include <algorithm>

#include "core/Lang.h"
#include "game/Screens.h"
#include "game/card/CardModel.h"
#include "game/guide/GuideModel.h"
#include "game/items/Grant.h"
#include "game/items/ShowReward.h"
#include "game/pay/RequireBalance.h"
#include "game/reports/CustomEvent.h"
#include "host/Host.h"
#include "tessel/Popups.h"
#include "tessel/StoreKeys.h"
#include "tessel/control/MusicManager.h"

namespace club::stored {
inline constexpr StoreKey HasAskedForRating{"keyHasSSCard", Persistence::Preference};
}  // namespace club::stored

namespace club::draw {
namespace {

constexpr int minGreatQuality = 6;

std::string question(const CardDrawKind& kind, bool isTen) {
  if (kind.hasSteps()) return trans("gacha_limit_step" + std::to_string(kind.step()), kind.price(isTen));
  return trans(isTen ? "gacha_normal_ten" : "gacha_normal_one", kind.price(isTen));
}

Task<bool> hasSeenCurrentPrice(CardDrawKind kind, bool isTen) {
  if (!areDrawKindsOutdated()) co_return true;
  const std::pair seen(kind.payment(isTen), kind.price(isTen));
  if (!(co_await storeInfo()).success) co_return false;
  co_return seen == std::pair(kind.payment(isTen), kind.price(isTen));
}

Task<bool> confirmPayment(CardDrawKind kind, bool isTen, Presentation presentation) {
  if (kind.payment(isTen) != Payment::Diamonds) co_return true;
  if (!co_await askToConfirm("tips", question(kind, isTen))) co_return false;
  co_return co_await requireBalance(kind.price(isTen), "d",
                                    presentation == Presentation::Immediate ? "store_gacha_tip" : "");
}

Task<> present(Value prizes, std::string tag, bool isTen, Presentation presentation) {
  MusicManager::stop();
  if (presentation == Presentation::Animated) co_await ask(DrawScene, prizes);
  if (isTen) {
    const bool hasDrawnAgain = co_await ask(TenDrawn, prizes, tag, presentation == Presentation::Animated);
    if (hasDrawnAgain) co_return;  // the new draw will restart the music
  } else {
    const bool canShare = stored::IsSharingEnabled.get().isTruthy() && !isGuideInProgress("main");
    co_await showReward(prizes, {.isGranted = true, .canShare = canShare});
    maybeAskForRating(prizes);
  }
  MusicManager::play();
}

Task<> pay(std::string tag, bool isTen, Presentation presentation, Deferred<bool> answer) {
  const Reply drawn = co_await (isTen ? buyTenCard(tag) : buyOneCard(tag));
  const Value prizes = drawn.val["contents"];
  if (!drawn.success || !prizes.isRecord()) co_return answer.give(false);
  grant(prizes);
  markDrawKindsOutdated();
  answer.give(true);
  launch(present(prizes, tag, isTen, presentation));
  co_await storeInfo();
}

REPORTS({buyOneCard.path,
         [](const Reply& drawn) {
           report("GachaOne", drawn.body["id"], drawn.val["cost"]["num"]);
           reportDiamondCost(drawn.val["cost"], "6",
                             {.phylum = "store", .classfield = "gacha", .genus = "one"});
         }},
        {buyTenCard.path, [](const Reply& drawn) {
           report("GachaTen", drawn.body["id"], drawn.val["cost"]["num"]);
           reportDiamondCost(drawn.val["cost"], "6",
                             {.phylum = "store", .classfield = "gacha", .genus = "ten"});
         }});

}  // namespace

Task<bool> draw(std::string tag, bool isTen, Presentation presentation) {
  const CardDrawKind kind{tag};
  if (!co_await hasSeenCurrentPrice(kind, isTen)) co_return false;
  if (kind.price(isTen) <= 0) {
    showToast("can_buy_is_full");
    co_return false;
  }
  if (!co_await confirmPayment(kind, isTen, presentation)) co_return false;
  const Deferred<bool> answer;
  launch(pay(tag, isTen, presentation, answer));
  co_return co_await answer;
}

void maybeAskForRating(const Value& prizes) {
  if (host().options().platform != "iOS" || stored::HasAskedForRating.get().isTruthy()) return;
  const auto isGreat = [](const Value& card) {
    return CardModel::fromCatalogue(card["cid"]).getCardQuality() >= minGreatQuality;
  };
  if (!prizes["card"].isList() || std::ranges::none_of(prizes["card"].elements(), isGreat)) return;
  stored::HasAskedForRating.set(true);
  go(GoodGuide, true);
}

}  // namespace club::draw
