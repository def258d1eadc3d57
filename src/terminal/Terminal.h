// The terminal as the client's screen: the page, what the program tells the player, and the line that the player types.
// Enter takes the selected choice, which arrows, Tab and the mouse change.
//
//   7            takes the choice with this number; in a match that is a shirt, and other choices have letters
//   tact         takes "tactics"
//   3 Ann        writes into a field, or moves a slider
//   4 > 12       moves a card onto another; "4 >" takes it out of its place
//   n, b, q      shows the next sheet, goes back, ends the game; so do "quit" and "exit"
//
// For developers: `open PATH`, `tap NAME`, `tree`, and `server URL`, which continues on another server.
#pragma once

#include <cstdio>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "host/Host.h"
#include "playback/Pace.h"
#include "terminal/ChoiceNumbers.h"
#include "terminal/Console.h"
#include "terminal/Keyboard.h"
#include "terminal/SeenPages.h"
#include "terminal/Styles.h"
#include "terminal/TopLine.h"
#include "tessel/Screen.h"

namespace club::terminal {

class Terminal {
 public:
  Terminal(Host& host, std::FILE* out);

  void draw(const std::string& typed = "");  // once a frame, with the line that is being typed
  void readPage();
  std::string page(Window window) const;                               // as text
  void warn(std::string of) { messageLine_.warning = std::move(of); }  // on every page, until it is ""
  void say(std::string words) { messageLine_.say(std::move(words)); }  // until the player types again
  void execute(const std::string& line);                               // when the player presses Enter
  void press(const Keyboard::KeyEvent& key);                           // arrows, the mouse and the like
  void leave();                       // asks first if something would be lost
  void clear() { console_.clear(); }  // for other programs in the terminal
  void redraw() { console_.begin(), lastLookAt_ = -1, isPageDrawn_ = false; }  // after them

 private:
  enum class Edge : uint8_t { None, First, Last };

  Host& host_;
  Console console_;
  ChoiceNumbers choiceNumbers_;
  SeenPages seenPages_;
  TopLine messageLine_;
  Window window_{};
  playback::Pace::SpeedLock matchPause_;

  Page page_;  // as drawn: the player takes what the player has read
  std::vector<Choice> choices_;
  size_t sheet_ = 1, sheetCount_ = 1;
  std::weak_ptr<Node> growingList_;  // a list that grows at its end, such as a chat
  Window sheetWindow_{};             // for which the sheets were counted
  bool isPageDrawn_ = false;
  std::string drawnState_;
  std::weak_ptr<Node> rowToShow_;                       // a row, until it is on the page
  double lastLookAt_ = -1, lastContentAt_ = 0;          // s
  size_t fingerprint_ = 0;                              // of the screen at the last look
  double changedAt_ = 0;                                // s
  Lines screenUnderDialog_;                             // as text
  std::string screenUnderDialogPath_, highlightedKey_;  // where the tutorial's hand points

  std::optional<std::string> pendingLine_;  // waits until the screen accepts touches
  std::string partialLine_;                 // at the last drawing
  double typedAt_ = 0, touchedAt_ = -1;
  std::optional<Page> touchedPage_;          // until something on it changes
  std::string keptInSightKey_;               // a tab that stays in sight after a touch
  std::shared_ptr<const View> lastField_;    // the field that took the last line
  std::optional<Choice> requestedMenuItem_;  // of a match, until the menu returns
  bool isHoldingTouch_ = false, isConfirmingExit_ = false;

  std::string selectedKey_;       // "": nothing is selected by the player
  bool hasSelectedCost_ = false;  // the choice cost something when the player selected it
  std::string draggedKey_;
  std::vector<ClickArea> clickAreas_;  // in the window
  Edge edgeToSelect_ = Edge::None;     // of the next sheet

  double now() const { return host_.time.unscaled; }
  const Choice* find(const std::string& key) const;  // these return null if there is no such choice
  const Choice* at(Keyboard::Place place) const;
  const Choice* playerSelection() const;
  const Choice* proposedChoice() const;
  const Choice* submitButtonForText() const;
  const Choice* selectedChoice() const;  // Enter takes this
  const Choice* firstSelectableChoice() const;
  void select(const Choice* choice);

  bool mayHaveChanged();
  void turnTo(Page page);
  void turnToSheet(size_t sheet);
  void showNextSheet() { turnToSheet(sheet_ % sheetCount_ + 1); }
  void keepInSight(const std::string& key);
  std::pair<Lines, Window> messages(Window window) const;  // and the room that they leave
  Lines lines(Window window) const;
  Lines placeOverScreen(const Lines& box, Window window) const;
  std::string promptOfField() const, prompt(const std::string& typed) const;
  void updateMatchPause(bool isTyping);
  void drawPage(const std::string& typed);
  std::string drawnState(const std::string& typed) const;  // besides the page

  void step(Keyboard::Key to);
  void selectAtSheetEdge();
  bool slide(Keyboard::Key to);
  void drop(const Choice* to);

  void hint(std::string why) { messageLine_.say(std::move(why), true), touchedPage_.reset(); }
  bool checkWasRead(const std::string& line, const Choice& choice);
  void takePendingLine();
  void act(const std::string& line);
  void submit(const std::string& line);
  void take(const Choice& choice);
  void touch(const std::string& line);
  void requestLater(const std::string& line, const Choice& later);
  void move(const std::string& what, const std::string& where);
  void continueGame();
  void goBack();
  bool runDeveloperCommand(const std::string& command, const std::string& rest);
};

// Opens a screen or a dialog by its path, even if the game doesn't lead there now.
void open(const std::string& path, const Args& args = {});

}  // namespace club::terminal
