// One of the 22 athletes or the officials, as he is shown: plain state that time moves on.
#pragma once

#include <deque>
#include <string>

#include "host/PlayerBuilder.h"
#include "playback/MatchFrame.h"

namespace club::playback {

// A look at something, blended in and out.
struct LookAction {
  double startWeight = 0, targetWeight = 0;
  double bodyWeight = 0, headWeight = 1, eyesWeight = 0, clampWeight = 0.5;
  double lookSmoother = 8;
  int targetId = -1;                   // a slot, or one of the numbers that the looks name
  double startTime = 0, duration = 0;  // match time, s
  int ikType = -1;

  double weightAt(double time) const;
};

struct UpperBodyAction {
  std::string actionName;
  double transitionPercent = 0;
};

struct Character : PlayerBuilder {
  // Where he is and what he plays
  Pose pose;
  Action action;  // the one under way
  std::string clip;
  double clipTime = 0;

  // Over the legs' clip
  UpperBodyAction upperBody;
  double upperBodyTimeLeft = 0;  // s
  std::deque<LookAction> looks;

  double brightness = 1;     // times the light of the day, while the player chooses among some
  bool isEqualized = false;  // as high as those whom he touches in a cut scene
  double size() const;       // times that of his model

  void play(const Action& started);
  void play(const UpperBodyAction& started);
  void stopUpperBody() { upperBodyTimeLeft = 0; }
  bool isDoingUpperBodyAction() const { return upperBodyTimeLeft > 0; }
  const LookAction* currentLook(double matchTime) const;

  void advance(double seconds, double matchTime);
};

using Characters = PerSlot<Character, characterCount>;

}  // namespace club::playback
