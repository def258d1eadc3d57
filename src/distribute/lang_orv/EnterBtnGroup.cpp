// Adds a button for the first-week gifts to this edition's home screen, and shows the place of the
// carnival's button.
#include "features/home/EnterBtnGroup.h"

#include <algorithm>

#include "core/Scope.h"
#include "game/Screens.h"
#include "game/account/HomeEvents.h"
#include "host/Labels.h"
#include "rules/AccountConstants.h"
#include "tessel/Request.h"
#include "tessel/StoreKeys.h"

namespace club::stored {
inline constexpr StoreKey SevenDayLoginFlag{"keySevenDayLoginFlag"};  // whether the gifts have been requested
}  // namespace club::stored

namespace club::home {
namespace {

constexpr Endpoint activitySevenDayLogin{"activity/sevenDayLogin"};

bool hasGiftForToday(const Value& gifts) {
  const Value days = gifts["list"];
  const int today = std::min(gifts["value"].toint(), static_cast<int>(days.size()));
  return days[today - 1]["status"] == RewardStatus::Earned;
}

struct OrvEnterBtnGroup : EnterBtnGroup {
  Ui<Node> carnivalPos{this, "carnivalPos"};
  Ui<VmButton> btnSevenDayHappy{this, "btnSevenDayHappy"};

  OrvEnterBtnGroup() {
    btnSevenDayHappy->onClick([this] { run(openGifts(true)); });
    listeners_.on(RefreshHomeEnterBtnState, [this] { showButtons(); });
    showButtons();
  }

  void onHomeEventsLoaded() override {
    const Value events = PlayerHomeEventModel().data;
    stored::EventButtonVisibility.set(
        {{"bcShow", events["bcShow"].isTruthy()}, {"sevenDayShow", events["sevenDayShow"].isTruthy()}});
    showButtons();
    if (events["sevenDayShow"].isTruthy() && !stored::SevenDayLoginFlag.get().isTruthy())
      run(openGifts(false));
  }

 private:
  Scope listeners_{this};

  void showButtons() {
    const Value flags = stored::EventButtonVisibility.get();
    carnivalPos->show(flags["bcShow"].isTruthy());
    btnSevenDayHappy->show(flags["sevenDayShow"].isTruthy());
  }

  Task<> openGifts(bool isRequestedByPlayer) {
    stored::SevenDayLoginFlag.set(true);
    const Reply reply = co_await activitySevenDayLogin();
    const Value gifts = reply.val["list"];
    if (reply.success && gifts["list"].size() > 0 && (isRequestedByPlayer || hasGiftForToday(gifts)))
      go(SevenDays, gifts);
  }
};
REGISTER_VIEW(OrvEnterBtnGroup, "ui/scene/home/EnterBtnGroup", "", "lang_orv");

LABELS({"btnSevenDayHappy", "seven-day gifts"});

}  // namespace
}  // namespace club::home
