// One athlete of a match, on the pitch or on the bench: state only, in parts that have headers of their own.
// What he can do are free functions, declared by topic in athlete/.
#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "emulator/libs/Time.h"
#include "emulator/libs/Vec2.h"
#include "emulator/pitch/Role.h"
#include "emulator/state/Buff.h"
#include "emulator/state/ClipEntry.h"
#include "emulator/state/Decision.h"
#include "emulator/state/Enumerations.h"
#include "emulator/state/Manual.h"
#include "emulator/state/Marks.h"
#include "emulator/state/Outputs.h"

namespace emulator {

struct Match;
struct Team;

enum class PreferredFoot : std::uint8_t { Either, Left, Right };

// The part of the pitch that an athlete keeps to.
struct HomeArea {
  Vec2 center;  // his formation spot
  Vec2 half;    // of its size

  bool contains(Vec2 point) const {
    const Vec2 away = point - center;
    return num::le(std::abs(away.x), half.x) && num::le(std::abs(away.y), half.y);
  }
};

struct Athlete {
  // ---- Where he is. First, since every search reads it ----
  Vec2 position;
  Vec2 bodyDirection{0, 1};  // a unit vector

  // ---- Who he is ----
  Match* match = nullptr;
  Team* team = nullptr;
  Team* enemyTeam = nullptr;
  std::string name;   // for logs only
  int id = 1;         // in this match, over both sides
  int number = 1;     // place in his side's list
  int onfieldId = 0;  // player's side 1 to 11, opponent 12 to 22, goalkeepers first; 0 on the bench
  Role role = Role::Goalkeeper;
  MainRole mainRole = MainRole::Goalkeeper;
  bool isSideAthlete = false;
  std::uint32_t adeptRoles = 0;  // one bit a role that he is trained for; 0 for every role
  PreferredFoot foot = PreferredFoot::Either;
  int score = 0;

  // ---- Movement ----
  Vec2 targetPosition{1, 1};
  std::optional<Vec2> towardDirection;    // to face while he moves
  std::optional<Vec2> lastMoveDirection;  // of his last step by an order to move
  double wound = 0;  // how far he has turned round in the last seconds; left positive, it fades
  bool hasBall = false;
  bool graspBall = false;  // a goalkeeper holds the ball in his hands
  MoveStatus moveStatus = MoveStatus::None;
  Time offTheBallCoolDown = 0, runningForwardCoolDown = 0;  // before he may be chosen for such a run again
  HomeArea area;
  ClipQueue clips;

  // ---- Behaviour ----
  std::uint16_t runningNode = 0;  // of the behaviour tree, 0 for none
  Time updatedAt = -1;            // so that no change of possession updates him twice in a frame, or never
  UpComingAction upComingAction = UpComingAction::None;
  Decision decision;
  Marks marks;
  Manual manual;
  SkillState skill;
  Outputs outputs;

  bool isOnField() const { return onfieldId != 0; }
  bool isGoalkeeper() const { return role == Role::Goalkeeper; }
  bool isForward() const { return mainRole == MainRole::Forward; }
  bool isMidfield() const { return mainRole == MainRole::Midfielder; }
  bool isBack() const { return mainRole == MainRole::Back; }

  // ---- Parts of the grid in `Role.h` ----
  template <int... roles>
  bool hasRole() const {
    return ((role == Role(roles)) || ...);
  }
  bool isCenterF() const { return hasRole<2, 3, 4>(); }
  bool isLeftSideF() const { return hasRole<1, 6>(); }
  bool isRightSideF() const { return hasRole<5, 10>(); }
  bool isSideF() const { return isLeftSideF() || isRightSideF(); }
  bool isLeftSideMidField() const { return hasRole<11>(); }
  bool isRightSideMidField() const { return hasRole<15>(); }
  bool isLeftSideGuard() const { return hasRole<16, 21>(); }
  bool isRightSideGuard() const { return hasRole<20, 25>(); }
  bool isCenterBack() const { return hasRole<22, 23, 24>(); }
};

}  // namespace emulator
