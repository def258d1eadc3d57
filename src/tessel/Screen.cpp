#include "tessel/Screen.h"

#include <map>
#include <stdexcept>

#include "core/Lang.h"
#include "host/Session.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Popups.h"

namespace club {
namespace {

struct RunningRoutes {
  std::map<std::string_view, TaskHandle> byPath;
};

void runRoute(const ScreenCall& target) {
  TaskHandle& task = service<RunningRoutes>().byPath[target.screen.path];
  if (task.isRunning()) return;
  const auto work = modules().make<RouteHandler>(target.screen.path);
  if (!work) throw std::logic_error(std::string(target.screen.path) + " is no route");
  task = launch(work->go(target.args), scenes().curSceneInfo());
}

bool requireScreen(const Screen& screen) {
  if (modules().find(screen.path)) return true;
  showAlertPop(trans("tips"), trans("functionNotOpen"));
  return false;
}

}  // namespace

void go(ScreenCall target) {
  if (!requireScreen(target.screen)) return;
  const char* path = target.screen.path;
  switch (target.screen.kind) {
    case Screen::Kind::Scene:
      if (target.freesEarlierScreens)
        scenes().change(path, std::move(target.args));
      else
        scenes().push(path, std::move(target.args));
      break;
    case Screen::Kind::Dialog: scenes().pushDialog(path, std::move(target.args)); break;
    case Screen::Kind::Route: runRoute(target); break;
  }
}

void back(Args args) { scenes().back(std::move(args)); }

Task<Value> openAndWaitForAnswer(ScreenCall target) {
  if (!requireScreen(target.screen)) co_return {};
  const auto dialog = co_await scenes().pushDialog(target.screen.path, std::move(target.args));
  co_return dialog ? co_await waitForAnswer(dialog->frame.lock()) : Value();
}

}  // namespace club
