// The settings, such as the club's name, crest and kits
#include <cmath>

#include "core/Lang.h"
#include "features/settings/SpecialTeam.h"
#include "game/Screens.h"
#include "game/account/PlayerInfoModel.h"
#include "game/club/ClubName.h"
#include "game/club/CrestView.h"
#include "game/club/Kit.h"
#include "game/looks/QualitySetting.h"
#include "game/pay/Purchase.h"
#include "game/team/Shirt.h"
#include "host/Controls.h"
#include "host/Labels.h"
#include "tessel/Audio.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Popups.h"
#include "tessel/Request.h"
#include "tessel/Sounds.h"
#include "tessel/StoreKeys.h"
#include "tessel/dialog/DialogView.h"

namespace club::stored {
inline constexpr StoreKey IsOpenRealTimeVideo{"keyIsOpenRealTimeVideo", Persistence::Preference};
}  // namespace club::stored

namespace club::settings {
namespace {

constexpr Endpoint changeTeamName{"player/changeName", "name"};
constexpr Endpoint setting{"player/setting"};

constexpr Dialog<void(Value settings)> SettingsDialog{"ui/controllers/settings/SettingsDialogCtrl"};

struct SoundPanel : View {
  struct SoundKeys {
    StoreKey isOn, volume;
    const char* audioKind;  // `Audio::music`, or "" for sound effects
  };
  explicit SoundPanel(const SoundKeys& keys);

  Ui<VmButton> btnSwitch{this, "btnSwitch"};
  Ui<Node> openImage{this, "openImage"}, closeImage{this, "closeImage"};
  Ui<Slider> slider{this, "slider"};
  Ui<Text> progressText{this, "progressText"};

  void save() const;

 private:
  SoundKeys keys_;
  bool isOn_;
  void showState();
};

SoundPanel::SoundPanel(const SoundKeys& keys) : keys_(keys), isOn_(valueOrOne(keys.isOn.get()) == 1) {
  slider->set(valueOrOne(keys.volume.get()));
  slider->onChange = [this](double) { showState(); };
  slider->onRelease = [] { UISoundManager::play("Match/tacticsSlider", 1); };
  btnSwitch->onClick([this] {
    isOn_ = !isOn_;
    showState();
  });
  showState();
}

void SoundPanel::showState() {
  openImage->show(isOn_);
  closeImage->show(!isOn_);
  slider->enabled = isOn_;
  progressText->set(std::to_string(static_cast<int>(std::floor(slider->value() * 100))) + "%");
}

void SoundPanel::save() const {
  keys_.isOn.set(isOn_ ? 1 : 0);
  keys_.volume.set(slider->value());
  audio().setAudioOnOff(keys_.audioKind, isOn_);
}

struct SettingsView : DialogView {
  Ui<BackButton> btnClose{this, "btnClose"};

  Ui<Node> club{this, "club"};
  Ui<InputField> teamName{club, "teamName", InputField::Plain, maxClubNameLength};
  Ui<CrestView> teamLogo{club, "teamLogo"};
  Ui<Image> teamHomeShirt{club, "teamHomeShirt"}, teamAwayShirt{club, "teamAwayShirt"};
  Ui<VmButton> btnSetTeamName{club, "btnSetTeamName"}, btnSetTeamLogo{club, "btnSetTeamLogo"},
      btnSetTeamHomeShirt{club, "btnSetTeamHomeShirt"}, btnSetTeamAwayShirt{club, "btnSetTeamAwayShirt"};

  Ui<SoundPanel> music{this, "music",
                       SoundPanel::SoundKeys{stored::IsMusicOn, stored::MusicVolume, Audio::music}};
  Ui<SoundPanel> soundEffect{this, "soundEffect",
                             SoundPanel::SoundKeys{stored::AreSoundEffectsOn, stored::SoundEffectVolume, ""}};
  Ui<VmButton> btnVoicePacks{this, "btnVoicePacks"};
  Ui<Slider> qualitySlider{this, "qualitySlider", Range{0, 2, 1}};
  Ui<Toggle> shareToggle{this, "shareToggle"};  // real-time video
  Ui<Text> isOpenTxt{this, "isOpenTxt"};
  Ui<VmButton> btnSoundSave{this, "btnSoundSave"};

  Ui<Node> scrollRect{this, "scrollRect"};
  Ui<VmButton> leftPageBtn{this, "leftPageBtn"}, rightPageBtn{this, "rightPageBtn"};
  Ui<VmButton> specialBtn{scrollRect, "specialBtn"}, tavelorBtn{scrollRect, "tavelorBtn"};

  SettingsView();
  void showClub();
  void showKits(const Value& ownedKits);
  void turnTo(int page);
  void showVideo(bool isOn) { isOpenTxt->set(trans(isOn ? "settings_hasopen" : "settings_nopen")); }
  void save() const;
};

SettingsView::SettingsView() {
  qualitySlider->set(static_cast<int>(getQualityLevel()));
  shareToggle->set(stored::IsOpenRealTimeVideo.get().isTruthy());
  showVideo(shareToggle->isOn());
  shareToggle->onChange = [this](bool isOn) { showVideo(isOn); };
  leftPageBtn->onClick([this] { turnTo(0); });
  rightPageBtn->onClick([this] { turnTo(1); });
  btnVoicePacks->onClick([] { go(VoicePacks); });
  btnSoundSave->onClick([this] { save(); });
  turnTo(0);
}

void SettingsView::showClub() {
  const PlayerInfoModel me;
  teamLogo->initView(me.getTeamLogo());
  const auto dress = [&](Image& shirt, const char* kind, bool isAway) {
    if (me.wearsSpecialKit())
      team::showSpecialKit(shirt, me.getSpecialKit(), isAway);
    else
      team::dress(shirt, me.getTeamUniform(kind));
  };
  dress(*teamHomeShirt, UniformType::Home, false);
  dress(*teamAwayShirt, UniformType::Away, true);
}

void SettingsView::showKits(const Value& ownedKits) {
  specialBtn->show(ownedKits.has("Brennor"));
  tavelorBtn->show(ownedKits.has("Tavelor"));
  if (ownedKits.size() > 0) return;
  leftPageBtn->hide();
  rightPageBtn->hide();
}

void SettingsView::turnTo(int page) {
  constexpr double pageWidth = 353.4;
  scrollRect->position.x = -pageWidth * page;
  leftPageBtn->show(page == 1);
  rightPageBtn->show(page == 0);
}

void SettingsView::save() const {
  UISoundManager::play("Player/encourageSound", 1);
  music->save();
  soundEffect->save();
  switchQuality(static_cast<PerformanceLevel>(qualitySlider->value()));
  stored::IsOpenRealTimeVideo.set(shareToggle->isOn());
  showToast("settings_modifySuccess");
}

struct SettingsCtrl : CtrlOf<SettingsView> {
  Value settings;  // {logoShirt: {useSpecific, specificTeam}}

  void init() override {
    settings = SettingsDialog.read(args);
    view->teamName->set(PlayerInfoModel().getName());
    view->btnSetTeamName->onClick([this] { run(rename()); });
    view->btnSetTeamLogo->onClick([this] { edit([] { go(CrestEditor); }); });
    view->btnSetTeamHomeShirt->onClick([this] { edit([] { go(KitEditor, true); }); });
    view->btnSetTeamAwayShirt->onClick([this] { edit([] { go(KitEditor, false); }); });
    view->specialBtn->onClick([this] { go(SpecialTeam, settings, "Brennor"); });
    view->tavelorBtn->onClick([this] { go(SpecialTeam, settings, "Tavelor"); });
  }
  void refresh() override {
    view->showClub();
    view->showKits(settings["logoShirt"]["specificTeam"]);
  }
  void onEnterScene() override {
    whileShown.on(PlayerInfo, [this] { view->showClub(); });
  }

  void edit(void (*openEditor)()) {
    if (PlayerInfoModel().wearsSpecialKit())
      showAlertPop("tips", "set_spcialSuit_notice");
    else
      openEditor();
  }

  // Requests the price again, because only the first change of name is free.
  Task<> rename() {
    const std::string name = sanitizedClubName(view->teamName->text());
    const PlayerInfoModel me;
    if (name.empty() || name == me.getName()) {
      showToast(name.empty() ? "team_name_empty_warning" : "settings_noChange");
      co_return;
    }
    const Reply reply = co_await setting();
    if (!reply.success) co_return;
    const double price = reply.val["changeName"].num();
    const std::string question =
        price == 0 ? trans("settings_changeNameFirst") : trans("settings_changeNameNoFirst", price);
    if (!co_await askToConfirm("tips", question)) co_return;
    if ((co_await buy(changeTeamName(name))).success) me.setName(name);
  }
};
SCREEN(SettingsDialog, SettingsCtrl, "Assets/MorvaneRes/Game/UI/Scene/Settings/Settings.prefab");

Task<> openSettings() {
  const Reply settings = co_await setting();
  if (settings.success) go(SettingsDialog, settings.val);
}
ROUTE(Settings, openSettings);

// The hidden settings have no effect in a terminal.
LABELS({"btnSetTeamAwayShirt", "change the away kit"}, {"btnSetTeamHomeShirt", "change the home kit"},
       {"btnSetTeamLogo", "change the crest"}, {"btnSetTeamName", "change the name"},
       {"specialBtn", "special Brennor set"}, {"tavelorBtn", "special Tavelor set"},
       {"Settings/btnSoundSave", hiddenLabel}, {"Settings/btnVoicePacks", hiddenLabel},
       {"Settings/isOpenTxt", hiddenLabel}, {"Settings/leftPageBtn", hiddenLabel},
       {"Settings/music", hiddenLabel}, {"Settings/qualitySlider", hiddenLabel},
       {"Settings/rightPageBtn", hiddenLabel}, {"Settings/shareToggle", hiddenLabel},
       {"Settings/soundEffect", hiddenLabel});

}  // namespace
}  // namespace club::settings
