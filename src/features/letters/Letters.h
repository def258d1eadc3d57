// Letters from players who would like to join. Each names stages and chapters to clear or cards to own, and
// brings the player once that is done and the manager has answered.
//
// The server's list lies in the store. Letters are handles on its records, and so always up to date.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "core/EventSystem.h"
#include "tessel/Screen.h"

namespace club::letters {

inline constexpr Event<> Changed{"Letters_Changed"};    // a new list, or one was read or answered
inline constexpr Event<> Left{"PlayerLetter.Destroy"};  // for a stage that a letter asks for

inline constexpr Dialog<void(Value id)> Detail{"ui/controllers/playerLetter/PlayerLetterDetailCtrl"};

struct Condition {
  std::string_view kind;  // "journey3" (a chapter), "quest" (a stage) or "card"
  std::string id;
  bool met = false;
};

struct Letter {
  Value record;

  Value id() const { return record["ID"]; }
  Value row() const;
  int state() const { return record["state"].toint(); }
  bool isUnread() const { return record["read"].num() == 0; }
  Value card() const { return row()["contents"]["card"][0]["id"]; }  // who writes, and comes
  std::vector<Condition> conditions() const;
};

std::vector<Letter> all();
Letter find(const Value& id);  // its record is absent if there is none

struct Progress {
  double met = 0, all = 0;
};
Progress progressOf(const Letter& letter);

}  // namespace club::letters
