// Letters from footballers who would like to join the club
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "core/EventSystem.h"
#include "tessel/Request.h"
#include "tessel/Screen.h"

namespace club::letters {

// After this event, call `find` again: a `Letter` from before may be outdated.
inline constexpr Event<> Changed{"Letters_Changed"};
// Sent when the player goes from a letter to a stage
inline constexpr Event<> LeftForMap{"PlayerLetter.Destroy"};

inline constexpr Dialog<void(Value id)> Detail{"ui/controllers/playerLetter/PlayerLetterDetailCtrl"};

inline constexpr Endpoint playerLetterRead = Endpoint{"letter/read", "ID"}.asPrivate();
inline constexpr Endpoint playerLetterReceiveReward{"letter/receive", "ID"};

struct Condition {
  std::string_view kind;  // "journey3" for a chapter, "quest" for a stage, or "card"
  std::string id;
  bool isMet = false;

  bool isChapter() const { return kind == "journey3"; }
  bool isCard() const { return kind == "card"; }
};

struct Letter {
  Value record;

  Value id() const { return record["ID"]; }
  Value row() const;
  int state() const { return record["state"].toint(); }
  bool isUnread() const { return record["read"].num() == 0; }
  Value card() const { return row()["contents"]["card"][0]["id"]; }
  std::vector<Condition> conditions() const;
};

std::vector<Letter> all();
Letter find(const Value& id);

struct Progress {
  int metConditionCount = 0, conditionCount = 0;

  double share() const {
    return conditionCount > 0 ? static_cast<double>(metConditionCount) / conditionCount : 0;
  }
};
Progress progressOf(const Letter& letter);

}  // namespace club::letters
