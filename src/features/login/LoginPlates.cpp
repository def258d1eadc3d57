#include "features/login/LoginPlates.h"

#include "game/Screens.h"
#include "game/guide/GuideModel.h"
#include "tessel/ReplyListeners.h"
#include "tessel/SceneStack.h"
#include "tessel/ScreenReady.h"
#include "tessel/StoreKeys.h"

namespace club::login {
namespace {

void takePlates(const Reply& player) {
  const Value plates = player.val["loginNote"];
  stored::LoginDialogs.set(plates.isList() ? plates : Value::list());
}

LISTEN_TO_REPLIES([](ReplyListeners& on) { on.reply["player"].push_back(takePlates); });

// The client knows only the sign-in calendar. Any other dialog stays first in the queue, so the dialogs after it
// don't open. This is intended.
void showNext(const std::string& screen) {
  const Value plates = stored::LoginDialogs.get(), plate = plates[0];
  const bool isCalendar = plate["type"] == "Sign" && plate["id"].num() == 1;
  if (!isCalendar || screen != Home.path || isGuideRunning()) return;
  stored::LoginDialogs.set(Value::list({plates.elements().begin() + 1, plates.elements().end()}));
  go(SignPlate, plate);
}

LISTEN_TO_EVENT(ScreenReady, showNext);

}  // namespace

void offerSignInCalendar(const Value& calendar) {
  if (!calendar["isSigned"].isTruthy() && !findOpenDialog(SignPlate.path)) go(SignPlate, calendar);
}

}  // namespace club::login
