// Sells buffs for one round of a guild war.
#include <algorithm>

#include "core/Lang.h"
#include "features/guildWar/GuildWar.h"
#include "host/Labels.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Popups.h"
#include "tessel/ReplyListeners.h"
#include "tessel/control/ListView.h"
#include "tessel/dialog/DialogView.h"

namespace club::guildWar {
namespace {

const std::string pictures = "Assets/MorvaneRes/Game/UI/Scene/Guild/Image/GuildWar/";

LISTEN_TO_REPLIES([](ReplyListeners& on) {
  on.reply[buyBuff.path].push_back([](const Reply& reply) {
    if (reply.val.has("cumulativeDay")) guild::ownGuild().setBuffBudget(reply.val["cumulativeDay"].num());
  });
});

std::vector<Buff> allBuffs() {
  std::vector<Buff> all;
  for (const auto& [id, row] : tables()["GuildWarBuff"].entries()) all.push_back({id, row});
  std::ranges::stable_sort(all, {}, [](const Buff& buff) { return buff.row["order"].num(); });
  return all;
}

struct BuffRow : View {
  Ui<Image> picture{this, "picture"}, background{this, "background"};
  Ui<Text> title{this, "title"}, effect{this, "effect"}, price{this, "price"};
  Ui<VmButton> btnBuy{this, "btnBuy"};
  Ui<Node> disabled{this, "disabled"};
  Ui<Animator> bought{this, "bought", Clips{{"GuildBuffStoreItemBoughtAnimation", 0.5}}};

  void initView(const Buff& buff) {
    picture->sprite = pictures + buff.row["effect"].text() + ".png";
    background->sprite = pictures + (buff.isForAttack() ? "AttackItemBg.png" : "DefenceItemBg.png");
    title->set(trans(buff.isForAttack() ? "guild_war_buff_atk" : "guild_war_buff_def"));
    effect->set(trans(buff.isForAttack() ? "guild_war_attack" : "guild_war_defense", buff.row["effect"]));
  }
  void showState(bool isBought, bool canBuy) {
    bought->show(isBought);
    btnBuy->show(!isBought && canBuy);
    disabled->show(!isBought && !canBuy);
  }
};

struct BuffStoreView : DialogView {
  Ui<BackButton> btnClose{this, "btnClose"};
  Ui<Text> title{this, "title"}, contribution{this, "contribution"};
  Ui<ListView<BuffRow, Buff>> buffs{this, "buffs", ListLayout{.view = {720, 480}, .cell = {720, 110}}};
};

struct BuffStoreCtrl : CtrlOf<BuffStoreView> {
  WarStatus war;
  bool isAttacking = false;
  Value boughtBuffs;  // ids of the buffs for this round: {atkBuff, defBuff}

  BuffStoreCtrl() { dialogStatus.closesOnOutsideTouch = false; }

  Task<> requestData() override {
    std::tie(war, isAttacking) = BuffStore.read(args);
    const Reply reply = co_await buffInfo(war.round());
    boughtBuffs = reply.val["list"].isRecord() ? reply.val["list"] : Value::record();
  }

  void init() override {
    view->buffs->fill = [this](BuffRow& row, const Buff& buff, size_t index) {
      row.price->set(trans("guild_buff_store_consume", buff.row["price" + war.level().text()]));
      row.showState(buff.id == boughtBuffs[buff.key()], guild::ownGuild().isLeaderOrViceLeader());
      row.btnBuy->onClick([this, buff, index] { run(buy(buff, index)); });
    };
  }
  void refresh() override {
    view->title->set(trans("guildwar_store_title", war.period(), war.round()));
    view->contribution->set(trans("guild_contribute", guild::ownGuild().buffBudget()));
    view->buffs->refresh(allBuffs());
  }

  Task<> buy(Buff buff, size_t index) {
    if (buff.isForAttack() != isAttacking) {
      showToast(isAttacking ? "guild_buff_store" : "guild_buff_store_1");
      co_return;
    }
    if (!(co_await buyBuff(war.round(), buff.id)).success) co_return;
    boughtBuffs.set(buff.key(), buff.id);
    sendSafely(BuffBought, war.round(), buff.id);
    view->contribution->set(trans("guild_contribute", guild::ownGuild().buffBudget()));
    if (const auto row = view->buffs->getItem(index)) {
      row->showState(true, true);
      row->bought->play("GuildBuffStoreItemBoughtAnimation");
    }
  }
};
SCREEN(BuffStore, BuffStoreCtrl, "Assets/MorvaneRes/Game/UI/Scene/Guild/Prefab/GuildBuffStore.prefab");

LABELS({"GuildBuffStore", "buffs"}, {"GuildBuffStore/buffs", ""});

// The buffs use up the contribution of all members.
ROLES({"GuildBuffStore/btnBuy", irreversibleRole});

ICON_LABELS({"GuildBuffStore/disabled", "(only the President and Vice Presidents can buy buffs)"},
            {"GuildBuffStore/bought", "(yours)"});

}  // namespace
}  // namespace club::guildWar
