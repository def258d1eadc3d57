// The home screen of the player's guild
#include "core/Format.h"
#include "features/guild/Guild.h"
#include "features/guild/Members.h"
#include "features/guild/Pages.h"
#include "game/Screens.h"
#include "game/bars/InfoBar.h"
#include "game/bars/ScreenLinks.h"
#include "game/redDot/RedDot.h"
#include "game/requests/Shared.h"
#include "host/Labels.h"
#include "host/Tween.h"
#include "tessel/BaseCtrl.h"

namespace club::guild {
namespace {

const ScreenLinks officeLinks = {{"btnGuildSetting", GuildSettings}, {"btnRequest", Applications}};
const ScreenLinks talkLinks = {{"btnChat", Chat(chat::Guild)},
                               {"btnLog", GuildLog("all")},
                               {"btnRank", GuildRankings},
                               {"btnSign", GuildSignIn}};
const ScreenLinks playLinks = {
    {"btnChallenge", GuildChallenge}, {"btnWar", GuildWar}, {"btnQuit", LeaveGuild}};

constexpr double raisedPanelY = 400, panelMoveTime = 0.5;
constexpr double idleButtonScale = 1.3, activeButtonScale = 1;

struct GuildHomeView : View {
  Ui<InfoBar> infoBar{this, "infoBar"};
  Ui<Animator> logoAnimator{this, "logoAnimator", Clips{{"GuildHomeLogo", 0.5}}};
  Ui<Image> logo{logoAnimator, "logo"};
  Ui<Text> name{this, "name"}, serverName{this, "serverName"}, notice{this, "notice"},
      contribute{this, "contribute"}, member{this, "member"}, level{this, "level"},
      applyType{this, "applyType"}, power{this, "powerTxt"};
  LinkButtons officeButtons{this, officeLinks}, talkButtons{this, talkLinks}, playButtons{this, playLinks};
  Ui<RedDot> requestDot{&officeButtons["btnRequest"], "requestRedPoint", AnyWaiting{"guildRequest"}},
      chatDot{&talkButtons["btnChat"], "chatRedPoint", AnyWaiting{"msgGuild"}},
      signInDot{&talkButtons["btnSign"], "signInRedPoint", AnyWaiting{"guildSign"}},
      challengeDot{&playButtons["btnChallenge"], "challengeRedPoint", AnyWaiting{"guildChlg"}},
      warDot{&playButtons["btnWar"], "warRedPoint", AnyWaiting{"guildWar"}};
  Ui<Node> warEffect{&playButtons["btnWar"], "warEffect"}, warGlow{&playButtons["btnWar"], "warGlow"};
  Ui<Node> panel{this, "panel"};
  Ui<VmButton> btnArrow{panel, "btnArrow"}, btnSetting{panel, "btnSetting"};
  Ui<MemberList> members{panel, "memberScrollerView"};

  void initView(const OwnGuild& guild);
  void movePanel();

 private:
  bool isPanelUp_ = false;
};

void GuildHomeView::initView(const OwnGuild& guild) {
  logo->sprite = guild.logo();
  name->setUserText(guild.name());
  serverName->set(guild.record["serverName"]);
  notice->setUserText(guild.notice());
  contribute->set(guild.buffBudget());
  member->set(guild.memberCountText());
  level->set(guild.minLevelToJoin());
  power->set(formatIntWithUnits(guild.power()));
  applyType->set(guild.approvalRuleText());

  const int role = guild.role();
  const bool isOfficer = role >= GuildRole::Leader && role <= GuildRole::Officer;
  officeButtons["btnGuildSetting"].show(guild.isLeaderOrViceLeader());
  officeButtons["btnRequest"].show(isOfficer);
  btnSetting->show(isOfficer);
  warEffect->show(guild.canActInWar);
  warGlow->show(guild.canActInWar);
}

void GuildHomeView::movePanel() {
  isPanelUp_ = !isPanelUp_;
  tween(*panel, panelMoveTime, Ease::InOutQuad).to(panel->position.y, isPanelUp_ ? raisedPanelY : 0);
  btnArrow->scale.y = isPanelUp_ ? -1 : 1;
  for (const ScreenLink& link : talkLinks) talkButtons[link.name].show(!isPanelUp_);
}

struct GuildHomeCtrl : CtrlOf<GuildHomeView> {
  void init() override {
    view->btnArrow->onClick([this] { view->movePanel(); });
    view->btnSetting->onClick([this] { manage(!view->members->showsActions()); });
  }
  bool onBack() override {
    change(Home);
    return true;
  }

  void refresh() override {
    manage(false);
    view->initView(ownGuild());
    view->logoAnimator->play("GuildHomeLogo");
  }
  void onEnterScene() override {
    whileShown.on(Changed, [this] { view->initView(ownGuild()); });
    whileShown.on(ApplicantAccepted, [this] { whileShown.run(reloadMembers()); });
    whileShown.run(view->members->load());
  }

  Task<> reloadMembers() {
    co_await view->members->load();
    co_await req::guildIndex().asQuery();  // updates the guild's power
  }

  void manage(bool on) {
    view->members->showActions(on);
    const double scale = on ? activeButtonScale : idleButtonScale;
    view->btnSetting->scale = {scale, scale};
  }
};
SCREEN(GuildHome, GuildHomeCtrl, "Assets/MorvaneRes/Game/UI/Scene/Guild/Prefab/GuildHomeCanvas.prefab");

LABELS({"GuildHomeCanvas/btnRank", "rankings"}, {"contribute", "3-day contribution"},
       {"GuildHomeCanvas/contribute", "contribution for war buffs"},
       {"GuildHomeCanvas/applyType", "joining: #"}, {"GuildHomeCanvas/level", "minimum level"},
       {"GuildHomeCanvas/notice", "notice: #"}, {"GuildHomeCanvas/member", "members"},
       {"memberNum", "members"}, {"GuildHomeCanvas/btnSign", "sign in"}, {"btnArrow", hiddenLabel},
       {"btnGuildSetting", "settings"}, {"btnQuit", "leave"}, {"btnRequest", "applications"},
       {"GuildHomeCtrl", "association"}, {"panel/btnSetting", "manage members"});

ROLES({"GuildHomeCanvas/btnSign", mainActionRole});

ICON_LABELS({"btnWar/warEffect", ""}, {"btnWar/warGlow", ""});

}  // namespace
}  // namespace club::guild
