// The login screen, where the player signs in, selects a server and enters the game
#pragma once

#include "features/login/ServerItemView.h"
#include "game/bars/MenuMusic.h"
#include "tessel/BaseCtrl.h"

namespace club::login {

struct LoginView : View {
  Ui<MenuMusic> music{this, "music"};
  Ui<VmButton> touchArea{this, "touchArea"};
  Ui<VmButton> noticeButton{this, "noticeButton"}, logoutButton{this, "logoutButton"};
  Ui<VmButton> clearDataButton{this, "clearDataButton"}, selectServerButton{this, "selectServerButton"};
  Ui<ServerItemView> serverItem{this, "serverItem"};
  Ui<Animator> gameLogo{this, "gameLogo", Clips{{"CNLogin", 1}}};
  Ui<Text> gameInfo{this, "gameInfo"};
};

class LoginCtrl : public CtrlOf<LoginView> {
 public:
  void init() override;
  void refresh() override;
  void onEnterScene() override;

 protected:
  virtual bool isSignedIn() const;
  virtual Task<> welcome(Value channel);

  static bool hasPublisherLogin();
  void showAsSignedIn();

 private:
  bool isDeviceRegistered_ = false;

  Task<> registerDeviceAndSignIn();
  void signIn();
  void clickStart();
  Task<> enter();
  void signOut();
  static void clearData();
  void showServer(const Value& server);
};

}  // namespace club::login
