// A formation: which eleven roles a side fields, where each of them stands when play starts again, which part
// of the pitch it keeps to, and who has which duty.
#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <span>
#include <string_view>

#include "emulator/formations/Area.h"
#include "emulator/libs/Vec2.h"
#include "emulator/pitch/Role.h"

namespace emulator {

// The places of one role while its side attacks (or takes the kick), or while it defends.
//
// kickOff is told in the side's own-goal frame: times the side's sign it is a pitch position. All other
// points have +y toward the end of the pitch where the kick is taken, for both sides alike: times the sign of
// the ball's y they are pitch positions.
struct Station {
  Vec2 kickOff;
  Vec2 goalKick;  // and at indirect free kicks
  Vec2 penaltyKick;
  std::optional<Vec2>
      centerDirectFreeKick;  // for a ball on the attackers' left; without one he stays where he is
  Area area;

  // The same for a ball on the attackers' right.
  constexpr std::optional<Vec2> rightCenterDirectFreeKick() const {
    if (!centerDirectFreeKick) return {};
    return Vec2{-centerDirectFreeKick->x, centerDirectFreeKick->y};
  }
};

struct AthletePlan {
  Role role;
  Station attack, defense;
};

struct Formation {
  std::string_view formationName;
  std::array<AthletePlan, 11> athletes;                // by role number; the goalkeeper is the last
  std::array<std::uint8_t, roleCount + 1> planOfRole;  // place in that list, counted from 1; 0 for none

  // The defenders of a central direct free kick in the order of their places in the wall. The fifth joins
  // only when the ball is near.
  std::array<Role, 5> centerDirectFreeKickWall, rightCenterDirectFreeKickWall;

  Role kickOffPlayerRole, kickOffPassTargetPlayerRole;
  Role leftSideThrowInPlayerRole, rightSideThrowInPlayerRole;
  Role backLineAthleteRole;  // his area's centre is where the back line starts

  // Throws std::out_of_range for a role that the formation lacks.
  const AthletePlan& athlete(Role role) const {
    const std::size_t plan = planOfRole[static_cast<std::size_t>(number(role))];
    if (plan == 0) refuse(role);
    return athletes[plan - 1];
  }

 private:
  [[noreturn]] void refuse(Role role) const;
};

inline constexpr int formationCount = 46;

const Formation& formation(int id);  // 1 to 46; throws std::out_of_range

// Whether the roles, in any order, are the eleven of the formation.
bool isLineUpOf(const Formation& formation, std::span<const Role> roles);

}  // namespace emulator
