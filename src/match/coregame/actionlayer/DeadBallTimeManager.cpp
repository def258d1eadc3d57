#include "match/coregame/actionlayer/DeadBallTimeManager.h"

#include <algorithm>
#include <limits>

namespace club::match {

using namespace playback;

namespace {

constexpr double recordingLength = 5;        // in seconds
constexpr double minBystanderDistance = 15;  // in metres
// In the coordinates of a scene, its characters look along -z.
constexpr double characterYaw = 180;
constexpr Vec3 exitCorner{-40, 0, -60};
// In the scene of a substitution, one of these athletes plays the one who goes off.
constexpr Slot standIn{10}, otherStandIn{9};

// Length of stoppages without a cut scene, in seconds
constexpr std::pair<MatchState, double> shortStops[] = {
    {MatchState::Substitution, 1}, {MatchState::GoalKick, 0.2}, {MatchState::CornerKick, 0.2}};

constexpr double pauseBetweenKicks = 0.1;  // in seconds
constexpr double wholeKick = std::numeric_limits<double>::infinity();

std::string clipFor(Slot slot, const ClipNames& clips) {
  return std::string(clips[slot.index % clips.size()]);
}

double yawOf(const CutScene& scene, Vec3 position) {
  if (scene.turnsToGoal)
    return yawToward({-position.x, 0, sign(position.z) * goalLineZ - position.z}) + characterYaw;
  const auto [x, z] = toVec2(position);
  return scene.rotations[z >= 0 ? (x >= 0 ? 0 : 1) : (x <= 0 ? 2 : 3)];
}

std::map<AthleteId, int> positionsIn(const MatchInfoModel& info) {
  std::map<AthleteId, int> positions;
  for (const Value& athlete : info.getPlayerTeamData()["athletes"].items())
    if (const int position = athlete["role"].toint()) positions[{athlete["id"].toint()}] = position;
  return positions;
}

}  // namespace

DeadBallTimeManager::DeadBallTimeManager(Playback& playback, PlaybackManager& replays, CameraCtrlCore& camera,
                                         std::shared_ptr<MatchInfoModel> info)
    : playback_(playback),
      playbackManager_(replays),
      camera_(camera),
      info_(std::move(info)),
      mustSkipOpening_(info_->startsAfterKickOff()) {}

bool DeadBallTimeManager::canSkipScene() const {
  const DeadBallScene* scene = playback_.cutScenes.currentScene();
  return inDeadBallTime() && scene && scene->allowSkip;
}

void DeadBallTimeManager::tryToSkipDeadBallTimeScene(double delay) {
  if (canSkipScene()) playback_.cutScenes.restoreNormalMatchInSeconds(delay);
}

void DeadBallTimeManager::storePositions(const MatchFrame* restart) {
  for (const Slot slot : athleteSlots)
    deadBall_.positions[slot] =
        restart ? restart->poses[slot].position : playback_.characters[slot].pose.position;
  deadBall_.ball = restart ? restart->ball : playback_.ball.position;
  deadBall_.taker = playback_.peekBallHandlerOnNormalPlayOn();
}

// ---- Shots, which influence the following scenes ----

void DeadBallTimeManager::onWithBallActionStart(const Action& action) {
  deadBall_.ballHandler = action.slot;
  switch (action.type) {
    case ActionType::Shoot:
      deadBall_.inShooting = true;
      deadBall_.shootCauseEvent =
          deadBall_.hasKeeperCaughtBall ? MatchState::NormalPlayOn : deadBall_.previousEvent;
      deadBall_.shooter = action.slot;
      deadBall_.shotPosition = playback_.characters[action.slot].pose.position;
      break;
    case ActionType::Dribble:
    case ActionType::Pass:
    case ActionType::Catch: deadBall_.inShooting = false; break;
    case ActionType::Save:
      deadBall_.hasKeeperCaughtBall |= action.save && action.save->shootResult == ShootResult::Caught;
      break;
    default: break;
  }
}

void DeadBallTimeManager::onPostShoot(const Shot&, const Shot& actualShot) {
  deadBall_.goalProbability = actualShot.goalProbability;
}

// ---- Restarts: their scenes come first ----

void DeadBallTimeManager::onNormalPlayOn(const KeyFrame& frame, MatchState previous) {
  if (info_->isDemoMatch) return;
  storePositions(playback_.peekRestart());
  deadBall_.previousEvent = previous;
  // Comes first, because `substitute` needs the previous frame and line-up.
  bool hasScenes = frame.isDeployed && substitute(frame);
  deadBall_.frame = frame;
  lineUpPositions_ = positionsIn(*info_);
  if (!hasScenes) updateMeshesAndKits();
  if (!playback_.isInFastForward()) hasScenes |= play(scenesBeforeRestart(deadBall_));
  if (hasScenes) playback_.freeze();
}

void DeadBallTimeManager::onMatchEvent(const KeyFrame& frame, MatchState previous) {
  if (info_->isDemoMatch) return;
  if (frame.matchEvent == MatchState::NormalPlayOn) {
    deadBall_.inShooting = deadBall_.hasKeeperCaughtBall = false;
    if (std::exchange(areAthleteHeightsEqualized_, false))
      playback_.notify(&MatchListener::restorePlayersOriginalHeight);
    const bool isShootOut = previous == MatchState::PenaltyShootOutKick;
    playbackManager_.startRecording(frame.time, isShootOut ? wholeKick : recordingLength, previous);
    hasShootOutBegun_ |= isShootOut;
    return;
  }
  if (playback_.replays.isRecording())
    playbackManager_.stopRecording(frame, deadBall_.inShooting, deadBall_.shooter);
  deadBall_.frame = frame;
  deadBall_.previousEvent = previous;
  storePositions(nullptr);
  switch (frame.matchEvent) {
    case MatchState::NontimedKickOff: return showPeriodChange();
    case MatchState::GameOver: return showMatchEnd();
    case MatchState::PenaltyShootOutKick: return showBreakBeforeShootOutKick();
    default: return showStoppage();
  }
}

// ---- Stoppages ----

void DeadBallTimeManager::showStoppage() {
  if (playback_.isInFastForward()) return;
  if (play(scenesAtStoppage(deadBall_))) return playback_.freeze();
  for (const auto& [event, seconds] : shortStops)
    if (event == deadBall_.frame.matchEvent) playback_.freeze(seconds);
}

void DeadBallTimeManager::showPeriodChange() {
  if (std::exchange(mustSkipOpening_, false)) return playback_.notify(&MatchListener::onStartTime);
  if (deadBall_.frame.stage == MatchStage::FirstHalf) {
    storePositions(playback_.peekRestart());
  } else if (playback_.isInFastForward()) {
    camera_.show(crowdCamera);
    return playback_.notify(&MatchListener::onHalfTime);
  } else {
    addExitOnRefWhistle();
  }
  play(scenesAtStoppage(deadBall_));
  playback_.freeze();
}

void DeadBallTimeManager::showBreakBeforeShootOutKick() {
  ++deadBall_.shootOutKickNumber;
  if (hasShootOutBegun_) {
    if (playback_.isInFastForward()) return playback_.freeze(pauseBetweenKicks);
    return playbackManager_.startPlayback();
  }
  if (playback_.isInFastForward()) {
    camera_.show(crowdCamera);
    return playback_.notify(&MatchListener::onPenaltyShootOut);
  }
  addExitOnRefWhistle();
  play(scenesAtStoppage(deadBall_));
  playback_.freeze();
}

void DeadBallTimeManager::showMatchEnd() {
  const bool skipsScenes = playback_.isInFastForward() || info_->canEndEarly();
  playback_.stopFastForward();
  // The last result of a shoot-out is on screen only during the scenes.
  if (skipsScenes && !hasShootOutBegun_) {
    camera_.show(crowdCamera);
    return playback_.notify(&MatchListener::onGameOver);
  }
  if (hasShootOutBegun_)
    play(scenesAfterShootOut(deadBall_));
  else
    addExitOnRefWhistle();
  play(scenesAtStoppage(deadBall_));  // after a shoot-out, the teams leave as after a draw
}

// ---- After the scenes ----

void DeadBallTimeManager::onOneDeadBallTimeSceneEnd() {
  if (playback_.cutScenes.currentScene()->name == substitutionScene.scene) updateMeshesAndKits();
}

void DeadBallTimeManager::onDeadBallTimeEnd() {
  if (info_->isDemoMatch) return;
  const MatchState event = deadBall_.frame.matchEvent;
  if (event == MatchState::GameOver) {
    camera_.show(kickOffCamera);
    return playback_.notify(&MatchListener::onGameOver);
  }
  playback_.unfreeze();
  switch (event) {
    // Needed if the substitution scene was skipped
    case MatchState::NormalPlayOn: updateMeshesAndKits(); break;
    case MatchState::NontimedKickOff:
      camera_.show(kickOffCamera);
      playback_.notify(&MatchListener::onStartTime);
      if (deadBall_.frame.stage != MatchStage::FirstHalf) playback_.notify(&MatchListener::onHalfTime);
      break;
    case MatchState::TimedKickOff:
      if (deadBall_.shooter.isInPlayerTeam()) playback_.notify(&MatchListener::onStopGoalAnimation);
      if (deadBall_.inShooting) playbackManager_.startPlayback();
      break;
    case MatchState::IndirectFreeKick: camera_.show(indirectFreeKickCamera); break;
    case MatchState::PenaltyShootOutKick:
      camera_.show(crowdCamera);
      playback_.notify(&MatchListener::onPenaltyShootOut);
      break;
    default: break;
  }
}

// ---- Scenes ----

bool DeadBallTimeManager::play(std::span<const PlannedScene> plannedScenes) {
  for (const PlannedScene& planned : plannedScenes) {
    const SceneVariants& group = sceneVariants(planned.scene);
    const CutScene& scene = pick(group.variants);
    stage(group, scene,
          {.position = planned.position(deadBall_),
           .ids = chooseCast(planned, scene),
           .applyActionToRest = planned.applyActionToRest});
  }
  return !plannedScenes.empty();
}

std::vector<Slot> DeadBallTimeManager::chooseCast(const PlannedScene& planned, const CutScene& scene) const {
  const auto captain = [&](const Value& team, Slot fallback) {
    const Slot slot = playback_.live.slotOf({MatchInfoModel::captainIdOf(team).toint()});
    return slot ? slot : fallback;
  };
  const FixedCast fixedCast{.hero = planned.hero ? planned.hero(deadBall_) : Slot{},
                            .comingOn = substituteCharacter_,
                            .goingOff = leavingCharacter_,
                            .playerCaptain = captain(info_->getPlayerTeamData(), playerGoalkeeper),
                            .opponentCaptain = captain(info_->getOpponentTeamData(), opponentGoalkeeper)};
  std::optional<Vec3> nextTo;
  if (planned.others == PlannedScene::Others::NextToPlace) nextTo = planned.position(deadBall_);
  if (planned.others == PlannedScene::Others::NextToHero) nextTo = deadBall_.positionOf(fixedCast.hero);
  return assignRoles(scene.characterActions, fixedCast, deadBall_.positions, nextTo);
}

void DeadBallTimeManager::addDeadBallTimeScene(std::string_view name, int variant, const Staging& staging) {
  storePositions(nullptr);
  const SceneVariants& group = sceneVariants(name);
  stage(group, group.variants.at(static_cast<size_t>(variant - 1)), staging);
}

void DeadBallTimeManager::previewScene(std::string_view name, int variant, Vec3 position) {
  const auto& variants = sceneVariants(name).variants;
  for (size_t i = 0; i < variants.size(); ++i) {
    const int number = static_cast<int>(i) + 1;
    if (variant != 0 && variant != number) continue;
    std::vector<Slot> randomCast =
        copyAndShuffle(std::vector<Slot>(athleteSlots.begin(), athleteSlots.end()));
    randomCast.resize(std::min(randomCast.size(), variants[i].characterActions.size()));
    addDeadBallTimeScene(name, number,
                         {.position = position, .ids = std::move(randomCast), .allowSkip = false});
  }
}

void DeadBallTimeManager::stage(const SceneVariants& group, const CutScene& scene, const Staging& staging) {
  DeadBallScene stagedScene{.name = std::string(group.name),
                            .scenePosition = toVec2(staging.position),
                            .sceneRotation = yawOf(scene, staging.position),
                            .cameraClip = std::string(scene.clip),
                            .prop = scene.prop,
                            .seconds = scene.seconds,
                            .delay = staging.delay,
                            .allowSkip = staging.allowSkip};
  std::vector<Slot> interactingSlots;
  for (size_t i = 0; i < std::min(staging.ids.size(), scene.characterActions.size()); ++i) {
    const Slot id = staging.ids[i];
    const SceneRole& role = scene.characterActions[i];
    if (!id) continue;
    stagedScene.characterActions.push_back(
        {.id = id, .action = scene.clipForRole(i), .position = role.position, .rotation = characterYaw});
    if (role.interact) interactingSlots.push_back(id);
  }
  if (!interactingSlots.empty()) {
    areAthleteHeightsEqualized_ = true;
    playback_.notify(&MatchListener::equalizePlayersHeight, interactingSlots);
  }
  if (staging.applyActionToRest && !stagedScene.characterActions.empty())
    addBystanders(stagedScene, group.bystanderAction);
  playback_.cutScenes.addScene(std::move(stagedScene));
  playback_.notify(&MatchListener::onDeadBallTime);
}

void DeadBallTimeManager::addBystanders(DeadBallScene& scene, BystanderAction action) const {
  const auto cast = scene.characterActions;
  const Vec3 scenePosition = toVec3(scene.scenePosition);
  const Slot hero = cast.front().id, beatenGoalkeeper = opposingGoalkeeperOf(hero);
  for (const Slot slot : athleteSlots) {
    const Vec3 position = deadBall_.positions[slot];
    const bool isNear =
        sqrDistanceOnGround(position, scenePosition) <= minBystanderDistance * minBystanderDistance;
    if (isNear || std::ranges::find(cast, slot, &CharacterAction::id) != cast.end()) continue;

    const bool isBeaten = action == BystanderAction::Goal && areOpponents(slot, hero);
    const ClipNames& clips = action != BystanderAction::Goal ? standAction
                             : isBeaten                      ? loseGoalAction
                                                             : goalAction;
    double yaw = playback_.characters[slot].pose.yaw;
    if (isBeaten && slot != beatenGoalkeeper)
      yaw = yawToward(deadBall_.positions[beatenGoalkeeper] - position);
    if (!isBeaten && action != BystanderAction::Stand) yaw = yawToward(scenePosition - position);
    scene.characterActions.push_back({.id = slot,
                                      .action = clipFor(slot, clips),
                                      .position = toVec2(position),
                                      .rotation = yaw,
                                      .isSupportRole = true});
  }
}

void DeadBallTimeManager::addExitOnRefWhistle() {
  const bool isOver = deadBall_.frame.matchEvent == MatchState::GameOver;
  const bool isLeaving = deadBall_.frame.matchEvent == MatchState::NontimedKickOff;
  const auto clipsOf = [&](bool isAhead) {
    if (!isOver) return exitAction;
    return deadBall_.isLevel() ? exitActionDraw : isAhead ? exitActionWin : exitActionLose;
  };
  const ClipNames playerClips = copyAndShuffle(clipsOf(deadBall_.isPlayerAhead()));
  const ClipNames opponentClips =
      deadBall_.isLevel() || !isOver ? playerClips : copyAndShuffle(clipsOf(deadBall_.isPlayerBehind()));

  DeadBallScene scene{.name = "Whistle"};
  for (const Slot slot : athleteSlots) {
    const Vec3 position = deadBall_.positions[slot];
    scene.characterActions.push_back(
        {.id = slot,
         .action = clipFor(slot, slot.isInPlayerTeam() ? playerClips : opponentClips),
         .position = toVec2(position),
         .rotation = isLeaving ? yawToward(exitCorner - position) : playback_.characters[slot].pose.yaw});
  }
  playback_.cutScenes.addScene(std::move(scene));
}

// ---- Substitutions ----

// Reorders `off` so that each substitute in `on` has the same index as the athlete he replaces.
void DeadBallTimeManager::pairSubstitutes(const std::vector<AthleteId>& on,
                                          std::vector<AthleteId>& off) const {
  const auto newPositions = positionsIn(*info_);
  for (size_t i = 0; i < std::min(on.size(), off.size()); ++i) {
    const auto newPosition = newPositions.find(on[i]);
    if (newPosition == newPositions.end()) continue;
    const auto partner = std::ranges::find_if(off, [&](AthleteId athlete) {
      const auto oldPosition = lineUpPositions_.find(athlete);
      return oldPosition != lineUpPositions_.end() && oldPosition->second == newPosition->second;
    });
    if (partner != off.end()) std::swap(off[i], *partner);
  }
}

bool DeadBallTimeManager::substitute(const KeyFrame& next) {
  playback_.notify(&MatchListener::onDeployed);
  const PerSlot<AthleteId>&before = deadBall_.frame.toAthleteId, &after = next.toAthleteId;
  const auto isOnPitch = [](const PerSlot<AthleteId>& athletes, AthleteId athlete) {
    return std::ranges::find(athletes, athlete) != athletes.end();
  };
  std::vector<AthleteId> on, off;
  std::vector<Slot> changedSlots;
  for (const Slot slot : std::span(athleteSlots).first(teamSize)) {
    if (!isOnPitch(before, after[slot])) on.push_back(after[slot]), changedSlots.push_back(slot);
    if (!isOnPitch(after, before[slot])) off.push_back(before[slot]);
  }
  if (on.empty()) return false;
  pairSubstitutes(on, off);
  playback_.notify(&MatchListener::onSubstitute, on, off);
  const bool isAfterBreak = deadBall_.previousEvent == MatchState::NontimedKickOff;
  if (playback_.isInFastForward() || isAfterBreak || std::ranges::count(changedSlots, playerGoalkeeper))
    return false;

  substituteCharacter_ = changedSlots.front();
  leavingCharacter_ = substituteCharacter_ == standIn ? otherStandIn : standIn;
  dress(substituteCharacter_, on.front());
  dress(leavingCharacter_, off.front());
  return play({&substitutionScene, 1});
}

void DeadBallTimeManager::dress(Slot slot, AthleteId athlete) {
  playback_.notify(&MatchListener::updateMeshAndKit, slot, athlete);
}

void DeadBallTimeManager::updateMeshesAndKits() {
  for (const Slot slot : std::span(athleteSlots).first(teamSize))
    dress(slot, deadBall_.frame.toAthleteId[slot]);
}

}  // namespace club::match
