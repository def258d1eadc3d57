// Notices about goals, fouls and offsides
#include <map>

#include "core/Lang.h"
#include "host/Labels.h"
#include "match/overlay/AthletePanel.h"
#include "match/overlay/GoalWords.h"

namespace club::match {
namespace {

using namespace playback;

struct GoalInfo final : AthletePanel {
  Ui<Text> time{this, "time"}, event{this, "event"};
  Ui<Animator> animator{this, "animator", slides(0.4)};

  explicit GoalInfo(MatchScene& scene) : AthletePanel(scene) {
    events_.on(ShowPlayerGoalPanel, [this] {
      constexpr double showTime = 1;  // in seconds
      showBriefly(*animator, showTime);
    });
  }

  void onShootBallFlyEnd(ShootResult result) override {
    if (!shouldShowGoal(result)) return;
    const Slot scorer = liveMatch().shooter;
    fill(scorer);
    time->set(minute(liveMatch().time));
    event->set(goalHeadline(++goals_[liveMatch().athleteIdAt(scorer)]));
  }

 private:
  std::map<AthleteId, int> goals_;
  Scope events_{this};
};

PANEL(GoalInfo, "playerGoal", Layer::Notice);

struct FoulPanel final : AthletePanel {
  using AthletePanel::AthletePanel;
  Ui<Text> time{this, "time"}, foulTypeText{this, "foulTypeText"};
  Ui<Animator> animator{this, "animator", slides(0.4)};

  void onMatchEvent(const KeyFrame& frame, MatchState) override {
    if (match.info->isDemoMatch) return;
    switch (frame.matchEvent) {
      case MatchState::CenterDirectFreeKick:
      case MatchState::WingDirectFreeKick:
      case MatchState::PenaltyKick: return display(frame, "match_foul");
      case MatchState::IndirectFreeKick:
        return display(frame, frame.breakReason == BreakReason::Foul ? "match_foul" : "match_offside");
      default: return;
    }
  }

  void display(const KeyFrame& frame, const char* foul) {
    constexpr double showTime = 1.5;  // in seconds
    fill(frame.foulAthlete);
    time->set(minute(frame.time));
    foulTypeText->set(trans(foul));
    showBriefly(*animator, showTime);
  }
};

PANEL(FoulPanel, "foulPanel", Layer::Notice);

LABELS({"playerGoal", "goal"}, {"playerGoal/time", "#"}, {"foulPanel", "whistle"}, {"foulPanel/time", "#"});

}  // namespace
}  // namespace club::match
