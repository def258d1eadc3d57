// The achievements of a club. Honours are the steps of a chain, and each step is harder than the previous
// one. A completed honour becomes a trophy when the player collects it. Trophies give effort points, which
// raise the player's effort level. His profile shows three trophies.
//
//   const Honours own = Honours::own();
//   for (const Honour& next : own.chains("League")) ...
//
// A profile creates `Honours` from another manager's record, {list, honor}.
#pragma once

#include <string>
#include <vector>

#include "core/AccountConstants.h"
#include "core/EventSystem.h"
#include "host/Task.h"
#include "libs/Value.h"

namespace club::honours {

inline constexpr Event<> Changed{"Refresh_Honor_View"};  // sent after each reply about the player's honours

struct Honour {
  Value record;

  Value id() const { return record["ID"]; }
  Value row() const;
  int state() const { return record["state"].toint(); }  // a `RewardStatus`
  double progress() const;
  double goal() const;
  bool isLast() const { return row()["lastHonor"].num() == 1; }
  std::string icon() const;
  std::string date() const;  // the day when the player collected the trophy
};

struct LevelReward {
  int level = 0;
  Value contents;
  enum State { Locked, Waiting, Claimed } state = Locked;
};

struct Honours {
  Value data;
  static Honours own();

  // Returns one step of each chain with this tag. Without a tag, includes all chains. Completed honours come
  // first, then open honours, then collected honours.
  std::vector<Honour> chains(const std::string& tag = "") const;
  std::vector<Honour> steps() const;     // all steps in the record
  std::vector<Honour> trophies() const;  // latest first
  static size_t total();
  int percentage() const;
  std::vector<LevelReward> rewards() const;  // collected rewards last

  int level() const { return data["level"].toint(); }
  double gained() const;  // effort points on this level
  double needed() const;  // effort points for the next level; 0 on the last level
};

Task<> loadOwnHonours();  // does nothing if the honours are already loaded

bool isDisplayedTrophy(const Value& id);

}  // namespace club::honours
