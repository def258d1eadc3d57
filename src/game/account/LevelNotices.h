// Delays level-up dialogs while a task shows a reward:
//
//   LevelNoticePause pause;
//   co_await ask(StarsWon, stars, reward);
//   pause.release();  // opens the dialogs
#pragma once

#include "core/EventSystem.h"

namespace club {

struct LevelUpNotice {
  int befLvl, aftLvl;
  double befSp, aftSp;  // energy
};
inline constexpr Event<LevelUpNotice> UserLevelUp{"UserLevelUp"};
inline constexpr Event<int> VIPLevelUp{"VIPLevelUp"};

class LevelNoticePause {
 public:
  enum class PausedNotices { LevelUp, All };
  explicit LevelNoticePause(PausedNotices pausedNotices = PausedNotices::All);
  LevelNoticePause(const LevelNoticePause&) = delete;
  ~LevelNoticePause();

  bool release();  // returns true if it sends `UserLevelUp`

 private:
  PausedNotices pausedNotices_;
  bool isPausing_ = true;

  void endPause();
};

void announceLevelUp(const LevelUpNotice& notice);
void announceVipLevelUp(int level);

}  // namespace club
