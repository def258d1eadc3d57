// The settings of the player's guild
#include "core/Lang.h"
#include "features/guild/Guild.h"
#include "features/guild/Pages.h"
#include "game/AssetFinder.h"
#include "game/pay/Purchase.h"
#include "game/pay/RequireBalance.h"
#include "game/reports/CustomEvent.h"
#include "host/Controls.h"
#include "host/Labels.h"
#include "rules/GameRules.h"
#include "rules/Prices.h"
#include "rules/TableConstants.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Popups.h"
#include "tessel/control/Stepper.h"
#include "tessel/dialog/DialogView.h"

namespace club::guild {
namespace {

constexpr Color greyed = rgb(100, 100, 100), white{1, 1, 1};

// Fields of the guild's record
constexpr const char *logo = "eid", *notice = "msg", *acceptance = "requestAcceptType",
                     *level = "minPlayerLvl", *invitation = "autoInviteNewPlayer";

// `onChange` receives 0 for left and 1 for right.
struct OptionSwitch : View {
  Ui<Text> text{this, "text"};
  Ui<VmButton> btnLeft{this, "btnLeft"}, btnRight{this, "btnRight"};
  Ui<Image> leftIcon{btnLeft, "icon"}, rightIcon{btnRight, "icon"};
  Callback<int> onChange;
  bool isRight = false;

  OptionSwitch() {
    btnLeft->onClickIf([this] { return isRight; }, [this] { onChange(0); });
    btnRight->onClickIf([this] { return !isRight; }, [this] { onChange(1); });
  }
  void initView(bool isOnTheRight, const char* leftKey, const char* rightKey) {
    isRight = isOnTheRight;
    leftIcon->color = isRight ? white : greyed;
    rightIcon->color = isRight ? greyed : white;
    text->set(trans(isRight ? rightKey : leftKey));
  }
};

struct SettingsView : DialogView {
  Ui<BackButton> btnClose{this, "btnClose"};
  Ui<InputField> nameInput{this, "nameInput", InputField::Plain, maxClubNameLength};
  Ui<VmButton> btnRename{this, "btnChangeName"};
  Ui<VmButton> btnLogo{this, "btnLogo"};
  Ui<Image> logoImage{btnLogo, "logo"};
  Ui<InputField> noticeInput{this, "noticeInput"};
  Ui<OptionSwitch> acceptanceRow{this, "acceptance"}, invitationRow{this, "invitation"};
  Ui<Stepper> levelRow{this, "level"};
  Ui<VmButton> btnSave{this, "btnSave"};

  void initView(const Value& settings) {
    logoImage->sprite = getGuildLogo(settings[logo]);
    levelRow->set(settings[level].toint());
    acceptanceRow->initView(settings[acceptance] == 1, "guild_reqAuto1", "guild_reqAuto2");
    invitationRow->initView(settings[invitation] != 0, "pd_guild_invite_new_player2",
                            "pd_guild_invite_new_player1");
  }
};

struct SettingsCtrl : CtrlOf<SettingsView> {
  Value settings;

  void init() override {
    view->btnRename->onClick([this] { run(rename(view->nameInput->text())); });
    view->btnLogo->onClick([this] { run(chooseLogo()); });
    view->noticeInput->onChange = [this](const std::string& text) { edit(notice, text); };
    view->acceptanceRow->onChange = [this](int option) { edit(acceptance, option); };
    view->invitationRow->onChange = [this](int option) { edit(invitation, option); };
    view->levelRow->setRange(1, maxPlayerLevel);
    view->levelRow->onChange = [this](int number) { edit(level, number); };
    view->btnSave->onClick([this] { run(save()); });
    const Value record = ownGuild().record;
    settings = Value::record();
    for (const char* field : {logo, notice, acceptance, level, invitation})
      settings.set(field, record[field]);
    view->nameInput->set(ownGuild().name());
    view->noticeInput->set(record[notice]);
  }
  void refresh() override { show(); }

  void edit(const char* field, const Value& value) {
    settings.set(field, value);
    show();
  }
  void show() {
    bool isChanged = false;
    for (const auto& [field, value] : settings.entries()) isChanged |= value != ownGuild().record[field];
    view->btnSave->acceptTouches(isChanged);
    view->initView(settings);
  }

  Task<> chooseLogo() {
    if (const int chosen = co_await ask(LogoChoice, settings[logo].toint())) edit(logo, chosen);
  }

  Task<> save() {
    const Reply reply =
        co_await buy(guildSetting(ownGuild().name(), settings[logo], settings[notice].text(),
                                  settings[acceptance], settings[level], settings[invitation]));
    if (!reply.success) co_return;
    showToast("guild_settingSuccess");
    view->close();
  }

  Task<> rename(std::string name) {
    const bool isCoolingDown = ownGuild().record["changeNameCoolDown"].isTruthy();
    if (isCoolingDown || ownGuild().name() == name) {
      showToast(isCoolingDown ? "guild_nameCoolDown" : "guild_nameNotChange");
      co_return;
    }
    if (!co_await askToConfirm("guild_changeNameTitle", trans("guild_changeName", Prices::guildNamePrice)) ||
        !co_await requireBalance(Prices::guildNamePrice))
      co_return;
    const Reply reply = co_await buy(guildChangeName(name));
    if (reply.success) showToast("guild_settingSuccess");
  }
};
SCREEN(GuildSettings, SettingsCtrl, "Assets/MorvaneRes/Game/UI/Scene/Guild/Prefab/GuildSetting.prefab");

REPORTS({guildChangeName.path,
         [](const Reply& reply) { reportDiamondCost(reply.val["cost"], "3", {"guild", "changeName", {}}); }},
        {guildSetting.path, [](const Reply& reply) {
           reportDiamondCost(reply.val["cost"], "3", {"guild", "guildSetting", {}});
         }});

LABELS({"acceptance/btnLeft", "by approval"}, {"acceptance/btnRight", "open to all"},
       {"btnChangeName", "change name"}, {"GuildSetting", "association settings"},
       {"GuildSetting/level", "minimum level"}, {"invitation/btnLeft", "invite nobody"},
       {"invitation/btnRight", "invite new players"}, {"noticeInput", "notice"}, {"acceptance", "joining"},
       {"invitation", "invitations"});

}  // namespace
}  // namespace club::guild
