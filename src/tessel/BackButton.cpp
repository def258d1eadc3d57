#include "tessel/BackButton.h"

#include "tessel/BaseCtrl.h"

namespace club {

BackButton::BackButton() {
  onClick([this] {
    if (auto* dialog = nearest<DialogFrame>(parent())) return dialog->close();
    const SceneInfo* screen = scenes().curSceneInfo();
    if (!screen || !screen->ctrl || !screen->ctrl->onBack()) back();
  });
}

}  // namespace club
