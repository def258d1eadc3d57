// The list of special events, with the open ones first
#include <cmath>

#include "core/Lang.h"
#include "features/specialEvents/SpecialEvents.h"
#include "game/Screens.h"
#include "game/bars/InfoBar.h"
#include "host/Labels.h"
#include "tessel/BaseCtrl.h"
#include "tessel/control/ListView.h"
#include "tessel/control/Timer.h"
#include "tessel/dialog/RulesDialog.h"

namespace club::specialEvents {
namespace {

using Status = SpecialEvent::Status;

const std::string pictures = "Assets/MorvaneRes/Game/UI/Scene/SpecialEvents/Image/Main/",
                  flags = pictures + "Flag";
constexpr ListLayout flagCells{
    .view = {1200, 560}, .cell = {300, 560}, .space = {20, 0}, .isHorizontal = true};

struct Flag : View {
  Ui<Image> front{this, "front"}, back{this, "back"}, skill{this, "skill"};

  void initView(const SpecialEvent& event) {
    front->sprite = flags + event.picture() + "_1.png";
    back->sprite = flags + event.picture() + "_2.png";
    skill->sprite = flags + "Skill" + std::to_string(event.id) + "_3.png";
    skill->show(event.favoursSkills());
  }
};

struct EventItem : View {
  Ui<VmButton> itemButton{this, "itemButton"};
  Ui<Flag> lit{itemButton, "lit"}, dark{itemButton, "dark"};
  Ui<Node> skillEffect{itemButton, "skillEffect"};
  Ui<Image> glow{itemButton, "glow"};
  Ui<Text> title{this, "title"}, titleEnglish{this, "titleEnglish"}, desc{this, "desc"};
  Ui<Node> openBadge{this, "openBadge"}, closedBadge{this, "closedBadge"}, redPoint{this, "redPoint"};
  Ui<Text> waitingBadge{this, "waitingBadge"};

  void initView(const SpecialEvent& event) {
    const Value row = event.row();
    const bool isOpen = event.status() == Status::Open, isWaiting = event.status() == Status::Waiting;
    title->set(row["title"]);
    titleEnglish->set(row["titleEnglish"]);
    desc->set(row["desc"]);
    lit->initView(event);
    dark->initView(event);
    lit->show(isOpen);
    dark->show(!isOpen);
    skillEffect->show(isOpen && event.favoursSkills());
    glow->show(isOpen);
    glow->sprite = pictures + "DownGlow" + event.picture() + ".png";
    openBadge->show(isOpen);
    waitingBadge->show(isWaiting);
    closedBadge->show(!isOpen && !isWaiting);
    redPoint->show(isOpen && event.attemptsLeft() > 0);
  }
};

constexpr const char* rules = "Assets/MorvaneRes/Game/UI/Scene/SpecialEvents/SpecialEventsRuleBoard.prefab";
REGISTER_VIEW(RulesDialog, "", rules);

struct EventsView : View {
  Ui<InfoBar> infoBar{this, "infoBar"};
  Ui<ListView<EventItem, SpecialEvent>> events{this, "events", flagCells};
  Ui<Node> leftArrow{this, "leftArrow"}, rightArrow{this, "rightArrow"};
  Ui<VmButton> helpBtn{this, "helpBtn"};

  void update() override {
    leftArrow->show(events->getScrollNormalizedPos() > 0);
    rightArrow->show(!events->isLastItemVisible());
  }
};

std::string openingText() {
  const Value opensAt = nextEventOpensAt();
  if (opensAt.isAbsent()) return "";
  const double minutes = std::floor(secondsUntil(opensAt) / 60);
  return trans("special_events_open_in", std::floor(minutes / 60), std::fmod(minutes, 60));
}

struct EventsCtrl : CtrlOf<EventsView> {
  Task<> requestData() override { co_await specificIndex(); }

  void init() override {
    view->events->fill = [](EventItem& item, const SpecialEvent& event) {
      item.waitingBadge->set(openingText());
      item.itemButton->onClick([event] { go(Challenges, event.id); });
    };
    view->helpBtn->onClick([] { showRules(rules, trans("special_events_rules")); });
  }
  void refresh() override { view->events->refresh(allEvents(), savedState); }
  Value stateToSave() override { return view->events->getScrollNormalizedPos(); }
};
SCREEN(SpecialEvents, EventsCtrl, "Assets/MorvaneRes/Game/UI/Scene/SpecialEvents/SpecialEventsMain.prefab");

LABELS({"SpecialEventsMainCtrl", "special tournament"});

ROLES({"events/itemButton", mainActionRole});

ICON_LABELS({"openBadge", "(open)"}, {"closedBadge", "(closed)"}, {"leftArrow", ""}, {"rightArrow", ""},
            {"skillEffect", ""});

}  // namespace
}  // namespace club::specialEvents
