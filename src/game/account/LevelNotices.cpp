#include "game/account/LevelNotices.h"

#include <optional>
#include <utility>

#include "host/Session.h"
#include "host/Task.h"
#include "host/Words.h"

namespace club {
namespace {

struct Notices {
  int levelHolders = 0, vipHolders = 0;
  std::optional<LevelUpNotice> levelUp;
  std::optional<int> vipLevel;

  // Whatever nobody holds back any more
  bool tell() {
    const auto level = levelHolders == 0 ? std::exchange(levelUp, {}) : std::nullopt;
    const auto vip = vipHolders == 0 ? std::exchange(vipLevel, {}) : std::nullopt;
    if (level) announce(UserLevelUp, *level);
    if (vip) announce(VIPLevelUp, *vip);
    return level.has_value();
  }
};

Notices& notices() { return service<Notices>(); }

}  // namespace

NoticeHold::NoticeHold(Of what) : what_(what) {
  ++notices().levelHolders;
  if (what_ == Of::Both) ++notices().vipHolders;
}

NoticeHold::~NoticeHold() {
  if (!holding_) return;
  letGo();
  launch([]() -> Task<> {
    co_await nextFrame();
    notices().tell();
  });
}

bool NoticeHold::release() {
  if (!holding_) return false;
  letGo();
  return notices().tell();
}

void NoticeHold::letGo() {
  holding_ = false;
  --notices().levelHolders;
  if (what_ == Of::Both) --notices().vipHolders;
}

void noticeLevelUp(const LevelUpNotice& notice) {
  auto& waiting = notices().levelUp;
  waiting = waiting ? LevelUpNotice{waiting->befLvl, notice.aftLvl, waiting->befSp, notice.aftSp} : notice;
  notices().tell();
}

void noticeVipLevelUp(int level) {
  notices().vipLevel = level;
  notices().tell();
}

WORDS({"UserLevelUp", "level up"}, {"UserLevelUp/content", "level"}, {"UserLevelUp/shadow", "go on"});
ROLES({"UserLevelUp/shadow", leadsOn});

}  // namespace club
