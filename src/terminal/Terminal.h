// The terminal as the client's screen: one page, drawn anew when something on it changes, and a line above it
// for what the player types.
//
//   7            touches what has this number; in a match that is a shirt, and all else has a letter
//   tact         touches "tactics": words do what numbers do
//   3 Ann        writes into a field, or moves a slider
//   4 > 12       picks a card up, and drops it there; "4 >" drops it beside all
//   (nothing)    goes on, as in a conversation
//   n, b, q      shows what didn't fit, goes back, ends the game
//
// For developers: `tap NAME`, `tree`, and `server URL`, which goes on with another server.
#pragma once

#include <cstdio>
#include <string>
#include <vector>

#include "host/Host.h"
#include "playback/Pace.h"
#include "terminal/Layout.h"
#include "terminal/MatchMenu.h"
#include "terminal/Numbers.h"
#include "terminal/Standing.h"
#include "tessel/Screen.h"

namespace club::terminal {

class Terminal {
 public:
  Terminal(Host& host, std::FILE* out);
  ~Terminal();

  void draw();                                             // once a frame
  void warn(std::string of) { warning_ = std::move(of); }  // on every page, until it's ""
  std::string page(Window window);                         // as the player sees it below his prompt
  void obey(const std::string& line);
  void say(std::string words) { said_ = std::move(words); }  // until he types again
  void leave();                                              // asks first if something would be lost
  void clear();                                              // for others who write on the terminal
  void drawAnew();                                           // after that

 private:
  Host& host_;
  std::FILE* out_;
  Numbers numbers_;
  Standing standing_;
  std::vector<Choice> choices_, waysOut_;  // as drawn: what the player has read is what he touches
  bool onlyTells_ = false;
  std::string title_;
  std::shared_ptr<const Node> dialog_;
  int age_ = 0;       // of this page, in frames
  int emptyFor_ = 0;  // frames
  size_t sheet_ = 1, sheets_ = 1;
  std::string waiting_;       // what was typed, until the screen takes touches
  std::string drawn_, said_;  // the page, and the answer to what was typed last
  std::string hint_;          // the same about this page, with which it goes
  int hintAge_ = 0;           // frames of a match
  std::string passed_;        // what the game told last for a moment: he may have looked at his keys
  int passedFor_ = 0;         // frames since then
  std::string told_;          // by the page
  int touchedFor_ = 0;        // frames, until it tells something else
  std::string warning_;
  bool isTorn_ = false;   // by the line that was typed
  bool holds_ = false;    // something that does more while it's held
  bool isAsked_ = false;  // whether he really wants to leave
  playback::Pace::Wish matchWaits_;
  MatchMenu menu_;
  Window window_{};

  void holdMatch();
  void seeWhatCame(std::string told);
  bool isInSight(const Page& page) const { return page.title == title_ && page.dialog == dialog_; }
  void take(const Page& page);
  void act(const std::string& line);
  void hint(std::string why) { hint_ = std::move(why), hintAge_ = 0; }
  void hold(const Choice& button);
  void move(const std::string& what, const std::string& where);
  void touch(const std::string& line);
  void goOn();
  void goBack();
  bool develop(const std::string& command, const std::string& rest);
};

// By its path, whether or not anything leads there: a screen, a dialog, or what a way leads to
void open(const std::string& path, const Args& args = {});

}  // namespace club::terminal
