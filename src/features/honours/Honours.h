// The honours that a club can earn, in chains of increasing difficulty
#pragma once

#include <string>
#include <vector>

#include "core/EventSystem.h"
#include "host/Task.h"
#include "libs/Value.h"
#include "rules/AccountConstants.h"
#include "tessel/Request.h"

namespace club::honours {

inline constexpr Endpoint honorInfo{"honor/info"};
inline constexpr Endpoint honorReceive{"honor/receive", "id"};  // for an honour
inline constexpr Endpoint useHonor{"honor/useHonor", "id", "pos"};
inline constexpr Endpoint rankTop{"honor/rankTop"};
inline constexpr Endpoint receiveReward{"honor/receiveReward", "level"};  // for an achievement level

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
  enum State { Locked, Claimable, Claimed } state = Locked;
};

struct Honours {
  Value data;
  static Honours own();

  // The current honour of each chain
  std::vector<Honour> chains(const std::string& tag = "") const;
  std::vector<Honour> steps() const;     // all honours of all chains
  std::vector<Honour> trophies() const;  // collected honours, latest first
  static size_t totalCount();
  int percentage() const;
  std::vector<LevelReward> rewards() const;  // collected rewards last

  int level() const { return data["level"].toint(); }
  double pointsSinceLevelUp() const;
  double pointsForNextLevel() const;  // points between this level and the next; 0 at the top level
};

Task<> ensureOwnHonoursLoaded();

bool isTrophyOnDisplay(const Value& id);

}  // namespace club::honours
