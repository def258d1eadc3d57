#include "features/cardList/PieceStore.h"

#include <algorithm>

#include "core/Format.h"
#include "core/Lang.h"
#include "features/cardList/Pieces.h"
#include "game/account/Stock.h"
#include "game/pay/Price.h"
#include "game/pay/Purchase.h"
#include "host/Labels.h"
#include "host/TerminalOnlyText.h"
#include "libs/Text.h"
#include "rules/TableConstants.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Popups.h"
#include "tessel/Request.h"
#include "tessel/control/ListView.h"

namespace club::cardList {
namespace {

constexpr Endpoint getPieceStoreList{"card/getPieceStoreList"};
constexpr Endpoint cardIncorporateSpecial{"card/incorporateSpecial", "cid"};
constexpr Endpoint getPasterPieceStore{"paster/pieceStore"};
constexpr Endpoint pasterIncorporate{"paster/incorporate", "ptcid"};

// ---- Common parts ----

struct OfferFrame : View {
  Ui<ItemBox> box{this, "box"};
  Ui<Text> name{this, "name"};
  Ui<TerminalLabel> fitsAll{this, "(fits every player)"};
  Ui<TerminalOnlyText> pieceType{this, "pieceType"};
  Ui<AskedPrice> cost{this, "cost", ""};
  Ui<ItemBox> piece{this, "pieceImage"};
  Ui<VmButton> btnCard{this, "btnCard"};
  Ui<PricedButton> btnBuy{this, "btnBuy", *cost};
};

struct PieceStoreView : View {
  Ui<ListView<OfferFrame, GameItem>> offers{this, "offers",
                                            ListLayout{.view = {900, 420}, .cell = {170, 230}}};
  Ui<TerminalLabel> yours{this, "Your fragments:"};
  Ui<Text> num{this, "num"}, lastTime{this, "lastTime"};
};

struct PieceStoreCtrl : CtrlOf<PieceStoreView> {
  struct Shop {
    Endpoint<0> listRequest;
    Endpoint<1> exchangeRequest;
    const char *itemKind, *priceField, *title, *tooFewText;
  };
  const Shop shop;

  explicit PieceStoreCtrl(const Shop& newShop) : shop(newShop) {}

  virtual bool isShown(const GameItem&) const { return true; }
  virtual std::vector<double> sortKeys(const GameItem& offer) const = 0;
  virtual GameItem pieceFor(const GameItem& offer) const = 0;
  virtual std::string question(const GameItem& offer) const = 0;
  virtual void showPieces() = 0;

  void init() override {
    view->offers->fill = [this](OfferFrame& frame, const GameItem& offer) {
      frame.box->initView(offer, {.isNamedBeside = true, .showsCount = false, .opensDetails = false});
      frame.name->set(offer.getName());
      frame.fitsAll->show(offer.row["all"].num() == 1);
      frame.cost->setCount(priceOf(offer));
      const GameItem piece = pieceFor(offer);
      frame.pieceType->set(piece.isUniversalPiece() ? "" : toLowerCase(typeNameOf(piece)));
      frame.piece->initView(piece, {.showsCount = false, .opensDetails = false});
      frame.btnCard->onClick([offer] { showDetail(offer); });
      frame.btnBuy->onClick([this, offer] { run(exchange(offer)); });
    };
  }
  void refresh() override { showPieces(); }
  Value stateToSave() override { return view->offers->getScrollNormalizedPos(); }
  void onEnterScene() override {
    whileShown.run(load());
    for (const RecordStock* stock : {&PlayerPiecesMapModel, &PasterPiecesMapModel})
      whileShown.on(stock->changed, [this] { showPieces(); });
    whileShown.on(CardPastersMapModel.changed, [this] { view->offers->refillAll(); });
  }

  void onNewDay() override { whileShown.run(load()); }

  Task<> load() {
    const Reply store = co_await shop.listRequest().asQuery();
    if (!store.success) co_return;
    std::vector<GameItem> offers;
    for (const auto& [id, any] : store.val["list"].entries())
      if (const GameItem offer = GameItem::offered(shop.itemKind, {{"id", id}});
          offer.exists() && isShown(offer))
        offers.push_back(offer);
    std::ranges::stable_sort(offers, std::greater(),
                             [this](const GameItem& offer) { return sortKeys(offer); });
    if (const Value position = std::exchange(savedState, {}); position.isNumber())
      view->offers->refresh(std::move(offers), position);
    else
      view->offers->replace(std::move(offers));
    const Value endsAt = store.val["endTime"];
    view->lastTime->set(endsAt.isAbsent() ? "" : trans("end_time") + formatTimestampUnpadded(endsAt));
  }

  double priceOf(const GameItem& offer) const { return offer.row[shop.priceField].num(); }

  Task<> exchange(GameItem offer) {
    if (priceOf(offer) > pieceFor(offer).ownedCount()) {
      showToast(shop.tooFewText);
      co_return;
    }
    if (co_await askToConfirm(shop.title, question(offer))) buy(shop.exchangeRequest(offer.id));
  }
};

// ---- Cards ----

struct PlayerPieceStoreCtrl : PieceStoreCtrl {
  PlayerPieceStoreCtrl()
      : PieceStoreCtrl({.listRequest = getPieceStoreList,
                        .exchangeRequest = cardIncorporateSpecial,
                        .itemKind = "card",
                        .priceField = "generalPiece",
                        .title = "player_exchange_title",
                        .tooFewText = "piece_not_enough"}) {}

  std::vector<double> sortKeys(const GameItem& card) const override {
    return {1.0 * card.getQuality(), priceOf(card)};
  }
  GameItem pieceFor(const GameItem&) const override { return GameItem::owned("cardPiece", generalPiece); }
  std::string question(const GameItem& card) const override {
    return trans("player_exchange_content", priceOf(card), cardNameWithQuality(card));
  }
  void showPieces() override { view->num->setCount(PlayerPiecesMapModel.getNum(generalPiece)); }
};

// ---- Stickers ----

struct PasterPieceStoreCtrl : PieceStoreCtrl {
  PasterPieceStoreCtrl()
      : PieceStoreCtrl({.listRequest = getPasterPieceStore,
                        .exchangeRequest = pasterIncorporate,
                        .itemKind = "paster",
                        .priceField = "combinePieces",
                        .title = "paster_exchange_title",
                        .tooFewText = "paster_piece_not_enough"}) {}

  bool isShown(const GameItem& sticker) const override {
    const Value wantedType = StickerPieceStore.read(args);
    return wantedType.isAbsent() || wantedType.num() == sticker.row["type"].num();
  }
  std::vector<double> sortKeys(const GameItem& sticker) const override {
    return {sticker.row["type"].num(), 1.0 * sticker.getQuality()};
  }
  GameItem pieceFor(const GameItem& sticker) const override {
    return GameItem::owned("pasterPiece", sticker.row["type"]);
  }
  std::string question(const GameItem& sticker) const override {
    return trans("paster_exchange_content", priceOf(sticker), pieceFor(sticker).getName(), sticker.getName());
  }
  void showPieces() override {
    const Value wantedType = StickerPieceStore.read(args);
    const std::vector<int> types = wantedType.isAbsent()
                                       ? std::vector{PasterMainType::Week, PasterMainType::Month}
                                       : std::vector{wantedType.toint()};
    std::string counts;
    for (const int type : types) {
      const GameItem piece = GameItem::owned("pasterPiece", type);
      counts += (counts.empty() ? "" : "   ") + piece.getName() + " x" + Value(piece.count).text();
    }
    view->num->set(counts);
  }
};

REGISTER_VIEW(OfferFrame, "", "Assets/MorvaneRes/Game/UI/Scene/PlayerPiece/CardPieceFrame.prefab");
REGISTER_VIEW(PieceStoreView, "", "Assets/MorvaneRes/Game/UI/Scene/PlayerPiece/PieceStore.prefab");
REGISTER_MODULE(PlayerPieceStoreCtrl, PlayerPieceStore.path);
REGISTER_MODULE(PasterPieceStoreCtrl, StickerPieceStore.path);

LABELS({"PieceStore", ""}, {"PieceStore/cost", "fragments"}, {"PieceStore/pieceImage", hiddenLabel},
       {"PieceStore/btnCard", ""}, {"pieceType", "type"}, {"PieceStore/num", "Universal Fragments"});

}  // namespace
}  // namespace club::cardList
