#include "game/redDot/ReqEventModel.h"

#include "host/Session.h"
#include "tessel/ReplyListeners.h"
#include "tessel/StoreKeys.h"

namespace club {
namespace {

struct PushedStates {
  Value byKey = Value::record();
};

Task<> storePushedStates(Reply reply) {
  const Value& now = service<PushedStates>().byKey;
  for (const std::string_view key : ReqEventModel::states) now.set(key, reply.event[key].num());
  const Value activity = reply.event["activity"];
  now.set("activity", activity.isRecord() ? activity : Value::record());
  stored::HasUnreadLetter.set(now["letterUnread"].num() > 0);
  stored::HasAnswerableLetter.set(now["letterFinish"].num() > 0);
  sendSafely(ReqEventModel::allUpdated);
  co_return;
}

LISTEN_TO_REPLIES([](ReplyListeners& on) { on.everyReply.push_back(storePushedStates); });

}  // namespace

Value ReqEventModel::getInfo(Key key) { return service<PushedStates>().byKey[std::string_view(key)]; }

}  // namespace club
