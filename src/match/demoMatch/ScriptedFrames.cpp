#include "match/demoMatch/ScriptedFrames.h"

#include <algorithm>

#include "emulator/animations/ClipTable.h"
#include "emulator/formations/Formation.h"

namespace club::demoMatch {

using namespace playback;

namespace {

constexpr double step = 0.1;
constexpr double halfTime = 90;
constexpr double shotTouch = 0.4;

constexpr std::pair<std::string_view, MatchEventType> events[] = {
    {"TimedKickOff", MatchEventType::TimedKickOff},
    {"NormalPlayOn", MatchEventType::NormalPlayOn},
    {"PenaltyKick", MatchEventType::PenaltyKick},
    {"CenterDirectFreeKick", MatchEventType::CenterDirectFreeKick},
    {"CornerKick", MatchEventType::CornerKick},
};

constexpr std::pair<std::string_view, Cue> cues[] = {
    {"goal", Cue::Goal},   {"pass", Cue::Pass}, {"long_pass", Cue::LongPass},   {"catch", Cue::Catch},
    {"shoot", Cue::Shoot}, {"end", Cue::End},   {"commentary", Cue::Commentary}};

constexpr std::pair<const char*, emulator::BallOutput> touches[] = {
    {"ballTo", emulator::BallOutput::Dribble}, {"passBy", emulator::BallOutput::PassGround}};

template <class Named, size_t size>
Named named(const std::pair<std::string_view, Named> (&all)[size], const Value& name) {
  for (const auto& [known, meaning] : all)
    if (name == known) return meaning;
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
          .firstTouch = shotTouch,
          .lastTouch = shotTouch,
          .shot = Shot{.shooter = shooter,
                       .startPosition = frame.ball,
                       .targetPosition = target,
                       .controlPosition = lerp(frame.ball, target, 0.5),
                       .goalProbability = shot["probability"].num()}};
}

Action offerOf(const Value& offered, const MatchFrame& frame) {
  const Slot slot = slotOf(offered["by"]);
  ManualOptions offer{.isShootEnabled = true, .manualOperateTimes = offered["times"].toint()};
  offer.passList = {{.target = offered["passTo"].toint() + 1,
                     .targetPosition = frame.poses[slotOf(offered["passTo"])].position,
                     .successProbability = 0.8}};
  offer.dribbleList = {
      {.target = 1, .targetPosition = pointOf(offered["dribbleTo"]), .successProbability = 0.9}};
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

MatchFrame ScriptedFrames::standing() const { return {.poses = lastFrame_.poses, .ball = lastFrame_.ball}; }

std::vector<MatchFrame> ScriptedFrames::advance(double shownTime) {
  std::vector<MatchFrame> ahead(std::make_move_iterator(outcomeFrames_.begin()),
                                std::make_move_iterator(outcomeFrames_.end()));
  outcomeFrames_.clear();
  lastFrame_.time = std::max(lastFrame_.time, shownTime);
  while (!isWaitingForOutcome_ && !steps_.empty()) {
    lastFrame_ = makeFrame(steps_.front());
    steps_.pop_front();
    isWaitingForOutcome_ = !lastFrame_.prompts.empty();
    ahead.push_back(lastFrame_);
  }
  return ahead;
}

MatchFrame ScriptedFrames::makeFrame(const Value& happens) {
  const Value after = happens["after"], event = happens["event"];
  MatchFrame frame{.time = lastFrame_.time + (after.isAbsent() ? step : after.num()),
                   .poses = lastFrame_.poses,
                   .ball = lastFrame_.ball};
  if (happens.has("ball")) frame.ball = pointOf(happens["ball"]);
  for (const auto& [slot, place] : happens["places"].entries())
    frame.poses[Slot{slot.toint()}].position = flat(pointOf(place));
  for (Pose& pose : frame.poses) pose.yaw = yawToward(frame.ball - pose.position);

  if (!event.isAbsent()) {
    keyFrame_.time = frame.time;
    keyFrame_.matchEvent = named(events, event);
    keyFrame_.ballPosition = frame.ball;
    if (const Value score = happens["score"]; !score.isAbsent())
      keyFrame_.playerScore = score[0].toint(), keyFrame_.opponentScore = score[1].toint();
    frame.isRestart = keyFrame_.matchEvent == MatchEventType::NormalPlayOn;
    frame.keyFrame = keyFrame_;
  }
  frame.cue = static_cast<int>(named(cues, happens["cue"]));
  for (const auto& [key, kind] : touches)
    if (const Value slot = happens[key]; !slot.isAbsent())
      frame.touches.push_back(
          {.time = frame.time, .position = frame.ball, .kind = kind, .owner = slotOf(slot)});
  if (const Value shot = happens["shot"]; !shot.isAbsent()) {
    frame.actions = {shotOf(shot, frame)};
    frame.prompts = {{Ask::Shot, frame.actions[0].slot}};
  }
  if (const Value choice = happens["choice"]; !choice.isAbsent()) {
    frame.actions = {offerOf(choice, frame)};
    frame.prompts = {{Ask::Choice, frame.actions[0].slot}};
  }
  return frame;
}

}  // namespace club::demoMatch
