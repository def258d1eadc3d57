// The album
#include "trial/ModeTest.h"

namespace club {
namespace {

using AlbumTest = ModeTest;

TEST_F(AlbumTest, SoldCardsStayInTheAlbum) {
  const Value pcid = club.card("Acudim4")["pcid"];
  const auto collected = [&] {
    for (const Value& one : ask(server, "rank/multiRanksInfo").val["allServer"]["pokedex"].items())
      if (one["pid"] == club.info["_id"]) return one["album"].num();
    return 0.0;
  };
  const double before = collected();
  EXPECT_EQ(ask(server, "card/sell", {{"pcids", Value::list({pcid})}}).refusal, "");
  EXPECT_EQ(collected(), before);
  EXPECT_EQ(ask(server, "album/get").val.size(), before);
  const Value known = ask(server, "card/cardAccess", {{"cid", "Acudim4"}}).val;
  EXPECT_FALSE(known["own"].isTruthy());
  EXPECT_TRUE(known["collected"].isTruthy());
}

}  // namespace
}  // namespace club
