// Letters from footballers who would like to join the club. Each letter names stages or chapters to clear, or
// cards to own. The footballer joins when the conditions are met and the player has answered.
//
// A `Letter` refers to a record of the list in the store. After `Changed`, call `find` again, because the
// server may have sent a new list.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "core/EventSystem.h"
#include "tessel/Screen.h"

namespace club::letters {

// Sent when the list has arrived, or when a letter has been read or answered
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
  Value card() const { return row()["contents"]["card"][0]["id"]; }  // the footballer who wrote the letter
  std::vector<Condition> conditions() const;
};

std::vector<Letter> all();
Letter find(const Value& id);  // has no record if the id is unknown

struct Progress {
  double met = 0, all = 0;
};
Progress progressOf(const Letter& letter);

}  // namespace club::letters
