#include "game/redDot/PlayerNewFunctionModel.h"

#include "game/requests/Player.h"
#include "tessel/RequestListeners.h"

namespace club {
namespace {

constexpr int entered = 2;

void takeAll(const Reply& reply) {
  if (reply.val.isRecord()) stored::NewFeatures.set(reply.val);
}

void takeChange(const Reply& reply) {
  takeAll(reply);
  const std::string feature = reply.body["scene"].text();
  sendSafely(UpdateNewFunctionState, feature, PlayerNewFunctionModel().checkFirstEnterScene(feature));
}

LISTEN_TO_REQUESTS([](RequestListeners& on) {
  on.reply[req::getEnterSenceList.path].push_back(takeAll);
  on.reply[req::setEnterSenceList.path].push_back(takeChange);
});

}  // namespace

void markFeatureAsSeen(const std::string& feature) {
  if (!PlayerNewFunctionModel().isNew(feature)) return;
  launch([feature]() -> Task<> { co_await req::setEnterSenceList(feature, entered); });
}

}  // namespace club
