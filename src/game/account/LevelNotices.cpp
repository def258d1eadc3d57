#include "game/account/LevelNotices.h"

#include <optional>
#include <utility>

#include "host/Session.h"
#include "host/Task.h"

namespace club {
namespace {

struct Notices {
  int levelPauseCount = 0, vipPauseCount = 0;
  std::optional<LevelUpNotice> levelUp;
  std::optional<int> vipLevel;

  bool announceUnlessPaused() {
    const auto level = levelPauseCount == 0 ? std::exchange(levelUp, {}) : std::nullopt;
    const auto vip = vipPauseCount == 0 ? std::exchange(vipLevel, {}) : std::nullopt;
    if (level) sendSafely(UserLevelUp, *level);
    if (vip) sendSafely(VIPLevelUp, *vip);
    return level.has_value();
  }
};

Notices& notices() { return service<Notices>(); }

}  // namespace

LevelNoticePause::LevelNoticePause(PausedNotices pausedNotices) : pausedNotices_(pausedNotices) {
  ++notices().levelPauseCount;
  if (pausedNotices_ == PausedNotices::All) ++notices().vipPauseCount;
}

LevelNoticePause::~LevelNoticePause() {
  if (!isPausing_) return;
  endPause();
  launch([]() -> Task<> {
    co_await nextFrame();  // the caller may pause the notices again at once, for example to show a reward
    notices().announceUnlessPaused();
  });
}

bool LevelNoticePause::release() {
  if (!isPausing_) return false;
  endPause();
  return notices().announceUnlessPaused();
}

void LevelNoticePause::endPause() {
  isPausing_ = false;
  --notices().levelPauseCount;
  if (pausedNotices_ == PausedNotices::All) --notices().vipPauseCount;
}

void announceLevelUp(const LevelUpNotice& notice) {
  auto& pendingNotice = notices().levelUp;
  pendingNotice =
      pendingNotice ? LevelUpNotice{pendingNotice->befLvl, notice.aftLvl, pendingNotice->befSp, notice.aftSp}
                    : notice;
  notices().announceUnlessPaused();
}

void announceVipLevelUp(int level) {
  notices().vipLevel = level;
  notices().announceUnlessPaused();
}

}  // namespace club
