#include "terminal/Terminal.h"

#include <algorithm>
#include <functional>
#include <sstream>

#include "game/match/MatchEvents.h"
#include "host/Controls.h"
#include "host/Labels.h"
#include "host/Pointer.h"
#include "host/Printed.h"
#include "host/Stage.h"
#include "libs/Debug.h"
#include "libs/Text.h"
#include "terminal/Consequences.h"
#include "terminal/DisplayWidth.h"
#include "terminal/Labels.h"
#include "terminal/Leaving.h"
#include "terminal/Marks.h"
#include "terminal/MatchView.h"
#include "terminal/Objects.h"
#include "terminal/ParsedLine.h"
#include "terminal/Pitch.h"
#include "terminal/Touch.h"
#include "tessel/ClickGate.h"
#include "tessel/SceneStack.h"
#include "tessel/Screen.h"
#include "tessel/Startup.h"
#include "tessel/control/ButtonGroup.h"

namespace club::terminal {
namespace {

constexpr const char* help =  // what is needed first, as a small window cuts the rest
    "Arrows and Enter, the mouse, or type 3 or how its words begin. Esc goes back, n shows more, q quits, ? "
    "tells "
    "this again. Type 1 Ann to write Ann into 1, 4 > 7 to move 4 onto 7, 3 hold to keep a finger on 3 until "
    "Enter. ! is new or waits for you, ● chosen, ✓ done, × locked, ▸ the next step.";
constexpr const char* hasChanged = "The page has just changed. What would you like?";
constexpr const char* standsHere = "It stands here. Type it again if you like.";
constexpr const char* selectSomething = "Select something, or type its number or name.";
constexpr const char* nothingCame = "That does nothing now.";
constexpr std::string_view toLeave[] = {"q", "quit", "exit"};
constexpr double readingTime = 0.25;  // s; nobody has read a page that is younger
constexpr double patience = 1;        // s

// These would leave a page, or go on in it, before he has read it.
bool isSameEverywhere(const std::string& line) { return trim(line).empty() || trim(line) == "b"; }

std::string told(const Page& page) { return join(page.notices, " ") + printed(page); }

// In which it's a tab, or null
const Node* tabsAround(const View& button) {
  const Node* around = button.parent();
  while (around && !dynamic_cast<const ButtonGroup*>(around)) around = around->parent();
  return around;
}

// Who sees a single field may write without its number.
std::string howToWriteIt(const std::vector<Choice>& choices, const std::string& line) {
  const auto isField = [](const Choice& choice) { return dynamic_cast<const InputField*>(&*choice.view); };
  if (std::ranges::count_if(choices, isField) != 1) return "";
  return " To write it: " + std::ranges::find_if(choices, isField)->number + ' ' + line;
}

// Enter takes nothing that costs something until the player has selected it.
std::string whyEnterWaits(const std::vector<Choice>& choices) {
  const auto isOffered = [](const Choice& choice) {
    return choice.costs && (choice.isPointedAt || choice.isAdvised || choice.isMain);
  };
  const auto offer = std::ranges::find_if(choices, isOffered);
  return offer == choices.end() ? selectSomething
                                : "Press Tab to select \"" + nameOf(*offer) + "\", and then Enter.";
}

}  // namespace

Terminal::Terminal(Host& host, std::FILE* out)
    : host_(host), console_(out), lastContentAt_(now()), window_(console_.window()) {
  say(help);
}

// ---- The page ----

// While a request is under way there is nothing, and the last page stays.
void Terminal::readPage() {
  const bool isWatched = isWatching();
  if (isWatched) lists_ = Lists(choiceNumbers_);
  Page page = isWatched ? pageOf(stage().root()) : lists_.fill({window_.rows - 1, window_.columns});
  if (isWatched || !isEmpty(page)) lastContentAt_ = now();
  if (now() > lastContentAt_ && now() < lastContentAt_ + patience) return;
  if (const auto* const match = match::MatchScene::current()) {
    addMatch(*match, page);
    if (matchPause_) page.score += "  (the match waits)";
  }
  turnTo(std::move(page));
  // Who touches something shall know whether it was that which did nothing, or whether he has mistyped.
  if (!pageBeforeTouch_.empty() && now() > touchedAt_ + patience) topLine_.say(nothingCame, true);
}

void Terminal::turnTo(Page page) {
  const bool isAnother = page.title != page_.title || page.dialog != page_.dialog;
  choiceNumbers_.assign(page, !isAnother && now() >= pageChangedAt_ + readingTime);
  const bool isSame = page == page_;  // then it needn't be laid out to compare it
  page_ = std::move(page);
  choices_ = choicesOf(page_);
  const auto pointed = std::ranges::find_if(choices_, &Choice::isPointedAt);
  const std::string pointedAt = pointed == choices_.end() ? "" : pointed->key;
  if (std::exchange(highlightedKey_, pointedAt) != pointedAt) turnToSheet(1);  // where it stands
  if (isAnother) {
    select(nullptr);
    readTracker_.startNewPage();
    topLine_.clearPageMessage();
    pageChangedAt_ = now();
    sheet_ = 1;
    lastField_.reset();
    if (trim(pendingLine_) == "b") hint(hasChanged);
    if (isSameEverywhere(pendingLine_)) pendingLine_.clear();
  }
  if (!isSame && !pageBeforeTouch_.empty() && pageBeforeTouch_ != told(page_))
    topLine_.clearPageMessage(), pageBeforeTouch_.clear();
  const auto followed = std::ranges::find(choices_, followedTabKey_, &Choice::key);
  if (!isSame && !followedTabKey_.empty() && followed != choices_.end())
    turnToSheet(sheetWith(*followed, page_, top(window_).second, std::min(sheet_, sheets())));
  readTracker_.recordPage(choices_, now());
  menu_.see(choices_);
  topLine_.showNotices(page_.notices);
}

// What it offers has to be read first.
void Terminal::turnToSheet(size_t sheet) {
  if (std::exchange(sheet_, sheet) != sheet) readTracker_.startNewPage();
}

void Terminal::showNextSheet() {
  const size_t last = sheets();
  if (sheet_ >= last) lists_.turn();
  turnToSheet(sheet_ % last + 1);
}

std::pair<Lines, Window> Terminal::top(Window window) const {
  Lines lines = wrapped(topLine_.text(isWatching() && !isConfirmingExit_), window.columns);
  lines.resize(std::clamp<size_t>(lines.size(), 1, window.rows / 2));
  window.rows -= lines.size();
  return {std::move(lines), window};
}

Lines Terminal::lines(Window whole) const {
  auto [said, window] = top(whole);
  const Choice* const choice = selectedChoice();
  auto [shown, bars, sheets] = isWatching() ? layOutMatch(*match::MatchScene::current(), page_, window,
                                                          choice ? &*choice->view : nullptr)
                                            : layOut(page_, window, sheet_);
  if (isBoxed(page_, window)) shown = over(shown, window);
  shown.resize(std::max(shown.size() + bars.size(), window.rows) - bars.size());
  append(shown, std::move(bars));
  for (const std::string& line : said) shown.push_back(styled(Style::News, line));
  shown.resize(std::min(shown.size(), whole.rows));  // more would push the prompt out of a tiny window
  return shown;
}

// A dialog lies over the screen from which it came.
Lines Terminal::over(const Lines& box, Window window) const {
  const size_t width = displayWidth(box.front()), left = (window.columns - width) / 2,
               above = (window.rows - std::min(window.rows, box.size())) / 2;
  Lines screen = screenUnderDialogPath_ == screenName() ? screenUnderDialog_ : Lines();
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

// What he types goes into the field in which he is.
std::string Terminal::before() const {
  const Choice* const choice = selectedChoice();
  return (choice && dynamic_cast<const InputField*>(&*choice->view) ? nameOf(*choice) : "") + "> ";
}

// What he types, and at its end what Enter would do
std::string Terminal::prompt(const std::string& typed) const {
  const Choice* const choice = selectedChoice();
  const std::string line = before() + typed,
                    next = choice                              ? nameOf(*choice)
                           : sheets() > 1 || page_.hasMoreRows ? "more"
                                                               : "",
                    key = choice && dynamic_cast<const Slider*>(&*choice->view) ? "Left and right: "
                          : find(draggedKey_)                                   ? "Enter: put there, to "
                                                                                : "Enter: ",
                    move = choice && (isSeat(*choice->view) || isMarker(*choice->view)) ? ">: move   " : "",
                    hint = (next.empty() ? "" : key + next + "   ") + move + "?: help";
  const size_t used = displayWidth(line), room = window_.columns - std::min(window_.columns, used + 2);
  const std::string shown(truncateToWidth(hint, room));
  return styled(Style::Words, line) + std::string(room - displayWidth(shown) + 2, ' ') +
         styled(Style::Caption, shown);
}

// A finger is done in a moment. Who reads and types shall find the match as he left it.
void Terminal::updateMatchPause() {
  const bool isHeld = isConfirmingExit_ || isManaging();
  if (isHeld != static_cast<bool>(matchPause_))
    matchPause_ = isHeld ? playback::pace().lockSpeed(playback::stopped) : playback::Pace::SpeedLock();
}

void Terminal::draw(const std::string& typed) {
  const Window window = console_.window();
  if (std::exchange(window_, window) != window) redraw();
  readPage();
  // What was held may have been before what he means now.
  const bool letsGo = !pendingLine_.empty() && std::exchange(isHoldingTouch_, false);
  if (letsGo) pointer().release();
  if (letsGo && trim(pendingLine_).empty()) pendingLine_.clear();
  if (!pendingLine_.empty() && !letsGo && lastContentAt_ == now() && clickGate().open())
    act(std::exchange(pendingLine_, ""));
  // He sees that nothing is there by now, so he doesn't mean what comes next.
  if (now() >= lastContentAt_ + patience && !pendingLine_.empty() && isSameEverywhere(pendingLine_))
    if (trim(std::exchange(pendingLine_, "")) == "b") goBack();
  if (const Choice* const wish = menu_.dueRequest(choices_); wish && clickGate().open()) {
    menu_.forget();
    use(*wish, "");
  }
  updateMatchPause();
  const Lines whole = lines(window);
  if (!page_.dialog) {
    screenUnderDialog_.clear();
    screenUnderDialogPath_ = screenName();
    for (const std::string& line : whole) screenUnderDialog_.push_back(withoutStyles(line));
  }
  const auto placeOf = [](const Choice* choice) {
    return choice ? std::optional(choice->place) : std::nullopt;
  };
  auto [page, spots] = paint(whole, placeOf(selectedChoice()), placeOf(find(draggedKey_)));
  clickAreas_ = std::move(spots);
  followList();
  console_.draw(page, paint({prompt(typed)}).lines.front(), displayWidth(before()) + displayWidth(typed));
}

// ---- Keys and the mouse ----

const Choice* Terminal::find(const std::string& key) const {
  const auto found = key.empty() ? choices_.end() : std::ranges::find(choices_, key, &Choice::key);
  return found == choices_.end() ? nullptr : &*found;
}

void Terminal::select(const Choice* choice) {
  selectedKey_ = choice ? choice->key : "";
  hasSelectedCost_ = choice && choice->costs;
}

// The player's own selection. If what was free costs something now, he hasn't selected that.
const Choice* Terminal::ownSelection() const {
  const Choice* const own = find(selectedKey_);
  return own && (hasSelectedCost_ || !own->costs) ? own : nullptr;
}

// What Enter takes. Without a selection of the player's own, that is never anything that costs something.
const Choice* Terminal::selectedChoice() const {
  const Choice* const own = ownSelection();
  return own ? own : proposedChoice();
}

const Choice* Terminal::proposedChoice() const {
  const auto findFree = [&](const auto& fits) -> const Choice* {
    const auto found =
        std::ranges::find_if(choices_, [&](const Choice& each) { return !each.costs && fits(each); });
    return found == choices_.end() ? nullptr : &*found;
  };
  if (const Choice* const submit = submitOfWrittenText()) return submit;
  const auto leadsOn = [](const Choice& each) {
    return each.isContinue || each.isPointedAt || each.isAdvised;
  };
  if (const Choice* const next = findFree(leadsOn)) return next;
  if (std::ranges::any_of(choices_, &Choice::isPointedAt)) return nullptr;  // which costs something
  if (const Choice* const main = findFree(std::mem_fn(&Choice::isMain))) return main;
  const auto isField = [](const Choice& each) { return needsValue(*each.view); };
  const Choice* const field = match::MatchScene::current() ? nullptr : findFree(isField);
  if (field || !page_.dialog || page_.waysOut.empty() || sheets() > 1 || page_.hasMoreRows) return field;
  return find(page_.waysOut[0].key);
}

// The button beside the field that the player has just filled, such as the one that sends a message. It decides
// something, but has no price. Who presses Enter twice at the end of a text doesn't mean the button.
const Choice* Terminal::submitOfWrittenText() const {
  if (!lastField_ || now() < touchedAt_ + readingTime) return nullptr;
  const auto submits = [&](const Choice& choice) {
    return choice.view->parent() == lastField_->parent() && hasRole(*choice.view, finalRole) &&
           !hasPrice(*choice.view);
  };
  const auto found = std::ranges::find_if(choices_, submits);
  return found == choices_.end() ? nullptr : &*found;
}

const Choice* Terminal::at(Keyboard::Place place) const {
  const auto spot = std::ranges::find_if(clickAreas_, [&](const ClickArea& each) {
    return each.row == place.row && place.column >= each.from && place.column < each.to;
  });
  return spot == clickAreas_.end() || spot->place >= choices_.size() ? nullptr : &choices_[spot->place];
}

namespace {

// By that key from one to the other; 0 if it doesn't lead there
int wayBy(Keyboard::Key key, const ClickArea& from, const ClickArea& to) {
  constexpr int aLine = 300;  // further than any column
  const int down = static_cast<int>(to.row) - static_cast<int>(from.row),
            right = static_cast<int>(to.from) - static_cast<int>(from.from), behind = down * aLine + right;
  switch (key) {
    case Keyboard::Key::Up: return down < 0 ? std::abs(right) - down * aLine : 0;
    case Keyboard::Key::Down: return down > 0 ? std::abs(right) + down * aLine : 0;
    case Keyboard::Key::Left: return down == 0 ? std::max(-right, 0) : 0;
    case Keyboard::Key::Right: return down == 0 ? std::max(right, 0) : 0;
    case Keyboard::Key::Previous: return std::max(-behind, 0);
    default: return std::max(behind, 0);
  }
}

}  // namespace

// What the page asks for, even if it costs something, else its first choice
const Choice* Terminal::firstToSelect() const {
  const auto isAskedFor = [](const Choice& choice) {
    return choice.isPointedAt || choice.isAdvised || choice.isMain;
  };
  const auto found = std::ranges::find_if(choices_, isAskedFor);
  if (found != choices_.end()) return &*found;
  return clickAreas_.empty() ? nullptr : &choices_[clickAreas_.front().place];
}

// To the nearest that lies there; behind the last one the page goes on
void Terminal::step(Keyboard::Key to) {
  const Choice* const from = selectedChoice();
  const auto now = std::ranges::find_if(
      clickAreas_, [&](const ClickArea& each) { return from && each.place == from->place; });
  if (!from) return select(firstToSelect());
  const ClickArea* next = now == clickAreas_.end() && !clickAreas_.empty() ? &clickAreas_.front() : nullptr;
  int nearest = 0;
  for (const ClickArea& spot : clickAreas_)
    if (const int way = now == clickAreas_.end() || spot.place == now->place ? 0 : wayBy(to, *now, spot);
        way > 0 && (!next || way < nearest))
      next = &spot, nearest = way;
  const bool isOnward = to == Keyboard::Key::Down || to == Keyboard::Key::Next,
             isBack = to == Keyboard::Key::Up || to == Keyboard::Key::Previous;
  const Choice* const found = next && next->place < choices_.size() ? &choices_[next->place] : nullptr;
  if (from && (isOnward || isBack) && lists_.holds(*from->view) && !(found && lists_.holds(*found->view)) &&
      lists_.turn(isOnward))
    turnedListBy_ = to;
  else if (found)
    select(found);
  else if (isOnward && sheets() > 1)
    showNextSheet();
}

// Who goes through a list goes on in it where that was turned.
void Terminal::followList() {
  if (turnedListBy_ == Keyboard::Key::None) return;
  const auto isRow = [&](const ClickArea& spot) { return lists_.holds(*choices_[spot.place].view); };
  const auto first = std::ranges::find_if(clickAreas_, isRow);
  const auto last = std::ranges::find_if(clickAreas_.rbegin(), clickAreas_.rend(), isRow);
  const bool isBack = turnedListBy_ == Keyboard::Key::Up || turnedListBy_ == Keyboard::Key::Previous;
  if (first != clickAreas_.end()) select(&choices_[isBack ? last->place : first->place]);
  turnedListBy_ = Keyboard::Key::None;
}

// Left and right move a knob.
bool Terminal::slide(Keyboard::Key to) {
  const Choice* const choice = selectedChoice();
  const auto* const slider = choice ? dynamic_cast<const Slider*>(&*choice->view) : nullptr;
  if (!slider || (to != Keyboard::Key::Left && to != Keyboard::Key::Right)) return false;
  constexpr double steps = 10;  // where it has none
  const auto [least, most, step] = slider->range();
  const double by = step > 0 ? step : (most - least) / steps,
               value = slider->value() + (to == Keyboard::Key::Left ? -by : by);
  if (value >= least && value <= most) execute(choice->number + ' ' + Value(value).text());
  return true;
}

void Terminal::take(const Choice& choice) {
  const bool isWayOut = std::ranges::count(page_.waysOut, choice.key, &Choice::key) > 0;
  select(&choice);
  const std::string line = isWayOut ? "b" : choice.number;
  execute(line);
}

// Where it was picked up that's a touch; elsewhere he has moved it there.
void Terminal::drop(const Choice* to) {
  const Choice* const from = find(std::exchange(draggedKey_, ""));
  if (!from || !to) return;
  to->key == from->key ? take(*to) : execute(from->number + " > " + to->number);
}

void Terminal::press(const Keyboard::KeyEvent& key) {
  using Key = Keyboard::Key;
  const Choice* const under = at(key.at);
  switch (key.key) {
    case Key::Escape: return find(std::exchange(draggedKey_, "")) ? topLine_.clear() : execute("b");
    case Key::PageDown: return execute("n");
    case Key::PageUp: return lists_.turn(false) ? void() : turnToSheet(sheet_ > 1 ? sheet_ - 1 : sheets());
    case Key::Press: select(under), draggedKey_ = selectedKey_; return;
    case Key::Drag: return select(under ? under : find(draggedKey_));
    case Key::Release: return drop(under);
    default:
      if (!slide(key.key)) step(key.key);
  }
}

// ---- What the player types ----

// What he touches is before him, and has been if it costs something.
bool Terminal::checkRead(const std::string& line, const Choice& choice) {
  const size_t shown = std::min(sheet_, sheets());
  turnToSheet(sheetWith(choice, page_, top(window_).second, shown));
  const bool wasRead = readTracker_.hasBeenRead(line, choice);
  if (!wasRead) hint(sheet_ == shown ? hasChanged : standsHere);
  return wasRead;
}

// A match takes its menu away whenever there is something to decide, which who ends it leaves to the computer.
void Terminal::requestLater(const std::string& line, const Choice& later) {
  if (!readTracker_.hasBeenRead(line, later)) return hint("Not just now. Type it again once it's there.");
  menu_.request(later);
  if (later.costs) send(match::ComputerDecides);
  hint("That comes as soon as the match lets you.");
}

// "7", "3 Ann" or "4 > 12", with numbers or words
void Terminal::touch(const std::string& line) {
  const auto [touched, rest, whyNot, isUnclear] = parseLine(choices_, line);
  if (!touched && line == "help") return say(help);  // many pages have a help of their own
  const size_t arrow = line.find('>', 1);
  if (arrow != line.npos && !(touched && needsValue(*touched->view)))
    return move(trim(line.substr(0, arrow)), trim(line.substr(arrow + 1)));
  if (!touched) {
    const Choice *const later = menu_.findByName(line), *const field = selectedChoice();
    if (!later && !isUnclear && field && acceptsValue(*field->view, line))
      return touch(field->number + ' ' + line);
    return later ? requestLater(line, *later) : hint(whyNot + howToWriteIt(choices_, line));
  }
  if (!checkRead(line, *touched)) return;
  const std::string name = rtrim(line.substr(0, line.size() - rest.size()));
  if (rest == "hold" && !needsValue(*touched->view)) return hold(*touched);
  if (needsValue(*touched->view) && !acceptsValue(*touched->view, rest))
    return hint(valueHint(*touched->view, name));
  touchedAt_ = now();
  lastField_.reset();
  if (rest.empty() && !match::MatchScene::current() && !isStroke(*touched)) pageBeforeTouch_ = told(page_);
  if (!rest.empty() && dynamic_cast<const InputField*>(&*touched->view)) lastField_ = touched->view;
  if (rest.empty() && isMarker(*touched->view)) {
    hint("Now put it where you like: " + name + " > 9");
    isHoldingTouch_ = true;
  }
  if (rest.empty() && isSeat(*touched->view))  // during a match a touch shows nothing of him
    hint("To exchange him, type " + name + " > and the other's number.");
  lists_.follow(*touched->view);
  const Node* const tabs = tabsAround(*touched->view);
  if (tabs && hasRole(*tabs, partTabsRole))
    followedTabKey_ = touched->key;
  else if (tabs || isInWholeList(*touched->view))
    turnToSheet(1);  // what it shows is read from its beginning
  if (rest.empty() || acceptsValue(*touched->view, rest))
    use(*touched, rest);
  else
    hint(name + " takes nothing behind it now. Type it alone to touch it.");
}

void Terminal::hold(const Choice& button) {
  pointer().press(*button.view);
  isHoldingTouch_ = true;
  hint("Enter lets go.");
}

// Onto another, or beside all
void Terminal::move(const std::string& what, const std::string& where) {
  const ParsedLine card = parseLine(choices_, what),
                   under = where.empty() ? ParsedLine() : parseLine(choices_, where);
  for (const ParsedLine* each : {&card, &under})
    if (!each->whyNot.empty()) return hint(each->whyNot);
  // They cost nothing, so they may stand on different sheets.
  if (!readTracker_.hasBeenRead(what, *card.choice) ||
      (under.choice && !readTracker_.hasBeenRead(where, *under.choice)))
    return hint(hasChanged);
  View& lifted = *card.choice->view;
  const bool isBeside = !under.choice, areSeats = !isBeside && isSeat(lifted) && isSeat(*under.choice->view);
  Node& place = isBeside ? stage().root() : static_cast<Node&>(*under.choice->view);
  if ((isBeside || areSeats || isMarker(lifted)) && carry(lifted, place)) return;
  // Two cards change places whichever of them is lifted, and a beginner's starters can't be.
  if (!areSeats || !carry(*under.choice->view, lifted)) hint("That can't be moved now.");
}

// To what is marked, else to what the page had no room for. A page that only tells something closes when it's read.
void Terminal::continueGame() {
  const Choice* const next = selectedChoice();
  if (next && needsValue(*next->view)) {
    hint(valueHint(*next->view, next->number));
  } else if (next) {
    if (next->key == (page_.waysOut.empty() ? "" : page_.waysOut[0].key)) return goBack();
    if (next->isMain && now() < pageChangedAt_ + patience)
      return hint(hasChanged);  // he went through what was said
    if (checkRead("", *next)) use(*next, "");
  } else if (page_.isInformational && sheet_ >= sheets() && !(page_.hasMoreRows && lists_.hasMoreRows())) {
    goBack();
  } else if (std::ranges::any_of(choices_, &Choice::isPointedAt)) {
    hint(whyEnterWaits(choices_));  // another page would hide what the tutorial points at
  } else if (sheets() > 1 || page_.hasMoreRows) {
    showNextSheet();
  } else if (!choices_.empty() &&
             (!match::MatchScene::current() || matchPause_ || std::ranges::any_of(choices_, isMove))) {
    hint(whyEnterWaits(choices_));
  }
}

void Terminal::goBack() { page_.waysOut.empty() ? host_.back() : use(page_.waysOut.front(), ""); }

void open(const std::string& path, const Args& args) {
  const auto& ways = registered<WayPath>();
  const auto way = std::ranges::find(ways, path, &WayPath::path);
  way == ways.end() ? void(scenes().push(path, args))
                    : go(Target{{way->path.data(), Screen::Kind::Way}, args});
}

bool Terminal::runDeveloperCommand(const std::string& command, const std::string& rest) {
  if (command == "server") {
    if (!changeServerTo(rest)) say("This server can't be trusted.");
  } else if (command == "tree") {
    print(club::printed(stage().root()));
    say("The tree is in the log.");
  } else if (command == "open" && rest.find('/') != rest.npos) {
    const std::string path = modulePath(trim(rest));
    if (match::isPartOfMatch(path) || match::MatchScene::current())
      say("No path leads into a match, or out of one.");
    else
      open(path);
  } else if (const auto named = command == "tap" ? stage().root().find(trim(rest)) : nullptr) {
    tap(*named);
  } else {
    return false;
  }
  return true;
}

void Terminal::act(const std::string& line) {
  std::istringstream words(line);
  std::string command, rest;
  std::getline(words >> command >> std::ws, rest);
  if (command.empty())
    continueGame();
  else if (command == "b")
    goBack();
  else if (command == "?")
    say(help);
  else if (!runDeveloperCommand(command, rest))
    touch(trim(line));
}

void Terminal::leave() {
  const std::string unsaved = topLine_.warning.empty() ? "" : "What isn't saved is lost if you leave now.",
                    loss = isConfirmingExit_ ? "" : trim(unsaved + " " + lossOnLeaving());
  if (loss.empty()) return host_.quit();
  isConfirmingExit_ = true;
  say(loss + " Type q to leave, or Enter to play on.");
  redraw();
}

void Terminal::execute(const std::string& line) {
  // Enter takes what he has moved to, and what he writes is for the field in which he is.
  if (const Choice* const own = ownSelection(); own && !isConfirmingExit_) {
    if (trim(line) == ">") return draggedKey_ = own->key, say("Now go where it shall be, and press Enter.");
    if (trim(line).empty()) return draggedKey_.empty() ? take(*own) : drop(own);
    const bool isForIt = needsValue(*own->view) && !isSameEverywhere(line) && !line.starts_with(own->number);
    if (isForIt) return execute(own->number + ' ' + line);
  }
  if (std::ranges::count(toLeave, trim(line)) > 0) return leave();
  const bool playsOn = std::exchange(isConfirmingExit_, false) && trim(line).empty();
  topLine_.clear();
  pageBeforeTouch_.clear();
  followedTabKey_.clear();
  readTracker_.recordTyping();
  if (line == "n")
    showNextSheet();
  else if (isSameEverywhere(line) && now() < pageChangedAt_ + readingTime)
    hint(hasChanged);
  else if (!playsOn)
    pendingLine_ = line + ' ';  // until the screen takes touches
  console_.prompt();
}

}  // namespace club::terminal
