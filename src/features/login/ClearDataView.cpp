// The way out of broken downloads, over the loading and login screens: the next start fetches all anew.
#include "host/Words.h"
#include "tessel/Startup.h"
#include "tessel/View.h"

namespace club::login {
namespace {

class ClearDataView : public View {
  Ui<VmButton> btnClear{this, "btnClear"};

  void start() override { btnClear->onClick(restartAfresh); }
};

REGISTER_VIEW(ClearDataView, "ui/scene/login/ClearDataView",
              "Assets/MorvaneRes/Game/UI/Scene/Login/ClearDataView.prefab");

WORDS({"btnClear", "fetch the game's data again"});

}  // namespace
}  // namespace club::login
