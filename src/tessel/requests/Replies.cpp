#include "tessel/requests/Replies.h"

#include "tessel/Api.h"
#include "tessel/RequestListeners.h"
#include "tessel/StoreKeys.h"

namespace club {
namespace {

void takePlayer(const Reply& reply) {
  if (!reply.val.isRecord()) return;
  stored::QuestInfo.set(reply.val["quest"]);
  if (const Value token = reply.val["info"]["token"]; token.truth()) api().setToken(token);
  if (reply.val.has("guide")) stored::PlayerGuide.set(reply.val["guide"]);
}

void takeQuestInfo(const Reply& reply) {
  send(Quest_OnSpanDay, reply.val);
  stored::QuestInfo.set(reply.val);
}

LISTEN_TO_REQUESTS([](RequestListeners& on) {
  on.reply["player"].push_back(takePlayer);
  on.reply["quest/info"].push_back(takeQuestInfo);
});

}  // namespace
}  // namespace club
