#include "Cards.h"
#include "game/card/CardLocks.h"
#include "rules/AccountConstants.h"

namespace club {
namespace {

using namespace LockType;

TEST_F(Cards, ShowTheMainReasonWhyTheyAreLocked) {
  struct Case {
    const char* what;
    int team;  // in use
    uint64_t lock;
    CardLock shown;
    bool notForSale;
  } cases[] = {
      {"free", 0, 0, CardLock::None, false},
      {"starter of the team in use", 0, lockBit(1), CardLock::Starter, true},
      {"starter of another team", 1, lockBit(1), CardLock::OtherTeam, true},
      {"starter and substitute of the last team", 2, lockBit(39) | lockBit(40), CardLock::Starter, true},
      {"locked by hand, and in the current team", 1, PlayerLock | lockBit(38), CardLock::Bench, true},
      {"locked by hand", 2, PlayerLock | lockBit(38), CardLock::Player, true},
      {"arena", 0, arenaLocks[0].starter, CardLock::Silver, true},
      {"arena's bench", 0, arenaLocks[1].bench, CardLock::GoldBench, false},
      {"an arena without a name", 0, unspecifiedArenaLocks.starter, CardLock::None, true},
      {"peak bench", 0, peakLocks[2].bench, CardLock::PeakBench, true},
      {"second special event", 0, specialEventLocks[1].starter, CardLock::SpecialEvents, true},
      {"locked by hand and for an unknown reason", 0, PlayerLock | lockBit(45), CardLock::Player, true},
      {"bench of a special event", 0, specialEventLocks[5].bench, CardLock::SpecialEventsBench, false},
  };
  const Value pcid = add("Acudim4").getPcid();
  for (const Case& each : cases) {
    const CardModel card = CardModel::owned(pcid, {{"tid", each.team}});
    card.record.set("lock", each.lock);
    EXPECT_EQ(getLockState(card), each.shown) << each.what;
    EXPECT_EQ(isNotForSale(card), each.notForSale) << each.what;
  }
}

}  // namespace
}  // namespace club
