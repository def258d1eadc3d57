// Lets the player select a logo for a guild.
#include <algorithm>

#include "core/Tables.h"
#include "features/guild/Pages.h"
#include "game/AssetFinder.h"
#include "host/Labels.h"
#include "tessel/BaseCtrl.h"
#include "tessel/control/PickList.h"
#include "tessel/dialog/DialogView.h"

namespace club::guild {
namespace {

struct Logo {
  int id = 0;
  Value row;
};

std::vector<Logo> allLogos() {
  std::vector<Logo> all;
  for (const auto& [id, row] : tables()["GuildLogo"].entries()) all.push_back({id.toint(), row});
  std::ranges::stable_sort(all, {}, [](const Logo& logo) { return logo.row["order"].num(); });
  return all;
}

struct LogoItem : View {
  Ui<VmButton> btnClick{this, "btnClick"};
  Ui<Image> logo{btnClick, "logo"};
  Ui<Node> selected{this, "selected"};

  void initView(const Logo& choice) { logo->sprite = getGuildIcon(choice.row["picIndex"].text()); }
  void mark(bool isSelected) { selected->show(isSelected); }
};

struct LogoChoiceView : DialogView {
  Ui<PickList<LogoItem, Logo>> logos{this, "logos",
                                     ListLayout{.view = {600, 300}, .cell = {110, 110}, .space = {10, 10}}};
  Ui<BackButton> btnCancel{this, "btnCancel"};
  Ui<VmButton> btnConfirm{this, "btnConfirm"};
};

struct LogoChoiceCtrl : CtrlOf<LogoChoiceView> {
  void init() override {
    view->btnConfirm->onClick([this] { close(view->logos->selectedItem().id); });
  }
  void refresh() override {
    const std::vector<Logo> all = allLogos();
    const auto current = std::ranges::find(all, LogoChoice.read(args), &Logo::id);
    view->logos->refresh(all);
    if (current != all.end()) view->logos->select(static_cast<size_t>(current - all.begin()));
  }
};
SCREEN(LogoChoice, LogoChoiceCtrl, "Assets/MorvaneRes/Game/UI/Scene/Guild/Prefab/GuildLogoChoice.prefab");

LABELS({"GuildLogoChoice", "select a logo"}, {"logos/logo", "#"}, {"btnLogo/logo", "(#)"});

}  // namespace
}  // namespace club::guild
