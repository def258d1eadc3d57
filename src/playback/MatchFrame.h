// The state of a match at one time. A match has ten frames per second. The frames come from the
// simulator, from a clip file or from a test, and the display needs no other data.
//
// Every frame contains the positions. Actions, touches and effects are in the frame in which they begin.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "emulator/animations/Clip.h"
#include "emulator/state/MatchRecord.h"
#include "libs/Value.h"
#include "playback/Enumerations.h"
#include "playback/Ground.h"
#include "playback/Ids.h"

namespace club::playback {

struct Pose {
  Vec3 position;
  double yaw = 0;
};

// ---- Key frames ----

struct KeyFrame {
  double time = 0;  // seconds since kick-off, as simulated
  MatchEventType matchEvent = MatchEventType::Invalid;
  MatchStage stage = MatchStage::None;
  double displayTimeOffset = 0, stoppageTime = 0;  // in seconds, for the clock

  int playerScore = 0, opponentScore = 0;
  AthleteId goalAthleteId;  // the last athlete who touched the ball
  MatchBreakReason breakReason = MatchBreakReason::Invalid;
  Slot foulAthlete;  // the athlete who committed the foul or was offside

  PerSlot<AthleteId> toAthleteId{};
  bool isPlayerOnNorth = true;  // whether the player's team defends the goal at z = 55
  bool isDeployed = false;      // whether tactics or line-up have changed since the last key frame
  std::optional<emulator::LineUpChange> lineUp{};  // the player's new line-up, when it takes effect
  Vec3 ballPosition;

  int penaltyShootOutRound = 0;
  int playerShootOutScore = 0, opponentShootOutScore = 0;
  // The last five kicks of each team, the player's team first
  std::array<PenaltyShootOutScore, 10> penaltyShootOutScore{};
  // The kickers of a shoot-out, set in the frame of the first kick
  std::vector<AthleteId> playerPenaltyShootOutIds, opponentPenaltyShootOutIds;

  Value playerStats, opponentStats;  // in the server's format: `score`, `shootTimes`, ..., `event`
  std::optional<int> hashKey;        // proves the result; only in the last frame
};

// ---- Actions of athletes ----

struct Dribble {
  double successProbability = 1;
  Slot stealAthlete, foulAthlete;  // the athletes who will win the ball or foul the dribbler
};

struct Pass {
  Slot targetAthlete;
  Vec3 startPosition, targetPosition;
  bool isHigh = false;
  emulator::PassBodyPart bodyPart = emulator::PassBodyPart::None;
  bool isShowingBallEffect = false;
  double successProbability = 1;
  Slot interceptAthlete;
};

struct Shot {
  Slot shooter;
  Vec3 startPosition, targetPosition;
  Vec3 controlPosition;    // bends the shot; only x and z are used
  double flyDuration = 0;  // in seconds
  double shootAbility = 0, goalProbability = 0;
  ShootResult shootResult = ShootResult::Goal;
  ShootAnimationType shootAnimationType = ShootAnimationType::normalShoot;
  std::string skillId;  // the skill that influenced the shot

  bool isHeader() const { return shootAnimationType == ShootAnimationType::header; }
};

struct Save {
  AthleteId shooter;
  Vec3 savePosition, shootEndPosition;
  ShootResult shootResult = ShootResult::Catched;
  int ikGoal = 0;  // the limb that reaches for the ball, see `Clip::saveIK`
};

// The player's options
struct ManualOffer {
  struct Option {
    int target = 0;  // on-field id of the receiver, or number of the dribble; sent back with the answer
    Vec3 targetPosition;
    double successProbability = 0;
    bool isHigh = false;
    std::string skillId;
  };
  std::vector<Option> passList, dribbleList;
  bool isShootEnabled = false;
  std::string shootEnabledSkillId;
  int manualOperateTimes = 0;  // number of this choice in a sequence of choices, from 1
};

struct Action {
  Slot slot;
  ActionType type = ActionType::None;
  double time = 0;  // start time
  Pose start;
  const emulator::Clip* clip = nullptr;
  // Seconds of the clip that have already been played. A shot or a choice continues the current clip.
  double clipStartTime = 0;
  bool isStartOnNormalPlayOn = false;  // whether this is the first action after a restart
  bool isWithBallAction = false;
  double firstTouch = 0, lastTouch = 0;  // seconds from the start to the first and last contact with the ball

  // Only the details of the action's type are set. A catch also has the caught pass.
  std::optional<Dribble> dribble{};
  std::optional<Pass> pass{};
  std::optional<Shot> shot{};
  std::optional<Save> save{};
  std::optional<ManualOffer> offer{};
};

// ---- Effects of athletes ----

struct SuccessRates {  // probabilities; 0 if there is nothing to show
  Slot slot;
  double interceptRate = 0, stealRate = 0, influenceRate = 0, saveRate = 0;
};

struct SkillCast {
  Slot slot;
  std::string skillId;    // such as "A01"; the letter is the group of skills
  Slot target;            // nobody if the skill has no target
  double parameter1 = 0;  // a probability in percent
};

struct AthleteBuff {
  int buffId = 0;
  AthleteId athleteId;
  OnfieldId onfieldId;
  std::string skillId, markedSkillId;
  double value = 0;
  bool hasEnded = false;
};

// ---- The ball ----

// An athlete touches the ball, or the ball comes to rest. `kind` determines the ball's movement until the
// next touch.
struct BallTouch {
  double time = 0;
  Vec3 position;
  emulator::BallOutput kind = emulator::BallOutput::None;
  int curveType = 0;
  Slot owner;
};

// ---- The frame ----

// Answers that a match can wait for
enum class Ask {
  Choice,    // the player's choice between the options in `Action::offer`
  Shot,      // the player aims a shot
  Stoppage,  // a stoppage, in which the line-up may change
};

struct Prompt {
  Ask ask;
  Slot slot;  // the athlete who shoots or chooses
};

struct MatchFrame {
  double time = 0;
  bool isRestart = false;  // whether everybody jumps to his position for a restart
  PerSlot<Pose> poses{};
  Vec3 ball;

  std::optional<KeyFrame> keyFrame{};
  bool isDeployed = false;  // whether tactics have changed in open play, without a key frame
  std::vector<Action> actions{};
  std::vector<BallTouch> touches{};
  std::vector<SuccessRates> rates{};
  std::vector<SkillCast> skills{};
  std::vector<AthleteBuff> buffs{};
  bool isPlayerManualOperateEnded = false;
  int cue = 0;  // a signal in a scripted clip; the `Course` handles the signal

  std::vector<Prompt> prompts{};  // in the order in which they must be answered
};

// Provides the frames of a match.
struct FrameSource {
  virtual ~FrameSource() = default;
  // Returns the next frames, until some seconds after `shownTime`. Stops at a frame that needs an answer.
  // Returns nothing while the match waits for an answer, or after its end.
  virtual std::vector<MatchFrame> advance(double shownTime) = 0;
};

}  // namespace club::playback
