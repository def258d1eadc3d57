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
#include "game/requests/Shared.h"
#include "host/FixedKeys.h"
#include "host/Host.h"
#include "host/Labels.h"
#include "tessel/BackKey.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Popups.h"
#include "tessel/StoreKeys.h"

namespace club::home {
namespace {

constexpr Endpoint qqGiftInfo{"qq/giftInfo", "openid", "openkey"};

const ScreenLinks mainLinks = {
    {"btnStart", PlayModes},
    {"btnCourt", Grounds().freeingEarlierScreens(), "building"},
    {"btnCarnival", BeginnersCarnival},
};

const ScreenLinks rowLinks = {
    {"btnChat", Chat(chat::World)},  {"btnGuild", EnterGuild, "guild"}, {"btnFriends", Friends},
    {"btnShare", Share("HomeMain")}, {"btnShowGirl", VipContact},
};
constexpr Vec2 rowSize{900, 120};
constexpr double slotWidth = 120;

bool requireOpen(const ScreenLink& link) {
  if (!link.feature || isUnlocked(link.feature)) return true;
  markFeatureAsSeen(link.feature);
  showToast(trans("not_need_court_level", tables()["LevelLimit"][link.feature]["playerLevel"]));
  return false;
}

Task<> openQqGifts() {
  const login::LoginSession& login = login::loginSession();
  const Reply reply = co_await qqGiftInfo(login.openId, login.openKey);
  if (reply.success && reply.val.has("url")) natevt().trig(native::SDK_OpenWebView, reply.val["url"]);
}

struct HomeMain : View {
  Ui<MenuMusic> music{this, "music"};
  Ui<HomeSkin> skin{this, "skin"};
  Ui<FirstTeam> firstTeam{this, "homeFirstTeamView", Size{1334, 750}};

  LinkButtons mainButtons{this, mainLinks, requireOpen};
  Ui<RedDot> startRedPoint{&mainButtons["btnStart"], "startRedPoint", anyModeNeedsAttention};
  Ui<Node> startGuideArrow{&mainButtons["btnStart"], "startGuideArrow"};
  Ui<GroundsStatusBadge> grounds{&mainButtons["btnCourt"], "grounds"};
  Ui<RedDot> courtRedPoint{&mainButtons["btnCourt"], "courtRedPoint", IsNewFeature{"building"}};
  Ui<RedDot> carnivalRedPoint{&mainButtons["btnCarnival"], "carnivalRedPoint",
                              AnyWaiting{"BeginnerCarnivalSelf"}};

  Ui<Node> startButtonsBg{this, "startButtonsBg", Size{rowSize.x, rowSize.y}};
  LinkButtons rowButtons{&*startButtonsBg, rowLinks, requireOpen};
  Ui<RedDot> chatRedPoint{&rowButtons["btnChat"], "chatRedPoint", AnyWaiting{"msgPlayer", "msgGuild"}};
  Ui<RedDot> friendsRedPoint{&rowButtons["btnFriends"], "friendsRedPoint", AnyWaiting{"friend"}};
  Ui<RedDot> guildRedPoint{&rowButtons["btnGuild"], "guildRedPoint",
                           AnyWaiting{"guildSign", "msgGuild", "guildChlg", "guildWar", "guildRequest"},
                           IsNewFeature{"guild"}};
  Ui<Node> shareInfo{&rowButtons["btnShare"], "shareInfo"};
  Ui<TerminalLabel> lockedGroundsMark{&mainButtons["btnCourt"], "(locked)"},
      lockedGuildMark{&rowButtons["btnGuild"], "(locked)"};

  OptionalUi<VmButton> qqVip{this, "qqVip"};

  Ui<HomeInfoBar> infoBar{this, "homeInfoView"};
  Ui<SideBar> sideBar{this, "sideBarView"};
  Ui<HomeMenuBar> menuBar{this, "menuBarParent"};
  Ui<Banners> banners{this, "banners"};
  Ui<EnterBtnGroup> enterBtnGroup{this, "enterBtnGroupView"};

  void showEntries();
  void layOutRow();
};

void HomeMain::showEntries() {
  startGuideArrow->show(needsArrowToNextMatch());
  lockedGroundsMark->show(!isUnlocked("building"));
  lockedGuildMark->show(!isUnlocked("guild"));
  mainButtons["btnCarnival"].show(stored::IsBeginnerCarnivalOpen.get().isTruthy());
  shareInfo->show(!stored::IsShareTaskComplete.get().isTruthy());
  rowButtons["btnShare"].show(stored::IsSharingEnabled.get().isTruthy());
  // The player reaches the VIP contact through a web page, which a terminal can't open
  rowButtons["btnShowGirl"].show(ShowGirlModel().isOffered() && host().options().openUrl);
  layOutRow();
}

// Places the visible buttons from right to left, with equal gaps.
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
  TaskHandle groundsStatus;

  HomeMainCtrl() { preventsGoingBack = true; }

  void init() override {
    if (!view->qqVip) return;
    view->qqVip->show(login::loginSession().isQQ);
    view->qqVip->onClick([] { launch(openQqGifts()); });
  }

  void refresh() override {
    // The search for guilds reads this value, but the button that leads there marks the feature as seen.
    stored::IsGuildFeatureNew.set(PlayerNewFunctionModel().isNew("guild"));
    view->showEntries();
    view->firstTeam->showTeam();
  }

  void onEnterScene() override {
    setBackKey("exit");
    natevt().trig(native::EnterHomeScene);
    whileShown.on(CarnivalRedPoint_RefreshHomeEvent, [this] { whileShown.run(loadEvents()); });
    whileShown.on(ShowGirlModel::Changed, [this] { view->showEntries(); });
    whileShown.on(Charge_Success, [] { launch(loadVipContact()); });
    whileShown.onNativeEvent(native::ShareSDK_OnComplete, [this] { view->showEntries(); });
    if (!ShowGirlModel().isLoaded()) launch(loadVipContact());
    whileShown.run(loadEvents());
  }
  void onNewDay() override { whileShown.run(loadEvents()); }
  void onExitScene() override {
    setBackKey("common");
    natevt().trig(native::ExitHomeScene);
  }

  Task<> loadEvents() {
    groundsStatus = whileShown.run(view->grounds->showStatus());
    if (isGuideRunning()) co_return;
    const Reply reply = co_await req::playerHomeEvent().asQuery();
    if (!reply.success) co_return;
    const PlayerHomeEventModel events;
    // The sign-in calendar can't open while a request blocks the screen
    for (auto top = dialogs().topDialog(); top && top->isWaitDialog; top = dialogs().topDialog())
      co_await nextFrame();
    if (events.hasSignPlate()) login::offerSignInCalendar(events.getSignNoteData());
    view->showEntries();
    view->banners->showBanners();
    view->enterBtnGroup->onHomeEventsLoaded();
    groundsStatus = whileShown.run(view->grounds->showStatus());
  }
};

SCREEN(Home, HomeMainCtrl, "Assets/MorvaneRes/Game/UI/Scene/Home/HomeCanvas.prefab");

LABELS({"HomeCanvas/btnStart", "play"}, {"HomeMainCtrl", "home"}, {"homeFirstTeamView", "first team"},
       {"startButtonsBg", ""}, {"btnGuild", "association"}, {"btnShowGirl", "VIP contact"},
       {"HomeCanvas/btnStore", "store and recruitment"}, {"HomeCanvas/btnCourt", "grounds"});

KEYS({"HomeCanvas/btnStart", "1"}, {"HomeCanvas/btnCourt", "2"}, {"HomeCanvas/btnCarnival", "3"},
     {"HomeCanvas/btnChat", "4"}, {"HomeCanvas/btnGuild", "5"}, {"HomeCanvas/btnFriends", "6"},
     {"HomeCanvas/btnShare", "7"}, {"HomeCanvas/btnShowGirl", "8"}, {"HomeCanvas/btnTeamLogo", "9"},
     {"HomeCanvas/btnStore", "10"}, {"HomeCanvas/btnEmail", "11"}, {"HomeCanvas/btnActivity", "12"},
     {"HomeCanvas/btnMore", "13"}, {"HomeCanvas/btnPlayers", "14"}, {"HomeCanvas/btnFormation", "15"},
     {"HomeCanvas/btnReward", "16"}, {"HomeCanvas/btnItem", "17"}, {"HomeCanvas/qqVip", "21"});

ROLES({"homeInfoView", barRole}, {"sideBarView", barRole}, {"HomeCanvas/btnStart", mainActionRole});

}  // namespace
}  // namespace club::home
