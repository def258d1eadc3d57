// Pages of the friends screen, and their requests
#pragma once

#include <string>

#include "tessel/Request.h"
#include "tessel/Screen.h"

namespace club::friends {

inline constexpr Scene<void()> GiftsPage{"ui/scene/friends/FriendsReceiveStrength"},
    MatchRecordsPage{"ui/scene/friends/FriendsMatchRecord"},
    FriendListPage{"ui/scene/friends/FriendsManager"}, FindFriendsPage{"ui/scene/friends/FriendsAdd"};

// Values of `type`: the gift or match record with this `id`, or all
inline constexpr int One = 0, All = 1;

inline constexpr Endpoint friendsListFriends{"friends/listFriends"};
inline constexpr Endpoint friendsDonateSp{"friends/donateSp", "pid", "sid"};
inline constexpr Endpoint friendsDonateSpAll{"friends/donateSpAll"};
inline constexpr Endpoint friendsIndex{"friends/index"};
inline constexpr Endpoint friendsReceiveSp{"friends/receiveSp", "type", optional("id")};
// The server knows only one `type` of search, 0.
inline Request friendsFind(const Value& name, const Value& sid) {
  return Endpoint{"friends/find", "type", "name", "sid"}(0, name, sid.text());
}
inline constexpr Endpoint friendsListRequest{"friends/listRequest"};
inline constexpr Endpoint friendsAccept{"friends/accept", "pid", "sid"};
inline constexpr Endpoint friendsReject{"friends/reject", "pid", "sid"};
inline constexpr Endpoint friendsListRecords{"friends/listRecords"};
inline constexpr Endpoint friendsDelRecord{"friends/delRecord", "type", optional("id")};
inline constexpr Endpoint friendsVideo{"friends/video", "videoID"};

std::string friendCountText();

}  // namespace club::friends
