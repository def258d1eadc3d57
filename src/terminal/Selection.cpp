#include "terminal/Selection.h"

#include <algorithm>

#include "game/items/ItemBox.h"
#include "host/Controls.h"
#include "host/Time.h"
#include "libs/Text.h"
#include "terminal/ArrowKeys.h"
#include "terminal/MatchView.h"
#include "terminal/ParsedLine.h"
#include "terminal/PlainText.h"
#include "terminal/Touch.h"
#include "tessel/PressTimes.h"
#include "tessel/control/ButtonGroup.h"
#include "tessel/control/ScrollList.h"

namespace club::terminal {
namespace {

using Key = TerminalInput::Key;

bool isTab(const Choice& choice) { return nearest<const ButtonGroup>(choice.view->parent()); }

bool isInList(const Choice& choice) { return nearest<const ScrollList>(choice.view->parent()); }

// True for a row with texts, even if it isn't in a list that scrolls
bool isInRow(const Choice& choice) { return isInList(choice) || !choice.cellsInRow.empty(); }

bool onlyInforms(const Choice& choice) {
  return choice.isExit || choice.isLocked() || isTab(choice) || nearest<ItemBox>(&*choice.view);
}

}  // namespace

// Numbers can change, such as the number of items left. But the price must stay the same.
std::string meaningOf(const Choice& choice) {
  std::vector<std::string> words = split(choice.price.empty() ? nameOf(choice) : textOf(choice), " ");
  std::erase_if(words, looksNumeric);
  return format("%s %d %s ", choice.key.c_str(), static_cast<int>(choice.cost), choice.price.c_str()) +
         join(words, " ");
}

// ---- What the player has selected ----

void Selection::select(const Choice* choice) {
  selectedKey_ = choice ? choice->key : "", selectedMeaning_ = choice ? meaningOf(*choice) : "";
  isUsed_ = false, usedAt_ = 0;
}

void Selection::markAsUsed(const Choice& choice) {
  select(&choice);
  isUsed_ = true, usedAt_ = hostTime().realTime;
}

bool Selection::hasJustChanged(const Choice& choice) const {
  if (!isUsed_) return false;
  const double secondsSinceUse = hostTime().realTime - usedAt_;
  if (choice.key == selectedKey_)
    return secondsSinceUse < timeToRead && meaningOf(choice) != selectedMeaning_;
  const bool hasDialogTurnedPage = view_.page().dialog && !view_.find(selectedKey_);
  return secondsSinceUse < doublePressTime && hasDialogTurnedPage;
}

const Choice* Selection::putDown() {
  const Choice* const choice = carried();
  carriedKey_.clear();
  return choice;
}

// The player continues in a row where he was. Elsewhere, the page's main action is next.
void Selection::startNewPage(const OpenPages::Position& lastPosition) {
  select(nullptr);
  putDown();
  view_.turnToSheet(lastPosition.sheetNumber);
  const Choice* const last = view_.find(lastPosition.selectedKey);
  if (last && (isInRow(*last) || (!last->isLocked() && std::ranges::none_of(view_.choices(), canBeNextStep))))
    selectedKey_ = last->key, selectedMeaning_ = lastPosition.selectedMeaning, isUsed_ = true;
}

// The selection ends when the choice does something else: Enter doesn't take "Withdraw" after "Sign Up", or a higher
// price. A used choice stays selected only if it costs nothing or a ticket, which buys nothing else. In a match, the
// selection ends with each use, because it pauses the match.
const Choice* Selection::selected() const {
  const Choice* const choice = view_.find(selectedKey_);
  if (!choice || !view_.isOnSheet(*choice)) return nullptr;
  const bool doesTheSame =
                 meaningOf(*choice) == selectedMeaning_ || (isInList(*choice) && !choice->mustBeSelected),
             canRepeat = (!choice->mustBeSelected || choice->cost == Choice::Cost::Ticket) &&
                         !isTextField(*choice) && !isWatchingMatch();
  return doesTheSame && (!isUsed_ || canRepeat) ? choice : nullptr;
}

const Choice* Selection::highlighted() const {
  const Choice* const choice = selected();
  return choice && (!isUsed_ || !isFinished(*choice)) ? choice : nextStep();
}

// After the player has chosen an item, Enter confirms it.
bool Selection::isFinished(const Choice& used) const {
  const Choice* const next = nextStep();
  return view_.tutorialTarget() || (next && next->isExit && (next->onlyContinues || used.isLocked())) ||
         (used.isChosen() && !isTab(used) && (next || suggested()));
}

// ---- What the page suggests ----

Suggestion Selection::suggestion() const {
  const Choice* const used = isUsed_ ? view_.find(selectedKey_) : nullptr;
  return suggestionOn(view_, used && isTextField(*used) ? used : nullptr);
}

const Choice* Selection::nextStep() const {
  const bool canClose =
      view_.page().dialog && view_.isOnLastSheet() && std::ranges::all_of(view_.choices(), onlyInforms);
  const auto [next, mustBeSelected] = suggestion();
  if (next && !(canClose && next->isLocked())) return mustBeSelected ? nullptr : next;
  if (const Choice* const field = proposedTextField(view_)) return field;
  return canClose ? view_.findFirst(&Choice::isExit) : nullptr;
}

const Choice* Selection::confirmingButton() const {
  const Choice *const slider = highlighted(), *const next = nextStep();
  const bool isSlider = slider && dynamic_cast<const Slider*>(&*slider->view);
  return isSlider && next && next->isMainAction ? next : nullptr;
}

bool Selection::hasMovedSlider(const Choice& slider) const {
  return isUsed_ && slider.key == selectedKey_ && dynamic_cast<const Slider*>(&*slider.view);
}

// The prompt shows this field's name, because typed text goes there unless it names another choice.
const Choice* Selection::fieldForText() const {
  for (const Choice* choice : {highlighted(), view_.find(selectedKey_), proposedTextField(view_)})
    if (choice && needsValue(*choice->view) && !hasMovedSlider(*choice)) return choice;
  return nullptr;
}

// A number selects a choice, unless the player has selected the text field.
const Choice* Selection::fieldFor(const std::string& text) const {
  const Choice* const field = fieldForText();
  const bool canBelongThere = field && (field == selected() || !isTextField(*field) || !isAllDigits(text));
  return canBelongThere && acceptsValue(*field->view, text) ? field : nullptr;
}

// ---- Arrow keys ----

void Selection::step(Key key) {
  const Choice *const proposed = suggested(), *const last = view_.find(selectedKey_);
  const Choice* from = highlighted();
  if (!from && !proposed && !view_.hasMatchDecision()) {
    // While the match runs, the last choice isn't highlighted, so the first arrow key only shows it again.
    if (last && isWatchingMatch()) return select(last);
    from = last;
  }
  // Down leads from a proposed exit to the first choice. The player selects a proposed field, or the button that sends
  // the text he has written, before he leaves it.
  const bool hasWritten = last && isTextField(*last),
             startsAnew = from && !selected() &&
                          (from->isExit ? isForward(key)
                                        : from == proposed && (hasWritten || needsValue(*from->view)));
  if (from && view_.isOnSheet(*from) && !startsAnew) return select(&stepFrom(*from, key, view_));
  select(proposed && !proposed->isExit ? proposed : firstForArrowKeys(view_));
}

}  // namespace club::terminal
