// The fans of one club in a stadium:
//
//   Crowd fans{*this, "Home", PlayerInfoModel().getSpectators()};
//   fillStands(*this, [this](std::string_view sector) -> const Crowd& { return fans; });
//   fans.cheer();
#pragma once

#include <array>
#include <functional>
#include <string_view>

#include "host/Owner.h"
#include "libs/Value.h"

namespace club {

class Node;

class Crowd {
 public:
  Crowd(Owner& owner, const char* side, const Value& look);  // `side` is "Home" or "Away"
  void cheer();
  void calm();
  const Value& materialForTier(int tier) const { return materials_[tier == 1 ? 0 : 1]; }

 private:
  Owner& owner_;
  std::array<Value, 2> materials_;  // for the lowest tier, and for the others
  bool isCheering_ = false;
  TaskHandle standUpAnimation_;
};

// `crowdOf` returns the crowd of a sector: "A1", "A2", "B", "C1", "C2" or "D". Each sector has three tiers.
void fillStands(Node& stadium, const std::function<const Crowd&(std::string_view sector)>& crowdOf);

}  // namespace club
