// A new player level or VIP level opens a dialog. A task that shows a reward can delay this dialog:
//
//   LevelNoticePause hold;        // in the task that shows the reward
//   ...
//   if (!hold.release()) next();  // otherwise `next` must wait for the level dialog
//
// Several tasks can delay the dialog. If the player gains several levels meanwhile, one dialog shows them
// all.
#pragma once

#include "core/EventSystem.h"

namespace club {

struct LevelUpNotice {
  int befLvl, aftLvl;
  double befSp, aftSp;  // energy before and after the new level
};
inline constexpr Event<LevelUpNotice> UserLevelUp{"UserLevelUp"};
inline constexpr Event<int> VIPLevelUp{"VIPLevelUp"};

class LevelNoticePause {
 public:
  enum class Kind { LevelUp, Both };
  explicit LevelNoticePause(Kind kind = Kind::Both);
  LevelNoticePause(const LevelNoticePause&) = delete;
  ~LevelNoticePause();  // if the task ended without `release`, waiting notices appear in the next frame

  bool release();  // shows waiting notices; returns true if a new player level is among them

 private:
  Kind kind_;
  bool isActive_ = true;

  void endPause();
};

// Called by `PlayerInfoModel`
void announceLevelUp(const LevelUpNotice& notice);
void announceVipLevelUp(int level);

}  // namespace club
