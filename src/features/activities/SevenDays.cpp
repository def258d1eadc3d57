// Gifts for a new manager's first seven days, one for each day
#include <algorithm>
#include <tuple>

#include "core/Lang.h"
#include "game/Screens.h"
#include "game/account/HomeEvents.h"
#include "game/card/CardFace.h"
#include "game/items/ClaimButton.h"
#include "game/items/RewardRow.h"
#include "game/pay/Purchase.h"
#include "game/requests/Shared.h"
#include "host/Labels.h"
#include "tessel/BaseCtrl.h"
#include "tessel/StoreKeys.h"
#include "tessel/control/ListView.h"
#include "tessel/dialog/DialogView.h"

namespace club::activities {
namespace {

// Gifts to collect come first, and collected gifts come last.
int orderOf(const Value& status) { return isReceived(status) ? 2 : status == RewardStatus::Earned ? 0 : 1; }

struct GiftDay : View {
  Ui<Text> dayValue{this, "dayValue"};
  Ui<VmButton> clickCard{this, "clickCard"};
  Ui<PlayersCardItem> card{clickCard, "card"};
  Ui<Node> rewards{this, "rewards"};
  Ui<ClaimButton> claim{this, "claim"};

  void initView(const Value& day) {
    const Value contents = day["contents"], cid = contents["card"][0]["id"];
    const bool isCard = !cid.isAbsent() && !contents.has("paster");
    dayValue->set(day["conditionDesc"]);
    clickCard->show(isCard);
    rewards->show(!isCard);
    if (!isCard) {
      showRewards(*rewards, contents);
      return;
    }
    card->initView(CardModel::fromCatalogue(cid));
    card->showName(false);
    clickCard->onClick([cid] { go(CardDetail, Value::list({cid}), 0); });
  }
};

struct SevenDaysView : DialogView {
  Ui<BackButton> closeBtn{this, "closeBtn"};
  Ui<Text> title{this, "mTitle"}, desc{this, "desc"}, time{this, "mTime"};
  Ui<ListView<GiftDay>> days{this, "scrollView", ListLayout{.view = {760, 440}, .cell = {760, 110}}};
};

struct SevenDaysCtrl : CtrlOf<SevenDaysView> {
  SevenDaysCtrl() { dialogStatus.closesOnOutsideTouch = false; }

  void init() override {
    view->days->fill = [this](GiftDay& row, const Value& day) {
      row.claim->initView(day["status"], [this, day] { run(claim(day)); });
    };
  }
  void refresh() override {
    const Value gifts = SevenDays.read(args), list = gifts["list"];
    const int today = std::clamp(gifts["value"].toint(), 1, std::max(1, static_cast<int>(list.size())));
    if (const Value name = gifts["name"]; name.isTruthy()) view->title->set(name);
    view->desc->set(list[today - 1]["desc"]);
    view->time->set(trans("sevenDayLogin_timeArea", today));
    std::vector<Value> days = list.elements();
    std::ranges::stable_sort(days, {}, [](const Value& day) {
      return std::tuple(orderOf(day["status"]), day["condition"].num());
    });
    view->days->refresh(days);
  }

  Task<> claim(Value day) {
    const Value gifts = SevenDays.read(args);
    const Reply reply = co_await buy(req::activityReceive(gifts["type"], day["subID"]));
    if (!reply.success || reply.val.size() == 0) co_return;  // an empty reply means that there was no gift
    day.set("status", RewardStatus::Received);
    view->days->refillAll();
    if (std::ranges::all_of(gifts["list"].elements(),
                            [](const Value& each) { return each["status"] == RewardStatus::Received; }))
      hideHomeButton();
  }
  static void hideHomeButton() {
    const Value flags = stored::EventButtonVisibility.get().clone();
    flags.set("sevenDayShow", false);
    stored::EventButtonVisibility.set(flags);
    sendSafely(RefreshHomeEnterBtnState);
  }
};
SCREEN(SevenDays, SevenDaysCtrl, "Assets/MorvaneRes/Game/UI/Scene/Activties/Calendar/SevenDayBroad.prefab");

LABELS({"SevenDayLoginCtrl", "seven-day gifts"}, {"clickCard", "details"});

}  // namespace
}  // namespace club::activities
