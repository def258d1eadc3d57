#include "game/redDot/PlayerNewFunctionModel.h"

#include "game/requests/Shared.h"
#include "tessel/ReplyListeners.h"

namespace club {
namespace {

constexpr int enteredState = 2;

void storeAll(const Reply& reply) {
  if (reply.val.isRecord()) stored::FeatureStates.set(reply.val);
}

void storeChange(const Reply& reply) {
  storeAll(reply);
  const std::string feature = reply.body["scene"].text();
  sendSafely(UpdateNewFunctionState, feature, PlayerNewFunctionModel().checkFirstEnterScene(feature));
}

LISTEN_TO_REPLIES([](ReplyListeners& on) {
  on.reply[req::getEnterSenceList.path].push_back(storeAll);
  on.reply[req::setEnterSenceList.path].push_back(storeChange);
});

}  // namespace

void markFeatureAsSeen(const std::string& feature) {
  if (!PlayerNewFunctionModel().isNew(feature)) return;
  launch([feature]() -> Task<> { co_await req::setEnterSenceList(feature, enteredState); });
}

}  // namespace club
