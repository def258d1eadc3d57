#include "features/login/LoginPlates.h"
#include "features/login/SignPlateView.h"
#include "game/Screens.h"
#include "game/account/PlayerInfoModel.h"
#include "support/ClubTest.h"
#include "tessel/StoreKeys.h"

namespace club::login {
namespace {

Value calendar(int lastDay, const char* type = "Sign") {
  const Value days = Value::record();
  for (int day = 1; day <= 12; ++day) days.set(std::to_string(day), {{"contents", {{"m", 100 * day}}}});
  return {{"type", type}, {"id", 1}, {"isSigned", false}, {"lastDay", lastDay}, {"sign", days}};
}

struct LoginPlates : ClubTest {
  explicit LoginPlates(int level = 20, const std::vector<std::string>& flags = {})
      : ClubTest({.level = level, .host = {.flags = flags}, .answers = false}) {}
  void goHome(const Value& plates) {
    club.player.set("loginNote", plates);
    logInAgain();
    c.open(Home);
    c.seconds(1);
  }
  bool isOpen() const { return stage().root().find("calendar") != nullptr; }
};

TEST_F(LoginPlates, DialogsAfterLoginOpenOneAtATime) {
  server.on("activity/sign", {.val = {{"contents", {{"m", 700}}}, {"lastDay", 7}}});
  const Value first = calendar(6);
  first.set("id", "1");  // some servers write numbers as strings
  goHome(Value::list({first, calendar(3)}));
  ASSERT_TRUE(isOpen()) << c.tree();
  c.tap("Dialog");
  c.seconds(1);
  EXPECT_TRUE(isOpen()) << "the player must sign in first";
  EXPECT_TRUE(c.isVisible("days/5/done"));
  EXPECT_EQ(c.text("days/6/day"), "7");
  const double before = PlayerInfoModel().getMoney();
  c.tapNow("btnSign");
  c.tapNow("btnSign");
  c.seconds(1);
  EXPECT_EQ(PlayerInfoModel().getMoney(), before + 700);
  EXPECT_FALSE(isOpen()) << "the reward appears first";
  c.tapNow("mask");
  c.seconds(1);
  ASSERT_TRUE(isOpen()) << c.tree();
  EXPECT_FALSE(c.isVisible("days/3/done")) << "the second calendar must open";
}

TEST_F(LoginPlates, TappingTheSignInCalendarRunsItsCallback) {
  const auto plate = modules().make<SignPlateView>("ui/scene/loginPlate/SignPlateView");
  stage().root().add(plate);
  plate->signView->initView(SignModel{calendar(6)});
  bool isTouched = false;
  plate->clickBack = [&] { isTouched = true; };
  c.frames(2);
  EXPECT_EQ(c.text("days/6/day"), "7");
  c.tap("clickArea");
  EXPECT_TRUE(isTouched);
}

TEST_F(LoginPlates, AnUnknownLoginDialogBlocksTheDialogsAfterIt) {
  goHome(Value::list({calendar(6, "Riddle"), calendar(3)}));
  EXPECT_FALSE(isOpen());
  EXPECT_EQ(stored::LoginDialogs.get().size(), 2);
}

struct LoginPlatesInTutorial : LoginPlates {
  LoginPlatesInTutorial() : LoginPlates(1, {"guideOpen"}) {}
};

TEST_F(LoginPlatesInTutorial, LoginDialogsDoNotOpenDuringTheTutorial) {
  club.player.set("guide", Value::record());
  goHome(Value::list({calendar(6)}));
  EXPECT_FALSE(isOpen());
  EXPECT_EQ(stored::LoginDialogs.get().size(), 1);
}

TEST_F(LoginPlates, TheSignInCalendarOpensOnceUntilThePlayerHasSignedIn) {
  goHome({});
  const Value signedIn = calendar(6);
  signedIn.set("isSigned", true);
  offerSignInCalendar(signedIn);
  c.seconds(1);
  EXPECT_FALSE(isOpen());
  go(Capacity);
  c.frames(2);
  const Value today = calendar(6);
  offerSignInCalendar(today);
  c.seconds(1);
  EXPECT_TRUE(isOpen()) << "its data may arrive late, when another dialog is open";
  offerSignInCalendar(today);
  c.seconds(1);
  EXPECT_EQ(scenes().curSceneInfo()->dialogs.size(), 2);
  c.back();
  offerSignInCalendar(today);
  c.seconds(1);
  c.tap("btnSign");
  c.seconds(1);
  offerSignInCalendar(today);
  c.seconds(1);
  EXPECT_FALSE(isOpen()) << "the player has just signed in";
}

}  // namespace
}  // namespace club::login
