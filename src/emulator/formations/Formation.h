// The 46 formations, with each role's area and its positions at set pieces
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

struct RolePlacement {
  Vec2 kickOff;      // +y points to the team's own goal
  Vec2 goalKick;     // +y points to the kicker's own goal
  Vec2 penaltyKick;  // +y points to the attacked goal
  // For a ball on the attackers' left; +y points to the attacked goal. Empty if the athlete doesn't move.
  std::optional<Vec2> centerDirectFreeKick;
  Area area;

  constexpr std::optional<Vec2> rightCenterDirectFreeKick() const {
    if (!centerDirectFreeKick) return {};
    return Vec2{-centerDirectFreeKick->x, centerDirectFreeKick->y};
  }
};

struct FormationRole {
  Role role;
  RolePlacement attack, defense;
};

struct Formation {
  std::string_view formationName;
  std::array<FormationRole, 11> athletes;              // in order of role number, so the goalkeeper is last
  std::array<std::uint8_t, roleCount + 1> slotOfRole;  // index in `athletes` plus 1; 0 for a missing role

  // A fifth defender joins the wall if the ball is close to the goal.
  std::array<Role, 5> centerDirectFreeKickWall, rightCenterDirectFreeKickWall;

  Role kickOffPlayerRole, kickOffPassTargetPlayerRole;
  Role leftSideThrowInPlayerRole, rightSideThrowInPlayerRole;
  Role backLineAthleteRole;

  // Throws std::out_of_range if the formation lacks the role.
  const FormationRole& athlete(Role role) const {
    const std::size_t slot = slotOfRole[static_cast<std::size_t>(number(role))];
    if (slot == 0) refuse(role);
    return athletes[slot - 1];
  }

 private:
  [[noreturn]] void refuse(Role role) const;
};

inline constexpr int formationCount = 46;

const Formation& formation(int id);  // `id` is 1 to 46; throws std::out_of_range for other ids

// Ignores the order of `roles`.
bool hasSameRoles(const Formation& formation, std::span<const Role> roles);

}  // namespace emulator
