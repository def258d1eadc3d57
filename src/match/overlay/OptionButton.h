// One of the player's choices for the man with the ball: a button that lies where it leads to. When a
// receiver is out of sight, a sign at the edge of the screen tells where he is, and is touched in the
// button's place.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "emulator/state/MatchRecord.h"
#include "host/Graphics.h"
#include "host/Prop.h"
#include "playback/WorldCamera.h"
#include "tessel/View.h"

namespace club::match {

struct OptionButton : VmButton {
  static constexpr double width = 80;  // pixels, and as high

  Ui<Image> image{this, "image"}, skillImage{this, "skillImage"};
  Ui<Text> rate{this, "rate"}, playerName{this, "playerName"}, skillName{this, "skillName"};

  emulator::ManualChoice choice;
  Value receiver;                            // of a pass
  playback::Vec3 way;                        // of a dribble
  std::function<playback::Vec3()> place;     // where it leads to
  double liftHeight = 0;                     // pixels above that
  std::vector<std::shared_ptr<Prop>> marks;  // on the grass
  std::shared_ptr<Node> edgeMarker;          // only a receiver has one

  void showSkill(const std::string& skillId);
  void follow(const playback::WorldCamera& camera);
  bool covers(const OptionButton& other) const;
};

}  // namespace club::match
