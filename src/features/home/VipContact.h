// A contact of their own for those who pay much. The server says whether there is one, from which payment on,
// and how far the player has got.
#pragma once

#include "core/EventSystem.h"
#include "host/Task.h"
#include "libs/Value.h"

namespace club::home {

enum class ShowGirlState { NotQualified, NotCharged, Charged };  // `GsState`

struct ShowGirlModel {
  static constexpr Event<> Changed{"ShowGirl_UpdateState"};

  const Value data;  // {GsSetting, player}
  ShowGirlModel();   // as the server said last

  bool isLoaded() const { return data.isRecord(); }
  bool qualified() const { return isEnabled() && !is(ShowGirlState::NotQualified); }
  bool charged() const { return isEnabled() && is(ShowGirlState::Charged); }

 private:
  bool isEnabled() const { return data["GsSetting"]["enable"] == 1; }
  bool is(ShowGirlState state) const { return data["player"]["GsState"] == static_cast<int>(state); }
};

Task<> loadContact();  // quietly

}  // namespace club::home
