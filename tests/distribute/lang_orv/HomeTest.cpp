#include "features/home/HomeScreen.h"

namespace club {
namespace {

struct OrvEditionHome : HomeScreen {
  OrvEditionHome() : HomeScreen(70, edition()) {}
  static HostOptions edition() {
    HostOptions options;
    options.flags = {"lang_orv"};
    return options;
  }
};

TEST_F(OrvEditionHome, OffersFewerModesThanOtherEditions) {
  open();
  c.tap("btnStart");
  for (const char* there : {"questBoxView", "leagueBoxView", "trainBoxView", "ladderBoxView"})
    EXPECT_TRUE(c.has(there)) << there;
  for (const char* missing : {"arenaBoxView", "specialQuestBoxView", "peakBoxView", "transfortBoxView"})
    EXPECT_FALSE(c.has(missing)) << missing;
}

TEST_F(OrvEditionHome, ModesMissingFromThisEditionCauseNoRedDot) {
  open();
  server.pushWithEveryReply({{"specific", 1}, {"peak", 1}, {"arenaHonor", 1}, {"transport", 1}});
  send(CarnivalRedPoint_RefreshHomeEvent);
  c.frames(5);
  EXPECT_FALSE(c.isVisible("startRedPoint"));
  server.pushWithEveryReply({{"ladderRecord", 1}});
  send(CarnivalRedPoint_RefreshHomeEvent);
  c.frames(5);
  EXPECT_TRUE(c.isVisible("startRedPoint"));
}

TEST_F(OrvEditionHome, RefreshingTheHomeScreenDoesNotLoadTheFirstWeekGiftsAgain) {
  const auto day = [](int status) { return Value{{"status", status}}; };
  server.on("player/homeEvent", {.val = {{"bcShow", true}, {"sevenDayShow", true}}});
  server.on("activity/sevenDayLogin",
            {.val = {{"list", {{"value", 2}, {"list", Value::list({day(1), day(1), day(-1)})}}}}});
  open();
  EXPECT_EQ(requestCount("activity/sevenDayLogin"), 1);
  EXPECT_EQ(scenes().getTopCtrl()->path, Home.path) << "must not open, as today's gift has been collected";
  send(CarnivalRedPoint_RefreshHomeEvent);
  c.frames(5);
  EXPECT_EQ(requestCount("activity/sevenDayLogin"), 1);
  EXPECT_TRUE(c.isVisible("btnSevenDayHappy"));
  c.tap("btnSevenDayHappy");
  EXPECT_EQ(requestCount("activity/sevenDayLogin"), 2);

  stored::EventButtonVisibility.get().set("sevenDayShow", false);
  send(Event<>{"RefreshHomeEnterBtnState"});
  EXPECT_FALSE(c.isVisible("btnSevenDayHappy"));
}

TEST_F(OrvEditionHome, ShowsTheSignInCalendarWhenNoFirstWeekGiftIsWaiting) {
  const Value calendar = {{"type", "Sign"}, {"lastDay", 3}, {"sign", {{"4", {{"contents", {{"m", 500}}}}}}}};
  server.on("player/homeEvent", {.val = {{"sevenDayShow", true}, {"signNote", Value::list({calendar})}}});
  server.on("activity/sevenDayLogin",
            {.val = {{"list", {{"value", 1}, {"list", Value::list({{{"status", 1}}})}}}}, .delay = 1});
  open();
  c.seconds(2);
  EXPECT_TRUE(c.has("calendar")) << c.tree();
}

}  // namespace
}  // namespace club
