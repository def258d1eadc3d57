// Opens gift boxes and sends red packets, which are gifts for guild members.
#include <algorithm>

#include "core/Tables.h"
#include "features/guild/Guild.h"
#include "game/Screens.h"
#include "game/account/PlayerCardsMapModel.h"
#include "game/account/Stock.h"
#include "game/account/Unlock.h"
#include "game/items/RewardRow.h"
#include "game/items/ShowReward.h"
#include "game/pay/Cost.h"
#include "game/requests/Shared.h"
#include "host/Controls.h"
#include "host/Labels.h"
#include "host/TerminalOnlyText.h"
#include "rules/TableConstants.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Popups.h"
#include "tessel/Request.h"
#include "tessel/control/ListView.h"
#include "tessel/dialog/DialogView.h"

namespace club::bag {
namespace {

constexpr Endpoint useItem{"store/useItem", "id", "num", optional("selectID")};
constexpr Endpoint multiUseItem{"store/multiUseItem", "id"};

constexpr size_t visibleBoxCount = 4;

constexpr Dialog<void(Value item)> OptionReward{"ui/controllers/itemList/OptionRewardCtrl"};
constexpr Dialog<void(Value item)> RedPacketDesc{"ui/controllers/itemList/RedPacketDescCtrl"};

Value costOf(const Reply& reply) { return {{"item", reply.val["item"]}}; }
COSTS({useItem.path, costOf}, {multiUseItem.path, costOf});

// ---- The box ----

struct GiftBoxDetailView : DialogView {
  Ui<BackButton> closeBtn{this, "closeBtn"};
  Ui<Text> nameTxt{this, "nameTxt"}, descTxt{this, "descTxt"}, getDescTxt{this, "getDescTxt"};
  Ui<ItemBox> box{this, "box"};
  Ui<Text> contentTip{this, "contentTip"};
  Ui<Node> contentRect{this, "contentRect"}, nextImg{this, "nextImg"};
  Ui<Node> btnArea{this, "btnArea"};
  Ui<VmButton> useBtn{btnArea, "useBtn"}, multiUseBtn{btnArea, "multiUseBtn"};
  Ui<TerminalOnlyText> unlockHint{useBtn, "unlockHint"};
};

struct GiftBoxDetailCtrl : CtrlOf<GiftBoxDetailView> {
  GameItem item;

  void init() override {
    view->useBtn->onClick([this] { use(); });
    view->multiUseBtn->onClick([this] { run(openAll()); });
  }

  void refresh() override {
    const auto [record, hidesButtons] = GiftBox.read(args);
    item = GameItem::fromArgument(record);
    view->nameTxt->set(item.getName());
    view->descTxt->set(item.getDesc());
    view->getDescTxt->set(item.row["access"]);
    view->btnArea->show(!hidesButtons);
    view->multiUseBtn->show(!isRedPacket() && !hasOptions());
    if (isRedPacket()) view->unlockHint->set(unlockHint(tables()["LevelLimit"]["guild"]["playerLevel"]));
    showBox();
    view->contentTip->set(item.getContentTip());
    size_t boxCount = 0;
    view->contentRect->clearChildren();
    for (const Value& option : item.getItemContent())
      boxCount += appendRewards(*view->contentRect, option["contents"]);
    view->nextImg->show(boxCount > visibleBoxCount);
  }

  bool isRedPacket() const { return item.kind == "redPacket"; }
  bool hasOptions() const { return item.row["newItem"].num() == ProbabilityType::Options; }

  void showBox() {
    item.count = item.ownedCount();
    view->box->initView(item, {.isNamedBeside = true, .opensDetails = false});
  }

  void use() {
    if (isRedPacket()) {
      run(writeMessage());
    } else if (hasOptions()) {
      view->close();
      go(OptionReward(item));
    } else {
      run(openOne());
    }
  }

  Task<> writeMessage() {
    if (!guild::ownGuild().exists()) {
      if (!requireUnlocked("guild")) co_return;
      // A guild may have accepted the player since the last request.
      const Reply index = co_await req::guildIndex();
      if (!index.success) co_return;
    }
    if (!guild::ownGuild().exists()) {
      showToast("redPacket_noGuild");
      co_return;
    }
    view->close();
    go(RedPacketDesc(item));
  }

  Task<> openOne() {
    const Reply reply = co_await useItem(item.id, 1);
    if (!reply.success) co_return;
    showReward(reply.val["contents"]);
    showBox();
    if (item.count == 0) view->close();
  }

  Task<> openAll() {
    view->close();
    const Reply reply = co_await multiUseItem(item.id);
    if (reply.success) showReward(reply.val["contents"]);
  }
};

SCREEN(GiftBox, GiftBoxDetailCtrl, "Assets/MorvaneRes/Game/UI/Scene/ItemList/GiftBoxDetail.prefab");

// ---- Selecting a reward ----

struct OptionRewardItem : View {
  Ui<Node> itemArea{this, "itemArea"};
  Ui<TerminalLabel> owned{this, "(owned)"};
  Ui<VmButton> selectBtn{this, "selectBtn"};
};

struct OptionRewardView : DialogView {
  Ui<ListView<OptionRewardItem>> options{this, "scroll", ListLayout{.cell = {600, 160}}};
};

struct OptionRewardCtrl : CtrlOf<OptionRewardView> {
  void init() override {
    view->options->fill = [this](OptionRewardItem& row, const Value& option) {
      showRewards(*row.itemArea, option["contents"], {.box = {.showsName = true}});
      row.owned->show(std::ranges::any_of(rewardsIn(option["contents"], {}), [](const GameItem& item) {
        return item.kind == "card" && PlayerCardsMapModel().ownsCard(item.id);
      }));
      row.selectBtn->onClick([this, option] { run(choose(option["contentId"])); });
    };
  }
  void refresh() override {
    view->options->refresh(GameItem::fromArgument(OptionReward.read(args)).getItemContent());
  }

  Task<> choose(Value option) {
    const Reply reply = co_await useItem(GameItem::fromArgument(OptionReward.read(args)).id, 1, option);
    if (!reply.success) co_return;
    view->close();
    showReward(reply.val["contents"]);
  }
};

SCREEN(OptionReward, OptionRewardCtrl, "Assets/MorvaneRes/Game/UI/Scene/ItemList/OptionReward.prefab");
REGISTER_VIEW(OptionRewardItem, "", "Assets/MorvaneRes/Game/UI/Scene/ItemList/OptionRewardItem.prefab");

// ---- A red packet's message ----

struct RedPacketDescView : DialogView {
  Ui<BackButton> closeBtn{this, "closeBtn"};
  Ui<InputField> inputField{this, "inputField"};
  Ui<VmButton> confirmBtn{this, "confirmBtn"};
};

struct RedPacketDescCtrl : CtrlOf<RedPacketDescView> {
  void init() override {
    view->confirmBtn->onClick([this] {
      view->close();
      run(sendPacket(view->inputField->text()));
    });
  }

  Task<> sendPacket(std::string message) {
    const Value id = GameItem::fromArgument(RedPacketDesc.read(args)).id;
    const Reply reply = co_await req::sendRedEnvelope(id, "itemRedPacket", message);
    const bool isRefused = reply.val.has("ok") && !reply.val["ok"].isTruthy();
    if (!reply.success || isRefused) co_return;
    RedPacketMapModel.setNum(id, RedPacketMapModel.getNum(id) - 1);
    showToast("guild_sendPacket");
  }
};

SCREEN(RedPacketDesc, RedPacketDescCtrl, "Assets/MorvaneRes/Game/UI/Scene/ItemList/RedPacketDesc.prefab");

ICON_LABELS({"GiftBoxDetail/nextImg", ""});

LABELS({"GiftBoxDetail", "gift box"}, {"GiftBoxDetail/useBtn", "use"},
       {"GiftBoxDetail/contentRect", "contents"}, {"RedPacketDesc", "red packet"},
       {"multiUseBtn", "open all"}, {"OptionReward", "select your reward"}, {"getDescTxt", "source: #"},
       {"OptionReward/selectBtn", ""}, {"OptionReward/btnClick", hiddenLabel},
       {"RedPacketDesc/inputField", "message"});
ROLES({"OptionReward/selectBtn", irreversibleRole}, {"GiftBoxDetail/useBtn", irreversibleRole},
      {"multiUseBtn", irreversibleRole}, {"RedPacketDesc/confirmBtn", irreversibleRole});

}  // namespace
}  // namespace club::bag
