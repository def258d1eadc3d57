/*
 * Keeps the shop scene in step with the store: the reply to mallInfo is stored whole, refresh has
 * the view draw the list from that record, and a purchase marks its offer there and sends
 * OfferModel_Changed, on which the rows are filled again.
 */
#include "core/Lang.h"
#include "tessel/BaseCtrl.h"
#include "tessel/DialogManager.h"
#include "tessel/requests/Store.h"
#include "ui/common/Timer.h"
#include "ui/example/OfferModel.h"
#include "ui/example/OfferView.h"

namespace club {
namespace {

class OfferCtrl : public CtrlOf<OfferView> {
 public:
  Task<> aheadRequest(Args) override {
    const Reply today = co_await req::mallInfo();
    if (today.success) OfferModel::initWithProtocol(today.val);
  }
  void init(const Args&) override {
    view->clickBack = [] { res().popScene(); };
    view->clickBuy = [this](const Value& offer) { run(buy(offer)); };
  }
  void refresh(const Args& args) override {
    CtrlOf::refresh(args);
    view->initView(args[0]);
  }
  // The position goes first because refresh reads args[0] as the place in the list.
  Args getStatusData() override { return {view->offers->getScrollNormalizedPos()}; }
  void onEnterScene() override {
    shown.on(OfferModel_Changed, [this] { view->offers->refillAll(); });
    shown.run(countDown(OfferModel{}.data, "left", [this](double left) { view->showTime(left); }));
  }

 private:
  Task<> buy(Value offer) {
    if (!co_await confirmed(trans("tips"), trans("comfirm_tips"))) co_return;
    const Reply bought = co_await req::mallBuy(offer["ID"]);
    if (!bought.success) co_return;  // the player has been told why
    // Comes after the server has agreed, so a refused purchase leaves the offer unsold.
    OfferModel::buy(offer);
    DialogManager::showToastByLang("buy_item_success");
  }
};

REGISTER_MODULE(OfferCtrl, "ui/controllers/example/OfferCtrl");

}  // namespace
}  // namespace club
