#pragma once

#include <string>

#include "tessel/Screen.h"

namespace club::friends {

inline constexpr Scene<void()> GiftsPage{"ui/scene/friends/FriendsReceiveStrength"},
    MatchRecordsPage{"ui/scene/friends/FriendsMatchRecord"},
    FriendListPage{"ui/scene/friends/FriendsManager"}, FindFriendsPage{"ui/scene/friends/FriendsAdd"};

std::string friendsNumber();

}  // namespace club::friends
