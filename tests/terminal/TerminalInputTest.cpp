#include <gtest/gtest.h>
#include <unistd.h>

#include <csignal>
#include <string>
#include <vector>

#include "host/Host.h"
#include "host/Session.h"
#include "terminal/TerminalInput.h"
#include "terminal/Wheel.h"

namespace club::terminal {
namespace {

using Key = TerminalInput::Key;

struct TerminalInputTest : testing::Test {
  int ends[2] = {-1, -1};
  const int opened = ::pipe(ends);
  Host host{{}};
  Session session{host};
  TerminalInput input{ends[0]};

  ~TerminalInputTest() override { ::close(ends[0]), ::close(ends[1]); }
  void type(const std::string& text) const { EXPECT_GT(::write(ends[1], text.data(), text.size()), 0); }
  std::string lines() {  // up to the next event that isn't a line
    std::string all;
    TerminalInput::InputEvent typed;
    while ((typed = input.next()).key == Key::Line) all += typed.line + ' ';
    last = typed.key;
    return all;
  }
  Key last = Key::None;
};

TEST_F(TerminalInputTest, AnUnfinishedLineIsKeptUntilThePlayerPressesEnter) {
  type("3");
  EXPECT_EQ(input.next().key, Key::None);
  type("4\n5\n");
  EXPECT_EQ(lines(), "34 5 ");
}

TEST_F(TerminalInputTest, RemovesControlCharactersFromTypedText) {
  type("\033[A3\033[15~ \033OPAnn\v Zo\xC3\xAB\xF7\033[\n");
  EXPECT_EQ(input.next().key, Key::Up);
  EXPECT_EQ(lines(), "3 Ann Zo\xC3\xAB ");
}

TEST_F(TerminalInputTest, ControlLKeepsTheTypedText) {
  type("An\fn");
  EXPECT_EQ(input.next().key, Key::Redraw);
  EXPECT_EQ(input.next().key, Key::None);
  EXPECT_EQ(input.partialInput(), "Ann");
}

// In a simple terminal, the player must press Enter after Ctrl-L. This Enter must not take a choice.
TEST_F(TerminalInputTest, EnterOnlySendsControlLInASimpleTerminal) {
  type("\f\n");
  EXPECT_EQ(input.next().key, Key::Redraw);
  EXPECT_EQ(input.next().key, Key::None);
  type("Ann\f\n7\n");
  EXPECT_EQ(input.next().key, Key::Redraw);
  EXPECT_EQ(lines(), "Ann 7 ");
}

TEST_F(TerminalInputTest, ReadsTheLeftMouseButtonAndTheWheel) {
  const struct {
    const char* sent;
    Key key;
  } cases[] = {{"\033[<0;12;7M", Key::MousePress},   {"\033[<32;12;7M", Key::MouseDrag},
               {"\033[<0;12;7m", Key::MouseRelease}, {"\033[<64;12;7M", Key::WheelUp},
               {"\033[<65;12;7M", Key::WheelDown},   {"\033[<2;12;7M", Key::None}};
  for (const auto& [sent, key] : cases) {
    type(sent);
    const TerminalInput::InputEvent event = input.next();
    EXPECT_EQ(event.key, key) << sent + 1;
    if (key != Key::MousePress && key != Key::MouseDrag && key != Key::MouseRelease) continue;
    EXPECT_EQ(event.mousePosition.row, 6u) << sent + 1;
    EXPECT_EQ(event.mousePosition.column, 11u) << sent + 1;
  }
}

TEST_F(TerminalInputTest, KeepsOnlyTheFirstTenLinesOfAPaste) {
  std::string column;
  for (int i = 0; i < 3'000; ++i) column += std::to_string(i) + '\n';
  type(column);
  EXPECT_EQ(input.next().line, "0");
  type("the rest of it\n");
  EXPECT_EQ(lines(), "1 2 3 4 5 6 7 8 9 ");
  EXPECT_EQ(last, Key::PasteTruncated);
  EXPECT_EQ(input.next().key, Key::None);
  host.time.realTime += 1;
  EXPECT_EQ(input.next().key, Key::None);
  type("his own\n");
  EXPECT_EQ(lines(), "his own ");
}

// A slow connection may deliver several keys together, or one key in parts.
TEST_F(TerminalInputTest, KeepsTheOrderOfKeysAndTexts) {
  type("12\033[B34\033");
  EXPECT_EQ(input.next().key, Key::Down);
  EXPECT_EQ(input.partialInput(), "12");
  input.clearPartialInput();
  EXPECT_EQ(input.next().key, Key::None);
  EXPECT_EQ(input.partialInput(), "34");
  host.time.realTime += 0.03;
  type("[A\033");
  EXPECT_EQ(input.next().key, Key::Up);
  EXPECT_EQ(input.next().key, Key::None);
  host.time.realTime += 0.1;
  EXPECT_EQ(input.next().key, Key::None);
  EXPECT_EQ(input.partialInput(), "") << "Esc clears the typed text";
  type("\0335\n\033\n");
  EXPECT_EQ(input.next().key, Key::Escape);
  EXPECT_EQ(input.next().line, "5");
  EXPECT_EQ(input.next().key, Key::Escape);
  EXPECT_EQ(input.next().key, Key::None) << "in a simple terminal, Enter only sends Esc";
}

TEST_F(TerminalInputTest, EachNotchOfAMouseWheelTurnsAPageButASwipeTurnsOnlyOne) {
  const auto countPages = [&](const std::vector<double>& pauses, double frameTime) {
    Wheel wheel;
    int pageCount = 0;
    double sentAt = host.time.realTime;
    for (size_t sentCount = 0; sentCount < pauses.size(); pageCount += wheel.takePages())
      for (host.time.realTime += frameTime;
           sentCount < pauses.size() && sentAt + pauses[sentCount] <= host.time.realTime; ++sentCount) {
        sentAt += pauses[sentCount];
        wheel.turn(1);
      }
    return pageCount;
  };
  const std::vector<double> notches = {1, 0.06, 0.06, 0.06, 0.06, 0.06, 0.06, 0.06, 0.3};
  const auto swipe = [](double pause) {
    std::vector<double> pauses(60, pause);
    pauses.front() = 1;
    pauses.insert(pauses.end(), {0.02, 0.04, 0.07, 0.1, 0.15, 0.2, 0.25});  // slows down
    return pauses;
  };
  std::vector<double> flick = {1, 0.03, 0.03, 0.03};
  flick.resize(14, 0.2);
  for (const double frameTime : {0.034, 0.04, 0.051}) {
    EXPECT_EQ(countPages(notches, frameTime), std::ssize(notches)) << frameTime;
    for (const double pause : {0.004, 0.008, 0.016})
      EXPECT_EQ(countPages(swipe(pause), frameTime), 1) << frameTime << ' ' << pause;
    EXPECT_GE(countPages(flick, frameTime), 7) << "the wheel works again soon after a quick turn";
  }
}

// A slow connection may deliver them together. The second one shows that the player didn't press Enter just once.
TEST_F(TerminalInputTest, KeepsTwoOfManyEmptyLines) {
  type("\n\n\n\n\n");
  EXPECT_EQ(lines(), "  ");
  type("1\n\n2\n\n3\n\n");
  EXPECT_EQ(lines(), "1  2  3  ") << "no key was held down";
}

TEST_F(TerminalInputTest, AHeldKeyDoesNotDelayTheNextOne) {
  type(std::string(100, '\033') + "7\n");
  for (int i = 0; i < 2; ++i) EXPECT_EQ(input.next().key, Key::Escape);
  EXPECT_EQ(input.next().line, "7");
}

TEST_F(TerminalInputTest, AltAndSpacesDoNotDamageTypedText) {
  type("Ann\033\177\nAnn\033b\n3    1\n");
  EXPECT_EQ(lines(), "An Annb 3    1 ");
}

TEST_F(TerminalInputTest, ReportsSignalsAndAClosedTerminal) {
  type("1\n2\n3");
  EXPECT_EQ(input.next().line, "1");
  std::raise(SIGINT);
  EXPECT_EQ(input.next().key, Key::Leave);
  type("4\n");
  EXPECT_EQ(lines(), "4 ") << "Ctrl-C must discard the lines before it";
  std::raise(SIGTSTP);
  EXPECT_EQ(input.next().key, Key::Suspend);
  for (const int ending : {SIGTERM, SIGHUP, SIGQUIT}) {
    std::raise(ending);
    EXPECT_EQ(input.next().key, Key::Terminate);
  }
  ::close(ends[1]);
  EXPECT_EQ(input.next().key, Key::Leave) << "nobody can type any more";
}

}  // namespace
}  // namespace club::terminal
