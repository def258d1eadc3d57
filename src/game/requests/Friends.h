// Requests about friends and other managers. `pid` is a manager's id, and `sid` is the id of the manager's
// server.
#pragma once

#include "tessel/Request.h"

namespace club::req {

inline constexpr Endpoint friendsListFriends{"friends/listFriends"};
inline constexpr Endpoint friendsRemove{"friends/remove", "pid", "sid"};
inline constexpr Endpoint friendsDonateSp{"friends/donateSp", "pid", "sid"};
inline constexpr Endpoint friendsDonateSpAll{"friends/donateSpAll"};
inline constexpr Endpoint friendsIndex{"friends/index"};
// `type` is 1 to accept all gifts of energy, or 0 to accept only the gift with this `id`.
inline constexpr Endpoint friendsReceiveSp{"friends/receiveSp", "type", optional("id")};
inline Request friendsFind(const Value& name, const Value& sid) {
  return Endpoint{"friends/find", "type", "name", "sid"}(0, name, sid.text());
}
inline constexpr Endpoint facebookList{"friends/facebookId", "socialIdList"};
inline constexpr RawEndpoint friendsRequest{"friends/request"};  // takes {pidArray: [{pid, sid}, ...]}
inline constexpr Endpoint friendsListRequest{"friends/listRequest"};
inline constexpr Endpoint friendsAccept{"friends/accept", "pid", "sid"};
inline constexpr Endpoint friendsReject{"friends/reject", "pid", "sid"};
inline constexpr Endpoint friendsMatch{"friends/match", "pid", "sid"};
inline constexpr Endpoint friendsListRecords{"friends/listRecords"};
// `type` is 1 to delete all match records, or 0 to delete only the one with this `id`.
inline constexpr Endpoint friendsDelRecord{"friends/delRecord", "type", optional("id")};
inline constexpr Endpoint friendsDetail{"friends/detail", "pid", "sid"};
inline constexpr Endpoint friendsVideo{"friends/video", "videoID"};
inline constexpr Endpoint friendsCardDetail{"friends/cardDetail", "pid", "sid", "pcid"};

}  // namespace club::req
