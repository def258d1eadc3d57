// The publisher's notices to all players, on the login screen and in the menu
#include <algorithm>
#include <cmath>

#include "core/Edition.h"
#include "core/Lang.h"
#include "features/login/Requests.h"
#include "game/Screens.h"
#include "host/Host.h"
#include "host/Labels.h"
#include "libs/Text.h"
#include "tessel/BaseCtrl.h"
#include "tessel/StoreKeys.h"
#include "tessel/control/PickList.h"
#include "tessel/dialog/DialogView.h"

namespace club::login {
namespace {

constexpr const char* channelWithOwnCards = "huawei";
constexpr ListLayout labelCells = {.view = {240, 560}, .cell = {240, 70}}, pageCells = {.view = {760, 560}};
constexpr double titleHeight = 60, lineHeight = 32;

struct NoticeLabelView : View {
  Ui<VmButton> btnClick{this, "btnClick"};
  Ui<Text> labelText{this, "labelText"};
  Ui<Node> selectButton{this, "selectButton"};

  void mark(bool isChosen) { selectButton->show(isChosen); }
};

struct NoticeSingleView : View {
  Ui<Text> title{this, "title"}, noticeText{this, "noticeText"};
};

struct NoticeView : DialogView {
  Ui<BackButton> closeBtn{this, "closeBtn"};
  Ui<PickList<NoticeLabelView>> labels{this, "labelScroll", labelCells};
  Ui<MixedListView<>> detail{this, "detailContent", pageCells};
  Ui<Node> leftImage{this, "leftImage"}, group{this, "joinQQGo"};
  Ui<Text> groupTitle{group, "lbQQGroupText"}, groupNumber{group, "lbQQNum"};
  Ui<VmButton> joinQQBtn{group, "joinQQBtn"};
  Ui<Text> joinQQTxt{joinQQBtn, "joinQQTxt"};
};

double heightOf(const Value& notice) {
  Text text;
  double lines = 0;
  for (const std::string& paragraph : split(notice["body"].text(), "\n")) {
    text.set(paragraph);
    lines += std::max(1.0, std::ceil(text.preferredWidth() / pageCells.view.x));
  }
  return titleHeight + lines * lineHeight;
}

void updateSharing(const Value& channelSet) {
  if (Edition().asksPublisherAboutSharing)
    stored::IsSharingEnabled.set(!natevt().trig(native::IsSharingForbidden).isTruthy());
  else if (channelSet.has("share"))
    stored::IsSharingEnabled.set(channelSet["share"] == 1);
}

struct NoticeCtrl : CtrlOf<NoticeView> {
  NoticeCtrl() { dialogStatus = {.closesOnOutsideTouch = false, .withShadow = false}; }

  void init() override {
    view->labels->fill = [](NoticeLabelView& label, const Value& notice) {
      label.labelText->set(notice["title"]);
    };
    view->labels->onSelectionChange = [this](const Value& notice) {
      view->detail->refresh(notice.isAbsent() ? Value::list() : Value::list({notice}));
    };
    view->detail->length = heightOf;
    view->detail->defineRowKind<NoticeSingleView>(0, 0, [](NoticeSingleView& item, const Value& notice) {
      item.title->set(notice["title"]);
      item.noticeText->set(notice["body"]);
    });
    view->joinQQTxt->set(trans("notice_group_key"));
    view->groupTitle->set(trans("notice_official_qq"));
    view->group->hide();
  }

  void onEnterScene() override { whileShown.run(load()); }

  Task<> load() {
    const Value argument = Notice.read(args),
                channel = argument.isAbsent() ? stored::Channel.get() : argument;
    stored::IsHuaweiChannel.set(channel == channelWithOwnCards);
    const Reply notice = co_await bulletin(channel);
    if (!notice.success) co_return;
    const Value channelSet = notice.val["channelSet"];
    updateSharing(channelSet);
    showGroup(channelSet["QQGroup"]);
    view->labels->refresh(notice.val["bulletin"], Pick::First);
  }

  void showGroup(const Value& group) {
    if (group["show"] != 1) return;
    view->leftImage->hide();
    view->group->show();
    view->groupNumber->set(group["QQ"]);
    view->joinQQBtn->show(host().options().openUrl != nullptr);  // a terminal can't open web pages
    view->joinQQBtn->onClick([page = group["url"].text()] { host().openUrl(page); });
  }
};

SCREEN(Notice, NoticeCtrl, "Assets/MorvaneRes/Game/UI/Scene/Login/Notice.prefab");

ICON_LABELS({"selectButton", "(chosen)"});
LABELS({"labelScroll", "notices"}, {"joinQQGo", ""}, {"lbQQNum", ""});

}  // namespace
}  // namespace club::login
