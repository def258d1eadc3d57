#include "features/friends/Friendship.h"

#include <algorithm>

#include "game/account/PlayerInfoModel.h"
#include "tessel/Popups.h"
#include "tessel/Request.h"

namespace club::friends {
namespace {

constexpr Endpoint friendsRemove{"friends/remove", "pid", "sid"};
constexpr Endpoint friendsRequest{"friends/request", "pidArray"};  // a list of {pid, sid}

}  // namespace

void updateFriendsCount(const Value& friendsIndex) {
  const PlayerInfoModel me;
  if (friendsIndex.has("friendsLimit")) me.setFriendsLimit(friendsIndex["friendsLimit"].toint());
  if (friendsIndex.has("friendsCount")) me.setFriendsCount(friendsIndex["friendsCount"].toint());
}

Task<bool> sendFriendRequests(Value managers) {
  const Value pids = Value::list();
  for (const Value& manager : managers.items())
    pids.push({{"pid", manager["pid"]}, {"sid", manager["sid"].text()}});
  const Reply sent = co_await friendsRequest(pids);
  const bool isSent = sent.success && sent.val["ok"].isTruthy();
  if (isSent) showToast("friends_applySendHint");
  co_return isSent;
}

Task<bool> sendFriendRequest(Value pid, Value sid) {
  return sendFriendRequests(Value::list({{{"pid", pid}, {"sid", sid}}}));
}

Task<> removeFriend(Value pid, Value sid) {
  const Reply removed = co_await friendsRemove(pid, sid);
  if (!removed.success) co_return;
  const PlayerInfoModel me;
  me.setFriendsCount(std::max(0, me.getFriendsCount() - 1));
  sendSafely(FriendRemoved, pid);
}

}  // namespace club::friends
