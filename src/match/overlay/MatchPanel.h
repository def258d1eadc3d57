// Base class for the panels of a match, such as the score bar. A panel is hidden until it shows itself.
//
//   struct FoulNotice final : MatchPanel {
//     using MatchPanel::MatchPanel;
//     Ui<Text> name{this, "name"};
//     Ui<Animator> animator{this, "animator", slides(0.5)};
//
//     void onMatchEvent(const KeyFrame& frame, MatchState) override {
//       if (!frame.foulAthlete) return;
//       name->set(athleteRecordAt(frame.foulAthlete)["name"]);
//       showBriefly(*animator, 3);
//     }
//   };
//   PANEL(FoulNotice, "foulPanel", Layer::Notice);
#pragma once

#include "libs/Registered.h"
#include "match/coregame/MatchScene.h"
#include "tessel/View.h"

namespace club::match {

class MatchPanel : public View, public playback::MatchListener {
 public:
  explicit MatchPanel(MatchScene& scene) : match(scene) { hide(); }

 protected:
  MatchScene& match;

  const playback::LiveMatch& liveMatch() const { return match.playback.live; }
  Value athleteRecordAt(playback::Slot slot) const;
  bool isReplayPlaying() const { return match.playback.replays.isPlaying(); }
  std::string minute(double time) const;
  // Includes the goal that `scorer` has just scored, if any.
  std::string scoreText(playback::Slot scorer = {}) const;
  bool shouldShowGoal(playback::ShootResult result) const;

  void showBriefly(Animator& animator, double duration, std::function<void()> then = {});
  static Clips slides(double seconds) { return {{"MoveIn", seconds}, {"MoveOut", seconds}}; }

 private:
  TaskHandle animation_;
};

inline constexpr Event<bool> ShowStatePanel{"NoteMenu.ToggleStatePanel"};
// Opens the notice that names the scorer of a goal.
inline constexpr Event<> ShowPlayerGoalPanel{"FightMenuManager.ShowPlayerGoalPanel"};

struct PanelKind {
  const char* name;
  Layer layer;
  std::shared_ptr<MatchPanel> (*make)(MatchScene& match);
};

template <std::derived_from<MatchPanel> T>
std::shared_ptr<MatchPanel> makePanel(MatchScene& match) {
  return make<T>(match);
}

}  // namespace club::match

#define PANEL(Type, name, layer) \
  REGISTER(::club::match::PanelKind, {name, layer, &::club::match::makePanel<Type>})
