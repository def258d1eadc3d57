// A page with an activity's description. It can also have a gift, and a button that opens another screen.
#include <algorithm>

#include "core/Tables.h"
#include "features/activities/Page.h"
#include "game/Screens.h"
#include "game/account/Unlock.h"
#include "game/items/ClaimButton.h"
#include "game/items/RewardStrip.h"
#include "game/requests/Activity.h"
#include "host/Labels.h"
#include "host/ToldText.h"
#include "tessel/Popups.h"

namespace club::activities {
namespace {

// ---- Extra information ----

std::string whenItComes(const Activity& activity) {
  switch (activity.onlyRow()["value"].toint()) {
    case 1: return trans("login_first");
    case 2: return trans("login_second");
    case 3: return trans("login_third");
    default: return "";
  }
}

bool isInLeague(const Activity& activity) { return activity.record["base"].size() > 0; }

std::string purchasesLeft(const Activity& activity) {
  const Value all = activity.record["times"],
              left = isInLeague(activity) ? activity.record["base"]["l_buy"] : all;
  return trans("canBuyTimesToday") + "<color=#FFE958>" + left.text() + "/</color>" + all.text();
}

std::string paidBack(const Activity& activity) {
  const Value paid = activity.record["value"], vip = paid["vip"];
  return trans("payback", paid["fee"], paid["d"], vip["lvl"], vip["d"]);
}

// ---- Destinations ----

void toGifts(const Activity&) { go(Shop, "giftBox", "firstPay"); }
void toRecharge(const Activity&) { go(Recharge); }
void toAgent(const Activity&) { go(Shop, "agent"); }

void toTraining(const Activity&) {
  if (isUnlocked("littleGame")) return go(Training);
  showToast(trans("train_level_not_enough", tables()["LevelLimit"]["littleGame"]["playerLevel"]));
}

void toLeague(const Activity& activity) {
  if (isInLeague(activity)) return go(EnterLeague);
  showToast(trans("careerDouble_leagueLockTips", tables()["LevelLimit"]["league"]["playerLevel"]));
}

// ---- The page ----

struct Destination {
  const char* name;
  void (*open)(const Activity&);
};
constexpr Destination giftBoxes{"the gift boxes", toGifts}, recharging{"the top-up page", toRecharge},
    agent{"the agent", toAgent}, training{"training", toTraining}, league{"the league", toLeague};

enum class Time { Period, PeriodWithClock, Left };

struct Notice {
  std::string_view kind;
  const Destination* destination = nullptr;
  std::string (*says)(const Activity&) = nullptr;
  Time time = Time::Period;
  bool claims = false;  // the page has a button to collect the gift
};
constexpr Notice notices[] = {
    {"CumulativeLoginSelf", nullptr, whenItComes, Time::Period, true},
    {"DailyLogin", nullptr, nullptr, Time::Period, true},
    {"FirstPay", &giftBoxes, nullptr, Time::Left},
    {"FirstPayReset", &recharging},
    {"NewFirstPayReset", &recharging},
    {"TimeLimitMystery", &agent, nullptr, Time::PeriodWithClock},
    {"TimeLimitQuiz", &training, nullptr, Time::PeriodWithClock},
    {"CareerDouble", &league, purchasesLeft, Time::PeriodWithClock},
    {"CBTDiamond", nullptr, paidBack},
    {""},
};

const Notice& noticeOf(const Activity& activity) {
  const auto* found = std::ranges::find(notices, activity.kind(), &Notice::kind);
  return found == std::end(notices) ? notices[std::size(notices) - 1] : *found;
}

struct NoticeView : PageView {
  Ui<Text> tip{this, "tip"};
  Ui<RewardStrip> gift{this, "gift"};
  Ui<ClaimButton> claim{this, "claim"};
  Ui<VmButton> goToBtn{this, "goToBtn"};
  Ui<ToldText> destination{goToBtn, "destination"};
};

struct NoticeCtrl : PageOf<NoticeView> {
  void refresh() override {
    const Activity current = activity();
    const Notice& notice = noticeOf(current);
    if (notice.time == Time::Left)
      showDescriptionAndTimeLeft();
    else
      showDescriptionAndPeriod(notice.time == Time::Period ? convertSecondToMonth : formatTimestampNoYear);
    view->tip->set(notice.says ? notice.says(current) : "");
    view->goToBtn->show(notice.destination);
    view->goToBtn->onClick([current, &notice] { notice.destination->open(current); });
    view->destination->set(notice.destination ? notice.destination->name : "");
    showGift(current, notice.claims);
  }

  void showGift(const Activity& current, bool canBeClaimed) {
    const Value gift = current.onlyRow();
    view->gift->initView(gift["contents"]);
    view->claim->show(canBeClaimed || gift["status"] == RewardStatus::Received);
    view->claim->initView(gift["status"], [current, id = gift["subID"]] {
      claim(current, id, req::activityCumulativeLogin(current.kind(), id));
    });
  }
};
SCREEN(pages::Notice, NoticeCtrl, "Assets/MorvaneRes/Game/UI/Scene/Activties/Calendar/NoticeBoard.prefab");

LABELS({"NoticeBoard", ""}, {"ActivityContentBaseCtrl", "notice"}, {"goToBtn", "go to"},
       {"goToBtn/destination", "#"});

}  // namespace
}  // namespace club::activities
