#include "features/cardList/Pieces.h"

#include <algorithm>
#include <tuple>

#include "core/Format.h"
#include "core/Lang.h"
#include "game/AssetFinder.h"
#include "game/Screens.h"
#include "game/account/Stock.h"
#include "game/card/CardFace.h"
#include "game/pay/Purchase.h"
#include "game/requests/Cards.h"
#include "host/Words.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Popups.h"
#include "tessel/dialog/DialogView.h"

namespace club::cardList {
namespace {

constexpr const char* stickerKinds[] = {"paster_piece_simple_week", "paster_piece_simple_month",
                                        "paster_piece_simple_honor"};

bool isOfStickers(const Good& piece) { return piece.kind == "pasterPiece"; }

std::string kindOf(const Good& piece) {
  if (piece.isUniversalPiece()) return trans("piece");
  const int type = piece.id.toint();
  return isOfStickers(piece) && type >= 1 && type <= 3 ? trans(stickerKinds[type - 1]) : "";
}

// Those of stickers come first, the highest type before the others; then cards by their quality.
std::vector<Good> allPieces() {
  std::vector<Good> pieces;
  for (const auto& [type, record] : PasterPiecesMapModel.getMap().entries())
    pieces.push_back(Good::owned("pasterPiece", type));
  for (const auto& [cid, record] : PlayerPiecesMapModel.getMap().entries())
    pieces.push_back(Good::owned("cardPiece", cid));
  std::erase_if(pieces, [](const Good& piece) { return piece.count <= 0; });
  std::ranges::stable_sort(pieces, std::greater(), [](const Good& piece) {
    return isOfStickers(piece) ? std::tuple(true, piece.id.num(), 0.0)
                               : std::tuple(false, 1.0 * piece.getQuality(), piece.count);
  });
  return pieces;
}

// Some are exchanged in the mall; a card is made from its own at once.
void use(const Good& piece) {
  if (isOfStickers(piece)) return go(Shop, "item", "pasterPiece", piece.id);
  if (piece.isUniversalPiece()) return go(Shop, "item", "playerPiece");
  if (piece.getOwnedNum() < piece.row["cardPiece"].num()) {
    showToast("piece_not_enough");
    return;
  }
  buy(req::cardIncorporate(piece.id));
}

// ---- One piece, from wherever it shows ----

struct PlayerPieceDetailView : DialogView {
  Ui<BackButton> btnClose{this, "btnClose"};
  Ui<GoodBox> cardPiece{this, "cardPiece"};
  Ui<Text> title{this, "title"}, name{this, "name"}, ownNum{this, "ownNum"}, content{this, "content"};
};

struct PlayerPieceDetailCtrl : CtrlOf<PlayerPieceDetailView> {
  void refresh() override {
    const Good piece = Good::from(PieceDetail.read(args));
    view->cardPiece->initView(piece, {.count = false, .detail = false});
    view->title->set(trans(isOfStickers(piece) ? "paster_piece_title" : "player_piece"));
    view->name->set(piece.getName());
    view->ownNum->set(trans("itemDetail_number", piece.getOwnedNum()));
    view->content->set(isOfStickers(piece) ? trans("collect_player_paster_piece") : purposeOf(piece));
  }
};

REGISTER_VIEW(PieceRow, "", "Assets/MorvaneRes/Game/UI/Scene/PlayerPiece/PlayerPiece.prefab");
SCREEN(PieceDetail, PlayerPieceDetailCtrl,
       "Assets/MorvaneRes/Game/UI/Scene/PlayerPiece/PlayerPieceDetail.prefab");

}  // namespace

std::string titleOf(const Good& card) {
  return getQualitySign(qualityTag(card.getQuality(), card.row["qualitySpecial"].num() == 1)) +
         trans("itemList_quality") + card.getName();
}

std::string purposeOf(const Good& piece) {
  if (isOfStickers(piece)) return trans("paster_piece_instruction" + piece.id.text());
  if (piece.isUniversalPiece()) return trans("universal_piece_instruction");
  return trans("collect_player_piece", piece.row["cardPiece"], titleOf(piece));
}

void PieceRow::initView(const Good& piece) {
  box->initView(piece, {.count = false, .detail = false});
  name->set(piece.getName());
  num->set("x" + formatNumWithUnit(piece.count));
  typeName->set(kindOf(piece));
}

PiecePanel::PiecePanel() {
  pieces_->changed = [this](const Good& piece) { showInfo(piece); };
  pieces_->idOf = [](const Good& piece) { return piece.id; };
  btnUse_->onClick([this] { use(pieces_->chosen()); });
  for (const RecordStock* stock : {&PlayerPiecesMapModel, &PasterPiecesMapModel})
    always_.on(stock->touched, [this] {
      if (live()) refresh(Pick::Same);
    });
}

void PiecePanel::refresh(Pick pick) { pieces_->refresh(allPieces(), pick); }

void PiecePanel::showInfo(const Good& piece) {
  info_->show(!piece.kind.empty());
  if (piece.kind.empty()) return;
  box_->initView(piece, {.count = false, .detail = false});
  name_->set(piece.getName());
  num_->set(trans("has_piece_num", "x" + formatNumWithUnit(piece.count)));
  content_->set(purposeOf(piece));
  contentText_->set(trans(isOfStickers(piece) || piece.isUniversalPiece() ? "use" : "composite"));
}

WORDS({"PlayerPieceDetail", "his fragments"});

SIGNS({"selectBorder", "(chosen)"});

}  // namespace club::cardList
