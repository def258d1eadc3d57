#include "emulator/match/states/Placing.h"

#include "emulator/athlete/moving/ClipChoice.h"
#include "emulator/match/BallPlay.h"
#include "emulator/state/Match.h"

namespace emulator {
namespace {

bool suits(const Clip& kick, PreferredFoot foot) {
  switch (foot) {
    case PreferredFoot::Left: return kick.foot == Foot::Left;
    case PreferredFoot::Right: return kick.foot == Foot::Right;
    default: return true;
  }
}

}  // namespace

const RolePlacement& rolePlacementOf(const Athlete& athlete) {
  const FormationRole& formationRole = athlete.team->formation->athlete(athlete.role);
  return athlete.team == athlete.match->attackTeam ? formationRole.attack : formationRole.defense;
}

void place(Athlete& athlete, Vec2 position, Vec2 facedPoint) {
  athlete.position = position;
  face(athlete, facedPoint);
}

void giveBallToTaker(Athlete& taker, UpComingAction setPiece) {
  setOwner(ball(taker), taker);
  taker.upComingAction = setPiece;
}

const Clip& randomKickClip(Athlete& taker, Tag tag) {
  return *selectAnimation(taker, clipsWithTag(tag),
                          [&](const Clip& kick) { return suits(kick, taker.foot); });
}

void setUpKick(Athlete& taker, const Clip& kick, Vec2 spot, Vec2 target, UpComingAction setPiece) {
  const double kickAngle = kick.outAngle ? kick.outAngle->start : 0;
  taker.bodyDirection = rotate(norm(target - spot), -kickAngle);
  taker.position = spot - vyrotate(kick.firstTouchBallPosition, taker.bodyDirection);
  giveBallToTaker(taker, setPiece);
  ball(taker).position = spot;
  pushAnimation(taker, kick, true, taker.bodyDirection);
}

}  // namespace emulator
