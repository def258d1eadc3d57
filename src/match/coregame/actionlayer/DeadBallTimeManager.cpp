#include "match/coregame/actionlayer/DeadBallTimeManager.h"

#include <algorithm>
#include <limits>

namespace club::match {

using namespace playback;

namespace {

constexpr double recordingLength = 5;           // in seconds, for replays
constexpr double extraDistance = 15;            // in metres; athletes who are nearer would be in the way
constexpr Vec3 exitCorner{-40, 0, -60};         // where the athletes leave the pitch
constexpr Slot substitutionDownPlayer{10};      // plays the role of the substituted athlete;
constexpr Slot otherSubstitutionDownPlayer{9};  // plays it if the other one is the substitute

// Pauses in seconds if there is no cut scene
constexpr std::pair<MatchEventType, double> shortStops[] = {
    {MatchEventType::Substitution, 1}, {MatchEventType::GoalKick, 0.2}, {MatchEventType::CornerKick, 0.2}};

// Shoot-outs: each kick is recorded completely, even if the next one comes late.
constexpr double betweenKicks = 0.1;  // in seconds, if there is no cut scene
constexpr double wholeKick = std::numeric_limits<double>::infinity();

std::string clipFor(Slot slot, const ClipNames& clips) {
  return std::string(clips[slot.index % clips.size()]);
}

double yawOf(const CutScene& scene, std::string_view name, Vec3 place) {
  if (name == "SetBallFreeKick")  // faces the goal
    return yawToward({-place.x, 0, sign(place.z) * goalLineZ - place.z}) + 180;
  const auto [x, z] = groundPoint(place);
  return scene.rotations[z >= 0 ? (x >= 0 ? 0 : 1) : (x <= 0 ? 2 : 3)];
}

// Positions of the player's team, without the bench
std::map<AthleteId, int> positionsIn(const MatchInfoModel& info) {
  std::map<AthleteId, int> positions;
  for (const Value& athlete : info.getPlayerTeamData()["athletes"].items())
    if (const int position = athlete["role"].toint()) positions[{athlete["id"].toint()}] = position;
  return positions;
}

}  // namespace

DeadBallTimeManager::DeadBallTimeManager(Playback& screen, PlaybackManager& replays, CameraCtrlCore& camera,
                                         std::shared_ptr<MatchInfoModel> info)
    : screen_(screen),
      replays_(replays),
      camera_(camera),
      info_(std::move(info)),
      startsMidMatch_(info_->notStartFromBeginning()) {}

bool DeadBallTimeManager::canBeSkipped() const {
  const DeadBallScene* scene = screen_.cutScenes.playing();
  return inDeadBallTime() && scene && scene->allowSkip;
}

void DeadBallTimeManager::tryToSkipDeadBallTimeScene(double delay) {
  if (canBeSkipped()) screen_.cutScenes.restoreNormalMatchInSeconds(delay);
}

void DeadBallTimeManager::setPositions(const MatchFrame* restart) {
  for (const Slot slot : allSlots)
    situation_.places[slot] =
        restart ? restart->poses[slot].position : screen_.characters[slot].pose.position;
  situation_.ball = restart ? restart->ball : screen_.ball.position;
  situation_.taker = screen_.peekBallHandlerOnNormalPlayOn();
}

// ---- Shots, which influence the following scenes ----

void DeadBallTimeManager::onWithBallActionStart(const Action& action) {
  situation_.ballHandler = action.slot;
  switch (action.type) {
    case ActionType::Shoot:
      situation_.inShooting = true;
      situation_.shootCauseEvent =
          situation_.isAfterSave ? MatchEventType::Invalid : situation_.previousEvent;
      situation_.shooter = action.slot;
      situation_.shooterPosition = screen_.characters[action.slot].pose.position;
      break;
    case ActionType::Dribble:
    case ActionType::Pass:
    case ActionType::Catch: situation_.inShooting = false; break;
    case ActionType::Save:
      situation_.isAfterSave |= action.save && action.save->shootResult == ShootResult::Catched;
      break;
    default: break;
  }
}

void DeadBallTimeManager::onPostShoot(const Shot&, const Shot& struck) {
  situation_.goalProbability = struck.goalProbability;
}

// ---- Restarts: their scenes come first ----

void DeadBallTimeManager::onNormalPlayOn(const KeyFrame& frame, MatchEventType previous) {
  if (info_->isDemoMatch) return;
  setPositions(screen_.peekNormalPlayOn());
  situation_.previousEvent = previous;
  bool hasScenes = frame.isDeployed && substitute(frame);
  situation_.frame = frame;
  positions_ = positionsIn(*info_);
  if (!hasScenes) applyKits();
  if (!screen_.isInFastForward()) hasScenes |= play(actsBeforeRestart(situation_));
  if (hasScenes) screen_.freeze();
}

void DeadBallTimeManager::onMatchEvent(const KeyFrame& frame, MatchEventType previous) {
  if (info_->isDemoMatch) return;
  if (frame.matchEvent == MatchEventType::NormalPlayOn) {
    situation_.inShooting = situation_.isAfterSave = false;
    if (std::exchange(hasEqualHeights_, false)) screen_.tell(&MatchListener::restorePlayersOriginalHeight);
    const bool isShootOut = previous == MatchEventType::PenaltyShootOutKick;
    replays_.startRecording(frame.time, isShootOut ? wholeKick : recordingLength, previous);
    inPenaltyShootOut_ |= isShootOut;
    return;
  }
  if (screen_.replays.isRecording()) replays_.stopRecording(frame, situation_.inShooting, situation_.shooter);
  situation_.frame = frame;
  situation_.previousEvent = previous;
  setPositions(nullptr);
  switch (frame.matchEvent) {
    case MatchEventType::NontimedKickOff: return beginPeriod();
    case MatchEventType::GameOver: return endMatch();
    case MatchEventType::PenaltyShootOutKick: return showShootOutKick();
    default: return stop();
  }
}

// ---- Stoppages ----

void DeadBallTimeManager::stop() {
  if (screen_.isInFastForward()) return;
  if (play(actsAtStop(situation_))) return screen_.freeze();
  for (const auto& [event, seconds] : shortStops)
    if (event == situation_.frame.matchEvent) screen_.freeze(seconds);
}

void DeadBallTimeManager::beginPeriod() {
  if (std::exchange(startsMidMatch_, false)) return screen_.tell(&MatchListener::onStartTime);
  if (situation_.frame.stage == MatchStage::FirstHalf) {
    setPositions(screen_.peekNormalPlayOn());
  } else if (screen_.isInFastForward()) {
    camera_.show(spectatorCamera);
    return screen_.tell(&MatchListener::onHalfTime);
  } else {
    addExitOnRefWhistle();
  }
  play(actsAtStop(situation_));
  screen_.freeze();
}

void DeadBallTimeManager::showShootOutKick() {
  ++situation_.shootOutKicks;
  if (inPenaltyShootOut_) {
    if (screen_.isInFastForward()) return screen_.freeze(betweenKicks);
    return replays_.startPlayback();  // replays the previous kick
  }
  if (screen_.isInFastForward()) {
    camera_.show(spectatorCamera);
    return screen_.tell(&MatchListener::onPenaltyShootOut);
  }
  addExitOnRefWhistle();
  play(actsAtStop(situation_));
  screen_.freeze();
}

void DeadBallTimeManager::endMatch() {
  if (screen_.isInFastForward() || info_->isEndByCondition()) {
    screen_.stopFastForward();
    camera_.show(spectatorCamera);
    return screen_.tell(&MatchListener::onGameOver);
  }
  if (inPenaltyShootOut_)
    play(actsAfterShootOut(situation_));
  else
    addExitOnRefWhistle();
  play(actsAtStop(situation_));
}

// ---- After the scenes ----

void DeadBallTimeManager::onOneDeadBallTimeSceneEnd() {
  if (screen_.cutScenes.playing()->name == substitutionAct.scene) applyKits();
}

void DeadBallTimeManager::onDeadBallTimeEnd() {
  if (info_->isDemoMatch) return;
  const MatchEventType event = situation_.frame.matchEvent;
  if (event == MatchEventType::GameOver) {
    camera_.show(kickOffCamera);
    return screen_.tell(&MatchListener::onGameOver);
  }
  screen_.unfreeze();  // from now on, panels that need a pause freeze the match themselves
  switch (event) {
    case MatchEventType::NormalPlayOn: applyKits(); break;  // also if the substitution was skipped
    case MatchEventType::NontimedKickOff:
      camera_.show(kickOffCamera);
      screen_.tell(&MatchListener::onStartTime);
      if (situation_.frame.stage != MatchStage::FirstHalf) screen_.tell(&MatchListener::onHalfTime);
      break;
    case MatchEventType::TimedKickOff:
      if (situation_.shooter.isOwn()) screen_.tell(&MatchListener::onStopGoalAnimation);
      if (situation_.inShooting) replays_.startPlayback();
      break;
    case MatchEventType::IndirectFreeKick: camera_.show(indirectFreeKickCamera); break;
    case MatchEventType::PenaltyShootOutKick:
      camera_.show(spectatorCamera);
      screen_.tell(&MatchListener::onPenaltyShootOut);
      break;
    default: break;
  }
}

// ---- Scenes ----

bool DeadBallTimeManager::play(std::span<const Act> acts) {
  for (const Act& act : acts) {
    const SceneVariants& kind = sceneVariants(act.scene);
    const CutScene& scene = pick(kind.variants);
    stage(kind, scene,
          {.place = act.place(situation_),
           .ids = castOf(act, scene),
           .applyActionToRest = act.applyActionToRest});
  }
  return !acts.empty();
}

std::vector<Slot> DeadBallTimeManager::castOf(const Act& act, const CutScene& scene) const {
  const auto captain = [&](const Value& team, Slot standIn) {
    const Slot slot = screen_.live.slotOf({MatchInfoModel::captainOf(team).toint()});
    return slot ? slot : standIn;
  };
  const CastList given{.hero = act.hero ? act.hero(situation_) : Slot{},
                       .upper = tallerPlayer_,
                       .downer = shorterPlayer_,
                       .playerCaptain = captain(info_->getPlayerTeamData(), ownGoalkeeper),
                       .opponentCaptain = captain(info_->getOpponentTeamData(), opponentGoalkeeper)};
  std::optional<Vec3> nextTo;
  if (act.others == Act::Others::NextToPlace) nextTo = act.place(situation_);
  if (act.others == Act::Others::NextToHero) nextTo = situation_.positionOf(given.hero);
  return getCharacterIds(scene.characterActions, given, situation_.places, nextTo);
}

void DeadBallTimeManager::addDeadBallTimeScene(std::string_view name, int variant, const Staging& staging) {
  setPositions(nullptr);
  const SceneVariants& kind = sceneVariants(name);
  stage(kind, kind.variants.at(static_cast<size_t>(variant - 1)), staging);
}

void DeadBallTimeManager::previewScene(std::string_view name, int variant, Vec3 place) {
  const auto& variants = sceneVariants(name).variants;
  for (size_t i = 0; i < variants.size(); ++i) {
    const int number = static_cast<int>(i) + 1;
    if (variant != 0 && variant != number) continue;
    std::vector<Slot> anybody = copyAndShuffle(std::vector<Slot>(allSlots.begin(), allSlots.end()));
    anybody.resize(std::min(anybody.size(), variants[i].characterActions.size()));
    addDeadBallTimeScene(name, number, {.place = place, .ids = std::move(anybody), .allowSkip = false});
  }
}

void DeadBallTimeManager::stage(const SceneVariants& kind, const CutScene& scene, const Staging& staging) {
  DeadBallScene shown{.name = std::string(kind.name),
                      .scenePosition = groundPoint(staging.place),
                      .sceneRotation = yawOf(scene, kind.name, staging.place),
                      .cameraAction = std::string(scene.clip),
                      .prop = scene.prop,
                      .seconds = scene.seconds,
                      .delay = staging.delay,
                      .allowSkip = staging.allowSkip};
  std::vector<Slot> together;
  for (size_t i = 0; i < std::min(staging.ids.size(), scene.characterActions.size()); ++i) {
    const Slot id = staging.ids[i];
    const SceneRole& role = scene.characterActions[i];
    if (!id) continue;
    shown.characterActions.push_back(
        {.id = id, .action = scene.actionOf(i), .position = role.position, .rotation = 180});
    if (role.interact) together.push_back(id);
  }
  if (!together.empty()) {
    hasEqualHeights_ = true;
    screen_.tell(&MatchListener::equalizePlayersHeight, together);
  }
  if (staging.applyActionToRest && !shown.characterActions.empty()) addBystanders(shown, kind.bystanders);
  screen_.cutScenes.addScene(std::move(shown));
  screen_.tell(&MatchListener::onDeadBallTime);
}

void DeadBallTimeManager::addBystanders(DeadBallScene& scene, Bystanders doing) const {
  const auto cast = scene.characterActions;
  const Vec3 place = onPitch(scene.scenePosition);
  const Slot first = cast.front().id, beaten = getOppositeGoalKeeper(first);
  for (const Slot slot : allSlots) {
    const Vec3 own = situation_.places[slot];
    const bool isNear = sqrDistanceOnGround(own, place) <= extraDistance * extraDistance;
    if (isNear || std::ranges::find(cast, slot, &CharacterAction::id) != cast.end()) continue;

    const bool isBeaten = doing == Bystanders::Goal && isRival(slot, first);
    const ClipNames& clips = doing != Bystanders::Goal ? standAction : isBeaten ? loseGoalAction : goalAction;
    double yaw = screen_.characters[slot].pose.yaw;
    if (isBeaten && slot != beaten) yaw = yawToward(situation_.places[beaten] - own);
    if (!isBeaten && doing != Bystanders::Stand) yaw = yawToward(place - own);
    scene.characterActions.push_back({.id = slot,
                                      .action = clipFor(slot, clips),
                                      .position = groundPoint(own),
                                      .rotation = yaw,
                                      .isSupportRole = true});
  }
}

// Everybody leaves the pitch. After the match, one team cheers and the other mourns.
void DeadBallTimeManager::addExitOnRefWhistle() {
  const bool isOver = situation_.frame.matchEvent == MatchEventType::GameOver;
  const bool leaves = situation_.frame.matchEvent == MatchEventType::NontimedKickOff;
  const auto clipsOf = [&](bool isAhead) {
    if (!isOver) return exitAction;
    return situation_.isLevel() ? exitActionDraw : isAhead ? exitActionWin : exitActionLose;
  };
  const ClipNames own = copyAndShuffle(clipsOf(situation_.isPlayerAhead()));
  const ClipNames others =
      situation_.isLevel() || !isOver ? own : copyAndShuffle(clipsOf(situation_.isPlayerBehind()));

  DeadBallScene scene{.name = "Whistle"};
  for (const Slot slot : allSlots) {
    const Vec3 place = situation_.places[slot];
    scene.characterActions.push_back(
        {.id = slot,
         .action = clipFor(slot, slot.isOwn() ? own : others),
         .position = groundPoint(place),
         .rotation = leaves ? yawToward(exitCorner - place) : screen_.characters[slot].pose.yaw});
  }
  screen_.cutScenes.addScene(std::move(scene));
}

// ---- Substitutions ----

// Shows each substitute together with the athlete whose position he takes.
void DeadBallTimeManager::pairSubstitutes(const std::vector<AthleteId>& on,
                                          std::vector<AthleteId>& off) const {
  const auto now = positionsIn(*info_);
  for (size_t i = 0; i < std::min(on.size(), off.size()); ++i) {
    const auto taken = now.find(on[i]);
    if (taken == now.end()) continue;
    const auto partner = std::ranges::find_if(off, [&](AthleteId leaving) {
      const auto left = positions_.find(leaving);
      return left != positions_.end() && left->second == taken->second;
    });
    if (partner != off.end()) std::swap(off[i], *partner);
  }
}

bool DeadBallTimeManager::substitute(const KeyFrame& next) {
  screen_.tell(&MatchListener::onDeployed);
  const PerSlot<AthleteId>&before = situation_.frame.toAthleteId, &after = next.toAthleteId;
  const auto played = [](const PerSlot<AthleteId>& side, AthleteId athlete) {
    return std::ranges::find(side, athlete) != side.end();
  };
  std::vector<AthleteId> on, off;
  std::vector<Slot> places;  // slots of the substitutes
  for (const Slot slot : std::span(allSlots).first(sideSize)) {
    if (!played(before, after[slot])) on.push_back(after[slot]), places.push_back(slot);
    if (!played(after, before[slot])) off.push_back(before[slot]);
  }
  if (on.empty()) return false;
  pairSubstitutes(on, off);
  screen_.tell(&MatchListener::onSubstitute, on, off);
  const bool isAfterBreak = situation_.previousEvent == MatchEventType::NontimedKickOff;
  if (screen_.isInFastForward() || isAfterBreak || std::ranges::count(places, ownGoalkeeper)) return false;

  tallerPlayer_ = places.front();
  shorterPlayer_ =
      tallerPlayer_ == substitutionDownPlayer ? otherSubstitutionDownPlayer : substitutionDownPlayer;
  dress(tallerPlayer_, on.front());
  dress(shorterPlayer_, off.front());
  return play({&substitutionAct, 1});
}

void DeadBallTimeManager::dress(Slot slot, AthleteId athlete) {
  screen_.tell(&MatchListener::updateMeshAndKit, slot, athlete);
}

void DeadBallTimeManager::applyKits() {
  for (const Slot slot : std::span(allSlots).first(sideSize)) dress(slot, situation_.frame.toAthleteId[slot]);
}

}  // namespace club::match
