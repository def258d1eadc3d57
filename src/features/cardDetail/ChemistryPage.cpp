// A card's chemistry page, which shows the partner cards that can improve it
#include "core/Lang.h"
#include "features/cardDetail/Look.h"
#include "features/cardDetail/Partners.h"
#include "features/cardDetail/Parts.h"
#include "game/Screens.h"
#include "host/Labels.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Popups.h"
#include "tessel/control/ListView.h"
#include "tessel/dialog/DialogView.h"

namespace club::cardDetail {
namespace {

constexpr size_t visibleGroupCount = 3;

struct ChemistryPageView : View {
  Ui<SkinImage> bottom{this, "bottomChemical", "Border1"};
  Ui<VmButton> btnQuestion{this, "btnQuestion"};
  Ui<ListView<GroupRow>> groups{this, "chemicalView", ListLayout{.view = {560, 540}, .cell = {560, 180}}};
};

struct HelpView : DialogView {
  Ui<Text> title{this, "title"}, content{this, "content"};
  Ui<BackButton> btnClose{this, "btnClose"};

  HelpView() {
    title->set(trans("card_swap_title1"));
    content->set(trans("chemistry_help"));
  }
};
REGISTER_VIEW(HelpView, "", "Assets/MorvaneRes/Game/UI/Scene/CardDetail/ChemicalQuestionBoard.prefab");

struct ChemistryPageCtrl : CtrlOf<ChemistryPageView> {
  void init() override {
    view->btnQuestion->onClick([] { dialogs().showDialog<HelpView>(); });
    view->groups->fill = [this](GroupRow& row, const Value& group) {
      const ChemistryGroup chemistry = evaluateChemistryGroup(card_, group);
      row.clickPartner = [this, chemistry](const ChemistryGroup::Partner& partner) {
        run(explain(chemistry, partner));
      };
      row.initView(group, chemistry);
    };
  }
  void refresh() override {
    const auto [id, squad] = ChemistryPage.read(args);
    card_ = findCard(id, squad);
    if (!card_.exists()) return;
    const Value groups = getChemistryGroups(card_);
    view->groups->refresh(groups);
    view->groups->canScroll = groups.size() > visibleGroupCount;
  }

 private:
  CardModel card_;

  Task<> explain(ChemistryGroup group, ChemistryGroup::Partner partner) {
    const std::string title = "card_swap_title1", cardName = card_.getName(),
                      partnerName = CardModel::fromCatalogue(partner.cid).getName();
    if (!card_.isOperable()) {
      showToast("card_swap_content4");
    } else if (!partner.isOwned) {
      showAlertPop(title, trans("card_swap_content2", cardName, group.bonus, cardName, partnerName));
    } else if (co_await askToConfirm(
                   title, group.isActive ? trans("card_swap_content1", cardName, partnerName)
                                         : trans("card_swap_content3", cardName, cardName, partnerName))) {
      go(CardDetail, Value::list({partner.strength.pcid}));
    }
  }
};
SCREEN(ChemistryPage, ChemistryPageCtrl, "Assets/MorvaneRes/Game/UI/Scene/CardDetail/ChemicalPage.prefab");

LABELS({"btnQuestion", "help"}, {"ChemicalQuestionBoard", "chemistry"},
       {"ChemicalQuestionBoard/title", hiddenLabel}, {"chemicalView", "bonuses once you own all partners"});

}  // namespace
}  // namespace club::cardDetail
