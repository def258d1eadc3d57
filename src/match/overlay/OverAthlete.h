// Stays over an athlete's head, wherever he runs: a mark by itself, and the base of what tells more.
#pragma once

#include "match/coregame/MatchScene.h"
#include "tessel/View.h"

namespace club::match {

class OverAthlete : public View {
 public:
  OverAthlete(const MatchScene& match, playback::Slot slot) : match_(match), slot_(slot) {}
  void lateUpdate() override;

 protected:
  bool isInSight() const;  // of the camera

 private:
  const MatchScene& match_;
  playback::Slot slot_;
  playback::Vec3 head() const;
};

// The icon of a skill, for some seconds of real time. Then it fades.
class PlayerSkillIcon : public OverAthlete {
 public:
  using OverAthlete::OverAthlete;
  Ui<Image> icon{this, "icon"};

  void initialSkillIcon(const std::string& name, double showTime = 5);
  void lateUpdate() override;

 private:
  TaskHandle showing_;
  Task<> showFor(double time);
};

}  // namespace club::match
