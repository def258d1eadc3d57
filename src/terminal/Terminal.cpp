#include "terminal/Terminal.h"

#include <sys/ioctl.h>
#include <unistd.h>

#include <algorithm>
#include <sstream>

#include "host/Pointer.h"
#include "host/Printed.h"
#include "host/Stage.h"
#include "libs/Debug.h"
#include "libs/Text.h"
#include "terminal/Marks.h"
#include "terminal/MatchView.h"
#include "terminal/Objects.h"
#include "terminal/Touch.h"
#include "terminal/Typed.h"
#include "tessel/ClickGate.h"
#include "tessel/SceneStack.h"
#include "tessel/Screen.h"
#include "tessel/Startup.h"
#include "tessel/control/ButtonGroup.h"

namespace club::terminal {
namespace {

constexpr const char* help =
    "Type 3 to touch 3, 1 Ann to write Ann into 1, 4 > 7 to move 4 onto 7, 3 hold to keep a finger on 3 "
    "until Enter. The beginning of a word does the same, and numbers may change while words don't. Enter "
    "goes on, b back, n shows more, q quits, ? tells this again. Where there is a (!), something is new or "
    "waits for you.";
constexpr const char* hasChanged = "The page has just changed. What would you like now?";
constexpr const char* nothingCame = "That does nothing now.";
constexpr int readingTime = 8;  // frames; nobody has read a page that is younger
constexpr int patience = 30;    // frames
constexpr int passesFor = 120;  // frames, after the game has taken it back
constexpr int toldFor = 150;    // frames, while a match goes on,
constexpr int helpedFor = 600;  // which the longer answers leave less room

// The cursor waits behind the prompt in the first line, so that nothing that is drawn disturbs who types.
constexpr const char *prompt = "\033[H\033[2K> ", *leavePrompt = "\0337\033[2;1H", *toPrompt = "\033[J\0338",
                     *lineEnd = "\033[K\n", *nothing = "\033[H\033[J";

// Without the prompt's line, and without the last column, which some terminals wrap
Window windowOf(std::FILE* out) {
  constexpr Window usual{50, 120}, least{10, 40};
  winsize size{};
  if (::ioctl(::fileno(out), TIOCGWINSZ, &size) != 0 || size.ws_row == 0) return usual;
  return {std::max<size_t>(size.ws_row, least.rows) - 1, std::max<size_t>(size.ws_col, least.columns) - 1};
}

// These would leave a page, or go on in it, before he has read it.
bool isSameEverywhere(const std::string& line) { return trim(line).empty() || trim(line) == "b"; }

bool isTab(const View& button) {
  const Node* around = button.parent();
  while (around && !dynamic_cast<const ButtonGroup*>(around)) around = around->parent();
  return around;
}

// A match is seen from above, as large as the page leaves room for it.
void addPitch(const match::MatchScene& match, Window window, std::vector<std::string>& lines) {
  constexpr size_t least = 5, most = 25, border = 2, perRow = 4;
  const auto used =
      std::find_if(lines.rbegin(), lines.rend(), [](const auto& line) { return !line.empty(); });
  const size_t room = static_cast<size_t>(used - lines.rbegin());
  const size_t rows = std::min(
      {window.rows / 2 + 1, (window.columns - border) / perRow, most, room - std::min(room, border)});
  if (rows < least) return;
  lines.resize(lines.size() - rows - border);
  std::ranges::move(pitchFromAbove(match, static_cast<int>(rows)), std::back_inserter(lines));
}

}  // namespace

Terminal::Terminal(Host& host, std::FILE* out) : host_(host), out_(out), said_(help) {
  std::fputs((std::string(nothing) + prompt).c_str(), out_);
}

Terminal::~Terminal() { clear(); }

// ---- The page ----

void Terminal::take(const Page& page) {
  choices_ = choicesOf(page);
  if (!isInSight(page)) standing_.turn();
  standing_.see(choices_);
  menu_.see(choices_);
  waysOut_ = page.waysOut;
  onlyTells_ = page.onlyTells;
  ++age_;
  if (isInSight(page)) return;
  title_ = page.title;
  dialog_ = page.dialog;
  age_ = 0;
  sheet_ = 1;
  hint(trim(waiting_) == "b" ? hasChanged : "");
  if (isSameEverywhere(waiting_)) waiting_.clear();
}

std::string Terminal::page(Window window) {
  const auto* match = match::MatchScene::current();
  const bool isWatched = match && canReach(*match->display);
  Page page = pageOf(stage().root());
  emptyFor_ = !isWatched && isEmpty(page) ? emptyFor_ + 1 : 0;
  if (emptyFor_ > 0 && emptyFor_ < patience) return drawn_;  // a request is under way
  if (isWatched && ++hintAge_ > toldFor) hint_.clear();
  if (isWatched && hintAge_ > helpedFor && !isAsked_) said_.clear();
  if (isWatched) addCommentary(page);
  if (isWatched) addPriceOfSkipping(*match, page);
  if (match) addShirts(*match, page);
  numbers_.give(page, isInSight(page) && age_ >= readingTime);
  take(page);

  if (!page.notice.empty())
    passed_ = page.notice, passedFor_ = 0;
  else if (++passedFor_ > passesFor)
    passed_.clear();
  const std::string notice = !hint_.empty() ? hint_ : !said_.empty() ? said_ : passed_;
  std::vector<std::string> lines = wrapped(trim(warning_ + ' ' + notice), window.columns);
  lines.resize(std::clamp<size_t>(lines.size(), 1, window.rows / 2));
  window.rows -= lines.size();
  if (match)
    page.score = scoreLine(*match) + (match->playback.replays.isPlaying() ? "  (replay)" : "") +
                 (matchWaits_ ? "  (the match waits)" : "");
  if (isWatched) page.title.clear();
  const std::string passing = page.notice;
  auto [shown, bars, sheets] = layOut(std::move(page), window, sheet_);
  sheets_ = sheets;
  seeWhatCame(passing + join(shown, "\n") + join(bars, "\n"));
  shown.resize(std::max(shown.size(), window.rows - bars.size()));
  if (isWatched) addPitch(*match, window, shown);
  for (const auto* more : {&shown, &bars}) lines.insert(lines.end(), more->begin(), more->end());
  return join(lines, "\n");
}

// Who touches something shall know whether it was that which did nothing, or whether he has mistyped.
void Terminal::seeWhatCame(std::string told) {
  if (std::exchange(told_, std::move(told)) != told_) touchedFor_ = 0;
  if (touchedFor_ > 0 && ++touchedFor_ > patience) {
    touchedFor_ = 0;
    hint(nothingCame);
  }
}

// A finger is done in a moment. Who reads and types shall find the match as he left it.
void Terminal::holdMatch() {
  const bool isHeld = isAsked_ || isManaging();
  if (isHeld != static_cast<bool>(matchWaits_))
    matchWaits_ = isHeld ? playback::pace().wish(playback::stopped) : playback::Pace::Wish();
}

void Terminal::draw() {
  const Window window = windowOf(out_);
  if (std::exchange(window_, window) != window) drawAnew();
  if (!waiting_.empty()) page(window);  // he means what is there by now
  // What was held may have been before what he means now.
  const bool letsGo = !waiting_.empty() && std::exchange(holds_, false);
  if (letsGo) pointer().release();
  if (letsGo && trim(waiting_).empty()) waiting_.clear();
  if (!waiting_.empty() && !letsGo && emptyFor_ == 0 && clickGate().open()) act(std::exchange(waiting_, ""));
  // He sees that nothing is there by now, so he doesn't mean what comes next.
  if (emptyFor_ >= patience && !waiting_.empty() && isSameEverywhere(waiting_))
    if (trim(std::exchange(waiting_, "")) == "b") goBack();
  if (const Choice* const wish = menu_.due(choices_); wish && clickGate().open()) {
    menu_.forget();
    use(*wish, "");
  }
  holdMatch();
  const std::string text = page(window);
  if (std::exchange(drawn_, text) == text && !std::exchange(isTorn_, false)) return;
  std::fputs((leavePrompt + join(split(text, "\n"), lineEnd) + toPrompt).c_str(), out_);
  std::fflush(out_);
}

void Terminal::clear() {
  std::fputs(nothing, out_);
  std::fflush(out_);
}

void Terminal::drawAnew() {
  std::fputs((std::string(nothing) + prompt).c_str(), out_);
  isTorn_ = true;
}

// ---- What the player types ----

// "7", "3 Ann" or "4 > 12", with numbers or words
void Terminal::touch(const std::string& line) {
  const auto [touched, rest, whyNot] = typed(choices_, line);
  if (!touched && line == "help") return void(said_ = help);  // many pages have a help of their own
  const size_t arrow = line.find('>', 1);
  if (arrow != line.npos && !(touched && takesValue(*touched->view)))
    return move(trim(line.substr(0, arrow)), trim(line.substr(arrow + 1)));
  if (const std::string later = touched ? "" : menu_.answerTo(line); !later.empty()) return hint(later);
  if (!touched || !standing_.wasRead(line, *touched)) return hint(touched ? hasChanged : whyNot);
  const std::string name = rtrim(line.substr(0, line.size() - rest.size()));
  if (rest == "hold" && !takesValue(*touched->view)) return hold(*touched);
  if (takesValue(*touched->view) && !takes(*touched->view, rest))
    return hint(howToWrite(*touched->view, name));
  if (rest.empty() && isMarker(*touched->view)) {
    hint("Now put it where you like: " + name + " > 9");
    holds_ = true;
  }
  if (rest.empty() && hint_.empty() && !match::MatchScene::current()) touchedFor_ = 1;
  if (isTab(*touched->view)) sheet_ = 1;  // what it shows is read from its beginning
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
  if (!standing_.wasRead(what, *card.choice) || (under.choice && !standing_.wasRead(where, *under.choice)))
    return hint(hasChanged);
  Node& place = under.choice ? static_cast<Node&>(*under.choice->view) : stage().root();
  View& lifted = *card.choice->view;
  if (carry(lifted, place)) return;
  // Two cards change places whichever of them is lifted, and a beginner's starters can't be.
  if (!under.choice || !(lifted.handles & View::Drag) || !carry(*under.choice->view, lifted))
    hint("That can't be moved now.");
}

// To what the page waits for, or where a hand points; else to what it had no room for. A page that only tells
// something closes when it's read. Nobody pays by turning pages.
void Terminal::goOn() {
  const auto next = std::ranges::find_if(
      choices_, [](const Choice& choice) { return choice.leadsOn || choice.isPointedAt; });
  if (next != choices_.end() && next->costs)
    hint("Enter decides nothing. Type " + next->number + " if you want that.");
  else if (next != choices_.end())
    use(*next, "");
  else if (onlyTells_ && sheet_ >= sheets_)
    goBack();
  else if (sheets_ > 1)
    ++sheet_;
  else if (!choices_.empty() &&
           (!match::MatchScene::current() || matchWaits_ || std::ranges::any_of(choices_, isMove)))
    hint("Type what you would like: what stands before it, or the beginning of a word.");
}

void Terminal::goBack() { waysOut_.empty() ? host_.back() : use(waysOut_.front(), ""); }

void open(const std::string& path, const Args& args) {
  const auto& ways = registered<WayPath>();
  const auto way = std::ranges::find(ways, path, &WayPath::path);
  way == ways.end() ? void(scenes().push(path, args))
                    : go(Target{{way->path.data(), Screen::Kind::Way}, args});
}

bool Terminal::develop(const std::string& command, const std::string& rest) {
  if (command == "server") {
    if (!changeServerTo(rest)) said_ = "This server can't be trusted.";
  } else if (command == "tree") {
    print(club::printed(stage().root()));
    said_ = "The tree is in the log.";
  } else if (command == "open" && rest.find('/') != rest.npos) {
    open(modulePath(trim(rest)));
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
    goOn();
  else if (command == "b")
    goBack();
  else if (command == "?")
    said_ = help;
  else if (!develop(command, rest))
    touch(trim(line));
}

void Terminal::leave() {
  const std::string loss = isAsked_ ? "" : lostByLeaving();
  if (loss.empty()) return host_.quit();
  isAsked_ = true;
  hint_.clear();
  said_ = loss + " Type q to leave, or Enter to play on.";
  drawAnew();
}

void Terminal::obey(const std::string& line) {
  if (line == "q") return leave();
  said_.clear();
  hintAge_ = 0;
  const bool playsOn = std::exchange(isAsked_, false) && trim(line).empty();
  hint_.clear();
  passed_.clear();
  standing_.note();
  if (line == "n")
    ++sheet_;
  else if (isSameEverywhere(line) && age_ < readingTime)
    hint(hasChanged);
  else if (!playsOn)
    waiting_ = line + ' ';  // until the screen takes touches
  isTorn_ = true;
  std::fputs(prompt, out_);
}

}  // namespace club::terminal
