// A rise of the manager's or of the VIP level opens a dialog. Whoever shows a reward holds it back until he
// has done:
//
//   NoticeHold hold;                                // in the task that shows the reward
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

class NoticeHold {
 public:
  enum class Of { LevelUp, Both };
  explicit NoticeHold(Of what = Of::Both);
  NoticeHold(const NoticeHold&) = delete;
  ~NoticeHold();  // with an owner that was closed early: what waits is told in the next frame

  bool release();  // tells now; true if the manager's level had risen

 private:
  Of what_;
  bool holding_ = true;

  void letGo();
};

// For the profile
void noticeLevelUp(const LevelUpNotice& notice);
void noticeVipLevelUp(int level);

}  // namespace club
