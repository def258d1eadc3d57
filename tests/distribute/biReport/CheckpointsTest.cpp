#include <gmock/gmock.h>

#include <algorithm>

#include "support/Client.h"
#include "support/Publisher.h"
#include "tessel/Startup.h"
#include "trial/GameServer.h"

namespace club {
namespace {

using testing::ElementsAre;

struct Checkpoints : testing::Test {
  GameServer server;
  Publisher publisher;

  HostOptions options() {
    return server.options(
        {.startSession = startUp, .flags = {"biReport"}, .handleNativeEvent = publisher.side()});
  }
  std::vector<std::string> told() {
    std::vector<std::string> steps;
    for (const ServerRequest& each : server.received)
      if (each.path == "bi/startup") steps.push_back(each.body()["seq"].text());
    server.received.clear();
    return steps;
  }
};

TEST_F(Checkpoints, ReachTheServerDespiteLostRequestsAndRestarts) {
  Client c(options());
  c.seconds(1);
  told();
  server.once("bi/startup", {.fault = ConnectionFault::RequestLost});
  natevt().trig("SendBIReport", "click_login", "13");
  c.seconds(2);
  EXPECT_THAT(told(), ElementsAre("13"));
  c.seconds(2);
  EXPECT_THAT(told(), ElementsAre("13")) << "must be repeated once after a pause";

  natevt().trig("BICheckPoint", "hot_update_success", "4.6", Value{{"step", "own"}});
  restart();
  c.frames(2);
  EXPECT_EQ(server.received.at(0).body()["step"], "own");
  const auto steps = told();
  EXPECT_EQ(std::ranges::count(steps, "4.6"), 1) << "must be sent by the next session";
  c.seconds(5);
  EXPECT_EQ(std::ranges::count(told(), "4.6"), 0);
}

TEST_F(Checkpoints, AreDroppedIfTheServerStaysDown) {
  Client c(options());
  server.on("bi/startup", {.fault = ConnectionFault::RequestLost});
  c.seconds(1);
  told();
  for (const char* id : {"1", "2", "3"}) natevt().trig("SendBIReport", "step", id);
  c.seconds(60);
  EXPECT_LE(told().size(), 5u);
  for (int i = 0; i < 5; ++i) {
    restart();
    c.frames(2);
  }
  told();
  c.seconds(60);
  EXPECT_LE(told().size(), 5u) << "restarts must not multiply the queue";
  c.seconds(2000);
  told();
  c.seconds(2000);
  EXPECT_TRUE(told().empty());
}

TEST_F(Checkpoints, OnlyMajorCheckpointsReachThePublisher) {
  Client c(options());
  publisher.asked.clear();
  for (const char* id : {"1", "2", "4.3", "13", "14", "x"}) natevt().trig("SendBIReport", "step", id);
  natevt().trig("BICheckPoint", "step", "5");
  EXPECT_EQ(std::ranges::count(publisher.asked, "SDK_CustomPushUserOp"), 2);
  EXPECT_EQ(publisher.last("SDK_CustomPushUserOp")[1], "13");
}

}  // namespace
}  // namespace club
