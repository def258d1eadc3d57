// Asks the player to rate the game in the app store.
#include "game/Screens.h"
#include "host/Host.h"
#include "tessel/BaseCtrl.h"
#include "tessel/dialog/DialogView.h"

namespace club::rating {
namespace {

struct GoodGuideView : DialogView {
  Ui<VmButton> confirmBtn{this, "confirmBtn"};
  Ui<BackButton> cancleBtn{this, "cancleBtn"}, closeBtn{this, "closeBtn"};
  Ui<Node> leftStoreGO{this, "leftStoreGO"}, rightStoreGO{this, "rightStoreGO"};
  Ui<Node> leftEmailGO{this, "leftEmailGO"}, rightEmailGO{this, "rightEmailGO"};
};

struct GoodGuideCtrl : CtrlOf<GoodGuideView> {
  GoodGuideCtrl() { dialogStatus.closesOnOutsideTouch = false; }

  void init() override {
    // Opens the store in both variants. Only the pictures differ.
    view->confirmBtn->onClick([this] {
      host().openUrl(host().options().addresses["store"].text());
      close();
    });
  }

  void refresh() override {
    const bool isStoreRating = GoodGuide.read(args);
    view->leftStoreGO->show(isStoreRating);
    view->rightStoreGO->show(isStoreRating);
    view->leftEmailGO->show(!isStoreRating);
    view->rightEmailGO->show(!isStoreRating);
  }
};

SCREEN(GoodGuide, GoodGuideCtrl, "Assets/MorvaneRes/Game/UI/Common/GuideComment/GuideComment.prefab");

}  // namespace
}  // namespace club::rating
