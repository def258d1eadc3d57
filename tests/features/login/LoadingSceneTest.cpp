#include <gmock/gmock.h>

#include "core/Config.h"
#include "support/Player.h"
#include "support/Texts.h"
#include "tessel/Startup.h"
#include "tessel/Update.h"

namespace club::login {
namespace {

using Steps = std::vector<std::pair<std::string, Value>>;
Steps steps;
bool changed, ends;

struct TestUpdater : Updater {
  Task<bool> update(UpdateListener listener) override {
    for (const auto& [kind, value] : steps) co_await listener(kind, value);
    if (!ends) co_await Deferred<bool>();
    co_return changed;
  }
};
REGISTER_MODULE(TestUpdater, "tessel/update", "test_update");

struct Loading : testing::Test {
  std::vector<std::string> reported;

  std::unique_ptr<Player> after(Steps reports, bool isChanged = false, bool itEnds = true) {
    steps = std::move(reports);
    changed = isChanged;
    ends = itEnds;
    HostOptions options;
    options.flags = {"test_update"};
    options.startSession = [this] {
      natevt().reg("BICheckPoint", [this](const Args& args) -> Value {
        reported.push_back(args[0].text());
        return {};
      });
      startUp();
    };
    auto c = std::make_unique<Player>(options);
    c->host().texts.setTable(english());
    c->frames(3);
    return c;
  }
};

TEST_F(Loading, ShowsEachStepOfAnUpdate) {
  const struct {
    Steps steps;
    const char *element, *text;
  } cases[] = {
      {{{"key", "cards"}, {"ver", 7}}, "txtTitle", "New Version：cards，Version：7"},
      {{{"streamlength", 2500}}, "txtProg", "Downloaded：2KB"},
      {{{"percent", 0.12345}}, "txtProg", "Progress：12.3%"},
      {{{"percent", 1}}, "txtProg", "Download complete. Unpacking…"},
      {{{"unzip", {}}}, "txtTitle", "Unpacking"},
      {{{"error", "no space"}}, "txtProg", "no space"},
      {{{"cnt", {{"bytes", 5}, {"quiet", true}}}, {"error", "no space"}}, "txtProg", "Starting…"},
  };
  for (const auto& each : cases) {
    const auto c = after(each.steps, false, false);
    EXPECT_EQ(c->text(each.element), each.text) << c->tree();
  }
}

TEST_F(Loading, StopsIfTheClientIsTooOld) {
  const auto c = after({{"force_cold", {}}});
  c->tap("button2");
  c->seconds(5);
  EXPECT_THAT(reported, testing::ElementsAre("dostring_main"));
}

TEST_F(Loading, AsksBeforeDownloadingAnUpdate) {
  const auto c = after({{"cnt", {{"bytes", 1048577}}}, {"key", "cards"}});
  EXPECT_EQ(c->text("content"), "An update is ready (1.01 MB).");
  c->seconds(5);
  EXPECT_THAT(reported, testing::ElementsAre("dostring_main", "hot_update_tip"));
  c->tap("button1");
  c->seconds(1);
  EXPECT_THAT(reported,
              testing::ElementsAre("dostring_main", "hot_update_tip", "hot_update_click", "init_login"));
}

TEST_F(Loading, RestartsOnlyOnceEvenIfEveryUpdateRequiresARestart) {
  const auto endless = after({{"ver", -1}}, true);
  endless->seconds(1);
  EXPECT_THAT(reported, testing::ElementsAre("dostring_main", "dostring_main", "init_login"));
}

}  // namespace
}  // namespace club::login
