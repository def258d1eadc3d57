// The footballers that the agent sells
#include <algorithm>

#include "core/Lang.h"
#include "features/store/Pages.h"
#include "game/Screens.h"
#include "game/card/CardFace.h"
#include "game/card/ReasonToBuySign.h"
#include "game/pay/Price.h"
#include "game/pay/Purchase.h"
#include "game/pay/RequireBalance.h"
#include "host/Labels.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Popups.h"
#include "tessel/Request.h"
#include "tessel/control/ListView.h"

namespace club::store {
namespace {

constexpr Endpoint mysteryInfo{"store/mysteryInfo"};
constexpr Endpoint refreshMystery{"store/refreshMystery"};
constexpr Endpoint buyMystery{"store/buyMystery", "pos"};

struct FootballerOffer {
  Value record;

  CardModel footballer() const { return CardModel::fromCatalogue(record["cid"]); }
  double price() const { return footballer().getMysteryPrice(); }
  bool isSold() const { return record["buy"].num() == 1; }
};

struct Offers {
  Value record;

  bool isOpen() const { return record["isOpen"].isTruthy(); }
  std::vector<FootballerOffer> all() const {
    std::vector<FootballerOffer> offers;
    for (const Value& card : record["mystery"]["m_cards"].items()) offers.push_back({card});
    return offers;
  }
  int maxRefreshes() const { return base()["refreshMaxCount"].toint(); }
  int refreshesLeft() const { return std::max(0, maxRefreshes() - base()["m_r_cnt"].toint()); }
  double refreshPrice() const { return base()["refreshCost"].num(); }

 private:
  Value base() const { return record["mystery"]["base"]; }
};

struct OfferFrame : View {
  Ui<VmButton> btnCard{this, "btnCard"};
  Ui<PlayersCardItem> card{btnCard, "card"};
  Ui<CardName> name{this, "name"};
  Ui<AskedPrice> cost{this, "cost"};
  Ui<PricedButton> btnBuy{this, "btnBuy", *cost};
  Ui<Text> buyText{btnBuy, "buyText"};
  Ui<ReasonToBuySign> sign{this, "sign"};

  void initView(const FootballerOffer& offer) {
    const CardModel footballer = offer.footballer();
    card->initView(footballer);
    card->showName(false);
    name->set(footballer.getName());
    cost->setCount(offer.price());
    buyText->set(trans(offer.isSold() ? "be_buy_player" : "buy_player"));
    btnBuy->acceptTouches(!offer.isSold());
    sign->initView(offer.record);
    btnCard->onClick([cid = footballer.getCid()] { go(CardDetail, Value::list({cid}), 0); });
  }
};

struct MysteryView : View {
  Ui<Node> content{this, "content"};
  Ui<ListView<OfferFrame, FootballerOffer>> offers{
      content, "scrollView", ListLayout{.view = {1000, 400}, .cell = {200, 400}, .isHorizontal = true}};
  Ui<Text> noPlayerTip{content, "noPlayerTip"}, refreshCount{content, "refreshCount"};
  Ui<VmButton> refresh{content, "refresh"}, btnTip{content, "btnTip"};
  Ui<AskedPrice> refreshCost{refresh, "refreshCost"};
  Ui<Node> maxRefresh{refresh, "maxRefresh"};

  void initView(const Offers& shop) {
    const bool isEmpty = shop.all().empty(), canRefresh = !isEmpty && shop.refreshesLeft() > 0;
    noPlayerTip->set(isEmpty ? trans("not_sign_player") : "");
    refreshCount->set(countText(shop.refreshesLeft(), shop.maxRefreshes()));
    refreshCost->setCount(shop.refreshPrice());
    refreshCost->show(canRefresh);
    maxRefresh->show(!canRefresh);
  }
};

struct MysteryCtrl : CtrlOf<MysteryView> {
  Offers shop;

  Task<> requestData() override {
    if (view) view->content->hide();  // the old offers may have ended
    shop.record = (co_await mysteryInfo().asQuery()).val;
  }

  void init() override {
    view->offers->fill = [this](OfferFrame& frame, const FootballerOffer& offer, size_t index) {
      frame.btnBuy->onClick([this, offer, index] { run(clickBuy(offer, index)); });
    };
    view->refresh->onClick([this] { run(clickRefresh()); });
    view->btnTip->onClick([] { showAlertPop("instruction", "aid_content"); });
  }
  void refresh() override {
    view->content->show();
    view->initView(shop);
    view->offers->refresh(shop.all(), savedState);
  }
  Value stateToSave() override { return view->offers->getScrollNormalizedPos(); }

  Task<> clickBuy(FootballerOffer offer, size_t index) {
    const std::string question =
        trans("buy_player_content", offer.price(), offer.footballer().getEnglishName());
    if (!co_await askToConfirm("buy_player", question)) co_return;
    if (co_await requireBalance(offer.price()) && co_await isStillThere(offer, index))
      applyReply(co_await buy(buyMystery(index)));
  }

  // The offers may have changed since they were shown.
  Task<bool> isStillThere(FootballerOffer offer, size_t index) {
    const Reply reply = co_await mysteryInfo();
    if (!reply.success) co_return false;
    applyReply(reply);
    const std::vector<FootballerOffer> offers = shop.all();
    const bool isSame = index < offers.size() && offers[index].record["cid"] == offer.record["cid"];
    if (!isSame) showToast("transfer_offerEnded");
    co_return isSame;
  }

  Task<> clickRefresh() {
    const char* const whyNot = !shop.isOpen()              ? "mystery_tip1"
                               : shop.all().empty()        ? "not_sign_player"
                               : shop.refreshesLeft() == 0 ? "mystery_tip3"
                                                           : nullptr;
    if (whyNot) {
      showToast(whyNot);
      co_return;
    }
    const double price = shop.refreshPrice();
    if (!co_await askToConfirm("transferMarket_refreshPlayer", trans("refresh_player_content", price)))
      co_return;
    if (co_await requireBalance(price)) applyReply(co_await buy(refreshMystery()));
  }

  void applyReply(const Reply& reply) {
    if (!reply.success || !reply.val["mystery"].isRecord()) return;
    shop.record.set("mystery", reply.val["mystery"]);
    view->initView(shop);
    view->offers->replace(shop.all());
  }
};
SCREEN(MysteryShop, MysteryCtrl, "Assets/MorvaneRes/Game/UI/Scene/Store/LeadIntoAid.prefab");

LABELS({"LeadIntoAid", "on offer"}, {"refreshCount", "refreshes left"});

ROLES({"LeadIntoAid/btnBuy", mainActionRole});

ICON_LABELS({"maxRefresh", "(none left)"});

}  // namespace
}  // namespace club::store
