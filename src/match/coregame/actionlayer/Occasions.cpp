#include "match/coregame/actionlayer/Occasions.h"

#include <algorithm>
#include <vector>

namespace club::match {

using namespace playback;
using enum MatchState;

namespace {

using Facts = const DeadBall&;
constexpr auto ByChance = PlannedScene::Others::ByChance, NextToHero = PlannedScene::Others::NextToHero,
               NextToPlace = PlannedScene::Others::NextToPlace;
constexpr bool withBystanders = true;

constexpr double cornerX = 36.2, cornerZ = 54.5, throwInX = 36.7;
constexpr double bigChance = 0.3;  // probability of a goal

// ---- Where ----

template <int x, int z>
Vec3 point(Facts) {
  return {x, 0, z};
}
Vec3 celebrateCorner(Facts facts) { return facts.shotPosition.z >= 0 ? Vec3{25, 0, 49} : Vec3{-25, 0, -49}; }
Vec3 goalOfShooter(Facts facts) { return {0, 0, 52.0 * sign(facts.shotPosition.z)}; }
Vec3 shotPosition(Facts facts) { return flat(facts.shotPosition); }
Vec3 ballHandlerPosition(Facts facts) { return flat(facts.positionOf(facts.ballHandler)); }
Vec3 foulPosition(Facts facts) { return flat(facts.positionOf(facts.frame.foulAthlete)); }
Vec3 keeperPosition(Facts facts) {
  return {0, 0, std::clamp(facts.positions[playerGoalkeeper].z, -51.0, 51.0)};
}
Vec3 offsideLine(Facts facts) {
  const Vec3 player = foulPosition(facts);
  return {player.z > 0 ? touchlineX : -touchlineX, 0, player.z};
}
Vec3 throwInPosition(Facts facts) { return {throwInX * sign(facts.ball.x), 0, facts.ball.z}; }
Vec3 ballPosition(Facts facts) { return flat(facts.ball); }
Vec3 cornerPosition(Facts facts) { return {cornerX * sign(facts.ball.x), 0, cornerZ * sign(facts.ball.z)}; }
Vec3 penaltySpot(Facts facts) { return {0, 0, penaltySpotZ * sign(facts.ball.z)}; }

// ---- Who ----

Slot shooter(Facts facts) { return facts.shooter; }
Slot ballHandler(Facts facts) { return facts.ballHandler; }
Slot taker(Facts facts) { return facts.taker; }
Slot foulAthlete(Facts facts) { return facts.frame.foulAthlete; }
Slot ownKeeper(Facts) { return playerGoalkeeper; }
Slot thrower(Facts facts) {
  const auto distance = [&](Slot slot) { return sqrDistanceOnGround(facts.positions[slot], facts.ball); };
  // The team that put the ball out doesn't throw.
  const auto side =
      std::span(athleteSlots).subspan(facts.ballHandler.isInPlayerTeam() ? teamSize : 0, teamSize);
  return *std::ranges::min_element(side, {}, distance);
}

// ---- When ----

bool always(Facts) { return true; }
bool isFirstHalf(Facts facts) { return facts.frame.stage == MatchStage::FirstHalf; }
bool isAhead(Facts facts) { return facts.isPlayerAhead(); }
bool isBehind(Facts facts) { return facts.isPlayerBehind(); }
bool isLevel(Facts facts) { return facts.isLevel(); }

bool isFoul(Facts facts) { return facts.frame.breakReason == BreakReason::Foul; }
bool isOffside(Facts facts) { return facts.frame.breakReason == BreakReason::Offside; }
template <int side>  // 1 is the assistant referee's side of the pitch, and -1 is the far side
bool isOffsideAt(Facts facts) {
  const Vec3 player = foulPosition(facts);
  return isOffside(facts) && player.x * side * (player.z > 0 ? 1 : -1) > 20;
}
bool isHurried(Facts facts) {
  return thrower(facts).isInPlayerTeam() ? facts.isPlayerBehind() : facts.isPlayerAhead();
}

bool isOwnShot(Facts facts) { return facts.inShooting && facts.shooter.isInPlayerTeam(); }
bool isOpponentShot(Facts facts) { return facts.inShooting && facts.shooter.isOpponent(); }
bool isMissedChance(Facts facts) { return isOwnShot(facts) && facts.goalProbability > bigChance; }
bool isGoalWhileBehind(Facts facts) { return isOwnShot(facts) && facts.isPlayerBehind(); }
bool isOpponentSetPiece(Facts facts) {
  return isOpponentShot(facts) &&
         (facts.shootCauseEvent == PenaltyKick || facts.shootCauseEvent == CenterDirectFreeKick);
}

bool isOwnKick(Facts facts) { return facts.taker.isInPlayerTeam(); }
bool isFirstKick(Facts facts) { return facts.shootOutKickNumber <= 1; }
bool isFirstOwnKick(Facts facts) { return isFirstKick(facts) && isOwnKick(facts); }

bool isDecisiveKick(Facts facts) {
  const KeyFrame& frame = facts.frame;
  const bool isSecondOfRound = facts.shootOutKickNumber % 2 == 0;
  const int lead = (frame.playerShootOutScore - frame.opponentShootOutScore) * (isOwnKick(facts) ? 1 : -1);
  const int takerKicksLeft = std::max(5 - frame.penaltyShootOutRound, 0);  // after this kick
  const int otherKicksLeft = takerKicksLeft + (isSecondOfRound ? 0 : 1);
  const bool winsByScoring = lead + 1 > otherKicksLeft, losesByMissing = -lead > takerKicksLeft;
  return winsByScoring || losesByMissing;
}
bool isDecisiveOwnKick(Facts facts) { return isDecisiveKick(facts) && isOwnKick(facts); }

bool hasWon(Facts facts) { return facts.frame.playerShootOutScore > facts.frame.opponentShootOutScore; }
bool hasWonByOwnKick(Facts facts) { return hasWon(facts) && facts.shooter.isInPlayerTeam(); }
bool hasLostByOwnKick(Facts facts) { return !hasWon(facts) && facts.shooter.isInPlayerTeam(); }

// ---- The table ----

// A row of the tables below. If several rows match, the first one applies.
struct Occasion {
  MatchState event;
  bool (*condition)(Facts facts);
  std::vector<PlannedScene> plannedScenes;
};

const std::vector<PlannedScene> argument{
    {"ArgueWithRef", foulPosition, ByChance, foulAthlete, withBystanders}};
const std::vector<PlannedScene> missedShotReaction{
    {"MissShoot", shotPosition, NextToHero, shooter, withBystanders}};

const Occasion stops[] = {
    {NontimedKickOff,
     isFirstHalf,
     {{"GroupEnter", point<-32, -52>},
      {"SoloEnter", point<-25, -38>},
      {"HandShake", point<-15, 0>},
      {"RefKickOff", point<0, 0>, NextToPlace},
      {"WaitKickOff", point<0, 0>, NextToPlace, nullptr, withBystanders}}},
    {NontimedKickOff, isBehind, {{"HalfExitLose", point<-28, -44>}}},
    {NontimedKickOff, always, {{"HalfExitDraw", point<-20, -35>}}},

    {GameOver,
     isAhead,
     {{"OverExitWin", point<10, -15>},
      {"OverExitWinStep2", point<-8, -44>},
      {"OverExitWinStep3", point<-8, -44>}}},
    {GameOver, isLevel, {{"OverExitDraw", point<-20, -35>}, {"OverExitDrawStep2", point<-28, -44>}}},
    {GameOver, isBehind, {{"OverExitLose", point<-20, -25>}, {"OverExitLoseStep2", point<-20, -25>}}},
    {PenaltyShootOutKick, isFirstKick, {{"PenaltyShootOutStretch", point<-25, 0>}}},

    {TimedKickOff,
     isGoalWhileBehind,
     {{"GoalPickupBall", goalOfShooter, NextToHero, shooter, withBystanders}}},
    {TimedKickOff,
     isOwnShot,
     {{"Goal", celebrateCorner, NextToHero, shooter, withBystanders},
      {"GoalStep2", celebrateCorner, NextToHero, shooter, withBystanders}}},
    {TimedKickOff,
     isOpponentShot,
     {{"OpponentGoal", celebrateCorner, NextToHero, shooter, withBystanders},
      {"Complain", keeperPosition, NextToHero, ownKeeper, withBystanders}}},
    // An own goal
    {TimedKickOff, always, {{"MissShoot", ballHandlerPosition, NextToHero, ballHandler, withBystanders}}},

    {GoalKick, isMissedChance, missedShotReaction},
    {GoalKick, isOpponentSetPiece, {{"GoodDefense", keeperPosition, NextToHero, ownKeeper, withBystanders}}},
    {GoalKick, isOpponentShot, {{"Complain", keeperPosition, NextToHero, ownKeeper, withBystanders}}},
    {CornerKick, isMissedChance, missedShotReaction},
    {CornerKick, isOpponentShot, {{"GoodDefense", keeperPosition, NextToHero, ownKeeper, withBystanders}}},

    {IndirectFreeKick, isOffsideAt<1>, {{"RefOffsideNear", offsideLine, ByChance, nullptr, withBystanders}}},
    {IndirectFreeKick, isOffsideAt<-1>, {{"RefOffsideFar", offsideLine, ByChance, nullptr, withBystanders}}},
    {IndirectFreeKick, isOffside, {{"RefOffsideMiddle", offsideLine, ByChance, nullptr, withBystanders}}},
    {IndirectFreeKick, isFoul, argument},
    {CenterDirectFreeKick, always, argument},
    {WingDirectFreeKick, always, argument},
    {PenaltyKick, always, argument},

    {ThrowIn, isHurried, {{"PickThrowInBall_Hurry", throwInPosition, NextToPlace, thrower, withBystanders}}},
    {ThrowIn, always, {{"PickThrowInBall", throwInPosition, NextToPlace, thrower, withBystanders}}},
};

const Occasion restarts[] = {
    {CenterDirectFreeKick, always, {{"SetBallFreeKick", ballPosition, NextToHero, taker, withBystanders}}},
    {CornerKick, always, {{"SetBallCornerKick", cornerPosition, NextToHero, taker, withBystanders}}},
    {PenaltyKick, isOwnKick, {{"SetBallPenalty", penaltySpot, ByChance, taker, withBystanders}}},
    {PenaltyKick, always, {{"SetBallPenalty_Oppoennt", penaltySpot, ByChance, taker, withBystanders}}},

    {PenaltyShootOutKick,
     isFirstOwnKick,
     {{"PenaltyShootOutUp", penaltySpot, ByChance, taker},
      {"PenaltyShootOutWait", penaltySpot, ByChance, taker, withBystanders}}},
    {PenaltyShootOutKick,
     isFirstKick,
     {{"PenaltyShootOutUp_Opponent", penaltySpot, ByChance, taker},
      {"PenaltyShootOutWait_Opponent", penaltySpot, ByChance, taker, withBystanders}}},
    {PenaltyShootOutKick,
     isDecisiveOwnKick,
     {{"PenaltyShootOutWait", penaltySpot, ByChance, taker, withBystanders}}},
    {PenaltyShootOutKick,
     isDecisiveKick,
     {{"PenaltyShootOutWait_Opponent", penaltySpot, ByChance, taker, withBystanders}}},
};

const Occasion shootOutEnds[] = {
    {GameOver,
     hasWonByOwnKick,
     {{"PSO_PlayerWin_PlayerKick", point<0, 0>, ByChance, shooter, withBystanders},
      {"ChampionCheer", point<0, 20>}}},
    {GameOver,
     hasWon,
     {{"PSO_PlayerWin_OpponentKick", point<0, 0>, ByChance, shooter, withBystanders},
      {"ChampionCheer", point<0, 20>}}},
    {GameOver,
     hasLostByOwnKick,
     {{"PSO_OpponentWin_PlayerKick", point<0, 0>, ByChance, shooter, withBystanders}}},
    {GameOver, always, {{"PSO_OpponentWin_OpponentKick", point<0, 0>, ByChance, shooter, withBystanders}}},
};

std::span<const PlannedScene> scenesOf(std::span<const Occasion> occasions, MatchState event, Facts facts) {
  const auto found = std::ranges::find_if(occasions, [&](const Occasion& occasion) {
    return occasion.event == event && occasion.condition(facts);
  });
  return found == occasions.end() ? std::span<const PlannedScene>()
                                  : std::span<const PlannedScene>(found->plannedScenes);
}

}  // namespace

std::span<const PlannedScene> scenesAtStoppage(const DeadBall& deadBall) {
  return scenesOf(stops, deadBall.frame.matchEvent, deadBall);
}
std::span<const PlannedScene> scenesBeforeRestart(const DeadBall& deadBall) {
  return scenesOf(restarts, deadBall.previousEvent, deadBall);
}
std::span<const PlannedScene> scenesAfterShootOut(const DeadBall& deadBall) {
  return scenesOf(shootOutEnds, GameOver, deadBall);
}

const PlannedScene substitutionScene{"SubstitutionUp", [](Facts) -> Vec3 { return {-touchlineX, 0, 0}; },
                                     NextToPlace, nullptr, withBystanders};

}  // namespace club::match
