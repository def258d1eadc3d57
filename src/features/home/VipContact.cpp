#include "features/home/VipContact.h"

#include "features/home/Home.h"
#include "game/Screens.h"
#include "game/bars/ScreenLinks.h"
#include "host/Host.h"
#include "host/Labels.h"
#include "host/Session.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Request.h"
#include "tessel/dialog/DialogView.h"

namespace club::home {
namespace {

constexpr Endpoint getGsSetting{"player/getGsSetting"};

struct LastReply {
  Value contact;
};

const ScreenLinks contactLinks = {{"chargeBtn", Recharge}};

struct VipContactView : DialogView {
  Ui<BackButton> closeBtn{this, "closeBtn"};
  Ui<Node> notCharged{this, "notCharged"}, charged{this, "charged"};
  Ui<Text> priceText{notCharged, "priceText"}, qqText{charged, "qqText"};
  LinkButtons links{&*notCharged, contactLinks};
  Ui<VmButton> contactBtn{charged, "contactBtn"};
};

struct VipContactCtrl : CtrlOf<VipContactView> {
  VipContactCtrl() { dialogStatus.closesOnOutsideTouch = false; }

  void init() override {
    view->contactBtn->onClick([] { host().openUrl(ShowGirlModel().data["GsSetting"]["url"].text()); });
  }
  void refresh() override {
    const ShowGirlModel contact;
    view->charged->show(contact.hasPaidEnough());
    view->notCharged->show(!contact.hasPaidEnough());
    view->priceText->set(contact.data["GsSetting"]["singlePayAmount"]);
    view->qqText->set(contact.data["GsSetting"]["QQ"]);
  }
  void onEnterScene() override {
    whileShown.on(ShowGirlModel::Changed, [this] { refresh(); });
  }
};

SCREEN(VipContact, VipContactCtrl, "Assets/MorvaneRes/Game/UI/Scene/ShowGirl/ShowGirl.prefab");

}  // namespace

ShowGirlModel::ShowGirlModel() : data(service<LastReply>().contact) {}

Task<> loadVipContact() {
  const Reply reply = co_await getGsSetting().asQuery();
  if (!reply.success) co_return;
  service<LastReply>().contact = reply.val;
  sendSafely(ShowGirlModel::Changed);
}

LABELS({"ShowGirl/chargeBtn", "top up"}, {"ShowGirl", "VIP contact"}, {"ShowGirl/notCharged", ""},
       {"ShowGirl/priceText", "Pay at least ¥ # in one go to get a VIP contact."}, {"ShowGirl/charged", ""},
       {"ShowGirl/qqText", "Your VIP contact's number: #"}, {"ShowGirl/contactBtn", "open contact page"});

}  // namespace club::home
