#include "game/account/LevelNotices.h"

#include <optional>
#include <utility>

#include "host/Labels.h"
#include "host/Session.h"
#include "host/Task.h"

namespace club {
namespace {

struct Notices {
  int levelHolders = 0, vipHolders = 0;
  std::optional<LevelUpNotice> levelUp;
  std::optional<int> vipLevel;

  bool announceAll() {
    const auto level = levelHolders == 0 ? std::exchange(levelUp, {}) : std::nullopt;
    const auto vip = vipHolders == 0 ? std::exchange(vipLevel, {}) : std::nullopt;
    if (level) sendSafely(UserLevelUp, *level);
    if (vip) sendSafely(VIPLevelUp, *vip);
    return level.has_value();
  }
};

Notices& notices() { return service<Notices>(); }

}  // namespace

LevelNoticePause::LevelNoticePause(Kind kind) : kind_(kind) {
  ++notices().levelHolders;
  if (kind_ == Kind::Both) ++notices().vipHolders;
}

LevelNoticePause::~LevelNoticePause() {
  if (!isActive_) return;
  endPause();
  launch([]() -> Task<> {
    co_await nextFrame();
    notices().announceAll();
  });
}

bool LevelNoticePause::release() {
  if (!isActive_) return false;
  endPause();
  return notices().announceAll();
}

void LevelNoticePause::endPause() {
  isActive_ = false;
  --notices().levelHolders;
  if (kind_ == Kind::Both) --notices().vipHolders;
}

void announceLevelUp(const LevelUpNotice& notice) {
  auto& pendingNotice = notices().levelUp;
  pendingNotice =
      pendingNotice ? LevelUpNotice{pendingNotice->befLvl, notice.aftLvl, pendingNotice->befSp, notice.aftSp}
                    : notice;
  notices().announceAll();
}

void announceVipLevelUp(int level) {
  notices().vipLevel = level;
  notices().announceAll();
}

LABELS({"UserLevelUp", "level up"}, {"UserLevelUp/content", "level"}, {"UserLevelUp/shadow", "continue"});
ROLES({"UserLevelUp/shadow", continueRole});

}  // namespace club
