// What is known of a tenth of a second of a match, as plain data. A match is a row of such frames; the
// simulator computes them, a clip file holds them ready, and tests write them by hand. Who shows them needs
// nothing else.
//
// Most frames hold only where everybody is. The rest is told in the frame in which it begins.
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

// ---- The match comes to a new state ----

struct KeyFrame {
  double time = 0;  // s since kick-off, as simulated
  MatchEventType matchEvent = MatchEventType::Invalid;
  MatchStage stage = MatchStage::None;
  double displayTimeOffset = 0, stoppageTime = 0;  // s, for the clock

  int playerScore = 0, opponentScore = 0;
  AthleteId goalAthleteId;  // who touched the ball last
  MatchBreakReason breakReason = MatchBreakReason::Invalid;
  Slot foulAthlete;  // who fouled or stood offside

  PerSlot<AthleteId> toAthleteId{};
  bool isPlayerOnNorth = true;                     // the own side defends the goal at z = 55
  bool isDeployed = false;                         // tactics or line-up have changed since the last key frame
  std::optional<emulator::LineUpChange> lineUp{};  // the new one of the own side, once it has come into force
  Vec3 ballPosition;

  int penaltyShootOutRound = 0;
  int playerShootOutScore = 0, opponentShootOutScore = 0;
  std::array<PenaltyShootOutScore, 10> penaltyShootOutScore{};  // the last five kicks, own first
  std::vector<AthleteId> playerPenaltyShootOutIds, opponentPenaltyShootOutIds;  // in the first kick's frame

  Value playerStats, opponentStats;  // as the server gets them: `score`, `shootTimes`, ..., `event`
  std::optional<int> hashKey;        // proves the result; in the last frame only
};

// ---- An athlete begins something ----

struct Dribble {
  double successProbability = 1;
  Slot stealAthlete, foulAthlete;  // who will take the ball, or bring him down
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
  Vec3 controlPosition;    // bends the way; only x and z count
  double flyDuration = 0;  // s
  double shootAbility = 0, goalProbability = 0;
  ShootResult shootResult = ShootResult::Goal;
  ShootAnimationType shootAnimationType = ShootAnimationType::normalShoot;
  std::string skillId;  // that shaped it

  bool isHeader() const { return shootAnimationType == ShootAnimationType::header; }
};

struct Save {
  AthleteId shooter;
  Vec3 savePosition, shootEndPosition;
  ShootResult shootResult = ShootResult::Catched;
  int ikGoal = 0;  // the limb that reaches for the ball, see `Clip::saveIK`
};

// What the player may choose from.
struct ManualOffer {
  struct Option {
    int target = 0;  // the receiver's on-field id, or the number of the dribble: the answer sends it back
    Vec3 targetPosition;
    double successProbability = 0;
    bool isHigh = false;
    std::string skillId;
  };
  std::vector<Option> passList, dribbleList;
  bool isShootEnabled = false;
  std::string shootEnabledSkillId;
  int manualOperateTimes = 0;  // the number of this choice in its chain, from 1
};

struct Action {
  Slot slot;
  ActionType type = ActionType::None;
  double time = 0;  // when it starts
  Pose start;
  const emulator::Clip* clip = nullptr;
  double clipTime = 0;  // s of the clip that are over already: a struck shot and a choice go on with theirs
  bool isStartOnNormalPlayOn = false;  // the first one after a restart
  bool isWithBallAction = false;
  double firstTouch = 0, lastTouch = 0;  // s from the start to the first and last contact with the ball

  // By type. A catch has the pass that is caught.
  std::optional<Dribble> dribble{};
  std::optional<Pass> pass{};
  std::optional<Shot> shot{};
  std::optional<Save> save{};
  std::optional<ManualOffer> offer{};
};

// ---- Beside the athletes ----

struct AthleteRates {  // a chance each, 0 when there is none to show
  Slot slot;
  double interceptRate = 0, stealRate = 0, influenceRate = 0, saveRate = 0;
};

struct AthleteSkill {
  Slot slot;
  std::string skillId;    // "A01"; the letter is its family
  Slot target;            // if it has one
  double parameter1 = 0;  // a chance in percent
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

// It is touched or comes to rest. Between two of these it moves as the earlier one says.
struct BallTouch {
  double time = 0;
  Vec3 position;
  emulator::BallOutput kind = emulator::BallOutput::None;
  int curveType = 0;
  Slot owner;
};

// ---- The frame ----

// What a match waits for before it goes on.
enum class Ask {
  Choice,    // `Action::offer`
  Shot,      // by touch
  Stoppage,  // the ball rests: now the line-up may change
};

struct Prompt {
  Ask ask;
  Slot slot;  // who shoots or chooses
};

struct MatchFrame {
  double time = 0;
  bool isPlayStart = false;  // everybody jumps to his place for the restart
  PerSlot<Pose> poses{};
  Vec3 ball;

  std::optional<KeyFrame> keyFrame{};
  bool isDeployed = false;  // changed in open play, so no key frame tells it
  std::vector<Action> actions{};
  std::vector<BallTouch> touches{};
  std::vector<AthleteRates> rates{};
  std::vector<AthleteSkill> skills{};
  std::vector<AthleteBuff> buffs{};
  bool isPlayerManualOperateEnded = false;
  int cue = 0;  // of a scripted clip: its `Course` knows what it means

  std::vector<Prompt> prompts{};  // in the order in which they are to be answered
};

// Where frames come from.
struct FrameSource {
  virtual ~FrameSource() = default;
  // Those that follow, some way ahead of what is shown: less when one of them asks something, none when the
  // match is over or still waits for an answer.
  virtual std::vector<MatchFrame> advance(double shownTime) = 0;
};

}  // namespace club::playback
