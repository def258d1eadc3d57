// The contents of all events
#include <map>
#include <set>
#include <string>

#include "core/Tables.h"
#include "libs/Durations.h"
#include "trial/ModeTest.h"

namespace club {
namespace {

using EventsTest = ModeTest;

// Collects the offers of all events within two months, by kind
TEST_F(EventsTest, EveryRedPacketAndSpecialBoxIsOfferedWithinTwoMonths) {
  std::map<std::string, std::set<std::string>> offered;
  for (int day = 0; day < 60; ++day, c.host().time.unixTime += secondsPerDay)
    for (const Value& event : ask(server, "activity/activityList").val["list"].items())
      for (const Value& row : event["list"].items())
        for (const auto& [kind, goods] : row["contents"].entries())
          for (const Value& each : goods.items()) offered[kind.text()].insert(each["id"].text());
  for (const char* box : {"122", "3024", "3025", "3026", "4011", "4012", "4013", "4014", "4015"})
    EXPECT_TRUE(offered["item"].contains(box)) << tables()["Item"][box]["name"].text();
  for (const auto& [packet, row] : tables()["RedPacket"].entries())
    EXPECT_TRUE(offered["redPacket"].contains(packet.text())) << row["name"].text();
  EXPECT_FALSE(offered["paster"].empty());
  EXPECT_EQ(offered["pasterPiece"].size(), 2u) << "weekly and monthly fragments";
}

}  // namespace
}  // namespace club
