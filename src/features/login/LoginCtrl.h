// The login screen: registers the device with the account server, lets the player log in, and shows the
// selected server, which the player can change.
#pragma once

#include "features/login/ServerItemView.h"
#include "game/bars/MenuMusic.h"
#include "tessel/BaseCtrl.h"

namespace club::login {

struct LoginView : View {
  Ui<MenuMusic> music{this, "music"};
  Ui<VmButton> touchArea{this, "touchArea"};  // covers the whole screen; a touch enters the game
  Ui<VmButton> noticeButton{this, "noticeButton"}, logoutButton{this, "logoutButton"};
  Ui<VmButton> clearDataButton{this, "clearDataButton"}, selectServerButton{this, "selectServerButton"};
  Ui<ServerItemView> serverItem{this, "serverItem"};
  Ui<Animator> gameLogo{this, "gameLogo", Clips{{"CNLogin", 1}}};
  Ui<Text> gameInfo{this, "gameInfo"};  // shows the versions
};

class LoginCtrl : public CtrlOf<LoginView> {
 public:
  void init() override;
  void refresh() override;
  void onEnterScene() override;

 protected:
  // Editions may override these functions.
  virtual bool isSignedIn() const;
  virtual Task<> welcome(Value channel);

  static bool hasAccountSystem();
  void showWelcome();

 private:
  bool isDeviceRegistered_ = false;  // whether the device was registered since the screen opened

  Task<> registerDevice();
  void signIn();
  void clickStart();
  Task<> enter();
  void logOut();
  static void clearData();
  void showServer(const Value& server);
};

}  // namespace club::login
