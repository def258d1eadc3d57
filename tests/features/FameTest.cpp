// Rewards from letters, transfers, honours and mail must survive the next login.
#include "core/Tables.h"
#include "features/honours/Honours.h"
#include "features/letters/Letters.h"
#include "game/Screens.h"
#include "game/account/PlayerCardsMapModel.h"
#include "game/account/PlayerInfoModel.h"
#include "rules/AccountConstants.h"
#include "support/ClubTest.h"
#include "trial/Matches.h"
#include "trial/story/Story.h"

namespace club {
namespace {

struct FameTest : ClubTest {
  const Value writer = "Vindimeiro3", onOffer = tables()["InitTransfer"][0];

  FameTest() : ClubTest({.level = 1}) {
    reach(club, "Q108");
    club.info.set("m", 5'000'000);
    for (const auto& [cid, row] : tables()["Card"].entries())  // enough for a first trophy
      if (club.player["cards"].size() < 40 && cid != writer && cid != onOffer) club.card(cid.text());
    logInAgain();
  }

  // Closes all messages after a win.
  void hearAll() {
    for (int i = 0; i < 40; ++i) {
      if (c.has("btnContinue")) c.tapNow("btnContinue");
      c.seconds(0.2);
    }
    dialogs().closeScreenDialogs();
    waitUntilIdle();
  }
  void leavePopup() {
    c.back();
    waitUntilIdle();
  }
  bool owns(const Value& cid) const { return PlayerCardsMapModel().ownsCard(cid); }
};

TEST_F(FameTest, LoggingInAgainPreservesSigningsTrophiesAndRewards) {
  open(StoryMap);
  hearAll();
  planResult(club, 3, 0);
  tap("startBtn");
  hearAll();
  open(Letters);  // a completed letter opens by itself
  tap("replyBtn");
  leavePopup();
  dialogs().closeScreenDialogs();

  open(TransferMarket);
  tap("players/0/btnBuy");
  tap("button2");
  leavePopup();

  open(HonourPalace);
  tap("honours/0/btnCollect");
  const Value trophy = honours::Honours::own().trophies().at(0).id();
  open(TrophyRoom, 1);
  tap("trophies/0");
  tap("button2");
  dialogs().closeScreenDialogs();

  open(Mail);
  tap("btnCollectAll");
  leavePopup();
  tap("btnCollectAll");
  EXPECT_EQ(requestCount("mail/collectAll"), 1) << "the inbox is empty";

  const auto account = [&] {
    const PlayerInfoModel me;
    return std::vector<Value>{me.getMoney(), me.getDiamond(), me.data["exp"],
                              owns(writer),  owns(onOffer),   letters::find("1").state()};
  };
  const std::vector<Value> had = account();
  EXPECT_TRUE(owns(writer));
  EXPECT_TRUE(owns(onOffer));
  EXPECT_EQ(letters::find("1").state(), LetterState::Answered);
  logInAgain();
  EXPECT_EQ(account(), had);
  open(HonourPalace);
  EXPECT_TRUE(honours::isTrophyOnDisplay(trophy));
}

}  // namespace
}  // namespace club
