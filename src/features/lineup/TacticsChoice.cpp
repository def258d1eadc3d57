// Lets the player set the team's tactics, and instructions for wide players.
#include "features/lineup/TacticsHelp.h"
#include "game/Screens.h"
#include "game/team/Tactics.h"
#include "host/Controls.h"
#include "host/Labels.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Sounds.h"
#include "tessel/control/addPart.h"
#include "tessel/dialog/DialogView.h"

namespace club::lineup {
using namespace team;

namespace {

constexpr Range gradeRange{minTacticSetting, maxTacticSetting, 1},
    wingRange{WingTactic::None, WingTactic::Right, 1};
constexpr const char* gradeNames[][2] = {  // in the order of `gradedTactics`
    {"wings", "centre"},
    {"patient", "fast"},
    {"short", "long"},
    {"careful", "bold"},
    {"deep", "pressing"}};

struct TacticSlider : Slider {
  using Slider::Slider;
  Callback<> touched;

  void onDrag(const PointerEvent& event) override {
    touched();
    Slider::onDrag(event);
  }
  void onPointerClick(const PointerEvent& event) override {
    if (!event.isDragging) touched();
  }
};

struct SideSwitch {
  const char *group, *side;
  int value;
  std::shared_ptr<Toggle> toggle;
};

struct TacticsView : DialogView {
  std::vector<std::shared_ptr<TacticSlider>> sliders;  // in the order of `gradedTactics`
  Ui<Node> wideTendency{this, "wideTendency"}, wideTendencyDisable{this, "wideTendencyDisable"};
  Ui<TacticSlider> wing{wideTendency, "attackEmphasisDetail", wingRange};
  Ui<Slider> wingDisabled{wideTendencyDisable, "attackEmphasisDetailDisable", wingRange};
  std::vector<SideSwitch> switches;
  Ui<VmButton> btnConfirm{this, "btnConfirm"};
  Ui<BackButton> btnCancel{this, "btnCancel"};

  TacticsView() {
    for (const char* tactic : gradedTactics)
      sliders.push_back(addPart<TacticSlider>(*this, tactic, gradeRange));
    for (size_t i = 0; i < sliders.size(); ++i)
      sliders[i]->names.assign(std::begin(gradeNames[i]), std::end(gradeNames[i]));
    wing->names = {"none", "left", "both", "right"};
    for (const char* group : sideTactics)
      for (const char* side : sides)
        for (const int value : {1, 2})
          switches.push_back(
              {group, side, value,
               addPart<Toggle>(*this, std::string(group) + '_' + side + std::to_string(value))});
    for (const TacticsHelp& help : tacticsHelpTopics()) {
      const auto button = addPart<VmButton>(*this, help.button);
      button->onClick([&help, anchor = button.get()] { showHelp(help, *anchor); });
    }
    wingDisabled->enabled = false;
  }
};

struct TacticsCtrl : CtrlOf<TacticsView> {
  Value tactics;

  TacticsCtrl() { dialogStatus.closesOnOutsideTouch = false; }

  void init() override {
    for (size_t i = 0; i < view->sliders.size(); ++i) {
      TacticSlider& slider = *view->sliders[i];
      slider.touched = [this] { touch(); };
      slider.onChange = [this, i](double grade) { set(gradedTactics[i], grade); };
    }
    view->wing->touched = [this] { touch(); };
    view->wing->onChange = [this](double wing) { set("attackEmphasisDetail", wing); };
    for (const SideSwitch& each : view->switches) {
      each.toggle->onChange = [this, &each](bool on) {
        touch();
        tactics[each.group].set(each.side, on ? each.value : 0);
        showTactics();
      };
    }
    view->btnConfirm->onClick([this] { close(tactics); });
  }

  void refresh() override {
    const auto [oldTactics, requiresTouch] = TacticsChoice.read(args);
    tactics = normalizedTactics(oldTactics);
    view->btnConfirm->acceptTouches(!requiresTouch);
    showTactics();
  }

  void set(const char* tactic, double value) {
    tactics.set(tactic, value);
    showTactics();
  }

  void touch() {
    UISoundManager::play("Match/tacticsSlider", 1);
    view->btnConfirm->acceptTouches(true);
  }

  void showTactics() {
    for (size_t i = 0; i < view->sliders.size(); ++i) view->sliders[i]->set(tactics[gradedTactics[i]].num());
    view->wing->set(tactics["attackEmphasisDetail"].num());
    view->wingDisabled->set(tactics["attackEmphasisDetail"].num());
    const bool usesWings = tactics["attackEmphasis"].num() < middleTacticSetting;
    view->wideTendency->show(usesWings);
    view->wideTendencyDisable->show(!usesWings);
    for (const SideSwitch& each : view->switches)
      each.toggle->set(tactics[each.group][each.side].num() == each.value);
  }
};

SCREEN(TacticsChoice, TacticsCtrl, "Assets/MorvaneRes/Game/UI/Scene/Formation/FormationTactics.prefab");

LABELS({"FormationTactics", "tactics"}, {"attackEmphasis", "focus"}, {"attackEmphasisDetail", "wing"},
       {"AttackEmphasisDetailHelperBtn", "about focus"}, {"attackMentality", "mentality"},
       {"AttackMentalityHelperBtn", "about mentality"}, {"attackRhythm", "tempo"},
       {"AttackRhythmHelperBtn", "about tempo"}, {"defenseMentality", "defence"},
       {"DefenseStrategyHelperBtn", "about defence"}, {"passTactic", "passing"},
       {"passTacticHelperBtn", "about passing"}, {"sideGuardTactic_left1", "left back goes forward"},
       {"sideGuardTactic_left2", "left back stays back"},
       {"sideGuardTactic_right1", "right back goes forward"},
       {"sideGuardTactic_right2", "right back stays back"},
       {"sideMidFieldTactic_left1", "left midfielder goes forward"},
       {"sideMidFieldTactic_left2", "left midfielder stays back"},
       {"sideMidFieldTactic_right1", "right midfielder goes forward"},
       {"sideMidFieldTactic_right2", "right midfielder stays back"},
       {"sideTactic_left1", "left forward runs wide"}, {"sideTactic_left2", "left forward cuts inside"},
       {"sideTactic_right1", "right forward runs wide"}, {"sideTactic_right2", "right forward cuts inside"});

}  // namespace
}  // namespace club::lineup
