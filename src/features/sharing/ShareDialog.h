// Lets the player select an app for sharing a picture of the game.
#pragma once

#include <string>
#include <vector>

#include "core/Scope.h"
#include "tessel/dialog/DialogView.h"

namespace club::sharing {

struct PictureToShare {
  std::string title, text, path;
};

class ShareSdkDialogView : public DialogView {
 public:
  struct Platform {
    const char *button, *name;
  };
  ShareSdkDialogView()
      : ShareSdkDialogView({{"wechatBtn", "Wechat"}, {"wechatMomentsBtn", "WechatMoments"}}) {}
  PictureToShare picture;

 protected:
  explicit ShareSdkDialogView(const std::vector<Platform>& platforms);
  virtual void shareTo(const char* platform);

 private:
  Ui<Node> finishObj{this, "finishObj"}, normalObj{this, "normalObj"};
  Scope listeners_{this};
};

void showShareDialog(PictureToShare picture);

}  // namespace club::sharing
