#include "features/sharing/ShareDialog.h"

#include "tessel/Dialogs.h"
#include "tessel/StoreKeys.h"
#include "tessel/control/addPart.h"

namespace club::sharing {
namespace {

REGISTER_VIEW(ShareSdkDialogView, "ui/scene/shareSDK/ShareSdkDialogView",
              "Assets/MorvaneRes/Game/UI/Scene/ShareSDK/ShareScreenshot.prefab");

}  // namespace

ShareSdkDialogView::ShareSdkDialogView(const std::vector<Platform>& platforms) {
  const bool isDone = stored::IsShareTaskComplete.get().isTruthy();
  finishObj->show(isDone);
  normalObj->show(!isDone);
  for (const Platform& platform : platforms) {
    const auto button = addPart<VmButton>(*this, platform.button);
    button->setLook({.down = {addPart<Node>(*button, "pressed")}});
    button->onClick([this, name = platform.name] { shareTo(name); });
  }
  listeners_.onNativeEvent(native::ShareSDK_CloseDialog, [this] { close(); });
}

void ShareSdkDialogView::shareTo(const char* platform) {
  natevt().trig(native::Do_Share, picture.title, picture.text, picture.path, platform);
}

void showShareDialog(PictureToShare picture) {
  const auto view = dialogs().showDialog<ShareSdkDialogView>();
  view->picture = std::move(picture);
}

}  // namespace club::sharing
