// The home screen, with the first team and buttons to the main parts of the game
#include <algorithm>

#include "core/Lang.h"
#include "core/Tables.h"
#include "features/home/Banners.h"
#include "features/home/EnterBtnGroup.h"
#include "features/home/FirstTeam.h"
#include "features/home/GroundsStatusBadge.h"
#include "features/home/Home.h"
#include "features/home/HomeBars.h"
#include "features/home/HomeSkin.h"
#include "features/home/SideBar.h"
#include "features/home/VipContact.h"
#include "features/login/LoginPlates.h"
#include "features/login/LoginSession.h"
#include "game/Screens.h"
#include "game/account/HomeEvents.h"
#include "game/account/PlayerInfoModel.h"
#include "game/account/Unlock.h"
#include "game/bars/MenuMusic.h"
#include "game/guide/GuideModel.h"
#include "game/pay/RealMoney.h"
#include "game/redDot/PlayerNewFunctionModel.h"
#include "game/requests/Player.h"
#include "host/Host.h"
#include "host/Labels.h"
#include "tessel/BackKey.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Popups.h"
#include "tessel/StoreKeys.h"

namespace club {

namespace home {
namespace {

const ScreenLinks places = {
    {"btnStart", PlayModes},
    {"btnCourt", Grounds().changing(), "building"},
    {"btnCarnival", BeginnersCarnival},
};

const ScreenLinks row = {
    {"btnChat", Chat(1)},        {"btnGuild", EnterGuild, "guild"},
    {"btnFriends", Friends},     {"btnShare", Share("HomeMain")},
    {"btnShowGirl", VipContact},
};
constexpr Vec2 rowSize{900, 120};
constexpr double slotWidth = 120;

bool isOpen(const ScreenLink& to) {
  if (!to.feature || isUnlocked(to.feature)) return true;
  markFeatureAsSeen(to.feature);
  showToast(trans("not_need_court_level", tables()["LevelLimit"][to.feature]["playerLevel"]));
  return false;
}

Task<> openQqGifts() {
  const login::LoginSession& login = login::loginSession();
  const Reply gifts = co_await Request("qq/giftInfo", {{"openid", login.openId}, {"openkey", login.openKey}});
  if (gifts.success && gifts.val.has("url")) natevt().trig(native::SDK_OpenWebView, gifts.val["url"]);
}

struct HomeMain : View {
  Ui<MenuMusic> music{this, "music"};
  Ui<HomeSkin> skin{this, "skin"};
  Ui<FirstTeam> firstTeam{this, "homeFirstTeamView", Size{1334, 750}};

  LinkButtons links{this, places, isOpen};
  Ui<RedDot> startRedPoint{this, "startRedPoint", anyModeNeedsAttention};
  Ui<Node> startGuideArrow{this, "startGuideArrow"};
  Ui<GroundsStatusBadge> grounds{&links["btnCourt"], "grounds"};
  Ui<RedDot> courtRedPoint{&links["btnCourt"], "courtRedPoint", IsNewFeature{"building"}};
  Ui<RedDot> carnivalRedPoint{&links["btnCarnival"], "carnivalRedPoint", Counters{"BeginnerCarnivalSelf"}};

  Ui<Node> startButtonsBg{this, "startButtonsBg", Size{rowSize.x, rowSize.y}};
  LinkButtons rowLeads{&*startButtonsBg, row, isOpen};
  Ui<RedDot> chatRedPoint{&rowLeads["btnChat"], "chatRedPoint", Counters{"msgPlayer", "msgGuild"}};
  Ui<RedDot> friendsRedPoint{&rowLeads["btnFriends"], "friendsRedPoint", Counters{"friend"}};
  Ui<RedDot> guildRedPoint{&rowLeads["btnGuild"], "guildRedPoint",
                           Counters{"guildSign", "msgGuild", "guildChlg", "guildWar", "guildRequest"},
                           IsNewFeature{"guild"}};
  Ui<Node> shareInfo{&rowLeads["btnShare"], "shareInfo"};
  Ui<TerminalText> areGroundsLocked{&links["btnCourt"], "(locked)"},
      isAssociationLocked{&rowLeads["btnGuild"], "(locked)"};

  OptionalUi<VmButton> qqVip{this, "qqVip"};  // gifts for players from a partner platform

  Ui<HomeInfoBar> infoBar{this, "homeInfoView"};
  Ui<SideBar> sideBar{this, "sideBarView"};
  Ui<HomeMenuBar> menuBar{this, "menuBarParent"};
  Ui<Banners> banners{this, "banners"};
  Ui<EnterBtnGroup> enterBtnGroup{this, "enterBtnGroupView"};

  void showEntries();
  void layOutRow();
};

void HomeMain::showEntries() {
  startGuideArrow->show(needsNextMatchHint());
  areGroundsLocked->show(!isUnlocked("building"));
  isAssociationLocked->show(!isUnlocked("guild"));
  links["btnCarnival"].show(stored::IsBeginnerCarnivalOpen.get().isTrue());
  shareInfo->show(!stored::IsShareTaskComplete.get().isTrue());
  rowLeads["btnShare"].show(stored::IsSharingEnabled.get().isTrue());
  // The VIP contact is a web page, which a terminal can't open
  rowLeads["btnShowGirl"].show(ShowGirlModel().qualified() && host().options().openUrl);
  layOutRow();
}

void HomeMain::layOutRow() {
  const auto& slots = startButtonsBg->children();
  const auto count = static_cast<double>(std::ranges::count_if(slots, &Node::isShown));
  const double gap = (rowSize.x - count * slotWidth) / (count + 1);
  double x = rowSize.x / 2 + slotWidth / 2;
  for (const auto& slot : slots) {
    if (!slot->isShown()) continue;
    x -= gap + slotWidth;
    slot->position.x = x;
  }
}

struct HomeMainCtrl : CtrlOf<HomeMain> {
  TaskHandle grounds;

  HomeMainCtrl() { withoutPop = true; }

  void init() override {
    if (!view->qqVip) return;
    view->qqVip->show(login::loginSession().isQQ);
    view->qqVip->onClick([] { launch(openQqGifts()); });
  }

  void refresh() override {
    stored::IsGuildFeatureNew.set(PlayerNewFunctionModel().isNew("guild"));
    view->showEntries();
    view->firstTeam->showTeam();
  }

  void onEnterScene() override {
    setBackKey("exit");
    natevt().trig(native::EnterHomeScene);
    whileShown.on(CarnivalRedPoint_RefreshHomeEvent, [this] { whileShown.run(follow()); });
    whileShown.on(ShowGirlModel::Changed, [this] { view->showEntries(); });
    whileShown.on(Charge_Success, [] { launch(loadVipContact()); });
    whileShown.onNativeEvent(native::ShareSDK_OnComplete, [this] { view->showEntries(); });
    if (!ShowGirlModel().isLoaded()) launch(loadVipContact());
    whileShown.run(follow());
  }
  void onExitScene() override {
    setBackKey("common");
    natevt().trig(native::ExitHomeScene);
  }

  Task<> follow() {
    grounds = whileShown.run(view->grounds->follow());
    if (hasGuideOnGoing()) co_return;
    const Reply now = co_await req::playerHomeEvent().asQuestion();
    if (!now.success) co_return;
    const PlayerHomeEventModel events;
    // Waits until no request blocks the screen. Otherwise, the sign-in calendar would be skipped.
    for (auto top = dialogs().top(); top && top->blocksBackKey; top = dialogs().top()) co_await nextFrame();
    if (events.hasSignPlate()) login::offerSignInCalendar(events.getSignNoteData());
    view->showEntries();
    view->banners->showBanners();
    view->enterBtnGroup->onHomeEventsLoaded();  // may send another request, which blocks the screen
    grounds = whileShown.run(view->grounds->follow());
  }
};

SCREEN(Home, HomeMainCtrl, "Assets/MorvaneRes/Game/UI/Scene/Home/HomeCanvas.prefab");

LABELS({"HomeCanvas/btnStart", "play"}, {"HomeMainCtrl", "home"}, {"homeFirstTeamView", "first team"},
       {"startButtonsBg", ""}, {"btnGuild", "association"}, {"btnShowGirl", "VIP contact"});

ICON_LABELS({"btnShare/shareInfo", "(a reward for sharing)"});

ROLES({"homeInfoView", barRole}, {"sideBarView", barRole}, {"HomeCanvas/btnStart", mainActionRole});

}  // namespace
}  // namespace home
}  // namespace club
