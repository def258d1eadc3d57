// Special events, each with its own challenges and line-up
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "core/EventSystem.h"
#include "game/team/PlayerTeamsModel.h"
#include "tessel/Request.h"
#include "tessel/Screen.h"

namespace club::specialEvents {

inline constexpr Event<> Changed{"SpecialEvents_Changed"};

struct SpecialEvent;

struct Challenge {
  std::string id;

  Value row() const;
  SpecialEvent event() const;
  int index() const;
  bool isCleared() const;
  int wins() const;  // at most `minWinsForSweep()`

  enum class SweepAccess { None, AfterWins, Vip };
  SweepAccess sweepAccess() const;  // says why the player may sweep the challenge
  // Returns "" if the player can play the challenge. Without `teamPower`, ignores the required power.
  std::string cannotPlayReason(std::optional<double> teamPower) const;
  Value records() const;  // {minPower, latest}: lists of winners

  bool operator==(const Challenge&) const = default;
};

struct SpecialEvent {
  int id = 0;

  enum class Status { Open, Waiting, Closed };
  Status status() const;
  Value row() const;  // the row of the first challenge
  bool favoursSkills() const;
  std::string picture() const;
  int attemptsLeft() const;  // for all challenges together
  std::vector<Challenge> challenges() const;
  Challenge next() const;
};

std::vector<SpecialEvent> allEvents();  // open events first
Value nextEventOpensAt();               // absent if unknown
int minWinsForSweep();
int minVipLevelForSweep();

Challenge selected();
void select(const Challenge& challenge);

PlayerTeamsModel lineUpOf(const SpecialEvent& event, const Value& savedTeams);

Task<> play(Challenge challenge);
// Start this with `launch`, so that the player gets the reward even if the screen closes.
Task<> sweepChallenge(Challenge challenge);
Task<> openLineUpEditor(Challenge challenge);

inline constexpr Scene<void(int event)> Challenges{
    "ui/controllers/specialEvents/SpecialEventsDifficultyCtrl"};
inline constexpr Scene<void(Value editor)> EventLineUp{
    "ui/controllers/specialEvents/SpecialEventsFormationCtrl"};
inline constexpr Dialog<void(std::string challenge)> Records{
    "ui/controllers/specialEvents/SpecialEventsRecordCtrl"};

inline constexpr Endpoint specificIndex{"specific/index"};
inline constexpr Endpoint specificUpdateMatch{"specific/updateMatch", "matchId"};
inline constexpr Endpoint specificGetTeam{"specific/getTeam", "ptid"};
inline constexpr Endpoint specificClearTeam{"specific/clearTeam", "ptid"};
inline constexpr Endpoint specificMatch{"specific/match", "matchId"};
inline constexpr Endpoint specificSweep{"specific/sweep", "matchId"};
inline constexpr Endpoint specificViewTeam{"specific/viewTeam", "pid", "sid", "ptid", optional("matchId")};
inline constexpr Endpoint specificVideo{"specific/video", "vid"};

}  // namespace club::specialEvents
