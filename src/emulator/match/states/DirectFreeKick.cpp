// Places both teams for a direct free kick, including the wall.
#include <span>

#include "emulator/athlete/Core.h"
#include "emulator/match/states/CrossPlaces.h"
#include "emulator/match/states/MatchStates.h"
#include "emulator/match/states/Placing.h"
#include "emulator/team/TeamRoster.h"

namespace emulator {
namespace {

constexpr double fullWallDistance = 25;  // m from the ball to the goal
constexpr double wallStep = 0.5;
constexpr double wallMenOutsideNearPost = 2;
constexpr double goalkeeperAside = field::halfGoalWidth / 4;

// A sector that must be free for the kicker's run-up and the ball. Athletes in it step aside until they are
// at `clearAngle` from its axis.
struct RunUp {
  Vec2 apex, axis;
  double radius;
  double clearAngle;
};
constexpr double runUpOpening = num::pi / 4;
constexpr double centerRunUp = 15, centerRunUpRadius = 24.5, centerClearAngle = num::pi / 6;
constexpr double wingRunUp = 9, wingRunUpRadius = 18.5, wingClearAngle = num::pi / 8;

void clearRunUp(Match& match, const RunUp& runUp, const Athlete& kicker, std::span<Athlete* const> wall,
                Vec2 ball) {
  forEachAthlete(match, [&](Athlete& athlete) {
    if (&athlete == &kicker || athlete.isGoalkeeper() || contains(wall, &athlete)) return;
    if (!isInSector(athlete.position, runUp.apex, runUp.axis, runUp.radius, runUpOpening)) return;
    const Vec2 fromApex = athlete.position - runUp.apex;
    const double currentAngle = sangle(runUp.axis, fromApex);
    const double wantedAngle = num::ge(currentAngle, 0) ? runUp.clearAngle : -runUp.clearAngle;
    place(athlete, runUp.apex + rotate(fromApex, wantedAngle - currentAngle), ball);
  });
}

// ---- From the centre ----

bool isFromRight(const Match& match, Vec2 ball) {  // as seen by the attackers
  return (num::lt(ball.x, 0) ? -1 : 1) == -match.attackTeam->sign;
}

void placeForShot(Match& match, Vec2 ball) {
  const int attackedEnd = -match.attackTeam->sign;
  const bool isRight = isFromRight(match, ball);
  forEachAthlete(match, [&](Athlete& athlete) {
    const RolePlacement& positions = rolePlacementOf(athlete);
    if (const auto spot = isRight ? positions.rightCenterDirectFreeKick() : positions.centerDirectFreeKick)
      athlete.position = *spot * attackedEnd;
    if (athlete.isGoalkeeper() && athlete.team == match.defenseTeam)
      athlete.position.x = num::lt(ball.x, 0) ? goalkeeperAside : -goalkeeperAside;
    face(athlete, ball);
  });
}

// The wall crosses the line from the ball to the near post, and continues towards the far post.
void buildShotWall(Match& match, Vec2 ball) {
  Team& team = *match.defenseTeam;
  const field::Goal goal = team.goal();
  const Vec2 toGoal = norm(goal.center - ball), across = turnLeft(toGoal);
  const Vec2 middle = ball + toGoal * field::kickerWallDistance;
  const Vec2 nearPost = num::lt(ball.x, 0) ? goal.westPole : goal.eastPole;
  const auto crossing = intersectPoint({middle - across * 50, middle + across * 50}, {nearPost, ball});
  const Vec2 postLine = crossing.empty() ? middle : crossing.front();
  const Vec2 inward = isFromRight(match, ball) ? across : -across;

  auto& wall = team.centerDirectFreeKickWall;
  wall.clear();
  const auto& roles = isFromRight(match, ball) ? team.formation->rightCenterDirectFreeKickWall
                                               : team.formation->centerDirectFreeKickWall;
  const bool isNear = isWithin(ball, goal.center, fullWallDistance);
  for (const Role role : std::span(roles).first(isNear ? 5 : 4)) {
    Athlete* defender = athleteOfRole(team, role);
    if (!defender) continue;
    const double steps = static_cast<double>(wall.size()) - wallMenOutsideNearPost;
    place(*defender, postLine + inward * (wallStep * steps), ball);
    wall.push_back(defender);
  }
}

RunUp runUpToWall(std::span<Athlete* const> wall, Vec2 ball, Vec2 goal) {
  const Vec2 aim = wall.empty() ? goal : (wall.front()->position + wall.back()->position) / 2;
  const Vec2 axis = norm(aim - ball);
  return {ball - axis * centerRunUp, axis, centerRunUpRadius, centerClearAngle};
}

// ---- From the wing ----

void buildCrossWall(Match& match, const FixedVec<Athlete*, teamSize>& defenders, Vec2 ball) {
  const Vec2 toGoal = norm(match.defenseTeam->goal().center - ball);
  const Vec2 firstPosition = ball + toGoal * field::kickerWallDistance;
  // The two outfield athletes who intercept worst form the wall.
  match.defenseTeam->wingDirectFreeKickWall = {defenders[8], defenders[9]};
  place(*defenders[8], firstPosition, ball);
  place(*defenders[9], firstPosition + turnRight(toGoal) * wallStep, ball);
}

}  // namespace

void startCenterDirectFreeKick(Match& match) {
  const Vec2 ball = match.foulPosition, goal = match.defenseTeam->goal().center;
  Athlete& shooter = *match.attackTeam->freeKickShootPlayer;
  const auto& wall = match.defenseTeam->centerDirectFreeKickWall;
  placeForShot(match, ball);
  buildShotWall(match, ball);
  setUpKick(shooter, randomKickClip(shooter, Tag::CenterDirectFreeKick), ball, goal,
            UpComingAction::CenterDirectFreeKick);
  clearRunUp(match, runUpToWall(wall, ball, goal), shooter, wall, ball);
  updateTeamsAndBall(match);
}

void startWingDirectFreeKick(Match& match) {
  const Vec2 ball = match.foulPosition;
  Athlete& kicker = *match.attackTeam->freeKickPassPlayer;
  match.candidateWingDirectFreeKickTargets =
      placeAttackersForCross(match, kicker, SkillId::FreeKickMaster, ball);
  buildCrossWall(match, placeDefendersForCross(match, ball), ball);
  setUpKick(kicker, randomKickClip(kicker, Tag::WingDirectFreeKick), ball,
            getPenaltyKickPosition(*match.attackTeam), UpComingAction::WingDirectFreeKick);

  const Vec2 axis = norm(match.defenseTeam->goal().center - kicker.position);
  clearRunUp(match, {kicker.position - axis * wingRunUp, axis, wingRunUpRadius, wingClearAngle}, kicker,
             match.defenseTeam->wingDirectFreeKickWall, ball);
  updateTeamsAndBall(match);
}

}  // namespace emulator
