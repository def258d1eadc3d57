#include "terminal/Selection.h"

#include <algorithm>
#include <cstdlib>
#include <functional>
#include <utility>

#include "game/items/ItemBox.h"
#include "host/Controls.h"
#include "host/Labels.h"
#include "host/Time.h"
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

// True for "diamonds 1200" at the top of the page
bool isBalance(const Choice& choice) {
  return choice.isOnAllSheets && !choice.label.caption.empty() && !isTab(choice);
}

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

bool isFreeMainAction(const Choice& choice) {
  return choice.isMainAction && !isPurchase(*choice.view) && hasAttemptsLeft(choice);
}

bool onlyInforms(const Choice& choice) {
  return choice.isExit() || isTab(choice) || nearest<ItemBox>(&*choice.view);
}

bool isForward(Key key) { return key == Key::Down || key == Key::Next; }
bool isBackward(Key key) { return key == Key::Up || key == Key::Previous; }

int distance(Key key, const ClickArea& from, const ClickArea& to) {
  constexpr int row = 300;
  const int down = static_cast<int>(to.row) - static_cast<int>(from.row),
            right = static_cast<int>(to.from) - static_cast<int>(from.from), onward = down * row + right;
  switch (key) {
    case Key::Up: return down < 0 ? std::abs(right) - down * row : 0;
    case Key::Down: return down > 0 ? std::abs(right) + down * row : 0;
    case Key::Left: return down == 0 ? std::max(-right, 0) : 0;
    case Key::Right: return down == 0 ? std::max(right, 0) : 0;
    case Key::Previous: return std::max(-onward, 0);
    default: return std::max(onward, 0);
  }
}

}  // namespace

void Selection::select(const Choice* choice) {
  selectedKey_ = choice ? choice->key : "";
  areConsequencesAccepted_ = choice && choice->hasConsequences;
  usedMeaning_.clear();
}

// The arrow keys start here, but another Enter doesn't pay again.
void Selection::markAsUsed(const Choice& choice) {
  select(&choice);
  usedMeaning_ = meaningOf(choice);
  areConsequencesAccepted_ = false;
}

// The player continues in a row where he was. Elsewhere, the page's main action is next.
void Selection::startNewPage(const SeenPages::Position& lastPosition) {
  select(nullptr);
  editedField_.reset();
  view_.turnToSheet(lastPosition.sheetNumber);
  const bool wouldPauseMatch = isWatchingMatch() && lastPosition.usedChoiceMeaning.empty();
  const Choice* const last = wouldPauseMatch ? nullptr : view_.find(lastPosition.selectedChoiceKey);
  if (last && (isInRow(*last) || std::ranges::none_of(view_.choices(), isFreeMainAction)))
    selectedKey_ = last->key, usedMeaning_ = lastPosition.usedChoiceMeaning;
}

// Ignores a choice on another sheet, and a choice that has consequences, such as a price, unless the player has
// accepted them. A choice that costs a ticket stays selected, until there are no more tickets. A button that now
// does something else, such as "Withdraw" after "Sign Up", isn't selected any more. In a match, this ends with
// each use, because a selection pauses the match.
const Choice* Selection::selected() const {
  const Choice* const choice = view_.find(selectedKey_);
  if (!choice || !view_.isOnSheet(*choice) || (isWatchingMatch() && !usedMeaning_.empty())) return nullptr;
  const bool doesTheSame = usedMeaning_.empty() || meaningOf(*choice) == usedMeaning_ || isInList(*choice),
             isAccepted = areConsequencesAccepted_ || !choice->hasConsequences || costsTicket(*choice->view);
  return doesTheSame && isAccepted ? choice : nullptr;
}

const Choice* Selection::highlighted() const {
  const Choice* const choice = selected();
  if (choice && usedMeaning_.empty()) return choice;
  const Choice* const next = nextStep();
  if (next && next->isExit() && next->onlyContinues) return next;
  // The first Enter chooses an item, and the next Enter confirms the choice.
  const bool isDone = choice && choice->isChosen() && !isTab(*choice) && (next || suggested());
  return !choice || isDone || view_.tutorialTarget() ? next : choice;
}

// On a slider, Enter only selects the button that confirms its value.
const Choice* Selection::forEnter() const {
  const Choice *const choice = highlighted(), *const next = nextStep();
  return choice && next && next->isMainAction && dynamic_cast<const Slider*>(&*choice->view) ? next : choice;
}

const Choice* Selection::suggested() const {
  if (const Choice* const submit = submitButton()) return submit;
  for (const auto isSuggested : {&Choice::isTutorialTarget, &Choice::isRecommended, &Choice::isMainAction})
    for (const Choice& choice : view_.choices())
      if (choice.*isSuggested && view_.isOnSheet(choice) && !isInMatchMenu(choice) &&
          (isSuggested != &Choice::isMainAction || isFreeMainAction(choice)))
        return &choice;
  // The player may keep the name that the game has written into the field.
  const Choice* const filled = view_.findFirst([](const Choice& each) {
    const auto* const field = dynamic_cast<const InputField*>(&*each.view);
    return field && !field->text().empty();
  });
  return filled && nextStep() == filled ? submitButtonOf(*filled->view) : nullptr;
}

const Choice* Selection::nextStep() const {
  const auto findFree = [&](const auto& isWanted) {
    return view_.findFirst([&](const Choice& each) {
      return !each.hasConsequences && view_.isOnSheet(each) && std::invoke(isWanted, each);
    });
  };
  if (const Choice* const submit = submitButton()) return hasPriceNearby(*submit->view) ? nullptr : submit;
  if (const Choice* const next = findFree(&Choice::isNextStep)) return next;
  if (view_.tutorialTarget())
    return nullptr;  // the tutorial's choice costs something, or is on another sheet
  const bool hasChosenOption =
      view_.findFirst([](const Choice& each) { return isOption(each) && each.isChosen(); });
  if (const Choice* const option = hasChosenOption ? nullptr : findFree(isOption)) return option;
  if (const Choice* const main = findFree(isFreeMainAction)) return main;
  const auto isField = [](const Choice& each) { return needsValue(*each.view); };
  const bool canType = !match::MatchScene::current() && !hasChosenOption;
  if (const Choice* const field = canType ? findFree(isField) : nullptr) return field;
  const bool canClose =
      view_.page().dialog && view_.isOnLastSheet() && std::ranges::all_of(view_.choices(), onlyInforms);
  return canClose ? view_.findFirst(&Choice::isExit) : nullptr;
}

void Selection::setEditedField(std::shared_ptr<const View> field) {
  editedField_ = std::move(field), editedAt_ = hostTime().realTime;
}

// The prompt shows this field's name, because typed text goes there unless it names another choice.
const Choice* Selection::fieldForText() const {
  const auto isEdited = [&](const Choice& each) { return each.view == editedField_; };
  for (const Choice* choice : {highlighted(), view_.findFirst(isEdited), nextStep()})
    if (choice && needsValue(*choice->view)) return choice;
  return nullptr;
}

const Choice* Selection::submitButton() const {
  // The player may press Enter twice by mistake.
  const bool canSubmit = editedField_ && hostTime().realTime >= editedAt_ + doublePress;
  return canSubmit ? submitButtonOf(*editedField_) : nullptr;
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

const Choice* Selection::firstForArrowKeys() const {
  if (const Choice* const main = suggested()) return main;
  // After the first sheet, the tabs come last, because the player is looking for something on this sheet.
  const auto rank = [&](const ClickArea& area) {
    const Choice& choice = view_.choiceAt(area);
    return isBalance(choice) ? 2 : view_.sheetNumber() > 1 && choice.isOnAllSheets ? 1 : 0;
  };
  const auto first = std::ranges::min_element(view_.clickAreas(), {}, rank);
  return first == view_.clickAreas().end() || rank(*first) == 2 ? nullptr : &view_.choiceAt(*first);
}

const Choice* Selection::neighbour(const Choice& from, Key key) const {
  const std::vector<ClickArea>& areas = view_.clickAreas();
  // A choice can have several areas, such as a text and a drawing. The arrow keys only go to the first.
  const auto firstAreaOf = [&](const Choice& choice) {
    return std::ranges::find(areas, choice.index, &ClickArea::choiceIndex);
  };
  // In a match, the arrows don't lead from the player's choices to the menu, which can end the match.
  const bool staysOutOfMenu = key != Key::Next && !isInMatchMenu(from);
  const auto start = firstAreaOf(from);
  const Choice* nearest = nullptr;
  int shortestDistance = 0;
  for (auto area = areas.begin(); start != areas.end() && area != areas.end(); ++area) {
    const Choice& choice = view_.choiceAt(*area);
    const bool isSkipped = area != firstAreaOf(choice) || (key == Key::Up && isBalance(choice)) ||
                           (staysOutOfMenu && isInMatchMenu(choice));
    const int areaDistance = isSkipped ? 0 : distance(key, *start, *area);
    if (areaDistance > 0 && (!nearest || areaDistance < shortestDistance))
      nearest = &choice, shortestDistance = areaDistance;
  }
  return nearest;
}

void Selection::step(Key key) {
  const Choice* from = highlighted();
  if (!from && !suggested() && !view_.hasMatchDecision()) {
    from = view_.find(selectedKey_);
    // The selection is hidden while the match runs, so the next item, such as "skip the match", would surprise.
    if (from && isWatchingMatch()) return select(from);
  }
  const bool isSkipped =
      from && !selected() && (from->isExit() ? isForward(key) : needsValue(*from->view) && suggested());
  // In a question, Up selects the way out, so a stray Up and Enter confirm nothing.
  const Choice* const wayOut = view_.page().dialog ? view_.findFirst(&Choice::isExit) : nullptr;
  if (!from && isBackward(key) && wayOut) return select(wayOut);
  if (!from || !view_.isOnSheet(*from) || isSkipped) return select(firstForArrowKeys());
  // Left and Right change the slider, so Up and Down also reach the choices beside it.
  if (dynamic_cast<const Slider*>(&*from->view)) key = isForward(key) ? Key::Next : Key::Previous;
  const Choice* next = neighbour(*from, key);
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
