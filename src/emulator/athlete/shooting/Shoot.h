// Shooting: from the choice through the pause for a touch shot to the release.
#pragma once

#include <optional>

#include "emulator/animations/ClipLists.h"
#include "emulator/libs/Time.h"
#include "emulator/libs/Vec2.h"
#include "emulator/state/Action.h"
#include "emulator/state/MatchRecord.h"

namespace emulator {

struct Athlete;
struct ClipEntry;
struct Match;

inline constexpr double blockReach = 3;  // m from the shooter: how near opponents have to be

bool isShotFromSpot(const Match& match);
const ClipEntry& kickOf(const Athlete& shooter);  // the kick that he plays or is about to play

// ---- The choice ----
bool isInNormalShootArea(const Athlete& athlete);
void calculateShoot(Athlete& athlete);  // fills his candidate shots
ShootAction getNewShootAction(const Athlete& athlete, Vec2 target);
ShootAction getRandomShootAction(Athlete& athlete);  // at a random point between the posts; one draw
void calculateNoAreaConstraintShootAction(Athlete& athlete);
void manualShoot(Athlete& athlete);  // the user's choice
void selectShootAnimation(Athlete& athlete, Tag tag);

// ---- One shot, in this order ----
void judgeTigerShoot(Athlete& athlete);
void judgeImpactWave(Athlete& athlete);
void preShoot(Athlete& athlete);
// The computer's assessment, made by the frame step in the frame of the pre-shot: becomes the chosen shot.
// This and the touch shot stand in ShotOutcome.cpp.
void assessShoot(Athlete& athlete);
bool isPreShootEndFrame(const Athlete& athlete, Time time, Time offset = 0);
void shootPause(Athlete& athlete);  // one frame before the release the user may shoot by touch
void touchShoot(Athlete& athlete, const TouchShot& shot);
void shoot(Athlete& athlete);

}  // namespace emulator
