// Special events. Each event has several challenges and its own line-up. Unsuitable players are weaker in it.
//
//   const Challenge hard{"203"};
//   if (hard.cleared()) ...
//   for (const Challenge& each : hard.event().challenges()) ...
//
// Events and challenges hold only an id. They read the tables and the server's record.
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
  std::string id;  // of the match

  Value row() const;  // of `SpecificMatchBase`
  SpecialEvent event() const;
  int index() const;  // in the event
  bool cleared() const;
  int wins() const;  // limited to the number that a rush needs

  enum class Sweep { None, AfterWins, Vip };
  Sweep sweep() const;
  // Why a team of this power can't play the challenge; "" if it can. Without a power, the power isn't checked.
  std::string refusalReason(std::optional<double> power) const;
  Value records() const;  // of managers who cleared the challenge: {minPower, latest}

  bool operator==(const Challenge&) const = default;
};

struct SpecialEvent {
  int id = 0;

  enum class Status { Open, Waiting, Closed };
  Status status() const;
  Value row() const;            // of any challenge, for the titles
  bool isForSkills() const;     // false if the event is for players of some nations
  std::string picture() const;  // part of the picture names
  int tries() const;            // left for all challenges together
  std::vector<Challenge> challenges() const;
  Challenge next() const;  // the first uncleared challenge, or else the last
};

std::vector<SpecialEvent> allEvents();  // open events first
Value nextOpeningAt();                  // absent if unknown
int winsForSweep();
int vipForSweep();

// The challenge on the screen
Challenge selected();
void select(const Challenge& challenge);

// The line-up of an event from the server's reply. An empty reply means an empty line-up.
PlayerTeamsModel lineUpOf(const SpecialEvent& event, const Value& selection);

// These tasks belong to no screen: `launch(play(challenge))`.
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
