#include "game/redDot/PlayerNewFunctionModel.h"

#include "game/requests/Shared.h"
#include "tessel/ReplyListeners.h"

namespace club {
namespace {

void storeAll(const Reply& reply) {
  if (reply.val.isRecord()) stored::FeatureStates.set(reply.val);
}

void storeChange(const Reply& reply) {
  storeAll(reply);
  const std::string feature = reply.body["scene"].text();
  sendSafely(UpdateNewFunctionState, feature, PlayerNewFunctionModel().isUnseen(feature));
}

void setState(const std::string& feature, int state) {
  launch([feature, state]() -> Task<> { co_await req::setFeatureState(feature, state); });
}

LISTEN_TO_REPLIES([](ReplyListeners& on) {
  on.reply[req::getFeatureStates.path].push_back(storeAll);
  on.reply[req::setFeatureState.path].push_back(storeChange);
});

}  // namespace

void markFeatureAsNew(const std::string& feature) { setState(feature, PlayerNewFunctionModel::newState); }

void markFeatureAsSeen(const std::string& feature) {
  if (PlayerNewFunctionModel().isNew(feature)) setState(feature, PlayerNewFunctionModel::seenState);
}

}  // namespace club
