#include "game/account/HomeEvents.h"

#include <algorithm>

#include "game/account/PlayerInfoModel.h"
#include "game/requests/Player.h"
#include "tessel/RequestListeners.h"

namespace club {
namespace {

void takeEvents(const Reply& reply) {
  if (!reply.val.isRecord()) return;
  stored::HomeEvent.set(reply.val);
  if (reply.val.has("sp")) PlayerInfoModel().setStrength(reply.val["sp"].num());
  stored::IsOpenBeginnerCarnival.set(reply.val["bcShow"].truth());
  if (!stored::IsOpenShareSDK.get().truth()) return;
  stored::IsShareTaskComplete.set(reply.val["share"] == 1);
  announce(ShareTask_UpdateState);
}

LISTEN_TO_REQUESTS([](RequestListeners& on) { on.reply[req::playerHomeEvent.path].push_back(takeEvents); });

}  // namespace

size_t BannerModel::getSelectBanner() {
  for (size_t place = 0; place < data_.size(); ++place)
    if (data_[place]["type"] == selected_["type"] && data_[place]["id"] == selected_["id"])
      return place_ = place;
  // The list may have become shorter.
  return place_ = std::min(place_, std::max<size_t>(data_.size(), 1) - 1);
}

void BannerModel::setSelectBanner(size_t place) {
  place_ = place;
  selected_ = data_[place];
}

}  // namespace club
