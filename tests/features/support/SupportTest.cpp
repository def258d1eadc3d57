#include <gmock/gmock.h>

#include "features/support/Support.h"
#include "support/Player.h"
#include "support/Publisher.h"
#include "support/Texts.h"

namespace club::support {
namespace {

struct Support : testing::Test {
  Publisher publisher;
  std::string opened;
  Player c{options()};

  HostOptions options() {
    HostOptions options;
    options.handleNativeEvent = publisher.side();
    options.nativeEventAnswers = {{"GetNetOperName", "A + B"}, {"SDK_GetAppVerName", "1.2"}};
    options.openUrl = [this](const std::string& address) { opened = address; };
    return options;
  }
};

TEST_F(Support, ASupportEmailIncludesDeviceDetails) {
  c.host().texts.setTable(english());
  c.open(SupportBoard, "u7");
  EXPECT_EQ(c.text("accountId"), "u7");
  c.tap("contactUsBtn");
  c.tap("faqBtn");
  EXPECT_EQ(publisher.last("SDK_OpenWebView")[0], "http://127.0.0.1:8080/pages/faq");
  c.tap("sendBtn");
  EXPECT_THAT(opened, testing::StartsWith("mailto:support@localhost?subject=%E3%80%90ZPL%E3%80%91"));
  EXPECT_THAT(opened, testing::EndsWith("%0ANetwork%3A%20A%20%2B%20B%0AVersion%3A%201.2%0A"));
  EXPECT_THAT(opened, testing::Not(testing::HasSubstr("System"))) << "the device hasn't reported it";
}

TEST_F(Support, TheGameStartsOnlyAfterTheRulesAreAccepted) {
  c.open(SupportBoard);
  bool agreed = false;
  launch([&]() -> Task<> { agreed = co_await ask(RuleBoard); });
  c.seconds(0.5);
  EXPECT_FALSE(c.isVisible("startBtn"));
  for (const bool ticked : {true, false, true}) {
    c.tap("agreeBtn");
    EXPECT_EQ(c.isVisible("startBtn"), ticked);
    EXPECT_EQ(c.isVisible("notAllowed"), !ticked);
  }
  c.tap("startBtn");
  EXPECT_TRUE(agreed);
}

}  // namespace
}  // namespace club::support
