// A button that claims a reward, or an icon if there is nothing to claim.
//
//   Ui<ClaimButton> claim{this, "claim"};
//   claim->initView(row["status"], [row] { claimReward(row); });
#pragma once

#include "rules/AccountConstants.h"
#include "tessel/View.h"

namespace club {

// Servers may leave out the status of a received reward.
inline bool isReceived(const Value& status) { return status.isAbsent() || status == RewardStatus::Received; }

struct ClaimButton : View {
  Ui<VmButton> rewardBtn{this, "rewardBtn"};
  Ui<Node> notEarnedIcon{this, "notYet"}, finishIcon{this, "finishIcon"};

  void initView(const Value& status, PointerHandler claim);
};

}  // namespace club
