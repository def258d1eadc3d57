// Opening boxes
#include <utility>

#include "trial/ModeTest.h"
#include "trial/Shop.h"

namespace club {
namespace {

using BagTest = ModeTest;

TEST_F(BagTest, OpeningSeveralBoxesListsEachKindOfItemOnce) {
  constexpr const char *box = "20003", *ticket = "2";  // every fourth box has four tickets
  club.give({{"item", makeItemList(box, 8)}});
  const int had = itemCount(club, ticket);
  double told = 0;
  const Value won = ask(server, "store/multiUseItem", {{"id", box}}).val["contents"]["item"];
  for (const Value& item : won.items())
    if (item["id"] == ticket) EXPECT_EQ(std::exchange(told, item["add"].num()), 0);
  EXPECT_EQ(told, 8);
  EXPECT_EQ(itemCount(club, ticket), had + told);
}

}  // namespace
}  // namespace club
