#include "match/coregame/actionlayer/Cast.h"

#include <algorithm>

#include "libs/Debug.h"

namespace club::match {

using namespace playback;

namespace {

struct OpenRole {
  CharacterType type;
  int first, last;  // slots
};
// The roles with the fewest candidates come first.
constexpr OpenRole openRoles[] = {{CharacterType::PlayerOutfielder, 1, 10},
                                  {CharacterType::OpponentOutfielder, 12, 21},
                                  {CharacterType::Player, 0, 10},
                                  {CharacterType::Opponent, 11, 21},
                                  {CharacterType::Any, 0, 21}};

Slot fixedSlotFor(CharacterType type, const FixedCast& castList) {
  switch (type) {
    case CharacterType::Hero: return castList.hero;
    case CharacterType::ComingOn: return castList.comingOn;
    case CharacterType::GoingOff: return castList.goingOff;
    case CharacterType::PlayerCaptain: return castList.playerCaptain;
    case CharacterType::OpponentCaptain: return castList.opponentCaptain;
    case CharacterType::PlayerGoalkeeper: return playerGoalkeeper;
    case CharacterType::OpponentGoalkeeper: return opponentGoalkeeper;
    case CharacterType::Referee: return referee;
    case CharacterType::AssistantReferee: return assistantReferee;
    case CharacterType::FourthOfficial: return fourthOfficial;
    default: return {};
  }
}

std::vector<Slot> findFreeSlots(const OpenRole& role, const PerSlot<bool>& isTaken,
                                const PerSlot<Vec3>& positions, std::optional<Vec3> nextTo) {
  std::vector<Slot> freeSlots;
  for (int i = role.first; i <= role.last; ++i)
    if (!isTaken[Slot{i}]) freeSlots.push_back({i});
  if (nextTo) {
    std::ranges::stable_sort(freeSlots, {},
                             [&](Slot slot) { return sqrDistanceOnGround(positions[slot], *nextTo); });
  } else {
    const Slot start{host().random.integer(role.first, role.last)};
    std::ranges::rotate(freeSlots, std::ranges::lower_bound(freeSlots, start));
  }
  return freeSlots;
}

}  // namespace

std::vector<Slot> assignRoles(const std::vector<SceneRole>& roles, const FixedCast& fixedCast,
                              const PerSlot<Vec3>& positions, std::optional<Vec3> nextTo) {
  PerSlot<bool> isTaken{};
  const auto take = [&](Slot slot) {
    if (slot.isAthlete()) isTaken[slot] = true;
    return slot;
  };
  take(fixedCast.hero);
  std::vector<Slot> cast;
  for (const SceneRole& role : roles) cast.push_back(take(fixedSlotFor(role.characterType, fixedCast)));

  for (const OpenRole& openRole : openRoles) {
    const auto neededCount = std::ranges::count(roles, openRole.type, &SceneRole::characterType);
    if (neededCount == 0) continue;
    const std::vector<Slot> freeSlots = findFreeSlots(openRole, isTaken, positions, nextTo);
    if (std::ssize(freeSlots) < neededCount) {
      echoInfo("There's no enough unoccupied characters left!");
      continue;
    }
    auto next = freeSlots.begin();
    for (size_t i = 0; i < roles.size(); ++i) {
      if (roles[i].characterType != openRole.type) continue;
      cast[i] = take(*next);
      ++next;
    }
  }
  return cast;
}

}  // namespace club::match
