// A footballer or official on screen: his pose, current clip, and the direction in which he looks
#pragma once

#include <deque>
#include <string>

#include "host/PlayerBuilder.h"
#include "playback/MatchFrame.h"

namespace club::playback {

// Weights are fractions. They tell the engine how far the athlete turns.
struct GazeAction {
  double startWeight = 0, targetWeight = 0;
  double bodyWeight = 0, headWeight = 1, eyesWeight = 0, clampWeight = 0.5;
  double lookSmoother = 8;
  int targetId = -1;  // a slot, or a number from `IKTargetId`
  double startTime = 0, duration = 0;
  int ikType = -1;

  double weightAt(double time) const;
};

struct UpperBodyAction {
  std::string actionName;
  double transitionPercent = 0;  // a fraction
};

struct Character : PlayerBuilder {
  // ---- Position and animation ----
  Pose pose;
  Action action;
  std::string clip;
  double elapsedClipTime = 0;

  // ---- Upper body and head, which move in addition to the clip ----
  UpperBodyAction upperBodyAction;  // played by the engine
  double upperBodyTimeLeft = 0;     // in seconds
  std::deque<GazeAction> gazeActions;

  double brightness = 1;
  // For cut scenes in which characters touch each other
  bool hasStandardHeight = false;
  double heightScale() const;  // the engine scales the model by this factor

  void play(const Action& newAction);
  void play(const UpperBodyAction& newAction);
  void stopUpperBodyAction() { upperBodyTimeLeft = 0; }
  bool isDoingUpperBodyAction() const { return upperBodyTimeLeft > 0; }
  const GazeAction* currentGazeAction(double matchTime) const;

  void advance(double seconds, double matchTime);
};

using Characters = PerSlot<Character, characterCount>;

}  // namespace club::playback
