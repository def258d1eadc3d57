// A page with an activity's description and at most one reward
#include <algorithm>

#include "core/Tables.h"
#include "features/activities/Page.h"
#include "game/Screens.h"
#include "game/account/Unlock.h"
#include "game/items/ClaimButton.h"
#include "game/items/RewardStrip.h"
#include "host/Labels.h"
#include "host/TerminalOnlyText.h"
#include "tessel/Popups.h"
#include "tessel/Request.h"

namespace club::activities {
namespace {

constexpr Endpoint activityCumulativeLogin{"activity/cumulativeLogin", "type", "id"};

// ---- Extra information ----

std::string loginText(const Activity& activity) {
  switch (activity.firstRow()["value"].toint()) {
    case 1: return trans("login_first");
    case 2: return trans("login_second");
    case 3: return trans("login_third");
    default: return "";
  }
}

bool isInLeague(const Activity& activity) { return activity.record["base"].size() > 0; }

std::string purchasesLeft(const Activity& activity) {
  const Value limit = activity.record["times"],
              remaining = isInLeague(activity) ? activity.record["base"]["l_buy"] : limit;
  return trans("canBuyTimesToday") + "<color=#FFE958>" + remaining.text() + "/</color>" + limit.text();
}

std::string refundText(const Activity& activity) {
  const Value refund = activity.record["value"], vip = refund["vip"];
  return trans("payback", refund["fee"], refund["d"], vip["lvl"], vip["d"]);
}

// ---- Destinations ----

void goToGiftBoxes(const Activity&) { go(Shop, "giftBox", "firstPay"); }
void goToRecharge(const Activity&) { go(Recharge); }
void goToAgent(const Activity&) { go(Shop, "agent"); }

void goToTraining(const Activity&) {
  if (isUnlocked("littleGame")) return go(Training);
  showToast(trans("train_level_not_enough", tables()["LevelLimit"]["littleGame"]["playerLevel"]));
}

void goToLeague(const Activity& activity) {
  if (isInLeague(activity)) return go(EnterLeague);
  showToast(trans("careerDouble_leagueLockTips", tables()["LevelLimit"]["league"]["playerLevel"]));
}

// ---- The page ----

struct Destination {
  const char* name;
  void (*open)(const Activity&);
};
constexpr Destination giftBoxes{"the gift boxes", goToGiftBoxes}, topUp{"the top-up page", goToRecharge},
    agent{"the agent", goToAgent}, training{"training", goToTraining}, league{"the league", goToLeague};

enum class Time { Period, PeriodWithClock, Remaining };

struct Notice {
  std::string_view kind;
  const Destination* destination = nullptr;
  std::string (*tip)(const Activity&) = nullptr;
  Time time = Time::Period;
  bool hasClaimButton = false;
};
constexpr Notice notices[] = {
    {"CumulativeLoginSelf", nullptr, loginText, Time::Period, true},
    {"DailyLogin", nullptr, nullptr, Time::Period, true},
    {"FirstPay", &giftBoxes, nullptr, Time::Remaining},
    {"FirstPayReset", &topUp},
    {"NewFirstPayReset", &topUp},
    {"TimeLimitMystery", &agent, nullptr, Time::PeriodWithClock},
    {"TimeLimitQuiz", &training, nullptr, Time::PeriodWithClock},
    {"CareerDouble", &league, purchasesLeft, Time::PeriodWithClock},
    {"CBTDiamond", nullptr, refundText},
};
constexpr Notice plainNotice{""};

const Notice& noticeOf(const Activity& activity) {
  const auto* found = std::ranges::find(notices, activity.kind(), &Notice::kind);
  return found == std::end(notices) ? plainNotice : *found;
}

struct NoticeView : PageView {
  Ui<Text> tip{this, "tip"};
  Ui<RewardStrip> gift{this, "gift"};
  Ui<ClaimButton> claim{this, "claim"};
  Ui<VmButton> goToBtn{this, "goToBtn"};
  Ui<TerminalOnlyText> destination{goToBtn, "destination"};
};

struct NoticeCtrl : PageOf<NoticeView> {
  void refresh() override {
    const Activity current = activity();
    const Notice& notice = noticeOf(current);
    if (notice.time == Time::Remaining)
      showDescriptionAndTimeLeft();
    else
      showDescriptionAndPeriod(notice.time == Time::Period ? formatTimestampUnpadded : formatTimestampNoYear);
    view->tip->set(notice.tip ? notice.tip(current) : "");
    view->goToBtn->show(notice.destination);
    view->goToBtn->onClick([current, &notice] { notice.destination->open(current); });
    view->destination->set(notice.destination ? notice.destination->name : "");
    showGift(current, notice.hasClaimButton);
  }

  void showGift(const Activity& current, bool canBeClaimed) {
    const Value gift = current.firstRow();
    view->gift->initView(gift["contents"]);
    view->claim->show(canBeClaimed || gift["status"] == RewardStatus::Received);
    view->claim->initView(gift["status"], [current, id = gift["subID"]] {
      claim(current, id, activityCumulativeLogin(current.kind(), id));
    });
  }
};
SCREEN(pages::Notice, NoticeCtrl, "Assets/MorvaneRes/Game/UI/Scene/Activties/Calendar/NoticeBoard.prefab");

LABELS({"NoticeBoard", ""}, {"goToBtn", "go to"}, {"goToBtn/destination", "#"});

}  // namespace
}  // namespace club::activities
