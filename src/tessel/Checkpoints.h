// Steps of the start-up and login that are reported to analytics.
//
//   reportCheckpoint(checkpoint::UpdateOffered);
#pragma once

#include "host/NativeEvents.h"

namespace club {

struct Checkpoint {
  const char *name, *number;
};

namespace checkpoint {
inline constexpr Checkpoint ConfigLoaded{"dostring_main", "3.1"};
inline constexpr Checkpoint UpdateOffered{"hot_update_tip", "4.3"};
inline constexpr Checkpoint UpdateAccepted{"hot_update_click", "4.4"};
inline constexpr Checkpoint UpdateFailed{"hot_update_error", "4.5"};
inline constexpr Checkpoint Updated{"hot_update_success", "4.6"};
inline constexpr Checkpoint LoginOpened{"init_login", "4.7"};
inline constexpr Checkpoint SignedIn{"sdk_login_success", "11.1"};
inline constexpr Checkpoint SignInFailed{"sdk_login_failed", "11.2"};
inline constexpr Checkpoint ClubCreated{"create_player_success", "13.1"};
inline constexpr Checkpoint ClubCreationFailed{"create_player_error", "13.2"};
}  // namespace checkpoint

template <class... More>
void reportCheckpoint(const Checkpoint& step, More&&... more) {
  natevt().trig(native::BICheckPoint, step.name, step.number, std::forward<More>(more)...);
}

}  // namespace club
