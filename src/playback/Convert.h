// Converts the simulator's state to the frames that the display plays.
#pragma once

#include "emulator/state/Match.h"
#include "playback/MatchFrame.h"

namespace club::playback {

Slot slotOf(const emulator::Athlete* athlete);

Pose poseOf(const emulator::Athlete& athlete);
Vec3 positionOf(const emulator::Ball& ball);

KeyFrame makeKeyFrame(const emulator::Match& match);
Value statisticsOf(const emulator::Team& team);

Action makeAction(const emulator::Athlete& athlete);
Shot makeShot(const emulator::Athlete& shooter, const emulator::ShootAction& shot);
void addTouches(std::vector<BallTouch>& touches, const emulator::Ball& ball);
DefenceSuccessRates defenceSuccessRates(const emulator::Athlete& athlete);
void addSkillCasts(std::vector<SkillCast>& skills, const emulator::Athlete& athlete);
void addBuffChanges(std::vector<BuffChange>& buffs, const emulator::Athlete& athlete);

}  // namespace club::playback
