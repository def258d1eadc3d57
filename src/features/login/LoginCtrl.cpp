#include "features/login/LoginCtrl.h"

#include <algorithm>

#include "core/Config.h"
#include "core/Tables.h"
#include "emulator/Version.h"
#include "features/login/GameEntry.h"
#include "features/login/Login.h"
#include "features/login/LoginModel.h"
#include "features/login/LoginSession.h"
#include "features/login/Requests.h"
#include "game/Screens.h"
#include "host/Host.h"
#include "host/Labels.h"
#include "tessel/BackKey.h"
#include "tessel/Popups.h"
#include "tessel/Sounds.h"
#include "tessel/Startup.h"
#include "tessel/StoreKeys.h"

namespace club::login {

SCREEN(Login, LoginCtrl, "Assets/MorvaneRes/Game/UI/Scene/Login/Login.prefab");

namespace {

constexpr const char* overlays[] = {
    "Assets/MorvaneRes/Game/UI/Scene/Login/ClearDataView.prefab",
    "Assets/MorvaneRes/Game/UI/Common/Template/Functional/CheatPanel.prefab",
};

bool isOn(const char* platform) { return host().options().platform == platform; }

std::string versionText() {
  const bool isPhone = isOn("Android") || isOn("iOS");
  double newest = 0;
  for (const auto& [package, version] : config().resourceVersions.entries())
    newest = std::max(newest, version.num());
  const Value app = isPhone ? natevt().trig(native::SDK_GetAppVerCode) : "1";
  const Value channel = isOn("Android") ? natevt().trig(native::SDK_GetChannel) : isOn("iOS") ? "ios" : "dev";
  return "App:" + app.text() + " Res:" + Value(newest).text() +
         " Core:" + std::to_string(emulator::coreGameVer) + " Channel:" + channel.text();
}

}  // namespace

void LoginCtrl::init() {
  for (const char* overlay : overlays) resources().addChild(*view, overlay);
  view->gameInfo->set(versionText());
  view->logoutButton->hide();
  view->touchArea->onClick([this] { clickStart(); });
  view->selectServerButton->onClick([this] {
    if (isSignedIn())
      go(ServerList);
    else
      clickStart();
  });
  view->noticeButton->onClick([] { go(Notice); });
  view->logoutButton->onClick([this] { signOut(); });
  view->clearDataButton->onClick([] { clearData(); });
}

void LoginCtrl::refresh() {
  setBackKey("exit");
  showServer(LoginModel::getCurrentServer());
}

void LoginCtrl::onEnterScene() {
  whileShown.on(CurrentServerChanged, [this](const Value& server) { showServer(server); });
  whileShown.on(LoginSuccess, [this](const Value& channel) { whileShown.run(welcome(channel)); });
  // After the first match, this screen appears again until the next one opens.
  if (!loginSession().isInFirstMatch) whileShown.run(registerDeviceAndSignIn());
}

void LoginCtrl::showServer(const Value& server) {
  view->serverItem->show(server.isRecord());
  view->serverItem->initView(server);
}

// ---- Signing in ----

Task<> LoginCtrl::registerDeviceAndSignIn() {
  isDeviceRegistered_ = false;
  const Reply reply = co_await device();
  if (!reply.success) co_return;
  isDeviceRegistered_ = true;
  tables().patch(reply.val["jsonUpdate"]);
  loginSession().deviceRegistration.give(true);
  if (hasPublisherLogin() || !LoginModel::getRoleToken().isTruthy()) signIn();
}

bool LoginCtrl::hasPublisherLogin() {
  return natevt().trig(native::SDK_HasAccountSystemAutoLogin).isTruthy() ||
         natevt().trig(native::SDK_HasAccountSystem).isTruthy();
}

bool LoginCtrl::isSignedIn() const { return LoginModel::getAccount().isRecord(); }

void LoginCtrl::signIn() {
  if (!hasPublisherLogin()) return go(AccountLogin);
  natevt().trig(native::SDK_Login);
  natevt().trig(native::SendBIReport, "start_login", "11");
}

// The first login on a device shows no notices.
Task<> LoginCtrl::welcome(Value channel) {
  if (stored::HasSignedInBefore.get().isTruthy()) co_await ask(Notice, channel);
  stored::HasSignedInBefore.set(true);
  showAsSignedIn();
}

void LoginCtrl::showAsSignedIn() {
  view->gameLogo->play("CNLogin");
  UIBgmManager::play("Login/logoMoveIn");
  view->logoutButton->show();
}

// ---- Entering the game ----

void LoginCtrl::clickStart() {
  if (!isDeviceRegistered_)
    whileShown.run(registerDeviceAndSignIn());
  else if (isSignedIn())
    whileShown.run(enter());
  else
    signIn();
}

Task<> LoginCtrl::enter() {
  const Value firstServer = LoginModel::getServers()[0];
  const bool isElsewhere = LoginModel::getCurrentServer()["id"] != firstServer["id"];
  if (LoginModel::getAccount()["isFirstLogin"].isTruthy() && isElsewhere &&
      !co_await askToConfirm("tips", "recommand_newAccount")) {
    LoginModel::setCurrentServer(firstServer);
    co_return;
  }
  enterGame();
}

// ---- Logging out ----

// The client restarts when the publisher has logged the player out. On iOS, the screen changes before that.
void LoginCtrl::signOut() {
  if (isOn("iOS")) {
    showToast("logout_success");
    view->logoutButton->hide();
  }
  natevt().trig(native::SDK_Logout);
}

void LoginCtrl::clearData() {
  if (!hasPublisherLogin()) return restartAndRedownloadContent();
  stored::MustRedownloadAfterLogout.set(true);
  natevt().trig(isOn("iOS") ? native::Dist_Logout : native::SDK_Logout);
}

LABELS({"Login/gameInfo", hiddenLabel}, {"LoginCtrl", "welcome"}, {"clearDataButton", hiddenLabel},
       {"Login/touchArea", "play"});
ROLES({"Login/touchArea", continueRole});

}  // namespace club::login
