#include "terminal/Terminal.h"

#include <algorithm>
#include <sstream>

#include "game/match/MatchEvents.h"
#include "game/team/PitchToken.h"
#include "host/Controls.h"
#include "host/Labels.h"
#include "host/Pointer.h"
#include "host/Stage.h"
#include "host/TreeText.h"
#include "libs/Debug.h"
#include "libs/Text.h"
#include "terminal/Fingerprint.h"
#include "terminal/Labels.h"
#include "terminal/Lists.h"
#include "terminal/MatchView.h"
#include "terminal/Objects.h"
#include "terminal/ParsedLine.h"
#include "terminal/Touch.h"
#include "tessel/ClickGate.h"
#include "tessel/ExitWarning.h"
#include "tessel/SceneStack.h"
#include "tessel/Startup.h"
#include "tessel/control/ButtonGroup.h"

namespace club::terminal {
namespace {

using Key = TerminalInput::Key;

constexpr const char* welcome = "Select with arrows or mouse, and press Enter. q quits, ? shows all keys.";
constexpr const char* help =
    "Arrows, Tab    select          Enter, click  confirm the selection\n"
    "7 or tact      select by number, or by the start of a name\n"
    "PgDn or n      more            Esc or b      go back\n"
    "1 Ann          type Ann into field 1\n"
    "Space          pick up a player, or a role such as captain; Enter puts it down\n"
    "4 > 7          move 4 to 7, like dragging with the mouse\n"
    "3 hold         hold 3 until you press Enter, like holding the mouse button\n"
    "q              quit\n"
    "! new or waiting   ● selected   ✓ done   × locked   ▸ next step";
constexpr const char* pageChangedHint = "The page has just changed. Please select again.";
constexpr const char* newPriceHint = "The price has changed. Please select this again to pay.";
constexpr const char* closeWindowHint = "Close this window first.";
constexpr const char* confirmHereHint = "This was on another page. Select it again to confirm.";
constexpr const char* clickAgainHint = "Now press Enter, or click again.";
constexpr const char* clickButtonHint = "Now press Enter, or click the button at the end of the row.";
constexpr const char* selectHint = "Select something, or type its number or name.";
constexpr const char* nothingChangedHint = "Nothing has changed.";
constexpr const char* alreadySelectedHint = "This is already selected.";
constexpr const char* movingHint = "To move something here, press Space on it first.";
constexpr const char* hintGap = "   ";
constexpr size_t minPromptWidth = 4;  // "> ", and two spaces before the hints
constexpr std::string_view exitCommands[] = {"q", "quit", "exit"};

// In seconds
constexpr double patience = 1;
constexpr double idlePause = 0.25;
constexpr double longPress = 0.3;
constexpr double rereadingTime = 2;
constexpr double matchRedrawInterval = 0.06;

bool worksOnAnyPage(const std::string& line) { return line.empty() || line == "b"; }

bool isLastRow(const Node& row) {
  const auto* list = dynamic_cast<const ScrollList*>(row.parent());
  return list && row.name == std::to_string(list->count() - 1);
}

bool hasSubject(const Page& page) { return std::ranges::any_of(page.body, &Section::isMainActionSubject); }

// A new object is filled in the next frame.
bool hasNewPart(const Node& node) { return !stage().hasStarted(node) || hasVisibleChild(node, hasNewPart); }

bool isMovable(const Choice& choice) { return isLineUpSlot(*choice.view) || isDraggableMarker(*choice.view); }

bool repeatsWhileHeld(const Choice& choice) {
  const auto* button = dynamic_cast<const VmButton*>(&*choice.view);
  return button && button->repeatsWhileHeld();
}

bool canOnlyBeMoved(const Choice& choice) {
  const auto* slot = dynamic_cast<const team::PitchToken*>(&*choice.view);
  return slot && !slot->clicked;
}

bool canPauseMatch() { return isWatchingMatch() && !match::MatchScene::current()->isEnding(); }

// Returns false for tabs that change only a section of the page. A long list of tabs is a `ScrollList`.
bool isTabOfPage(const View& view) {
  if (const auto* const list = nearest<const ScrollList>(view.parent()); list && list->name == "tabs")
    return true;
  const auto* const tabs = nearest<const ButtonGroup>(view.parent());
  return tabs && !hasRole(*tabs, innerTabsRole);
}

}  // namespace

Terminal::Terminal(Host& host, std::FILE* output)
    : host_(host), console_(output), window_(console_.window()), lastNonEmptyPageAt_(now()) {
  say(welcome);
}

// ---- The page ----

// The screen is empty during a request and incomplete while it opens, so the last page stays visible for up to
// a second.
void Terminal::readPage() {
  const bool isOpening = hasNewPart(stage().root());
  if (const auto row = isWatchingMatch() ? nullptr : expandLists(stage().root())) {
    rowToScrollTo_ = row;
    if (isLastRow(*row)) listScrolledToEnd_ = row->parent()->sharedThis<Node>();
  }
  Page page = pageOf(stage().root());
  if (isWatchingMatch() || (!isEmpty(page) && !isOpening)) lastNonEmptyPageAt_ = now();
  if (now() > lastNonEmptyPageAt_ && now() < lastNonEmptyPageAt_ + patience) return;
  if (const auto* const match = match::MatchScene::current()) {
    // The labels stay the same while the mouse button is down, because nothing may move under the mouse.
    addMatchInfo(*match, page, selection_.selected() && !mousePressedAt_);
    keepMenuVisible(*match, page, matchMenu_);
    if (matchPause_) page.score = scoreLine(*match) + "  (the match is paused)";
  } else {
    matchMenu_ = {};
  }
  updatePage(std::move(page));
  const auto scrolledRow = rowToScrollTo_.lock();
  const auto isInRow = [&](const Choice& choice) {
    return scrolledRow && scrolledRow->contains(&*choice.view);
  };
  if (const Choice* const choice = view_.findFirst(isInRow)) {
    if (!hasSubject(view_.page())) view_.turnToSheetWith(choice);
    rowToScrollTo_.reset();
  }
  if (isEffectAwaited_ && now() > touchedAt_ + patience) {
    const Choice* const touched = view_.find(lastTouchedChoiceKey_);
    const bool isPlace = touched && (isLineUpSlot(*touched->view) || !asTouchableView(*touched->view));
    messageLine_.say(touched && touched->isChosen() ? alreadySelectedHint
                     : isPlace                      ? movingHint
                                                    : nothingChangedHint,
                     true);
  }
}

void Terminal::updatePage(Page page) {
  const bool isNewPage = !seenPages_.isCurrentPage(page), wasAtEnd = view_.isOnLastSheet();
  choiceNumbers_.assign(page, !isNewPage && seenPages_.canPlayerHaveNoticedPage(now()));
  if (isNewPage) {
    seenPages_.position() = selection_.position();
    pickedUp_ = {};
    messageLine_.clearPageMessage();
    lastTouchedChoiceKey_.clear();
    isEffectAwaited_ = false;
    if (pendingCommand_ && worksOnAnyPage(pendingCommand_->line))
      pendingCommand_.reset(), showHint(pageChangedHint);
  }
  messageLine_.update(page.notices, isWatchingMatch() && !isConfirmingExit_);
  const bool hasChanged = view_.show(std::move(page), window_, messageLine_.text());
  if (hasChanged && std::exchange(isEffectAwaited_, false)) messageLine_.clearPageMessage();
  seenPages_.record(view_.page(), view_.choices(), now(), touchedAt_);
  if (view_.hasMatchDecision()) decisionShownAt_ = now();
  if (isNewPage) selection_.startNewPage(seenPages_.position());
  const auto list = listScrolledToEnd_.lock();
  const auto& dialog = view_.page().dialog;
  const bool showsList =
      list && list->isVisible() && (!dialog || dialog->contains(&*list)) && !hasSubject(view_.page());
  if (showsList && (isNewPage || wasAtEnd)) view_.turnToSheet(view_.sheetCount());

  const Choice* const tutorialTarget = view_.tutorialTarget();
  const std::string tutorialTargetKey = tutorialTarget ? tutorialTarget->key : "";
  if (std::exchange(tutorialTargetKey_, tutorialTargetKey) != tutorialTargetKey)
    view_.turnToSheetWith(tutorialTarget);
  const Choice* const touched = view_.find(lastTouchedChoiceKey_);
  if (hasChanged && touched && !isTabOfPage(*touched->view)) view_.turnToSheetWith(touched);
}

std::string Terminal::page(Window window) const {
  PageView view = view_;
  view.resize(window, messageLine_.text());
  return withoutStyles(join(view.lines(), "\n"));
}

std::string Terminal::promptText() const {
  const Choice* const field = selection_.fieldForText();
  const std::string line = (field ? nameOf(*field) : "") + "> " + partialInput_;
  const size_t width = displayWidth(line), maxWidth = window_.columns - 2;
  return width <= maxWidth ? line : line.substr(truncateToWidth(line, width - maxWidth + 1).size());
}

bool Terminal::isHelpOpen() const { return messageLine_.text().ends_with(help); }

std::string Terminal::keyHints() const { return join(hints(), hintGap); }

Lines Terminal::hints() const {
  if (!partialInput_.empty()) {  // Enter executes the typed text instead of the highlighted choice
    const Choice* const typedChoice = parseLine(view_.choices(), partialInput_).choice;
    return {typedChoice ? "Enter: " + distinctNameOf(*typedChoice, view_.choices()) : ""};
  }
  if (isHelpOpen()) return {"Enter: close help"};
  if (isConfirmingExit_) return {"Enter: keep playing"};
  const Choice *const selected = selection_.highlighted(),
                      *const enterChoice =
                          selection_.confirmingButton() ? selection_.confirmingButton() : selected,
                      *const suggested = selection_.suggested();
  const std::string sheetHint = view_.sheetCount() == 1 ? ""
                                : view_.isOnLastSheet() ? "PgDn: top"
                                                        : "PgDn: more";
  if (const Choice* const carried = pickedUp_.isCarried ? view_.find(pickedUp_.key) : nullptr) {
    const std::string moving = "Moving " + nameOf(*carried);
    Lines hints = !selected || selected == carried ? Lines{moving + ": select a player"}
                                                   : Lines{moving, "Enter: move to " + nameOf(*selected)};
    if (!sheetHint.empty()) hints.push_back(sheetHint);
    hints.push_back("Esc: cancel");
    return hints;
  }
  const bool turnsSheet = !enterChoice && canTurnSheetWithEnter();
  Lines hints;
  if (selected && dynamic_cast<const Slider*>(&*selected->view)) hints = {"Left/Right: " + nameOf(*selected)};
  if (enterChoice && !needsValue(*enterChoice->view))
    hints.push_back((enterChoice != selected        ? "Enter: go to "
                     : canOnlyBeMoved(*enterChoice) ? "Enter: move "
                                                    : "Enter: ") +
                    distinctNameOf(*enterChoice, view_.choices()));
  else if (turnsSheet)
    hints.push_back("Enter: more");
  else if (suggested && (!enterChoice || !selection_.selected()))
    hints.push_back("Tab, then Enter: " + nameOf(*suggested));
  else if (!enterChoice && !view_.choices().empty() && !isWatchingMatch())
    hints.push_back("Arrows: select");
  if (selected && isLineUpSlot(*selected->view) && !canOnlyBeMoved(*selected))
    hints.push_back("Space or drag: move");
  if (enterChoice && repeatsWhileHeld(*enterChoice)) hints.push_back("Hold Enter: repeat");
  if (!sheetHint.empty() && !turnsSheet) hints.push_back(sheetHint);
  if (isMatchPausedBySelection())
    hints.push_back("Esc: play on");
  else if (canPauseMatch() && !matchPause_ && !view_.choices().empty() &&
           (!enterChoice || view_.hasMatchDecision()))
    hints.push_back("Tab: pause and select");
  hints.push_back("?: help");
  while (hints.size() > 1 && displayWidth(join(hints, hintGap)) + minPromptWidth > window_.columns)
    hints.pop_back();
  return hints;
}

bool Terminal::isMatchPausedBySelection() const { return canPauseMatch() && selection_.selected(); }

bool Terminal::hasMatchDecisionExpired() const {
  const bool wasMadeByPlayer = decisionShownAt_ < touchedAt_ + patience;
  return !view_.hasMatchDecision() && now() < decisionShownAt_ + patience && !wasMadeByPlayer;
}

void Terminal::updateMatchPause() {
  const bool isTyping = !partialInput_.empty() && canPauseMatch(),
             mustPause = isConfirmingExit_ || isDialogOverMatch() || isTyping || isMatchPausedBySelection();
  if (mustPause != static_cast<bool>(matchPause_))
    matchPause_ =
        mustPause ? playback::gameSpeed().slowDownTo(playback::pauseSpeed) : playback::GameSpeed::Slowdown();
}

void Terminal::draw(const std::string& partialInput) {
  const Window window = console_.window();
  if (std::exchange(window_, window) != window) redraw();
  handleLongPress();
  if (std::exchange(partialInput_, partialInput) != partialInput || pendingCommand_) lastInputAt_ = now();
  const bool isMatchRunning = isWatchingMatch() && !matchPause_, isInUse = now() < lastInputAt_ + patience;
  if (!isInUse && now() < screenCheckedAt_ + (isMatchRunning ? matchRedrawInterval : idlePause)) return;
  if (checkIfPageMayHaveChanged() || isMatchRunning) readPage();
  executePendingCommand();
  updateMatchPause();
  drawPage();
}

bool Terminal::checkIfPageMayHaveChanged() {
  const bool isFirstRead = std::exchange(screenCheckedAt_, now()) < 0;
  const size_t fingerprint = fingerprintOf(stage().root());
  if (std::exchange(fingerprint_, fingerprint) != fingerprint) screenChangedAt_ = now();
  return isFirstRead || now() < std::max({screenChangedAt_, lastInputAt_, touchedAt_}) + rereadingTime;
}

void Terminal::drawPage() {
  const auto indexOf = [](const Choice* choice) {
    return choice ? std::optional(choice->index) : std::nullopt;
  };
  view_.resize(window_, messageLine_.text());
  seenPages_.recordPlaces(view_.clickAreas(), view_.choices(), now());
  const std::string prompt = promptText();
  const size_t promptWidth = displayWidth(prompt);
  const std::string hints(truncateToWidth(keyHints(), window_.columns - promptWidth - 2));
  const std::string gap(window_.columns - promptWidth - displayWidth(hints), ' ');
  console_.draw(
      paint(view_.lines(), indexOf(selection_.highlighted()), indexOf(view_.find(pickedUp_.key))).lines,
      paint({styled(Style::Bold, prompt) + gap + styled(Style::Caption, hints)}).lines.front(), promptWidth);
}

// ---- The selection ----

// A click on a sponsor's name must not sign his contract, so only a click on the button itself does.
bool Terminal::onlySelects(const ClickArea& area) const {
  const auto isButton = [&](const ClickArea& each) {
    return each.isLabelInRow && each.choiceIndex == area.choiceIndex;
  };
  return view_.choiceAt(area).hasConsequences && !isButton(area) &&
         std::ranges::any_of(view_.clickAreas(), isButton);
}

bool Terminal::moveSlider(const TerminalInput::InputEvent& event, const ClickArea* area) {
  const Choice* const choice = selection_.highlighted();
  const auto* const slider = choice ? dynamic_cast<const Slider*>(&*choice->view) : nullptr;
  const bool isLeft = event.key == Key::Left;
  if (!slider || (!area && !isLeft && event.key != Key::Right)) return false;
  constexpr double steps = 10;
  const auto [min, max, step] = slider->range();
  const double change = step > 0 ? step : (max - min) / steps;
  double value = slider->value() + (isLeft ? -change : change);
  if (area) {
    std::vector<ClickArea> sliderAreas;
    std::ranges::copy_if(view_.clickAreas(), std::back_inserter(sliderAreas), [&](const ClickArea& each) {
      return each.choiceIndex == area->choiceIndex && each.row == area->row;
    });
    if (area->from == sliderAreas.front().from) return true;
    const ClickArea& sliderLine = sliderAreas[sliderAreas.size() / 2];
    const size_t lastColumn = sliderLine.to - 1,
                 sliderColumn =
                     std::clamp(event.mousePosition.column, sliderLine.from, lastColumn) - sliderLine.from;
    value = min + (max - min) * static_cast<double>(sliderColumn) /
                      static_cast<double>(lastColumn - sliderLine.from);
  }
  if (value >= min && value <= max) submit(*choice, Value(value).text());
  return true;
}

void Terminal::drop(const Choice* target) {
  const auto [key, wasCarried] = std::exchange(pickedUp_, {});
  const Choice* const dropped = view_.find(key);
  if (!dropped || !target) return;
  if (dropped == target) return wasCarried ? void() : activate(*target);
  if (isDraggableMarker(*dropped->view)) selection_.select(dropped);
  submit(*dropped, "", target);
}

void Terminal::activate(const Choice& choice) {
  // The way out must not be selected when the player opens the page again.
  if (choice.isExit()) return selection_.select(nullptr), submit({"b"});
  selection_.markAsUsed(choice);
  submit(choice);
}

void Terminal::handleSpace() {
  const Choice* const choice = selection_.highlighted();
  const bool canPickUp = choice && isMovable(*choice) && !pickedUp_.isCarried;
  canPickUp ? pickUp(*choice) : execute("");
}

void Terminal::pickUp(const Choice& choice) {
  selection_.select(&choice);
  pickedUp_ = {choice.key, true};
}

// Somebody who is being moved comes along to the next sheet, where the player can put him down.
void Terminal::turnSheets(int count) {
  view_.turnSheets(count);
  const Choice* const moved = view_.find(pickedUp_.key);
  pickedUp_.isCarried = moved && isMovable(*moved);
  if (pickedUp_.isCarried)
    selection_.select(
        view_.findFirst([&](const Choice& each) { return isMovable(each) && view_.isOnSheet(each); }));
}

void Terminal::handleLongPress() {
  if (!mousePressedAt_ || isHoldingTouch_ || now() < *mousePressedAt_ + longPress) return;
  const Choice* const pressed = view_.find(pickedUp_.key);
  if (pressed && pressed == selection_.selected() && repeatsWhileHeld(*pressed)) submit(*pressed, "hold");
}

// A click on a hint such as "PgDn: more" does the same as its key.
void Terminal::clickHint(size_t column) {
  if (!partialInput_.empty()) return;
  const std::pair<std::string_view, TerminalInput::InputEvent> keys[] = {
      {"Enter", {Key::Line}},  {"Tab", {Key::Next}},   {"PgDn", {Key::PageDown}},
      {"Space", {Key::Space}}, {"Esc", {Key::Escape}}, {"?", {Key::Line, "?"}}};
  size_t from = window_.columns - std::min(window_.columns, displayWidth(keyHints()));
  for (const std::string& hint : hints()) {
    const size_t to = from + displayWidth(hint);
    if (column >= from && column < to)
      for (const auto& [name, event] : keys)
        if (hint.starts_with(name)) return handleInput(event);
    from = to + std::string_view(hintGap).size();
  }
}

bool Terminal::endsTyping(const TerminalInput::InputEvent& event) const {
  return event.key == Key::MousePress ? event.mousePosition.row < window_.rows
                                      : event.key >= Key::Up && event.key <= Key::Previous;
}

// The text that the player was typing belongs to the field whose prompt he saw.
void Terminal::keepTypedText() {
  const Choice* const field = selection_.fieldForText();
  std::string text = trim(std::exchange(partialInput_, ""));
  if (field && text.starts_with(field->number + ' ')) text = trim(text.substr(field->number.size()));
  if (!field || !acceptsValue(*field->view, text)) return;
  enterTypedText_ = [this, key = field->key, text] {
    const Choice* const target = view_.find(key);
    if (!target) return;
    use(*target, text);
  };
  selection_.select(field);  // the arrow keys start here
}

void Terminal::handleInput(const TerminalInput::InputEvent& event) {
  lastInputAt_ = now();
  if (endsTyping(event)) keepTypedText();
  // A longer text in the field may move the buttons beside it, so it waits until the mouse button is released.
  if (event.key != Key::MousePress && event.key != Key::MouseDrag) std::exchange(enterTypedText_, {})();
  const bool isMouse = event.key >= Key::MousePress && event.key <= Key::MouseRelease;
  if (!isMouse)
    messageLine_.clearPageMessage(), isEffectAwaited_ = false;  // nothing may move under the mouse
  if (event.key == Key::MouseRelease && std::exchange(mousePressedAt_, {}) && isHoldingTouch_ &&
      !pickedUp_.isCarried)
    return isHoldingTouch_ = false, pointer().release();
  if (isMouse && event.mousePosition.row >= window_.rows) {
    if (event.key != Key::MouseRelease) return;
    clickHint(event.mousePosition.column);
    if (!pickedUp_.isCarried) pickedUp_ = {};
    return;
  }
  const ClickArea* const area = view_.clickAreaAt(event.mousePosition.row, event.mousePosition.column);
  const Choice* const pointedChoice = area ? &view_.choiceAt(*area) : nullptr;
  switch (event.key) {
    case Key::Line: return execute(event.line);
    case Key::Escape: return execute("b");
    case Key::PageDown: return turnSheets(1);
    case Key::PageUp: return turnSheets(-1);
    case Key::Space: return handleSpace();
    case Key::MousePress:
      mousePressedAt_ = now();
      isClickOnSelection_ = pointedChoice && pointedChoice == selection_.selected();
      selection_.select(pointedChoice);
      if (!pickedUp_.isCarried) pickedUp_.key = pointedChoice ? pointedChoice->key : "";
      return;
    case Key::MouseDrag: return selection_.select(pointedChoice ? pointedChoice : view_.find(pickedUp_.key));
    case Key::MouseRelease:
      // In a match, "skip the match" may have replaced a harmless choice under the mouse.
      if (area && isInMatchMenu(*pointedChoice) && pointedChoice->hasConsequences && !isClickOnSelection_)
        return drop(nullptr), showHint(clickAgainHint);
      if (area && onlySelects(*area)) return drop(nullptr), showHint(clickButtonHint);
      return drop(area && moveSlider(event, area) ? nullptr : pointedChoice);
    default:
      if (hasMatchDecisionExpired()) return showHint(pageChangedHint);
      if (!moveSlider(event)) selection_.step(event.key);
  }
}

// ---- Commands ----

void Terminal::execute(const std::string& line) {
  const std::string text = trim(line);
  if (worksOnAnyPage(text) && isHelpOpen()) return messageLine_.clear();
  if (pickedUp_.isCarried && text.empty()) return drop(selection_.highlighted());
  if (pickedUp_.isCarried && text == "b") return pickedUp_ = {}, isHoldingTouch_ ? submit(Command()) : void();
  if (text == "b" && isMatchPausedBySelection()) return selection_.select(nullptr);
  const Choice* const selected = isConfirmingExit_ ? nullptr : selection_.selected();
  if (text.empty() && selected && selection_.highlighted() == selected && !selection_.confirmingButton())
    return activate(*selected);
  if (!selected || worksOnAnyPage(text)) return submit({text});
  const bool isValue = acceptsValue(*selected->view, text) && !text.starts_with(selected->number + ' ');
  isValue ? submit(*selected, text) : submit({text});
}

void Terminal::submit(const Choice& choice, std::string value, const Choice* target) {
  submit({choice.number, choice.key, std::move(value), target ? target->key : ""});
}

void Terminal::submit(Command command) {
  const std::string& line = command.line;
  if (std::ranges::count(exitCommands, line) > 0) return leave();
  const bool isExitCancelled = std::exchange(isConfirmingExit_, false) && worksOnAnyPage(line);
  messageLine_.clear();
  isEffectAwaited_ = false;
  lastTouchedChoiceKey_.clear();
  lastInputAt_ = now();
  seenPages_.recordInput(now());
  if (line == "n")
    turnSheets(1);
  else if (worksOnAnyPage(line) && !seenPages_.canPlayerHaveNoticedPage(now()))
    showHint(pageChangedHint);
  else if (!isExitCancelled)
    pendingCommand_ = std::move(command);
  console_.onInput();
}

void Terminal::executePendingCommand() {
  if (pendingCommand_ && std::exchange(isHoldingTouch_, false)) {
    pointer().release();
    if (pendingCommand_->line.empty()) pendingCommand_.reset();
    return;
  }
  if (pendingCommand_ && lastNonEmptyPageAt_ == now() && clickGate().isOpen()) {
    const Command command = *std::exchange(pendingCommand_, {});
    const Choice *const choice = view_.find(command.choiceKey), *const target = view_.find(command.targetKey);
    if (command.choiceKey.empty())
      executeNow(command.line);
    else if (choice && target)
      move(*choice, target);
    else if (choice && command.targetKey.empty())
      touch(*choice, command.value, choice->number);
    else if (command.targetKey.empty() && parseLine(view_.choices(), command.line).choice)
      touch(command.line);
    else
      showHint(pageChangedHint);
  }
  // The player can go back even from an empty screen.
  if (pendingCommand_ && now() >= lastNonEmptyPageAt_ + patience && worksOnAnyPage(pendingCommand_->line))
    if (std::exchange(pendingCommand_, {})->line == "b") goBack();
  if (!queuedMenuItem_ || !clickGate().isOpen()) return;
  const auto* const match = match::MatchScene::current();
  if (!match || match->isEnding()) return queuedMenuItem_.reset(), messageLine_.clearPageMessage();
  const Choice* const item = view_.find(queuedMenuItem_->key);
  if (!item || !asTouchableView(*item->view) ||
      (item->hasConsequences && textWithoutCountdowns(*item) != textWithoutCountdowns(*queuedMenuItem_)))
    return;
  queuedMenuItem_.reset();
  messageLine_.clearPageMessage();
  use(*item, "");
}

void Terminal::executeNow(const std::string& line) {
  std::istringstream words(line);
  std::string command, argument;
  std::getline(words >> command >> std::ws, argument);
  if (command.empty())
    handleEnter();
  else if (command == "b")
    goBack();
  else if (command == "?")
    say(help);
  else if (!runDeveloperCommand(command, argument))
    touch(line);
}

bool Terminal::checkPlayerHasRead(const std::string& line, const Choice& choice) {
  const size_t earlierSheet = view_.sheetNumber();
  const bool wasRead = seenPages_.hasPlayerRead(line, choice);
  view_.turnToSheetWith(&choice);
  if (choice.hasConsequences && view_.sheetNumber() != earlierSheet) return showHint(confirmHereHint), false;
  if (!wasRead) showHint(pageChangedHint);
  return wasRead;
}

void Terminal::touch(const std::string& line) {
  const auto [choice, argument, problem, isAmbiguous] = parseLine(view_.choices(), line);
  const size_t arrow = line.find('>', 1);
  if (arrow != line.npos && !(choice && needsValue(*choice->view)))
    return move(trim(line.substr(0, arrow)), trim(line.substr(arrow + 1)));
  if (!choice) {
    if (line == "help") return say(help);
    const Choice* const field = isAmbiguous ? nullptr : selection_.fieldForText();
    if (field && acceptsValue(*field->view, line)) return touch(field->number + ' ' + line);
    const bool isCovered =
        view_.page().dialog && !isAmbiguous && parseLine(choicesOf(view_.coveredPage()), line).choice;
    return showHint(isCovered ? closeWindowHint : problem);
  }
  touch(*choice, argument, line);
}

void Terminal::touch(const Choice& choice, const std::string& argument, const std::string& line) {
  const Choice* const moved = pickedUp_.isCarried ? view_.find(pickedUp_.key) : nullptr;
  pickedUp_ = {};
  if (!checkPlayerHasRead(line, choice)) return;
  if (!line.empty() && seenPages_.detectNewPrice(choice)) return showHint(newPriceHint);
  if (isWatchingMatch()) selection_.markAsUsed(choice);  // a selection would keep the match paused
  View& view = *choice.view;
  if (moved && (isLineUpSlot(view) || !asTouchableView(view))) return move(*moved, &choice);
  if (isInMatchMenu(choice) && !asTouchableView(view)) return queueMenuItem(choice);
  if (argument == "hold" && !needsValue(view)) {
    pointer().press(view);
    isHoldingTouch_ = true;
    return mousePressedAt_ ? void() : showHint("Press Enter to let go.");
  }
  if (needsValue(view) && !acceptsValue(view, argument))
    return selection_.select(&choice), showHint(valueHint(view));
  if (!argument.empty() && !acceptsValue(view, argument))
    return showHint(nameOf(choice) + " isn't a text field.");
  if (canOnlyBeMoved(choice)) return pickUp(choice);
  touchedAt_ = now();
  if (dynamic_cast<const InputField*>(&view)) selection_.markAsUsed(choice);
  if (argument.empty() && !match::MatchScene::current() && !isSwipe(choice)) isEffectAwaited_ = true;
  if (isLineUpSlot(view)) selection_.select(&choice);
  isHoldingTouch_ = argument.empty() && isDraggableMarker(view);
  if (isHoldingTouch_) pickUp(choice);
  if (isTabOfPage(view)) view_.turnToSheet(1);
  lastTouchedChoiceKey_ = choice.key;
  use(choice, argument);
}

// The match hides its menu while the player has to decide.
void Terminal::queueMenuItem(const Choice& item) {
  queuedMenuItem_ = item;
  if (item.hasConsequences) send(match::DecisionLeftToComputer);
  showHint(std::string(view_.hasMatchDecision() && !item.hasConsequences ? "First make your choice. " : "") +
           "This will happen when play continues.");
}

void Terminal::move(const std::string& movedName, const std::string& targetName) {
  const ParsedLine moved = parseLine(view_.choices(), movedName),
                   target = targetName.empty() ? ParsedLine() : parseLine(view_.choices(), targetName);
  pickedUp_ = {};
  for (const ParsedLine* each : {&moved, &target})
    if (!each->problem.empty()) return showHint(each->problem);
  move(*moved.choice, target.choice);
}

void Terminal::move(const Choice& moved, const Choice* target) {
  pickedUp_ = {};
  if (!seenPages_.hasPlayerRead(moved.number, moved) ||
      (target && !seenPages_.hasPlayerRead(target->number, *target)))
    return showHint(pageChangedHint);
  View& movedView = *moved.view;
  const bool areBothSlots = target && isLineUpSlot(movedView) && isLineUpSlot(*target->view);
  Node& targetNode = target ? static_cast<Node&>(*target->view) : stage().root();
  if ((!target || areBothSlots || isDraggableMarker(movedView)) && drag(movedView, targetNode)) return;
  // The first slot may be empty, so try the reverse.
  if (!areBothSlots || !drag(*target->view, movedView)) showHint("You can't move this now.");
}

bool Terminal::canTurnSheetWithEnter() const { return view_.sheetCount() > 1 && !selection_.suggested(); }

void Terminal::handleEnter() {
  if (const Choice* const button = selection_.confirmingButton()) return selection_.select(button);
  if (const Choice* const choice = selection_.highlighted()) {
    if (choice->isExit()) return goBack();
    if (!choice->isMainAction) selection_.markAsUsed(*choice);
    touch(*choice, "", "");
  } else if (canTurnSheetWithEnter()) {
    view_.turnSheets(1);
  } else if (!view_.choices().empty() &&
             (!match::MatchScene::current() || matchPause_ || view_.hasMatchDecision())) {
    const Choice* const suggested = selection_.suggested();
    showHint(suggested ? "Press Tab to select \"" + nameOf(*suggested) +
                             "\", and then Enter. This prevents mistakes."
                       : selectHint);
  }
}

void Terminal::goBack() {
  touchedAt_ = now();
  view_.page().exits.empty() ? host_.pressBackKey() : use(view_.page().exits.front(), "");
}

void Terminal::leave() {
  const std::string unsavedWarning =
                        messageLine_.warning.empty() ? "" : "You will lose unsaved changes if you leave now.",
                    warning = isConfirmingExit_ ? "" : trim(unsavedWarning + " " + exitWarning());
  if (warning.empty()) return host_.quit();
  isConfirmingExit_ = true;
  pickedUp_ = {};
  say(warning + " Type q to leave, or press Enter to keep playing.");
  redraw();
}

void open(const std::string& path, const Args& args) {
  const auto& routes = registeredEntries<RoutePath>();
  const auto route = std::ranges::find(routes, path, &RoutePath::path);
  route == routes.end() ? void(scenes().push(path, args))
                        : go(ScreenCall{{route->path.data(), Screen::Kind::Route}, args});
}

bool Terminal::runDeveloperCommand(const std::string& command, const std::string& argument) {
  if (command == "server") {
    if (!changeServerTo(argument)) say("This server can't be trusted.");
  } else if (command == "tree") {
    print(club::treeText(stage().root()));
    say("The object tree is in the log.");
  } else if (command == "open" && argument.find('/') != argument.npos) {
    const std::string path = normalizeModulePath(trim(argument));
    if (match::isMatchScreen(path) || match::MatchScene::current())
      say("You can't open or leave a match like this.");
    else
      open(path);
  } else if (const auto object = command == "tap" ? stage().root().find(trim(argument)) : nullptr) {
    tap(*object);
  } else {
    return false;
  }
  return true;
}

}  // namespace club::terminal
