#include "match/coregame/actionlayer/Cast.h"

#include <algorithm>

#include "libs/Debug.h"

namespace club::match {

using namespace playback;

namespace {

struct OpenRole {
  CharacterType type;
  int first, last;
};
constexpr OpenRole openRoles[] = {{CharacterType::PlayerNoneGK, 1, 10},
                                  {CharacterType::OpponentNoneGK, 12, 21},
                                  {CharacterType::Player, 0, 10},
                                  {CharacterType::Opponent, 11, 21},
                                  {CharacterType::Any, 0, 21}};

Slot givenFor(CharacterType type, const CastList& given) {
  switch (type) {
    case CharacterType::Hero: return given.hero;
    case CharacterType::Upper: return given.upper;
    case CharacterType::Downer: return given.downer;
    case CharacterType::PlayerCaptain: return given.playerCaptain;
    case CharacterType::OpponentCaptain: return given.opponentCaptain;
    case CharacterType::PlayerGoalkeeper: return playerGoalkeeper;
    case CharacterType::OpponentGoalkeeper: return opponentGoalkeeper;
    case CharacterType::Referee: return referee;
    case CharacterType::AssistantReferee: return assistantReferee;
    case CharacterType::FourthOfficial: return fourthOfficial;
    default: return {};
  }
}

std::vector<Slot> freeFor(const OpenRole& open, const PerSlot<bool>& isTaken, const PerSlot<Vec3>& places,
                          std::optional<Vec3> nextTo) {
  std::vector<Slot> free;
  for (int i = open.first; i <= open.last; ++i)
    if (!isTaken[Slot{i}]) free.push_back({i});
  if (nextTo) {
    std::ranges::stable_sort(free, {}, [&](Slot slot) { return sqrDistanceOnGround(places[slot], *nextTo); });
  } else {
    const Slot start{host().random.integer(open.first, open.last)};
    std::ranges::rotate(free, std::ranges::lower_bound(free, start));
  }
  return free;
}

}  // namespace

std::vector<Slot> getCharacterIds(const std::vector<SceneRole>& roles, const CastList& given,
                                  const PerSlot<Vec3>& places, std::optional<Vec3> nextTo) {
  PerSlot<bool> isTaken{};
  const auto take = [&](Slot slot) {
    if (slot.plays()) isTaken[slot] = true;
    return slot;
  };
  take(given.hero);
  std::vector<Slot> cast;
  for (const SceneRole& role : roles) cast.push_back(take(givenFor(role.characterType, given)));

  for (const OpenRole& open : openRoles) {
    const auto wanted = std::ranges::count(roles, open.type, &SceneRole::characterType);
    if (wanted == 0) continue;
    const std::vector<Slot> free = freeFor(open, isTaken, places, nextTo);
    if (std::ssize(free) < wanted) {
      echoInfo("There's no enough unoccupied characters left!");
      continue;
    }
    auto next = free.begin();
    for (size_t i = 0; i < roles.size(); ++i)
      if (roles[i].characterType == open.type) cast[i] = take(*next++);
  }
  return cast;
}

}  // namespace club::match
