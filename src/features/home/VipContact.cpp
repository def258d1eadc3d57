#include "features/home/VipContact.h"

#include "features/home/Home.h"
#include "game/Screens.h"
#include "game/bars/ScreenLinks.h"
#include "game/requests/Player.h"
#include "host/Host.h"
#include "host/Labels.h"
#include "host/Session.h"
#include "tessel/BaseCtrl.h"
#include "tessel/dialog/DialogView.h"

namespace club::home {
namespace {

struct LastAnswer {
  Value contact;
};

const ScreenLinks places = {{"chargeBtn", Recharge}};

struct VipContactView : DialogView {
  Ui<BackButton> closeBtn{this, "closeBtn"};
  Ui<Node> notCharged{this, "notCharged"}, charged{this, "charged"};
  Ui<Text> priceText{notCharged, "priceText"}, qqText{charged, "qqText"};
  LinkButtons links{&*notCharged, places};
  Ui<VmButton> contactBtn{charged, "contactBtn"};
};

struct VipContactCtrl : CtrlOf<VipContactView> {
  VipContactCtrl() { dialogStatus.touchClose = false; }

  void init() override {
    view->contactBtn->onClick([] { host().openUrl(ShowGirlModel().data["GsSetting"]["url"].text()); });
  }
  void refresh() override {
    const ShowGirlModel contact;
    view->charged->show(contact.charged());
    view->notCharged->show(!contact.charged());
    view->priceText->set(contact.data["GsSetting"]["singlePayAmount"]);
    view->qqText->set(contact.data["GsSetting"]["QQ"]);
  }
  void onEnterScene() override {
    whileShown.on(ShowGirlModel::Changed, [this] { refresh(); });
  }
};

SCREEN(VipContact, VipContactCtrl, "Assets/MorvaneRes/Game/UI/Scene/ShowGirl/ShowGirl.prefab");

}  // namespace

ShowGirlModel::ShowGirlModel() : data(service<LastAnswer>().contact) {}

Task<> loadVipContact() {
  const Reply contact = co_await req::getGsSetting().asQuestion();
  if (!contact.success) co_return;
  service<LastAnswer>().contact = contact.val;
  announce(ShowGirlModel::Changed);
}

LABELS({"ShowGirl/chargeBtn", "top up"}, {"ShowGirl", "VIP contact"}, {"ShowGirl/notCharged", ""},
       {"ShowGirl/priceText", "Pay at least ¥ # in one go to get a VIP contact."}, {"ShowGirl/charged", ""},
       {"ShowGirl/qqText", "Your VIP contact's number: #"}, {"ShowGirl/contactBtn", "open contact page"});

}  // namespace club::home
