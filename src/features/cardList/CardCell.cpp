#include "features/cardList/CardCell.h"

#include "core/Format.h"
#include "core/Lang.h"
#include "game/card/CardLocks.h"
#include "game/card/CardSources.h"
#include "game/card/CardStrength.h"
#include "rules/AccountConstants.h"

namespace club::cardList {
namespace {

bool isInLineUp(const CardModel& card) { return isLockedAsStarter(card) || isLockedAsSubstitute(card); }

bool isInPeak(const CardModel& card) {
  for (const LockType::LineUpLockBits& lineUp : LockType::peakLocks)
    if (isLocked(card, lineUp.starter | lineUp.bench)) return true;
  return false;
}

}  // namespace

void CardCell::initView(const CardModel& shownCard) {
  card->initView(shownCard);
  card->showName(false);
  name->set(shownCard.getName());
  for (Node* mark :
       std::initializer_list<Node*>{&*redPoint, &*startSign, &*benchSign, &*message, &*own, &*powerSign,
                                    &*mask, &*fixedLock, &*inLineUp, &*lock, &*sell, &*value, &*desc})
    mark->hide();
}

void CardCell::showSortDetails(const CardModel& shownCard, const std::string& sortKey) {
  const bool isDefault = sortKey == "default";
  startSign->show(isDefault && isLockedAsStarter(shownCard));
  benchSign->show(isDefault && getLockState(shownCard) == CardLock::Bench);
  message->show(isDefault && !isInLineUp(shownCard) && isNeededForLetter(shownCard.getCid()));
  powerSign->show(sortKey == "power");
  if (sortKey == "power") powerText->set(trans("formation_power") + "\n" + Value(getPower(shownCard)).text());
}

void CardCell::showLock(const CardModel& shownCard) {
  const CardLock reason = getLockState(shownCard);
  const bool isPlaying = isInLineUp(shownCard), hasLock = reason != CardLock::None;
  mask->show(isPlaying);
  fixedLock->show(isPlaying);
  lock->show(hasLock && !isPlaying);
  desc->show(hasLock);
  desc->set(lockReason(reason), showsPlace() ? "" : lockReason(reason));
}

void CardCell::showSaleDetails(const CardModel& shownCard, bool isChosen) {
  // A card in a final duel shows a lock, even if it's also in the normal line-up.
  const bool isUnsellable = isNotForSale(shownCard),
             isPlaying = isInLineUp(shownCard) && !isInPeak(shownCard);
  mask->show(isUnsellable);
  fixedLock->show(isUnsellable && isPlaying);
  inLineUp->show(isUnsellable && isPlaying && !showsPlace());
  lock->show(isUnsellable && !isPlaying);
  sell->show(isChosen);
  value->show();
  const std::string amount = formatNumWithUnit(getValue(shownCard));
  value->set(trans("saleValue") + amount, "€" + amount);
}

LABELS({"cards/value", "value"});
ICON_LABELS({"startSign", "(starter)"}, {"benchSign", "(on the bench)"},
            {"cards/message", "(wanted in a letter)"}, {"cards/fixedLock", ""}, {"cards/lock", "(locked)"},
            {"cards/powerSign", ""}, {"PlayerListCanvas/mask", ""}, {"CardIndexPage/mask", ""});

}  // namespace club::cardList
