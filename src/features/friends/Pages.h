// What stands behind the tabs of the friends' screen. Each page asks the server anew whenever it shows.
#pragma once

#include <string>

#include "tessel/Screen.h"

namespace club::friends {

inline constexpr Scene<void()> GiftsPage{"ui/scene/friends/FriendsReceiveStrength"},
    RecordsPage{"ui/scene/friends/FriendsMatchRecord"}, FriendListPage{"ui/scene/friends/FriendsManager"},
    FindingPage{"ui/scene/friends/FriendsAdd"};

std::string friendsNumber();  // of the player, and how many he may have

}  // namespace club::friends
