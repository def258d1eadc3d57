// The complete state of an athlete during a match
#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "emulator/libs/Time.h"
#include "emulator/libs/Vec2.h"
#include "emulator/pitch/Role.h"
#include "emulator/state/AthleteOutputs.h"
#include "emulator/state/Buff.h"
#include "emulator/state/ClipQueue.h"
#include "emulator/state/Decision.h"
#include "emulator/state/Enumerations.h"
#include "emulator/state/Manual.h"
#include "emulator/state/Marks.h"

namespace emulator {

struct Match;
struct Team;

enum class PreferredFoot : std::uint8_t { Either, Left, Right };

struct AssignedArea {
  Vec2 center;
  Vec2 half;

  bool contains(Vec2 point) const {
    const Vec2 offset = point - center;
    return num::le(std::abs(offset.x), half.x) && num::le(std::abs(offset.y), half.y);
  }
};

struct Athlete {
  // ---- Position. It comes first, because every search reads it ----
  Vec2 position;
  Vec2 bodyDirection{0, 1};  // a unit vector

  // ---- Identity ----
  Match* match = nullptr;
  Team* team = nullptr;
  Team* enemyTeam = nullptr;
  std::string name;
  int id = 1;
  int number = 1;     // 1 for the first athlete in `Team::squad`
  int onfieldId = 0;  // 1 to 11 in the player's team, 12 to 22 in the opponent's; 0 on the bench
  Role role = Role::Goalkeeper;
  MainRole mainRole = MainRole::Goalkeeper;
  bool isSideAthlete = false;
  std::uint32_t trainedRoleBits = 0;
  PreferredFoot foot = PreferredFoot::Either;
  int score = 0;  // his goals, without a penalty shoot-out

  // ---- Movement ----
  Vec2 targetPosition{1, 1};
  std::optional<Vec2> towardDirection;
  std::optional<Vec2> lastMoveDirection;
  double recentTurnAngle = 0;  // positive after turns to the left
  bool hasBall = false;
  bool graspBall = false;  // a goalkeeper has the ball in his hands
  MoveStatus moveStatus = MoveStatus::None;
  Time offTheBallCoolDown = 0, runningForwardCoolDown = 0;
  AssignedArea area;
  ClipQueue clips;

  // ---- Behaviour ----
  std::uint16_t currentTreeTask = 0;
  // Prevents a second update in the same frame.
  Time updatedAt = -1;
  UpComingAction upComingAction = UpComingAction::None;
  Decision decision;
  Marks marks;
  Manual manual;
  SkillState skill;
  AthleteOutputs outputs;

  bool isOnPitch() const { return onfieldId != 0; }
  bool isGoalkeeper() const { return role == Role::Goalkeeper; }
  bool isForward() const { return mainRole == MainRole::Forward; }
  bool isMidfield() const { return mainRole == MainRole::Midfielder; }
  bool isBack() const { return mainRole == MainRole::Back; }

  // ---- Groups of roles, see `Role.h` ----
  template <int... roles>
  bool hasRole() const {
    return ((role == Role(roles)) || ...);
  }
  bool isCenterForward() const { return hasRole<2, 3, 4>(); }
  bool isLeftSideForward() const { return hasRole<1, 6>(); }
  bool isRightSideForward() const { return hasRole<5, 10>(); }
  bool isSideForward() const { return isLeftSideForward() || isRightSideForward(); }
  bool isLeftSideMidField() const { return hasRole<11>(); }
  bool isRightSideMidField() const { return hasRole<15>(); }
  bool isLeftSideGuard() const { return hasRole<16, 21>(); }
  bool isRightSideGuard() const { return hasRole<20, 25>(); }
  bool isCenterBack() const { return hasRole<22, 23, 24>(); }
};

}  // namespace emulator
