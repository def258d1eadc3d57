#include "features/settings/SpecialTeam.h"

#include "core/Lang.h"
#include "game/account/PlayerInfoModel.h"
#include "game/bars/InfoBar.h"
#include "host/Labels.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Request.h"

namespace club::settings {
namespace {

constexpr Endpoint useSpecificTeam{"player/useSpecificTeam", "ID", "use"};

constexpr struct {
  const char *kit, *picture, *description;
} kits[] = {
    {"Tavelor", "Assets/MorvaneRes/Game/UI/Scene/Store/Images/TavelorSet.png", "store_special_tip_1"},
    {"Brennor", "Assets/MorvaneRes/Game/UI/Scene/Store/Images/BrennorSet.png", "store_special_tip"},
};

struct SpecialTeamView : View {
  Ui<InfoBar> infoBar{this, "infoBar"};
  Ui<Text> title{this, "title"}, specialSuitTxt{this, "specialSuitTxt"};
  Ui<Image> suitImg{this, "suitImg"};
  Ui<Node> sel{this, "sel"}, unsel{this, "unsel"};
  Ui<VmButton> setBtn{this, "setBtn"}, cancelBtn{this, "cancelBtn"};
  Ui<Text> setBtnTxt{setBtn, "setBtnTxt"}, cancelBtnTxt{cancelBtn, "cancelBtnTxt"};
};

struct SpecialTeamCtrl : CtrlOf<SpecialTeamView> {
  Value clubSets;  // {useSpecific, specificTeam}
  std::string kit;

  void init() override {
    view->title->set(trans("set_spcialTeam"));
    view->setBtnTxt->set(trans("set_spcialTeam_btn"));
    view->cancelBtnTxt->set(trans("set_cancelSpcialTeam_btn"));
    view->setBtn->onClick([this] { run(putOn()); });
    view->cancelBtn->onClick([this] { run(takeOff()); });
  }

  void refresh() override {
    const auto [settings, shownKit] = SpecialTeam.read(args);
    clubSets = settings["logoShirt"];
    kit = shownKit;
    for (const auto& [name, picture, description] : kits) {
      if (kit != name) continue;
      view->suitImg->spriteOverride = picture;
      view->specialSuitTxt->set(trans(description));
    }
    const bool isWorn = clubSets["useSpecific"] == kit;
    view->sel->show(isWorn);
    view->cancelBtn->show(isWorn);
    view->unsel->show(!isWorn);
    view->setBtn->show(!isWorn);
  }

  Task<> putOn() {
    if (!(co_await useSpecificTeam(kit, true)).success) co_return;
    clubSets.set("useSpecific", kit);
    PlayerInfoModel().setSpecialKit(kit);
    close();
  }

  Task<> takeOff() {
    const Reply reply = co_await useSpecificTeam(kit, false);
    if (!reply.success) co_return;
    for (const char* field : {"useSpecific", "specificTeam"}) clubSets.set(field, reply.val[field]);
    const PlayerInfoModel me;
    me.setTeamLogo(reply.val["logo"]);
    me.setSpecialKit({});
    close();
  }
};

SCREEN(SpecialTeam, SpecialTeamCtrl, "Assets/MorvaneRes/Game/UI/Scene/Settings/SpecialTeam.prefab");

LABELS({"SpecialTeamCtrl", "special club set"});

ROLES({"SpecialTeam/cancelBtn", ""});  // it takes the set off, and doesn't close the screen

ICON_LABELS({"SpecialTeam/sel", "(worn)"}, {"SpecialTeam/unsel", "(not worn)"});

}  // namespace
}  // namespace club::settings
