#include "terminal/Commands.h"

#include <utility>

#include "game/match/MatchEvents.h"
#include "game/team/PitchToken.h"
#include "host/Controls.h"
#include "host/Labels.h"
#include "host/Pointer.h"
#include "host/Stage.h"
#include "host/Time.h"
#include "libs/Text.h"
#include "terminal/Labels.h"
#include "terminal/MatchView.h"
#include "terminal/Objects.h"
#include "terminal/ParsedLine.h"
#include "terminal/Touch.h"
#include "tessel/ClickGate.h"
#include "tessel/control/ButtonGroup.h"
#include "tessel/control/ScrollList.h"

namespace club::terminal {
namespace {

constexpr const char* newPriceHint = "The price has changed. Please select this again to pay.";
constexpr const char* closeWindowHint = "Close this window first.";
constexpr const char* confirmHereHint = "This was on another page. Select it again to confirm.";
constexpr const char* nothingChangedHint = "Nothing has changed.";
constexpr const char* alreadySelectedHint = "This is already selected.";
constexpr const char* movingHint = "To move something here, press Space on it first.";
constexpr const char* holdingHint = "Press Enter to let go.";
constexpr const char* waitingHint = "This will happen when play continues.";

constexpr double patience = 1;  // in seconds

// Returns false for tabs that change only a section of the page. A long list of tabs is a `ScrollList`.
bool isTabOfPage(const View& view) {
  if (const auto* const list = nearest<const ScrollList>(view.parent()); list && list->name == "tabs")
    return true;
  const auto* const tabs = nearest<const ButtonGroup>(view.parent());
  return tabs && !hasRole(*tabs, innerTabsRole);
}

}  // namespace

// ---- Commands of the player ----

void Commands::use(const Choice& choice, const std::string& value) {
  // The way out must not be selected when the player opens the page again. A match has no new page.
  if (!choice.isExit())
    page_.selection.markAsUsed(choice);
  else if (!isWatchingMatch())
    page_.selection.select(nullptr);
  submit({.choiceKey = choice.key, .value = value});
}

void Commands::dropOn(const Choice& target) {
  const Choice* const carried = page_.selection.putDown();
  if (carried && carried != &target) submit({.choiceKey = carried->key, .targetKey = target.key});
}

void Commands::execute(const std::string& line) { submit({.line = line}); }

void Commands::submit(Command command) {
  page_.messages.clear();
  touchedKey_.clear();
  page_.seenPages.recordInput();
  // The player can type ahead, but he can't select a choice before he sees it.
  if (command.line.empty() && !page_.seenPages.canPlayerHaveNoticedPage()) return showHint(pageChangedHint);
  waitingCommand_ = std::move(command);
}

void Commands::forgetLastTouch() {
  page_.messages.clearPageMessage();
  touchedKey_.clear();
}

void Commands::startNewPage() {
  forgetLastTouch();
  if (!waitingCommand_ || !waitingCommand_->line.empty()) return;
  waitingCommand_.reset();
  showHint(pageChangedHint);
}

void Commands::run() {
  if (!clickGate().isOpen()) return;
  if (!waitingCommand_) return useWaitingMenuItem();
  if (!letGo()) carryOut(*std::exchange(waitingCommand_, {}));
}

void Commands::carryOut(const Command& command) {
  if (!command.line.empty()) return carryOutLine(command.line);
  const Choice *const choice = page_.view.find(command.choiceKey), *const target =
                                                                       page_.view.find(command.targetKey);
  if (!choice || (!target && !command.targetKey.empty())) return showHint(pageChangedHint);
  target ? move(*choice, target) : touch(*choice, command.value);
}

void Commands::carryOutLine(const std::string& line) {
  const std::vector<Choice>& choices = page_.view.choices();
  const Choice* const selected = page_.selection.selected();
  if (selected && acceptsValue(*selected->view, line) && !line.starts_with(selected->number + ' '))
    return touch(*selected, line);
  const auto [choice, value, problem, isAmbiguous] = parseLine(choices, line);
  const size_t arrow = line.find('>', 1);
  if (arrow != line.npos && !(choice && needsValue(*choice->view)))
    return moveByName(trim(line.substr(0, arrow)), trim(line.substr(arrow + 1)));
  if (choice) {
    if (checkPriceIsNew(*choice)) return;
    touch(*choice, value, line);
    return isHolding_ && value == "hold" ? showHint(holdingHint) : void();
  }
  const Choice* const field = isAmbiguous ? nullptr : page_.selection.fieldForText();
  if (field && acceptsValue(*field->view, line)) return touch(*field, line);
  const bool isCovered =
      page_.view.page().dialog && !isAmbiguous && parseLine(choicesOf(page_.view.coveredPage()), line).choice;
  showHint(isCovered ? closeWindowHint : problem);
}

// ---- Touches ----

bool Commands::checkPlayerHasRead(const Choice& choice, const std::string& typedLine) {
  PageView& view = page_.view;
  const size_t earlierSheet = view.sheetNumber();
  const bool wasRead = page_.seenPages.hasPlayerRead(choice, typedLine);
  view.turnToSheetWith(&choice);
  if (choice.hasConsequences && view.sheetNumber() != earlierSheet) return showHint(confirmHereHint), false;
  if (!wasRead) showHint(pageChangedHint);
  return wasRead;
}

bool Commands::checkPriceIsNew(const Choice& choice) {
  const bool isNew = page_.seenPages.detectNewPrice(choice);
  if (isNew) showHint(newPriceHint);
  return isNew;
}

void Commands::touch(const Choice& choice, const std::string& value, const std::string& typedLine) {
  Selection& selection = page_.selection;
  const Choice* const carried = selection.putDown();
  if (!checkPlayerHasRead(choice, typedLine)) return;
  if (isWatchingMatch() && !choice.isExit())
    selection.markAsUsed(choice);  // a selection would keep the match paused

  View& view = *choice.view;
  if (carried && (isLineUpSlot(view) || !asTouchableView(view))) return move(*carried, &choice);
  if (isInMatchMenu(choice) && !asTouchableView(view)) return waitForMenu(choice);
  if (value == "hold" && !needsValue(view)) return isHolding_ = true, pointer().press(view);
  if (needsValue(view) && !acceptsValue(view, value))
    return selection.select(&choice), showHint(valueHint(view));
  if (!value.empty() && !acceptsValue(view, value)) return showHint(nameOf(choice) + " isn't a text field.");
  if (canOnlyBeMoved(choice)) return selection.carry(choice);

  page_.seenPages.recordTouch(&choice);
  if (value.empty() && !match::MatchScene::current() && !isSwipe(choice)) touchedKey_ = choice.key;
  if (dynamic_cast<const InputField*>(&view)) selection.markAsUsed(choice);
  if (isLineUpSlot(view)) selection.select(&choice);
  if (isTabOfPage(view)) page_.view.turnToSheet(1);
  isHolding_ = value.empty() && isDraggableMarker(view);
  if (isHolding_) selection.carry(choice);
  terminal::use(choice, value);
}

bool Commands::letGo() {
  if (!std::exchange(isHolding_, false)) return false;
  pointer().release();
  return true;
}

void Commands::showEffect() {
  if (touchedKey_.empty()) return;
  page_.messages.clearPageMessage();
  const Choice* const touched = page_.view.find(std::exchange(touchedKey_, ""));
  if (touched && !isTabOfPage(*touched->view)) page_.view.turnToSheetWith(touched);
}

void Commands::explainMissingEffect() {
  if (touchedKey_.empty() || hostTime().realTime < page_.seenPages.touchedAt() + patience) return;
  const Choice* const touched = page_.view.find(touchedKey_);
  const bool isPlace = touched && (isLineUpSlot(*touched->view) || !asTouchableView(*touched->view));
  page_.messages.say(touched && touched->isChosen() ? alreadySelectedHint
                     : isPlace                      ? movingHint
                                                    : nothingChangedHint,
                     MessageLine::Topic::Page);
}

void Commands::showHint(std::string text) {
  page_.messages.say(std::move(text), MessageLine::Topic::Page);
  touchedKey_.clear();
}

// ---- Moving ----

void Commands::moveByName(const std::string& movedName, const std::string& targetName) {
  const std::vector<Choice>& choices = page_.view.choices();
  const ParsedLine moved = parseLine(choices, movedName),
                   target = targetName.empty() ? ParsedLine() : parseLine(choices, targetName);
  for (const ParsedLine* each : {&moved, &target})
    if (!each->problem.empty()) return showHint(each->problem);
  move(*moved.choice, target.choice);
}

// Without a target, the footballer leaves the line-up.
void Commands::move(const Choice& moved, const Choice* target) {
  page_.selection.putDown();
  const SeenPages& seenPages = page_.seenPages;
  if (!seenPages.hasPlayerRead(moved) || (target && !seenPages.hasPlayerRead(*target)))
    return showHint(pageChangedHint);
  View& movedView = *moved.view;
  const bool areBothSlots = target && isLineUpSlot(movedView) && isLineUpSlot(*target->view);
  Node& targetNode = target ? static_cast<Node&>(*target->view) : stage().root();
  if ((!target || areBothSlots || isDraggableMarker(movedView)) && drag(movedView, targetNode)) return;
  // The first slot may be empty, so try the reverse.
  if (!areBothSlots || !drag(*target->view, movedView)) showHint("You can't move this now.");
}

// ---- The menu of a match, which doesn't work while the player has to decide ----

void Commands::waitForMenu(const Choice& item) {
  waitingMenuItem_ = item;
  if (item.hasConsequences) send(match::DecisionLeftToComputer);
  const bool mustDecide = page_.view.hasMatchDecision() && !item.hasConsequences;
  showHint(std::string(mustDecide ? "First make your choice. " : "") + waitingHint);
}

void Commands::useWaitingMenuItem() {
  if (!waitingMenuItem_) return;
  const auto* const match = match::MatchScene::current();
  const Choice* const item = page_.view.find(waitingMenuItem_->key);
  const bool isMatchOver = !match || match->isEnding();
  if (!isMatchOver &&
      (!item || !asTouchableView(*item->view) ||
       (item->hasConsequences && textWithoutCountdowns(*item) != textWithoutCountdowns(*waitingMenuItem_))))
    return;
  waitingMenuItem_.reset();
  page_.messages.clearPageMessage();
  if (isMatchOver) return;
  page_.seenPages.recordTouch(item);
  terminal::use(*item, "");
}

}  // namespace club::terminal
