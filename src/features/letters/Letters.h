// Letters from footballers who would like to join the club. Each letter names stages to clear or cards to
// own.
//
// After `Changed`, call `find` again, because the server may have sent a new list.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "core/EventSystem.h"
#include "tessel/Screen.h"

namespace club::letters {

inline constexpr Event<> Changed{"Letters_Changed"};
// Sent when the player goes to a stage that a letter names
inline constexpr Event<> Left{"PlayerLetter.Destroy"};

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
  Value card() const { return row()["contents"]["card"][0]["id"]; }
  std::vector<Condition> conditions() const;
};

std::vector<Letter> all();
Letter find(const Value& id);

struct Progress {
  double met = 0, all = 0;
};
Progress progressOf(const Letter& letter);

}  // namespace club::letters
