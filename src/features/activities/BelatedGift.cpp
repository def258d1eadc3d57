// An activity that refunds part of what the player has spent
#include <algorithm>
#include <cmath>

#include "features/activities/Page.h"
#include "game/items/ClaimButton.h"
#include "game/items/ItemBox.h"
#include "game/pay/Currency.h"
#include "game/pay/Price.h"
#include "host/Labels.h"
#include "tessel/Request.h"
#include "tessel/control/ListView.h"

namespace club::activities {
namespace {

constexpr Endpoint activityReceiveLateGift{"activity/receiveLateGift", "subID"};

constexpr const char* itemIcon = "Assets/MorvaneRes/Game/UI/Scene/Activties/Image/Icon_Vitamin.png";

constexpr std::string_view currencies[] = {"d", "m", "sp"};

struct Rebate {
  Value record;

  std::string type() const { return record["rebateType"].text(); }
  bool isCurrency() const { return std::ranges::count(currencies, type()) > 0; }
  std::string icon() const { return isCurrency() ? currencyIcon(type()) : itemIcon; }
  GameItem item() const {
    return isCurrency() ? GameItem::ofCurrency(type(), 1)
                        : GameItem::offered("item", {{"id", record["rebateId"]}, {"num", 1}});
  }
  double refundAmount() const {
    const double proportion = record["rebateProportion"].num();  // 10 stands for a tenth
    return proportion > 0 ? std::ceil(record["rebateConsumeNum"].num() / proportion) : 0;
  }
};

struct RebateRow : View {
  Ui<Text> title{this, "title"};
  Ui<Amount> spent{this, "spent"};
  Ui<Image> icon{spent, "icon"};
  Ui<ItemBox> item{this, "good"};
  Ui<Text> value{this, "value"}, endTime{this, "endTime"};
  Ui<ClaimButton> claim{this, "claim"};
  Ui<Text> overTime{this, "overTime"};

  void initView(const Value& row, double now) {
    const Rebate rebate{row};
    const bool isOver = !isReceived(row["status"]) && row["rebateEndTime"].num() < now;
    title->set(row["titleWord"]);
    icon->sprite = rebate.icon();
    spent->currency = rebate.type();
    spent->set(row["rebateConsumeNum"]);
    const GameItem reward = rebate.item();
    item->initView(reward, {.isNamedBeside = reward.getName() == title->text(), .showsCount = false});
    value->setCount(formatNumWithUnit(rebate.refundAmount()));
    endTime->set(trans("belatedGift_recv_end_time", formatTimestamp("calendar_time3", row["rebateEndTime"])));
    endTime->show(!isReceived(row["status"]) && !isOver);
    overTime->set(trans("belatedGift_item_nil_time"));
    overTime->show(isOver);
    claim->show(!isOver);
  }
};

struct BelatedGiftView : PageView {
  Ui<Text> title{this, "title"}, tip{this, "tip"};
  Ui<ListView<RebateRow>> rebates{this, "rebates", ListLayout{.view = {700, 480}, .cell = {700, 120}}};
};

struct BelatedGiftCtrl : PageOf<BelatedGiftView> {
  void init() override {
    view->rebates->fill = [this](RebateRow& row, const Value& rebate) {
      row.initView(rebate, activity().record["serverTime"].num());
      row.claim->initView(rebate["status"], [current = activity(), id = rebate["subID"]] {
        claim(current, id, activityReceiveLateGift(id));
      });
    };
  }
  void refresh() override {
    const Value record = activity().record;
    const bool canSpend = record["serverTime"].num() < record["activityEndTime"].num();
    view->title->set(record.has("name") ? record["name"] : Value(trans("belatedGift_title")));
    view->desc->set(record["desc"]);
    view->tip->set(record["descTip"]);
    view->time->set(canSpend ? trans("cumulative_pay_time", formatTimestampUnpadded(record["beginTime"]),
                                     formatTimestampUnpadded(record["activityEndTime"]))
                             : trans("belatedGift_recv_time", formatTimestampUnpadded(record["endTime"])));
    view->rebates->replace(activity().rows());
  }
};
SCREEN(pages::Rebates, BelatedGiftCtrl,
       "Assets/MorvaneRes/Game/UI/Scene/Activties/Calendar/BelatedGiftBoard.prefab");

LABELS({"BelatedGiftBoard", ""}, {"BelatedGiftBoard/spent", "#"}, {"BelatedGiftBoard/title", hiddenLabel},
       {"rebates/title", ""});

}  // namespace
}  // namespace club::activities
