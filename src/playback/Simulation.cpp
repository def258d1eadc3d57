#include "playback/Simulation.h"

#include <cmath>
#include <deque>
#include <optional>
#include <utility>

#include "emulator/Initializer.h"
#include "emulator/Sampler.h"
#include "emulator/match/MatchOperations.h"
#include "libs/Debug.h"
#include "libs/Json.h"
#include "libs/Number.h"
#include "playback/Convert.h"

namespace club::playback {
namespace {

// The simulation stays this many seconds ahead, because the display must know where each pass will end.
constexpr double lookahead = 5;

// A server may store no more decimals.
double withThreeDecimals(double value) { return std::round(value * 1000) / 1000; }
Value recordOf(emulator::Vec2 point) {
  return {{"x", withThreeDecimals(point.x)}, {"y", withThreeDecimals(point.y)}};
}

Value lineUpOf(const Value& formation) {
  Value roles = Value::list();
  for (const Value& athlete : formation["athletes"].items()) roles.push(athlete["role"]);
  Value change = {{"formation", formation["formation"]}, {"roles", roles}};
  for (const char* taker : {"captain", "cornerKicker", "freeKickShooter", "freeKickPasser", "penaltyKicker"})
    change.set(taker, formation[taker]);
  return change;
}

}  // namespace

struct Simulation::Run : emulator::SamplerCallbacks {
  explicit Run(const std::string& record)
      : initializer(emulator::parseInitializer(record)), sampler(*this, initializer) {}

  const emulator::Initializer initializer;
  emulator::Sampler sampler;
  MatchFrame frame;
  Shot latestShot;
  double time = 0;
  bool isOver = false;
  std::deque<Prompt> openPrompts;

  struct {
    Value tactics, lineUp, shoot, manual;
  } nextOperations;
  Value nextLineUp;                                 // waits for the next stoppage
  std::optional<emulator::LineUpChange> newLineUp;  // applied, but not yet reported in a key frame
  Value log = Value::record();

  MatchFrame nextFrame() {
    frame = {};
    isOver = !sampler.step();
    addShotsToSaves();
    time = frame.time;
    openPrompts.assign(frame.prompts.begin(), frame.prompts.end());
    return std::move(frame);
  }

  void addShotsToSaves() {
    for (const Action& action : frame.actions)
      if (action.type == ActionType::PostShoot) latestShot = *action.shot;
    for (Action& action : frame.actions) {
      if (!action.save || !latestShot.shooter) continue;
      action.save->shooter = {athleteAt(latestShot.shooter).id};
      action.save->shootEndPosition = latestShot.targetPosition;
    }
  }

  const emulator::Athlete& athleteAt(Slot slot) {
    const emulator::Match& match = sampler.match();
    const emulator::Team& team = slot.isInPlayerTeam() ? match.playerTeam : match.opponentTeam;
    return *team.athletes.at(static_cast<std::size_t>(slot.index % teamSize));
  }

  // Returns the id of the athlete who waits for a decision (0 at a stoppage), or nothing if the match doesn't
  // wait for this kind of decision.
  std::optional<int> takePrompt(PromptKind kind) {
    if (openPrompts.empty() || openPrompts.front().kind != kind) return {};
    const Slot slot = openPrompts.front().slot;
    openPrompts.pop_front();
    return slot.isAthlete() ? athleteAt(slot).id : 0;
  }

  // ---- Applying the player's operations ----

  bool hasWaitingDecision() const {
    return !(nextLineUp.isAbsent() && nextOperations.tactics.isAbsent() && nextOperations.lineUp.isAbsent() &&
             nextOperations.shoot.isAbsent() && nextOperations.manual.isAbsent());
  }

  bool apply(emulator::Match& match, const emulator::Operation& operation) {
    if (!emulator::applyOperation(match, operation)) return false;
    if (operation.tactics || operation.lineUp) match.playerTeam.isDeployed = true;
    if (operation.lineUp) newLineUp = operation.lineUp;
    return true;
  }

  void operationCallback(emulator::Match& match) override {
    if (initializer.baseInfo.isReplay) {
      const auto found = initializer.ops.find(match.frameCount);
      if (found != initializer.ops.end()) apply(match, found->second);
      return;
    }
    const Value appliedOperations = Value::record();
    for (Value* nextOperation :
         {&nextOperations.tactics, &nextOperations.lineUp, &nextOperations.shoot, &nextOperations.manual}) {
      const Value operation = std::exchange(*nextOperation, {});
      if (operation.isAbsent()) continue;
      // Converts the operation to JSON and back, so that a stored match uses exactly the same numbers
      runSafely("an operation in the match", [&] {
        const bool isApplied = apply(match, emulator::parseOperation(toJson(operation)));
        // A manual choice is logged even if the athlete can't carry it out, because it still changes the
        // athlete's state.
        if (!isApplied && !operation.has("manual")) return;
        for (const auto& [key, value] : operation.entries()) appliedOperations.set(key, value);
      });
    }
    if (appliedOperations.size() > 0) log.set(formatNumber(match.frameCount), appliedOperations);
  }

  // ---- Callbacks of the simulator ----

  void outputMovementFrameCallback(const emulator::Match& match, bool isFirstPlayFrame) override {
    frame.time = emulator::seconds(match.currentTime);
    frame.isRestart = isFirstPlayFrame;
    frame.ball = positionOf(match.ball);
    for (const emulator::Team* team : {&match.playerTeam, &match.opponentTeam})
      for (const emulator::Athlete* athlete : team->athletes) frame.poses[slotOf(athlete)] = poseOf(*athlete);
  }
  void outputMatchKeyFrameCallback(emulator::Match& match) override {
    frame.keyFrame = makeKeyFrame(match);
    frame.keyFrame->newLineUp = std::exchange(newLineUp, {});
    match.playerTeam.isDeployed = false;
  }
  void outputDeployedEventCallback(double) override { frame.isDeployed = true; }
  void outputBallFrameCallback(double, const emulator::Ball& ball, bool) override {
    addTouches(frame.touches, ball);
  }
  void outputPlayerTeamFrameCallback(const emulator::Match&, const emulator::Team&) override {
    frame.hasPlayerControlEnded = true;
  }
  void outputPlayerKeyFrameCallback(const emulator::Athlete& athlete, double,
                                    bool isFirstPlayFrame) override {
    frame.actions.push_back(makeAction(athlete));
    frame.actions.back().isStartOnNormalPlayOn = isFirstPlayFrame;
  }
  void outputOpponentKeyFrameCallback(const emulator::Athlete& athlete, double frameTime,
                                      bool isFirstPlayFrame) override {
    outputPlayerKeyFrameCallback(athlete, frameTime, isFirstPlayFrame);
  }
  void outputAthleteEffectCallback(double, const emulator::Athlete& athlete) override {
    frame.rates.push_back(defenceSuccessRates(athlete));
  }
  void outputAthleteSkillCallback(double, const emulator::Athlete& athlete) override {
    addSkillCasts(frame.skills, athlete);
  }
  void outputAthleteBuffCallback(double, const emulator::Athlete& athlete) override {
    addBuffChanges(frame.buffs, athlete);
  }
  void pauseOnManualOperateCallback(emulator::Match&, const emulator::Athlete& athlete) override {
    frame.prompts.push_back({PromptKind::Choice, slotOf(&athlete)});
  }
  void pauseOnPreShootCallback(emulator::Match&, const emulator::Athlete& athlete) override {
    frame.prompts.push_back({PromptKind::Shot, slotOf(&athlete)});
  }
  void pauseCallback(emulator::Match& match) override {
    if (match.state != emulator::MatchState::GameOver) frame.prompts.push_back({PromptKind::Stoppage, {}});
  }
};

Simulation::Simulation(const std::string& matchSetup) : run_(std::make_unique<Run>(matchSetup)) {}
Simulation::~Simulation() = default;

std::vector<MatchFrame> Simulation::advance(double shownTime) {
  std::vector<MatchFrame> frames;
  while (!run_->isOver && run_->openPrompts.empty() && run_->time < shownTime + lookahead)
    frames.push_back(run_->nextFrame());
  return frames;
}

void Simulation::answer(PromptKind kind) {
  if (kind == PromptKind::Choice) return answer(emulator::ManualChoice{});
  if (!run_->takePrompt(kind)) return;
  if (kind == PromptKind::Stoppage) run_->nextOperations.lineUp = std::exchange(run_->nextLineUp, {});
}

void Simulation::answer(const emulator::AimedShot& shot) {
  const auto shooter = run_->takePrompt(PromptKind::Shot);
  if (!shooter) return;
  const Value touch = {{"target", recordOf(shot.target)},
                       {"targetH", withThreeDecimals(shot.targetHeight)},
                       {"control", recordOf(shot.control)},
                       {"duration", withThreeDecimals(shot.duration)},
                       {"isHigh", shot.isHigh},
                       {"id", *shooter}};
  run_->nextOperations.shoot = {{"shoot", touch}};
}

void Simulation::answer(const emulator::ManualChoice& choice) {
  const auto athlete = run_->takePrompt(PromptKind::Choice);
  if (!athlete || choice.type == ManualOperateType::Invalid) return;
  const Value manual = {{"type", static_cast<int>(choice.type)}, {"id", *athlete}};
  if (choice.targetOnfieldId) manual.set("targetOnfieldId", *choice.targetOnfieldId);
  if (choice.directionIndex) manual.set("directionIndex", *choice.directionIndex);
  run_->nextOperations.manual = {{"manual", manual}};
}

void Simulation::changeTactics(const Value& tactics) {
  run_->nextOperations.tactics = {{"tactics", tactics.clone()}};
}
void Simulation::changeLineUp(const Value& lineUp) { run_->nextLineUp = lineUpOf(lineUp); }

bool Simulation::isOver() const { return run_->isOver; }

Value Simulation::operations() {
  while (!isOver() && run_->hasWaitingDecision()) {
    if (run_->openPrompts.empty())
      run_->nextFrame();
    else
      answer(run_->openPrompts.front().kind);
  }
  return run_->log;
}

}  // namespace club::playback
