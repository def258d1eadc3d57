// A part of the display over the match, in its own file. It listens to the match, and shows and hides itself.
// At first it is hidden.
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
  Value athleteAt(playback::Slot slot) const;  // his record; absent if there is nobody
  bool isInReplay() const { return match.playback.replays.isPlaying(); }
  std::string minute(double time) const;  // "23'"; takes seconds since kick-off
  // "2 - 1". `scorer` adds a goal that has just been scored, because the match counts it slightly later.
  std::string scoreText(playback::Slot scorer = {}) const;
  // Returns false for kicks of a shoot-out, which have their own bar, and for goals of a script.
  bool isGoalToShow(playback::ShootResult result) const;

  // Shows a notice: it slides in, stays for some seconds, slides out and hides. Another call restarts it.
  void showFor(Animator& animator, double stay, std::function<void()> then = {});
  static Clips slides(double seconds) { return {{"MoveIn", seconds}, {"MoveOut", seconds}}; }

 private:
  TaskHandle animation_;
};

// Sent by the button in the match menu. The panel closes by itself when it's tapped.
inline constexpr Event<bool> ShowStatePanel{"NoteMenu.ToggleStatePanel"};
// Sent after the new score was shown: now the scorer can be shown.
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
