// Requests for a number of items. Forged numbers give and cost nothing.
#include <gtest/gtest.h>

#include "support/Asked.h"
#include "support/Client.h"
#include "trial/ClientRequests.h"
#include "trial/arena/Arena.h"

namespace club {
namespace {

struct RequestedQuantities : testing::Test {
  Client c;
  GameServer server;
  TrialClub club{40};

  RequestedQuantities() {
    club.serve(server);
    for (const char* currency : {"d", "m", "h", "lp", "pp", "sp"}) club.info.set(currency, 1e7);
    club.info["vip"].set("lvl", 14);
    arenaStateOf(club)["medals"].set("silverM", 1e7);
  }

  // Returns a valid request of each kind, without the number.
  Value requests() {
    const Value learner = club.card("Acudim4", {.lvl = 30, .upgrade = 4}),
                honours = ask(server, "ladder/store").val["goods"][0],
                points = ask(server, "peak/shop").val["normalItems"][0];
    return {{"activity/buyGiftBag", {{"idBox", 3}}},
            {"arena/buyArenaStore", {{"id", "1"}}},
            {"card/addExp", {{"pcid", learner["pcid"]}, {"itemID", 1001}}},
            {"card/smartAdvance", {{"pcid", learner["pcid"]}, {"select", Value::list()}}},
            {"ladder/storeBuy",
             {{"slot", honours["slot"]}, {"id", honours["id"]}, {"discount", honours["discount"]}}},
            {"lottery/stake", {{"matchId", 6}, {"matchResult", 1}}},
            {"peak/exchangeMysteryBox", {{"financeType", "d"}}},
            {"peak/exchangeNormalItem", {{"itemId", points["ID"]}}},
            {"quest/sweepTen", {{"qid", "Q101"}}},
            {"store/itembuy", {{"ID", "2"}}},
            {"store/useItem", {{"id", 4002}}},
            {"store/vip14ShopBuy", {{"boxId", "1004"}}}};
  }
};

// Returns {path: field}.
Value requestsWithCounts() {
  const Value all = Value::record();
  for (const auto& [path, fields] : clientRequests())
    for (const std::string& field : fields)
      if (field == "num" || field == "cnt" || field == "stakeNumber") all.set(path, field);
  return all;
}

TEST_F(RequestedQuantities, MustBePositiveWholeNumbers) {
  const Value known = requests(), all = requestsWithCounts();
  EXPECT_EQ(all.size(), known.size());
  for (const auto& [path, field] : all.entries()) {
    ASSERT_TRUE(known.has(path)) << path.text() << " has a count: add a valid request to `requests`";
    for (const Value& forged :
         {Value(1.4), Value(0.6), Value(0), Value(-1), Value(1e9), Value(1e300), Value("x")}) {
      const RequestResult asked =
          ask(server, path.text(), Value::joinDisjointRecords(known[path], Value::record({{field, forged}})));
      EXPECT_NE(asked.refusal, "") << path.text() << ' ' << forged.text();
    }
    const RequestResult asked =
        ask(server, path.text(), Value::joinDisjointRecords(known[path], Value::record({{field, 1}})));
    EXPECT_EQ(asked.refusal, "") << path.text();
  }
}

}  // namespace
}  // namespace club
