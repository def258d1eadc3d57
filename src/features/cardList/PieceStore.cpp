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
  Ui<Price> cost{this, "cost", ""};
  Ui<ItemBox> piece{this, "pieceImage"};
  Ui<VmButton> btnCard{this, "btnCard"}, btnBuy{this, "btnBuy"};
};

struct PieceStoreView : View {
  Ui<ListView<OfferFrame, GameItem>> offers{this, "offers",
                                            ListLayout{.view = {900, 420}, .cell = {170, 230}}};
  Ui<TerminalLabel> yours{this, "Your fragments:"};
  Ui<Text> num{this, "num"}, lastTime{this, "lastTime"};
};

struct Trade {
  Request (*listRequest)();
  Request (*exchangeRequest)(const Value& id);
  const char *itemKind, *priceField;
  std::vector<double> (*sortKeys)(const GameItem&);
  GameItem (*piece)(const GameItem& offer);
  std::string (*question)(const GameItem& offer, double price);
  const char *title, *tooFewText;
};

struct PieceStoreCtrl : CtrlOf<PieceStoreView> {
  const Trade trade;

  explicit PieceStoreCtrl(Trade newTrade) : trade(std::move(newTrade)) {}

  void init() override {
    view->offers->fill = [this](OfferFrame& frame, const GameItem& offer) {
      frame.box->initView(offer, {.isNamedBeside = true, .showsCount = false, .opensDetails = false});
      frame.name->set(offer.getName());
      frame.fitsAll->show(offer.row["all"].num() == 1);
      frame.cost->set("x" + Value(priceOf(offer)).text());
      const GameItem piece = trade.piece(offer);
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
    const Reply store = co_await trade.listRequest();
    if (!store.success) co_return;
    std::vector<GameItem> offers;
    for (const auto& [id, any] : store.val["list"].entries())
      if (const GameItem offer = GameItem::offered(trade.itemKind, {{"id", id}});
          offer.exists() && isShown(offer))
        offers.push_back(offer);
    std::ranges::stable_sort(offers, std::greater(), trade.sortKeys);
    if (const Value position = std::exchange(savedState, {}); position.isNumber())
      view->offers->refresh(std::move(offers), position);
    else
      view->offers->replace(std::move(offers));
    const Value endsAt = store.val["endTime"];
    view->lastTime->set(endsAt.isAbsent() ? "" : trans("end_time") + convertSecondToMonth(endsAt));
  }

  double priceOf(const GameItem& offer) const { return offer.row[trade.priceField].num(); }

  Task<> exchange(GameItem offer) {
    const double price = priceOf(offer);
    if (price > trade.piece(offer).ownedCount()) {
      showToast(trade.tooFewText);
      co_return;
    }
    if (co_await askToConfirm(trade.title, trade.question(offer, price)))
      buy(trade.exchangeRequest(offer.id));
  }

  virtual bool isShown(const GameItem&) const { return true; }
  virtual void showPieces() = 0;
};

// ---- Cards ----

const Trade cards{.listRequest = [] { return getPieceStoreList().asQuery(); },
                  .exchangeRequest = [](const Value& cid) { return cardIncorporateSpecial(cid); },
                  .itemKind = "card",
                  .priceField = "generalPiece",
                  .sortKeys = [](const GameItem& card) -> std::vector<double> {
                    return {1.0 * card.getQuality(), card.row["generalPiece"].num()};
                  },
                  .piece = [](const GameItem&) { return GameItem::owned("cardPiece", generalPiece); },
                  .question =
                      [](const GameItem& card, double price) {
                        return trans("player_exchange_content", price, cardNameWithQuality(card));
                      },
                  .title = "player_exchange_title",
                  .tooFewText = "piece_not_enough"};

struct PlayerPieceStoreCtrl : PieceStoreCtrl {
  PlayerPieceStoreCtrl() : PieceStoreCtrl(cards) {}
  void showPieces() override {
    view->num->set("x" + Value(PlayerPiecesMapModel.getNum(generalPiece)).text());
  }
};

// ---- Stickers ----

GameItem pieceFor(const GameItem& sticker) { return GameItem::owned("pasterPiece", sticker.row["type"]); }

const Trade stickers{.listRequest = [] { return getPasterPieceStore().asQuery(); },
                     .exchangeRequest = [](const Value& ptcid) { return pasterIncorporate(ptcid); },
                     .itemKind = "paster",
                     .priceField = "combinePieces",
                     .sortKeys = [](const GameItem& sticker) -> std::vector<double> {
                       return {sticker.row["type"].num(), 1.0 * sticker.getQuality()};
                     },
                     .piece = pieceFor,
                     .question =
                         [](const GameItem& sticker, double price) {
                           return trans("paster_exchange_content", price, pieceFor(sticker).getName(),
                                        sticker.getName());
                         },
                     .title = "paster_exchange_title",
                     .tooFewText = "paster_piece_not_enough"};

struct PasterPieceStoreCtrl : PieceStoreCtrl {
  PasterPieceStoreCtrl() : PieceStoreCtrl(stickers) {}

  bool isTypeShown(int type) const {
    const Value wantedType = StickerPieceStore.read(args);
    return wantedType.isAbsent() || wantedType.num() == type;
  }
  bool isShown(const GameItem& sticker) const override { return isTypeShown(sticker.row["type"].toint()); }
  void showPieces() override {
    std::string counts;
    for (const int type : {PasterMainType::Week, PasterMainType::Month})
      if (isTypeShown(type)) {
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
