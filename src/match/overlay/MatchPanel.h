// A part of what the player sees over the match, in a file of its own. It is told what happens in the match,
// and shows and hides itself. At first it is hidden.
//
//   struct FoulNotice final : MatchPanel {
//     using MatchPanel::MatchPanel;
//     Ui<Text> name{this, "name"};
//     Ui<Animator> animator{this, "animator", slides(0.5)};
//
//     void onMatchEvent(const KeyFrame& frame, MatchEventType) override {
//       if (!frame.foulAthlete) return;
//       name->set(athleteAt(frame.foulAthlete)["name"]);
//       showFor(*animator, 3);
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

  const playback::LiveMatch& facts() const { return match.playback.live; }
  Value athleteAt(playback::Slot slot) const;  // his record, absent for nobody
  bool isInReplay() const { return match.playback.replays.isPlaying(); }
  std::string minute(double time) const;  // "23'", from s since kick-off
  // "2 - 1", and with it a goal that has just fallen: the match counts it a moment after the ball is in.
  std::string scoreText(playback::Slot scorer = {}) const;
  // Kicks of a shoot-out have a bar of their own, and a script tells of its goals itself.
  bool isGoalToShow(playback::ShootResult result) const;

  // A notice shows, slides in, stays for some seconds, slides out and hides. Called again meanwhile, it
  // begins anew.
  void showFor(Animator& animator, double stay, std::function<void()> then = {});
  static Clips slides(double seconds) { return {{"MoveIn", seconds}, {"MoveOut", seconds}}; }

 private:
  TaskHandle animation_;
};

// The match menu has a button for it, and the panel itself closes with a touch.
inline constexpr Event<bool> ShowStatePanel{"NoteMenu.ToggleStatePanel"};
// The new score has been shown: now for who scored.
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
