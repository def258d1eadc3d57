#include "terminal/Terminal.h"

#include <sys/ioctl.h>
#include <unistd.h>

#include <algorithm>
#include <sstream>

#include "host/Controls.h"
#include "host/Pointer.h"
#include "host/Printed.h"
#include "host/Stage.h"
#include "host/Words.h"
#include "libs/Debug.h"
#include "libs/Text.h"
#include "terminal/Marks.h"
#include "terminal/MatchView.h"
#include "terminal/Objects.h"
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

constexpr const char* help =
    "Type 3 to touch 3, 1 Ann to write Ann into 1, 4 > 7 to move 4 onto 7, 3 hold to keep a finger on 3 "
    "until Enter. The beginning of a word does the same, and numbers may change while words don't. Enter "
    "goes on, b back, n shows more, q quits, ? tells this again. Where there is a (!), something is new or "
    "waits for you.";
constexpr const char* hasChanged = "The page has just changed. What would you like now?";
constexpr const char* nothingCame = "That does nothing now.";
constexpr std::string_view toLeave[] = {"q", "quit", "exit"};
constexpr double readingTime = 0.25;  // s; nobody has read a page that is younger
constexpr double patience = 1;        // s

// The cursor waits behind the prompt in the first line, so that nothing that is drawn disturbs who types.
constexpr const char *prompt = "\033[H\033[2K> ", *leavePrompt = "\0337\033[2;1H", *toPrompt = "\033[J\0338",
                     *lineEnd = "\033[K\n", *nothing = "\033[H\033[J";

// Without the prompt's line, and without the last column, which some terminals wrap
Window windowOf(std::FILE* out) {
  constexpr Window usual{24, 80}, least{5, 20};
  winsize size{};
  if (::ioctl(::fileno(out), TIOCGWINSZ, &size) != 0 || size.ws_row == 0)
    size = {.ws_row = usual.rows, .ws_col = usual.columns, .ws_xpixel = 0, .ws_ypixel = 0};
  return {std::max<size_t>(size.ws_row, least.rows) - 1, std::max<size_t>(size.ws_col, least.columns) - 1};
}

// These would leave a page, or go on in it, before he has read it.
bool isSameEverywhere(const std::string& line) { return trim(line).empty() || trim(line) == "b"; }

bool isWatching() {
  const auto* const match = match::MatchScene::current();
  return match && canReach(*match->display);
}

std::string told(const Page& page) { return page.notice + printed(page); }

bool isTabOfPage(const View& button) {
  const Node* around = button.parent();
  while (around && !dynamic_cast<const ButtonGroup*>(around)) around = around->parent();
  return around && !hasRole(*around, ofPart);
}

// Who sees a single field may write without its number.
std::string howToWriteIt(const std::vector<Choice>& choices, const std::string& line) {
  const auto isField = [](const Choice& choice) { return dynamic_cast<const InputField*>(&*choice.view); };
  if (std::ranges::count_if(choices, isField) != 1) return "";
  return " To write it: " + std::ranges::find_if(choices, isField)->number + ' ' + line;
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

Terminal::Terminal(Host& host, std::FILE* out)
    : host_(host), out_(out), filledAt_(now()), window_(windowOf(out)) {
  say(help);
  std::fputs((std::string(nothing) + prompt).c_str(), out_);
}

Terminal::~Terminal() { clear(); }

// ---- The page ----

// While a request is under way there is nothing, and the last page stays.
void Terminal::look() {
  const auto* const match = match::MatchScene::current();
  const bool isWatched = isWatching();
  if (isWatched) lists_ = {};
  Page page = isWatched ? pageOf(stage().root()) : lists_.fill({window_.rows - 1, window_.columns});
  if (isWatched || !isEmpty(page)) filledAt_ = now();
  if (now() > filledAt_ && now() < filledAt_ + patience) return;
  if (isWatched) {
    addCommentary(page);
    addPriceOfSkipping(*match, page);
    page.title.clear();
  }
  if (match) {
    addShirts(*match, page);
    page.score = scoreLine(*match) + (match->playback.replays.isPlaying() ? "  (replay)" : "") +
                 (matchWaits_ ? "  (the match waits)" : "");
  }
  turnTo(std::move(page));
  // Who touches something shall know whether it was that which did nothing, or whether he has mistyped.
  if (!touched_.empty() && touched_ != told(page_)) touched_.clear();
  if (!touched_.empty() && now() > touchedAt_ + patience) hint(nothingCame);
}

void Terminal::turnTo(Page page) {
  const bool isAnother = page.title != page_.title || page.dialog != page_.dialog;
  numbers_.give(page, !isAnother && now() >= cameAt_ + readingTime);
  page_ = std::move(page);
  choices_ = choicesOf(page_);
  const auto pointed = std::ranges::find_if(choices_, &Choice::isPointedAt);
  const std::string pointedAt = pointed == choices_.end() ? "" : pointed->key;
  if (std::exchange(pointedAt_, pointedAt) != pointedAt) sheet_ = 1;  // where it stands
  if (isAnother) {
    standing_.turn();
    top_.turnPage();
    cameAt_ = now();
    sheet_ = 1;
    written_.reset();
    if (trim(waiting_) == "b") hint(hasChanged);
    if (isSameEverywhere(waiting_)) waiting_.clear();
  }
  standing_.see(choices_, now());
  menu_.see(choices_);
  top_.pass(page_.notice);
}

void Terminal::turnOver() {
  const size_t last = sheets();
  if (sheet_ >= last) lists_.turn();
  sheet_ = sheet_ % last + 1;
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
  const Window window = windowOf(out_);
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
  if (!touched && line == "help") return say(help);  // many pages have a help of their own
  const size_t arrow = line.find('>', 1);
  if (arrow != line.npos && !(touched && takesValue(*touched->view)))
    return move(trim(line.substr(0, arrow)), trim(line.substr(arrow + 1)));
  if (const std::string later = touched ? "" : menu_.answerTo(line, choices_); !later.empty())
    return hint(later);
  if (!touched || !standing_.wasRead(line, *touched))
    return hint(touched ? hasChanged : whyNot + howToWriteIt(choices_, line));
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
  if (isTabOfPage(*touched->view)) sheet_ = 1;  // what it shows is read from its beginning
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
    return choice.leadsOn || takesText || (choice.isPointedAt && (isSingle || !choice.costs));
  });
  if (next != choices_.end() && next->costs && !standing_.wasRead("", *next))
    hint(hasChanged);
  else if (next != choices_.end())
    use(*next, "");
  else if (page_.onlyTells && sheet_ >= sheets() && !(page_.hidesRows && lists_.haveMore()))
    goBack();
  else if (sheets() > 1 || page_.hidesRows)
    turnOver();
  else if (!choices_.empty() &&
           (!match::MatchScene::current() || matchWaits_ || std::ranges::any_of(choices_, isMove)))
    hint("Type what you would like: what stands before it, or the beginning of a word.");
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
  const std::string unsaved = top_.warning.empty() ? "" : "What you did last is lost if you leave now.",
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
  standing_.note();
  if (line == "n")
    turnOver();
  else if (isSameEverywhere(line) && now() < cameAt_ + readingTime)
    hint(hasChanged);
  else if (!playsOn)
    waiting_ = line + ' ';  // until the screen takes touches
  isTorn_ = true;
  std::fputs(prompt, out_);
}

}  // namespace club::terminal
