// Saves the session token and the tutorial progress when the server sends the account.
#include "tessel/Api.h"
#include "tessel/RequestListeners.h"
#include "tessel/StoreKeys.h"

namespace club {
namespace {

void takePlayer(const Reply& reply) {
  if (!reply.val.isRecord()) return;
  if (const Value token = reply.val["info"]["token"]; token.isTrue()) api().setToken(token);
  if (reply.val.has("guide")) stored::PlayerGuide.set(reply.val["guide"]);
}

LISTEN_TO_REQUESTS([](RequestListeners& on) { on.reply["player"].push_back(takePlayer); });

}  // namespace
}  // namespace club
