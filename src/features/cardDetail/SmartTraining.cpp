// Smart training: several sessions at once, for attributes that the player selects
#include <algorithm>
#include <array>
#include <cmath>

#include "core/Lang.h"
#include "features/cardDetail/Parts.h"
#include "game/account/Stock.h"
#include "game/card/Abilities.h"
#include "game/card/CardStrength.h"
#include "host/Labels.h"
#include "libs/Text.h"
#include "rules/TableConstants.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Popups.h"
#include "tessel/Request.h"
#include "tessel/control/addPart.h"
#include "tessel/dialog/DialogView.h"

namespace club::cardDetail {
namespace {

constexpr Endpoint cardTrainIntellect{"card/smartAdvance", "pcid", "num", "select"};

using CommonConstants::TrainItemId;

constexpr double firstPause = 0.5, pauseStep = 0.08, minPause = 0.05;

// ---- Result ----

std::string comparisonText(double before, double after) {
  const double change = after - before;
  const std::string beforeText = Value(before).text();
  if (change == 0) return beforeText;
  return beforeText + (change > 0 ? "<color=#9CDC14>(+" : "<color=red>(-") + Value(std::abs(change)).text() +
         ")</color>";
}

struct ResultRow : View {
  Ui<Text> name{this, "name"}, value{this, "value"};
};

struct ResultView : DialogView {
  Ui<Text> trainNum{this, "trainNum"}, saveNum{this, "saveNum"}, potentNum{this, "potentNum"},
      powerNum{this, "powerNum"};
  Parts<ResultRow> rows = addParts<ResultRow>(*this, "s", attributeCount);
  Ui<BackButton> btnConfirm{this, "btnConfirm"};

  void initView(const CardModel& before, const CardModel& after, int sessionCount, int savedCount) {
    trainNum->set(trans("train_count", sessionCount));
    saveNum->set(trans("save_count", savedCount));
    potentNum->set(comparisonText(potentialLeft(before), potentialLeft(after)));
    const Attributes attributes = attributesInPentagonOrder(after);
    for (size_t i = 0; i < rows.size(); ++i) {
      rows[i]->name->set(trans(std::string(attributes[i])) + ":");
      rows[i]->value->set(comparisonText(before.getAdvancePotential(attributes[i]),
                                         after.getAdvancePotential(attributes[i])));
    }
    powerNum->set(trans("power_change", comparisonText(getPower(before), getPower(after))));
  }
};
REGISTER_VIEW(ResultView, "",
              "Assets/MorvaneRes/Game/UI/Scene/CardDetail/Prefabs/TrainIntellectBoard.prefab");

// ---- Selection ----

struct AttributeMark : VmButton {
  Ui<Node> selectBg{this, "selectBg"}, selectSign{this, "selectSign"};
  Ui<Text> attrText{this, "attrText"};
  void mark(bool isChosen) {
    selectBg->show(isChosen);
    selectSign->show(isChosen);
  }
};

struct SmartTrainingView : DialogView {
  Ui<Text> potentNum{this, "potentNum"}, vitamin{this, "vitamin"}, hint{this, "attrText"},
      useNum{this, "useNum"};
  Parts<AttributeMark> marks = addParts<AttributeMark>(*this, "attribute", attributeCount);
  Ui<VmButton> btnSub{this, "btnSub"}, btnPlus{this, "btnPlus"}, btnTrain{this, "btnTrain"};
  Ui<BackButton> btnClose{this, "btnClose"};
};

struct SmartTrainingCtrl : CtrlOf<SmartTrainingView> {
  void init() override {
    for (size_t i = 0; i < view->marks.size(); ++i) view->marks[i]->onClick([this, i] { toggle(i); });
    stepBy(*view->btnSub, -1);
    stepBy(*view->btnPlus, 1);
    view->btnTrain->onClick([this] { run(train()); });
  }
  void refresh() override {
    card_ = CardModel::owned(SmartTraining.read(args));
    if (!card_.exists()) return;
    isMarked_ = {};
    view->potentNum->set(potentialLeft(card_));
    view->vitamin->setCount(ownedCount());
    const Attributes attributes = attributesInPentagonOrder(card_);
    for (size_t i = 0; i < view->marks.size(); ++i) {
      const std::string name(attributes[i]);
      view->marks[i]->attrText->set(trans(name) + ": " + Value(card_.getAdvancePotential(name)).text());
      view->marks[i]->mark(false);
    }
    showHint();
    setCount(1);
  }

 private:
  CardModel card_;
  std::array<bool, attributeCount> isMarked_{};
  int count_ = 1;

  static int ownedCount() { return static_cast<int>(ItemsMapModel.getNum(TrainItemId)); }

  // ---- Attributes ----

  void toggle(size_t attribute) {
    isMarked_[attribute] = !isMarked_[attribute];
    view->marks[attribute]->mark(isMarked_[attribute]);
    showHint();
  }
  std::vector<std::string> chosenAttributes() const {
    std::vector<std::string> names;
    for (size_t i = 0; i < isMarked_.size(); ++i)
      if (isMarked_[i]) names.emplace_back(attributesInPentagonOrder(card_)[i]);
    return names;
  }
  void showHint() {
    std::vector<std::string> names = chosenAttributes();
    for (std::string& name : names) name = trans(name);
    const std::string all = "<color=#9CDC14>" + join(names, "、") + "</color>";
    view->hint->set(names.empty() ? trans("train_intellect_introduce1")
                                  : trans("train_intellect_introduce2", all));
  }

  // ---- Number of sessions ----

  void setCount(int count) {
    count_ = std::clamp(count, 1, std::max(1, ownedCount()));
    view->useNum->set(count_);
    view->btnSub->acceptTouches(count_ > 1);
    view->btnPlus->acceptTouches(count_ < ownedCount());
  }
  void stepBy(VmButton& button, int step) {
    const auto addStep = [this, step] { setCount(count_ + step); };
    button.onClick(addStep);
    button.onHold(
        {.pause = [](int steps) { return std::max(firstPause - pauseStep * (steps - 1), minPause); },
         .durationCallback = [addStep](int) { addStep(); }});
  }

  Task<> train() {
    const Value attributes = Value::list();
    for (const std::string& name : chosenAttributes()) attributes.push(name);
    if (ownedCount() < count_) {
      showToast("no_train_item");
    } else if (attributes.size() == 0) {
      showToast("train_intellect_tip");
    } else {
      const int oldCount = ownedCount();
      const CardModel before =
          CardModel::owned(card_.record.clone());  // the reply changes the record in place
      const Reply reply = co_await cardTrainIntellect(card_.getPcid(), count_, attributes);
      if (!reply.success) co_return;
      close();
      // The training ends early if the potential is used up.
      const int sessionCount = reply.val.has("cost") ? oldCount - ownedCount() : count_;
      dialogs().showDialog<ResultView>()->initView(before, card_, sessionCount, reply.val["couter"].toint());
    }
  }
};
SCREEN(SmartTraining, SmartTrainingCtrl,
       "Assets/MorvaneRes/Game/UI/Scene/CardDetail/Prefabs/TrainIntellect.prefab");

LABELS({"TrainIntellect", "smart training"}, {"btnSub", "decrease"}, {"btnPlus", "increase"},
       {"useNum", "vitamins to use"}, {"TrainIntellect/vitamin", "vitamins"},
       {"TrainIntellect/attribute", ""}, {"TrainIntellectBoard", "training complete"},
       {"TrainIntellectBoard/potentNum", "potential left"});

ROLES({"TrainIntellect/btnTrain", irreversibleRole});

ICON_LABELS({"selectSign", "(chosen)"}, {"selectBg", ""});

}  // namespace
}  // namespace club::cardDetail
