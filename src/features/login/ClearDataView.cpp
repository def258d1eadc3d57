// A button for players whose downloads are broken. The client restarts and downloads everything again.
#include "host/Labels.h"
#include "tessel/Startup.h"
#include "tessel/View.h"

namespace club::login {
namespace {

class ClearDataView : public View {
  Ui<VmButton> btnClear{this, "btnClear"};

  void start() override { btnClear->onClick(restartAndRedownloadContent); }
};

REGISTER_VIEW(ClearDataView, "ui/scene/login/ClearDataView",
              "Assets/MorvaneRes/Game/UI/Scene/Login/ClearDataView.prefab");

LABELS({"btnClear", "download the game data again"});

}  // namespace
}  // namespace club::login
