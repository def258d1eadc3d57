// The first step of founding a club: the player selects a preset crest or a random crest.
#include "features/founding/CreationSteps.h"
#include "features/founding/Requests.h"
#include "game/Screens.h"
#include "game/account/PlayerInfoModel.h"
#include "game/club/Crest.h"
#include "game/club/CrestDrawing.h"
#include "game/club/Kit.h"
#include "game/club/KitWords.h"
#include "host/Labels.h"
#include "host/TerminalOnlyText.h"
#include "host/UnseenAnimations.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Popups.h"
#include "tessel/control/ScreenTransitions.h"
#include "tessel/control/addPart.h"

namespace club::founding {
namespace {

constexpr double crestInterval = 0.05, crestLeaveTime = 0.66;  // seconds
constexpr double randomCrestSize = 1.1;

struct CrestButton : VmButton {
  Ui<CrestDrawing> logo{this, "logo"};
  Ui<TerminalOnlyText> colors{this, "colors"};
  Ui<Node> selectEffect{this, "selectEffect"};
  Value crest;

  CrestButton() { selectEffect->hide(); }
  void setCrest(const Value& newCrest) {
    crest = newCrest;
    logo->initView(crest, !crest.isRecord());
    colors->set(crest.isRecord() ? "" : describeColors(kitsFor(crest).home));
  }
};

struct CrestCreationView : View {
  Ui<ScreenTransitions> clips{this, "animator", "TeamLogoCreate", "TeamLogoCreateLeave"};
  Ui<Node> crests{this, "crests"};
  Ui<VmButton> btnConfirm{this, "btnConfirm"}, btnRandom{this, "btnRandom"};
  Ui<BackButton> btnBack{this, "btnBack"};
};

struct CrestCreationCtrl : CtrlOf<CrestCreationView> {
  std::shared_ptr<CrestButton> selected, randomButton;

  void init() override {
    view->btnRandom->onClick([this] { run(drawAgain()); });
    view->btnConfirm->onClick([this] { run(confirm()); });
  }

  void onEnterScene() override { whileShown.run(offerCrests()); }

  bool onBack() override {
    run([this]() -> Task<> {
      co_await view->clips->leave();
      returnToStep(Login.path);
    });
    return true;
  }

  Task<> offerCrests() {
    selected = nullptr;
    view->crests->clearChildrenNow();
    view->btnRandom->acceptTouches(false);
    for (const char* preset : presetCrests) {
      offer(preset);
      co_await pauseForAnimation(crestInterval);
    }
    randomButton = offer(randomCrest());
    randomButton->scale = {randomCrestSize, randomCrestSize};
    view->btnRandom->acceptTouches(true);
  }

  std::shared_ptr<CrestButton> offer(const Value& crest) {
    // Preset crests are named after their clubs, such as "TavelorPlayer".
    const std::string club = crest.text().substr(0, crest.text().find("Player"));
    const auto button = addPart<CrestButton>(*view->crests, crest.isRecord() ? "random" : club);
    button->setCrest(crest);
    button->logo->playAppearAnimationWithImageOnly();
    button->onClick([this, button = button.get()] { select(button->sharedThis<CrestButton>()); });
    return button;
  }

  void select(const std::shared_ptr<CrestButton>& button) {
    if (selected) selected->selectEffect->hide();
    selected = button;
    if (selected) selected->selectEffect->show();
  }

  Task<> drawAgain() {
    if (selected == randomButton) select(nullptr);
    const ClickLock inputLock{this};
    randomButton->logo->playDisappearAnimation();
    co_await pauseForAnimation(crestLeaveTime);
    randomButton->setCrest(randomCrest());
    randomButton->logo->playAppearAnimation();
  }

  Task<> confirm() {
    if (!selected) {
      showToast("team_logo_empty_warning");
      co_return;
    }
    const Value crest = selected->crest;
    const Reply reply = co_await setTeamLogo(crest);
    reportCreationStep(13, "logo", "25");  // counts attempts, so a failed request is reported, too
    if (!reply.success) co_return;
    const PlayerInfoModel me;
    me.setTeamLogo(crest);
    me.clearTeamUniform();
    co_await view->clips->leave();
    change(KitCreation);
  }
};

SCREEN(CrestCreation, CrestCreationCtrl,
       "Assets/MorvaneRes/Game/UI/Scene/TeamCreate/Prefab/TeamLogoCreate.prefab");

LABELS({"TeamLogoCreateCtrl", "your crest"}, {"TeamLogoCreate/btnRandom", "another random crest"},
       {"crests/image", "#"}, {"crests/image1", ""}, {"crests/icon", "#"}, {"crests/board", "#"},
       {"crests/colors", "(#)"}, {"crests/random", "random crest:"});

ICON_LABELS({"selectEffect", "(chosen)"});
ROLES({"TeamLogoCreate/crests", optionsRole});

}  // namespace
}  // namespace club::founding
