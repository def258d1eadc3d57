// Filters the cards in the line-up editor by position.
#include <algorithm>

#include "core/Tables.h"
#include "game/team/LineUps.h"
#include "game/team/positionName.h"
#include "host/Controls.h"
#include "host/Labels.h"
#include "tessel/BaseCtrl.h"
#include "tessel/control/addPart.h"
#include "tessel/dialog/DialogView.h"

namespace club::lineup {
using namespace team;

namespace {

struct PositionChoiceView : DialogView {
  std::vector<std::shared_ptr<Toggle>> positions;
  Ui<BackButton> btnClose{this, "btnClose"};
  Ui<VmButton> btnConfirm{this, "btnConfirm"};

  PositionChoiceView() {
    for (const auto& [code, position] : tables()["Letter2NumPos"].entries()) {
      positions.push_back(addPart<Toggle>(*this, code.text()));
      addPart<Text>(*positions.back(), "label")->set(positionName(code));
    }
  }
};

struct PositionChoiceCtrl : CtrlOf<PositionChoiceView> {
  void init() override {
    view->btnConfirm->onClick([this] {
      const Value codes = Value::list();
      for (const auto& position : view->positions)
        if (position->isOn()) codes.push(position->objectName);
      close(codes);
    });
  }

  void refresh() override {
    for (const auto& position : view->positions)
      position->set(std::ranges::count(PositionChoice.read(args).elements(), Value(position->objectName)) >
                    0);
  }
};

SCREEN(PositionChoice, PositionChoiceCtrl,
       "Assets/MorvaneRes/Game/UI/Scene/Formation/FormationWaitPlayerFilter.prefab");

LABELS({"FormationWaitPlayerFilter", "filter"});

}  // namespace
}  // namespace club::lineup
