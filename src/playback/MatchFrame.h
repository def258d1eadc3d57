// The state of a match at one moment, and the actions that begin then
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

inline constexpr double frameLength = 0.1;              // in seconds
inline constexpr double simulatedSecondsPerMinute = 2;  // on the match clock

struct Pose {
  Vec3 position;
  double yaw = 0;
};

// ---- Key frames ----

struct KeyFrame {
  double time = 0;  // simulated seconds since the match began
  MatchState matchEvent = MatchState::PrepareToKickOff;
  MatchStage stage = MatchStage::None;
  // The match clock shows `time - displayTimeOffset`.
  double displayTimeOffset = 0, stoppageTime = 0;

  int playerScore = 0, opponentScore = 0;
  AthleteId goalAthleteId;  // the last athlete to touch the ball
  BreakReason breakReason = BreakReason::None;
  Slot foulAthlete;

  PerSlot<AthleteId> toAthleteId{};
  bool isPlayerOnNorth = true;  // true if the player's team defends the goal at z = 55
  bool isDeployed = false;      // the player has changed the tactics or line-up at this stoppage
  std::optional<emulator::LineUpChange> newLineUp{};
  Vec3 ballPosition;

  int penaltyShootOutRound = 0;
  int playerShootOutScore = 0, opponentShootOutScore = 0;
  // The last five kicks by each team: first the player's team, then the opponent's
  std::array<PenaltyShootOutKickState, 10> penaltyShootOutScore{};
  // The kickers in a penalty shoot-out, in the order of their kicks
  std::vector<AthleteId> playerPenaltyShootOutIds, opponentPenaltyShootOutIds;

  Value playerStats, opponentStats;  // in the server's format
  std::optional<int> hashKey;        // makes it harder to forge the result
};

// ---- Actions of athletes ----

struct Dribble {
  double successProbability = 1;
  Slot stealAthlete, foulAthlete;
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
  Vec3 controlPosition;    // of a Bezier curve
  double flyDuration = 0;  // in seconds
  double shootAbility = 0, goalProbability = 0;
  ShootResult shootResult = ShootResult::Goal;
  ShootAnimationType shootAnimationType = ShootAnimationType::normalShoot;
  std::string skillId;

  bool isHeader() const { return shootAnimationType == ShootAnimationType::header; }
};

struct Save {
  AthleteId shooter;
  Vec3 savePosition, shootEndPosition;
  ShootResult shootResult = ShootResult::Caught;
  int ikGoal = 0;  // the limb that touches the ball, see `Clip::saveIK`
};

struct OfferedActions {
  struct Option {
    // For a pass, the receiver's on-field id. For a dribble, the index of its direction.
    int target = 0;
    Vec3 targetPosition;
    double successProbability = 0;  // ignores the offside rule
    bool mayBeOffside = false;
    bool isHigh = false;
    std::string skillId;
  };
  std::vector<Option> passList, dribbleList;
  bool isShootEnabled = false;
  std::string shootEnabledSkillId;
  int manualOperateTimes = 0;
};

struct Action {
  Slot slot;
  ActionType type = ActionType::None;
  double time = 0;  // start time
  Pose start;
  const emulator::Clip* clip = nullptr;
  double clipOffset = 0;
  bool isStartOnNormalPlayOn = false;
  bool isWithBallAction = false;
  // Seconds from the start of the action to the first and to the last touch of the ball
  double firstTouch = 0, lastTouch = 0;

  // `type` determines which of these are set.
  std::optional<Dribble> dribble{};
  std::optional<Pass> pass{};
  std::optional<Shot> shot{};
  std::optional<Save> save{};
  std::optional<OfferedActions> offer{};
};

// ---- Effects of athletes ----

struct DefenceSuccessRates {
  Slot slot;
  double interceptRate = 0, stealRate = 0, influenceRate = 0, saveRate = 0;
};

struct SkillCast {
  Slot slot;
  std::string skillId;
  Slot target;
  double parameter1 = 0;  // in percent
};

struct BuffChange {
  int buffId = 0;
  AthleteId athleteId;
  OnfieldId onfieldId;
  std::string skillId, markedSkillId;
  double value = 0;
  bool hasBuffEnded = false;
};

// ---- The ball ----

// A touch of the ball, or the ball's position when play stops or restarts. `kind` tells how the ball moves
// until the next touch.
struct BallTouch {
  double time = 0;
  Vec3 position;
  emulator::BallOutput kind = emulator::BallOutput::None;
  int curveType = 0;
  Slot owner;
};

// ---- The frame ----

enum class PromptKind {
  Choice,
  Shot,
  Stoppage,
};

struct Prompt {
  PromptKind kind;
  Slot slot;
};

struct MatchFrame {
  double time = 0;
  bool isRestart = false;
  PerSlot<Pose> poses{};
  Vec3 ball;

  std::optional<KeyFrame> keyFrame{};
  bool isDeployed = false;  // the player has changed the tactics or line-up during play
  std::vector<Action> actions{};
  std::vector<BallTouch> touches{};
  std::vector<DefenceSuccessRates> rates{};
  std::vector<SkillCast> skills{};
  std::vector<BuffChange> buffs{};
  bool hasPlayerControlEnded = false;
  int cue = 0;

  std::vector<Prompt> prompts{};  // must be answered in this order
};

struct FrameSource {
  virtual ~FrameSource() = default;
  // Returns the next frames, up to a few seconds after `shownTime`. Returns nothing while the match waits for
  // an answer, and after the match.
  virtual std::vector<MatchFrame> advance(double shownTime) = 0;
};

}  // namespace club::playback
