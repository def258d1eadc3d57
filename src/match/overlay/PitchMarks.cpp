// Marks the footballer who has the ball, and adds visual effects to shots and skills.
#include <algorithm>

#include "host/Labels.h"
#include "host/Prop.h"
#include "match/overlay/MatchPanel.h"
#include "tessel/control/addPart.h"

namespace club::match {
namespace {

using namespace playback;

constexpr std::string_view sparklingSkills[] = {"A02", "A07", "A08", "G01", "G02",
                                                "G03", "B03", "D05", "E08"};
constexpr double sparkleTime = 0.9, shotTime = 2;  // in seconds

class PitchMarks final : public MatchPanel {
 public:
  Ui<Prop> ballOwner{this, "EffectSelect"};
  Ui<Prop> ballEffect{this, "ballEffect"}, shootBallEffect{this, "shootBallEffect"};

  explicit PitchMarks(MatchScene& scene) : MatchPanel(scene) {
    for (Prop* const mark : {&*ballOwner, &*ballEffect, &*shootBallEffect}) mark->hide();
    show();
  }

  void onBallOwnerChange(Slot owner) override { highlight(isReplayPlaying() ? Slot{} : owner); }
  void onMatchEvent(const KeyFrame&, MatchState) override { highlight({}); }

  void onPlayerActionStart(const Action& action) override {
    if (action.pass && action.pass->isShowingBallEffect) {
      trail_.stop();
      ballEffect->show();
    } else if (action.isWithBallAction && ballEffect->isShown()) {
      trail_ = run(hideAfter(ballEffect->sharedThis<Prop>(), action.firstTouch));
    }
  }
  void onManualOperateChoice(ManualOperateType choice) override {
    if (choice == ManualOperateType::Pass) ballEffect->show();
  }

  void onShootBallFlyStart() override {
    shootBallEffect->show();
    shot_ = run(hideAfter(shootBallEffect->sharedThis<Prop>(), shotTime));
  }

  void onAthleteBuff(const BuffChange& buff) override {
    const Slot slot = slotOf(buff.onfieldId);
    if (buff.hasBuffEnded || !slot.isAthlete() || !std::ranges::count(sparklingSkills, buff.skillId)) return;
    const auto sparkle = addPart<Prop>(*this, buff.value > 0 ? "PlayerBuff" : "PlayerDebuff");
    run([this, sparkle, slot]() -> Task<> {
      const double startTime = hostTime().realTime;
      for (; hostTime().realTime - startTime < sparkleTime; co_await nextFrame())
        sparkle->worldPosition = positionOf(slot);
      sparkle->destroy();
    });
  }

  void lateUpdate() override {
    if (owner_.isAthlete()) ballOwner->worldPosition = positionOf(owner_);
    ballEffect->worldPosition = shootBallEffect->worldPosition = match.playback.ball.position;
  }

 private:
  Slot owner_;
  TaskHandle trail_, shot_;

  Vec3 positionOf(Slot slot) const { return match.playback.characters[slot].pose.position; }
  void highlight(Slot slot) {
    owner_ = slot;
    ballOwner->show(slot.isAthlete() && !match.info->isDemoMatch);
  }
  static Task<> hideAfter(std::shared_ptr<Prop> mark, double time) {
    co_await seconds(time);
    mark->hide();
  }
};

PANEL(PitchMarks, "pitchMarks", Layer::Athletes);

LABELS({"pitchMarks", hiddenLabel});

}  // namespace
}  // namespace club::match
