#include "match/coregame/actionlayer/Occasions.h"

#include <algorithm>
#include <vector>

namespace club::match {

using namespace playback;
using enum MatchEventType;

namespace {

using Facts = const DeadBall&;
constexpr auto ByChance = PlannedScene::Others::ByChance, NextToHero = PlannedScene::Others::NextToHero,
               NextToPlace = PlannedScene::Others::NextToPlace;
constexpr bool extras = true;

constexpr double penaltySpotZ = 44, cornerX = 36.2, cornerZ = 54.5, throwInX = 36.7;
// If a goal was more likely than this, a miss counts as a missed chance.
constexpr double bigChance = 0.3;

// ---- Where ----

template <int x, int z>
Vec3 at(Facts) {
  return {x, 0, z};
}
Vec3 celebrateCorner(Facts now) { return now.shooterPosition.z >= 0 ? Vec3{25, 0, 49} : Vec3{-25, 0, -49}; }
Vec3 goalOfShooter(Facts now) { return {0, 0, 52.0 * sign(now.shooterPosition.z)}; }
Vec3 shooterPosition(Facts now) { return flat(now.shooterPosition); }
Vec3 ballHandlerPosition(Facts now) { return flat(now.positionOf(now.ballHandler)); }
Vec3 foulPosition(Facts now) { return flat(now.positionOf(now.frame.foulAthlete)); }
Vec3 keeperPosition(Facts now) { return {0, 0, std::clamp(now.places[playerGoalkeeper].z, -51.0, 51.0)}; }
Vec3 offsideLine(Facts now) {
  const Vec3 player = foulPosition(now);
  return {player.z > 0 ? touchlineX : -touchlineX, 0, player.z};
}
Vec3 throwInPosition(Facts now) { return {throwInX * sign(now.ball.x), 0, now.ball.z}; }
Vec3 ballPosition(Facts now) { return flat(now.ball); }
Vec3 cornerPosition(Facts now) { return {cornerX * sign(now.ball.x), 0, cornerZ * sign(now.ball.z)}; }
Vec3 penaltySpot(Facts now) { return {0, 0, penaltySpotZ * sign(now.ball.z)}; }

// ---- Who ----

Slot shooter(Facts now) { return now.shooter; }
Slot ballHandler(Facts now) { return now.ballHandler; }
Slot taker(Facts now) { return now.taker; }
Slot foulAthlete(Facts now) { return now.frame.foulAthlete; }
Slot ownKeeper(Facts) { return playerGoalkeeper; }
Slot thrower(Facts now) {
  const auto distance = [&](Slot slot) { return sqrDistanceOnGround(now.places[slot], now.ball); };
  const auto side = std::span(allSlots).subspan(now.ballHandler.isInPlayerTeam() ? teamSize : 0, teamSize);
  return *std::ranges::min_element(side, {}, distance);
}

// ---- When ----

bool always(Facts) { return true; }
bool isFirstHalf(Facts now) { return now.frame.stage == MatchStage::FirstHalf; }
bool isAhead(Facts now) { return now.isPlayerAhead(); }
bool isBehind(Facts now) { return now.isPlayerBehind(); }
bool isLevel(Facts now) { return now.isLevel(); }

bool isFoul(Facts now) { return now.frame.breakReason == MatchBreakReason::Foul; }
bool isOffside(Facts now) { return now.frame.breakReason == MatchBreakReason::Offside; }
template <int side>  // 1 is the assistant referee's side of the pitch, -1 the other side
bool isOffsideAt(Facts now) {
  const Vec3 player = foulPosition(now);
  return isOffside(now) && player.x * side * (player.z > 0 ? 1 : -1) > 20;
}
bool isHurried(Facts now) {
  return thrower(now).isInPlayerTeam() ? now.isPlayerBehind() : now.isPlayerAhead();
}

bool isOwnShot(Facts now) { return now.inShooting && now.shooter.isInPlayerTeam(); }
bool isOpponentShot(Facts now) { return now.inShooting && now.shooter.isOpponent(); }
bool isMissedChance(Facts now) { return isOwnShot(now) && now.goalProbability > bigChance; }
bool isGoalWhileBehind(Facts now) { return isOwnShot(now) && now.isPlayerBehind(); }
bool isOpponentSetPiece(Facts now) {
  return isOpponentShot(now) &&
         (now.shootCauseEvent == PenaltyKick || now.shootCauseEvent == CenterDirectFreeKick);
}

bool isOwnKick(Facts now) { return now.taker.isInPlayerTeam(); }
bool isFirstKick(Facts now) { return now.shootOutKickCount <= 1; }
bool isFirstOwnKick(Facts now) { return isFirstKick(now) && isOwnKick(now); }

bool isDecisiveKick(Facts now) {
  const KeyFrame& frame = now.frame;
  const bool isSecondOfRound = now.shootOutKickCount % 2 == 0;
  const int lead = (frame.playerShootOutScore - frame.opponentShootOutScore) * (isOwnKick(now) ? 1 : -1);
  const int ownLeft = std::max(5 - frame.penaltyShootOutRound, 0);
  const int othersLeft = ownLeft + (isSecondOfRound ? 0 : 1);
  return lead + 1 > othersLeft || -lead > ownLeft;
}
bool isDecisiveOwnKick(Facts now) { return isDecisiveKick(now) && isOwnKick(now); }

bool hasWon(Facts now) { return now.frame.playerShootOutScore > now.frame.opponentShootOutScore; }
bool hasWonByOwnKick(Facts now) { return hasWon(now) && now.shooter.isInPlayerTeam(); }
bool hasLostByOwnKick(Facts now) { return !hasWon(now) && now.shooter.isInPlayerTeam(); }

// ---- The table ----

// A row of the tables below. If several rows match, the first one applies.
struct Occasion {
  MatchEventType event;
  bool (*when)(Facts now);
  std::vector<PlannedScene> plannedScenes;
};

const std::vector<PlannedScene> argue{{"ArgueWithRef", foulPosition, ByChance, foulAthlete, extras}};
const std::vector<PlannedScene> missedShot{{"MissShoot", shooterPosition, NextToHero, shooter, extras}};

const Occasion stops[] = {
    {NontimedKickOff,
     isFirstHalf,
     {{"GroupEnter", at<-32, -52>},
      {"SoloEnter", at<-25, -38>},
      {"HandShake", at<-15, 0>},
      {"RefKickOff", at<0, 0>, NextToPlace},
      {"WaitKickOff", at<0, 0>, NextToPlace, nullptr, extras}}},
    {NontimedKickOff, isBehind, {{"HalfExitLose", at<-28, -44>}}},
    {NontimedKickOff, always, {{"HalfExitDraw", at<-20, -35>}}},

    {GameOver,
     isAhead,
     {{"OverExitWin", at<10, -15>}, {"OverExitWinStep2", at<-8, -44>}, {"OverExitWinStep3", at<-8, -44>}}},
    {GameOver, isLevel, {{"OverExitDraw", at<-20, -35>}, {"OverExitDrawStep2", at<-28, -44>}}},
    {GameOver, isBehind, {{"OverExitLose", at<-20, -25>}, {"OverExitLoseStep2", at<-20, -25>}}},
    {PenaltyShootOutKick, isFirstKick, {{"PenaltyShootOutStretch", at<-25, 0>}}},

    {TimedKickOff, isGoalWhileBehind, {{"GoalPickupBall", goalOfShooter, NextToHero, shooter, extras}}},
    {TimedKickOff,
     isOwnShot,
     {{"Goal", celebrateCorner, NextToHero, shooter, extras},
      {"GoalStep2", celebrateCorner, NextToHero, shooter, extras}}},
    {TimedKickOff,
     isOpponentShot,
     {{"OpponentGoal", celebrateCorner, NextToHero, shooter, extras},
      {"Complain", keeperPosition, NextToHero, ownKeeper, extras}}},
    {TimedKickOff, always, {{"MissShoot", ballHandlerPosition, NextToHero, ballHandler, extras}}},

    {GoalKick, isMissedChance, missedShot},
    {GoalKick, isOpponentSetPiece, {{"GoodDefense", keeperPosition, NextToHero, ownKeeper, extras}}},
    {GoalKick, isOpponentShot, {{"Complain", keeperPosition, NextToHero, ownKeeper, extras}}},
    {CornerKick, isMissedChance, missedShot},
    {CornerKick, isOpponentShot, {{"GoodDefense", keeperPosition, NextToHero, ownKeeper, extras}}},

    {IndirectFreeKick, isOffsideAt<1>, {{"RefOffsideNear", offsideLine, ByChance, nullptr, extras}}},
    {IndirectFreeKick, isOffsideAt<-1>, {{"RefOffsideFar", offsideLine, ByChance, nullptr, extras}}},
    {IndirectFreeKick, isOffside, {{"RefOffsideMiddle", offsideLine, ByChance, nullptr, extras}}},
    {IndirectFreeKick, isFoul, argue},
    {CenterDirectFreeKick, always, argue},
    {WingDirectFreeKick, always, argue},
    {PenaltyKick, always, argue},

    {ThrowIn, isHurried, {{"PickThrowInBall_Hurry", throwInPosition, NextToPlace, thrower, extras}}},
    {ThrowIn, always, {{"PickThrowInBall", throwInPosition, NextToPlace, thrower, extras}}},
};

const Occasion restarts[] = {
    {CenterDirectFreeKick, always, {{"SetBallFreeKick", ballPosition, NextToHero, taker, extras}}},
    {CornerKick, always, {{"SetBallCornerKick", cornerPosition, NextToHero, taker, extras}}},
    {PenaltyKick, isOwnKick, {{"SetBallPenalty", penaltySpot, ByChance, taker, extras}}},
    {PenaltyKick, always, {{"SetBallPenalty_Oppoennt", penaltySpot, ByChance, taker, extras}}},

    {PenaltyShootOutKick,
     isFirstOwnKick,
     {{"PenaltyShootOutUp", penaltySpot, ByChance, taker},
      {"PenaltyShootOutWait", penaltySpot, ByChance, taker, extras}}},
    {PenaltyShootOutKick,
     isFirstKick,
     {{"PenaltyShootOutUp_Opponent", penaltySpot, ByChance, taker},
      {"PenaltyShootOutWait_Opponent", penaltySpot, ByChance, taker, extras}}},
    {PenaltyShootOutKick, isDecisiveOwnKick, {{"PenaltyShootOutWait", penaltySpot, ByChance, taker, extras}}},
    {PenaltyShootOutKick,
     isDecisiveKick,
     {{"PenaltyShootOutWait_Opponent", penaltySpot, ByChance, taker, extras}}},
};

const Occasion shootOutEnds[] = {
    {GameOver,
     hasWonByOwnKick,
     {{"PSO_PlayerWin_PlayerKick", at<0, 0>, ByChance, shooter, extras}, {"ChampionCheer", at<0, 20>}}},
    {GameOver,
     hasWon,
     {{"PSO_PlayerWin_OpponentKick", at<0, 0>, ByChance, shooter, extras}, {"ChampionCheer", at<0, 20>}}},
    {GameOver, hasLostByOwnKick, {{"PSO_OpponentWin_PlayerKick", at<0, 0>, ByChance, shooter, extras}}},
    {GameOver, always, {{"PSO_OpponentWin_OpponentKick", at<0, 0>, ByChance, shooter, extras}}},
};

std::span<const PlannedScene> scenesOf(std::span<const Occasion> occasions, MatchEventType event, Facts now) {
  const auto found = std::ranges::find_if(
      occasions, [&](const Occasion& occasion) { return occasion.event == event && occasion.when(now); });
  return found == occasions.end() ? std::span<const PlannedScene>()
                                  : std::span<const PlannedScene>(found->plannedScenes);
}

}  // namespace

std::span<const PlannedScene> scenesAtStoppage(const DeadBall& now) {
  return scenesOf(stops, now.frame.matchEvent, now);
}
std::span<const PlannedScene> scenesBeforeRestart(const DeadBall& now) {
  return scenesOf(restarts, now.previousEvent, now);
}
std::span<const PlannedScene> scenesAfterShootOut(const DeadBall& now) {
  return scenesOf(shootOutEnds, GameOver, now);
}

const PlannedScene substitutionScene{"SubstitutionUp", [](Facts) -> Vec3 { return {-touchlineX, 0, 0}; },
                                     NextToPlace, nullptr, extras};

}  // namespace club::match
