#include <gmock/gmock.h>

#include <algorithm>

#include "core/Config.h"
#include "host/Http.h"
#include "host/NativeEvents.h"
#include "host/Tasks.h"
#include "support/Client.h"
#include "tessel/Audio.h"
#include "tessel/Request.h"
#include "tessel/Startup.h"
#include "tessel/StoreKeys.h"
#include "tessel/View.h"

namespace club {
namespace {

using testing::ElementsAre;

struct LoadingScene : LifecycleView {
  Ui<Text> progress{this, "progress"};
};
REGISTER_VIEW(LoadingScene, "tests/LoadingScene",
              "Assets/MorvaneRes/Game/UI/Scene/Loading/LoadingScene.tessel");

std::vector<std::string> reported;

// Uses the server that the game was redirected to, as the publisher's software does.
struct SdkModule : EditionModule {
  void load() override {
    natevt().reg("___EVENT__ACCOUNT_SERVER_CONFIG", [](const Args&) -> Value {
      if (!config().replacementServerUrl.empty()) config().accountServerUrl = config().replacementServerUrl;
      return {};
    });
    for (const std::string name : {"BICheckPoint", "___EVENT__POST_CONFIG", "SDK_Logout"})
      natevt().reg(name, [name](const Args& args) -> Value {
        reported.push_back(name + (args.empty() ? "" : ' ' + args[1].text()));
        return {};
      });
  }
};
REGISTER_MODULE(SdkModule, "distribute/test_sdk", "test_sdk");

struct BrokenModule : EditionModule {
  void load() override { throw std::runtime_error("broken"); }
};
REGISTER_MODULE(BrokenModule, "distribute/broken", "broken");

HostOptions starting(std::vector<std::string> flags) {
  reported.clear();
  HostOptions options;
  options.startSession = startUp;
  options.flags = std::move(flags);
  options.addresses = {{"account", "https://base/"}};
  return options;
}

TEST(Startup, OpensTheLoadingSceneEvenIfAModuleFails) {
  Client c(starting({"broken", "without_module", "test_sdk"}));
  EXPECT_THAT(c.errors(), testing::HasSubstr("distribute/broken: broken"));
  EXPECT_THAT(reported, ElementsAre("___EVENT__POST_CONFIG", "BICheckPoint 3.1"));
  EXPECT_EQ(config().gameServerUrl, "https://base/");
  c.frames();
  EXPECT_TRUE(c.has("progress")) << c.tree();
}

TEST(Startup, ANewServerAddressSurvivesARestart) {
  Client c(starting({"test_sdk"}));
  c.host().time.scale = 2;
  changeServerTo("https://other/");
  EXPECT_EQ(config().gameServerUrl, "https://base/") << "the restart must wait for the end of the frame";
  c.frames(2);
  EXPECT_EQ(config().accountServerUrl, "https://other/");
  EXPECT_EQ(config().gameServerUrl, "https://other/");
  EXPECT_EQ(c.host().time.scale, 2);
  EXPECT_THAT(reported, ElementsAre("___EVENT__POST_CONFIG", "BICheckPoint 3.1", "SDK_Logout",
                                    "___EVENT__POST_CONFIG", "BICheckPoint 3.1"));
  restart();
  c.frames();
  EXPECT_EQ(config().gameServerUrl, "https://other/") << "the publisher's software still prefers it";
  EXPECT_EQ(c.host().time.scale, 1);
}

TEST(Startup, RestartRequestsDuringARestartAreIgnored) {
  Client c(starting({"test_sdk"}));
  natevt().reg("SDK_Logout", [](const Args&) -> Value {
    restart();
    return {};
  });
  changeServerTo("https://other/");
  restart();
  c.frames(5);
  EXPECT_EQ(std::ranges::count(reported, "SDK_Logout"), 1);
  EXPECT_EQ(config().gameServerUrl, "https://other/");
}

TEST(Startup, ARestartDiscardsOnlyUnsavedData) {
  Client c(starting({}));
  stored::PlayerInfo.set({{"lvl", 3}});
  stored::SkipsMatchOpening.set(true);
  const auto player = audio().getPlayer();
  launch([]() -> Task<> { co_await seconds(1000); });
  restart();
  c.frames(2);
  EXPECT_FALSE(isAlive(player));
  EXPECT_TRUE(stored::PlayerInfo.get().isAbsent());
  EXPECT_TRUE(stored::SkipsMatchOpening.get().isTruthy());
  EXPECT_EQ(service<Tasks>().runningCount(), 0);
}

TEST(Servers, TheGameUsesTheAddressOfTheSelectedServer) {
  struct : HttpHandler {
    std::vector<std::string> addresses;
    DelayedResponse handle(const HttpPost& post) override {
      addresses.push_back(post.url);
      return {};
    }
  } network;
  HostOptions options = starting({});
  options.network = &network;
  Client c(options);
  for (const Value& server : {Value{{"id", 1}}, Value{{"id", 2}, {"url", "https://two/"}}}) {
    stored::CurrentServer.set(server);
    launch([]() -> Task<> { co_await Request("card/lock").asQuery(); });
    c.frames(2);
  }
  EXPECT_THAT(network.addresses, ElementsAre("https://base/card/lock", "https://two/card/lock"));
  EXPECT_EQ(stored::CurrentServer.get()["id"], 2);
}

TEST(Servers, CanRedirectTheGameOnlyToTrustedAddresses) {
  const struct {
    std::string from, to;
    bool trusted;
  } cases[] = {{"https://base/", "https://other/", true},
               {"https://base/", "http://base/", false},
               {"http://base/", "http://other:80/", true},
               {"http://base/", "https://other/", true},
               {"http://base/", "", false},
               {"http://base/", "x", false},
               {"http://base/", "ftp://other/", false},
               {"http://base/", "http://", false},
               {"http://base/", "http://base@other/", false}};
  for (const auto& [from, to, trusted] : cases) {
    HostOptions options = starting({});
    options.addresses.set("account", from);
    Client c(options);
    EXPECT_EQ(changeServerTo(to), trusted) << to;
    stored::CurrentServer.set({{"url", to}});
    EXPECT_EQ(config().gameServerUrl, trusted ? to : from);
  }
}

TEST(Servers, AreTrustedOnlyIfTheyBelongToAConfiguredDomain) {
  HostOptions options = starting({});
  options.trustedHosts = {"club.test"};
  const Client c(options);
  for (const char* own : {"https://club.test", "https://EU.club.test:8443/"})
    EXPECT_TRUE(isTrustedServer(own)) << own;
  for (const char* other :
       {"https://evil.test/", "https://evilclub.test/", "https://club.test.evil.test/",
        "https://evil.test/club.test", "https://evil.test\\@club.test/", "https://evil.test#club.test"})
    EXPECT_FALSE(isTrustedServer(other)) << other;
}

struct Watched : LifecycleView {
  std::vector<std::string> log;
  void onStarted() override { log.push_back("started"); }
  void onEnabled() override { log.push_back("enabled"); }
  void onFirstEnabled() override { log.push_back("first"); }
};

TEST(LifecycleView, CallsOnFirstEnabledOnlyOnce) {
  Client c;
  const auto view = c.open<Watched>();
  c.frames();
  view->hide();
  view->show();
  c.frames();
  EXPECT_THAT(view->log, ElementsAre("started", "enabled", "first", "enabled"));
}

}  // namespace
}  // namespace club
