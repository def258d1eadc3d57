// Special events, each with several challenges and its own line-up. Footballers who don't suit an event are
// weaker there.
//
//   const Challenge hard{"203"};
//   if (hard.cleared()) ...
//   for (const Challenge& each : hard.event().challenges()) ...
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "core/EventSystem.h"
#include "game/team/PlayerTeamsModel.h"
#include "tessel/Screen.h"

namespace club::specialEvents {

inline constexpr Event<> Changed{"SpecialEvents_Changed"};

struct SpecialEvent;

struct Challenge {
  std::string id;

  Value row() const;
  SpecialEvent event() const;
  int index() const;
  bool cleared() const;
  int wins() const;  // capped at the number needed for a sweep

  enum class Sweep { None, AfterWins, Vip };
  Sweep sweep() const;
  // Returns why the player can't play the challenge, or "". Without `power`, ignores the team power that the
  // challenge requires.
  std::string cannotPlayReason(std::optional<double> power) const;
  Value records() const;  // managers who cleared the challenge: {minPower, latest}

  bool operator==(const Challenge&) const = default;
};

struct SpecialEvent {
  int id = 0;

  enum class Status { Open, Waiting, Closed };
  Status status() const;
  Value row() const;           // the first challenge's row, which also holds the event's title
  bool requiresSkill() const;  // false if the event is for footballers of certain nations
  std::string picture() const;
  int tries() const;  // attempts left for all challenges together
  std::vector<Challenge> challenges() const;
  Challenge next() const;
};

std::vector<SpecialEvent> allEvents();  // open events first
Value nextOpeningTime();                // absent if unknown
int winsNeededForSweep();
int vipLevelNeededForSweep();

Challenge selected();
void select(const Challenge& challenge);

PlayerTeamsModel lineUpOf(const SpecialEvent& event, const Value& savedTeams);

// Start these tasks with `launch`, because they outlive the screen.
Task<> play(Challenge challenge);
Task<> sweepChallenge(Challenge challenge);
Task<> editLineUp(Challenge challenge);

inline constexpr Scene<void(int event)> Challenges{
    "ui/controllers/specialEvents/SpecialEventsDifficultyCtrl"};
inline constexpr Scene<void(Value edit)> EventLineUp{
    "ui/controllers/specialEvents/SpecialEventsFormationCtrl"};
inline constexpr Dialog<void(std::string challenge)> Records{
    "ui/controllers/specialEvents/SpecialEventsRecordCtrl"};

}  // namespace club::specialEvents
