#include "match/demoMatch/DemoMatchManager.h"

#include "core/Lang.h"
#include "core/Tables.h"
#include "game/match/PlayMatch.h"
#include "host/Labels.h"
#include "host/NativeEvents.h"
#include "match/coregame/MatchLoader.h"
#include "match/demoMatch/ScriptedShot.h"
#include "tessel/Audio.h"
#include "tessel/SceneStack.h"
#include "tessel/control/MusicManager.h"

namespace club::demoMatch {

using namespace playback;

REGISTER_VIEW(DemoMatchManager, "coregame/DemoMatchManager",
              "Assets/MorvaneRes/Game/UI/Scene/PlayerGuide/DemoMatchManager.prefab");

namespace {

constexpr int goalCheer = 1;
constexpr double aimBonus = 0.1;      // added to the probability of a goal if the shot is on target
constexpr double autoShotTime = 0.4;  // in seconds

constexpr std::pair<std::string_view, ManualOperateType> choices[] = {{"Pass", ManualOperateType::Pass},
                                                                      {"Dribble", ManualOperateType::Dribble},
                                                                      {"Shoot", ManualOperateType::Shoot}};

void report(const Value& step) {
  if (step.isAbsent()) return;
  // `reportCreationStep` calls these receivers in the opposite order.
  for (const char* receiver : {"PelloryBISendGameinfo", native::SendBIReport})
    natevt().trig(receiver, step[0], step[1]);
}

// ---- Starting the match ----

Task<> playDemoMatch() {
  MusicManager::stop();
  match::suspendCurrentScreen();
  const auto manager = resources().instantiate<DemoMatchManager>(
      "Assets/MorvaneRes/Game/UI/Scene/PlayerGuide/DemoMatchManager.prefab");
  resources().keepAcrossScenes(*manager);
  const auto match = std::make_shared<match::Match>(manager->info, manager);
  co_await seconds(1);
  co_await scenes().change(match::MatchScreen.path, {match}, When::OverSeveralFrames);
  co_await manager->disableLoadingBg();
  co_await match->playerReturned;
}
ROUTE(match::DemoMatch, playDemoMatch);

}  // namespace

DemoMatchManager::DemoMatchManager() {
  for (Animator* const cover : {&*blackScreen, &*bgLockerRoom, &*bgSea}) cover->hide();
  tip->set(trans("demoMatchTip"));
  bgLoading->play("MoveIn");
}

Task<> DemoMatchManager::disableLoadingBg() {
  bgLoading->speed = 2;
  co_await bgLoading->play("MoveOut");
  bgLoading->hide();
  tip->hide();
}

// ---- The story ----

void DemoMatchManager::begin(match::MatchScene& scene) {
  match_ = &scene;
  scene.listeners.add(*this);
  run(playScenes());
}

Task<> DemoMatchManager::playScenes() {
  const Value story = tables()["DemoMatch"];
  for (size_t i = 0; i < story.size(); ++i) {
    sceneRow_ = story[i];
    report(sceneRow_["report"]);
    if (sceneRow_["matchBreak"].isTruthy() && match_->playbackManager.showMatchBreak)
      match_->playbackManager.showMatchBreak();
    if (sceneRow_["fadeCrowd"].isTruthy()) match_->crowd->fadeVolume();
    if (sceneRow_.has("clip"))
      co_await playMatchClip();
    else if (sceneRow_.has("picture"))
      co_await talk();
    else
      co_await playDeadBallScenes();
  }
  match_->finishMatch(match::MatchEndReason::Whistle);
}

void DemoMatchManager::playSounds(const Value& row) {
  if (row.has("whistle")) voice().whistle(row["whistle"].text());
  if (row.has("cheer")) match_->crowd->cheer({row["cheer"].toint()});
  if (row.has("audio")) voice().playScriptedClip(row["audio"].text());
}

Task<> DemoMatchManager::playMatchClip() {
  const double startTime = sceneRow_["inGameStartTime"].num(),
               replayLength = sceneRow_["playbackLength"].num();
  frames_.load(tables()["matchClips/" + sceneRow_["clip"].text()], startTime);
  playSounds(sceneRow_);

  const KeyFrame restart = co_await nextKeyFrame_;
  if (replayLength > 0)
    match_->playbackManager.startRecording(match_->playback.live.time, replayLength, restart.matchEvent);
  co_await nextKeyFrame_;  // play begins
  if (showScore) showScore(true);
  if (sceneRow_.has("fieldOfView")) match_->camera.modifyDefaultFov(sceneRow_["fieldOfView"].num());
  playSounds(sceneRow_["play"]);
  const KeyFrame stop = co_await nextKeyFrame_;
  if (replayLength > 0) match_->playbackManager.stopRecording(stop, false, {});
  playSounds(sceneRow_["stop"]);

  if (sceneRow_.has("deadBallScenes")) {
    stage(sceneRow_["deadBallScenes"][0]);
    co_await cutScenesEnd_;
  }
  if (replayLength == 0) co_return;
  const bool isSlow = sceneRow_["slowMotion"].isTruthy();
  if (isSlow) co_await seconds(0.5);
  match_->playbackManager.startPlayback();
  const Deferred<bool> over = replayEnd_.event;
  co_await nextFrame();  // the replay must start first, because it resets slow motion
  if (isSlow && match_->playback.replays.isPlaying()) match_->playbackManager.startSlowMotion();
  co_await over;
}

Task<> DemoMatchManager::playDeadBallScenes() {
  if (showScore) showScore(false);
  match_->playback.freeze();
  playSounds(sceneRow_);
  for (const Value& record : sceneRow_["deadBallScenes"].items()) {
    stage(record);
    playSounds(record);
  }
  co_await cutScenesEnd_;
  match_->playback.unfreeze();
}

void DemoMatchManager::stage(const Value& record) {
  match::DeadBallTimeManager::Staging staging{.position = {record["x"].num(), 0, record["z"].num()},
                                              .allowSkip = record["allowSkip"].isTruthy(),
                                              .delay = record["delay"].num(),
                                              .applyActionToRest = record["applyActionToRest"].isTruthy()};
  for (const Value& id : record["ids"].items()) staging.ids.push_back({id.toint()});
  match_->deadBallScenes.addDeadBallTimeScene(record["type"].text(), record["idx"].toint(), staging);
}

// ---- Dialogue over a picture ----

std::shared_ptr<Animator> DemoMatchManager::picture(const Value& name) const {
  return name.isAbsent() ? nullptr : std::dynamic_pointer_cast<Animator>(find(name.view()));
}

Task<> DemoMatchManager::fade(std::shared_ptr<Animator> picture, bool isFadeIn) {
  picture->show();
  const bool isOver = co_await picture->play(isFadeIn ? "MoveIn" : "MoveOut");
  if (isOver && !isFadeIn) picture->hide();
}

Task<> DemoMatchManager::talk() {
  if (showScore) showScore(false);
  match_->playback.freeze();
  const auto backdrop = picture(sceneRow_["picture"]);
  co_await fade(backdrop, true);

  std::shared_ptr<Animator> previousPicture;
  for (const Value& item : sceneRow_["dialogList"].items()) {
    const auto nextPicture = picture(item["picture"]);
    if (previousPicture && previousPicture != nextPicture) co_await fade(previousPicture, false);
    if (nextPicture && previousPicture != nextPicture) co_await fade(nextPicture, true);
    previousPicture = nextPicture;
    co_await seconds(item["delay"].num(), Clock::Real);
    report(item["report"]);
    playSounds(item);
    co_await showDialog(item);
  }

  if (sceneRow_["isLast"].isTruthy()) co_return;
  match_->playback.unfreeze();
  run(fade(backdrop, false));
}

Task<> DemoMatchManager::showDialog(Value item) {
  const std::string type = item["type"].text();
  if (item.has("loop")) {
    match_->crowd->destroyAllAudio();
    const auto player = audio().getPlayer("commentary");
    player->playAudio("Assets/MorvaneRes/Game/Audio/DemoMatch/" + item["loop"].text() + ".mp3");
    player->loop = true;
  }
  if (type == "Note") return note->showDialog(item);
  if (type == "ScoreBoard") return scoreBoard->showDialog(item, &voice());
  DemoMatchDialog& dialog = type == "CoachShout"   ? *coachShout
                            : type == "QVBoard"    ? *qvBoard
                            : type == "FadeDialog" ? *fadeDialog
                                                   : *coachNarrate;
  return dialog.showDialog(item, &voice());
}

// ---- Shots ----

void DemoMatchManager::onShotPrompt(const Action& action) {
  plannedShot_ = *action.shot;
  if (action.slot.isInPlayerTeam())
    run(shoot(action));
  else
    letOpponentScore(plannedShot_);
}

Task<> DemoMatchManager::shoot(Action action) {
  const Value plan = sceneRow_["shot"];
  co_await seconds(plan["delay"].num(), Clock::Real);
  for (const Value& item : plan["dialogs"].items()) co_await showDialog(item);
  report(plan["report"]);
  Shot shot = co_await aim(action);
  if (isInGoal(shot.targetPosition)) {
    shot.shootResult = mustScore() ? ShootResult::Goal : ShootResult::Bounced;  // the story needs a save
    shot.goalProbability += aimBonus;
    shot.flyDuration = plan["flyDuration"].num();
  } else {
    shot.shootResult = ShootResult::Miss;
    shot.goalProbability = 0;
  }
  strike(makeShotWithDive(opponentGoalkeeper, match_->playback.characters[opponentGoalkeeper].pose.position,
                          shot));
}

Task<Shot> DemoMatchManager::aim(Action action) {
  if (mustScore())
    fixTargetShoot->showDialog(match_->playback);
  else
    freeShoot->showDialog(match_->playback);
  Shot shot = plannedShot_;
  while (true) {
    const Deferred<emulator::AimedShot> nextShot = nextAimedShot_.event;
    if (askForShot)
      askForShot(action);
    else
      answer(PromptKind::Shot);
    const emulator::AimedShot aimedShot = co_await nextShot;
    shot.targetPosition = toVec3(aimedShot.target, aimedShot.targetHeight);
    shot.controlPosition = toVec3(aimedShot.control);
    shot.flyDuration = aimedShot.duration;
    if (!mustScore() || isInGoal(shot.targetPosition)) break;
    co_await showDialog(sceneRow_["shot"]["retry"]);
  }
  fixTargetShoot->hide();
  freeShoot->hide();
  co_return shot;
}

void DemoMatchManager::answer(PromptKind kind) {
  if (kind == PromptKind::Choice) return nextChoice_.resolve({.type = allowedOperation_});
  if (kind != PromptKind::Shot) return;
  const Vec3 ball = match_->playback.ball.position;
  const Vec3 overTheBar{plannedShot_.targetPosition.x, goalHeight + 0.1, plannedShot_.targetPosition.z};
  const Vec3 target = mustScore() ? DemoMatchFixTargetShoot::shotTarget(ball) : overTheBar;
  nextAimedShot_.resolve({.target = toVec2(target),
                          .targetHeight = target.y,
                          .control = toVec2(lerp(ball, target, 0.5)),
                          .duration = autoShotTime});
}

void DemoMatchManager::letOpponentScore(Shot shot) {
  const Value plan = sceneRow_["shot"];
  const Vec3 ball = shot.startPosition;
  shot.targetPosition.y = plan["height"].num();
  // The path bends towards the target's side.
  shot.controlPosition = lerp(ball, shot.targetPosition, 0.5);
  shot.controlPosition.x +=
      sign(shot.targetPosition.x - ball.x) * std::abs(ball.z - shot.targetPosition.z) * plan["curve"].num();
  shot.flyDuration = distanceOnGround(ball, shot.targetPosition) / plan["speed"].num();
  shot.shootResult = ShootResult::Goal;
  strike({.shot = shot});
}

void DemoMatchManager::strike(const ScriptedShot& scripted) {
  const Shot& shot = scripted.shot;
  const emulator::ShotPath path = toShotPath(shot);
  std::vector<MatchFrame> flight;
  const double end = scripted.keeperTouch ? scripted.keeperTouch->time : shot.flyDuration;
  for (double time = 0; time <= end + tolerance; time += frameLength) {
    MatchFrame& frame = flight.emplace_back(frames_.stillFrame());
    const emulator::BallPosition ball = predictBallPositionAt(time / shot.flyDuration, path);
    frame.time = time + frameLength;
    frame.ball = toVec3(ball.position, ball.height);
  }
  MatchFrame& kickFrame = flight.front();
  kickFrame.actions = {{.slot = shot.shooter, .type = ActionType::PostShoot, .shot = shot}};
  if (scripted.save) kickFrame.actions.push_back(*scripted.save);
  kickFrame.touches = {
      {.position = shot.startPosition, .kind = emulator::BallOutput::Shoot, .owner = shot.shooter}};
  if (scripted.keeperTouch) flight.back().touches = {*scripted.keeperTouch};
  frames_.resume(std::move(flight));
}

// The demo match has the same cheer for every shot, even for a missed penalty.
void DemoMatchManager::onShootBallFlyEnd(ShootResult) { match_->crowd->cheer({goalCheer}); }

// ---- Choices ----

void DemoMatchManager::onChoicePrompt(const Action& action) { run(choose(action)); }

Task<> DemoMatchManager::choose(Action action) {
  const int choiceNumber = action.offer->manualOperateTimes;
  const Value plan = sceneRow_["choices"][choiceNumber - 1];
  if (choiceNumber == 1 && playSplash)
    co_await playSplash();
  else
    co_await seconds(0.5, Clock::Real);
  for (const Value& item : plan["dialogs"].items()) co_await showDialog(item);
  report(plan["report"]);
  for (const auto& [name, type] : choices)
    if (plan["allow"] == name) allowedOperation_ = type;

  const Deferred<emulator::ManualChoice> choice = nextChoice_.event;
  if (askForChoice)
    askForChoice(action);
  else
    answer(PromptKind::Choice);
  co_await choice;
  allowedOperation_ = ManualOperateType::Invalid;
  hero1Option->hide();
  frames_.resume();
}

void DemoMatchManager::answer(const emulator::ManualChoice& choice) {
  if (allows(choice.type)) nextChoice_.resolve(choice);
}

void DemoMatchManager::regManualOperateButton(ManualOperateType type, const std::shared_ptr<Node>& button) {
  if (allows(type)) hero1Option->showDialog(button);
}

LABELS({"coachNarrate", ""}, {"coachShout", ""}, {"fadeDialog", ""}, {"qvBoard", ""});

}  // namespace club::demoMatch
