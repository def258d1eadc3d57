#include "features/login/GameEntry.h"

#include "features/login/LoginModel.h"
#include "features/login/LoginSession.h"
#include "features/login/ProfileReporter.h"
#include "game/Screens.h"
#include "game/account/PlayerInfoModel.h"
#include "game/match/PlayMatch.h"
#include "game/requests/Login.h"
#include "game/requests/Player.h"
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

constexpr const char* firstTeam = "c101";

Task<bool> createClub(std::string name) {
  const Reply created = co_await req::create(LoginModel::getAccount()["aid"], name, firstTeam);
  if (!created.success) {
    reach(checkpoint::ManagerCreationFailed, Value{{"error", created.msg}});
    co_return false;
  }
  reach(checkpoint::ManagerCreated);
  const Value id = created.val["id"];
  // Remembers the club, because a retry after a failed request would otherwise create a second one
  LoginModel::rememberNewClub({{"pid", id}, {"name", name}, {"token", created.val["token"]}});
  profileReporter().reportNewClub(id);
  co_return true;
}

Task<bool> loadAccount() {
  const Reply player = co_await req::player();
  if (!player.success) co_return false;
  if (!player.val["info"].isRecord()) {  // without this check, the player would have to create the club again
    co_await showAlert("tips", "loginExpire");
    co_return false;
  }
  co_await req::getEnterSenceList();  // if this request fails, only the "new" markers are missing
  co_return true;
}

Task<bool> playFirstMatch() {
  loginSession().isInFirstMatch = true;
  co_await match::playDemoMatch();
  loginSession().isInFirstMatch = false;
  const Reply ended = co_await req::sampleMatchEnd();
  if (!ended.success) co_return false;
  co_return co_await loadAccount();
}

Task<> goOn(bool fromMatch) {
  const PlayerInfoModel me;
  if (!me.getTeamLogo().isTrue()) {
    fromMatch ? change(CrestCreation) : go(CrestCreation);
  } else if (!me.getTeamUniform("homeShirt").isTrue()) {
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
  if (!LoginModel::canLogIn()) {  // without this check, the player would create a second club
    co_await showAlert("tips", "loginExpire");
    co_return restart();  // requests the server list again
  }
  const bool isNew = !LoginModel::getRoleToken().isTrue();
  if (isNew && !co_await createClub(clubName)) co_return;
  api().setToken(LoginModel::getRoleToken());
  if (!isNew) {
    if (!co_await loadAccount()) co_return;
    profileReporter().entered();
  }
  const bool playsFirst = isNew || !PlayerInfoModel().isSampleMatchEnd();
  if (playsFirst) {
    if (!co_await playFirstMatch()) {
      change(Login);
      co_return;
    }
    MusicManager::play();
  }
  co_await goOn(playsFirst);
}

}  // namespace

// The task must outlive the login screen.
void enterGame(const std::string& clubName) { launch(enter(clubName)); }

}  // namespace club::login
