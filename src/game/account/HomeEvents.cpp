#include "game/account/HomeEvents.h"

#include <algorithm>

#include "game/pay/Cost.h"
#include "game/requests/Shared.h"
#include "tessel/ReplyListeners.h"

namespace club {
namespace {

void storeEvents(const Reply& reply) {
  if (!reply.val.isRecord()) return;
  stored::HomeEvents.set(reply.val);
  stored::IsBeginnerCarnivalOpen.set(reply.val["bcShow"].isTruthy());
  if (!stored::IsSharingEnabled.get().isTruthy()) return;
  stored::IsShareTaskComplete.set(reply.val["share"] == 1);
  sendSafely(ShareTask_UpdateState);
}

COSTS({req::playerHomeEvent.path, [](const Reply& news) -> Value { return {{"sp", news.val["sp"]}}; }});
LISTEN_TO_REPLIES([](ReplyListeners& on) { on.reply[req::playerHomeEvent.path].push_back(storeEvents); });

}  // namespace

size_t BannerModel::findSelectedBanner() {
  for (size_t index = 0; index < banners_.size(); ++index)
    if (banners_[index]["type"] == selectedBanner_["type"] && banners_[index]["id"] == selectedBanner_["id"])
      return selectedIndex_ = index;
  return selectedIndex_ = std::min(selectedIndex_, std::max<size_t>(banners_.size(), 1) - 1);
}

void BannerModel::selectBanner(size_t index) {
  selectedIndex_ = index;
  selectedBanner_ = banners_[index];
}

}  // namespace club
