#include "match/demoMatch/ScriptedFrames.h"

#include <algorithm>

#include "emulator/animations/ClipTable.h"
#include "emulator/formations/Formation.h"

namespace club::demoMatch {

using namespace playback;

namespace {

constexpr double halfTime = 45 * simulatedSecondsPerMinute;
constexpr double shotTouchTime = 0.4;                    // in seconds
constexpr double passChance = 0.8, dribbleChance = 0.9;  // only shown, because the script decides

constexpr std::pair<std::string_view, MatchState> events[] = {
    {"TimedKickOff", MatchState::TimedKickOff}, {"NormalPlayOn", MatchState::NormalPlayOn},
    {"PenaltyKick", MatchState::PenaltyKick},   {"CenterDirectFreeKick", MatchState::CenterDirectFreeKick},
    {"CornerKick", MatchState::CornerKick},
};

constexpr std::pair<std::string_view, Cue> cues[] = {
    {"goal", Cue::Goal},   {"pass", Cue::Pass}, {"long_pass", Cue::LongPass},   {"catch", Cue::Catch},
    {"shoot", Cue::Shoot}, {"end", Cue::End},   {"commentary", Cue::Commentary}};

constexpr std::pair<const char*, emulator::BallOutput> touches[] = {
    {"ballTo", emulator::BallOutput::Dribble}, {"passBy", emulator::BallOutput::PassGround}};

template <class Named, size_t size>
Named findNamed(const std::pair<std::string_view, Named> (&entries)[size], const Value& name) {
  for (const auto& [key, value] : entries)
    if (name == key) return value;
  return Named{};
}

Vec3 pointOf(const Value& point) { return {point[0].num(), ballRadius, point[1].num()}; }
Slot slotOf(const Value& slot) { return {slot.isAbsent() ? -1 : slot.toint()}; }

Action shotOf(const Value& shot, const MatchFrame& frame) {
  const Slot shooter = slotOf(shot["by"]);
  const Vec3 target = pointOf(shot["target"]);
  return {.slot = shooter,
          .type = ActionType::Shoot,
          .time = frame.time,
          .start = frame.poses[shooter],
          .isWithBallAction = true,
          .firstTouch = shotTouchTime,
          .lastTouch = shotTouchTime,
          .shot = Shot{.shooter = shooter,
                       .startPosition = frame.ball,
                       .targetPosition = target,
                       .controlPosition = lerp(frame.ball, target, 0.5),
                       .goalProbability = shot["probability"].num()}};
}

Action offerOf(const Value& choice, const MatchFrame& frame) {
  const Slot slot = slotOf(choice["by"]);
  OfferedActions offer{.isShootEnabled = true, .manualOperateTimes = choice["times"].toint()};
  offer.passList = {{.target = onfieldIdOf(slotOf(choice["passTo"])).number,
                     .targetPosition = frame.poses[slotOf(choice["passTo"])].position,
                     .successProbability = passChance}};
  offer.dribbleList = {
      {.target = 1, .targetPosition = pointOf(choice["dribbleTo"]), .successProbability = dribbleChance}};
  return {.slot = slot,
          .type = ActionType::ManualOperate,
          .time = frame.time,
          .start = frame.poses[slot],
          .offer = offer};
}

}  // namespace

ScriptedFrames::ScriptedFrames(const match::MatchInfoModel& info) {
  for (const auto& [team, side] :
       {std::pair(info.getPlayerTeamData(), 1), {info.getOpponentTeamData(), -1}}) {
    const emulator::Formation& formation = emulator::formation(team["formation"].toint());
    for (const Value& athlete : team["athletes"].items()) {
      const Slot slot = playback::slotOf(OnfieldId{athlete["onfieldId"].toint()});
      if (!slot) continue;
      keyFrame_.toAthleteId[slot] = {athlete["id"].toint()};
      const auto role = static_cast<emulator::Role>(athlete["role"].toint());
      lastFrame_.poses[slot].position = toVec3(formation.athlete(role).attack.kickOff * side);
    }
  }
  lastFrame_.ball = {0, ballRadius, 0};
}

void ScriptedFrames::load(const Value& clip, double clock) {
  steps_.clear();
  for (const Value& each : clip.items()) steps_.push_back(each);
  outcomeFrames_.clear();
  isWaitingForOutcome_ = false;
  keyFrame_.stage = clock < halfTime ? MatchStage::FirstHalf : MatchStage::SecondHalf;
  keyFrame_.displayTimeOffset = lastFrame_.time - clock;
}

void ScriptedFrames::resume(std::vector<MatchFrame> outcome) {
  const double now = lastFrame_.time;
  for (MatchFrame& frame : outcome) {
    frame.time += now;
    for (Action& action : frame.actions) action.time = frame.time;
    for (BallTouch& touch : frame.touches) touch.time = frame.time;
    lastFrame_ = frame;
    outcomeFrames_.push_back(std::move(frame));
  }
  isWaitingForOutcome_ = false;
}

MatchFrame ScriptedFrames::stillFrame() const { return {.poses = lastFrame_.poses, .ball = lastFrame_.ball}; }

std::vector<MatchFrame> ScriptedFrames::advance(double shownTime) {
  std::vector<MatchFrame> frames(std::make_move_iterator(outcomeFrames_.begin()),
                                 std::make_move_iterator(outcomeFrames_.end()));
  outcomeFrames_.clear();
  lastFrame_.time = std::max(lastFrame_.time, shownTime);
  while (!isWaitingForOutcome_ && !steps_.empty()) {
    lastFrame_ = makeFrame(steps_.front());
    steps_.pop_front();
    isWaitingForOutcome_ = !lastFrame_.prompts.empty();
    frames.push_back(lastFrame_);
  }
  return frames;
}

MatchFrame ScriptedFrames::makeFrame(const Value& step) {
  const Value delay = step["after"], event = step["event"];
  MatchFrame frame{.time = lastFrame_.time + (delay.isAbsent() ? frameLength : delay.num()),
                   .poses = lastFrame_.poses,
                   .ball = lastFrame_.ball};
  if (step.has("ball")) frame.ball = pointOf(step["ball"]);
  for (const auto& [slot, position] : step["places"].entries())
    frame.poses[Slot{slot.toint()}].position = flat(pointOf(position));
  for (Pose& pose : frame.poses) pose.yaw = yawToward(frame.ball - pose.position);

  if (!event.isAbsent()) {
    keyFrame_.time = frame.time;
    keyFrame_.matchEvent = findNamed(events, event);
    keyFrame_.ballPosition = frame.ball;
    if (const Value score = step["score"]; !score.isAbsent())
      keyFrame_.playerScore = score[0].toint(), keyFrame_.opponentScore = score[1].toint();
    frame.isRestart = keyFrame_.matchEvent == MatchState::NormalPlayOn;
    frame.keyFrame = keyFrame_;
  }
  frame.cue = static_cast<int>(findNamed(cues, step["cue"]));
  for (const auto& [key, kind] : touches)
    if (const Value slot = step[key]; !slot.isAbsent())
      frame.touches.push_back(
          {.time = frame.time, .position = frame.ball, .kind = kind, .owner = slotOf(slot)});
  if (const Value shot = step["shot"]; !shot.isAbsent()) {
    frame.actions = {shotOf(shot, frame)};
    frame.prompts = {{PromptKind::Shot, frame.actions[0].slot}};
  }
  if (const Value choice = step["choice"]; !choice.isAbsent()) {
    frame.actions = {offerOf(choice, frame)};
    frame.prompts = {{PromptKind::Choice, frame.actions[0].slot}};
  }
  return frame;
}

}  // namespace club::demoMatch
