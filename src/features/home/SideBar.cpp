#include "features/home/SideBar.h"

#include <algorithm>

#include "features/activities/Kinds.h"
#include "features/home/Home.h"
#include "game/Screens.h"
#include "host/Labels.h"
#include "rules/AccountConstants.h"

namespace club::home {
namespace {

const ScreenLinks barLinks = {
    {"btnStore", Shop},
    {"btnEmail", Mail},
    {"btnActivity", Activities},
    {"btnMore", Menu},
};

Value activities() { return ReqEventModel::getInfo("activity"); }

bool hasFreeDraw() {
  return activities()["GachaSpecialSelf"].size() > 0 || activities()["GachaSpecial"].size() > 0 ||
         ReqEventModel::getInfo("freeGacha").num() > 0;
}

// The server sends the state of each kind as a number or as {activity id: number}. Only activity 1 counts,
// and a missing number counts as 0.
bool hasWaitingActivity() {
  if (ReqEventModel::getInfo("lotteryStake").num() > 0) return true;
  return std::ranges::any_of(activities::activityKinds, [](const activities::ActivityKind& kind) {
    const Value state = activities()[kind.name];
    const double status = (state.isRecord() ? state["1"] : state).num();
    return !state.isAbsent() && (status == ActivityState::HasReward || status == ActivityState::Unseen);
  });
}

}  // namespace

SideBar::SideBar()
    : links_(this, barLinks),
      storeRedPoint(&links_["btnStore"], "storeRedPoint", hasFreeDraw),
      emailRedPoint(&links_["btnEmail"], "emailRedPoint", AnyWaiting{"email"}),
      activityRedPoint(&links_["btnActivity"], "activityRedPoint", hasWaitingActivity),
      moreRedPoint(&links_["btnMore"], "moreRedPoint", AnyWaiting{"honor", "honorReward", "item", "medal"}) {
  for (RedDot* dot : {&*storeRedPoint, &*emailRedPoint, &*activityRedPoint, &*moreRedPoint})
    dot->hideDuring("main");
}

LABELS({"btnMore", "menu"});

}  // namespace club::home
