// Special events: each is a few challenges, played by a line-up of its own, of which some players are
// weakened.
//
//   const Challenge hard{"203"};
//   if (hard.cleared()) ...
//   for (const Challenge& each : hard.event().challenges()) ...
//
// Events and challenges are mere ids. They answer from the tables and from the server's record.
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
  std::string id;  // of its match

  Value row() const;  // of `SpecificMatchBase`
  SpecialEvent event() const;
  int index() const;  // in its event
  bool cleared() const;
  int wins() const;  // as many as count towards a rush

  enum class Sweep { None, AfterWins, Vip };
  Sweep sweep() const;
  // It can't be played by a team of such power, where that is known; "" if it can
  std::string refusalReason(std::optional<double> power) const;
  Value records() const;  // of managers who have cleared it: {minPower, latest}

  bool operator==(const Challenge&) const = default;
};

struct SpecialEvent {
  int id = 0;

  enum class Status { Open, Waiting, Closed };
  Status status() const;
  Value row() const;            // of any of its challenges, for its titles
  bool isForSkills() const;     // and not for players of certain nations
  std::string picture() const;  // by which its pictures go
  int tries() const;            // left for all of its challenges
  std::vector<Challenge> challenges() const;
  Challenge next() const;  // the first that isn't cleared, else the last
};

std::vector<SpecialEvent> allEvents();  // the open ones first
Value nextOpeningAt();                  // absent if none is known
int winsForSweep();
int vipForSweep();

// Which challenge the player looks at
Challenge selected();
void select(const Challenge& challenge);

// The line-up of an event, as the server sent it. One that was never saved is empty.
PlayerTeamsModel lineUpOf(const SpecialEvent& event, const Value& selection);

// They belong to no screen: `launch(play(challenge))`.
Task<> play(Challenge challenge);
Task<> sweepEvent(Challenge challenge);
Task<> editLineUp(Challenge challenge);

inline constexpr Scene<void(int event)> Challenges{
    "ui/controllers/specialEvents/SpecialEventsDifficultyCtrl"};
inline constexpr Scene<void(Value edit)> EventLineUp{
    "ui/controllers/specialEvents/SpecialEventsFormationCtrl"};
inline constexpr Dialog<void(std::string challenge)> Records{
    "ui/controllers/specialEvents/SpecialEventsRecordCtrl"};

}  // namespace club::specialEvents
