#include "terminal/Terminal.h"

#include <algorithm>
#include <sstream>

#include "game/match/MatchEvents.h"
#include "host/Controls.h"
#include "host/Pointer.h"
#include "host/Printed.h"
#include "host/Stage.h"
#include "host/Words.h"
#include "libs/Debug.h"
#include "libs/Text.h"
#include "terminal/Leaving.h"
#include "terminal/Marks.h"
#include "terminal/MatchView.h"
#include "terminal/Objects.h"
#include "terminal/Pitch.h"
#include "terminal/Touch.h"
#include "terminal/Typed.h"
#include "terminal/Words.h"
#include "tessel/ClickGate.h"
#include "tessel/SceneStack.h"
#include "tessel/Screen.h"
#include "tessel/Startup.h"
#include "tessel/control/ButtonGroup.h"

namespace club::terminal {
namespace {

constexpr const char* help =  // what is needed first, as a small window cuts the rest
    "Type 3 to touch 3, or how its words begin. Enter goes on, b back, n shows more, q quits, ? tells this "
    "again. Type 1 Ann to write Ann into 1, 4 > 7 to move 4 onto 7, 3 hold to keep a finger on 3 until "
    "Enter. Numbers may change while words don't. Where there is a (!), something is new or waits for you.";
constexpr const char* hasChanged = "The page has just changed. What would you like?";
constexpr const char* standsHere = "It stands here. Type it again if you like.";
constexpr const char* whatToType = "Type what you would like, or what is before it.";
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

// Who is used to going on by Enter expects it here, too.
std::string whyEnterWaits(const Page& page, const std::vector<Choice>& choices) {
  const auto isNext = [](const Choice& choice) {
    return choice.costs && (choice.isAdvised || hasRole(*choice.view, forGood));
  };
  const bool canClose = page.dialog && !page.waysOut.empty();
  if (match::MatchScene::current() || std::ranges::count_if(choices, isNext) != 1)
    return std::string(whatToType) + (canClose ? " To close this, type b." : "");
  const Choice& next = *std::ranges::find_if(choices, isNext);
  return "For \"" + nameOf(next) + "\" type " + next.number + ": Enter neither pays nor decides.";
}

}  // namespace

Terminal::Terminal(Host& host, std::FILE* out)
    : host_(host), console_(out), filledAt_(now()), window_(console_.window()) {
  say(help);
}

// ---- The page ----

// While a request is under way there is nothing, and the last page stays.
void Terminal::look() {
  const bool isWatched = isWatching();
  if (isWatched) lists_ = Lists(numbers_);
  Page page = isWatched ? pageOf(stage().root()) : lists_.fill({window_.rows - 1, window_.columns});
  if (isWatched || !isEmpty(page)) filledAt_ = now();
  if (now() > filledAt_ && now() < filledAt_ + patience) return;
  if (const auto* const match = match::MatchScene::current()) {
    addMatch(*match, page);
    if (matchWaits_) page.score += "  (the match waits)";
  }
  turnTo(std::move(page));
  // Who touches something shall know whether it was that which did nothing, or whether he has mistyped.
  if (!touched_.empty() && now() > touchedAt_ + patience) top_.say(nothingCame, true);
}

void Terminal::turnTo(Page page) {
  const bool isAnother = page.title != page_.title || page.dialog != page_.dialog;
  numbers_.give(page, !isAnother && now() >= cameAt_ + readingTime);
  if (isWatching() && !isManaging())
    makeRoomForPitch(*match::MatchScene::current(), top(window_).second, page);
  const bool isSame = page == page_;  // then it needn't be laid out to compare it
  page_ = std::move(page);
  choices_ = choicesOf(page_);
  const auto pointed = std::ranges::find_if(choices_, &Choice::isPointedAt);
  const std::string pointedAt = pointed == choices_.end() ? "" : pointed->key;
  if (std::exchange(pointedAt_, pointedAt) != pointedAt) turnToSheet(1);  // where it stands
  if (isAnother) {
    standing_.turn();
    top_.turnPage();
    cameAt_ = now();
    sheet_ = 1;
    written_.reset();
    if (trim(waiting_) == "b") hint(hasChanged);
    if (isSameEverywhere(waiting_)) waiting_.clear();
  }
  if (!isSame && !touched_.empty() && touched_ != told(page_)) top_.turnPage(), touched_.clear();
  const auto followed = std::ranges::find(choices_, followed_, &Choice::key);
  if (!isSame && !followed_.empty() && followed != choices_.end())
    turnToSheet(sheetWith(*followed, page_, top(window_).second, std::min(sheet_, sheets())));
  standing_.see(choices_, now());
  menu_.see(choices_);
  top_.pass(page_.notices);
}

// What it offers has to be read first.
void Terminal::turnToSheet(size_t sheet) {
  if (std::exchange(sheet_, sheet) != sheet) standing_.turn();
}

void Terminal::turnOver() {
  const size_t last = sheets();
  if (sheet_ >= last) lists_.turn();
  turnToSheet(sheet_ % last + 1);
}

std::pair<Lines, Window> Terminal::top(Window window) const {
  Lines lines = wrapped(top_.text(isWatching() && !isAsked_), window.columns);
  lines.resize(std::clamp<size_t>(lines.size(), 1, window.rows / 2));
  window.rows -= lines.size();
  return {std::move(lines), window};
}

std::string Terminal::page(Window whole) const {
  auto [lines, window] = top(whole);
  auto [shown, bars, sheets] = layOut(page_, window, sheet_);
  shown.resize(std::max(shown.size() + bars.size(), window.rows) - bars.size());
  if (isWatching()) addPitch(*match::MatchScene::current(), window, shown);
  for (const Lines& more : {shown, bars}) append(lines, more);
  lines.resize(std::min(lines.size(), whole.rows));  // more would push the prompt out of a tiny window
  return join(lines, "\n");
}

// A finger is done in a moment. Who reads and types shall find the match as he left it.
void Terminal::holdMatch() {
  const bool isHeld = isAsked_ || isManaging();
  if (isHeld != static_cast<bool>(matchWaits_))
    matchWaits_ = isHeld ? playback::pace().wish(playback::stopped) : playback::Pace::Wish();
}

void Terminal::draw() {
  const Window window = console_.window();
  if (std::exchange(window_, window) != window) drawAnew();
  look();
  // What was held may have been before what he means now.
  const bool letsGo = !waiting_.empty() && std::exchange(holds_, false);
  if (letsGo) pointer().release();
  if (letsGo && trim(waiting_).empty()) waiting_.clear();
  if (!waiting_.empty() && !letsGo && filledAt_ == now() && clickGate().open())
    act(std::exchange(waiting_, ""));
  // He sees that nothing is there by now, so he doesn't mean what comes next.
  if (now() >= filledAt_ + patience && !waiting_.empty() && isSameEverywhere(waiting_))
    if (trim(std::exchange(waiting_, "")) == "b") goBack();
  if (const Choice* const wish = menu_.due(choices_); wish && clickGate().open()) {
    menu_.forget();
    use(*wish, "");
  }
  holdMatch();
  console_.draw(page(window));
}

// ---- What the player types ----

// What he touches is before him, and has been if it costs something.
bool Terminal::hasRead(const std::string& line, const Choice& choice) {
  const size_t shown = std::min(sheet_, sheets());
  turnToSheet(sheetWith(choice, page_, top(window_).second, shown));
  const bool wasRead = standing_.wasRead(line, choice);
  if (!wasRead) hint(sheet_ == shown ? hasChanged : standsHere);
  return wasRead;
}

// A match takes its menu away whenever there is something to decide, which who ends it leaves to the computer.
void Terminal::wish(const std::string& line, const Choice& later) {
  if (!standing_.wasRead(line, later)) return hint("Not just now. Type it again once it's there.");
  menu_.wish(later);
  if (later.costs) send(match::LeftToComputer);
  hint("That comes as soon as the match lets you.");
}

// "7", "3 Ann" or "4 > 12", with numbers or words
void Terminal::touch(const std::string& line) {
  const auto [touched, rest, whyNot, isUnclear] = typed(choices_, line);
  if (!touched && line == "help") return say(help);  // many pages have a help of their own
  const size_t arrow = line.find('>', 1);
  if (arrow != line.npos && !(touched && takesValue(*touched->view)))
    return move(trim(line.substr(0, arrow)), trim(line.substr(arrow + 1)));
  if (!touched) {
    const Choice* const later = menu_.named(line);
    return later ? wish(line, *later) : hint(whyNot + howToWriteIt(choices_, line));
  }
  if (!hasRead(line, *touched)) return;
  const std::string name = rtrim(line.substr(0, line.size() - rest.size()));
  if (rest == "hold" && !takesValue(*touched->view)) return hold(*touched);
  if (takesValue(*touched->view) && !takes(*touched->view, rest))
    return hint(howToWrite(*touched->view, name));
  touchedAt_ = now();
  if (rest.empty() && !match::MatchScene::current() && !draws(*touched)) touched_ = told(page_);
  if (!rest.empty() && dynamic_cast<const InputField*>(&*touched->view)) written_ = touched->view;
  if (rest.empty() && isMarker(*touched->view)) {
    hint("Now put it where you like: " + name + " > 9");
    holds_ = true;
  }
  if (rest.empty() && isSeat(*touched->view))  // during a match a touch shows nothing of him
    hint("To exchange him, type " + name + " > and the other's number.");
  lists_.follow(*touched->view);
  const Node* const tabs = tabsAround(*touched->view);
  if (tabs && hasRole(*tabs, ofPart))
    followed_ = touched->key;
  else if (tabs || isInWholeList(*touched->view))
    turnToSheet(1);  // what it shows is read from its beginning
  if (rest.empty() || takes(*touched->view, rest))
    use(*touched, rest);
  else
    hint(name + " takes nothing behind it now. Type it alone to touch it.");
}

void Terminal::hold(const Choice& button) {
  pointer().press(*button.view);
  holds_ = true;
  hint("Enter lets go.");
}

// Onto another, or beside all
void Terminal::move(const std::string& what, const std::string& where) {
  const Typed card = typed(choices_, what), under = where.empty() ? Typed() : typed(choices_, where);
  for (const Typed* each : {&card, &under})
    if (!each->whyNot.empty()) return hint(each->whyNot);
  if (!hasRead(what, *card.choice) || (under.choice && !hasRead(where, *under.choice))) return;
  View& lifted = *card.choice->view;
  const bool isBeside = !under.choice, areSeats = !isBeside && isSeat(lifted) && isSeat(*under.choice->view);
  Node& place = isBeside ? stage().root() : static_cast<Node&>(*under.choice->view);
  if ((isBeside || areSeats || isMarker(lifted)) && carry(lifted, place)) return;
  // Two cards change places whichever of them is lifted, and a beginner's starters can't be.
  if (!areSeats || !carry(*under.choice->view, lifted)) hint("That can't be moved now.");
}

// To what the page waits for, or where a hand points; else to what it had no room for. A page that only tells
// something closes when it's read. Nobody pays by turning pages, unless there is a single thing that he can mean, and
// he has read what it costs: among several offers he chooses himself.
void Terminal::goOn(const View* written) {
  const auto pointed = std::ranges::find_if(choices_, &Choice::isPointedAt);
  const bool isSingle = std::ranges::count_if(choices_, [&](const Choice& choice) {
                          return choice.isPointedAt || (pointed != choices_.end() && choice.costs &&
                                                        choice.view->name == pointed->view->name);
                        }) == 1;
  const auto next = std::ranges::find_if(choices_, [&](const Choice& choice) {
    const bool takesText =
        written && written->parent() == choice.view->parent() && hasRole(*choice.view, forGood);
    const bool isShown = choice.isPointedAt || choice.isAdvised;
    return choice.leadsOn || takesText || (isShown && !choice.costs) || (choice.isPointedAt && isSingle);
  });
  if (next != choices_.end()) {
    if (hasRead("", *next)) use(*next, "");
  } else if (page_.onlyTells && sheet_ >= sheets() && !(page_.hidesRows && lists_.haveMore())) {
    goBack();
  } else if (sheets() > 1 || page_.hidesRows) {
    turnOver();
  } else if (!choices_.empty() &&
             (!match::MatchScene::current() || matchWaits_ || std::ranges::any_of(choices_, isMove))) {
    hint(whyEnterWaits(page_, choices_));
  }
}

void Terminal::goBack() { page_.waysOut.empty() ? host_.back() : use(page_.waysOut.front(), ""); }

void open(const std::string& path, const Args& args) {
  const auto& ways = registered<WayPath>();
  const auto way = std::ranges::find(ways, path, &WayPath::path);
  way == ways.end() ? void(scenes().push(path, args))
                    : go(Target{{way->path.data(), Screen::Kind::Way}, args});
}

bool Terminal::develop(const std::string& command, const std::string& rest) {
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
  const auto written = now() < touchedAt_ + readingTime ? nullptr : std::exchange(written_, nullptr);
  if (command.empty())
    goOn(written.get());
  else if (command == "b")
    goBack();
  else if (command == "?")
    say(help);
  else if (!develop(command, rest))
    touch(trim(line));
}

void Terminal::leave() {
  const std::string unsaved = top_.warning.empty() ? "" : "What isn't saved is lost if you leave now.",
                    loss = isAsked_ ? "" : trim(unsaved + " " + lostByLeaving());
  if (loss.empty()) return host_.quit();
  isAsked_ = true;
  say(loss + " Type q to leave, or Enter to play on.");
  drawAnew();
}

void Terminal::obey(const std::string& line) {
  if (std::ranges::count(toLeave, trim(line)) > 0) return leave();
  const bool playsOn = std::exchange(isAsked_, false) && trim(line).empty();
  top_.clear();
  touched_.clear();
  followed_.clear();
  standing_.note();
  if (line == "n")
    turnOver();
  else if (isSameEverywhere(line) && now() < cameAt_ + readingTime)
    hint(hasChanged);
  else if (!playsOn)
    waiting_ = line + ' ';  // until the screen takes touches
  console_.prompt();
}

}  // namespace club::terminal
