#include "terminal/Commands.h"

#include <utility>

#include "game/team/PitchToken.h"
#include "host/Labels.h"
#include "host/Pointer.h"
#include "host/Stage.h"
#include "host/Time.h"
#include "libs/Text.h"
#include "terminal/Labels.h"
#include "terminal/MatchView.h"
#include "terminal/Objects.h"
#include "terminal/ParsedLine.h"
#include "terminal/PlainText.h"
#include "terminal/Styles.h"
#include "terminal/Touch.h"
#include "tessel/PressTimes.h"
#include "tessel/control/ButtonGroup.h"
#include "tessel/control/ScrollList.h"

namespace club::terminal {
namespace {

constexpr const char* pageChangedHint = "The page has just changed. Please try again.";
constexpr const char* closeWindowHint = "Close this window first.";
constexpr const char* nothingChangedHint = "Nothing has changed.";
constexpr const char* alreadySelectedHint = "This is already selected.";
constexpr const char* movingHint = "To move something here, press Space on it first.";

constexpr double patience = 1;  // in seconds

// A simple terminal doesn't show which choice Enter takes, and the player can only send whole lines.
const char* confirmHint() {
  return terminalFeatures.needsTranscript ? "To confirm, press Enter without typing anything."
                                          : "Press Enter or click once to confirm.";
}

// Returns false for tabs that change only a section of the page. A long list of tabs is a `ScrollList`.
bool isTabOfPage(const View& view) {
  if (const auto* const list = nearest<const ScrollList>(view.parent()); list && list->objectName == "tabs")
    return true;
  const auto* const tabs = nearest<const ButtonGroup>(view.parent());
  return tabs && !hasRole(*tabs, innerTabsRole);
}

bool paysOrDecides(const Choice& choice) { return choice.hasConsequences && !choice.opensQuestion; }

}  // namespace

// ---- Commands of the player ----

void Commands::use(const Choice& choice, const std::string& value) {
  submit({.choice = meaningOf(choice), .value = value});
}

void Commands::dropOn(const Choice& target) {
  const Choice* const carried = page_.selection.putDown();
  if (carried && carried != &target) submit({.choice = meaningOf(*carried), .target = meaningOf(target)});
}

void Commands::submit(Command command) {
  page_.messages.clear();
  touchedKey_.clear();
  if (!page_.openPages.canPlayerHaveNoticedPage()) return refusePress();
  waitingCommand_ = std::move(command);
}

void Commands::refusePress() {
  page_.openPages.expectNoQuestion();
  showHint(pageChangedHint);
}

bool Commands::cancelPress() {
  if (!waitingCommand_ || !lastPress_.mayBeHeldDown()) return false;
  waitingCommand_.reset();
  return true;
}

void Commands::forgetLastTouch() {
  page_.messages.clearPageMessage();
  touchedKey_.clear();
}

void Commands::startNewPage() {
  forgetLastTouch();
  if (!waitingCommand_) return;
  waitingCommand_.reset();
  page_.openPages.markAsSurprise();
  refusePress();
}

void Commands::run() {
  if (!waitingCommand_) return;
  const Choice *const choice = find(waitingCommand_->choice), *const target = find(waitingCommand_->target);
  // If the player can't have read the page yet, `touch` must refuse the press without waiting until he can.
  if (choice && paysOrDecides(*choice) && page_.openPages.canPlayerHaveReadPage() &&
      lastPress_.mayBeHeldDown())
    return;
  page_.messages.clearPageMessage();
  if (letGo()) return;
  const Command command = *std::exchange(waitingCommand_, {});
  if (!choice || (!target && !command.target.empty())) return refusePress();
  if (target)
    move(*choice, target);
  else
    touch(*choice, command.value);
}

const Choice* Commands::find(const std::string& meaning) const {
  return page_.view.findFirst([&](const Choice& each) { return meaningOf(each) == meaning; });
}

void Commands::execute(const std::string& line, double typedAt, const std::string& meaning) {
  page_.messages.clear();
  const std::vector<Choice>& choices = page_.view.choices();
  const Choice* const selected = page_.selection.selected();
  const bool isValue =
      selected && acceptsValue(*selected->view, line) && !line.starts_with(selected->number + ' ');
  if (isValue && !page_.selection.hasMovedSlider(*selected)) return touch(*selected, line, typedAt);
  const auto [choice, value, problem, isAmbiguous] = parseLine(choices, line);
  const bool hasLineUp = page_.view.findFirst([](const Choice& each) { return isLineUpSlot(*each.view); });
  const size_t arrow = hasLineUp ? line.find('>', 1) : line.npos;
  if (arrow != line.npos && !(choice && needsValue(*choice->view)))
    return moveByName(trim(line.substr(0, arrow)), trim(line.substr(arrow + 1)));
  if (choice && !meaning.empty() && meaning != meaningOf(*choice)) return refusePress();
  if (choice) return touch(*choice, value, typedAt);
  if (isValue && !isAmbiguous) return touch(*selected, line, typedAt);
  if (const Choice* const field = isAmbiguous ? nullptr : page_.selection.fieldFor(line))
    return touch(*field, line, typedAt);
  const bool isCovered =
      page_.view.page().dialog && !isAmbiguous && parseLine(choicesOf(page_.view.coveredPage()), line).choice;
  const Choice* const field = isAllDigits(line) ? page_.selection.fieldForText() : nullptr;
  showHint(isCovered ? closeWindowHint
           : field   ? problem + " To write this number, select \"" + nameOf(*field) + "\" first."
                     : problem);
}

// ---- Touches ----

// Returns a hint if the player must do something else before he can take the choice, or "".
std::string Commands::missingStep(const Choice& choice, const std::string& value, bool isTyped) const {
  const View& view = *choice.view;
  const bool mustSelect = choice.mustBeSelected && (isTyped || page_.selection.highlighted() != &choice);
  if (paysOrDecides(choice) && (mustSelect || lastPress_.isRepeated())) return confirmHint();
  if (acceptsValue(view, value)) return "";
  if (needsValue(view)) return valueHint(view);
  return value.empty() || value == hold ? "" : nameOf(choice) + " isn't a text field.";
}

void Commands::touch(const Choice& choice, const std::string& value, std::optional<double> typedAt) {
  Selection& selection = page_.selection;
  View& view = *choice.view;
  const Choice* const carried = selection.putDown();
  page_.view.turnToSheetWith(&choice);
  if (carried && isLineUpSlot(view)) return move(*carried, &choice);
  if (const std::string hint = missingStep(choice, value, typedAt.has_value()); !hint.empty())
    return selection.select(&choice), showHint(hint);
  if (selection.hasJustChanged(choice)) return refusePress();
  if (paysOrDecides(choice) && !page_.openPages.canPlayerHaveReadPage(typedAt.value_or(hostTime().realTime)))
    return refusePress();
  // The number can be meant for the tactics or the line-up, which open only after this decision.
  const bool isMenuWaiting = lastNumber_ == "t" || lastNumber_ == "c";
  if (isMatchDecision(choice) && isMenuWaiting && typedAt &&
      *typedAt < page_.openPages.touchedAt() + timeToRead)
    return refusePress();
  if (value == hold && !needsValue(view)) return heldKey_ = choice.key, pointer().press(view);
  if (canOnlyBeMoved(choice)) return selection.carry(choice);

  // After a typed line, nothing stays selected, so Enter takes the page's next step. An exit must not be selected when
  // the player comes back. During a match, the last choice is remembered, because the arrow keys continue there.
  const bool staysSelected = !choice.isExit && (!typedAt || needsValue(view) || isWatchingMatch());
  if (staysSelected)
    selection.markAsUsed(choice);
  else if (!isWatchingMatch())
    selection.select(nullptr);
  page_.openPages.recordTouch(!choice.isExit && !paysOrDecides(choice));
  if (value.empty() && !match::MatchScene::current() && !isSwipe(choice)) touchedKey_ = choice.key;
  if (isLineUpSlot(view)) selection.select(&choice);
  if (isTabOfPage(view)) page_.view.turnToSheet(1);
  lastNumber_ = choice.number;
  terminal::use(choice, value);
}

bool Commands::letGo() {
  if (std::exchange(heldKey_, "").empty()) return false;
  pointer().release();
  return true;
}

// A held button repeats its action, but the next time the action may need a confirmation. Then the player still
// releases the mouse button or presses Enter. This must not confirm the action.
void Commands::letGoBeforeConfirmation() {
  const Choice* const held = page_.view.find(heldKey_);
  if (!held || !held->mustBeSelected) return;
  page_.selection.select(nullptr);
  letGo();
}

void Commands::showEffect() {
  if (touchedKey_.empty()) return;
  page_.messages.clearPageMessage();
  const Choice* const touched = page_.view.find(std::exchange(touchedKey_, ""));
  if (touched && !isTabOfPage(*touched->view)) page_.view.turnToSheetWith(touched);
}

void Commands::explainMissingEffect() {
  if (touchedKey_.empty() || hostTime().realTime < page_.openPages.touchedAt() + patience) return;
  const Choice* const touched = page_.view.find(touchedKey_);
  const bool isPlace = touched && isLineUpSlot(*touched->view);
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
  View& movedView = *moved.view;
  const bool areBothSlots = target && isLineUpSlot(movedView) && isLineUpSlot(*target->view);
  Node& targetNode = target ? static_cast<Node&>(*target->view) : stage().root();
  if ((!target || areBothSlots) && drag(movedView, targetNode)) return;
  // The first slot may be empty, so try the reverse.
  if (!areBothSlots || !drag(*target->view, movedView)) showHint("You can't move this now.");
}

}  // namespace club::terminal
