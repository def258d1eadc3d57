// A reward for a sponsor tour, with its amount
#pragma once

#include "game/items/RewardRow.h"
#include "host/ClarifiedText.h"

namespace club::escorts {

// Returns the amount of the first item in the reward's `contents`.
double rewardAmount(const Value& reward);

// "x10K" or "10K (1K stolen)"
std::string shortAmountText(const Value& reward, const Value& lostAmount = {});
std::string exactAmountText(const Value& reward, const Value& lostAmount = {});

struct TourReward : View {
  Ui<Node> boxes{this, "boxes"};
  Ui<ClarifiedText> count{this, "count"};  // the terminal also writes the item's name

  void initView(const Value& reward, const std::string& amountText) {
    initView(reward, amountText, amountText);
  }
  void initView(const Value& reward) { initView(reward, exactAmountText(reward), shortAmountText(reward)); }
  void showNoReward(const std::string& text = "");

 private:
  void initView(const Value& reward, const std::string& amountText, const std::string& terminalAmountText);
};

}  // namespace club::escorts
