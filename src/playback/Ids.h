// Who is meant. Three numbers name an athlete of a match. Each is a type of its own, so that none is taken
// for another:
//
//   AthleteId  who he is: the own squad from 1, then the opponent's. The bench has one too.
//   Slot       his place among the 22 that play: 0-10 own, 11-21 the opponent's, goalkeepers 0 and 11.
//              Whoever comes on takes the slot of the man who goes.
//   OnfieldId  the same place as the simulator counts it, from 1: the user's choices and buffs carry it.
#pragma once

#include <array>
#include <compare>

namespace club::playback {

struct AthleteId {
  int number = 0;  // 0 nobody
  explicit constexpr operator bool() const { return number > 0; }
  auto operator<=>(const AthleteId&) const = default;
};

inline constexpr int sideSize = 11, slotCount = 22;

struct Slot {
  int index = -1;  // -1 nobody; 22 to 24 are the officials of the cut scenes
  explicit constexpr operator bool() const { return index >= 0; }
  constexpr bool plays() const { return index >= 0 && index < slotCount; }
  constexpr bool isOwn() const { return index >= 0 && index < sideSize; }
  constexpr bool isOpponent() const { return index >= sideSize && index < slotCount; }
  constexpr bool isGoalkeeper() const { return index == 0 || index == sideSize; }
  auto operator<=>(const Slot&) const = default;
};

inline constexpr Slot ownGoalkeeper{0}, opponentGoalkeeper{sideSize};
constexpr bool isRival(Slot a, Slot b) { return a.isOwn() != b.isOwn(); }
constexpr Slot getOppositeGoalKeeper(Slot slot) { return slot.isOwn() ? opponentGoalkeeper : ownGoalkeeper; }
inline constexpr Slot referee{22}, assistantReferee{23}, fourthOfficial{24};
inline constexpr int characterCount = 25;  // with the officials

struct OnfieldId {
  int number = 0;  // 0 nobody
  explicit constexpr operator bool() const { return number > 0; }
  auto operator<=>(const OnfieldId&) const = default;
};

constexpr Slot slotOf(OnfieldId id) { return {id.number - 1}; }
constexpr OnfieldId onfieldIdOf(Slot slot) { return {slot.index + 1}; }

// for (const Slot slot : allSlots) ...
inline constexpr std::array<Slot, slotCount> allSlots = [] {
  std::array<Slot, slotCount> slots;
  for (int i = 0; i < slotCount; ++i) slots[static_cast<std::size_t>(i)] = {i};
  return slots;
}();

// One value for each slot: `athletes[slot]`.
template <class T, std::size_t size = slotCount>
struct PerSlot : std::array<T, size> {
  using std::array<T, size>::operator[];
  constexpr T& operator[](Slot slot) { return this->at(static_cast<std::size_t>(slot.index)); }
  constexpr const T& operator[](Slot slot) const { return this->at(static_cast<std::size_t>(slot.index)); }
};

}  // namespace club::playback
