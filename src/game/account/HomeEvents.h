// What the server has for the home screen: its banners, and perhaps the daily sign-in.
//
//   co_await req::playerHomeEvent().quietly();
//   if (PlayerHomeEventModel().hasSignPlate()) ...
#pragma once

#include "core/EventSystem.h"
#include "tessel/StoreKeys.h"

namespace club {

// Whether the player has shared a picture today has come anew: `stored::IsShareTaskComplete`.
inline constexpr Event<> ShareTask_UpdateState{"ShareTask_UpdateState"};

struct PlayerHomeEventModel {
  const Value data = stored::HomeEvent.get();

  Value getBannerData() const { return data["bannerNote"]; }
  Value getSignNoteData() const { return data["signNote"][0]; }  // only the first note counts
  bool hasSignPlate() const { return getSignNoteData()["type"] == "Sign"; }
  Value getSignRewardData() const { return getSignNoteData()["signInfo"]; }
};

// The banners on show. The player goes on looking at the same one when others come and go.
class BannerModel {
 public:
  void initWithProtocol(const Value& banners) { data_ = banners; }
  const Value& getBannerData() const { return data_; }
  size_t getSelectBanner();  // its place, from 0
  void setSelectBanner(size_t index);
  size_t place() const { return selectedIndex_; }

 private:
  Value data_ = Value::list(), selected_;
  size_t selectedIndex_ = 0;
};

}  // namespace club
