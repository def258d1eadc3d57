#include "tessel/Screen.h"

#include "tessel/BaseCtrl.h"

namespace club {

void pushScreen(const std::string& path, Args args) { scenes().push(path, std::move(args)); }
void changeScreen(const std::string& path, Args args) { scenes().change(path, std::move(args)); }
void openDialogAt(const std::string& path, Args args) { scenes().pushDialog(path, std::move(args)); }
void back(Args args) { scenes().back(std::move(args)); }

Task<Value> askAt(std::string path, Args args) {
  const auto dialog = co_await scenes().pushDialog(path, std::move(args));
  co_return dialog ? co_await answerOf(dialog->frame.lock()) : Value();
}

}  // namespace club
