#include "features/login/LoadingScene.h"

#include <cmath>

#include "core/Config.h"
#include "core/Lang.h"
#include "game/Screens.h"
#include "libs/Number.h"
#include "tessel/Checkpoints.h"
#include "tessel/Popups.h"
#include "tessel/SceneStack.h"
#include "tessel/Startup.h"
#include "tessel/Update.h"

namespace club::login {

REGISTER_VIEW(LoadingScene, "ui/scene/loading/LoadingScene",
              "Assets/MorvaneRes/Game/UI/Scene/Loading/LoadingScene.tessel");

constexpr const char* clearDataView = "Assets/MorvaneRes/Game/UI/Scene/Login/ClearDataView.prefab";
constexpr const char *colon = "：", *comma = "，";

struct LoadingScene::Step {
  const char* kind;
  void (*show)(LoadingScene& scene, const Value& value);
};
const LoadingScene::Step LoadingScene::steps[] = {
    {"force_cold",
     [](LoadingScene& scene, const Value&) {
       scene.isClientOutdated_ = true;
       showAlertPop("find_update", "find_update_msg", [] { natevt().trig(native::Force_Cold_Update); });
     }},
    {"error",
     [](LoadingScene& scene, const Value& reason) {
       reportCheckpoint(checkpoint::UpdateFailed);
       scene.write(*scene.txtTitle, trans("update_failed"));
       scene.write(*scene.txtProg, reason.text());
     }},
    {"ver",
     [](LoadingScene& scene, const Value& version) {
       scene.preventsRestartLoop_ |= version.num() < 0;  // the update may come again after each restart
       scene.write(*scene.txtTitle,
                   scene.txtTitle->text() + comma + trans("version") + colon + version.text());
     }},
    {"key",
     [](LoadingScene& scene, const Value& name) {
       scene.write(*scene.txtTitle, trans("find_update") + colon + name.text());
     }},
    {"streamlength",
     [](LoadingScene& scene, const Value& bytes) {
       const std::string size = formatNumber(std::floor(bytes.num() / 1024)) + "KB";
       scene.write(*scene.txtProg, trans("downloaded") + colon + size);
       scene.advanceProgressBar();
     }},
    {"percent", [](LoadingScene& scene, const Value& fraction) { scene.showProgress(fraction.num()); }},
    {"unzip", [](LoadingScene& scene, const Value&) { scene.write(*scene.txtTitle, trans("unziping")); }},
    {"unzipprog", [](LoadingScene& scene, const Value&) { scene.advanceProgressBar(); }},
};

void LoadingScene::start() {
  txtTitle->hide();
  txtProg->hide();
  barProg->hide();
  resources().instantiate(clearDataView);
  natevt().trig(native::ShowServerButton);
  onStarted();
  run(begin());
}

Task<> LoadingScene::begin() {
  natevt().trig(native::SendBIReport, "update_start", "4");
  const auto updater = modules().make<Updater>("tessel/update");
  const bool hasUpdated = co_await updater->update(
      [this](std::string kind, Value value) { return show(std::move(kind), std::move(value)); });
  co_await waitForNextEndOfFrame();
  if (isClientOutdated_) co_return;
  onUpdaterFinished();
  finish(hasUpdated);
  natevt().trig(native::SendBIReport, "update_end", "5");
}

// ---- A step of the update ----

Task<> LoadingScene::show(std::string kind, Value value) {
  if (kind == "cnt") {  // the amount of data to download
    isQuietUpdate_ |= value["quiet"].isTruthy();
    if (!isQuietUpdate_) co_await askToDownload(value["bytes"].num());
  }
  for (const Step& step : steps)
    if (step.kind == kind) step.show(*this, value);
}

Task<> LoadingScene::askToDownload(double bytes) {
  const Deferred<bool> consent;
  showBox({.title = "find_hot_update",
           .content = downloadNotice(bytes),
           .button1Text = "continue",
           .onButton1Clicked = [consent] { consent.give(true); },
           .hideCloseIcon = true});
  reportCheckpoint(checkpoint::UpdateOffered);
  co_await consent;
  reportCheckpoint(checkpoint::UpdateAccepted);
}

void LoadingScene::write(Text& line, const std::string& text) {
  line.show();
  line.set(isQuietUpdate_ ? trans("starting") : text);
}

void LoadingScene::showProgress(double fraction) {
  write(*txtProg, fraction > 0.999999 ? trans("downloaded_prepare_unzip")
                                      : trans("progress") + colon + percentText(fraction));
  barProg->show();
  barProg->fill = fraction;
}

void LoadingScene::advanceProgressBar() {
  barProg->show();
  barProg->fill = std::fmod(barProg->fill + 0.01, 1);
}

// ---- After the update ----

void LoadingScene::finish(bool hasUpdated) {
  if (!hasUpdated) return continueStartup();
  if (preventsRestartLoop_ && latestRestart().followsUpdate) return continueStartup();
  if (preventsRestartLoop_) return restart({.followsUpdate = true});
  reportCheckpoint(checkpoint::Updated);
  onUpdateInstalled();
  restart();
}

void LoadingScene::continueStartup() {
  if (!config().sceneInsteadOfLogin.empty()) {
    scenes().loadScene(config().sceneInsteadOfLogin);
    return;
  }
  reportCheckpoint(checkpoint::LoginOpened);
  change(Login);
}

}  // namespace club::login
