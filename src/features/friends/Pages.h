// The tabs of the friends screen
#pragma once

#include <string>

#include "tessel/Screen.h"

namespace club::friends {

inline constexpr Scene<void()> GiftsPage{"ui/scene/friends/FriendsReceiveStrength"},
    MatchRecordsPage{"ui/scene/friends/FriendsMatchRecord"},
    FriendListPage{"ui/scene/friends/FriendsManager"}, FindFriendsPage{"ui/scene/friends/FriendsAdd"};

std::string friendsNumber();  // "12/50": the number of friends and the limit

}  // namespace club::friends
