// Founds a guild: the player enters a name, selects a logo and pays.
#include "core/Lang.h"
#include "features/guild/Pages.h"
#include "game/AssetFinder.h"
#include "game/pay/Price.h"
#include "game/pay/Purchase.h"
#include "game/pay/RequireBalance.h"
#include "game/reports/CustomEvent.h"
#include "host/Controls.h"
#include "host/Labels.h"
#include "rules/GameRules.h"
#include "rules/Prices.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Popups.h"
#include "tessel/dialog/DialogView.h"

namespace club::guild {
namespace {

constexpr int firstLogo = 1;

struct FoundingView : DialogView {
  Ui<BackButton> btnClose{this, "btnClose"};
  Ui<VmButton> btnLogo{this, "btnLogo"};
  Ui<Image> logo{btnLogo, "logo"};
  Ui<InputField> nameInput{this, "nameInput", InputField::Plain, maxClubNameLength};
  Ui<VmButton> btnCreate{this, "btnCreate"};
  Ui<AskedPrice> cost{btnCreate, "cost"};
};

struct FoundingCtrl : CtrlOf<FoundingView> {
  int logoId = firstLogo;

  void init() override {
    view->btnLogo->onClick([this] { run(chooseLogo()); });
    view->btnCreate->onClick([this] { run(found(view->nameInput->text(), logoId)); });
  }
  void refresh() override {
    showLogo();
    view->cost->set(Prices::guildNamePrice);
  }

  void showLogo() { view->logo->sprite = getGuildLogo(logoId); }
  Task<> chooseLogo() {
    if (const int chosen = co_await ask(LogoChoice, logoId)) logoId = chosen;
    showLogo();
  }

  Task<> found(std::string name, int logo) {
    if (name.empty()) {
      showToast("guild_createTip2");
      co_return;
    }
    if (!co_await askToConfirm("guild_createTitle", trans("guild_createTip1", Prices::guildNamePrice)) ||
        !co_await requireBalance(Prices::guildNamePrice))
      co_return;
    const Reply reply = co_await buy(createGuild(name, logo));
    if (reply.success) go(GuildHome);
  }
};
SCREEN(FoundGuild, FoundingCtrl, "Assets/MorvaneRes/Game/UI/Scene/Guild/Prefab/GuildCreate.prefab");

REPORTS({createGuild.path,
         [](const Reply& reply) { reportDiamondCost(reply.val["cost"], "3", {"guild", "create", {}}); }});

LABELS({"GuildCreate", "create an association"}, {"GuildCreate/btnCreate", "create an association"});

}  // namespace
}  // namespace club::guild
