// The guild's daily sign-in, which unlocks red packets for the guild's chat
#include "core/Format.h"
#include "core/Lang.h"
#include "core/Tables.h"
#include "features/guild/Guild.h"
#include "features/guild/Pages.h"
#include "game/bars/InfoBar.h"
#include "game/items/RewardRow.h"
#include "game/pay/Price.h"
#include "game/pay/Purchase.h"
#include "game/pay/RequireBalance.h"
#include "game/reports/CustomEvent.h"
#include "game/requests/Shared.h"
#include "host/Graphics.h"
#include "host/Labels.h"
#include "host/TerminalOnlyText.h"
#include "libs/Order.h"
#include "libs/Text.h"
#include "rules/GameRules.h"
#include "rules/Prices.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Popups.h"
#include "tessel/control/addPart.h"

namespace club::guild {
namespace {

constexpr int moneyPayment = 1, diamondPayment = 2;

std::string rewardOf(size_t payment, const Value& info) {
  std::vector<std::string> all;
  if (const Value contribution = nthElement(info["contributions"], payment); !contribution.isAbsent())
    all.push_back(trans("guild_contributionReward", contribution));
  for (const GameItem& item : rewardsIn(nthElement(info["rewards"], payment), {}))
    all.push_back(item.getName() + " x" + Value(item.count).text());
  return join(all, ", ");
}

struct PacketSlot : VmButton {
  Ui<Text> diamond{this, "diamond"}, content{this, "content"}, requiredSignIns{this, "signNumber"};
  Ui<Node> reached{this, "reached"}, ready{this, "ready"}, sent{this, "sent"};

  void initView(const Value& row, bool isReached, bool isSent) {
    diamond->set(row["diamond"]);
    content->set(trans("guild_redPacket", row["getNumber"]));
    requiredSignIns->set(row["signNumber"]);
    reached->show(isReached);
    ready->show(isReached && !isSent);
    sent->show(isSent);
    acceptTouches(isReached);
  }
};

struct SignInView : View {
  Ui<InfoBar> infoBar{this, "infoBar"};
  Ui<VmButton> btnLog{this, "btnLog"}, btnMoney{this, "btnMoneySign"}, btnDiamond{this, "btnDiamondSign"};
  Ui<Price> priceInMoney{btnMoney, "price", "m"}, priceInDiamonds{btnDiamond, "price"};
  Ui<TerminalOnlyText> moneyReward{btnMoney, "brings"}, diamondReward{btnDiamond, "brings"};
  Ui<Text> signInCount{this, "signNum"}, members{this, "memberNum"};
  Ui<Node> moneyPaidMark{this, "moneySigned"}, diamondsPaidMark{this, "diamondSigned"};
  Ui<Node> packetArea{this, "packets"};
  const Parts<PacketSlot> slots = addParts<PacketSlot>(*packetArea, "packet", redPacketCount);

  SignInView() {
    priceInMoney->set(formatIntWithUnits(Prices::guildSignInPriceInMoney));
    priceInDiamonds->set(Prices::guildSignInPriceInDiamonds);
  }
  void initView(const Value& info) {
    const int payment = info["selfSign"].toint();
    packetArea->show();
    signInCount->set(info["guildSign"].num());
    members->set("/" + std::to_string(ownGuild().memberCount()));
    moneyPaidMark->show(payment == moneyPayment);
    diamondsPaidMark->show(payment == diamondPayment);
    btnMoney->show(payment == 0);
    btnDiamond->show(payment == 0);
    moneyReward->set(rewardOf(moneyPayment, info));
    diamondReward->set(rewardOf(diamondPayment, info));
    for (size_t i = 0; i < slots.size(); ++i) {
      const Value row = tables().row("GuildRedEnvelope", i + 1);
      slots[i]->initView(row, row["signNumber"].num() <= info["progress"].num(),
                         info["redEnvelope"][i]["send"].isTruthy());
    }
  }
};

struct SignInCtrl : CtrlOf<SignInView> {
  Value info;

  void init() override {
    view->btnMoney->hide();
    view->btnDiamond->hide();
    view->moneyPaidMark->hide();
    view->diamondsPaidMark->hide();
    view->packetArea->hide();
    view->btnLog->onClick([] { go(GuildLog, "sign"); });
    view->btnMoney->onClick([this] { run(sign(moneyPayment)); });
    view->btnDiamond->onClick([this] { run(signWithDiamonds()); });
    for (size_t i = 0; i < view->slots.size(); ++i)
      view->slots[i]->onClick([this, i] { run(sendPacket(i)); });
  }
  void onEnterScene() override { whileShown.run(load()); }
  void onNewDay() override { whileShown.run(load()); }

  Task<> load() {
    const Reply reply = co_await guildSignInfo();
    if (!reply.success) co_return;
    info = reply.val;
    view->initView(info);
  }

  Task<> signWithDiamonds() {
    if (!co_await requireBalance(Prices::guildSignInPriceInDiamonds)) co_return;
    const std::string question = trans("guild_signWithDiamonds", Prices::guildSignInPriceInDiamonds);
    if (co_await confirmExpenseAgainIfRequired("tips", question)) co_await sign(diamondPayment);
  }

  Task<> sign(int payment) {
    const Reply reply = co_await buy(guildSign(payment));
    if (!reply.success) co_return;
    info.set("guildSign", reply.val["sign"]);
    info.set("progress", reply.val["progress"]);
    info.set("selfSign", payment);
    view->initView(info);
    co_await req::guildIndex().asQuery();  // updates the guild's contribution points
  }

  Task<> sendPacket(size_t index) {
    const Reply reply = co_await req::sendRedEnvelope(index + 1);
    if (!isDone(reply)) co_return;
    showToast("guild_sendPacket");
    info["redEnvelope"][index].set("send", true);
    view->initView(info);
  }
};
SCREEN(GuildSignIn, SignInCtrl, "Assets/MorvaneRes/Game/UI/Scene/Guild/Prefab/GuildSignIn.prefab");

REPORTS({guildSign.path,
         [](const Reply& reply) { reportDiamondCost(reply.val["cost"], "3", {"guild", "signIn", {}}); }});

LABELS({"GuildSignIn/memberNum", ""}, {"btnDiamondSign", "sign in"}, {"btnDiamondSign/brings", "(earns #)"},
       {"btnMoneySign", "sign in"}, {"btnMoneySign/brings", "(earns #)"}, {"GuildSignInCtrl", "sign in"},
       {"btnMoneySign/price", "(costs #)"}, {"btnDiamondSign/price", "(costs #)"},
       {"GuildSignIn/packets", "free packets: send one, then open it in the chat"}, {"signNum", "signed in"},
       {"signNumber", "after # sign-ins"}, {"packets/packet", "packet"},
       {"packets/diamond", "# diamonds to share"});

ROLES({"GuildSignIn/btnMoneySign", mainActionRole}, {"GuildSignIn/memberNum", suffixRole});

ICON_LABELS({"GuildSignIn/reached", "(reached)"}, {"GuildSignIn/ready", "(!)"},
            {"GuildSignIn/sent", "(sent to the chat)"}, {"moneySigned", "(done today)"},
            {"diamondSigned", "(done today)"});

}  // namespace
}  // namespace club::guild
