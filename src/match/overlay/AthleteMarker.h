// Markers that stay above a footballer's head
#pragma once

#include "match/coregame/MatchScene.h"
#include "tessel/View.h"

namespace club::match {

class AthleteMarker : public View {
 public:
  AthleteMarker(const MatchScene& match, playback::Slot slot) : match_(match), slot_(slot) {}
  void lateUpdate() override;

 protected:
  bool isInSight() const;

 private:
  const MatchScene& match_;
  playback::Slot slot_;
};

class PlayerSkillIcon : public AthleteMarker {
 public:
  using AthleteMarker::AthleteMarker;
  Ui<Image> icon{this, "icon"};

  void showSkillIcon(const std::string& name, double showTime = 5);
  void lateUpdate() override;

 private:
  TaskHandle fadeAnimation_;
  Task<> fadeOutAfter(double time);
};

}  // namespace club::match
