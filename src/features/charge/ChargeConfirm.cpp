// Confirms a purchase with real money, and asks whether the buyer is 18 or over.
#include "core/Lang.h"
#include "features/charge/Product.h"
#include "game/AssetFinder.h"
#include "game/pay/HotMark.h"
#include "host/Labels.h"
#include "tessel/BackButton.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Popups.h"
#include "tessel/WebPage.h"
#include "tessel/dialog/DialogView.h"

namespace club::charge {
namespace {

struct ProductBox : View {
  Ui<Text> title{this, "title"}, itemPrice{this, "itemPrice"};
  Ui<Image> itemImage{this, "itemImage"};
  Ui<HotMark> hot{this, "hot"};

  void initView(const Product& product) {
    title->set(product.name());
    itemPrice->set(product.isPricedInYuan() ? product.record["fee"].text() + trans("money_unit")
                                            : product.priceText());
    itemImage->sprite = getStoreItemIcon(product.picture()).path;
    hot->initView(product.record, product.hasFirstPurchaseBonus());
  }
};

struct ChargeConfirmView : DialogView {
  Ui<BackButton> closeBtn{this, "closeBtn"};
  Ui<ProductBox> product{this, "chargeItem"};
  Ui<Text> itemDetail{this, "itemDetail"};
  Ui<Node> detailBoard{this, "detailBoard"};
  Ui<Text> baseDiamond{detailBoard, "baseDiamond"}, extraDiamond{detailBoard, "extraDiamond"},
      extraDiamondText{detailBoard, "extraDiamondText"}, totalDiamond{detailBoard, "totalDiamond"};
  Ui<VmButton> full18Btn{this, "full18Btn"}, notFull18Btn{this, "notFull18Btn"}, lawBtn{this, "lawBtn"};

  void initView(const Product& shownProduct) {
    product->initView(shownProduct);
    itemDetail->show(shownProduct.isMonthCard());
    itemDetail->set(shownProduct.description());
    detailBoard->show(!shownProduct.isMonthCard());
    baseDiamond->set(shownProduct.diamonds());
    extraDiamond->set(shownProduct.bonusDiamonds());
    extraDiamondText->set(shownProduct.hasFirstPurchaseBonus() ? trans("double_diamond") : "");
    totalDiamond->set(shownProduct.diamonds() + shownProduct.bonusDiamonds());
  }
};

struct ChargeConfirmCtrl : CtrlOf<ChargeConfirmView> {
  void init() override {
    view->full18Btn->onClick([this] { run(buy(true)); });
    view->notFull18Btn->onClick([this] { run(buy(false)); });
    view->lawBtn->onClick([] { openWebView("moneyLaw"); });
  }
  void refresh() override { view->initView({Confirmation.read(args)}); }

  Task<> buy(bool isBuyerAdult) {
    const Product product{Confirmation.read(args)};
    RealMoneyOffer offer = product.offer();
    offer.isBuyerAdult = isBuyerAdult;
    view->close();
    const Value delivery = co_await buyWithRealMoney(offer);
    if (delivery.isAbsent() || hasAppStore()) co_return;
    const double diamonds = delivery["totalDiamond"].num();
    showToast(trans("charge_item_success",
                    diamonds == 0 ? product.detail() : Value(diamonds).text() + ' ' + trans("diamond")));
  }
};

SCREEN(Confirmation, ChargeConfirmCtrl, "Assets/MorvaneRes/Game/UI/Scene/Store/ChargeConfirm.prefab");

LABELS({"chargeItem", ""}, {"ChargeConfirm/detailBoard", ""}, {"ChargeConfirm", "confirm payment"},
       {"baseDiamond", "diamonds"}, {"extraDiamond", "bonus"}, {"totalDiamond", "total"},
       {"full18Btn", "buy (18 or over)"}, {"notFull18Btn", "buy (under 18)"},
       {"ChargeConfirm/lawBtn", "legal information"});

}  // namespace
}  // namespace club::charge
