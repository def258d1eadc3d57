// This edition's dialog for sharing a picture
#include "features/sharing/ShareDialog.h"

#include "host/Labels.h"

namespace club {
namespace {

class OrvShareDialogView : public sharing::ShareSdkDialogView {
 public:
  OrvShareDialogView()
      : ShareSdkDialogView({{"whatsAppBtn", "WhatsApp"}, {"facebookBtn", "Facebook"}, {"lineBtn", "Line"}}) {}

 private:
  // This edition's publisher shares through Facebook, whichever app the player selects.
  void shareTo(const char*) override { natevt().trig(native::SDK_SharePhotoToFacebook, picture.path); }
};
REGISTER_VIEW(OrvShareDialogView, "ui/scene/shareSDK/ShareSdkDialogView",
              "Assets/MorvaneRes/Game/UI/Scene/ShareSDK/ShareScreenshot.prefab", "lang_orv");

LABELS({"whatsAppBtn", "WhatsApp"}, {"facebookBtn", "Facebook"}, {"lineBtn", "Line"});

}  // namespace
}  // namespace club
