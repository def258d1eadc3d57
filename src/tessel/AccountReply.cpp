// Saves the session token and the tutorial progress when the server sends the account.
#include "tessel/Api.h"
#include "tessel/ReplyListeners.h"
#include "tessel/StoreKeys.h"

namespace club {
namespace {

void storeTokenAndGuide(const Reply& reply) {
  if (!reply.val.isRecord()) return;
  if (const Value token = reply.val["info"]["token"]; token.isTruthy()) api().setToken(token);
  if (reply.val.has("guide")) stored::PlayerGuide.set(reply.val["guide"]);
}

LISTEN_TO_REPLIES([](ReplyListeners& on) { on.reply["player"].push_back(storeTokenAndGuide); });

}  // namespace
}  // namespace club
