#include "match/coregame/actionlayer/UpperBodyLayerHandler.h"

#include <algorithm>
#include <span>
#include <string_view>

#include "playback/Nearby.h"

namespace club::match {

using namespace playback;

namespace {

constexpr double watchRadius = 4;                    // in metres
constexpr double sqrReach = 4, sqrMarkingReach = 2;  // in square metres
constexpr std::string_view disturbingSkill = "A02";

// ---- Arm clips ----

struct UpperBodyClip {
  std::string_view name;
  double transitionPercent;
};
using UpperBodyClips = std::span<const UpperBodyClip>;
struct BothSides {
  UpperBodyClips left, right;
  UpperBodyClips on(bool isRight) const { return isRight ? right : left; }
};

constexpr UpperBodyClip callLeft[] = {{"G_A01_1", 0.92}, {"G_A02_1", 0.9}};
constexpr UpperBodyClip callRight[] = {{"G_A01", 0.92}, {"G_A02", 0.9}};
constexpr UpperBodyClip chaseLeft[] = {{"G_K01_1", 0.86}, {"G_K10", 0.86}};
constexpr UpperBodyClip chaseRight[] = {{"G_K01", 0.86}, {"G_K10_1", 0.86}};
constexpr UpperBodyClip antiLeft[] = {{"G_K04_1", 0.83}, {"G_K08_1", 0.86}, {"G_K09_1", 0.86}};
constexpr UpperBodyClip antiRight[] = {{"G_K04", 0.83}, {"G_K08", 0.86}, {"G_K09", 0.86}};
constexpr UpperBodyClip stealLeft[] = {{"G_K08_1", 0.86}}, stealRight[] = {{"G_K08", 0.86}};
constexpr BothSides callForBall{callLeft, callRight}, chaseDefense{chaseLeft, chaseRight},
    antiDefenses{antiLeft, antiRight}, stealDefense{stealLeft, stealRight};
constexpr UpperBodyClip markDefense[] = {{"G_K05", 0.86}};

// `G_Z04` and `G_Z06` are listed twice, so that they are chosen more often.
constexpr UpperBodyClip cheerShooter[] = {{"G_Z03", 0.96}, {"G_Z04", 0.96}, {"G_Z05", 0.96}, {"G_Z06", 0.96},
                                          {"G_Z07", 0.96}, {"G_Z04", 0.96}, {"G_Z06", 0.96}};
// Half the clips are empty, so only about half the athletes cheer.
constexpr UpperBodyClip cheerNonShooter[] = {
    {"G_Z01", 0.96}, {"G_Z03", 0.96}, {"G_Z04", 0.96}, {"G_Z06", 0.96}, {"G_Z07", 0.96}, {}, {}, {}, {}, {}};

// ---- Running clips ----

constexpr std::string_view forwardClips[] = {"B_R001",   "B_R001_1", "B_R001_2", "B_R001_3", "B_R001_4",
                                             "B_R001_5", "B_R001_6", "B_R001_7", "B_R001_8", "B_R001_9"};
constexpr std::string_view leftwardClips[] = {"B_R007",   "B_R007_1", "B_R007_3", "B_R009",
                                              "B_R009_1", "B_R009_2", "B_R022_1", "B_R024_2",
                                              "B_R025",   "B_R025_2", "B_R034"};
constexpr std::string_view rightwardClips[] = {"B_R006",   "B_R006_1", "B_R006_3", "B_R008",
                                               "B_R008_1", "B_R008_2", "B_R023_1", "B_R026",
                                               "B_R026_2", "B_R027",   "B_R035"};

bool isRunningForward(std::string_view clip) { return std::ranges::count(forwardClips, clip) > 0; }
bool isRunningLeftward(std::string_view clip) { return std::ranges::count(leftwardClips, clip) > 0; }
bool isRunningRightward(std::string_view clip) { return std::ranges::count(rightwardClips, clip) > 0; }

void play(Character& athlete, UpperBodyClips clips) {
  const UpperBodyClip& clip = pick(clips);
  if (!clip.name.empty()) athlete.play(UpperBodyAction{std::string(clip.name), clip.transitionPercent});
}

}  // namespace

double UpperBodyLayerHandler::angleTo(Slot from, Slot to) const {
  const Pose& pose = characterAt(from).pose;
  return signedAngleOnGround(forward(pose.yaw), characterAt(to).pose.position - pose.position);
}

bool UpperBodyLayerHandler::canBeChallenged(Slot attacker) const {
  const ActionType type = characterAt(attacker).action.type;
  return type == ActionType::Dribble || type == ActionType::Catch || type == ActionType::Shoot;
}

// ---- Starts of actions ----

void UpperBodyLayerHandler::onNewActionStart(const Action& action) {
  const Slot slot = action.slot;
  if (action.isWithBallAction && ballHandler_ != slot)
    previousBallHandler_ = std::exchange(ballHandler_, slot);
  if (playback_.live.inPenaltyShootOut) return;
  fendOffAfterSteal(action);
  if (action.isWithBallAction) return reactToBallAction(action);
  const bool isDefending = ballHandler_ && !ballHandler_.isGoalkeeper() && !slot.isGoalkeeper() &&
                           areOpponents(slot, ballHandler_);
  if (isDefending && canBeChallenged(ballHandler_) && !characterAt(slot).isDoingUpperBodyAction())
    playDuelGestures(slot, ballHandler_);
}

void UpperBodyLayerHandler::fendOffAfterSteal(const Action& action) {
  if (action.isStartOnNormalPlayOn) ballWinner_ = {};
  if (ballWinner_ != action.slot) return;
  ballWinner_ = {};
  if (action.type == ActionType::Dribble && previousBallHandler_)
    play(characterAt(action.slot), stealDefense.on(angleTo(action.slot, previousBallHandler_) >= 0));
}

void UpperBodyLayerHandler::reactToBallAction(const Action& action) {
  const bool isPass = action.type == ActionType::Pass;
  if (isPass || action.type == ActionType::Shoot || action.type == ActionType::Catch)
    characterAt(action.slot).stopUpperBodyAction();
  const Slot receiver = isPass && action.pass ? action.pass->targetAthlete : Slot{};
  if (receiver.isAthlete() && isRunningForward(characterAt(receiver).clip))
    play(characterAt(receiver), callForBall.on(angleTo(receiver, action.slot) > 0));
}

void UpperBodyLayerHandler::onFirstTouchBall(const Action& action) { reactToTouch(action.slot); }

void UpperBodyLayerHandler::onLastTouchBall(const Action& action) {
  if (action.type == ActionType::Steal) ballWinner_ = action.slot;
  reactToTouch(action.slot);
}

void UpperBodyLayerHandler::reactToTouch(Slot slot) {
  if (playback_.live.inPenaltyShootOut || !canBeChallenged(slot) ||
      characterAt(slot).isDoingUpperBodyAction())
    return;
  const Slot opponent = findClosestOpponent(playback_.characters, slot, watchRadius);
  if (opponent && !characterAt(opponent).isDoingUpperBodyAction()) playDuelGestures(opponent, slot);
}

// ---- Duels ----

void UpperBodyLayerHandler::playDuelGestures(Slot defender, Slot attacker) {
  const double sqrDistance =
      sqrDistanceOnGround(characterAt(defender).pose.position, characterAt(attacker).pose.position);
  if (sqrDistance >= sqrReach) return;
  const double angle = angleTo(defender, attacker);
  const std::string& clip = characterAt(defender).clip;
  if (std::abs(angle) < 90 && isRunningForward(clip)) {
    play(characterAt(defender), chaseDefense.on(angle >= 0));
    fendOffDefender(attacker, angle < 0);
  } else if (std::abs(angle) < 45 && sqrDistance < sqrMarkingReach &&
             (isRunningLeftward(clip) || isRunningRightward(clip))) {
    // Against an opponent who runs sideways, the attacker uses the other arm than in a chase.
    play(characterAt(defender), markDefense);
    fendOffDefender(attacker, angle >= 0);
  }
}

void UpperBodyLayerHandler::fendOffDefender(Slot attacker, bool onRight) {
  if (characterAt(attacker).action.type == ActionType::Dribble)
    play(characterAt(attacker), antiDefenses.on(onRight));
}

void UpperBodyLayerHandler::onAthleteSkill(const SkillCast& skill) {
  if (skill.skillId != disturbingSkill || !ballHandler_ || !skill.slot.isAthlete()) return;
  const double angle = angleTo(skill.slot, ballHandler_);
  if (std::abs(angle) >= 90) return;
  play(characterAt(skill.slot), chaseDefense.on(angle >= 0));
  fendOffDefender(ballHandler_, angle < 0);
}

// ---- Goals: the scorer cheers, and many teammates at the same end of the pitch ----

void UpperBodyLayerHandler::onShootBallEnds(const ShotFlight& shot) {
  if (shot.shootResult != ShootResult::Goal || playback_.live.inPenaltyShootOut) return;
  for (const Slot slot : athleteSlots) {
    Character& athlete = characterAt(slot);
    athlete.stopUpperBodyAction();
    if (slot == shot.shooter)
      play(athlete, cheerShooter);
    else if (!areOpponents(slot, shot.shooter) && shot.endPoint.z * athlete.pose.position.z > 0)
      play(athlete, cheerNonShooter);
  }
}

}  // namespace club::match
