// Runs a drill: first the rules, then the player's attempts, and finally the result.
#include <algorithm>

#include "features/training/Training.h"
#include "game/Screens.h"
#include "game/requests/Shared.h"
#include "host/Labels.h"
#include "match/training/Drill.h"
#include "match/training/Rules.h"
#include "tessel/BackKey.h"
#include "tessel/BaseCtrl.h"

namespace club::training {
namespace {

constexpr int initialLives = 3;
constexpr double pauseAfterMiss = 1;  // in seconds

constexpr struct DrillKind {
  Kind kind;
  const char* hud;
  MakeDrill make;
  double pauseAfterSuccess;  // in seconds
} kinds[] = {
    {Shooting, "ShootTraining", makeShootingDrill, 2},
    {Dribbling, "DribbleTraining", makeDribblingDrill, 0},
    {Stealing, "StealTraining", makeTacklingDrill, 1.2},
    {Saving, "SaveTraining", makeGoalkeepingDrill, 2},
};

struct TrainingScene : LifecycleView {
  Ui<TrainingPitch> pitch{this, "pitch"};

  void onStarted() override { setBackKey("forbid"); }
  void onDestroy() override { setBackKey("common"); }

  Task<> train(Value pcid, Discipline discipline) {
    pitch->kits.prepare(*pitch, pcid);
    co_await ask(DrillRules, discipline.kind);
    const double result = co_await play(*std::ranges::find(kinds, discipline.kind, &DrillKind::kind));
    const Reply reply = co_await req::littleGamePlay(discipline.gameID, pcid, result);
    if (reply.success) co_await ask(Outcome, reply.val);
    scenes().back({}, {.closesDialogInstead = false, .callsOnExitScene = false});
  }

 private:
  Task<double> play(DrillKind kind) {
    const std::shared_ptr<Drill> drill = kind.make(*pitch);
    drill->objectName = kind.hud;
    add(drill);
    int lives = initialLives;
    drill->hud->setScore(0);
    drill->hud->setChance(lives);
    while (lives > 0 && !drill->isDone()) {
      if (co_await drill->attempt()) {
        co_await seconds(kind.pauseAfterSuccess);
      } else {
        --lives;
        drill->hud->showFailureBanner();
        drill->hud->setChance(lives);
        co_await seconds(pauseAfterMiss);
      }
    }
    co_return drill->result;
  }
};

struct TrainingSceneCtrl : CtrlOf<TrainingScene> {
  void onEnterScene() override {
    const auto [pcid, kind] = TrainingDrill.read(args);
    view->run(view->train(pcid, findDiscipline(kind)));
  }
};
SCREEN(TrainingDrill, TrainingSceneCtrl, "Assets/MorvaneRes/Game/MatchScenes/Training/Training.tessel");

LABELS({"TrainSceneCtrl", "training"});

}  // namespace
}  // namespace club::training
