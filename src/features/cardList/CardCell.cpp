#include "features/cardList/CardCell.h"

#include "core/AccountConstants.h"
#include "core/Format.h"
#include "core/Lang.h"
#include "game/card/CardLocks.h"
#include "game/card/CardSources.h"
#include "game/card/CardStrength.h"
#include "host/Labels.h"

namespace club::cardList {
namespace {

bool isInLineUp(const CardModel& card) { return isInPlayingLock(card) || isInPlayingRepLock(card); }

bool isInPeak(const CardModel& card) {
  for (const LockType::LineUpLockBits& lineUp : LockType::peak)
    if (isLocked(card, lineUp.starter | lineUp.bench)) return true;
  return false;
}

}  // namespace

void CardCell::initView(const CardModel& shown) {
  card->initView(shown);
  card->isShowName(false);
  name->set(shown.getName());
  for (Node* mark :
       std::initializer_list<Node*>{&*redPoint, &*startSign, &*benchSign, &*message, &*own, &*powerSign,
                                    &*mask, &*fixedLock, &*lock, &*sell, &*value, &*desc})
    mark->hide();
}

void CardCell::showSortDetails(const CardModel& shown, const std::string& sortKey) {
  const bool isDefault = sortKey == "default";
  startSign->show(isDefault && isInPlayingLock(shown));
  benchSign->show(isDefault && getLockState(shown) == CardLock::Bench);
  message->show(isDefault && !isInLineUp(shown) && isNeededForLetter(shown.getCid()));
  powerSign->show(sortKey == "power");
  if (sortKey == "power") powerText->set(trans("formation_power") + "\n" + Value(getPower(shown)).text());
}

void CardCell::showLock(const CardModel& shown) {
  const CardLock reason = getLockState(shown);
  const bool plays = isInLineUp(shown), isKept = reason != CardLock::None;
  mask->show(plays);
  fixedLock->show(plays);
  lock->show(isKept && !plays);
  desc->show(isKept);
  desc->set(lockReason(reason));
}

void CardCell::showSaleMarks(const CardModel& shown, bool isChosen) {
  const bool isKept = isNotAllowSell(shown), plays = isInLineUp(shown) && !isInPeak(shown);
  mask->show(isKept);
  fixedLock->show(isKept && plays);
  lock->show(isKept && !plays);
  sell->show(isChosen);
  value->show();
  value->set(trans("saleValue") + formatNumWithUnit(getValue(shown)));
}

ICON_LABELS({"startSign", "(starter)"}, {"benchSign", "(on the bench)"},
            {"cards/message", "(wanted in a letter)"}, {"cards/fixedLock", "(in the line-up)"},
            {"cards/lock", "(locked)"}, {"cards/powerSign", ""}, {"PlayerListCanvas/mask", ""},
            {"CardIndexPage/mask", ""});

}  // namespace club::cardList
