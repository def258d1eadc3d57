#include "tessel/BackButton.h"

#include "tessel/BaseCtrl.h"

namespace club {

BackButton::BackButton() {
  onClick([this] {
    if (auto* dialog = nearest<DialogFrame>(parent())) {
      if (!dialog->ctrl || !dialog->ctrl->onBack()) dialog->close();
      return;
    }
    const SceneInfo* screen = scenes().curSceneInfo();
    if (!screen || !screen->ctrl || !screen->ctrl->onBack()) back();
  });
}

}  // namespace club
