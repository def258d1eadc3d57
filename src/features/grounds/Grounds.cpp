// The club's grounds, where the player upgrades buildings
#include "features/grounds/BuildingButton.h"
#include "features/grounds/Construction.h"
#include "features/grounds/CourtBuildModel.h"
#include "features/grounds/Traffic.h"
#include "game/Screens.h"
#include "game/bars/ShareButton.h"
#include "host/Host.h"
#include "host/Labels.h"
#include "tessel/Audio.h"
#include "tessel/BaseCtrl.h"
#include "tessel/control/MusicManager.h"

namespace club::grounds {
namespace {

using namespace CourtBuildType;

const std::string sounds = "Assets/MorvaneRes/Game/Audio/UI/Court/";
constexpr double musicVolume = 0.5, workVolume = 0.2;
constexpr const char* workPlayer = "ActionConstruct";

std::string randomSound(const char* name) {
  return sounds + name + std::to_string(host().random.integer(1, 2)) + ".mp3";
}

struct GroundsView : LifecycleView {
  Ui<Traffic> traffic{this, "traffic"};
  Ui<BuildingButton> stadium{this, "Stadium", StadiumBuild, Stadium(StadiumBuild)},
      scouting{this, "Scouting", ScoutBuild, Building(ScoutBuild)},
      technologyHall{this, "TechnologyHall", TechnologyHallBuild, TechnologyHall()},
      park{this, "Park", ParkingBuild, Building(ParkingBuild)};
  Ui<Node> communicationView{this, "communicationView"};
  Ui<Node> clouds{this, "clouds"};
  Ui<ShareButton> btnShare{this, "btnShare"};
  Ui<BackButton> btnBack{this, "btnBack"};
  Ui<TerminalLabel> oneAtATime{this, "You can upgrade one building at a time."};

  GroundsView() {
    btnShare->shareCall = Share("Court");
    communicationView->show(!natevt().trig(native::IsCommunicationViewHidden).isTruthy());
  }
  void drawSites() {
    for (BuildingButton* site : {&*stadium, &*scouting, &*technologyHall, &*park}) site->draw();
  }
};

struct GroundsCtrl : CtrlOf<GroundsView> {
  TaskHandle workNoise;

  GroundsCtrl() { opensIfRequestFails = true; }
  Task<> requestData() override { co_await buildInfo(); }

  bool onBack() override {
    change(Home);
    return true;
  }

  void refresh() override {
    view->drawSites();
    view->btnShare->show(stored::IsSharingEnabled.get().isTruthy());
    view->clouds->show(getLoadType() != LoadType::Pop);
  }

  void onEnterScene() override {
    startMusic();
    updateWorkNoise();
    whileShown.run(watchConstruction());
    whileShown.on(CourtBuildModel::Changed, [this] {
      view->drawSites();
      updateWorkNoise();
    });
  }
  void onExitScene() override {
    audio().getPlayer(workPlayer)->stop();
    MusicManager::stop();  // also ends the sounds of the city
    MusicManager::play();
  }

  void startMusic() {
    const auto player = audio().getPlayer();
    player->playAudio(randomSound("Court_City"), musicVolume);
    player->loop = true;
  }

  void updateWorkNoise() {
    const bool isBuilding = CourtBuildModel().isConstructing();
    if (isBuilding && !workNoise.isRunning()) workNoise = whileShown.run(playWorkNoise());
    if (!isBuilding) audio().getPlayer(workPlayer)->stop();
  }
  Task<> playWorkNoise() {
    while (CourtBuildModel().isConstructing())
      co_await audio().getPlayer(workPlayer)->playToEnd(randomSound("Construct"), workVolume);
  }
};
SCREEN(Grounds, GroundsCtrl, "Assets/MorvaneRes/Game/Models/PitchBuild/QJ/Scene/QJ_Base.tessel");

LABELS({"Park", "car park"}, {"Scouting", "scout agency"}, {"CourtMainCtrl", "grounds"});

ROLES({"Stadium", mainActionRole});

}  // namespace
}  // namespace club::grounds
