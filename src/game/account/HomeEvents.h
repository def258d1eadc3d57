// The home screen's banners and daily sign-in rewards
//
//   co_await req::playerHomeEvent().asQuery();
//   if (PlayerHomeEventModel().hasSignPlate()) ...
#pragma once

#include "core/EventSystem.h"
#include "tessel/StoreKeys.h"

namespace club {

// Sent when the reply to `playerHomeEvent` has updated `stored::IsShareTaskComplete`.
inline constexpr Event<> ShareTask_UpdateState{"ShareTask_UpdateState"};

// Sent when all first-week gifts have been collected
inline constexpr Event<> RefreshHomeEnterBtnState{"RefreshHomeEnterBtnState"};

struct PlayerHomeEventModel {
  const Value data = stored::HomeEvents.get();

  Value getBannerData() const { return data["bannerNote"]; }
  Value getSignNoteData() const { return data["signNote"][0]; }
  bool hasSignPlate() const { return getSignNoteData()["type"] == "Sign"; }
};

class BannerModel {
 public:
  void initFrom(const Value& banners) { banners_ = banners; }
  const Value& getBannerData() const { return banners_; }
  size_t findSelectedBanner();  // again, after the banners have changed
  void selectBanner(size_t index);
  size_t selectedIndex() const { return selectedIndex_; }

 private:
  Value banners_ = Value::list(), selectedBanner_;
  size_t selectedIndex_ = 0;
};

}  // namespace club
