// The daily free draw becomes available while the page is open.
#include "features/store/Shopping.h"

namespace club::store {
namespace {

struct FreeDrawTest : Shopping {
  void tell(int free, double left) {
    const Value own = {{"free", free}, {"c_d", left}};
    server.on("store/info", {.val = {{"ctl", {{"A1", own}}}, {"tag", Value::list({"A1", "B1"})}}});
  }
};

TEST_F(FreeDrawTest, TheFreeDrawBecomesAvailableOnTimeDespiteALostReply) {
  have("d", 10'000);
  tell(0, 60);
  open(Draws, "A1");
  EXPECT_FALSE(c.isVisible("buyOne/freeTxtGO")) << c.tree();
  server.on("store/info", {.fault = ConnectionFault::ReplyLost});
  c.seconds(61);
  EXPECT_TRUE(c.isVisible("buyOne/freeTxtGO")) << c.tree();
  EXPECT_FALSE(c.isVisible("alarm"));

  tell(0, 3);  // the server's clock is behind, so it would charge diamonds
  tap("buyOne");
  EXPECT_EQ(requestCount("store/one"), 0) << "the page had said that the draw was free";
  EXPECT_TRUE(c.isVisible("alarm"));
  tell(1, 0);
  c.seconds(6);
  const double had = diamonds();
  tap("buyOne");
  EXPECT_EQ(requestCount("store/one"), 1);
  EXPECT_EQ(diamonds(), had);
}

TEST_F(FreeDrawTest, TheServerIsToldOnlyOfDrawsViewedInTheShop) {
  open(Draws, "A1");
  tap("gachaMenuGroup/1/btnLabel");
  EXPECT_EQ(requestCount("store/view"), 0);
  open(Shop, "gacha", "A1");
  EXPECT_EQ(lastRequest("store/view")["id"], "A1");
}

}  // namespace
}  // namespace club::store
