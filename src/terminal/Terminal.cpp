#include "terminal/Terminal.h"

#include <algorithm>
#include <functional>
#include <sstream>

#include "game/items/ItemBox.h"
#include "game/match/MatchEvents.h"
#include "game/team/PitchToken.h"
#include "host/Controls.h"
#include "host/Labels.h"
#include "host/Pointer.h"
#include "host/Stage.h"
#include "host/TreeText.h"
#include "libs/Debug.h"
#include "libs/Text.h"
#include "terminal/Consequences.h"
#include "terminal/DisplayWidth.h"
#include "terminal/Fingerprint.h"
#include "terminal/Labels.h"
#include "terminal/Lists.h"
#include "terminal/MatchView.h"
#include "terminal/Objects.h"
#include "terminal/ParsedLine.h"
#include "terminal/Pitch.h"
#include "terminal/Texts.h"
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
constexpr const char* selectHint = "Select something, or type its number or name.";
constexpr const char* nothingChangedHint = "Nothing has changed.";
constexpr const char* alreadySelectedHint = "This is already selected.";
constexpr const char* movingHint = "To move something here, press Space on it first.";
constexpr const char* hintGap = "   ";
constexpr size_t promptWidth = 4;  // "> ", and two spaces before the hints
constexpr std::string_view exitCommands[] = {"q", "quit", "exit"};

// In seconds
constexpr double patience = 1;
constexpr double idlePause = 0.25;
constexpr double reactionTime = 0.25;
constexpr double longPress = 0.3;
constexpr double rereadingTime = 2;
constexpr double matchRedrawInterval = 0.06;

bool worksOnAnyPage(const std::string& line) { return line.empty() || line == "b"; }

const Node* tabsAround(const View& button) { return nearest<const ButtonGroup>(button.parent()); }

bool isLastRow(const Node& row) {
  const auto* list = dynamic_cast<const ScrollList*>(row.parent());
  return list && row.name == std::to_string(list->count() - 1);
}

bool hasSubject(const Page& page) { return std::ranges::any_of(page.body, &Section::isMainActionSubject); }

bool isChosen(const Choice& choice) {
  return (choice.label.empty() ? join(choice.textsInRow, " ") : choice.label).find("(chosen)") !=
         std::string::npos;
}

// True for "diamonds 1200" at the top of the page
bool isBalance(const Choice& choice) {
  return choice.isOnAllSheets && endsWithAmount(choice) && !tabsAround(*choice.view);
}

// Keeps the line's width, because the balances end at the edge of the window.
void replaceBalance(const std::string& old, const std::string& now, Lines& screen) {
  const auto line =
      std::ranges::find_if(screen, [&](const std::string& each) { return each.find(old) != each.npos; });
  if (line == screen.end()) return;
  const size_t width = line->size();
  line->replace(line->find(old), old.size(), now);
  while (line->size() > width && line->find("  ") != line->npos) line->erase(line->find("  "), 1);
  if (line->size() < width) line->insert(std::min(line->find("  "), line->size()), width - line->size(), ' ');
}

// True for one of several crests, players or other things of which the player selects one
bool isOption(const Choice& choice) {
  const Node* ancestor = choice.view->parent();
  while (ancestor && !hasRole(*ancestor, optionsRole)) ancestor = ancestor->parent();
  return ancestor;
}

bool isInList(const Choice& choice) { return nearest<const ScrollList>(choice.view->parent()); }

bool isFreeMainAction(const Choice& choice) { return choice.isMainAction && !isPurchase(*choice.view); }

bool isExit(const Choice& choice) { return choice.number.empty(); }  // only exits have no number

bool onlyInforms(const Choice& choice) {
  return isExit(choice) || tabsAround(*choice.view) || nearest<ItemBox>(&*choice.view);
}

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

// Returns false for tabs that change only a section of the page.
bool isTabOfPage(const View& view) {
  const Node* const tabs = tabsAround(view);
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
    addMatchInfo(*match, page, selectedChoice() && !mousePressedAt_);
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
  if (const auto row = std::ranges::find_if(choices_, isInRow); row != choices_.end()) {
    if (!hasSubject(page_)) turnToSheetWith(row->key);
    rowToScrollTo_.reset();
  }
  if (pageBeforeTouch_ && now() > touchedAt_ + patience) {
    const Choice* const touched = find(lastTouchedChoiceKey_);
    const bool isPlace = touched && (isLineUpSlot(*touched->view) || !asTouchableView(*touched->view));
    messageLine_.say(touched && isChosen(*touched) ? alreadySelectedHint
                     : isPlace                     ? movingHint
                                                   : nothingChangedHint,
                     true);
  }
}

void Terminal::updatePage(Page page) {
  const bool isNewPage = !seenPages_.isCurrentPage(page), wasAtEnd = sheetNumber_ == sheetCount_;
  choiceNumbers_.assign(page, !isNewPage && seenPages_.canPlayerHaveNoticedPage(now()));
  if (page.dialog == page_.dialog) page.minBoxWidth = page_.minBoxWidth, page.minBoxRows = page_.minBoxRows;
  const bool hasChanged = page != page_;
  page_ = std::move(page);
  choices_ = choicesOf(page_);
  std::erase_if(clickAreas_, [&](const ClickArea& area) { return area.choiceIndex >= choices_.size(); });
  if (isNewPage) {
    seenPages_.position() = {sheetNumber_, selectedChoiceKey_, usedChoiceMeaning_};
    select(nullptr);
    forgetPickedUpChoice();
    messageLine_.clearPageMessage();
    lastEditedField_.reset();
    pageBeforeTouch_.reset();
    lastTouchedChoiceKey_.clear();
    if (pendingLine_ && worksOnAnyPage(*pendingLine_)) pendingLine_.reset(), showHint(pageChangedHint);
  }
  seenPages_.record(page_, choices_, now(), touchedAt_);
  if (isNewPage) {
    const SeenPages::Position& position = seenPages_.position();
    sheetNumber_ = position.sheetNumber;
    // The player continues in a list where he was. Elsewhere, the page's main action is next.
    const Choice* const last = isWatchingMatch() ? nullptr : find(position.selectedChoiceKey);
    if (last && (isInList(*last) || std::ranges::none_of(choices_, isFreeMainAction)))
      selectedChoiceKey_ = last->key, usedChoiceMeaning_ = position.usedChoiceMeaning;
  }
  messageLine_.update(page_.notices, isWatchingMatch() && !isConfirmingExit_);
  if (pageBeforeTouch_ && page_ != *pageBeforeTouch_)
    messageLine_.clearPageMessage(), pageBeforeTouch_.reset();
  const Window sheetSize = messagesAndSheetSize(window_).second;
  if (hasChanged || std::exchange(sheetSize_, sheetSize) != sheetSize) {
    const Sheet sheet = layOutSheet(sheetSize);
    sheetCount_ = sheet.count;
    if (isShownAsBox(page_, sheetSize))
      page_.minBoxWidth = displayWidth(sheet.lines.front()), page_.minBoxRows = sheet.lines.size() - 2;
  }
  const auto list = listScrolledToEnd_.lock();
  const bool showsList =
      list && list->isVisible() && (!page_.dialog || page_.dialog->contains(&*list)) && !hasSubject(page_);
  if (showsList && (isNewPage || wasAtEnd)) sheetNumber_ = sheetCount_;
  sheetNumber_ = std::min(sheetNumber_, sheetCount_);

  const auto tutorialTarget = std::ranges::find_if(choices_, &Choice::isTutorialTarget);
  const std::string tutorialTargetKey = tutorialTarget == choices_.end() ? "" : tutorialTarget->key;
  if (std::exchange(tutorialTargetKey_, tutorialTargetKey) != tutorialTargetKey)
    turnToSheetWith(tutorialTargetKey);
  const Choice* const touched = find(lastTouchedChoiceKey_);
  if (hasChanged && touched && !isTabOfPage(*touched->view)) turnToSheetWith(touched->key);
}

void Terminal::turnToSheet(size_t sheetNumber) {
  if (std::exchange(sheetNumber_, sheetNumber) != sheetNumber) seenPages_.forgetShownChoices();
}

Sheet Terminal::layOutSheet(Window window) const {
  return isWatchingMatch() ? layOutMatch(*match::MatchScene::current(), page_, window, sheetNumber_)
                           : layOut(page_, window, sheetNumber_);
}

void Terminal::turnToSheetWith(const std::string& choiceKey) {
  if (const Choice* const choice = isWatchingMatch() ? nullptr : find(choiceKey))
    turnToSheet(sheetNumberFor(*choice, page_, messagesAndSheetSize(window_).second, sheetNumber_));
}

std::pair<Lines, Window> Terminal::messagesAndSheetSize(Window window) const {
  Lines lines = wrapped(messageLine_.text(), window.columns);
  lines.resize(std::clamp<size_t>(lines.size(), 1, window.rows / 2));
  window.rows -= lines.size();
  return {std::move(lines), window};
}

Lines Terminal::windowLines(Window window) const {
  auto [messageLines, sheetSize] = messagesAndSheetSize(window);
  auto [lines, bars, sheets] = layOutSheet(sheetSize);
  if (isShownAsBox(page_, sheetSize)) lines = placeOverScreen(lines, sheetSize);
  lines.resize(std::max(lines.size() + bars.size(), sheetSize.rows) - bars.size());
  append(lines, std::move(bars));
  for (const std::string& line : messageLines) lines.push_back(styled(Style::Message, line));
  lines.resize(std::min(lines.size(), window.rows));
  return lines;
}

Lines Terminal::placeOverScreen(const Lines& box, Window window) const {
  // Small boxes end in the same row, so that their buttons stay under the mouse during a conversation.
  const size_t width = displayWidth(box.front()), left = (window.columns - width) / 2,
               freeRows = window.rows - std::min(window.rows, box.size()),
               above = freeRows - std::min(freeRows / 2, window.rows / 3);
  Lines screen = screenPathUnderDialog_ == page_.screenPath ? screenUnderDialog_ : Lines();
  screen.resize(window.rows);
  for (size_t row = 0; row < window.rows; ++row) {
    const std::string screenLine = padded(screen[row], left + width);
    const size_t from = truncateToWidth(screenLine, left).size(),
                 to = truncateToWidth(screenLine, left + width).size();
    const bool isBox = row >= above && row < above + box.size();
    screen[row] = isBox ? styled(Style::Faint, screenLine.substr(0, from)) + box[row - above] +
                              styled(Style::Faint, screenLine.substr(to))
                        : styled(Style::Faint, screen[row]);
  }
  return screen;
}

std::string Terminal::page(Window window) const { return withoutStyles(join(windowLines(window), "\n")); }

std::string Terminal::promptText(const std::string& partialInput) const {
  const Choice* const field = fieldForText();
  const std::string line = (field ? nameOf(*field) : "") + "> " + partialInput;
  const size_t width = displayWidth(line), maxWidth = window_.columns - 2;
  return width <= maxWidth ? line : line.substr(truncateToWidth(line, width - maxWidth + 1).size());
}

bool Terminal::isHelpOpen() const { return messageLine_.text().ends_with(help); }

std::string Terminal::keyHints() const {
  if (!partialInput_.empty()) {  // Enter executes the typed text instead of the highlighted choice
    const Choice* const typedChoice = parseLine(choices_, partialInput_).choice;
    return typedChoice ? "Enter: " + distinctNameOf(*typedChoice, choices_) : "";
  }
  if (isHelpOpen()) return "Enter: close help";
  if (isConfirmingExit_) return "Enter: keep playing";
  const Choice *const selected = highlightedChoice(), *const enterChoice = choiceForEnter(),
                      *const suggested = suggestedChoice();
  if (dropsOnEnterOrClick_)
    return (!selected || selected->key == pickedUpChoiceKey_ ? "Select a player"
                                                             : "Enter: move to " + nameOf(*selected)) +
           hintGap + "Esc: cancel";
  const bool turnsSheet = !enterChoice && canTurnSheetWithEnter();
  Lines hints;
  if (selected && dynamic_cast<const Slider*>(&*selected->view)) hints = {"Left/Right: " + nameOf(*selected)};
  if (enterChoice && !needsValue(*enterChoice->view))
    hints.push_back((enterChoice != selected        ? "Enter: go to "
                     : canOnlyBeMoved(*enterChoice) ? "Enter: move "
                                                    : "Enter: ") +
                    distinctNameOf(*enterChoice, choices_));
  else if (turnsSheet)
    hints.push_back("Enter: more");
  else if (!enterChoice && suggested)
    hints.push_back("Tab, then Enter: " + nameOf(*suggested));
  else if (!enterChoice && !choices_.empty() && (!isWatchingMatch() || isMatchDecisionPending()))
    hints.push_back("Arrows: select");
  if (selected && isLineUpSlot(*selected->view) && !canOnlyBeMoved(*selected))
    hints.push_back("Space or drag: move");
  if (enterChoice && repeatsWhileHeld(*enterChoice)) hints.push_back("Hold Enter: repeat");
  if (sheetCount_ > 1 && !turnsSheet)
    hints.push_back(sheetNumber_ < sheetCount_ ? "PgDn: more" : "PgDn: top");
  if (isMatchPausedBySelection())
    hints.push_back("Esc: play on");
  else if (isWatchingMatch() && !matchPause_ && isMatchDecisionPending())
    hints.push_back("Tab: pause");
  hints.push_back("?: help");
  while (hints.size() > 1 && displayWidth(join(hints, hintGap)) + promptWidth > window_.columns)
    hints.pop_back();
  return join(hints, hintGap);
}

std::string Terminal::promptWithHints(const std::string& partialInput) const {
  const std::string line = promptText(partialInput);
  const size_t hintWidth = window_.columns - displayWidth(line) - 2;
  const std::string hints(truncateToWidth(keyHints(), hintWidth));
  return styled(Style::Bold, line) + std::string(hintWidth - displayWidth(hints) + 2, ' ') +
         styled(Style::Caption, hints);
}

bool Terminal::isMatchDecisionPending() const { return std::ranges::any_of(choices_, isMatchDecision); }

bool Terminal::isInMatchMenu(const Choice& choice) const {
  return std::ranges::count(matchMenu_.looseEntries, choice.key, &Entry::key) > 0;
}

bool Terminal::isMatchPausedBySelection() const { return canPauseMatch() && selectedChoice(); }

void Terminal::updateMatchPause(bool isTyping) {
  const bool isDeciding = canPauseMatch() && (isTyping || selectedChoice());
  const bool mustPause = isConfirmingExit_ || isDialogOverMatch() || isDeciding;
  if (mustPause != static_cast<bool>(matchPause_))
    matchPause_ =
        mustPause ? playback::gameSpeed().slowDownTo(playback::pauseSpeed) : playback::GameSpeed::Slowdown();
}

void Terminal::draw(const std::string& partialInput) {
  const Window window = console_.window();
  if (std::exchange(window_, window) != window) redraw();
  handleLongPress();
  const bool isTyping = std::exchange(partialInput_, partialInput) != partialInput || pendingLine_;
  if (isTyping) lastInputAt_ = now();
  const bool isMatchRunning = isWatchingMatch() && !matchPause_,
             isInUse = isTyping || now() < lastInputAt_ + patience;
  if (!isInUse && now() < screenCheckedAt_ + (isMatchRunning ? matchRedrawInterval : idlePause)) return;
  if (checkIfPageMayHaveChanged() || isMatchRunning || isInUse) readPage();
  executePendingInput();
  updateMatchPause(!partialInput.empty());
  drawPage(partialInput);
}

bool Terminal::checkIfPageMayHaveChanged() {
  const bool isFirstRead = std::exchange(screenCheckedAt_, now()) < 0;
  const size_t fingerprint = fingerprintOf(stage().root());
  if (std::exchange(fingerprint_, fingerprint) != fingerprint) screenChangedAt_ = now();
  const bool hasSizeChanged = messagesAndSheetSize(window_).second != sheetSize_;
  return isFirstRead || hasSizeChanged ||
         now() < std::max({screenChangedAt_, lastInputAt_, touchedAt_}) + rereadingTime;
}

// A reward can change a balance while its dialog is open.
void Terminal::updateBalancesUnderDialog() {
  for (Choice& balance : choicesUnderDialog_) {
    if (!isBalance(balance) || !balance.view->parent()) continue;
    for (const auto& text : balance.view->parent()->children()) {
      const Lines words = ownTextsOf(*text);
      if (words.size() != 2 || words[0] + ' ' + balance.amount != balance.label) continue;
      const std::string label = join(words, " ");
      replaceBalance(balance.label, label, screenUnderDialog_);
      balance.label = label, balance.amount = words[1];
    }
  }
}

void Terminal::drawPage(const std::string& partialInput) {
  if (page_.dialog) updateBalancesUnderDialog();
  const Choice* const selected = highlightedChoice();
  const std::string promptLine = promptWithHints(partialInput);
  const Lines screenLines = windowLines(window_);
  if (!page_.dialog) {
    screenUnderDialog_.clear();
    screenPathUnderDialog_ = page_.screenPath;
    choicesUnderDialog_ = choices_;
    for (const std::string& line : screenLines) screenUnderDialog_.push_back(withoutStyles(line));
  }
  const auto indexOf = [](const Choice* choice) {
    return choice ? std::optional(choice->index) : std::nullopt;
  };
  auto [page, areas] = paint(screenLines, indexOf(selected), indexOf(find(pickedUpChoiceKey_)));
  clickAreas_ = std::move(areas);
  seenPages_.recordPlaces(clickAreas_, choices_, now());
  console_.draw(page, paint({promptLine}).lines.front(), displayWidth(promptText(partialInput)));
}

// ---- The selection ----

const Choice* Terminal::find(const std::string& key) const {
  const auto found = key.empty() ? choices_.end() : std::ranges::find(choices_, key, &Choice::key);
  return found == choices_.end() ? nullptr : &*found;
}

// Searches backwards, because the area of a button comes after the area of its row.
const ClickArea* Terminal::clickAreaAt(TerminalInput::CellPosition position) const {
  const auto isUnder = [&](const ClickArea& area) {
    return area.row == position.row && position.column >= area.from && position.column < area.to;
  };
  const auto area = std::ranges::find_if(clickAreas_.rbegin(), clickAreas_.rend(), isUnder);
  return area == clickAreas_.rend() ? nullptr : &*area;
}

void Terminal::select(const Choice* choice) {
  selectedChoiceKey_ = choice ? choice->key : "";
  areConsequencesAccepted_ = choice && choice->hasConsequences;
  usedChoiceMeaning_.clear();
}

// Ignores a choice that has consequences, such as a price, unless the player has accepted them. A choice that
// costs a ticket stays selected, until there are no more tickets. A button that now does something else, such as
// "Withdraw" after "Sign Up", isn't selected any more.
const Choice* Terminal::selectedChoice() const {
  const Choice* const selected = find(selectedChoiceKey_);
  if (!selected) return nullptr;
  const bool doesTheSame = usedChoiceMeaning_.empty() || meaningOf(*selected) == usedChoiceMeaning_ ||
                           isInList(*selected),
             isAccepted =
                 areConsequencesAccepted_ || !selected->hasConsequences || costsTicket(*selected->view);
  return doesTheSame && isAccepted ? selected : nullptr;
}

const Choice* Terminal::highlightedChoice() const {
  const Choice* const selected = selectedChoice();
  if (selected && usedChoiceMeaning_.empty()) return selected;
  const Choice* const next = defaultChoice();
  if (next && isExit(*next) && next->onlyContinues) return next;
  // The first Enter chooses an item, and the next Enter confirms the choice.
  const bool isDone =
      selected && isChosen(*selected) && !tabsAround(*selected->view) && (next || suggestedChoice());
  return !selected || isDone || std::ranges::any_of(choices_, &Choice::isTutorialTarget) ? next : selected;
}

// On a slider, Enter only selects the button that confirms its value.
const Choice* Terminal::choiceForEnter() const {
  const Choice *const choice = highlightedChoice(), *const next = defaultChoice();
  return choice && next && next->isMainAction && dynamic_cast<const Slider*>(&*choice->view) ? next : choice;
}

bool Terminal::isOnCurrentSheet(const Choice& choice) const {
  return sheetCount_ == 1 || std::ranges::count(clickAreas_, choice.index, &ClickArea::choiceIndex) > 0;
}

const Choice* Terminal::suggestedChoice() const {
  if (const Choice* const submit = submitButtonForText()) return submit;
  for (const auto isSuggested : {&Choice::isTutorialTarget, &Choice::isRecommended, &Choice::isMainAction})
    for (const Choice& choice : choices_)
      if (choice.*isSuggested && isOnCurrentSheet(choice) && !isInMatchMenu(choice) &&
          (isSuggested != &Choice::isMainAction || isFreeMainAction(choice)))
        return &choice;
  return nullptr;
}

const Choice* Terminal::defaultChoice() const {
  const auto findFree = [&](const auto& isWanted) -> const Choice* {
    const auto found = std::ranges::find_if(choices_, [&](const Choice& each) {
      return !each.hasConsequences && isOnCurrentSheet(each) && isWanted(each);
    });
    return found == choices_.end() ? nullptr : &*found;
  };
  if (const Choice* const submit = submitButtonForText())
    return hasPriceNearby(*submit->view) ? nullptr : submit;
  if (const Choice* const next = findFree(std::mem_fn(&Choice::isNextStep))) return next;
  if (std::ranges::any_of(choices_, &Choice::isTutorialTarget))
    return nullptr;  // the tutorial's choice costs something, or is on another sheet
  const bool hasChosenOption =
      std::ranges::any_of(choices_, [](const Choice& each) { return isOption(each) && isChosen(each); });
  if (const Choice* const option = hasChosenOption ? nullptr : findFree(isOption)) return option;
  if (const Choice* const main = findFree(std::mem_fn(&Choice::isMainAction))) return main;
  const auto isField = [](const Choice& each) { return needsValue(*each.view); };
  if (const Choice* const field = match::MatchScene::current() ? nullptr : findFree(isField)) return field;
  const bool canClose = page_.dialog && !page_.exits.empty() && sheetNumber_ == sheetCount_ &&
                        std::ranges::all_of(choices_, onlyInforms);
  return canClose ? find(page_.exits[0].key) : nullptr;
}

// The prompt shows this field's name, because typed text goes there unless it names another choice.
const Choice* Terminal::fieldForText() const {
  const auto edited = std::ranges::find(choices_, lastEditedField_, &Choice::view);
  for (const Choice* choice :
       {highlightedChoice(), edited == choices_.end() ? nullptr : &*edited, defaultChoice()})
    if (choice && needsValue(*choice->view)) return choice;
  return nullptr;
}

const Choice* Terminal::submitButtonForText() const {
  // The player may press Enter twice by mistake.
  if (!lastEditedField_ || now() < touchedAt_ + idlePause) return nullptr;
  const Choice* next = nullptr;
  for (auto choice = std::ranges::find(choices_, lastEditedField_, &Choice::view); choice != choices_.end();
       ++choice) {
    if (isExit(*choice) || choice->view->parent() != lastEditedField_->parent() ||
        !dynamic_cast<const VmButton*>(&*choice->view))
      continue;
    if (hasRole(*choice->view, irreversibleRole)) return &*choice;
    if (!next) next = &*choice;
  }
  return next;
}

namespace {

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

void Terminal::stepToSheet(size_t sheetNumber) {
  const bool isForwards = sheetNumber > sheetNumber_;
  turnToSheet(sheetNumber);
  drawPage(partialInput_);  // finds the choices on this sheet
  std::vector<ClickArea> areas = clickAreas_;
  std::erase_if(areas, [&](const ClickArea& area) { return choices_[area.choiceIndex].isOnAllSheets; });
  if (!areas.empty()) select(&choices_[(isForwards ? areas.front() : areas.back()).choiceIndex]);
}

const Choice* Terminal::choiceToSelectFirst() const {
  if (const Choice* const main = suggestedChoice()) return main;
  const auto first = std::ranges::find_if_not(
      clickAreas_, [&](const ClickArea& area) { return isBalance(choices_[area.choiceIndex]); });
  return first == clickAreas_.end() ? nullptr : &choices_[first->choiceIndex];
}

void Terminal::step(Key key) {
  const Choice* from = highlightedChoice();
  if (!from && !suggestedChoice()) from = find(selectedChoiceKey_);
  const bool isAtExit = from && !selectedChoice() && page_.dialog && !page_.exits.empty() &&
                        from->key == page_.exits.front().key;
  if (!from || !isOnCurrentSheet(*from) || (isAtExit && isForward(key))) return select(choiceToSelectFirst());
  // Left and Right change the slider, so Up and Down also reach the choices beside it.
  if (dynamic_cast<const Slider*>(&*from->view)) key = isForward(key) ? Key::Next : Key::Previous;
  // A choice can have several areas, such as a text and a drawing. The arrow keys only go to the first.
  const auto firstAreaOf = [&](size_t choiceIndex) {
    return std::ranges::find(clickAreas_, choiceIndex, &ClickArea::choiceIndex);
  };
  // In a match, the arrows don't lead from the player's choices to the menu, which can end the match.
  const bool staysOutOfMenu = key != Key::Next && !isInMatchMenu(*from);
  const auto currentArea = firstAreaOf(from->index);
  const Choice* next = nullptr;
  int shortestDistance = 0;
  for (auto area = clickAreas_.begin(); currentArea != clickAreas_.end() && area != clickAreas_.end();
       ++area) {
    const Choice& choice = choices_[area->choiceIndex];
    const bool isSkipped = (key == Key::Up && isBalance(choice)) || (staysOutOfMenu && isInMatchMenu(choice));
    const int areaDistance =
        isSkipped || area != firstAreaOf(area->choiceIndex) ? 0 : distance(key, *currentArea, *area);
    if (areaDistance > 0 && (!next || areaDistance < shortestDistance))
      next = &choice, shortestDistance = areaDistance;
  }
  const bool leavesSheet = !from->isOnAllSheets && (!next || next->isOnAllSheets);
  if (leavesSheet && isForward(key) && sheetNumber_ < sheetCount_)
    stepToSheet(sheetNumber_ + 1);
  else if (leavesSheet && isBackward(key) && sheetNumber_ > 1)
    stepToSheet(sheetNumber_ - 1);
  else
    select(next ? next : from);
}

bool Terminal::moveSlider(const TerminalInput::InputEvent& event, const ClickArea* area) {
  const Choice* const choice = highlightedChoice();
  const auto* const slider = choice ? dynamic_cast<const Slider*>(&*choice->view) : nullptr;
  const bool isLeft = event.key == Key::Left;
  if (!slider || (!area && !isLeft && event.key != Key::Right)) return false;
  constexpr double steps = 10;
  const auto [min, max, step] = slider->range();
  const double change = step > 0 ? step : (max - min) / steps;
  double value = slider->value() + (isLeft ? -change : change);
  if (area) {
    std::vector<ClickArea> sliderAreas;
    std::ranges::copy_if(clickAreas_, std::back_inserter(sliderAreas), [&](const ClickArea& each) {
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
  if (value >= min && value <= max) submit(choice->number + ' ' + Value(value).text());
  return true;
}

void Terminal::drop(const Choice* target) {
  const Choice* const pickedUpChoice = find(pickedUpChoiceKey_);
  const bool isClick = !dropsOnEnterOrClick_ && pickedUpChoice == target;
  forgetPickedUpChoice();
  if (!pickedUpChoice || !target) return;
  if (pickedUpChoice == target) return isClick ? activate(*target) : void();
  if (isDraggableMarker(*pickedUpChoice->view)) select(pickedUpChoice);
  submit(pickedUpChoice->number + " > " + target->number);
}

void Terminal::forgetPickedUpChoice() {
  pickedUpChoiceKey_.clear();
  dropsOnEnterOrClick_ = false;
}

void Terminal::handleSpace() {
  const Choice* const choice = highlightedChoice();
  const bool canPickUp = choice && isMovable(*choice) && !dropsOnEnterOrClick_;
  canPickUp ? pickUp(*choice) : execute("");
}

void Terminal::pickUp(const Choice& choice) {
  select(&choice);
  pickedUpChoiceKey_ = choice.key;
  dropsOnEnterOrClick_ = true;
}

void Terminal::handleLongPress() {
  if (!mousePressedAt_ || isHoldingTouch_ || now() < *mousePressedAt_ + longPress) return;
  const Choice* const pressed = find(pickedUpChoiceKey_);
  if (pressed && pressed == selectedChoice() && repeatsWhileHeld(*pressed)) submit(pressed->number + " hold");
}

// A click on a hint such as "PgDn: more" does the same as its key.
void Terminal::clickHint(size_t column) {
  if (!partialInput_.empty()) return;
  const std::pair<std::string_view, TerminalInput::InputEvent> keys[] = {
      {"Enter", {Key::Line}},  {"Tab", {Key::Next}},   {"PgDn", {Key::PageDown}},
      {"Space", {Key::Space}}, {"Esc", {Key::Escape}}, {"?", {Key::Line, "?"}}};
  const std::string hints = keyHints();
  size_t from = window_.columns - std::min(window_.columns, displayWidth(hints));
  for (const std::string& hint : split(hints, hintGap)) {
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
  const Choice* const field = fieldForText();
  std::string text = trim(std::exchange(partialInput_, ""));
  if (field && text.starts_with(field->number + ' ')) text = trim(text.substr(field->number.size()));
  if (!field || !acceptsValue(*field->view, text)) return;
  enterTypedText_ = [this, key = field->key, text] {
    const Choice* const target = find(key);
    if (!target) return;
    lastEditedField_ = target->view;
    use(*target, text);
  };
  select(field);  // the arrow keys start here
}

void Terminal::handleInput(const TerminalInput::InputEvent& event) {
  lastInputAt_ = now();
  if (endsTyping(event)) keepTypedText();
  // A longer text in the field may move the buttons beside it, so it waits until the mouse button is released.
  if (event.key != Key::MousePress && event.key != Key::MouseDrag) std::exchange(enterTypedText_, {})();
  const bool isMouse =
      event.key == Key::MousePress || event.key == Key::MouseDrag || event.key == Key::MouseRelease;
  if (!isMouse)
    messageLine_.clearPageMessage(), pageBeforeTouch_.reset();  // nothing may move under the mouse
  if (event.key == Key::MouseRelease && std::exchange(mousePressedAt_, {}) && isHoldingTouch_ &&
      !dropsOnEnterOrClick_)
    return isHoldingTouch_ = false, pointer().release();
  if (isMouse && event.mousePosition.row >= window_.rows)
    return event.key == Key::MouseRelease ? clickHint(event.mousePosition.column) : void();
  const ClickArea* const area = clickAreaAt(event.mousePosition);
  const Choice* const pointedChoice = area ? &choices_[area->choiceIndex] : nullptr;
  switch (event.key) {
    case Key::Line: return execute(event.line);
    case Key::Escape: return execute("b");
    case Key::PageDown: return showNextSheet();
    case Key::PageUp: return turnToSheet(sheetNumber_ > 1 ? sheetNumber_ - 1 : sheetCount_);
    case Key::Space: return handleSpace();
    case Key::MousePress:
      mousePressedAt_ = now();
      select(pointedChoice);
      if (!dropsOnEnterOrClick_) pickedUpChoiceKey_ = selectedChoiceKey_;
      return;
    case Key::MouseDrag: return select(pointedChoice ? pointedChoice : find(pickedUpChoiceKey_));
    case Key::MouseRelease:
      return pointedChoice && moveSlider(event, area) ? forgetPickedUpChoice() : drop(pointedChoice);
    default:
      if (!moveSlider(event)) step(event.key);
  }
}

// ---- Commands ----

void Terminal::execute(const std::string& line) {
  const std::string text = trim(line);
  if (worksOnAnyPage(text) && isHelpOpen()) return messageLine_.clear();
  if (dropsOnEnterOrClick_ && text.empty()) return drop(highlightedChoice());
  if (dropsOnEnterOrClick_ && text == "b")
    return forgetPickedUpChoice(), isHoldingTouch_ ? submit("") : void();
  if (text == "b" && isMatchPausedBySelection()) return select(nullptr);
  const Choice* const selected = isConfirmingExit_ ? nullptr : selectedChoice();
  if (!selected) return submit(text);
  if (text.size() > 1 && text[0] == '>') return submit(selected->number + ' ' + text);
  if (text.empty()) return choiceForEnter() == selected ? activate(*selected) : submit("");
  const bool isValue = acceptsValue(*selected->view, text) && !worksOnAnyPage(text) &&
                       !text.starts_with(selected->number + ' ');
  submit(isValue ? selected->number + ' ' + text : text);
}

void Terminal::submit(const std::string& line) {
  if (std::ranges::count(exitCommands, line) > 0) return leave();
  const bool isExitCancelled = std::exchange(isConfirmingExit_, false) && line.empty();
  messageLine_.clear();
  pageBeforeTouch_.reset();
  lastTouchedChoiceKey_.clear();
  activatedChoiceKey_.clear();
  lastInputAt_ = now();
  seenPages_.recordInput(now());
  if (line == "n")
    showNextSheet();
  else if (worksOnAnyPage(line) && !seenPages_.canPlayerHaveNoticedPage(now()))
    showHint(pageChangedHint);
  else if (!isExitCancelled)
    pendingLine_ = line;
  console_.onInput();
}

void Terminal::selectAsActivated(const Choice* choice) {
  select(choice);
  usedChoiceMeaning_ = choice ? meaningOf(*choice) : "";
  areConsequencesAccepted_ = false;  // so that another Enter doesn't pay again
}

void Terminal::activate(const Choice& choice) {
  selectAsActivated(isWatchingMatch() ? nullptr : &choice);
  submit(isExit(choice) ? "b" : choice.number);
  if (!isExit(choice)) activatedChoiceKey_ = choice.key;
}

void Terminal::executePendingInput() {
  if (pendingLine_ && std::exchange(isHoldingTouch_, false)) {
    pointer().release();
    if (pendingLine_->empty()) pendingLine_.reset();
    return;
  }
  if (pendingLine_ && lastNonEmptyPageAt_ == now() && clickGate().isOpen()) {
    const std::string line = *std::exchange(pendingLine_, {}), key = std::exchange(activatedChoiceKey_, "");
    // In a match, a choice's number depends on the selection.
    const Choice* const activated = find(key);
    if (key.empty() || activated || parseLine(choices_, line).choice)
      executeNow(activated ? activated->number : line);
    else
      showHint(pageChangedHint);
  }
  // The player can go back even from an empty screen.
  if (pendingLine_ && now() >= lastNonEmptyPageAt_ + patience && worksOnAnyPage(*pendingLine_))
    if (*std::exchange(pendingLine_, {}) == "b") goBack();
  if (!queuedMenuItem_ || !clickGate().isOpen()) return;
  const auto* const match = match::MatchScene::current();
  if (!match || match->isEnding()) return queuedMenuItem_.reset(), messageLine_.clearPageMessage();
  const Choice* const item = find(queuedMenuItem_->key);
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
  const size_t earlierSheet = sheetNumber_;
  const bool wasRead = seenPages_.hasPlayerRead(line, choice);
  turnToSheetWith(choice.key);
  if (choice.hasConsequences && sheetNumber_ != earlierSheet) return showHint(confirmHereHint), false;
  if (!wasRead) showHint(pageChangedHint);
  return wasRead;
}

void Terminal::touch(const std::string& line) {
  const Choice* const moved = dropsOnEnterOrClick_ ? find(pickedUpChoiceKey_) : nullptr;
  forgetPickedUpChoice();
  const auto [choice, argument, problem, isAmbiguous] = parseLine(choices_, line);
  const size_t arrow = line.find('>', 1);
  if (arrow != line.npos && !(choice && needsValue(*choice->view)))
    return move(trim(line.substr(0, arrow)), trim(line.substr(arrow + 1)));
  if (!choice) {
    if (line == "help") return say(help);
    const Choice* const field = isAmbiguous ? nullptr : fieldForText();
    if (field && acceptsValue(*field->view, line)) return touch(field->number + ' ' + line);
    const bool isUnderDialog = page_.dialog && !isAmbiguous && parseLine(choicesUnderDialog_, line).choice;
    return showHint(isUnderDialog ? closeWindowHint : problem);
  }
  if (!checkPlayerHasRead(line, *choice)) return;
  if (seenPages_.detectNewPrice(*choice)) return showHint(newPriceHint);
  if (isWatchingMatch()) select(nullptr);  // a selection would keep the match paused
  View& view = *choice->view;
  if (moved && (isLineUpSlot(view) || !asTouchableView(view))) return move(moved->number, choice->number);
  if (isInMatchMenu(*choice) && !asTouchableView(view)) return queueMenuItem(*choice);
  if (argument == "hold" && !needsValue(view)) {
    pointer().press(view);
    isHoldingTouch_ = true;
    return mousePressedAt_ ? void() : showHint("Press Enter to let go.");
  }
  if (needsValue(view) && !acceptsValue(view, argument)) return select(choice), showHint(valueHint(view));
  if (!argument.empty() && !acceptsValue(view, argument))
    return showHint(nameOf(*choice) + " isn't a text field.");
  if (canOnlyBeMoved(*choice)) return pickUp(*choice);
  touchedAt_ = now();
  lastEditedField_ = dynamic_cast<const InputField*>(&view) ? choice->view : nullptr;
  if (lastEditedField_) select(nullptr);  // the next Enter activates the button that sends the text
  if (argument.empty() && !match::MatchScene::current() && !isSwipe(*choice)) pageBeforeTouch_ = page_;
  if (argument.empty() && isLineUpSlot(view)) select(choice);
  isHoldingTouch_ = argument.empty() && isDraggableMarker(view);
  if (isHoldingTouch_) pickUp(*choice);
  if (isTabOfPage(view)) turnToSheet(1);
  lastTouchedChoiceKey_ = choice->key;
  use(*choice, argument);
}

// The match hides its menu while the player has to decide.
void Terminal::queueMenuItem(const Choice& item) {
  queuedMenuItem_ = item;
  if (item.hasConsequences) send(match::DecisionLeftToComputer);
  showHint(std::string(isMatchDecisionPending() && !item.hasConsequences ? "First make your choice. " : "") +
           "This will happen when play continues.");
}

void Terminal::move(const std::string& movedName, const std::string& targetName) {
  const ParsedLine moved = parseLine(choices_, movedName),
                   target = targetName.empty() ? ParsedLine() : parseLine(choices_, targetName);
  for (const ParsedLine* each : {&moved, &target})
    if (!each->problem.empty()) return showHint(each->problem);
  if (!seenPages_.hasPlayerRead(movedName, *moved.choice) ||
      (target.choice && !seenPages_.hasPlayerRead(targetName, *target.choice)))
    return showHint(pageChangedHint);
  View& movedView = *moved.choice->view;
  const bool isRemoved = !target.choice,
             areBothSlots = !isRemoved && isLineUpSlot(movedView) && isLineUpSlot(*target.choice->view);
  Node& targetNode = isRemoved ? stage().root() : static_cast<Node&>(*target.choice->view);
  if ((isRemoved || areBothSlots || isDraggableMarker(movedView)) && drag(movedView, targetNode)) return;
  // The first slot may be empty, so try the reverse.
  if (!areBothSlots || !drag(*target.choice->view, movedView)) showHint("You can't move this now.");
}

bool Terminal::canTurnSheetWithEnter() const {
  return sheetCount_ > 1 && std::ranges::none_of(choices_, &Choice::isTutorialTarget);
}

void Terminal::handleEnter() {
  if (const Choice* const choice = choiceForEnter()) {
    if (needsValue(*choice->view)) return showHint(valueHint(*choice->view));
    if (choice != highlightedChoice()) return select(choice);
    if (!page_.exits.empty() && choice->key == page_.exits[0].key) return goBack();
    // The player may have meant this Enter for the previous page.
    if (choice->isMainAction && !seenPages_.wasPageUnderDialog() &&
        !seenPages_.canPlayerHaveNoticedPage(now() - reactionTime))
      return showHint(pageChangedHint);
    if (!checkPlayerHasRead("", *choice)) return;
    lastEditedField_.reset();
    if (!isWatchingMatch() && !choice->isMainAction) selectAsActivated(choice);  // the arrow keys start here
    touchedAt_ = now();
    use(*choice, "");
  } else if (canTurnSheetWithEnter()) {
    showNextSheet();
  } else if (!choices_.empty() &&
             (!match::MatchScene::current() || matchPause_ || isMatchDecisionPending())) {
    const Choice* const suggested = suggestedChoice();
    showHint(suggested ? "Press Tab to select \"" + nameOf(*suggested) +
                             "\", and then Enter. This prevents mistakes."
                       : selectHint);
  }
}

void Terminal::goBack() {
  select(nullptr);  // otherwise the way out would be selected when the player opens the page again
  touchedAt_ = now();
  page_.exits.empty() ? host_.pressBackKey() : use(page_.exits.front(), "");
}

void Terminal::leave() {
  const std::string unsavedWarning =
                        messageLine_.warning.empty() ? "" : "You will lose unsaved changes if you leave now.",
                    warning = isConfirmingExit_ ? "" : trim(unsavedWarning + " " + exitWarning());
  if (warning.empty()) return host_.quit();
  isConfirmingExit_ = true;
  forgetPickedUpChoice();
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
