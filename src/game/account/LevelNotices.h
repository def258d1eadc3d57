// A new player level or VIP level opens a dialog. A task that shows a reward delays this dialog:
//
//   LevelNoticePause hold;        // in the task that shows the reward
//   ...
//   if (!hold.release()) next();  // otherwise `next` must wait for the level dialog
//
// Several tasks can delay the dialog. Levels gained meanwhile are shown in one dialog.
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
  enum class Kind { LevelUp, Both };
  explicit LevelNoticePause(Kind kind = Kind::Both);
  LevelNoticePause(const LevelNoticePause&) = delete;
  ~LevelNoticePause();  // if the task ended early, waiting notices appear in the next frame

  bool release();  // shows waiting notices; returns true if the player has a new level

 private:
  Kind kind_;
  bool isActive_ = true;

  void endPause();
};

// Called by `PlayerInfoModel`
void announceLevelUp(const LevelUpNotice& notice);
void announceVipLevelUp(int level);

}  // namespace club
