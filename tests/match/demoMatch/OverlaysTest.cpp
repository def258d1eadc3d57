#include <gmock/gmock.h>

#include "match/demoMatch/Overlays.h"
#include "support/Client.h"

namespace club::demoMatch {
namespace {

struct Speaker : Node {
  commentary::CommentaryQueue queue{*this};
};

struct Overlays : testing::Test {
  Client c;
  commentary::CommentaryQueue& voice = c.open<Speaker>()->queue;
  bool isClosed = false;

  Overlays() {
    c.host().texts.setTable({{"same", "Brennor,Garrowen,14',1,1,1,1"}, {"one", "First"}, {"two", "Second"}});
  }
  // Keeps the function alive as long as its task.
  void watch(std::function<Task<>()> show) {
    launch([this, show]() -> Task<> {
      co_await show();
      isClosed = true;
    });
  }
  static std::string sounding() {
    const auto player = audio().getPlayer("commentary");
    return player->isPlaying() ? player->clip.substr(player->clip.rfind('/') + 1) : "";
  }
};

TEST_F(Overlays, TheScoreBoardClosesByItselfEvenIfTheScoreIsUnchanged) {
  const auto board = c.open<DemoMatchScoreBoard>();
  watch([this, board] { return board->showDialog({{"items", Value::list({"same"})}}, &voice); });
  EXPECT_EQ(board->awayTeam->text(), "Garrowen");
  c.seconds(1.5);
  EXPECT_TRUE(isClosed);
  EXPECT_FALSE(board->isShown());
}

TEST_F(Overlays, ASpokenDialogShowsItsNextTextWhenTheVoiceStops) {
  const auto shout = c.open<DemoMatchDialog>(DemoMatchDialog::Kind::Spoken);
  const Value item = {{"items", Value::list({"one", "two"})},
                      {"audioOnShow", Value::list({"a", "b"})},
                      {"audioOnDismiss", "bye"}};
  watch([this, shout, item] { return shout->showDialog(item, &voice); });
  c.seconds(0.5);
  EXPECT_EQ(shout->text->text(), "First");
  c.seconds(0.75);
  EXPECT_EQ(shout->text->text(), "Second");
  EXPECT_EQ(sounding(), "b.mp3");
  c.tap("dismissButton");
  EXPECT_TRUE(isClosed);
  EXPECT_EQ(sounding(), "bye.mp3");
}

TEST_F(Overlays, ATapAdvancesOnlyOnePage) {
  const auto shout = c.open<DemoMatchDialog>(DemoMatchDialog::Kind::Spoken);
  const Value item = {{"items", Value::list({"one", "two"})}, {"audioOnShow", Value::list({"a"})}};
  watch([this, shout, item] { return shout->showDialog(item, &voice); });
  c.frames(3);
  c.tap("dismissButton");
  c.seconds(2);
  EXPECT_EQ(shout->text->text(), "Second") << "the end of the interrupted voice must not turn a page";
  EXPECT_FALSE(isClosed);
}

TEST_F(Overlays, ButtonHighlightsDisappearWithinTwoSecondsEvenDuringAPause) {
  c.host().time.scale = 0;
  const auto marks = c.open<HeroTwoOptions>();
  const auto left = make<Node>(), right = make<Node>();
  watch([=, this] { return marks->showDialog({}, left, right, &voice); });
  left->position = {100, 50};
  c.frames();
  EXPECT_EQ(marks->option1->position, (Vec2{100, 35}));
  c.seconds(2);
  EXPECT_TRUE(isClosed);
}

}  // namespace
}  // namespace club::demoMatch
