// The second step of founding a club: home and away kits that match the crest
#include "features/founding/CreationSteps.h"
#include "features/founding/KitPreview.h"
#include "features/founding/Requests.h"
#include "game/Screens.h"
#include "game/account/PlayerInfoModel.h"
#include "game/club/CrestView.h"
#include "game/club/Kit.h"
#include "host/Host.h"
#include "host/Labels.h"
#include "tessel/BaseCtrl.h"
#include "tessel/control/ScreenTransitions.h"

namespace club::founding {
namespace {

struct KitCreationView : View {
  Ui<ScreenTransitions> clips{this, "animator", "EnterUniformScene", "ExitUniformScene"};
  Ui<CrestView> logo{this, "logo"};
  Ui<KitPreview> home{this, "home"}, away{this, "away"};
  Ui<VmButton> btnRandom{this, "btnRandom"}, btnContinue{this, "btnContinue"};
  Ui<BackButton> btnBack{this, "btnBack"};
};

struct KitCreationCtrl : CtrlOf<KitCreationView> {
  Kits kits;

  void init() override {
    view->btnRandom->onClick([this] { drawKits(true); });
    view->btnContinue->onClick([this] { run(confirm()); });
  }

  void refresh() override {
    view->logo->initView(PlayerInfoModel().getTeamLogo());
    for (KitPreview* model : {&*view->home, &*view->away}) model->faceForward();
    drawKits(false);
  }

  bool onBack() override {
    run([this]() -> Task<> {
      co_await view->clips->leave();
      returnToStep(CrestCreation.path);
    });
    return true;
  }

  void drawKits(bool inAnotherPattern) {
    kits = kitsFor(PlayerInfoModel().getTeamLogo(), inAnotherPattern);
    view->home->wear(kits.home);
    view->away->wear(kits.away);
    if (view->home->isIdle() && view->away->isIdle()) strikeDifferentPoses();
  }

  void strikeDifferentPoses() {
    const int pose = host().random.integer(1, KitPreview::poseCount);
    const int offset = host().random.integer(1, KitPreview::poseCount - 1);
    view->home->strikePose(pose);
    view->away->strikePose((pose + offset - 1) % KitPreview::poseCount + 1);
  }

  Task<> confirm() {
    if (!(co_await setTeamUniform(kits)).success) co_return;
    setCurrentKits(kits);
    reportCreationStep(14, "cloth", "26");
    co_await view->clips->leave();
    change(NameCreation);
  }
};

SCREEN(KitCreation, KitCreationCtrl, "Assets/MorvaneRes/Game/UI/Scene/TeamCreate/Prefab/TeamUniform.prefab");

LABELS({"TeamUniformCtrl", "your kits"}, {"TeamUniform/btnRandom", "other kits"}, {"home/player", "home: #"},
       {"away/player", "away: #"});

}  // namespace
}  // namespace club::founding
