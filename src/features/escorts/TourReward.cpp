#include "features/escorts/TourReward.h"

#include "core/Format.h"
#include "core/Lang.h"
#include "host/Labels.h"

namespace club::escorts {
namespace {

std::string amountTextOf(const std::string& count, const std::string& lostAmount, bool isRaided) {
  return isRaided ? trans("transfort_general_sponsor_count", count, lostAmount) : "x" + count;
}

}  // namespace

double rewardAmount(const Value& reward) {
  for (const auto& [kind, entry] : reward["contents"].entries())
    return entry.isList() ? entry[0]["num"].num() : entry.num();
  return 0;
}

std::string shortAmountText(const Value& reward, const Value& lostAmount) {
  return amountTextOf(formatNumWithUnit(rewardAmount(reward)), formatNumWithUnit(lostAmount.num()),
                      lostAmount.num() != 0);
}

std::string exactAmountText(const Value& reward, const Value& lostAmount) {
  return amountTextOf(Value(rewardAmount(reward)).text(), lostAmount.text(), lostAmount.num() != 0);
}

void TourReward::initView(const Value& reward, const std::string& amountText,
                          const std::string& terminalAmountText) {
  showRewards(*boxes, reward["contents"], {.box = {.showsCount = false, .opensDetails = false}});
  const std::vector<GameItem> items = rewardsIn(reward["contents"], {});
  count->set(amountText, (items.empty() ? "" : items[0].getFullName() + ' ') + terminalAmountText);
}

void TourReward::showNoReward(const std::string& text) {
  boxes->clearChildren();
  count->set(text);
}

LABELS({"normal/boxes", hiddenLabel}, {"special/boxes", hiddenLabel}, {"tipNormal/boxes", hiddenLabel},
       {"tipSpecial/boxes", hiddenLabel});

}  // namespace club::escorts
