#include "features/worldBoss/DiamondPool.h"

#include <cmath>

#include "core/Format.h"
#include "core/Lang.h"
#include "features/activities/RuleBoard.h"
#include "host/Labels.h"
#include "libs/Durations.h"
#include "tessel/Dialogs.h"
#include "tessel/control/Timer.h"
#include "tessel/dialog/DialogView.h"

namespace club::worldBoss {
namespace {

const char* titleOf(EventStatus::Pool pool) {
  switch (pool) {
    case EventStatus::OpensSoon: return "worldBossActivity_redPack_title_1";
    case EventStatus::Open: return "worldBossActivity_redPack_title_3";
    case EventStatus::Grabbed: return "worldBossActivity_redPack_title_2";
    default: return "worldBossActivity_redPack_closed";
  }
}

struct GrabResultView : DialogView {
  Ui<BackButton> btnClose{this, "btnClose"}, btnConfirm{this, "btnConfirm"};
  Ui<Text> desc{this, "desc"}, baseCount{this, "baseCount"}, numK{this, "numK"},
      resultCount{this, "resultCount"};
};
REGISTER_VIEW(GrabResultView, "",
              "Assets/MorvaneRes/Game/UI/Scene/Activties/WorldBossActivity/WorldBossGrabResultBroad.prefab");

}  // namespace

DiamondPoolView::DiamondPoolView() {
  btnHelp->onClick([] { activities::showRules("worldBossAcitvity_help"); });
}

void DiamondPoolView::initView(const EventStatus& status) {
  const EventStatus::Pool pool = status.pool();
  const Value& record = status.record;
  title->set(trans(titleOf(pool)));
  amount->setCount(status.diamonds(), "  X");
  detail->set(pool == EventStatus::OpensSoon
                  ? trans("worldBossActivity_redPack_detail_tip_1", record["matchCount"])
                  : trans("worldBossActivity_redPack_detail_tip_2", record["serverDiamond"].text() + "    ",
                          status.serverMultiplierPercent() / 100));
  const bool isFilling = pool == EventStatus::OpensSoon || pool == EventStatus::Closed;
  tip->set(isFilling ? trans("worldBossActivity_redPack_tip_1") : "");
  timeTip->set("");
  tipImage->show(pool == EventStatus::OpensSoon);
  grabbed->show(pool == EventStatus::Grabbed);
  btnGrab->show(pool == EventStatus::OpensSoon || pool == EventStatus::Open);
  btnGrab->acceptTouches(pool == EventStatus::Open);
  grabText->set(trans("transfort_noemal_rob_1"));
  startCountdown(record[pool == EventStatus::OpensSoon ? "grabRemainTime" : "grabEndRemainTime"], pool);
}

void DiamondPoolView::startCountdown(const Value& secondsLeft, EventStatus::Pool pool) {
  countdown_.stop();
  if (secondsLeft.isAbsent()) return;
  // The countdown also runs after a grab, because the player can't play until the pool closes.
  countdown_ =
      run([this, endsAt = endTimeAfter(std::max(secondsLeft.num(), minRetryDelay)), pool]() -> Task<> {
        co_await countDown(endsAt, [this, pool](double secondsUntilEnd) {
          const std::string clock = formatTimeClock(secondsUntilEnd, secondsPerHour);
          if (pool == EventStatus::OpensSoon)
            grabText->set(trans("worldBossActivity_redPack_onRcv", clock));
          else if (pool == EventStatus::Open)
            timeTip->set(trans("worldBossActivity_redPack_tip_2", clock));
        });
        onTimeUp();
      });
}

void showDiamondShare(double diamonds, const EventStatus& status) {
  const double percent = status.playerMultiplierPercent();
  const Value multiplier = percent / 100;
  const auto board = dialogs().showDialog<GrabResultView>({.closesOnOutsideTouch = false});
  board->desc->set(trans("worldBossAcitvity_grab_desc", status.record["playerRank"], multiplier));
  board->baseCount->set(percent > 0 ? std::floor(diamonds * 100 / percent) : diamonds);
  board->numK->set(multiplier);
  board->resultCount->set(diamonds);
}

ICON_LABELS({"tipImage", ""}, {"grabbed", "(share collected)"});

LABELS({"WorldBossGrabResultBroad/baseCount", "base share"}, {"WorldBossGrabResultBroad/numK", "multiplier"},
       {"WorldBossGrabResultBroad/resultCount", "total"}, {"WorldBossGrabResultBroad", "your share"});

}  // namespace club::worldBoss
