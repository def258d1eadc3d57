// A contact person for players who spend a lot of money
#pragma once

#include "core/EventSystem.h"
#include "host/Task.h"
#include "libs/Value.h"

namespace club::home {

enum class ShowGirlState { NotQualified, NotCharged, Charged };  // values of `GsState`

struct ShowGirlModel {
  static constexpr Event<> Changed{"ShowGirl_UpdateState"};

  const Value data;  // {GsSetting, player}
  ShowGirlModel();

  bool isLoaded() const { return data.isRecord(); }
  bool isOffered() const { return isEnabled() && !is(ShowGirlState::NotQualified); }
  bool hasPaidEnough() const { return isEnabled() && is(ShowGirlState::Charged); }

 private:
  bool isEnabled() const { return data["GsSetting"]["enable"] == 1; }
  bool is(ShowGirlState state) const { return data["player"]["GsState"] == static_cast<int>(state); }
};

Task<> loadVipContact();

}  // namespace club::home
