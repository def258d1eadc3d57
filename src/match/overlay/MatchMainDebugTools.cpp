// Lets developers change the weather, lights and kits during a match.
#include <cmath>
#include <functional>

#include "core/Config.h"
#include "core/Tables.h"
#include "game/club/Kit.h"
#include "game/match/KitChoice.h"
#include "host/Controls.h"
#include "libs/Debug.h"
#include "match/overlay/MatchPanel.h"

namespace club::match {
namespace {

using playback::GameSpeed;

constexpr const char* weathers[] = {"SummerSunny", "SummerNight", "WinterSunny",
                                    "WinterNight", "Rain",        "Snow"};
constexpr const char* crestKitMask = "Mask_02";

struct Tuner {
  Ui<Slider> slider;
  Ui<Text> value;

  Tuner(const Ui<Node>& panel, const std::string& name, double max)
      : slider(panel, name.c_str(), Range{0, max}), value(panel, (name + "Value").c_str()) {}
  void show(double newValue) {
    slider->set(newValue);
    write(newValue);
  }
  void write(double newValue) { value->set(std::floor(newValue * 1000) / 1000); }
};

struct ColorPicker : View {
  ColorPicker() { hide(); }
  Ui<Text> title{this, "Title"};
  Ui<Slider> red{this, "red"}, green{this, "green"}, blue{this, "blue"};

  void initColor(const std::string& name, Color now, const std::function<void(Color)>& onPick) {
    title->set(name);
    const auto pick = [this, onPick](double) { onPick({red->value(), green->value(), blue->value()}); };
    for (const auto& [slider, component] : {std::pair(&*red, now.r), {&*green, now.g}, {&*blue, now.b}}) {
      slider->set(component);
      slider->onChange = pick;
    }
    show();
  }
};

struct QualityToggles : View {
  Ui<Toggle> high{this, "High"}, middle{this, "Middle"}, low{this, "Low"};

  void onChoice(const std::function<void(PerformanceLevel)>& choose) {
    for (const auto& [toggle, level] : {std::pair(&*high, PerformanceLevel::High),
                                        {&*middle, PerformanceLevel::Medium},
                                        {&*low, PerformanceLevel::Low}})
      toggle->onChange = [choose, level](bool on) {
        if (on) choose(level);
      };
  }
};

struct MatchMainDebugTools final : MatchPanel {
  Ui<VmButton> btnTools{this, "btnTools"};
  Ui<Node> buttonsPanel{this, "buttonsPanel"};

  Ui<VmButton> btnSwitchWeather{buttonsPanel, "btnSwitchWeather"};
  Ui<Text> showWeatherText{buttonsPanel, "showWeatherText"};
  Ui<VmButton> btnFog{buttonsPanel, "btnFog"}, btnPause{buttonsPanel, "btnPause"};

  Ui<VmButton> btnLight{buttonsPanel, "btnLight"};
  Ui<Node> lightPanel{buttonsPanel, "lightPanel"};
  Ui<VmButton> btnLightColor{lightPanel, "btnLightColor"}, btnAmbient{lightPanel, "btnAmbient"};
  Ui<Image> lightColorImage{lightPanel, "lightColorImage"}, ambientImage{lightPanel, "ambientImage"};
  Ui<ColorPicker> colorPick{lightPanel, "colorPick"};
  Tuner light{lightPanel, "lightSlider", 2}, tune{lightPanel, "tuneSlider", 1},
      shadow{lightPanel, "shadowSlider", 1};

  Ui<VmButton> btnBloom{buttonsPanel, "btnBloom"};
  Ui<Node> bloomPanel{buttonsPanel, "bloomPanel"};
  Ui<VmButton> btnBloomSwitch{bloomPanel, "btnBloomSwitch"};
  Ui<Text> bloomText{bloomPanel, "bloomText"};
  Tuner bloomThreshold{bloomPanel, "bloomThreshholdSlider", 2},
      bloomIntensity{bloomPanel, "bloomIntensitySlider", 3},
      bloomBlurSize{bloomPanel, "bloomBlurSizeSlider", 6};
  Ui<VmButton> btnFxPro{buttonsPanel, "btnFxPro"};
  Ui<Text> fxProText{buttonsPanel, "fxProText"};

  Ui<VmButton> btnChangeCloth{buttonsPanel, "btnChangeCloth"};
  Ui<Text> textCloth{buttonsPanel, "textCloth"};
  Ui<VmButton> btnSwitchBodyMesh{buttonsPanel, "btnSwitchBodyMesh"};
  Ui<Text> bodyMeshText{buttonsPanel, "bodyMeshText"};

  Ui<VmButton> btnQuality{buttonsPanel, "btnQuality"};
  Ui<Node> qualityPanel{buttonsPanel, "qualityPanel"};
  Ui<QualityToggles> both{qualityPanel, "switch"}, players{qualityPanel, "switchPlayer"},
      shadows{qualityPanel, "switchShadow"};

  using MatchPanel::MatchPanel;

  void onStart() override {
    show(config().showsMatchDebugPanel);
    if (!config().showsMatchDebugPanel) return;
    events_.onNativeEvent(native::ActionLayerUtilsBridge_TestDeadBallTimeScene, [this](const Args& scene) {
      match.deadBallScenes.previewScene(scene[0].text(), scene[1].toint(),
                                        {scene[2].num(), 0, scene[3].num()});
    });
  }
  void onDisable() override { pause_.end(); }

  void start() override {
    connectPanel(*btnTools, *buttonsPanel);
    btnSwitchWeather->onClick([this] { nextWeather(); });
    btnFog->onClick([this] { match.stadium->fog->enabled = !match.stadium->fog->enabled; });
    btnPause->onClick(
        [this] { pause_ = pause_ ? GameSpeed::Slowdown() : playback::gameSpeed().slowDownTo(0); });
    btnChangeCloth->onClick([this] { nextKit(); });
    btnSwitchBodyMesh->onClick([this] {
      isBodyDetailed_ = !isBodyDetailed_;
      bodyMeshText->set(isBodyDetailed_ ? "Mesh High" : "Mesh Low");
      match.players->changeBodyMesh(isBodyDetailed_);
    });
    prepareLights();
    prepareEffects();
    prepareQuality();
  }

 private:
  size_t weather_ = std::size(weathers) - 1, kit_ = 0;
  bool isBodyDetailed_ = false, isBloomOn_ = false, isDepthOfFieldOn_ = false;
  GameSpeed::Slowdown pause_;
  std::vector<std::pair<std::string, Value>> kits_;
  Scope events_{this};

  void connectPanel(VmButton& button, Node& panel, const std::function<void()>& refresh = [] {}) {
    panel.hide();
    button.onClick([&panel, refresh] {
      panel.show(!panel.isShown());
      if (panel.isShown()) refresh();
    });
  }

  void nextWeather() {
    weather_ = (weather_ + 1) % std::size(weathers);
    const Weather& weather = findWeather(weathers[weather_]);
    showWeatherText->set(weather.name);
    match.stadium->setWeather(weather);
    match.screenEffects->resetBloom(weather);
    isBloomOn_ = true;
  }

  // ---- Lights ----

  void prepareLights() {
    StadiumManager& stadium = *match.stadium;
    light.show(stadium.mainLight->intensity);
    light.slider->onChange = [this, &stadium](double now) {
      light.write(now);
      stadium.mainLight->intensity = now;
    };
    tune.slider->onChange = [this](double now) { tune.write(now); };  // has no effect on the lights
    shadow.slider->onChange = [this, &stadium](double now) {
      shadow.write(now);
      stadium.shadows->intensity = now;
    };
    connectPanel(*btnLight, *lightPanel, [this, &stadium] {
      lightColorImage->color = stadium.mainLight->color;
      ambientImage->color = stadium.ambientLight->color;
    });
    btnLightColor->onClick([this, &stadium] { pick("LightColor", *stadium.mainLight, *lightColorImage); });
    btnAmbient->onClick([this, &stadium] { pick("AmbientLight", *stadium.ambientLight, *ambientImage); });
  }

  void pick(const char* name, Light& lamp, Image& swatch) {
    colorPick->initColor(name, lamp.color, [&lamp, &swatch](Color now) { lamp.color = swatch.color = now; });
  }

  // ---- Camera effects ----

  void prepareEffects() {
    ScreenEffectManager& effects = *match.screenEffects;
    isBloomOn_ = effects.bloom->enabled;
    Weather::Bloom& settings = effects.bloom->settings;
    const std::initializer_list<std::pair<Tuner*, double*>> tuners{{&bloomThreshold, &settings.threshold},
                                                                   {&bloomIntensity, &settings.intensity},
                                                                   {&bloomBlurSize, &settings.blurSize}};
    const auto showAll = [all = std::vector(tuners)] {
      for (const auto& [tuner, value] : all) tuner->show(*value);
    };
    showAll();
    for (const auto& [tuner, value] : tuners)
      tuner->slider->onChange = [this, tuner, value](double now) {
        if (!isBloomOn_) return;
        tuner->write(now);
        *value = now;
      };
    connectPanel(*btnBloom, *bloomPanel, showAll);

    btnBloomSwitch->onClick([this, &effects] {
      isBloomOn_ = !isBloomOn_;
      effects.bloom->enabled = isBloomOn_;
      effects.bloomForbidden = !isBloomOn_;
      bloomText->set(std::string("Bloom ") + (isBloomOn_ ? "true" : "false"));
    });
    btnFxPro->onClick([this, &effects] {  // the first click changes only the text
      isDepthOfFieldOn_ = !isDepthOfFieldOn_;
      if (!isDepthOfFieldOn_) effects.depthOfField->enabled = false;
      effects.depthOfFieldForbidden = !isDepthOfFieldOn_;
      fxProText->set(std::string("FxPro ") + (isDepthOfFieldOn_ ? "true" : "false"));
    });
  }

  // ---- Quality ----

  void prepareQuality() {
    connectPanel(*btnQuality, *qualityPanel);
    const auto forPlayers = [this](PerformanceLevel level) { match.players->switchMaterialLevel(level); };
    const auto forShadows = [this](PerformanceLevel level) { match.stadium->setShadowQuality(level); };
    players->onChoice(forPlayers);
    shadows->onChoice(forShadows);
    both->onChoice([forPlayers, forShadows](PerformanceLevel level) {
      forPlayers(level);
      forShadows(level);
    });
  }

  // ---- Kits of the opponent ----

  void nextKit() {
    if (kits_.empty())
      listKits();
    else
      kit_ = (kit_ + 1) % kits_.size();
    const auto& [id, kit] = kits_[kit_];
    textCloth->set(id + "=>" + std::to_string(kit_ + 1));
    const Value ownKit = match.info->getPlayerTeamData()["currentUseShirt"];
    match.info->getOpponentTeamData().set("currentUseShirt", kit);
    echo(hasLargeSecondColor(ownKit["mask"]), "--", hasLargeSecondColor(kit["mask"]));
    dump(ownKit, "own kit");
    dump(kit, "opponent's kit");
    echo("Is Close Shirt : ", areShirtsSimilar(ownKit, kit));
    match.players->initKit();
  }

  void listKits() {
    for (const char* table : {"InitShirt", "HomeShirt"})
      for (const auto& [id, row] : tables()[table].entries())
        kits_.emplace_back(id.text(), kitFrom(table, id));
    for (const auto& [id, row] : tables()["TeamLogoColor"].entries()) {
      kits_.emplace_back(id.text(), kitInCrestColors(id));
      kits_.back().second.set("mask", crestKitMask);
    }
  }
};

PANEL(MatchMainDebugTools, "debugTools", Layer::Page);

}  // namespace
}  // namespace club::match
