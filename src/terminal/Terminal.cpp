#include "terminal/Terminal.h"

#include <algorithm>
#include <cstdlib>

#include "host/Controls.h"
#include "host/Labels.h"
#include "host/Stage.h"
#include "libs/Text.h"
#include "terminal/Labels.h"
#include "terminal/Objects.h"
#include "terminal/PageReader.h"
#include "terminal/ParsedLine.h"
#include "terminal/Touch.h"
#include "tessel/ClickGate.h"
#include "tessel/ExitWarning.h"
#include "tessel/PressTimes.h"

namespace club::terminal {
namespace {

using Key = TerminalInput::Key;
using Topic = MessageLine::Topic;

constexpr const char *welcome = "Select with arrows or mouse, and press Enter. q quits, ? shows all keys.",
                     *transcriptWelcome =
                         "Type a number or the start of a name, and press Enter. q quits, ? shows all keys.";
constexpr const char* help =
    "Arrows, Tab    select          Enter, click  confirm the selection\n"
    "7 or tact      select by number, or by the start of a name\n"
    "PgDn or n      more            Esc or b      go back\n"
    "1 Ann          type Ann into field 1\n"
    "Space          pick up a player; Enter puts him down\n"
    "4 > 7          move 4 to 7, like dragging with the mouse\n"
    "3 hold         hold 3 until you press Enter, like holding the mouse button\n"
    "q              quit           Ctrl-L        draw the page again\n"
    "! new or waiting   ● selected   ✓ done   × locked   ▸ next step";
constexpr const char* matchHelp =
    "8              pass to number 8\n"
    "ul             dribble up and to the left\n"
    "s              shoot; then sl, ss or sr\n"
    "t, c, k        tactics, substitute, skip the match\n"
    "Arrows, Tab    pause and select; Esc plays on\n"
    "q              quit\n"
    "The match waits until you press Enter.";
constexpr std::string_view shotDirections[] = {"sl", "ss", "sr"};
constexpr const char* selectHint = "Select something, or type its number or name.";
constexpr const char* busyHint = "One moment...";
constexpr std::string_view exitCommands[] = {"q", "quit", "exit"};

// In seconds
constexpr double patience = 1;
constexpr double matchReadInterval = 0.06, usualReadInterval = 0.25, idleReadInterval = 2.5,
                 timeUntilIdle = 5;

// A new object is filled in the next frame.
bool hasNewPart(const Node& node) { return !stage().hasStarted(node) || hasVisibleChild(node, hasNewPart); }

bool isEnterOrSpace(const TerminalInput::InputEvent& event) {
  return event.key == Key::Space || (event.key == Key::Line && event.line.empty());
}

}  // namespace

Terminal::Terminal(Host& host, std::FILE* output) : host_(host), console_(output) {
  page_.view.update(console_.window(), "");
  say(terminalFeatures.needsTranscript ? transcriptWelcome : welcome);
}

void Terminal::redraw() {
  transcript_.repeatPage();
  clearScreen();
}

void Terminal::clearScreen() {
  console_.switchToGameScreen();
  readAt_ = -1;
}

void Terminal::draw(const std::string& input) {
  if (console_.window() != page_.view.window()) clearScreen();
  turnWheel();
  mouse_.holdAfterLongPress();
  if (std::exchange(typedText_, input) != input) lastInputAt_ = now();
  if (!isTimeToRead()) return;
  carryOutInput();
  updateMatchPause();
  drawPage();
}

// ---- The page ----

// The player's input can wait before it takes effect.
double Terminal::lastUsedAt() const { return std::max(lastInputAt_, page_.openPages.touchedAt()); }

// Reading a long page takes time, so the terminal reads less often while the page doesn't change.
bool Terminal::isTimeToRead() const {
  const bool isInUse = isWaiting() || commands_.isHolding() || now() < lastUsedAt() + patience,
             isMatchRunning = isWatchingMatch() && !matchPause_,
             isIdle = !isWatchingMatch() && !incompleteSince_ &&
                      now() > std::max(lastUsedAt(), changedAt_) + timeUntilIdle &&
                      stage().root().children().size() == layerCount_;
  const double interval = isMatchRunning ? matchReadInterval : isIdle ? idleReadInterval : usualReadInterval;
  return readAt_ < 0 || isInUse || now() >= readAt_ + interval;
}

// The screen is empty during a request and incomplete while it opens, so the last page stays visible for up to
// a second.
bool Terminal::readPage() {
  readAt_ = now(), layerCount_ = stage().root().children().size();
  if (mouse_.isClicking()) return false;
  const bool isOpening = hasNewPart(stage().root());
  scrolledLists_.expand(stage().root());
  Page page = pageOf(stage().root());
  const bool isComplete = isWatchingMatch() || (!isEmpty(page) && !isOpening);
  if (isComplete)
    incompleteSince_.reset();
  else if (!incompleteSince_)
    incompleteSince_ = now();
  if (!isComplete && now() < *incompleteSince_ + patience) return false;
  if (const auto* const match = match::MatchScene::current())
    addMatchInfo(*match, page, page_.selection.selected(), static_cast<bool>(matchPause_));
  updatePage(std::move(page));
  commands_.explainMissingEffect();
  return isComplete;
}

void Terminal::updatePage(Page page) {
  auto& [view, selection, openPages, messages] = page_;
  const auto tutorialTarget = [&] { return view.tutorialTarget() ? view.tutorialTarget()->key : ""; };
  const std::string lastTarget = tutorialTarget();
  const bool isNewPage = !openPages.isCurrentPage(page), wasOnLastSheet = view.isOnLastSheet();
  choiceNumbers_.assign(page, !isNewPage && openPages.canPlayerHaveNoticedPage());
  if (isNewPage) {
    openPages.position() = selection.position();
    openPages.open(page);
    commands_.startNewPage();
  }
  page.isExpected = !page.dialog || openPages.isExpected() || hasRole(*page.dialog, expectedRole);
  messages.update(page.notices, isWatchingMatch());
  Page coveredPage;
  if (page.dialog) choiceNumbers_.assign(coveredPage = pageBelowDialogs(stage().root()), false);
  const Lines lastLines = view.lines();
  const bool hasChanged =
      view.show(std::move(page), std::move(coveredPage), console_.window(), messages.text());
  if (isNewPage) selection.startNewPage(openPages.position());
  scrolledLists_.turnToScrolledRow(view, isNewPage, wasOnLastSheet);
  if (tutorialTarget() != lastTarget) view.turnToSheetWith(view.tutorialTarget());
  if (hasChanged) commands_.showEffect();
  commands_.letGoBeforeConfirmation();
  if (view.lines() != lastLines) changedAt_ = now();
  if (view.hasMatchDecision()) decisionShownAt_ = now();
}

void Terminal::updateMatchPause() {
  // A screen reader needs more time than the countdown gives.
  const bool isWaitingForDecision =
                 terminalFeatures.needsTranscript && canPauseMatch() && page_.view.hasMatchDecision(),
             isTyping = !typedText_.empty() && canPauseMatch(),
             isReadingHelp = page_.messages.isAbout(Topic::Help) && canPauseMatch(),
             mustPause = page_.messages.isAbout(Topic::Leaving) || isReadingHelp || isDialogOverMatch() ||
                         isTyping || page_.isMatchPausedBySelection() || isWaitingForDecision;
  if (mustPause != static_cast<bool>(matchPause_))
    matchPause_ =
        mustPause ? playback::gameSpeed().slowDownTo(playback::pauseSpeed) : playback::GameSpeed::Slowdown();
}

std::string Terminal::page(Window window) const {
  PageView view = page_.view;
  view.update(window, page_.messages.text());
  return withoutStyles(join(view.lines(), "\n"));
}

KeyHints Terminal::hints() {
  const std::string enter = enterKeyAction().name;
  return keyHintsFor(page_, typedText_, enter.empty() ? "" : "Enter: " + enter, page_.view.window().columns);
}

std::string Terminal::promptText() const {
  const Choice* const field = page_.selection.fieldForText();
  const std::string line =
      (page_.isWritingText() ? "Text for " : "") + (field ? nameOf(*field) : "") + "> " + typedText_;
  const size_t width = displayWidth(line), maxWidth = page_.view.window().columns - 2;
  return width <= maxWidth ? line : line.substr(truncateToWidth(line, width - maxWidth + 1).size());
}

void Terminal::drawPage() {
  const auto indexOf = [](const Choice* choice) {
    return choice ? std::optional(choice->index) : std::nullopt;
  };
  PageView& view = page_.view;
  view.update(console_.window(), page_.messages.text());
  const std::string prompt = promptText();
  if (terminalFeatures.needsTranscript) return console_.print(transcript_.newText(prompt));
  const size_t promptWidth = displayWidth(prompt), columns = view.window().columns;
  const std::string hints(truncateToWidth(keyHints(), columns - promptWidth - 2));
  const std::string gap(columns - promptWidth - displayWidth(hints), ' ');
  console_.draw(
      paint(view.lines(), indexOf(page_.selection.highlighted()), indexOf(page_.selection.carried())),
      paint({styled(Style::Bold, prompt) + gap + styled(Style::Caption, hints)}), promptWidth);
}

// ---- Mouse and keyboard ----

void Terminal::handleInput(const TerminalInput::InputEvent& event) {
  lastInputAt_ = now();
  if (event.key == Key::WheelUp || event.key == Key::WheelDown)
    return wheel_.turn(event.key == Key::WheelUp ? -1 : 1);
  turnWheel();  // the player has turned it before this event
  // Another key or a click shows that Enter isn't held down. Only Esc cancels the press.
  if (commands_.isWaiting() && event.key != Key::Escape && !isEnterOrSpace(event)) {
    commands_.markPressAsReleased();
    carryOutInput();
  }
  if (endsTyping(event)) keepTypedText();
  if (event.isMouse()) return handleMouse(event);
  commands_.forgetLastTouch();
  switch (event.key) {
    case Key::Line: return execute(event.line);
    case Key::Escape: return pressEscape();
    case Key::PageDown: return turnSheets(1);
    case Key::PageUp: return turnSheets(-1);
    case Key::Space: return pressSpace();
    default: return pressArrow(event.key);
  }
}

void Terminal::handleMouse(const TerminalInput::InputEvent& event) {
  const auto& [key, line, position] = event;
  const size_t columns = page_.view.window().columns;
  const bool isOnHints = position.row >= page_.view.window().rows;
  if (key == Key::MouseDrag) return mouse_.drag(position);
  // The click would overtake the typed lines, and they would act on the page to which it leads.
  if (!isOnHints && key == Key::MousePress && !typedLines_.empty()) return commands_.showHint(busyHint);
  if (!isOnHints && key == Key::MousePress) return mouse_.press(position);
  if (!isOnHints) return mouse_.release(position);
  if (key == Key::MousePress || mouse_.cancelPress() || !typedText_.empty()) return;
  const KeyHints shownHints = hints();
  const KeyHint* const hint = hintAt(shownHints, position.column, columns);
  if (hint && hint->key.key != Key::None) handleInput(hint->key);
}

bool Terminal::endsTyping(const TerminalInput::InputEvent& event) const {
  return event.key == Key::MousePress ? event.mousePosition.row < page_.view.window().rows
                                      : event.key >= Key::Up && event.key <= Key::Previous;
}

// The text that the player was typing belongs to the field whose prompt he saw.
void Terminal::keepTypedText() {
  const Choice* field = page_.selection.fieldForText();
  std::string text = trim(std::exchange(typedText_, ""));
  if (field && text.starts_with(field->number + ' '))
    text = trim(text.substr(field->number.size()));
  else
    field = page_.selection.fieldFor(text);
  if (!field || !acceptsValue(*field->view, text)) return;
  page_.selection.select(field);  // the arrow keys start here
  use(*field, text);
}

// The player's input waits until the screen accepts touches.
void Terminal::carryOutInput() {
  if (readPage() && clickGate().isOpen()) {
    executeNextLine();
    return commands_.run();
  }
  if (!isWaiting() || now() < lastUsedAt() + patience) return;
  if (!page_.messages.canBeClosed()) page_.messages.say(busyHint, Topic::Page);
  // A request may hang. The player must still be able to quit and to read the help.
  if (!typedLines_.empty() && executeWithoutPage(typedLines_.back().text)) typedLines_.pop_back();
}

void Terminal::execute(const std::string& line) {
  transcript_.onInput();
  lastInputAt_ = now();
  if (typedLines_.empty()) typedAt_ = now();
  if (const std::string text = trim(line); !text.empty()) {
    const bool isTypedAhead = !typedLines_.empty() || settledAt_ <= page_.openPages.touchedAt();
    const Choice* const choice = isTypedAhead ? nullptr : parseLine(page_.view.choices(), text).choice;
    return typedLines_.push_back({text, choice ? meaningOf(*choice) : ""});
  }
  if (!typedLines_.empty()) return commands_.showHint(busyHint);
  commands_.recordPress();
  enterKeyAction().run();
}

// Each typed line acts on the page to which the previous one has led. An animation can delay this page.
void Terminal::executeNextLine() {
  const OpenPages& pages = page_.openPages;
  const double touchedAt = pages.touchedAt();
  const bool mayPageChange = changedAt_ <= touchedAt && now() < touchedAt + timeToAnswer,
             hasPageJustOpened = pages.isAnswerToTouch() && !pages.canPlayerHaveNoticedPage();
  if (mayPageChange || hasPageJustOpened) return;
  if (settledAt_ <= touchedAt) settledAt_ = now();
  if (typedLines_.empty() || commands_.isWaiting() || commands_.letGo()) return;
  const auto [line, meaning] = typedLines_.front();
  if (isDirectionOfNextShot(line)) return;
  typedLines_.pop_front();
  commands_.recordPress(line, typedAt_);
  commands_.forgetLastTouch();
  // A simple terminal doesn't show that Enter would still pay for the last choice.
  const Choice* const selected = page_.selection.selected();
  if (terminalFeatures.needsTranscript && selected && selected->mustBeSelected && line != "b")
    page_.selection.select(nullptr);
  if (!executeWithoutPage(line)) executeOnPage(line, meaning);
  // After a hint, the player isn't on the page for which he typed the next lines. But the hint may ask for a text.
  if (page_.messages.isAbout(Topic::Page) && !page_.selection.fieldForText()) typedLines_.clear();
}

// The directions appear more than a second after the player has chosen to shoot, but he can already type one.
bool Terminal::isDirectionOfNextShot(const std::string& line) const {
  return isWatchingMatch() && commands_.hasChosenShot() && std::ranges::count(shotDirections, line) > 0 &&
         std::ranges::count(page_.view.choices(), line, &Choice::number) == 0 &&
         now() < page_.openPages.touchedAt() + timeToOpen;
}

// Returns false if the line may mean something on the page.
bool Terminal::executeWithoutPage(const std::string& line) {
  if (page_.isWritingText()) return false;
  const bool asksForHelp = line == "?" || (line == "help" && !parseLine(page_.view.choices(), line).choice);
  if (asksForHelp) return page_.messages.say(canPauseMatch() ? matchHelp : help, Topic::Help), true;
  if (std::ranges::count(exitCommands, line) > 0) return leave(), true;
  const auto answer = runDeveloperCommand(line);
  if (answer) say(*answer);
  return answer.has_value();
}

void Terminal::executeOnPage(const std::string& line, const std::string& meaning) {
  // The player can type ahead for a page that he opens, but not for one that opens by itself, such as a letter.
  const bool isTypedAhead = typedAt_ < settledAt_ && page_.openPages.isAnswerToTouch();
  if (!isTypedAhead && !page_.openPages.canPlayerHaveNoticedPage(typedAt_)) return commands_.refusePress();
  if (line == "b") return goBack();
  if (line == "n" && !page_.isWritingText()) return turnSheets(1);
  commands_.execute(line, typedAt_, meaning);
}

Terminal::Action Terminal::enterKeyAction() {
  auto& [view, selection, openPages, messages] = page_;
  if (messages.canBeClosed())
    return {messages.isAbout(Topic::Help) ? "close help" : "keep playing",
            [this] { page_.messages.clear(); }};
  const Choice *const choice = selection.highlighted(), *const carried = selection.carried();
  if (carried && choice)
    return {choice == carried ? "" : "move to " + nameOf(*choice), [=, this] { commands_.dropOn(*choice); }};
  if (carried) return {"", [this] { commands_.showHint(selectHint); }};
  if (commands_.isHolding()) return {"let go", [this] { commands_.letGo(); }};
  if (const Choice* const button = selection.confirmingButton())
    return {"go to " + nameOf(*button), [=, this] { page_.selection.select(button); }};
  // Enter on an empty line may be a mistake, so it doesn't select the field. A typed number then still selects a
  // choice and doesn't become a text.
  if (choice && isTextField(*choice) && !selection.selected())
    return {"", [=, this] { commands_.showHint(valueHint(*choice->view)); }};
  if (choice)
    return {needsValue(*choice->view) ? "" : (canOnlyBeMoved(*choice) ? "move " : "") + nameOf(*choice),
            [=, this] { commands_.use(*choice); }};
  if (page_.canTurnSheetWithEnter()) return {"more", [this] { turnSheets(1); }};
  return {"", [this] { explainSelecting(); }};
}

void Terminal::explainSelecting() {
  const bool isMatchRunning = match::MatchScene::current() && !matchPause_ && !page_.view.hasMatchDecision();
  if (page_.view.choices().empty() || isMatchRunning) return;
  const Choice* const suggested = page_.selection.suggested();
  if (!suggested) return commands_.showHint(selectHint);
  if (terminalFeatures.needsTranscript &&
      !suggested->mustBeSelected)  // the number answers a question at once
    return commands_.showHint("Type " + suggested->number + " for \"" + nameOf(*suggested) +
                              "\". This prevents mistakes.");
  const std::string firstStep =
      terminalFeatures.needsTranscript ? "Type " + suggested->number : std::string("Press Tab");
  commands_.showHint(firstStep + " to select \"" + nameOf(*suggested) +
                     "\", and then Enter. This prevents mistakes.");
}

void Terminal::pressSpace() {
  const Choice* const choice = page_.selection.highlighted();
  if (!choice || !isLineUpSlot(*choice->view) || page_.selection.carried()) return execute("");
  page_.selection.carry(*choice);
}

// The arrow key was meant for the decision, and would now select something in the match menu.
bool Terminal::hasDecisionJustExpired() const {
  const bool wasMadeByPlayer = decisionShownAt_ < page_.openPages.touchedAt() + patience;
  return !page_.view.hasMatchDecision() && now() < decisionShownAt_ + timeToRead && !wasMadeByPlayer;
}

// The player pressed the arrow key for the previous page. If it selected an answer, the next Enter would give this
// answer.
bool Terminal::hasQuestionJustSurprised() const {
  const Choice* const answer = page_.selection.suggested();
  return answer && answer->hasConsequences && page_.view.page().dialog && !page_.openPages.isExpected() &&
         !page_.openPages.canPlayerHaveReadPage();
}

void Terminal::pressArrow(Key key) {
  if (hasDecisionJustExpired() || hasQuestionJustSurprised()) return commands_.refusePress();
  const Choice* const choice = page_.selection.highlighted();
  const auto* const slider = choice ? dynamic_cast<const Slider*>(&*choice->view) : nullptr;
  if (!slider || (key != Key::Left && key != Key::Right)) return page_.selection.step(key);
  constexpr double steps = 10;
  const auto [min, max, step] = slider->range();
  const double change = step > 0 ? step : (max - min) / steps,
               value = slider->value() + (key == Key::Left ? -change : change);
  if (value >= min && value <= max) commands_.use(*choice, Value(value).text());
}

void Terminal::pressEscape() {
  const bool hasCancelledPress = commands_.cancelPress() || !typedLines_.empty();
  typedLines_.clear();
  goBack();
  if (hasCancelledPress) say("You have cancelled your last choice.");
}

void Terminal::goBack() {
  readPage();  // a dialog may have opened a moment ago
  auto& [view, selection, openPages, messages] = page_;
  if (messages.canBeClosed()) return messages.clear();
  if (selection.putDown()) return;
  if (page_.isMatchPausedBySelection()) return selection.select(nullptr);
  if (!openPages.canPlayerHaveNoticedPage()) {
    openPages.markAsSurprise();
    return commands_.refusePress();
  }
  if (!view.page().exits.empty()) {
    if (!isWatchingMatch())
      selection.select(nullptr);  // Esc always means the exit, even if a button has just disappeared
    return commands_.use(view.page().exits.front());
  }
  openPages.recordTouch(false);
  host_.pressBackKey();
}

void Terminal::turnWheel() {
  const int pageCount = wheel_.takePages();
  for (int i = 0; i < std::abs(pageCount); ++i) handleInput({pageCount < 0 ? Key::PageUp : Key::PageDown});
}

// A carried footballer comes along to the next sheet, where the player can put him down.
void Terminal::turnSheets(int count) {
  PageView& view = page_.view;
  view.turnSheets(count);
  if (page_.selection.carried())
    page_.selection.select(
        view.findFirst([&](const Choice& each) { return isLineUpSlot(*each.view) && view.isOnSheet(each); }));
}

void Terminal::leave() {
  const bool isConfirmed = page_.messages.isAbout(Topic::Leaving);
  const std::string unsavedWarning =
      page_.messages.warning.empty() ? "" : "You will lose unsaved changes if you leave now.";
  const std::string warning = isConfirmed ? "" : trim(unsavedWarning + " " + exitWarning());
  if (warning.empty()) return host_.quit();
  page_.selection.putDown();
  page_.messages.say(warning + " Type q to leave, or press Enter to keep playing.", Topic::Leaving);
  clearScreen();
}

}  // namespace club::terminal
