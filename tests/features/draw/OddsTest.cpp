// The possible cards of a draw and their chances.
#include "core/Tables.h"
#include "features/draw/Draw.h"
#include "game/Screens.h"
#include "game/card/CardModel.h"
#include "libs/Durations.h"
#include "support/ClubTest.h"

namespace club::draw {
namespace {

struct OddsTest : ClubTest {
  // Returns the marks of the first cards.
  std::string first() const {
    std::string all;
    for (int index = 0; index < 7; ++index) {
      const std::string cell = "scrollView/" + std::to_string(index) + "/";
      all += c.text(cell + "cname") + ":";
      for (const char* mark : {"discontinued", "mustGet", "probUp", "highestReborn"})
        if (c.isVisible(cell + mark)) all += std::string(" ") + mark;
      all += "\n";
    }
    return all;
  }
};

TEST_F(OddsTest, TheOddsListShowsLimitedThenGuaranteedThenBoostedCards) {
  const Value kind = tables()["FriendGacha"]["C1"];
  kind.set("mustGet", Value::list({"Acudim3", "Arrecife3"}));
  kind.set("probUpCard", Value::list({"Algarvio3", "Acudim3", "Ardoisier3", "Baekdusan3"}));
  tables()["Card"]["Ardoisier3"].set("valid", 0);  // removes the card from draws
  server.on(
      "store/info",
      {.val = {{"ctl", Value::record()},
               {"tag", Value::list({"C1"})},
               {"limited",
                {{"Akatsumori3", 2 * secondsPerDay}, {"Akosombra3", 0}, {"Belarte3", secondsPerDay}}}}});
  club.card("Acudim4", {.lvl = 40, .upgrade = 4, .ascend = 2});
  logInAgain();
  open(Draws, "C1");
  tap("cardLibraryBtn");
  EXPECT_EQ(first(),
            "Akatsumori: discontinued\nBelarte: discontinued\nAcudim: mustGet\nArrecife: mustGet\n"
            "Algarvio: probUp\nBaekdusan: probUp\nAcudim: highestReborn\n")
      << c.tree();
  EXPECT_EQ(requestCount("store/gachaDetail"), 0) << "the odds of friendship draws are in the tables";
}

}  // namespace
}  // namespace club::draw
