// A club's achievements: chains of increasingly difficult honours. A collected honour is a trophy. It gives
// effort points, which raise the effort level.
//
//   const Honours own = Honours::own();
//   for (const Honour& next : own.chains("League")) ...
//
// For another manager, create `Honours` from the manager's record, {list, honor}.
#pragma once

#include <string>
#include <vector>

#include "core/AccountConstants.h"
#include "core/EventSystem.h"
#include "host/Task.h"
#include "libs/Value.h"

namespace club::honours {

inline constexpr Event<> HonoursChanged{"Refresh_Honor_View"};

struct Honour {
  Value record;

  Value id() const { return record["ID"]; }
  Value row() const;
  int state() const { return record["state"].toint(); }  // a `RewardStatus`
  double progress() const;
  double goal() const;
  bool isLastInChain() const { return row()["lastHonor"].num() == 1; }
  std::string icon() const;
  std::string date() const;
};

struct LevelReward {
  int level = 0;
  Value contents;
  enum State { Locked, Waiting, Claimed } state = Locked;
};

struct Honours {
  Value data;
  static Honours own();

  // Returns the current honour of each chain, in this order: completed, open, collected. Without a tag,
  // includes all chains.
  std::vector<Honour> chains(const std::string& tag = "") const;
  std::vector<Honour> steps() const;
  std::vector<Honour> trophies() const;  // latest first
  static size_t total();
  int percentage() const;
  std::vector<LevelReward> rewards() const;  // collected rewards last

  int level() const { return data["level"].toint(); }
  double gained() const;
  double needed() const;  // effort points needed for the next level; 0 at the top level
};

Task<> loadOwnHonours();

bool isTrophyOnDisplay(const Value& id);

}  // namespace club::honours
