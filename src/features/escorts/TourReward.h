// A reward for a sponsor tour, with its amount
#pragma once

#include "game/items/RewardRow.h"
#include "host/ClarifiedText.h"

namespace club::escorts {

// Returns the amount of the first item in the reward's `contents`.
double rewardAmount(const Value& reward);

struct TourReward : View {
  Ui<Node> boxes{this, "boxes"};
  Ui<ClarifiedText> count{this, "count"};  // the terminal also writes the item's name

  void initView(const Value& reward, const std::string& amountText);
  void initView(const Value& reward) { initView(reward, "x" + Value(rewardAmount(reward)).text()); }
  void showNoReward(const std::string& text = "");
};

// "x10K" or "10K (1K stolen)"
std::string shortAmountText(const Value& reward, const Value& lostAmount = {});
std::string exactAmountText(const Value& reward, const Value& lostAmount);

}  // namespace club::escorts
