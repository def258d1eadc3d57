// A button on the pitch for choosing a pass, dribble or shot
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "emulator/state/MatchRecord.h"
#include "host/Graphics.h"
#include "host/Prop.h"
#include "host/TerminalOnlyText.h"
#include "playback/WorldCamera.h"
#include "tessel/View.h"

namespace club::match {

struct OptionButton : VmButton {
  static constexpr double width = 80;

  Ui<Image> image{this, "image"}, skillImage{this, "skillImage"};
  Ui<Text> rate{this, "rate"}, playerName{this, "playerName"}, skillName{this, "skillName"};
  Ui<TerminalOnlyText> offsideWarning{this, "offsideWarning"};  // on phones, the player sees the defenders
  Ui<TerminalOnlyText> distance{this, "distance"};              // of a shot, which has no rate yet
  Ui<TerminalOnlyText> directionName{this, "directionName"};    // of a dribble

  emulator::ManualChoice choice;
  Value receiver;
  playback::Vec3 direction;
  std::function<playback::Vec3()> targetPoint;
  double pixelsAboveTarget = 0;
  std::vector<std::shared_ptr<Prop>> marks;
  std::shared_ptr<Node> edgeMarker;

  void showSkill(const std::string& skillId);
  void follow(const playback::WorldCamera& camera);
  bool covers(const OptionButton& button) const;
};

}  // namespace club::match
