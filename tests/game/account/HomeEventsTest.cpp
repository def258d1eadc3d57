#include "game/account/HomeEvents.h"
#include "game/account/PlayerInfoModel.h"
#include "game/requests/Shared.h"
#include "support/Client.h"
#include "trial/GameServer.h"

namespace club {
namespace {

Value banners(std::initializer_list<int> ids) {
  const Value list = Value::list();
  for (const int id : ids) list.push({{"type", "Ads"}, {"id", id}});
  return list;
}

TEST(HomeEvents, OneReplyUpdatesTheBannersTheSignInCalendarAndTheEnergy) {
  GameServer server;
  Client c(server.options());
  stored::PlayerInfo.set(Value::record());
  EXPECT_FALSE(PlayerHomeEventModel().hasSignPlate());
  server.on("player/homeEvent", {.val = {{"sp", 44},
                                         {"signNote", Value::list({{{"type", "Sign"}, {"signInfo", 7}}})},
                                         {"bannerNote", banners({1, 2})}}});
  launch([]() -> Task<> { co_await req::playerHomeEvent().asQuery(); });
  c.frames(3);
  EXPECT_EQ(PlayerInfoModel().getEnergy(), 44);
  EXPECT_TRUE(PlayerHomeEventModel().hasSignPlate());
  EXPECT_EQ(PlayerHomeEventModel().getBannerData().size(), 2u);
}

TEST(BannerModel, KeepsItsSelectionWhenBannersAreReordered) {
  BannerModel model;
  EXPECT_EQ(model.findSelectedBanner(), 0u);
  model.initFrom(banners({1, 2, 3}));
  model.selectBanner(2);
  model.initFrom(banners({3, 1, 2}));
  EXPECT_EQ(model.findSelectedBanner(), 0u) << "the selection must follow its banner";
  model.selectBanner(2);
  model.initFrom(banners({1, 4}));
  EXPECT_EQ(model.findSelectedBanner(), 1u) << "must select the last banner if the selected one is gone";
}

}  // namespace
}  // namespace club
