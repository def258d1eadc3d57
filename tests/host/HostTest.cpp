#include <gmock/gmock.h>

#include <filesystem>
#include <fstream>
#include <iterator>

#include "host/NativeEvents.h"
#include "host/Tween.h"
#include "support/Client.h"
#include "support/Publisher.h"

namespace club {
namespace {

using testing::ElementsAre;

TEST(Host, EachFrameRunsItsStepsInTheDocumentedOrder) {
  static std::vector<std::string> log;
  struct Network : HttpHandler {
    DelayedResponse handle(const HttpPost&) override { return {}; }
  } network;
  HostOptions options;
  options.network = &network;
  Client c(options);
  const auto reply = http().post({});
  natevt().reg("news",
               [&] { log.push_back(reply->isDone ? "native event, after the network" : "native event"); });
  natevt().sendToClientNextFrame("news", {});
  struct Telling : View {
    void start() override { log.push_back("start"); }
    void update() override { log.push_back("update"); }
    void lateUpdate() override { log.push_back("lateUpdate"); }
    void onDestroy() override { log.push_back("destruction"); }
  };
  const auto view = c.open<Telling>();
  view->destroy();
  const auto wait = [](Wait until, const char* what) -> Task<> {
    co_await until;
    log.push_back(what);
  };
  launch(wait(waitForNextEndOfFrame(), "end of the frame"));
  launch(wait(nextFrame(), "task"));
  tween(*view, 0).then([] { log.push_back("tween"); });
  c.host().restart([] { log.push_back("restart"); });
  c.frames();
  EXPECT_THAT(log, ElementsAre("native event, after the network", "start", "update", "task", "tween",
                               "lateUpdate", "end of the frame", "destruction", "restart"));
}

TEST(Host, ABackKeyPressLastsOneFrame) {
  Client c;
  struct Watching : View {
    std::string seen;
    void update() override { seen += host().isBackPressed() ? 'x' : '-'; }
  };
  const auto view = c.open<Watching>();
  c.frames();
  c.host().pressBackKey();
  c.frames(2);
  EXPECT_EQ(view->seen, "-x-");
}

TEST(Host, TwoHostsCannotShareAFolder) {
  const TemporaryFolder folder;
  const HostOptions options{.folder = folder.path};
  {
    const Host first(options);
    EXPECT_THROW(Host{options}, std::runtime_error);
  }
  EXPECT_NO_THROW(Host{options});
}

TEST(Host, OpensOnlyWebPagesEmailsAndAllowedApps) {
  std::vector<std::string> opened;
  HostOptions options;
  options.openUrl = [&](const std::string& address) { opened.push_back(address); };
  options.extraUrlSchemes = {"chat"};
  options.addresses.set("store", "market://details?id=club");
  Client c(options);
  const std::vector<std::string> good{"HTTPS://a.test/", "http://a.test/", "mailto:a@b.test", "chat:join?7",
                                      "market://details?id=club"};
  for (const std::string& address : good) host().openUrl(address);
  for (const char* address : {"", "https", "intent:#Intent;end", "file:///data", "javascript:alert(1)",
                              " javascript:alert(1)", "tel:110", "market://details?id=other"})
    host().openUrl(address);
  EXPECT_EQ(opened, good);
}

struct SourceFile {
  std::string path, code;
};
std::vector<SourceFile> sourcesOf(const std::string& layer) {
  std::vector<SourceFile> all;
  for (const auto& file : std::filesystem::recursive_directory_iterator(PROJECT_DIR "/src/" + layer)) {
    if (!file.is_regular_file()) continue;
    std::ifstream text(file.path());
    all.push_back({file.path(), {std::istreambuf_iterator<char>(text), {}}});
  }
  EXPECT_FALSE(all.empty()) << layer;
  return all;
}

// These headers and functions simulate touches, move the clock or print the screen. A real engine has nothing
// like them.
TEST(Architecture, HigherLayersDoNotDependOnTheHeadlessHost) {
  constexpr const char* headlessOnly[] = {"host/Pointer.h", "host/TreeText.h",  "runFrame(",
                                          "pressBackKey(",  "assets().remove(", "waitForAll(",
                                          "setSoundLength("};
  for (const char* layer : {"core", "playback", "tessel", "game", "features", "match", "distribute"})
    for (const auto& [path, code] : sourcesOf(layer))
      for (const char* used : headlessOnly) EXPECT_EQ(code.find(used), code.npos) << path << ": " << used;
}

TEST(NativeEvents, ReachThePublisherIfTheClientHasNoHandler) {
  Publisher publisher;
  publisher.on("HasStore", [](const Args&) { return true; });
  HostOptions options;
  options.handleNativeEvent = publisher.side();
  options.nativeEventAnswers = {{"HasStore", "not asked"}, {"GetUDID", "u7"}};
  Client c(options);
  EXPECT_EQ(natevt().trig("HasStore"), true);
  EXPECT_EQ(natevt().trig("GetUDID"), "u7");
  natevt().reg("HasStore", [](const Args&) -> Value { return {}; });
  EXPECT_EQ(natevt().trig("HasStore"), Value());
  EXPECT_THAT(publisher.asked, ElementsAre("HasStore", "GetUDID"));
}

TEST(NativeEvents, RepliesFromThePublisherStillArriveAfterARestart) {
  Publisher publisher;
  publisher.on("SDK_Pay", [](const Args& args) -> Value {
    natevt().sendToClientNextFrame("Dist_PaySuccess", {args[0]});
    natevt().sendToClientNextFrame("Dist_Unknown", {});
    return {};
  });
  std::vector<std::string> paid;
  HostOptions options;
  options.handleNativeEvent = publisher.side();
  options.startSession = [&] {
    natevt().reg("Dist_PaySuccess", [&](const Args& args) -> Value {
      paid.push_back(args[0].text());
      return {};
    });
  };
  Client c(options);
  natevt().trig("SDK_Pay", "gems");
  EXPECT_THAT(paid, ElementsAre());
  c.frames();
  EXPECT_THAT(paid, ElementsAre("gems"));

  c.host().restart([] { natevt().trig("SDK_Pay", "coins"); });
  c.frames(2);
  EXPECT_THAT(paid, ElementsAre("gems", "coins"));
  EXPECT_THAT(publisher.asked, ElementsAre("SDK_Pay", "SDK_Pay"))
      << "the publisher must not receive its own replies";
}

}  // namespace
}  // namespace club
