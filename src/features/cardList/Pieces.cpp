#include "features/cardList/Pieces.h"

#include <algorithm>
#include <tuple>

#include "core/Format.h"
#include "core/Lang.h"
#include "game/AssetFinder.h"
#include "game/Screens.h"
#include "game/account/Stock.h"
#include "game/card/CardFace.h"
#include "game/card/CardPasterModel.h"
#include "game/pay/Purchase.h"
#include "host/Labels.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Popups.h"
#include "tessel/Request.h"
#include "tessel/dialog/DialogView.h"

namespace club::cardList {
namespace {

constexpr Endpoint cardIncorporate{"card/incorporate", "cid"};

bool isStickerPiece(const GameItem& piece) { return piece.kind == "pasterPiece"; }

std::vector<GameItem> allPieces() {
  std::vector<GameItem> pieces;
  for (const auto& [type, record] : PasterPiecesMapModel.getMap().entries())
    pieces.push_back(GameItem::owned("pasterPiece", type));
  for (const auto& [cid, record] : PlayerPiecesMapModel.getMap().entries())
    pieces.push_back(GameItem::owned("cardPiece", cid));
  std::erase_if(pieces, [](const GameItem& piece) { return piece.count <= 0; });
  std::ranges::stable_sort(pieces, std::greater(), [](const GameItem& piece) {
    return isStickerPiece(piece) ? std::tuple(true, piece.id.num(), 0.0)
                                 : std::tuple(false, 1.0 * piece.getQuality(), piece.count);
  });
  return pieces;
}

void use(const GameItem& piece) {
  if (isStickerPiece(piece)) return go(Shop, "item", "pasterPiece", piece.id);
  if (piece.isUniversalPiece()) return go(Shop, "item", "playerPiece");
  if (piece.ownedCount() < piece.row["cardPiece"].num()) {
    showToast("piece_not_enough");
    return;
  }
  buy(cardIncorporate(piece.id));
}

// ---- Details of a piece ----

struct PlayerPieceDetailView : DialogView {
  Ui<BackButton> btnClose{this, "btnClose"};
  Ui<ItemBox> cardPiece{this, "cardPiece"};
  Ui<Text> title{this, "title"}, name{this, "name"}, ownNum{this, "ownNum"}, content{this, "content"};
};

struct PlayerPieceDetailCtrl : CtrlOf<PlayerPieceDetailView> {
  void refresh() override {
    const GameItem piece = GameItem::fromArgument(PieceDetail.read(args));
    view->cardPiece->initView(piece, {.isNamedBeside = true, .showsCount = false, .opensDetails = false});
    view->title->set(trans(isStickerPiece(piece) ? "paster_piece_title" : "player_piece"));
    view->name->set(piece.getName());
    view->ownNum->set(trans("itemDetail_number", piece.ownedCount()));
    view->content->set(isStickerPiece(piece) ? trans("collect_player_paster_piece") : usageText(piece));
  }
};

REGISTER_VIEW(PieceRow, "", "Assets/MorvaneRes/Game/UI/Scene/PlayerPiece/PlayerPiece.prefab");
SCREEN(PieceDetail, PlayerPieceDetailCtrl,
       "Assets/MorvaneRes/Game/UI/Scene/PlayerPiece/PlayerPieceDetail.prefab");

}  // namespace

std::string cardNameWithQuality(const GameItem& card) {
  return getQualitySign(qualityTag(card.getQuality(), card.row["qualitySpecial"].num() == 1)) +
         trans("itemList_quality") + card.getName();
}

std::string typeNameOf(const GameItem& piece) {
  if (piece.isUniversalPiece()) return trans("piece");
  return isStickerPiece(piece) ? stickerTypeName(piece.id.toint()) : "";
}

std::string usageText(const GameItem& piece) {
  if (isStickerPiece(piece)) return trans("paster_piece_instruction" + piece.id.text());
  if (piece.isUniversalPiece()) return trans("universal_piece_instruction");
  return trans("collect_player_piece", piece.row["cardPiece"], cardNameWithQuality(piece));
}

void PieceRow::initView(const GameItem& piece) {
  box->initView(piece, {.isNamedBeside = true, .showsCount = false, .opensDetails = false});
  name->set(piece.getName());
  num->setCount(formatNumWithUnit(piece.count));
  typeName->set(typeNameOf(piece));
}

PiecePanel::PiecePanel() {
  pieces->onSelectionChange = [this](const GameItem& piece) { showInfo(piece); };
  pieces->idOf = [](const GameItem& piece) { return piece.id; };
  btnUse->onClick([this] { use(pieces->selectedItem()); });
  for (const RecordStock* stock : {&PlayerPiecesMapModel, &PasterPiecesMapModel})
    listeners_.on(stock->changed, [this] {
      if (isVisible()) refresh();
    });
}

void PiecePanel::refresh() { pieces->refresh(allPieces(), Pick::Same); }

void PiecePanel::showInfo(const GameItem& piece) {
  info->show(!piece.kind.empty());
  if (piece.kind.empty()) return;
  box->initView(piece, {.isNamedBeside = true, .showsCount = false, .opensDetails = false});
  name->set(piece.getName());
  num->set(trans("has_piece_num", "x" + formatNumWithUnit(piece.count)));
  content->set(usageText(piece));
  useText->set(trans(isStickerPiece(piece) || piece.isUniversalPiece() ? "use" : "composite"));
}

LABELS({"PlayerPieceDetail", "player fragments"}, {"pieces/typeName", hiddenLabel}, {"pieceInfo", "selected"},
       {"pieces/(fragment)", hiddenLabel}, {"pieceInfo/(fragment)", hiddenLabel},
       {"PlayerPieceDetail/(fragment)", hiddenLabel});

ICON_LABELS({"selectBorder", "(chosen)"});

}  // namespace club::cardList
