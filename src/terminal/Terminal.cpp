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
#include "terminal/Columns.h"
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
    "Arrows and Enter, the mouse, or type 3 or how its words begin. Esc goes back, n shows more, q quits, ? "
    "tells "
    "this again. Type 1 Ann to write Ann into 1, 4 > 7 to move 4 onto 7, 3 hold to keep a finger on 3 until "
    "Enter. ! is new or waits for you, ● chosen, ✓ done, × locked, ▸ the next step.";
constexpr const char* hasChanged = "The page has just changed. What would you like?";
constexpr const char* standsHere = "It stands here. Type it again if you like.";
constexpr const char* whatToType = "Choose with the arrows, or type what is before it.";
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
  const bool isSame = page == page_;  // then it needn't be laid out to compare it
  page_ = std::move(page);
  choices_ = choicesOf(page_);
  const auto pointed = std::ranges::find_if(choices_, &Choice::isPointedAt);
  const std::string pointedAt = pointed == choices_.end() ? "" : pointed->key;
  if (std::exchange(pointedAt_, pointedAt) != pointedAt) turnToSheet(1);  // where it stands
  if (isAnother) {
    meant_.clear();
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

Lines Terminal::lines(Window whole) const {
  auto [said, window] = top(whole);
  const Choice* const choice = meant();
  auto [shown, bars, sheets] = isWatching() ? layOutMatch(*match::MatchScene::current(), page_, window,
                                                          choice ? &*choice->view : nullptr)
                                            : layOut(page_, window, sheet_);
  if (isBoxed(page_, window)) shown = over(shown, window);
  shown.resize(std::max(shown.size() + bars.size(), window.rows) - bars.size());
  append(shown, std::move(bars));
  for (const std::string& line : said) shown.push_back(with(Look::News, line));
  shown.resize(std::min(shown.size(), whole.rows));  // more would push the prompt out of a tiny window
  return shown;
}

// A dialog lies over the screen from which it came.
Lines Terminal::over(const Lines& box, Window window) const {
  const size_t width = columnsOf(box.front()), left = (window.columns - width) / 2,
               above = (window.rows - std::min(window.rows, box.size())) / 2;
  Lines screen = belongsTo_ == screenName() ? below_ : Lines();
  screen.resize(window.rows);
  for (size_t row = 0; row < window.rows; ++row) {
    const std::string under = padded(screen[row], left + width);
    const size_t from = beginningOf(under, left).size(), to = beginningOf(under, left + width).size();
    const bool isBox = row >= above && row < above + box.size();
    screen[row] = isBox ? with(Look::Faint, under.substr(0, from)) + box[row - above] +
                              with(Look::Faint, under.substr(to))
                        : with(Look::Faint, screen[row]);
  }
  return screen;
}

std::string Terminal::page(Window whole) const { return withoutLooks(join(lines(whole), "\n")); }

// What he types goes into the field in which he is.
std::string Terminal::before() const {
  const Choice* const choice = meant();
  return (choice && dynamic_cast<const InputField*>(&*choice->view) ? nameOf(*choice) : "") + "> ";
}

// What he types, and at its end what Enter would do
std::string Terminal::prompt(const std::string& typed) const {
  const Choice* const choice = meant();
  const std::string line = before() + typed,
                    next = choice                            ? nameOf(*choice)
                           : sheets() > 1 || page_.hidesRows ? "more"
                                                             : "",
                    key = choice && dynamic_cast<const Slider*>(&*choice->view) ? "Left and right: "
                          : find(grasped_)                                      ? "Enter: put there, to "
                                                                                : "Enter: ",
                    move = choice && (isSeat(*choice->view) || isMarker(*choice->view)) ? ">: move   " : "",
                    hint = (next.empty() ? "" : key + next + "   ") + move + "?: help";
  const size_t used = columnsOf(line), room = window_.columns - std::min(window_.columns, used + 2);
  const std::string shown(beginningOf(hint, room));
  return with(Look::Words, line) + std::string(room - columnsOf(shown) + 2, ' ') + with(Look::Caption, shown);
}

// A finger is done in a moment. Who reads and types shall find the match as he left it.
void Terminal::holdMatch() {
  const bool isHeld = isAsked_ || isManaging();
  if (isHeld != static_cast<bool>(matchWaits_))
    matchWaits_ = isHeld ? playback::pace().wish(playback::stopped) : playback::Pace::Wish();
}

void Terminal::draw(const std::string& typed) {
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
  const Lines whole = lines(window);
  if (!page_.dialog) {
    below_.clear();
    belongsTo_ = screenName();
    for (const std::string& line : whole) below_.push_back(withoutLooks(line));
  }
  const auto placeOf = [](const Choice* choice) {
    return choice ? std::optional(choice->place) : std::nullopt;
  };
  auto [page, spots] = paint(whole, placeOf(meant()), placeOf(find(grasped_)));
  spots_ = std::move(spots);
  followList();
  console_.draw(page, paint({prompt(typed)}).lines.front(), columnsOf(before()) + columnsOf(typed));
}

// ---- Keys and the mouse ----

const Choice* Terminal::find(const std::string& key) const {
  const auto found = key.empty() ? choices_.end() : std::ranges::find(choices_, key, &Choice::key);
  return found == choices_.end() ? nullptr : &*found;
}

const Choice* Terminal::meant() const {
  if (const Choice* const own = find(meant_)) return own;
  if (const Choice* const next = awaited(written())) return next;
  const auto isField = [](const Choice& each) { return takesValue(*each.view); };
  auto next = std::ranges::find_if(choices_, &Choice::isMain);
  if (next == choices_.end() && !match::MatchScene::current()) next = std::ranges::find_if(choices_, isField);
  if (next != choices_.end()) return &*next;
  // In a dialog what he has opened it for, unless that costs something: then rather the way out
  if (!page_.dialog || page_.waysOut.empty() || sheets() > 1 || page_.hidesRows) return nullptr;
  if (std::ranges::none_of(choices_, &Choice::costs)) return &choices_.front();
  if (std::ranges::any_of(choices_, &Choice::isPointedAt)) return nullptr;
  return &*std::ranges::find(choices_, page_.waysOut[0].key, &Choice::key);
}

const Choice* Terminal::at(Keyboard::Place place) const {
  const auto spot = std::ranges::find_if(spots_, [&](const Spot& each) {
    return each.row == place.row && place.column >= each.from && place.column < each.to;
  });
  return spot == spots_.end() || spot->place >= choices_.size() ? nullptr : &choices_[spot->place];
}

namespace {

// By that key from one to the other; 0 if it doesn't lead there
int wayBy(Keyboard::Key key, const Spot& from, const Spot& to) {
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

// To the nearest that lies there; behind the last one the page goes on
void Terminal::step(Keyboard::Key to) {
  const Choice* const from = meant();
  const auto now =
      std::ranges::find_if(spots_, [&](const Spot& each) { return from && each.place == from->place; });
  const Spot* next = now == spots_.end() && !spots_.empty() ? &spots_.front() : nullptr;
  int nearest = 0;
  for (const Spot& spot : spots_)
    if (const int way = now == spots_.end() || spot.place == now->place ? 0 : wayBy(to, *now, spot);
        way > 0 && (!next || way < nearest))
      next = &spot, nearest = way;
  const bool isOnward = to == Keyboard::Key::Down || to == Keyboard::Key::Next,
             isBack = to == Keyboard::Key::Up || to == Keyboard::Key::Previous;
  const Choice* const found = next && next->place < choices_.size() ? &choices_[next->place] : nullptr;
  if (from && (isOnward || isBack) && lists_.holds(*from->view) && !(found && lists_.holds(*found->view)) &&
      lists_.turn(isOnward))
    turned_ = to;
  else if (found)
    meant_ = found->key;
  else if (isOnward && sheets() > 1)
    turnOver();
}

// Who goes through a list goes on in it where that was turned.
void Terminal::followList() {
  if (turned_ == Keyboard::Key::None) return;
  const auto isRow = [&](const Spot& spot) { return lists_.holds(*choices_[spot.place].view); };
  const auto first = std::ranges::find_if(spots_, isRow);
  const auto last = std::ranges::find_if(spots_.rbegin(), spots_.rend(), isRow);
  const bool isBack = turned_ == Keyboard::Key::Up || turned_ == Keyboard::Key::Previous;
  if (first != spots_.end()) meant_ = choices_[isBack ? last->place : first->place].key;
  turned_ = Keyboard::Key::None;
}

// Left and right move a knob.
bool Terminal::slide(Keyboard::Key to) {
  const Choice* const choice = meant();
  const auto* const slider = choice ? dynamic_cast<const Slider*>(&*choice->view) : nullptr;
  if (!slider || (to != Keyboard::Key::Left && to != Keyboard::Key::Right)) return false;
  constexpr double steps = 10;  // where it has none
  const auto [least, most, step] = slider->range();
  const double by = step > 0 ? step : (most - least) / steps,
               value = slider->value() + (to == Keyboard::Key::Left ? -by : by);
  if (value >= least && value <= most) obey(choice->number + ' ' + Value(value).text());
  return true;
}

void Terminal::take(const Choice& choice) {
  const bool isWayOut = std::ranges::count(page_.waysOut, choice.key, &Choice::key) > 0;
  meant_ = choice.key;
  const std::string line = isWayOut ? "b" : choice.number;
  obey(line);
}

// Where it was picked up that's a touch; elsewhere he has moved it there.
void Terminal::drop(const Choice* to) {
  const Choice* const from = find(std::exchange(grasped_, ""));
  if (!from || !to) return;
  to->key == from->key ? take(*to) : obey(from->number + " > " + to->number);
}

void Terminal::press(const Keyboard::Typed& key) {
  using Key = Keyboard::Key;
  const Choice* const under = at(key.at);
  switch (key.key) {
    case Key::Escape: return find(std::exchange(grasped_, "")) ? top_.clear() : obey("b");
    case Key::PageDown: return obey("n");
    case Key::PageUp: return lists_.turn(false) ? void() : turnToSheet(sheet_ > 1 ? sheet_ - 1 : sheets());
    case Key::Press: return void(grasped_ = meant_ = under ? under->key : "");
    case Key::Drag: return void(meant_ = under ? under->key : grasped_);
    case Key::Release: return drop(under);
    default:
      if (!slide(key.key)) step(key.key);
  }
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
    const Choice *const later = menu_.named(line), *const field = meant();
    if (!later && !isUnclear && field && takes(*field->view, line)) return touch(field->number + ' ' + line);
    return later ? wish(line, *later) : hint(whyNot + howToWriteIt(choices_, line));
  }
  if (!hasRead(line, *touched)) return;
  const std::string name = rtrim(line.substr(0, line.size() - rest.size()));
  if (rest == "hold" && !takesValue(*touched->view)) return hold(*touched);
  if (takesValue(*touched->view) && !takes(*touched->view, rest))
    return hint(howToWrite(*touched->view, name));
  touchedAt_ = now();
  written_.reset();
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
  // They cost nothing, so they may stand on different sheets.
  if (!standing_.wasRead(what, *card.choice) || (under.choice && !standing_.wasRead(where, *under.choice)))
    return hint(hasChanged);
  View& lifted = *card.choice->view;
  const bool isBeside = !under.choice, areSeats = !isBeside && isSeat(lifted) && isSeat(*under.choice->view);
  Node& place = isBeside ? stage().root() : static_cast<Node&>(*under.choice->view);
  if ((isBeside || areSeats || isMarker(lifted)) && carry(lifted, place)) return;
  // Two cards change places whichever of them is lifted, and a beginner's starters can't be.
  if (!areSeats || !carry(*under.choice->view, lifted)) hint("That can't be moved now.");
}

// The field that has taken the last line. Who presses Enter twice at its end doesn't mean what follows.
const View* Terminal::written() const { return now() < touchedAt_ + readingTime ? nullptr : &*written_; }

// Where a hand points, or what leads on. Nobody pays by turning pages, unless there is a single thing that he can mean,
// and he has read what it costs: among several offers he chooses himself.
const Choice* Terminal::awaited(const View* written) const {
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
  return next == choices_.end() ? nullptr : &*next;
}

// To what is marked, else to what the page had no room for. A page that only tells something closes when it's read.
void Terminal::goOn() {
  const Choice* const next = meant();
  if (next && takesValue(*next->view)) {
    hint(howToWrite(*next->view, next->number));
  } else if (next) {
    if (next->key == (page_.waysOut.empty() ? "" : page_.waysOut[0].key)) return goBack();
    if (next->isMain && now() < cameAt_ + patience) return hint(hasChanged);  // he went through what was said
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
  if (command.empty())
    goOn();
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
  // Enter takes what he has moved to, and what he writes is for the field in which he is.
  if (const Choice* const own = find(meant_); own && !isAsked_) {
    if (trim(line) == ">") return grasped_ = own->key, say("Now go where it shall be, and press Enter.");
    if (trim(line).empty()) return grasped_.empty() ? take(*own) : drop(own);
    const bool isForIt = takesValue(*own->view) && !isSameEverywhere(line) && !line.starts_with(own->number);
    if (isForIt) return obey(own->number + ' ' + line);
  }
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
