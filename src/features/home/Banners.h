// Advertises events and card draws on the home screen.
#pragma once

#include "game/account/HomeEvents.h"
#include "tessel/View.h"
#include "tessel/control/ListView.h"

namespace club::home {

struct SingleBanner : VmButton {
  Ui<Image> bannerIcon{this, "bannerIcon"};
  Ui<Text> bannerTips{this, "bannerTips"};
};

class Banners : public View {
 public:
  Banners();
  void showBanners();
  void onEnable() override { restartBannerRotation(); }

 private:
  static constexpr Vec2 bannerSize{400, 160};
  Ui<ListView<SingleBanner>> scroll{
      this, "scroll",
      ListLayout{.view = bannerSize, .cell = bannerSize, .isHorizontal = true, .snapsToCells = true}};
  Ui<Node> dots{this, "bannerSignContent"};
  BannerModel model_;
  TaskHandle bannerRotation_;

  void select(size_t index);
  void restartBannerRotation();
  Task<> rotate();
};

}  // namespace club::home
