#include "terminal/Selection.h"

#include <algorithm>
#include <functional>

#include "game/items/ItemBox.h"
#include "host/Controls.h"
#include "host/Labels.h"
#include "host/Time.h"
#include "terminal/ArrowKeys.h"
#include "terminal/Consequences.h"
#include "terminal/Labels.h"
#include "terminal/MatchView.h"
#include "terminal/Touch.h"
#include "tessel/VmButton.h"
#include "tessel/control/ButtonGroup.h"
#include "tessel/control/ScrollList.h"

namespace club::terminal {
namespace {

using Key = TerminalInput::Key;

constexpr double doublePress = 0.25;  // in seconds

bool isTab(const Choice& choice) { return nearest<const ButtonGroup>(choice.view->parent()); }

bool isTextField(const Choice& choice) { return dynamic_cast<const InputField*>(&*choice.view); }

// True for one of several crests, players or other things of which the player selects one
bool isOption(const Choice& choice) {
  const Node* ancestor = choice.view->parent();
  while (ancestor && !hasRole(*ancestor, optionsRole)) ancestor = ancestor->parent();
  return ancestor;
}

bool isInList(const Choice& choice) { return nearest<const ScrollList>(choice.view->parent()); }

// True for a row with texts, even if it isn't in a list that scrolls
bool isInRow(const Choice& choice) { return isInList(choice) || !choice.cellsInRow.empty(); }

// False for "start (none left today)"
bool hasAttemptsLeft(const Choice& choice) {
  return choice.label.text.find("(none left") == std::string::npos;
}

bool isMainAction(const Choice& choice) {
  return choice.isMainAction && !isPurchase(*choice.view) && hasAttemptsLeft(choice);
}

bool onlyInforms(const Choice& choice) {
  return choice.isExit() || isTab(choice) || nearest<ItemBox>(&*choice.view);
}

}  // namespace

// ---- What the player has selected ----

void Selection::select(const Choice* choice) {
  selectedKey_ = choice ? choice->key : "";
  usedMeaning_.clear();
}

void Selection::markAsUsed(const Choice& choice) {
  selectedKey_ = choice.key, usedMeaning_ = meaningOf(choice), usedAt_ = hostTime().realTime;
}

const Choice* Selection::putDown() {
  const Choice* const choice = carried();
  carriedKey_.clear();
  return choice;
}

SeenPages::Position Selection::position() const {
  const Choice* const choice = selected();
  return {view_.sheetNumber(), selectedKey_, choice ? meaningOf(*choice) : usedMeaning_};
}

// The player continues in a row where he was. Elsewhere, the page's main action is next.
void Selection::startNewPage(const SeenPages::Position& lastPosition) {
  select(nullptr);
  putDown();
  view_.turnToSheet(lastPosition.sheetNumber);
  const Choice* const last = view_.find(lastPosition.selectedChoiceKey);
  if (last && (isInRow(*last) || std::ranges::none_of(view_.choices(), isMainAction)))
    selectedKey_ = last->key, usedMeaning_ = lastPosition.usedChoiceMeaning;
}

// A used choice stays selected while it does the same, and costs nothing or a ticket, which buys nothing else. So
// Enter doesn't take "Withdraw" after "Sign Up". In a match, the selection ends with each use, because it pauses
// the match.
const Choice* Selection::selected() const {
  const Choice* const choice = view_.find(selectedKey_);
  if (!choice || !view_.isOnSheet(*choice)) return nullptr;
  if (usedMeaning_.empty()) return choice;
  const bool doesTheSame = meaningOf(*choice) == usedMeaning_ || isInList(*choice),
             isCheap = !choice->mustBeSelected || costsTicket(*choice->view);
  return doesTheSame && isCheap && !isTextField(*choice) && !isWatchingMatch() ? choice : nullptr;
}

const Choice* Selection::highlighted() const {
  const Choice* const choice = selected();
  return choice && (usedMeaning_.empty() || !isFinished(*choice)) ? choice : nextStep();
}

// After the player has chosen an item, Enter confirms it.
bool Selection::isFinished(const Choice& used) const {
  const Choice* const next = nextStep();
  return view_.tutorialTarget() || (next && next->isExit() && next->onlyContinues) ||
         (used.isChosen() && !isTab(used) && (next || suggested()));
}

// ---- What the page suggests ----

const Choice* Selection::findOnSheet(const auto& isWanted) const {
  return view_.findFirst(
      [&](const Choice& each) { return view_.isOnSheet(each) && std::invoke(isWanted, each); });
}

const Choice* Selection::suggested() const {
  if (const Choice* const submit = submitButton()) return submit;
  if (view_.tutorialTarget()) return findOnSheet(&Choice::isTutorialTarget);
  const auto leadsOn = [](const Choice& each) {
    return (each.onlyContinues || each.isRecommended) && !isInMatchMenu(each);
  };
  if (const Choice* const next = findOnSheet(leadsOn)) return next;
  if (const Choice* const option = hasChosenOption() ? nullptr : findOnSheet(isOption)) return option;
  if (const Choice* const main = findOnSheet(isMainAction)) return main;
  // The player may keep the name that the game has written into the field.
  const Choice* const field = textField();
  return field && !static_cast<const InputField&>(*field->view).text().empty() ? submitButtonOf(*field->view)
                                                                               : nullptr;
}

bool Selection::hasChosenOption() const {
  return view_.findFirst([](const Choice& each) { return isOption(each) && each.isChosen(); });
}

const Choice* Selection::nextStep() const {
  if (const Choice* const next = suggested()) {
    const bool mustBeSelected = next == submitButton() ? isPurchase(*next->view) : next->mustBeSelected;
    return mustBeSelected ? nullptr : next;
  }
  if (const Choice* const field = textField()) return field;
  const bool canClose =
      view_.page().dialog && view_.isOnLastSheet() && std::ranges::all_of(view_.choices(), onlyInforms);
  return canClose ? view_.findFirst(&Choice::isExit) : nullptr;
}

const Choice* Selection::confirmingButton() const {
  const Choice *const slider = highlighted(), *const next = nextStep();
  const bool isSlider = slider && dynamic_cast<const Slider*>(&*slider->view);
  return isSlider && next && next->isMainAction ? next : nullptr;
}

// ---- Text fields ----

const Choice* Selection::textField() const { return hasChosenOption() ? nullptr : findOnSheet(isTextField); }

// The prompt shows this field's name, because typed text goes there unless it names another choice.
const Choice* Selection::fieldForText() const {
  for (const Choice* choice : {highlighted(), view_.find(selectedKey_), textField()})
    if (choice && needsValue(*choice->view)) return choice;
  return nullptr;
}

// The next Enter sends a text that the player has typed. He may press Enter twice by mistake.
const Choice* Selection::submitButton() const {
  const Choice* const choice = usedMeaning_.empty() ? nullptr : view_.find(selectedKey_);
  const bool canSubmit = choice && isTextField(*choice) && hostTime().realTime >= usedAt_ + doublePress;
  return canSubmit ? submitButtonOf(*choice->view) : nullptr;
}

const Choice* Selection::submitButtonOf(const View& field) const {
  const Choice* next = nullptr;
  for (auto choice =
           std::ranges::find(view_.choices(), &field, [](const Choice& each) { return &*each.view; });
       choice != view_.choices().end(); ++choice) {
    if (choice->isExit() || choice->view->parent() != field.parent() ||
        !dynamic_cast<const VmButton*>(&*choice->view))
      continue;
    if (hasRole(*choice->view, irreversibleRole)) return &*choice;
    if (!next) next = &*choice;
  }
  return next;
}

// ---- Arrow keys ----

void Selection::step(Key key) {
  const Choice* from = highlighted();
  if (!from && !suggested() && !view_.hasMatchDecision()) {
    from = view_.find(selectedKey_);
    // The selection is hidden while the match runs, so the next item, such as "skip the match", would surprise.
    if (from && isWatchingMatch()) return select(from);
  }
  const bool isSkipped =
      from && !selected() && (from->isExit() ? isForward(key) : needsValue(*from->view) && suggested());
  if (!from || !view_.isOnSheet(*from) || isSkipped) {
    const Choice* const next = suggested();
    return select(next && !next->isExit() ? next : firstForArrowKeys(view_));
  }
  // Left and Right change the slider, so Up and Down also reach the choices beside it.
  if (dynamic_cast<const Slider*>(&*from->view)) key = isForward(key) ? Key::Next : Key::Previous;
  const Choice* next = neighbour(view_, *from, key);
  const size_t nextSheet = view_.sheetNumber() + isForward(key) - isBackward(key);
  if (!from->isOnAllSheets && (!next || next->isOnAllSheets) && nextSheet != view_.sheetNumber() &&
      nextSheet > 0 && nextSheet <= view_.sheetCount()) {
    view_.turnToSheet(nextSheet);
    std::vector<ClickArea> areas = view_.clickAreas();
    std::erase_if(areas, [&](const ClickArea& area) { return view_.choiceAt(area).isOnAllSheets; });
    if (!areas.empty()) next = &view_.choiceAt(isForward(key) ? areas.front() : areas.back());
  }
  select(next ? next : from);
}

}  // namespace club::terminal
