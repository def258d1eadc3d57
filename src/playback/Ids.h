// The numbers that identify an athlete in a match:
//
//   AthleteId  a person, on the pitch or on the bench
//   Slot       a place on the pitch: 0-10 for the player's team, 11-21 for the opponent's. A substitute takes
//              over the slot of the athlete who leaves.
//   OnfieldId  the slot plus 1, as in the simulator
#pragma once

#include <array>
#include <compare>

namespace club::playback {

struct AthleteId {
  int number = 0;  // 0: nobody
  explicit constexpr operator bool() const { return number > 0; }
  auto operator<=>(const AthleteId&) const = default;
};

inline constexpr int teamSize = 11, athleteSlotCount = 22;

struct Slot {
  int index = -1;  // -1: nobody; 22 to 24: the officials in cut scenes
  explicit constexpr operator bool() const { return index >= 0; }
  constexpr bool isAthlete() const { return index >= 0 && index < athleteSlotCount; }
  constexpr bool isInPlayerTeam() const { return index >= 0 && index < teamSize; }
  constexpr bool isOpponent() const { return index >= teamSize && index < athleteSlotCount; }
  constexpr bool isGoalkeeper() const { return index == 0 || index == teamSize; }
  auto operator<=>(const Slot&) const = default;
};

inline constexpr Slot playerGoalkeeper{0}, opponentGoalkeeper{teamSize};
constexpr bool areOpponents(Slot a, Slot b) { return a.isInPlayerTeam() != b.isInPlayerTeam(); }
constexpr Slot opposingGoalkeeperOf(Slot slot) {
  return slot.isInPlayerTeam() ? opponentGoalkeeper : playerGoalkeeper;
}
inline constexpr Slot referee{22}, assistantReferee{23}, fourthOfficial{24};
inline constexpr int characterCount = 25;  // includes the officials

struct OnfieldId {
  int number = 0;  // 0: nobody
  explicit constexpr operator bool() const { return number > 0; }
  auto operator<=>(const OnfieldId&) const = default;
};

constexpr Slot slotOf(OnfieldId id) { return {id.number - 1}; }
constexpr OnfieldId onfieldIdOf(Slot slot) { return {slot.index + 1}; }

inline constexpr std::array<Slot, athleteSlotCount> athleteSlots = [] {
  std::array<Slot, athleteSlotCount> slots;
  for (int i = 0; i < athleteSlotCount; ++i) slots[static_cast<std::size_t>(i)] = {i};
  return slots;
}();

template <class T, std::size_t size = athleteSlotCount>
struct PerSlot : std::array<T, size> {
  using std::array<T, size>::operator[];
  constexpr T& operator[](Slot slot) { return this->at(static_cast<std::size_t>(slot.index)); }
  constexpr const T& operator[](Slot slot) const { return this->at(static_cast<std::size_t>(slot.index)); }
};

}  // namespace club::playback
