// A mark that follows an athlete, above his head. Also the base class of labels with more information.
#pragma once

#include "match/coregame/MatchScene.h"
#include "tessel/View.h"

namespace club::match {

class AthleteMarker : public View {
 public:
  AthleteMarker(const MatchScene& match, playback::Slot slot) : match_(match), slot_(slot) {}
  void lateUpdate() override;

 protected:
  bool isInSight() const;  // true if the mark is inside the camera's picture

 private:
  const MatchScene& match_;
  playback::Slot slot_;
  playback::Vec3 head() const;
};

// Shows the icon of a skill, which fades out after a few seconds of real time.
class PlayerSkillIcon : public AthleteMarker {
 public:
  using AthleteMarker::AthleteMarker;
  Ui<Image> icon{this, "icon"};

  void initialSkillIcon(const std::string& name, double showTime = 5);
  void lateUpdate() override;

 private:
  TaskHandle fadeAnimation_;
  Task<> showFor(double time);
};

}  // namespace club::match
