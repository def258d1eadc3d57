#include "terminal/Terminal.h"

#include <algorithm>
#include <functional>
#include <sstream>

#include "game/match/MatchEvents.h"
#include "game/team/PitchToken.h"
#include "host/Controls.h"
#include "host/Labels.h"
#include "host/Pointer.h"
#include "host/Printed.h"
#include "host/Stage.h"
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
#include "terminal/Touch.h"
#include "tessel/ClickGate.h"
#include "tessel/ExitWarning.h"
#include "tessel/SceneStack.h"
#include "tessel/Startup.h"
#include "tessel/control/ButtonGroup.h"

namespace club::terminal {
namespace {

constexpr const char* welcome = "Select with arrows or mouse, and press Enter. q quits, ? shows all keys.";
constexpr const char* help =
    "Arrows, Tab    select          Enter, click  confirm the selection\n"
    "7 or tact      select by number, or by the start of a name\n"
    "PgDn or n      more            Esc or b      go back\n"
    "1 Ann          type Ann into field 1\n"
    "Space          pick up a footballer or a marker; Enter puts it down\n"
    "4 > 7          move 4 to 7, like dragging with the mouse\n"
    "3 hold         hold 3 until you press Enter\n"
    "q              quit\n"
    "! new or waiting   ● selected   ✓ done   × locked   ▸ next step";
constexpr const char* hasChanged = "The page has just changed. Please select again.";
constexpr const char* closeFirst = "Close this window first.";
constexpr const char* isHere = "This was on another page. Select it again to confirm.";
constexpr const char* selectSomething = "Select something, or type its number or name.";
constexpr const char* nothingHappened = "Nothing happened.";
constexpr const char* betweenHints = "   ";
constexpr size_t promptWidth = 3;  // "> ", and a space before the hints
constexpr std::string_view exitCommands[] = {"q", "quit", "exit"};

// In seconds
constexpr double patience = 1;
constexpr double idlePause = 0.25;
constexpr double reactionTime = 0.25;
constexpr double rereadingTime = 2;
constexpr double matchRedrawInterval = 0.06;

bool worksOnAnyPage(const std::string& line) { return line.empty() || line == "b"; }

const Node* tabsAround(const View& button) {
  const Node* around = button.parent();
  while (around && !dynamic_cast<const ButtonGroup*>(around)) around = around->parent();
  return around;
}

bool startsAtEnd(const Node& row) {
  const auto* list = dynamic_cast<const ScrollList*>(row.parent());
  return list && row.name == std::to_string(list->count() - 1);
}

bool hasSubject(const Page& page) { return std::ranges::any_of(page.body, &Part::isMainActionSubject); }

bool isChosen(const Choice& choice) {
  return (choice.label.empty() ? join(choice.row, " ") : choice.label).find("(chosen)") != std::string::npos;
}

bool isMovable(const Choice& choice) { return isLineUpSlot(*choice.view) || isDraggableMarker(*choice.view); }

bool canOnlyBeMoved(const Choice& choice) {
  const auto* slot = dynamic_cast<const team::PitchToken*>(&*choice.view);
  return slot && !slot->clicked;
}

}  // namespace

Terminal::Terminal(Host& host, std::FILE* out)
    : host_(host), console_(out), window_(console_.window()), pageLastNonEmptyAt_(now()) {
  say(welcome);
}

// ---- The page ----

// The screen is empty during a request, so the last page stays visible for up to a second.
void Terminal::readPage() {
  if (const auto row = isWatchingMatch() ? nullptr : expandLists(stage().root())) {
    rowToScrollTo_ = row;
    if (startsAtEnd(*row)) growingList_ = row->parent()->held<Node>();
  }
  Page page = pageOf(stage().root());
  if (isWatchingMatch() || !isEmpty(page)) pageLastNonEmptyAt_ = now();
  if (now() > pageLastNonEmptyAt_ && now() < pageLastNonEmptyAt_ + patience) return;
  if (const auto* const match = match::MatchScene::current()) {
    addMatchInfo(*match, page);
    keepMenu(*match, page, matchMenu_);
    if (matchPause_) page.score += "  (the match is paused)";
  } else {
    matchMenu_ = {};
  }
  updatePage(std::move(page));
  const auto scrolledTo = rowToScrollTo_.lock();
  const auto isInRow = [&](const Choice& choice) {
    return scrolledTo && scrolledTo->contains(&*choice.view);
  };
  if (const auto row = std::ranges::find_if(choices_, isInRow); row != choices_.end()) {
    if (!hasSubject(page_)) scrollTo(row->key);
    rowToScrollTo_.reset();
  }
  if (touchedPage_ && now() > touchedAt_ + patience) messageLine_.say(nothingHappened, true);
}

void Terminal::updatePage(Page page) {
  const bool isNewPage = !seenPages_.isCurrent(page), wasAtEnd = sheet_ == sheetCount_;
  choiceNumbers_.assign(page, !isNewPage && seenPages_.hasHadTimeToRead(now()));
  const bool hasChangedNow = page != page_;
  page_ = std::move(page);
  choices_ = choicesOf(page_);
  std::erase_if(clickAreas_, [&](const ClickArea& area) { return area.place >= choices_.size(); });
  if (isNewPage) {
    seenPages_.position() = {sheet_, selectedChoiceKey_};
    select(nullptr);
    cancelMove();
    messageLine_.clearPageMessage();
    lastEditedField_.reset();
    touchedPage_.reset();
    lastTouchedChoiceKey_.clear();
    if (pendingLine_ && worksOnAnyPage(*pendingLine_)) pendingLine_.reset(), hint(hasChanged);
  }
  seenPages_.record(page_, choices_, now());
  if (isNewPage) returnToPosition();
  messageLine_.update(page_.notices, isWatchingMatch() && !isConfirmingExit_);
  if (touchedPage_ && page_ != *touchedPage_) messageLine_.clearPageMessage(), touchedPage_.reset();
  const Window room = messages(window_).second;
  if (hasChangedNow || std::exchange(sheetSize_, room) != room)
    sheetCount_ = isWatchingMatch() ? 1 : layOut(page_, room).count;
  const auto list = growingList_.lock();
  const bool showsList =
      list && list->isVisible() && (!page_.dialog || page_.dialog->contains(&*list)) && !hasSubject(page_);
  if (showsList && (isNewPage || wasAtEnd)) sheet_ = sheetCount_;
  sheet_ = std::min(sheet_, sheetCount_);

  const auto pointed = std::ranges::find_if(choices_, &Choice::isTutorialTarget);
  const std::string pointedKey = pointed == choices_.end() ? "" : pointed->key;
  if (std::exchange(tutorialTargetKey_, pointedKey) != pointedKey) scrollTo(pointedKey);
  if (hasChangedNow) scrollTo(lastTouchedChoiceKey_);
}

void Terminal::returnToPosition() {
  sheet_ = seenPages_.position().sheet;
  if (isWatchingMatch() || std::ranges::any_of(choices_, &Choice::isTutorialTarget)) return;
  selectedChoiceKey_ = seenPages_.position().selectedChoiceKey;
}

void Terminal::turnToSheet(size_t sheet) {
  if (std::exchange(sheet_, sheet) != sheet) seenPages_.forgetOffers();
}

void Terminal::scrollTo(const std::string& key) {
  if (const Choice* const choice = find(key))
    turnToSheet(sheetNumberFor(*choice, page_, messages(window_).second, sheet_));
}

std::pair<Lines, Window> Terminal::messages(Window window) const {
  Lines lines = wrapped(messageLine_.text(), window.columns);
  lines.resize(std::clamp<size_t>(lines.size(), 1, window.rows / 2));
  window.rows -= lines.size();
  return {std::move(lines), window};
}

Lines Terminal::lines(Window whole) const {
  auto [told, window] = messages(whole);
  auto [shown, bars, sheets] = isWatchingMatch() ? layOutMatch(*match::MatchScene::current(), page_, window)
                                                 : layOut(page_, window, sheet_);
  if (isDialogBox(page_, window)) shown = placeOverScreen(shown, window);
  shown.resize(std::max(shown.size() + bars.size(), window.rows) - bars.size());
  append(shown, std::move(bars));
  for (const std::string& line : told) shown.push_back(styled(Style::News, line));
  shown.resize(std::min(shown.size(), whole.rows));
  return shown;
}

Lines Terminal::placeOverScreen(const Lines& box, Window window) const {
  const size_t width = displayWidth(box.front()), left = (window.columns - width) / 2,
               above = (window.rows - std::min(window.rows, box.size())) / 2;
  Lines screen = screenUnderDialogPath_ == page_.screenPath ? screenUnderDialog_ : Lines();
  screen.resize(window.rows);
  for (size_t row = 0; row < window.rows; ++row) {
    const std::string under = padded(screen[row], left + width);
    const size_t from = truncateToWidth(under, left).size(), to = truncateToWidth(under, left + width).size();
    const bool isBox = row >= above && row < above + box.size();
    screen[row] = isBox ? styled(Style::Faint, under.substr(0, from)) + box[row - above] +
                              styled(Style::Faint, under.substr(to))
                        : styled(Style::Faint, screen[row]);
  }
  return screen;
}

std::string Terminal::page(Window whole) const { return withoutStyles(join(lines(whole), "\n")); }

std::string Terminal::typedLine(const std::string& typed) const {
  const Choice* const choice = selectedChoice();
  const std::string line = (choice && needsValue(*choice->view) ? nameOf(*choice) : "") + "> " + typed;
  const size_t width = displayWidth(line), room = window_.columns - 2;
  return width <= room ? line : line.substr(truncateToWidth(line, width - room + 1).size());
}

std::string Terminal::keyHints() const {
  const Choice *const choice = selectedChoice(), *const next = choiceForEnter(), *const asked = mainChoice();
  if (dropsOnEnterOrClick_)
    return (!choice || choice->key == movedChoiceKey_ ? "Select a footballer"
                                                      : "Enter: move to " + nameOf(*choice)) +
           betweenHints + "Esc: cancel";
  const bool turnsSheet = !next && canTurnSheetWithEnter();
  Lines hints;
  if (choice && dynamic_cast<const Slider*>(&*choice->view)) hints = {"Left, right: " + nameOf(*choice)};
  if (next && !needsValue(*next->view))
    hints.push_back((canOnlyBeMoved(*next) ? "Enter: move " : "Enter: ") + nameOf(*next));
  else if (turnsSheet)
    hints.push_back("Enter: more");
  else if (!next && asked)
    hints.push_back("Tab, Enter: " + nameOf(*asked));
  if (sheetCount_ > 1 && !turnsSheet) hints.push_back("PgDn: more");
  if (choice && isLineUpSlot(*choice->view) && !canOnlyBeMoved(*choice))
    hints.push_back("Space or drag: move");
  if (isWatchingMatch() && !matchPause_ && std::ranges::any_of(choices_, isMatchDecision))
    hints.push_back("Tab: pause");
  hints.push_back("?: help");
  while (hints.size() > 1 && displayWidth(join(hints, betweenHints)) + promptWidth > window_.columns)
    hints.pop_back();
  return join(hints, betweenHints);
}

std::string Terminal::prompt(const std::string& typed) const {
  const std::string line = typedLine(typed);
  const size_t room = window_.columns - displayWidth(line) - 2;
  const std::string hints(truncateToWidth(keyHints(), room));
  return styled(Style::Words, line) + std::string(room - displayWidth(hints) + 2, ' ') +
         styled(Style::Caption, hints);
}

void Terminal::updateMatchPause(bool isTyping) {
  const bool isDeciding = match::MatchScene::current() && (isTyping || playerSelection());
  const bool isHeld = isConfirmingExit_ || isMatchMenuOpen() || isDeciding;
  if (isHeld != static_cast<bool>(matchPause_))
    matchPause_ =
        isHeld ? playback::gameSpeed().slowDownTo(playback::pauseSpeed) : playback::GameSpeed::Slowdown();
}

void Terminal::draw(const std::string& typed) {
  const Window window = console_.window();
  if (std::exchange(window_, window) != window) redraw();
  const bool isTyping = std::exchange(partialLine_, typed) != typed || pendingLine_;
  if (isTyping) typedAt_ = now();
  const bool isMatchRunning = isWatchingMatch() && !matchPause_,
             isInUse = isTyping || now() < typedAt_ + patience;
  if (!isInUse && now() < pageLastReadAt_ + (isMatchRunning ? matchRedrawInterval : idlePause)) return;
  if (shouldRereadPage() || isMatchRunning || isInUse) readPage();
  executePendingLine();
  updateMatchPause(!typed.empty());
  drawPage(typed);
}

bool Terminal::shouldRereadPage() {
  const bool isFirstRead = std::exchange(pageLastReadAt_, now()) < 0;
  const size_t fingerprint = fingerprintOf(stage().root());
  if (std::exchange(fingerprint_, fingerprint) != fingerprint) screenChangedAt_ = now();
  const bool hasSizeChanged = messages(window_).second != sheetSize_;
  return isFirstRead || hasSizeChanged ||
         now() < std::max({screenChangedAt_, typedAt_, touchedAt_}) + rereadingTime;
}

void Terminal::drawPage(const std::string& typed) {
  const Choice* const selected = selectedChoice();
  const std::string lastLine = prompt(typed);
  const Lines whole = lines(window_);
  if (!page_.dialog) {
    screenUnderDialog_.clear();
    screenUnderDialogPath_ = page_.screenPath;
    choicesUnderDialog_ = choices_;
    for (const std::string& line : whole) screenUnderDialog_.push_back(withoutStyles(line));
  }
  const auto placeOf = [](const Choice* choice) {
    return choice ? std::optional(choice->place) : std::nullopt;
  };
  auto [page, areas] = paint(whole, placeOf(selected), placeOf(find(movedChoiceKey_)));
  clickAreas_ = std::move(areas);
  selectAtSheetEdge();
  console_.draw(page, paint({lastLine}).lines.front(), displayWidth(typedLine(typed)));
}

// ---- The selection ----

const Choice* Terminal::find(const std::string& key) const {
  const auto found = key.empty() ? choices_.end() : std::ranges::find(choices_, key, &Choice::key);
  return found == choices_.end() ? nullptr : &*found;
}

// Searches backwards, because the area of a button comes after the area of its row.
const ClickArea* Terminal::clickAreaAt(Keyboard::Place place) const {
  const auto isUnder = [&](const ClickArea& area) {
    return area.row == place.row && place.column >= area.from && place.column < area.to;
  };
  const auto area = std::ranges::find_if(clickAreas_.rbegin(), clickAreas_.rend(), isUnder);
  return area == clickAreas_.rend() ? nullptr : &*area;
}

void Terminal::select(const Choice* choice) {
  selectedChoiceKey_ = choice ? choice->key : "";
  isCostlyChoiceSelected_ = choice && choice->costs;
  isSelectionDone_ = false;
}

// Ignores a choice that was free when the player selected it but now costs something.
const Choice* Terminal::playerSelection() const {
  const Choice* const own = find(selectedChoiceKey_);
  return own && (isCostlyChoiceSelected_ || !own->costs) ? own : nullptr;
}

const Choice* Terminal::selectedChoice() const {
  const Choice* const own = playerSelection();
  if (!own || (isSelectionDone_ && std::ranges::any_of(choices_, &Choice::isTutorialTarget)))
    return defaultChoice();
  // The first Enter chooses an item, so that the next Enter can confirm it.
  const bool isPicked = isSelectionDone_ && isChosen(*own) && !tabsAround(*own->view);
  const Choice* const next = isPicked ? defaultChoice() : nullptr;
  return next ? next : own;
}

const Choice* Terminal::choiceForEnter() const {
  const Choice* const choice = selectedChoice();
  return choice && dynamic_cast<const Slider*>(&*choice->view) ? defaultChoice() : choice;
}

bool Terminal::isOnSheet(const Choice& choice) const {
  return sheetCount_ == 1 || std::ranges::count(clickAreas_, choice.place, &ClickArea::place) > 0;
}

const Choice* Terminal::mainChoice() const {
  if (const Choice* const submit = submitButtonForText()) return submit;
  for (const auto isAsked : {&Choice::isTutorialTarget, &Choice::isRecommended, &Choice::isMainAction})
    for (const Choice& choice : choices_)
      if (choice.*isAsked && isOnSheet(choice)) return &choice;
  return nullptr;
}

const Choice* Terminal::defaultChoice() const {
  const auto findFree = [&](const auto& fits) -> const Choice* {
    const auto found = std::ranges::find_if(
        choices_, [&](const Choice& each) { return !each.costs && isOnSheet(each) && fits(each); });
    return found == choices_.end() ? nullptr : &*found;
  };
  if (const Choice* const submit = submitButtonForText()) return hasPrice(*submit->view) ? nullptr : submit;
  const auto leadsOn = [](const Choice& each) {
    return each.onlyContinues || each.isTutorialTarget || each.isRecommended;
  };
  if (const Choice* const next = findFree(leadsOn)) return next;
  if (std::ranges::any_of(choices_, &Choice::isTutorialTarget))
    return nullptr;  // the tutorial points at a choice that costs something
  if (const Choice* const main = findFree(std::mem_fn(&Choice::isMainAction))) return main;
  const auto isField = [](const Choice& each) { return needsValue(*each.view); };
  if (const Choice* const field = match::MatchScene::current() ? nullptr : findFree(isField)) return field;
  const bool closes = page_.dialog && !page_.exits.empty() && sheet_ == sheetCount_;
  return closes ? find(page_.exits[0].key) : nullptr;
}

const Choice* Terminal::submitButtonForText() const {
  // The player may press Enter twice by mistake.
  if (!lastEditedField_ || now() < touchedAt_ + idlePause) return nullptr;
  const Choice* next = nullptr;
  for (auto choice = std::ranges::find(choices_, lastEditedField_, &Choice::view); choice != choices_.end();
       ++choice) {
    const bool isExit = choice->number.empty();
    if (isExit || choice->view->parent() != lastEditedField_->parent() ||
        !dynamic_cast<const VmButton*>(&*choice->view))
      continue;
    if (hasRole(*choice->view, irreversibleRole)) return &*choice;
    if (!next) next = &*choice;
  }
  return next;
}

namespace {

bool isForward(Keyboard::Key key) { return key == Keyboard::Key::Down || key == Keyboard::Key::Next; }
bool isBackward(Keyboard::Key key) { return key == Keyboard::Key::Up || key == Keyboard::Key::Previous; }

int distance(Keyboard::Key key, const ClickArea& from, const ClickArea& to) {
  constexpr int row = 300;
  const int down = static_cast<int>(to.row) - static_cast<int>(from.row),
            right = static_cast<int>(to.from) - static_cast<int>(from.from), onward = down * row + right;
  switch (key) {
    case Keyboard::Key::Up: return down < 0 ? std::abs(right) - down * row : 0;
    case Keyboard::Key::Down: return down > 0 ? std::abs(right) + down * row : 0;
    case Keyboard::Key::Left: return down == 0 ? std::max(-right, 0) : 0;
    case Keyboard::Key::Right: return down == 0 ? std::max(right, 0) : 0;
    case Keyboard::Key::Previous: return std::max(-onward, 0);
    default: return std::max(onward, 0);
  }
}

}  // namespace

void Terminal::step(Keyboard::Key to) {
  const Choice* const last = playerSelection();
  const Choice *const from = last ? last : selectedChoice(), *const asked = mainChoice(),
                      *const first =
                          asked || clickAreas_.empty() ? asked : &choices_[clickAreas_.front().place];
  const bool isAtExit =
      from && !last && page_.dialog && !page_.exits.empty() && from->key == page_.exits.front().key;
  if (!from) return select(find(selectedChoiceKey_) ? find(selectedChoiceKey_) : first);
  if (!isOnSheet(*from) || (isAtExit && isForward(to))) return select(first);
  // A choice can have several areas, such as a text and a drawing. The arrow keys only go to the first.
  const auto firstAreaOf = [&](size_t place) {
    return std::ranges::find(clickAreas_, place, &ClickArea::place);
  };
  const auto here = firstAreaOf(from->place);
  const Choice* next = nullptr;
  int nearest = 0;
  for (auto area = clickAreas_.begin(); here != clickAreas_.end() && area != clickAreas_.end(); ++area) {
    const int way = area != firstAreaOf(area->place) ? 0 : distance(to, *here, *area);
    if (way > 0 && (!next || way < nearest)) next = &choices_[area->place], nearest = way;
  }
  const bool leavesSheet = !from->isOnAllSheets && (!next || next->isOnAllSheets);
  if (leavesSheet && isForward(to) && sheet_ < sheetCount_)
    turnToSheet(sheet_ + 1), endToSelect_ = End::First;
  else if (leavesSheet && isBackward(to) && sheet_ > 1)
    turnToSheet(sheet_ - 1), endToSelect_ = End::Last;
  else if (next)
    select(next);
}

void Terminal::selectAtSheetEdge() {
  const End end = std::exchange(endToSelect_, End::None);
  const auto isOwn = [&](const ClickArea& area) { return !choices_[area.place].isOnAllSheets; };
  const auto first = std::ranges::find_if(clickAreas_, isOwn);
  if (end == End::None || first == clickAreas_.end()) return;
  const auto last = std::ranges::find_if(clickAreas_.rbegin(), clickAreas_.rend(), isOwn);
  select(&choices_[end == End::First ? first->place : last->place]);
}

bool Terminal::slide(const Keyboard::InputEvent& key, const ClickArea* area) {
  const Choice* const choice = selectedChoice();
  const auto* const slider = choice ? dynamic_cast<const Slider*>(&*choice->view) : nullptr;
  const bool isLeft = key.key == Keyboard::Key::Left;
  if (!slider || (!area && !isLeft && key.key != Keyboard::Key::Right)) return false;
  constexpr double steps = 10;
  const auto [least, most, step] = slider->range();
  const double by = step > 0 ? step : (most - least) / steps;
  double value = slider->value() + (isLeft ? -by : by);
  if (area) {
    std::vector<ClickArea> parts;
    std::ranges::copy_if(clickAreas_, std::back_inserter(parts), [&](const ClickArea& each) {
      return each.place == area->place && each.row == area->row;
    });
    if (area->from == parts.front().from) return true;
    const ClickArea& line = parts[parts.size() / 2];
    const size_t last = line.to - 1, at = std::clamp(key.at.column, line.from, last) - line.from;
    value = least + (most - least) * static_cast<double>(at) / static_cast<double>(last - line.from);
  }
  if (value >= least && value <= most) submit(choice->number + ' ' + Value(value).text());
  return true;
}

void Terminal::drop(const Choice* to) {
  const Choice* const from = find(movedChoiceKey_);
  const bool isClick = !dropsOnEnterOrClick_ && from == to;
  cancelMove();
  if (!from || !to) return;
  if (from == to) return isClick ? take(*to) : void();
  if (isDraggableMarker(*from->view)) select(from);
  submit(from->number + " > " + to->number);
}

void Terminal::cancelMove() {
  movedChoiceKey_.clear();
  dropsOnEnterOrClick_ = false;
}

void Terminal::pickUpOrPutDown() {
  const Choice* const choice = selectedChoice();
  const bool canPickUp = choice && isMovable(*choice) && !dropsOnEnterOrClick_;
  canPickUp ? pickUp(*choice) : execute("");
}

void Terminal::pickUp(const Choice& choice) {
  select(&choice);
  movedChoiceKey_ = choice.key;
  dropsOnEnterOrClick_ = true;
}

// A click on a hint such as "PgDn: more" does the same as its key.
void Terminal::clickHint(size_t column) {
  using Key = Keyboard::Key;
  const std::pair<std::string_view, Keyboard::InputEvent> keys[] = {
      {"Enter", {Key::Line}},  {"Tab", {Key::Next}},   {"PgDn", {Key::PageDown}},
      {"Space", {Key::Space}}, {"Esc", {Key::Escape}}, {"?", {Key::Line, "?"}}};
  const std::string hints = keyHints();
  size_t from = window_.columns - std::min(window_.columns, displayWidth(hints));
  for (const std::string& hint : split(hints, betweenHints)) {
    const size_t to = from + displayWidth(hint);
    if (column >= from && column < to)
      for (const auto& [name, event] : keys)
        if (hint.starts_with(name)) return press(event);
    from = to + std::string_view(betweenHints).size();
  }
}

void Terminal::press(const Keyboard::InputEvent& key) {
  using Key = Keyboard::Key;
  typedAt_ = now();
  const bool isMouse = key.key == Key::Press || key.key == Key::Drag || key.key == Key::Release;
  if (isMouse && key.at.row >= window_.rows)
    return key.key == Key::Release ? clickHint(key.at.column) : void();
  const ClickArea* const area = clickAreaAt(key.at);
  const Choice* const under = area ? &choices_[area->place] : nullptr;
  switch (key.key) {
    case Key::Line: return execute(key.line);
    case Key::Escape: return execute("b");
    case Key::PageDown: return showNextSheet();
    case Key::PageUp: return turnToSheet(sheet_ > 1 ? sheet_ - 1 : sheetCount_);
    case Key::Space: return pickUpOrPutDown();
    case Key::Press:
      select(under);
      if (!dropsOnEnterOrClick_) movedChoiceKey_ = selectedChoiceKey_;
      return;
    case Key::Drag: return select(under ? under : find(movedChoiceKey_));
    case Key::Release: return under && slide(key, area) ? cancelMove() : drop(under);
    default:
      if (!slide(key)) step(key.key);
  }
}

// ---- What the player types ----

void Terminal::execute(const std::string& line) {
  const std::string typed = trim(line);
  if (worksOnAnyPage(typed) && messageLine_.text().ends_with(help)) return messageLine_.clear();
  if (dropsOnEnterOrClick_ && typed.empty()) return drop(selectedChoice());
  if (dropsOnEnterOrClick_ && typed == "b") return cancelMove(), isHoldingTouch_ ? submit("") : void();
  cancelMove();
  const Choice* const own = isConfirmingExit_ ? nullptr : playerSelection();
  if (!own) return submit(typed);
  if (typed.size() > 1 && typed[0] == '>') return submit(own->number + ' ' + typed);
  if (typed.empty()) return choiceForEnter() == own ? take(*own) : submit("");
  const bool isValue =
      acceptsValue(*own->view, typed) && !worksOnAnyPage(typed) && !typed.starts_with(own->number + ' ');
  submit(isValue ? own->number + ' ' + typed : typed);
}

void Terminal::submit(const std::string& line) {
  if (std::ranges::count(exitCommands, line) > 0) return leave();
  const bool playsOn = std::exchange(isConfirmingExit_, false) && line.empty();
  messageLine_.clear();
  touchedPage_.reset();
  lastTouchedChoiceKey_.clear();
  typedAt_ = now();
  seenPages_.recordTyping(now());
  if (line == "n")
    showNextSheet();
  else if (worksOnAnyPage(line) && !seenPages_.hasHadTimeToRead(now()))
    hint(hasChanged);
  else if (!playsOn)
    pendingLine_ = line;
  console_.onInput();
}

void Terminal::take(const Choice& choice) {
  if (canOnlyBeMoved(choice)) return pickUp(choice);
  select(isWatchingMatch() ? nullptr : &choice);
  isSelectionDone_ = true;
  isCostlyChoiceSelected_ = false;  // so that another Enter doesn't pay again
  submit(std::ranges::count(page_.exits, choice.key, &Choice::key) > 0 ? "b" : choice.number);
}

void Terminal::executePendingLine() {
  if (pendingLine_ && std::exchange(isHoldingTouch_, false)) {
    pointer().release();
    if (pendingLine_->empty()) pendingLine_.reset();
    return;
  }
  if (pendingLine_ && pageLastNonEmptyAt_ == now() && clickGate().open()) {
    const std::string line = *std::exchange(pendingLine_, {});
    act(line);
  }
  // If the screen stays empty, Enter is ignored, but "b" still goes back.
  if (pendingLine_ && now() >= pageLastNonEmptyAt_ + patience && worksOnAnyPage(*pendingLine_))
    if (*std::exchange(pendingLine_, {}) == "b") goBack();
  if (!queuedMenuItem_ || !clickGate().open()) return;
  if (!match::MatchScene::current()) return queuedMenuItem_.reset();
  const Choice* const item = find(queuedMenuItem_->key);
  if (!item || !touchableView(*item->view) ||
      (item->costs && offerText(*item) != offerText(*queuedMenuItem_)))
    return;
  queuedMenuItem_.reset();
  use(*item, "");
}

void Terminal::act(const std::string& line) {
  std::istringstream words(line);
  std::string command, rest;
  std::getline(words >> command >> std::ws, rest);
  if (command.empty())
    handleEnter();
  else if (command == "b")
    goBack();
  else if (command == "?")
    say(help);
  else if (!runDeveloperCommand(command, rest))
    touch(line);
}

bool Terminal::checkPlayerHasRead(const std::string& line, const Choice& choice) {
  const size_t shown = sheet_;
  const bool wasRead = seenPages_.hasBeenRead(line, choice);
  scrollTo(choice.key);
  if (choice.costs && sheet_ != shown) return hint(isHere), false;
  if (!wasRead) hint(hasChanged);
  return wasRead;
}

void Terminal::touch(const std::string& line) {
  const auto [touched, rest, problem, isUnclear] = parseLine(choices_, line);
  const size_t arrow = line.find('>', 1);
  if (arrow != line.npos && !(touched && needsValue(*touched->view)))
    return move(trim(line.substr(0, arrow)), trim(line.substr(arrow + 1)));
  if (!touched) {
    if (line == "help") return say(help);
    const Choice* const field = isUnclear ? nullptr : defaultChoice();
    if (field && acceptsValue(*field->view, line)) return touch(field->number + ' ' + line);
    const bool isCovered = page_.dialog && !isUnclear && parseLine(choicesUnderDialog_, line).choice;
    return hint(isCovered ? closeFirst : problem);
  }
  if (!checkPlayerHasRead(line, *touched)) return;
  View& view = *touched->view;
  const bool isInMatchMenu = std::ranges::count(matchMenu_.loose, touched->key, &Entry::key) > 0;
  if (isInMatchMenu && !touchableView(view)) return queueMenuItem(*touched);
  if (rest == "hold" && !needsValue(view)) {
    pointer().press(view);
    isHoldingTouch_ = true;
    return hint("Press Enter to let go.");
  }
  if (needsValue(view) && !acceptsValue(view, rest)) return select(touched), hint(valueHint(view));
  if (!rest.empty() && !acceptsValue(view, rest)) return hint(nameOf(*touched) + " isn't a text field.");
  touchedAt_ = now();
  lastEditedField_ = dynamic_cast<const InputField*>(&view) ? touched->view : nullptr;
  if (lastEditedField_) select(nullptr);  // the next Enter activates the button that sends the text
  if (rest.empty() && !match::MatchScene::current() && !isSwipe(*touched)) touchedPage_ = page_;
  if (rest.empty() && isLineUpSlot(view)) select(touched);
  isHoldingTouch_ = rest.empty() && isDraggableMarker(view);
  if (isHoldingTouch_) pickUp(*touched);
  const Node* const tabs = tabsAround(view);
  if (tabs && !hasRole(*tabs, innerTabsRole)) turnToSheet(1);
  lastTouchedChoiceKey_ = touched->key;
  use(*touched, rest);
}

// The match hides its menu while the player has to decide.
void Terminal::queueMenuItem(const Choice& later) {
  queuedMenuItem_ = later;
  if (later.costs) send(match::DecisionLeftToComputer);
  hint("This will happen when play continues.");
}

void Terminal::move(const std::string& what, const std::string& where) {
  const ParsedLine card = parseLine(choices_, what),
                   target = where.empty() ? ParsedLine() : parseLine(choices_, where);
  for (const ParsedLine* each : {&card, &target})
    if (!each->problem.empty()) return hint(each->problem);
  if (!seenPages_.hasBeenRead(what, *card.choice) ||
      (target.choice && !seenPages_.hasBeenRead(where, *target.choice)))
    return hint(hasChanged);
  View& moved = *card.choice->view;
  const bool isRemoved = !target.choice,
             areSeats = !isRemoved && isLineUpSlot(moved) && isLineUpSlot(*target.choice->view);
  Node& place = isRemoved ? stage().root() : static_cast<Node&>(*target.choice->view);
  if ((isRemoved || areSeats || isDraggableMarker(moved)) && carry(moved, place)) return;
  // Tries to swap the cards by moving the second one.
  if (!areSeats || !carry(*target.choice->view, moved)) hint("You can't move this now.");
}

bool Terminal::canTurnSheetWithEnter() const {
  return sheetCount_ > 1 && std::ranges::none_of(choices_, &Choice::isTutorialTarget);
}

void Terminal::handleEnter() {
  if (const Choice* const next = choiceForEnter()) {
    if (needsValue(*next->view)) return hint(valueHint(*next->view));
    if (!page_.exits.empty() && next->key == page_.exits[0].key) return goBack();
    // The player may have meant this Enter for the previous page.
    if (next->isMainAction && !seenPages_.hasPageReappeared() &&
        !seenPages_.hasHadTimeToRead(now() - reactionTime))
      return hint(hasChanged);
    if (!checkPlayerHasRead("", *next)) return;
    lastEditedField_.reset();
    use(*next, "");
  } else if (canTurnSheetWithEnter()) {
    showNextSheet();
  } else if (!choices_.empty() && (!match::MatchScene::current() || matchPause_ ||
                                   std::ranges::any_of(choices_, isMatchDecision))) {
    const Choice* const asked = mainChoice();
    hint(asked ? "Press Tab to select \"" + nameOf(*asked) + "\", and then Enter." : selectSomething);
  }
}

void Terminal::goBack() { page_.exits.empty() ? host_.back() : use(page_.exits.front(), ""); }

void Terminal::leave() {
  const std::string unsaved =
                        messageLine_.warning.empty() ? "" : "You will lose unsaved changes if you leave now.",
                    loss = isConfirmingExit_ ? "" : trim(unsaved + " " + exitWarning());
  if (loss.empty()) return host_.quit();
  isConfirmingExit_ = true;
  say(loss + " Type q to leave, or press Enter to keep playing.");
  redraw();
}

void open(const std::string& path, const Args& args) {
  const auto& routes = registered<RoutePath>();
  const auto route = std::ranges::find(routes, path, &RoutePath::path);
  route == routes.end() ? void(scenes().push(path, args))
                        : go(Target{{route->path.data(), Screen::Kind::Route}, args});
}

bool Terminal::runDeveloperCommand(const std::string& command, const std::string& rest) {
  if (command == "server") {
    if (!changeServerTo(rest)) say("This server can't be trusted.");
  } else if (command == "tree") {
    print(club::printed(stage().root()));
    say("The object tree is in the log.");
  } else if (command == "open" && rest.find('/') != rest.npos) {
    const std::string path = normalizeModulePath(trim(rest));
    if (match::isMatchScreen(path) || match::MatchScene::current())
      say("You can't open or leave a match like this.");
    else
      open(path);
  } else if (const auto named = command == "tap" ? stage().root().find(trim(rest)) : nullptr) {
    tap(*named);
  } else {
    return false;
  }
  return true;
}

}  // namespace club::terminal
