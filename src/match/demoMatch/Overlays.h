// The overlays of scripted matches: dialogue, notes, the score, and hands that show where to tap or swipe.
#pragma once

#include "core/Scope.h"
#include "game/guide/PointingHand.h"
#include "host/Animator.h"
#include "host/Graphics.h"
#include "match/commentary/CommentaryQueue.h"
#include "playback/Playback.h"
#include "tessel/View.h"
#include "tessel/VmButton.h"

namespace club::demoMatch {

class DemoMatchDialog : public View {
 public:
  enum class Kind {
    Plain,
    Fading,
    Spoken,  // a tap or the end of the voice line turns the page
  };
  explicit DemoMatchDialog(Kind kind = Kind::Plain) : kind_(kind) { hide(); }

  Ui<VmButton> dismissButton{this, "dismissButton"};
  Ui<Text> text{this, "text"};
  Ui<Animator> animator{this, "animator", Clips{{"MoveIn", 0.4}, {"MoveOut", 0.4}}, Clock::Real};

  Task<> showDialog(Value item, commentary::CommentaryQueue* voice);
  void start() override;

 private:
  Kind kind_;
  Deferred<bool> pageTurn_;
  Scope listeners_{this};
};

class DemoMatchNote : public View {
 public:
  DemoMatchNote() { hide(); }
  Ui<Text> text{this, "text"};
  Ui<Animator> animator{this, "animator", Clips{{"MoveIn", 1.5}}, Clock::Real};

  Task<> showDialog(Value item);
};

class DemoMatchScoreBoard : public View {
 public:
  DemoMatchScoreBoard() { hide(); }
  Ui<Text> homeTeam{this, "homeTeam"}, awayTeam{this, "awayTeam"}, time{this, "time"};
  Ui<Text> homePreScore{this, "homePreScore"}, awayPreScore{this, "awayPreScore"};
  Ui<Text> homeNewScore{this, "homeNewScore"}, awayNewScore{this, "awayNewScore"};
  Ui<Animator> boardAnim{this, "boardAnim", Clips{{"MoveIn", 0.5}, {"MoveOut", 0.5}}, Clock::Real};
  Ui<Animator> homeScoreAnim{this, "homeScoreAnim", Clips{{"ChangeScore", 1}}, Clock::Real};
  Ui<Animator> awayScoreAnim{this, "awayScoreAnim", Clips{{"ChangeScore", 1}}, Clock::Real};

  Task<> showDialog(Value item, commentary::CommentaryQueue* voice);
};

class DemoMatchFixTargetShoot : public View {
 public:
  DemoMatchFixTargetShoot() { hide(); }
  Ui<Node> ballLight{this, "ballLight"}, target{this, "target"}, hand{this, "hand"}, line{this, "line"};
  Ui<Animator> handAnimator{this, "handAnimator", Clips{{"GuideHandDown", 0.3}, {"GuideHandUp", 0.3}},
                            Clock::Real};

  void showDialog(const playback::Playback& playback);  // `playback` must outlive this view
  void update() override;

  static playback::Vec3 shotTarget(playback::Vec3 ball);

 private:
  const playback::Playback* playback_ = nullptr;
  double cycleStartedAt_ = 0;
  std::string handAnimation_;
  void updatePositions();
  void play(const std::string& state);
};

class DemoMatchFreeShoot : public View {
 public:
  DemoMatchFreeShoot() { hide(); }
  Ui<Node> ballLight{this, "ballLight"};

  void showDialog(const playback::Playback& playback);
  void update() override;

 private:
  const playback::Playback* playback_ = nullptr;
};

class HeroOneOption : public guide::PointingHand {
 public:
  HeroOneOption() { hide(); }
  Ui<Node> hand{this, "hand"};
  Ui<Animator> handAnimator{this, "handAnimator",
                            Clips{{.name = "GuideHandClick", .length = 0.8, .loops = true}}, Clock::Real};

  void showDialog(std::shared_ptr<Node> target);
  std::shared_ptr<Node> target() const override { return isAlive(target_) ? target_ : nullptr; }
  void lateUpdate() override;

 private:
  std::shared_ptr<Node> target_;
};

// Highlights two buttons.
class HeroTwoOptions : public View {
 public:
  HeroTwoOptions() { hide(); }
  Ui<Node> option1{this, "option1"}, option2{this, "option2"};

  Task<> showDialog(Value item, std::shared_ptr<Node> target1, std::shared_ptr<Node> target2,
                    commentary::CommentaryQueue* voice);
  void lateUpdate() override;

 private:
  std::shared_ptr<Node> target1_, target2_;
};

}  // namespace club::demoMatch
