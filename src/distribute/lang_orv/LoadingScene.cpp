// Reports installations and updates to this edition's publisher.
#include "features/login/LoadingScene.h"

#include "tessel/StoreKeys.h"

namespace club::stored {
inline constexpr StoreKey NotFirstLoad{"notFirstLoad", Persistence::Preference};
}  // namespace club::stored

namespace club {
namespace {

class OrvLoadingScene : public login::LoadingScene {
  void onStarted() override {
    if (stored::NotFirstLoad.get().isTruthy()) return;
    natevt().trig(native::Install_Game_Completed);
    stored::NotFirstLoad.set(true);
  }
  void onUpdaterFinished() override { natevt().trig(native::Update_Game_Check); }
  void onUpdateInstalled() override { natevt().trig(native::Update_Game_Completed); }
};

REGISTER_MODULE(OrvLoadingScene, "ui/scene/loading/LoadingScene", "lang_orv");

}  // namespace
}  // namespace club
