// The way out of broken downloads, over the loading and login screens: the next start fetches all anew.
#include "core/Config.h"
#include "tessel/Startup.h"
#include "tessel/View.h"

namespace club {
namespace {

class ClearDataView : public View {
  Ui<VmButton> btnClear{this, "btnClear"};

  void start() override {
    btnClear->onClick([] {
      config().resourceVersions = Value::record();
      restart();
    });
  }
};

REGISTER_VIEW(ClearDataView, "ui/scene/login/ClearDataView",
              "Assets/MorvaneRes/Game/UI/Scene/Login/ClearDataView.prefab");

}  // namespace
}  // namespace club
