// Base class for the training drills, with the pitch and the score display that all drills share
#pragma once

#include "host/TerminalOnlyText.h"
#include "match/training/BallPath.h"
#include "match/training/Footballers.h"
#include "playback/BallMotion.h"
#include "playback/WorldCamera.h"
#include "tessel/View.h"
#include "tessel/control/addPart.h"

namespace club::training {

struct Hud : View {
  Ui<Text> distance{this, "distance"}, score{this, "score"};
  Ui<TerminalOnlyText> missesLeft{this, "misses left #, then the drill ends."};  // # stands for the number
  Ui<Node> chanceGroup{this, "chanceGroup"};
  Parts<Node> chances = addParts<Node>(*chanceGroup, "obj", 3);
  Ui<Node> goalPanel{this, "goalPanel"}, missPanel{this, "missPanel"};

  Hud();
  void setDistance(double metres);
  void setScore(double points) { score->set(points); }
  void setChance(int lives);
  void showSuccessBanner();
  void showFailureBanner();

 private:
  TaskHandle bannerTask_;
  void flash(Node& panel, double time);
};

struct TrainingPitch : View {
  playback::WorldCamera camera;
  Ui<Prop> fog{this, "fog"}, grass{this, "pitch"}, goal{this, "goal"};
  Ui<Prop> ball{this, "Ball"}, trail{ball, "trail"};
  DrillKits kits;

  TrainingPitch() { trail->enabled = false; }
  void placeBall(Vec3 position);
  Task<> moveBall(BallPath path, double duration);
  // At `time`, the ball leaves `path` and moves freely.
  void releaseBallFrom(const BallPath& path, double time, bool isGoal);

 private:
  playback::BallMotion freeBall_;
  void update() override;
};

class Drill : public View {
 public:
  explicit Drill(TrainingPitch& trainingPitch) : pitch(trainingPitch) {}

  virtual Task<bool> attempt() = 0;  // returns true if the player succeeds
  virtual bool isDone() const { return false; }
  double result = 0;  // in points, or in seconds until the ball is won

  Ui<Hud> hud{this, "hud"};

 protected:
  TrainingPitch& pitch;
};

using MakeDrill = std::shared_ptr<Drill> (*)(TrainingPitch& trainingPitch);
std::shared_ptr<Drill> makeShootingDrill(TrainingPitch& trainingPitch);
std::shared_ptr<Drill> makeDribblingDrill(TrainingPitch& trainingPitch);
std::shared_ptr<Drill> makeTacklingDrill(TrainingPitch& trainingPitch);
std::shared_ptr<Drill> makeGoalkeepingDrill(TrainingPitch& trainingPitch);

namespace kick {
inline constexpr const char* clip = "129";
inline constexpr double length = 1.9, windUp = 0.8;  // in seconds; the ball leaves after `windUp`
Vec3 runUpStart(Vec3 ball, Vec3 target);
}  // namespace kick

}  // namespace club::training
