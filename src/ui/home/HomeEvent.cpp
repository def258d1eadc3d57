// What the server tells each time the home shows. Energy and the grounds are taken in by their own models.
#include "tessel/RequestListeners.h"
#include "tessel/StoreKeys.h"
#include "tessel/requests/Player.h"
#include "ui/home/Home.h"

namespace club::home {
namespace {

void takeHomeEvent(const Reply& reply) {
  stored::HomeEvent.set(reply.val);
  stored::IsOpenBeginnerCarnival.set(reply.val["bcShow"].truth());
  if (!stored::IsOpenShareSDK.get().truth()) return;
  stored::IsShareTaskComplete.set(reply.val["share"] == 1);
  announce(ShareTask_UpdateState);
}

LISTEN_TO_REQUESTS([](RequestListeners& on) {
  on.reply[req::playerHomeEvent.path].push_back(takeHomeEvent);
});

}  // namespace
}  // namespace club::home
