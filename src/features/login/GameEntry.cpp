#include "features/login/GameEntry.h"

#include "features/login/LoginModel.h"
#include "features/login/LoginSession.h"
#include "features/login/ProfileReporter.h"
#include "features/login/Requests.h"
#include "game/Screens.h"
#include "game/account/PlayerInfoModel.h"
#include "game/match/PlayMatch.h"
#include "game/requests/Shared.h"
#include "host/NativeEvents.h"
#include "tessel/Api.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Checkpoints.h"
#include "tessel/Popups.h"
#include "tessel/Sounds.h"
#include "tessel/Startup.h"
#include "tessel/control/MusicManager.h"

namespace club::login {
namespace {

constexpr Endpoint sampleMatchEnd{"player/samplematch"};

constexpr const char* firstTeam = "c101";  // the server expects this id for every new club

Task<bool> createClub(std::string name) {
  const Reply reply = co_await create(LoginModel::getAccount()["aid"], name, firstTeam);
  if (!reply.success) {
    reportCheckpoint(checkpoint::ClubCreationFailed, Value{{"error", reply.msg}});
    co_return false;
  }
  reportCheckpoint(checkpoint::ClubCreated);
  const Value id = reply.val["id"];
  // A retry must not create a second club
  LoginModel::rememberNewClub({{"pid", id}, {"name", name}, {"token", reply.val["token"]}});
  profileReporter().reportNewClub(id);
  co_return true;
}

Task<bool> loadAccount() {
  const Reply account = co_await player();
  if (!account.success) co_return false;
  if (!account.val["info"].isRecord()) {
    co_await showAlert("tips", "loginExpire");
    co_return false;
  }
  co_await req::getFeatureStates();  // loads the markers for new features
  co_return true;
}

Task<bool> playFirstMatch() {
  loginSession().isInFirstMatch = true;
  co_await match::playDemoMatch();
  loginSession().isInFirstMatch = false;
  const Reply reply = co_await sampleMatchEnd();
  if (!reply.success) co_return false;
  co_return co_await loadAccount();
}

Task<> openNextScreen(bool comesFromMatch) {
  const PlayerInfoModel me;
  if (!me.getTeamLogo().isTruthy()) {
    // After a match, no earlier screen stays in memory.
    if (comesFromMatch)
      change(CrestCreation);
    else
      go(CrestCreation);
  } else if (!me.getTeamUniform("homeShirt").isTruthy()) {
    go(KitCreation);
  } else if (me.getName().empty()) {
    go(NameCreation);
  } else {
    co_await scenes().change(Home.path);
    natevt().trig(native::CheckConsumableItems);
  }
}

Task<> enter(std::string clubName) {
  natevt().trig(native::SendBIReport, "click_login", "13");
  UIBgmManager::play("Login/enterGame");
  if (!LoginModel::canLogIn()) {
    co_await showAlert("tips", "loginExpire");
    co_return restart();  // requests the server list again
  }
  const bool isNewClub = !LoginModel::getRoleToken().isTruthy();
  if (isNewClub && !co_await createClub(clubName)) co_return;
  api().setToken(LoginModel::getRoleToken());
  if (!isNewClub) {
    if (!co_await loadAccount()) co_return;
    profileReporter().reportLogin();
  }
  const bool playsFirstMatch = isNewClub || !PlayerInfoModel().hasPlayedSampleMatch();
  if (playsFirstMatch) {
    if (!co_await playFirstMatch()) {
      change(Login);
      co_return;
    }
    MusicManager::play();
  }
  co_await openNextScreen(playsFirstMatch);
}

}  // namespace

// The task must outlive the login screen.
void enterGame(const std::string& clubName) { launch(enter(clubName)); }

}  // namespace club::login
