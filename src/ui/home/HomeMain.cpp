// The home screen: its own buttons, and the bars around them.
#include "tessel/BaseCtrl.h"
#include "ui/home/Home.h"

namespace club::home {
namespace {

// Each row ties a button's name to the controller it leads to. Friends is the one target entered
// as a scene, the others are dialogs. A target that needs arguments gets them from a function in
// its row.
const Targets places = {
    {"btnStart", Target::Dialog, "ui/controllers/startGame/StartGameMainCtrl", [] { return Args{true}; }},
    {"btnCarnival", Target::Dialog, "ui/controllers/carnival/CarnivalPageCtrl"},
    {"btnShowGirl", Target::Dialog, "ui/controllers/showgirl/ShowGirlCtrl"},
    {"btnChat", Target::Dialog, "ui/controllers/chat/ChatMainCtrl", [] { return Args{"WORLD"}; }},
    {"btnFriends", Target::Scene, "ui/controllers/friends/FriendsMainCtrl", [] { return Args{"MESSAGES"}; }},
};

struct HomeMain : View {
  TargetButtons buttons{this, places};
};

struct HomeMainCtrl : CtrlOf<HomeMain> {
  HomeMainCtrl() { withoutPop = true; }

  // The "exit" back type belongs to home alone: onExitScene puts "common" back, so the two methods
  // have to be changed together or home's setting would outlast it.
  void onEnterScene() override {
    natevt().trig("SetOnBackType", "exit");
    natevt().trig("EnterHomeScene");
  }
  void onExitScene() override {
    natevt().trig("SetOnBackType", "common");
    natevt().trig("ExitHomeScene");
  }
};

SCREEN(Home, HomeMainCtrl, "Assets/MorvaneRes/Game/UI/Scene/Home/HomeCanvas.prefab");

}  // namespace
}  // namespace club::home
