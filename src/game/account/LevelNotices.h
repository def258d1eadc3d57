// A new player level or VIP level opens a dialog. A task that shows a reward can delay it:
//
//   LevelNoticePause hold;        // in the task that shows the reward
//   ...
//   if (!hold.release()) next();  // otherwise `next` must wait for the level dialog
//
// If the player gains several levels meanwhile, one dialog shows them all.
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
  ~LevelNoticePause();

  bool release();  // shows pending notices; returns true if the player's level rose

 private:
  Kind kind_;
  bool isActive_ = true;

  void endPause();
};

void announceLevelUp(const LevelUpNotice& notice);
void announceVipLevelUp(int level);

}  // namespace club
