#include "features/escorts/TourReward.h"

#include "core/Format.h"
#include "core/Lang.h"

namespace club::escorts {
namespace {

std::string figureOf(const std::string& count, const std::string& lost, bool isRaided) {
  return isRaided ? trans("transfort_general_sponsor_count", count, lost) : "x" + count;
}

}  // namespace

double rewardAmount(const Value& reward) {
  for (const auto& [kind, entry] : reward["contents"].entries())
    return entry.isList() ? entry[0]["num"].num() : entry.num();
  return 0;
}

std::string shortAmountText(const Value& reward, const Value& lost) {
  return figureOf(formatNumWithUnit(rewardAmount(reward)), formatNumWithUnit(lost.num()), lost.num() != 0);
}

std::string fullAmountText(const Value& reward, const Value& lost) {
  return figureOf(Value(rewardAmount(reward)).text(), lost.text(), lost.num() != 0);
}

void TourReward::initView(const Value& reward, const std::string& figure) {
  showRewards(*boxes, reward["contents"], {.box = {.count = false, .detail = false}});
  count->set(figure);
}

void TourReward::showNoReward(const std::string& text) {
  boxes->clearChildren();
  count->set(text);
}

}  // namespace club::escorts
