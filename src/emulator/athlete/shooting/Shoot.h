// Shooting: the decision to shoot, and the steps of a shot until the ball is struck
#pragma once

#include "emulator/animations/ClipLists.h"
#include "emulator/libs/Vec2.h"
#include "emulator/state/Action.h"
#include "emulator/state/MatchRecord.h"

namespace emulator {

struct Athlete;
struct QueuedClip;
struct Match;

inline constexpr double maxBlockerDistance = 3;  // m

bool isShotFromSetPiece(const Match& match);
const QueuedClip& kickClip(const Athlete& shooter);

// ---- The choice ----
bool isInNormalShootArea(const Athlete& athlete);
void calculateShoot(Athlete& athlete);  // fills `candidateShootActions`
ShootAction getRandomShootAction(Athlete& athlete);
void chooseShotFromAnyDistance(Athlete& athlete);
void manualShoot(Athlete& athlete);
void selectShootAnimation(Athlete& athlete, Tag tag);

// ---- The steps of a shot, in this order ----
void judgeTigerShoot(Athlete& athlete);
void judgeImpactWave(Athlete& athlete);
void preShoot(Athlete& athlete);
// The result is final unless the user aims the shot.
void decideShotResult(Athlete& athlete);
void shootPause(Athlete& athlete);  // lets the user aim, one frame before the ball is struck
void touchShoot(Athlete& athlete, const AimedShot& shot);
void shoot(Athlete& athlete);

}  // namespace emulator
