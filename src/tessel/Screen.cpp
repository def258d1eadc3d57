#include "tessel/Screen.h"

#include <map>
#include <stdexcept>

#include "core/Lang.h"
#include "host/Session.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Popups.h"

namespace club {
namespace {

struct WaysUnderWay {
  std::map<std::string_view, TaskHandle> byPath;
};

void take(const Target& target) {
  TaskHandle& task = service<WaysUnderWay>().byPath[target.screen.path];
  if (task.running()) return;
  const auto work = modules().make<RouteFunction>(target.screen.path);
  if (!work) throw std::logic_error(std::string(target.screen.path) + " is no route");
  task = launch(work->go(target.args), scenes().curSceneInfo());
}

bool isThere(const Screen& screen) {
  if (modules().find(screen.path)) return true;
  showAlertPop(trans("tips"), trans("functionNotOpen"));
  return false;
}

}  // namespace

void go(Target target) {
  if (!isThere(target.screen)) return;
  const char* path = target.screen.path;
  switch (target.screen.kind) {
    case Screen::Kind::Scene:
      if (target.changes)
        scenes().change(path, std::move(target.args));
      else
        scenes().push(path, std::move(target.args));
      break;
    case Screen::Kind::Dialog: scenes().pushDialog(path, std::move(target.args)); break;
    case Screen::Kind::Route: take(target); break;
  }
}

void back(Args args) { scenes().back(std::move(args)); }

Task<Value> openAndWaitForAnswer(Target target) {
  if (!isThere(target.screen)) co_return {};
  const auto dialog = co_await scenes().pushDialog(target.screen.path, std::move(target.args));
  co_return dialog ? co_await waitForAnswer(dialog->frame.lock()) : Value();
}

}  // namespace club
