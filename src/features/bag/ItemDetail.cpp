// Details of an item or a piece of equipment
#include "core/Lang.h"
#include "core/Tables.h"
#include "features/story/DropSource.h"
#include "game/Screens.h"
#include "game/account/Stock.h"
#include "game/card/CardCare.h"
#include "game/card/CardFace.h"
#include "game/items/RewardRow.h"
#include "game/requests/Shared.h"
#include "game/team/PlayerTeamsModel.h"
#include "host/Labels.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Sounds.h"
#include "tessel/control/refill.h"
#include "tessel/dialog/DialogView.h"

namespace club::bag {
namespace {

constexpr size_t visibleBoxCount = 5;

struct StarterCell : View {
  Ui<PlayersCardItem> card{this, "card"};
  Ui<Text> playerName{this, "playerName"};

  void initView(const CardModel& starter) {
    card->initView(starter);
    card->showName(false);
    playerName->set(starter.getName());
  }
};

struct ItemDetailView : DialogView {
  Ui<Text> name{this, "name"};
  Ui<ItemBox> box{this, "box"};
  Ui<Text> desc{this, "desc"}, count{this, "count"};
  Ui<BackButton> btnClose{this, "btnClose"};

  Ui<Node> sourceArea{this, "sourceArea"};
  Ui<Node> commonSource{sourceArea, "commonSource"};
  Ui<Text> itemObtainWay{sourceArea, "itemObtainWay"};

  Ui<Node> pieceCompositeInfoArea{this, "pieceCompositeInfoArea"};
  Ui<Text> pieceNumber{pieceCompositeInfoArea, "pieceNumber"};
  Ui<VmButton> btnPieceComposite{pieceCompositeInfoArea, "btnPieceComposite"};
  Ui<Node> normalLabel{btnPieceComposite, "normalLabel"}, disabledLabel{btnPieceComposite, "disabledLabel"};

  Ui<Node> giftboxContent{this, "giftboxContent"};
  Ui<Text> contentTip{giftboxContent, "contentTip"};
  Ui<Node> giftboxContentRect{giftboxContent, "giftboxContentRect"}, arrow{giftboxContent, "arrow"};

  Ui<Node> playerBoard{this, "playerBoard"};
  Ui<Node> starters{playerBoard, "starters"};
};

struct ItemDetailCtrl : CtrlOf<ItemDetailView> {
  GameItem item;
  bool isInBag = false;

  void init() override {
    view->btnPieceComposite->onClick([this] { run(compose()); });
  }

  void refresh() override {
    const auto [record, fromBag] = ItemDetail.read(args);
    item = GameItem::fromArgument(record);
    isInBag = fromBag;
    const std::string name = item.getName(), desc = item.getDesc();
    view->box->initView(item, {.isNamedBeside = true, .showsCount = false, .opensDetails = false});
    // The texts are empty if the item is newer than this client's tables
    view->name->set(name.empty() ? trans("retry_login") : name);
    view->desc->set(desc.empty() ? trans("retry_login_desc") : desc);
    view->sourceArea->show(isInBag);
    if (isInBag) showSources();
    showCounts();
    showContent();
    showStarters();
  }

  void onEnterScene() override {
    watch(ItemsMapModel, "item");
    watch(EquipsMapModel, "eqs");
    watch(EquipPieceMapModel, "equipPiece");
  }

  // ---- Display ----

  bool isEquipment() const { return item.kind == "eqs" || item.kind == "equipPiece"; }
  double requiredPieces() const { return item.row["pieceNum"].num(); }

  void showSources() {
    view->commonSource->show(isEquipment());
    view->itemObtainWay->show(!isEquipment());
    view->itemObtainWay->set(item.row["access"]);
    if (!isEquipment()) return;
    refill<story::DropSource>(*view->commonSource, tables()["EquipFromQuest"][item.id.text()],
                              [](story::DropSource& row, const Value& drop) {
                                row.initView(drop["questID"].text(), {.opensStage = true});
                              });
  }

  void showCounts() {
    const double ownedCount = item.ownedCount(), pieceCount = EquipPieceMapModel.getNum(item.id);
    if (isInBag)
      view->count->setCount(ownedCount);
    else
      view->count->set(trans("itemDetail_number", ownedCount));
    const bool isWhole = item.kind == "eqs" && requiredPieces() == 1;
    view->pieceCompositeInfoArea->show(isInBag && isEquipment() && !isWhole);
    view->pieceNumber->set(Value(pieceCount).text() + "/" + Value(requiredPieces()).text());
    const bool hasEnough = pieceCount >= requiredPieces();
    view->btnPieceComposite->acceptTouches(hasEnough);
    view->normalLabel->show(hasEnough);
    view->disabledLabel->show(!hasEnough);
  }

  void showContent() {
    const Value content = Value::list();
    if (!isInBag && item.kind == "item")
      for (const Value& option : item.getItemContent()) content.push(option["contents"]);
    view->giftboxContent->show(content.size() > 0);
    view->contentTip->set(item.getContentTip());
    view->giftboxContentRect->clearChildren();
    size_t boxCount = 0;
    for (const Value& contents : content.items())
      boxCount += appendRewards(*view->giftboxContentRect, contents);
    view->arrow->show(boxCount > visibleBoxCount);
  }

  void showStarters() {
    std::vector<CardModel> starters;
    if (!isInBag && isEquipment())
      for (const auto& [position, pcid] : PlayerTeamsModel().getCurrentTeam()["init"].entries())
        if (const CardModel card = CardModel::owned(pcid); card.exists() && needsEquipment(card, item.id))
          starters.push_back(card);
    view->playerBoard->show(!starters.empty());
    refill<StarterCell>(*view->starters, starters,
                        [](StarterCell& cell, const CardModel& card) { cell.initView(card); });
  }

  // ---- Updates ----

  void watch(const CountStock& stock, std::string_view kind) {
    whileShown.on(stock.changed, [this, kind](const Value& id, double newCount) {
      if (id.text() != item.id.text()) return;
      if (kind == item.kind && newCount == 0)
        view->close();
      else if (kind == item.kind || isEquipment())
        showCounts();
    });
  }

  Task<> compose() {
    UISoundManager::play("Player/encourageSound", 1);
    const Reply reply = co_await req::equipIncorporate(item.id);
    if (reply.success) UISoundManager::play("Card/synthesis");
  }
};

REGISTER_VIEW(StarterCell, "", "Assets/MorvaneRes/Game/UI/Scene/ItemList/ItemDetailPlayer.prefab");
SCREEN(ItemDetail, ItemDetailCtrl, "Assets/MorvaneRes/Game/UI/Scene/ItemList/ItemDetail.prefab");

LABELS({"ItemDetail/giftboxContent", "contents"}, {"giftboxContentRect", ""}, {"pieceCompositeInfoArea", ""},
       {"btnPieceComposite", "combine"}, {"ItemDetail/pieceNumber", "fragments"}, {"itemObtainWay", ""},
       {"ItemDetail/sourceArea", "where to get it"}, {"ItemDetail/playerBoard", "starters who need it"});

ICON_LABELS({"normalLabel", ""}, {"disabledLabel", "(not enough)"}, {"giftboxContent/arrow", ""});

ROLES({"btnPieceComposite", irreversibleRole});

}  // namespace
}  // namespace club::bag
