// The terminal as the client's screen: one page, drawn anew when something on it changes, and a line below it
// for what the player types. What Enter takes is marked, arrows and Tab move the mark, and so does the mouse.
//
//   7            touches what has this number; in a match that is a shirt, and all else has a letter
//   tact         touches "tactics": words do what numbers do
//   3 Ann        writes into a field, or moves a slider
//   4 > 12       picks a card up, and drops it there; "4 >" drops it beside all
//   (nothing)    goes on, as in a conversation
//   n, b, q      shows what didn't fit, goes back, ends the game, as do "quit" and "exit"
//
// For developers: `tap NAME`, `tree`, and `server URL`, which goes on with another server.
#pragma once

#include <cstdio>
#include <string>
#include <utility>
#include <vector>

#include "host/Host.h"
#include "playback/Pace.h"
#include "terminal/ChoiceNumbers.h"
#include "terminal/Console.h"
#include "terminal/Keyboard.h"
#include "terminal/Lists.h"
#include "terminal/MatchMenu.h"
#include "terminal/ReadTracker.h"
#include "terminal/Styles.h"
#include "terminal/TopLine.h"
#include "tessel/Screen.h"

namespace club::terminal {

class Terminal {
 public:
  Terminal(Host& host, std::FILE* out);

  void draw(const std::string& typed = "");  // once a frame, with what he is typing
  void readPage();                           // at what is there now, as each drawing begins
  std::string page(Window window) const;     // as the player sees it below his prompt
  // On every page, until it's "": why nothing is saved
  void warn(std::string of) { topLine_.warning = std::move(of); }
  void execute(const std::string& line);
  void press(const Keyboard::KeyEvent& key);                       // an arrow, the mouse and the like
  void say(std::string words) { topLine_.say(std::move(words)); }  // until he types again
  void leave();                                                    // asks first if something would be lost
  void clear() { console_.clear(); }                               // for others who write on the terminal
  void redraw() { console_.begin(); }                              // after that

 private:
  Host& host_;
  Console console_;
  ChoiceNumbers choiceNumbers_;
  Lists lists_{choiceNumbers_};
  ReadTracker readTracker_;
  TopLine topLine_;
  Page page_;                    // as drawn: what the player has read is what he touches
  std::vector<Choice> choices_;  // on it
  double pageChangedAt_ = 0;     // s, by the clock
  double lastContentAt_ = 0;     // when there was something on it last
  size_t sheet_ = 1;
  std::string highlightedKey_;  // the key of what the tutorial's hand shows
  std::string followedTabKey_;  // the key of a part's tab, with which the part may go to another sheet
  std::string pendingLine_;     // what was typed, until the screen takes touches
  std::shared_ptr<const View> lastField_;  // the field that has taken the last line
  std::string
      pageBeforeTouch_;  // what the page told when he touched something, until it tells something else
  double touchedAt_ = 0;
  bool isHoldingTouch_ = false;    // something that does more while it's held
  bool isConfirmingExit_ = false;  // whether he really wants to leave
  playback::Pace::SpeedLock matchPause_;
  MatchMenu menu_;
  Window window_{};

  std::string selectedKey_;            // the key of what he has moved to; "": what the page proposes
  bool hasSelectedCost_ = false;       // it cost something when he selected it
  std::string draggedKey_;             // of what the mouse has pressed
  std::vector<ClickArea> clickAreas_;  // where what can be touched lies in the window
  Keyboard::Key turnedListBy_ = Keyboard::Key::None;  // by which he has turned a list
  Lines screenUnderDialog_;                           // the screen under a dialog
  std::string screenUnderDialogPath_;                 // its path

  double now() const { return host_.time.unscaled; }
  const Choice* find(const std::string& key) const;  // on the page, or null
  void select(const Choice* choice);
  const Choice* ownSelection() const;         // by the player, or null
  const Choice* proposedChoice() const;       // by the page, or null
  const Choice* submitOfWrittenText() const;  // or null
  const Choice* selectedChoice() const;       // what Enter takes, or null
  const Choice* firstToSelect() const;        // by the first arrow key, or null
  const Choice* at(Keyboard::Place place) const;
  Lines lines(Window window) const;
  Lines over(const Lines& box, Window window) const;
  std::string before() const, prompt(const std::string& typed) const;
  void step(Keyboard::Key to);
  void followList();
  bool slide(Keyboard::Key to);
  void take(const Choice& choice);
  void drop(const Choice* to);
  void turnTo(Page page);
  void turnToSheet(size_t sheet);
  void showNextSheet();  // to the next sheet, or what comes next in lists
  size_t sheets() const { return layOut(page_, top(window_).second).count; }
  std::pair<Lines, Window> top(Window window) const;  // what is said to him, and the room that it leaves
  void updateMatchPause();
  void act(const std::string& line);
  void hint(std::string why) { topLine_.say(std::move(why), true), pageBeforeTouch_.clear(); }
  bool checkRead(const std::string& line, const Choice& choice);
  void requestLater(const std::string& line, const Choice& later);
  void hold(const Choice& button);
  void move(const std::string& what, const std::string& where);
  void touch(const std::string& line);
  void continueGame();
  void goBack();
  bool runDeveloperCommand(const std::string& command, const std::string& rest);
};

// By its path, whether or not anything leads there: a screen, a dialog, or what a way leads to
void open(const std::string& path, const Args& args = {});

}  // namespace club::terminal
