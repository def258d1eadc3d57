// A rise of the manager's or of the VIP level opens a dialog. Whoever shows a reward holds it back until he
// has done:
//
//   LevelNoticePause hold;                                // in the task that shows the reward
//   ...
//   if (!hold.release()) goOn();                    // or else the dialog about the new level does
//
// There may be several holders. What rose meanwhile is told as one rise, from the first level to the last.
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
  enum class Of { LevelUp, Both };
  explicit LevelNoticePause(Of what = Of::Both);
  LevelNoticePause(const LevelNoticePause&) = delete;
  ~LevelNoticePause();  // with an owner that was closed early: what waits is told in the next frame

  bool release();  // tells now; true if the manager's level had risen

 private:
  Of what_;
  bool isHolding_ = true;

  void stopHolding();
};

// For the profile
void announceLevelUp(const LevelUpNotice& notice);
void announceVipLevelUp(int level);

}  // namespace club
