#include "features/login/LoginPlates.h"

#include "game/Screens.h"
#include "game/guide/GuideModel.h"
#include "tessel/ReplyListeners.h"
#include "tessel/SceneStack.h"
#include "tessel/ScreenReady.h"
#include "tessel/StoreKeys.h"

namespace club::login {
namespace {

constexpr struct {
  const char* type;
  int id;
  const char* path;
} kinds[] = {{"Sign", 1, SignPlate.path}};

void takePlates(const Reply& player) {
  const Value plates = player.val["loginNote"];
  stored::LoginDialogs.set(plates.isList() ? plates : Value::list());
}

LISTEN_TO_REPLIES([](ReplyListeners& on) { on.reply["player"].push_back(takePlates); });

// An unknown dialog stays first in the queue, so the dialogs after it don't open.
void showNext(const std::string& screen) {
  const Value plates = stored::LoginDialogs.get(), plate = plates[0];
  if (plate.isAbsent() || screen != Home.path || hasGuideOnGoing()) return;
  for (const auto& [type, id, path] : kinds) {
    if (plate["type"] != type || plate["id"].num() != id) continue;
    stored::LoginDialogs.set(Value::list({plates.elements().begin() + 1, plates.elements().end()}));
    scenes().pushDialog(path, {plate});
    return;
  }
}

LISTEN_TO_EVENT(ScreenReady, showNext);

}  // namespace

void offerSignInCalendar(const Value& calendar) {
  if (!calendar["isSigned"].isTruthy() && !findOpenDialog(SignPlate.path)) go(SignPlate, calendar);
}

}  // namespace club::login
