// What the club has achieved. Honours come in chains, each step harder than the one before. One that was
// reached is collected by the manager, which makes it a trophy and earns effort points; those raise his
// effort level. Three trophies stand on display in his profile.
//
//   const Honours own = Honours::own();
//   for (const Honour& next : own.chains("League")) ...
//
// A profile makes one from another manager's record, {list, honor}.
#pragma once

#include <string>
#include <vector>

#include "core/AccountConstants.h"
#include "core/EventSystem.h"
#include "host/Task.h"
#include "libs/Value.h"

namespace club::honours {

inline constexpr Event<> Changed{"Refresh_Honor_View"};  // the own ones

struct Honour {
  Value record;

  Value id() const { return record["ID"]; }
  Value row() const;
  int state() const { return record["state"].toint(); }  // a `RewardStatus`
  double progress() const;
  double goal() const;
  bool isLast() const { return row()["lastHonor"].num() == 1; }  // of its chain
  std::string icon() const;
  std::string date() const;  // on which it was collected
};

struct LevelReward {
  int level = 0;
  Value contents;
  enum State { Locked, Waiting, Claimed } state = Locked;
};

struct Honours {
  Value data;
  static Honours own();

  // What each chain has to show, first what can be collected, then what is open. Without a tag all of them.
  std::vector<Honour> chains(const std::string& tag = "") const;
  std::vector<Honour> steps() const;     // all that were sent, reached or not
  std::vector<Honour> trophies() const;  // the latest first
  static size_t total();
  int percentage() const;
  std::vector<LevelReward> rewards() const;  // claimed ones last

  int level() const { return data["level"].toint(); }
  double gained() const;  // effort points on this level,
  double needed() const;  // and what the next one takes; 0 on the last one
};

Task<> loadOwnHonours();  // unless they are known

// On display, by the id of the honour
bool isDisplayed(const Value& id);

}  // namespace club::honours
