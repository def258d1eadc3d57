#include "terminal/Console.h"

#include <sys/ioctl.h>
#include <unistd.h>

#include <algorithm>
#include <cstdlib>
#include <utility>

#include "libs/Text.h"
#include "terminal/Styles.h"

namespace club::terminal {
namespace {

// "%G" selects UTF-8, because xterm otherwise follows the language settings, which may be missing. The page is cleared
// at the end, because some terminals have only one screen. The shell would continue in the middle of the page.
constexpr const char *gameScreenCodes = "\033[?1049h\033%G\033[?1002;1006h\033[H\033[J",
                     *shellScreenCodes = "\033[?1002;1006l\033[H\033[J\033[?1049l\033[?25h";

std::string environmentVariable(const char* name) {
  const char* const value = std::getenv(name);
  return value ? value : "";
}

}  // namespace

Console::Console(std::FILE* output) : out_(output) {
  const std::string terminalType = environmentVariable("TERM");
  const bool isTerminal = ::isatty(::fileno(output)) != 0;
  terminalFeatures.canMoveCursor = isTerminal && !terminalType.empty() && terminalType != "dumb";
  terminalFeatures.needsTranscript = isTerminal && !terminalFeatures.canMoveCursor;
  terminalFeatures.hasColors = terminalFeatures.canMoveCursor && environmentVariable("NO_COLOR").empty();
  switchToGameScreen();
}

// Returns the size without the last row, which is for the typed line, and without the last column, where some
// terminals wrap.
Window Console::window() const {
  constexpr Window minSize{5, 20};
  winsize size{};
  if (::ioctl(::fileno(out_), TIOCGWINSZ, &size) != 0 || size.ws_row == 0) size.ws_row = 24, size.ws_col = 80;
  return {std::max<size_t>(size.ws_row, minSize.rows) - 1,
          std::max<size_t>(size.ws_col, minSize.columns) - 1};
}

void Console::draw(const PaintedLines& page, const PaintedLines& prompt, size_t cursorColumn) {
  Lines lines = page.lines;
  lines.resize(window().rows);
  lines.push_back(prompt.lines.front());
  drawnLines_.resize(lines.size(), "?");
  if (lines == drawnLines_ && cursorColumn == cursorColumn_) return;
  std::string output = "\033[?25l";
  for (size_t row = 0; row + 1 < lines.size(); ++row)
    if (lines[row] != drawnLines_[row]) output += format("\033[%zuH", row + 1) + lines[row] + "\033[K";
  output += format("\033[%zuH", lines.size()) + lines.back() + format("\033[K\033[%zuG", cursorColumn + 1);
  write(output + "\033[?25h");
  drawnLines_ = std::move(lines), cursorColumn_ = cursorColumn;
}

void Console::print(const std::string& text) { write(withoutStyles(text)); }

void Console::write(const std::string& text) {
  std::fputs(text.c_str(), out_);
  std::fflush(out_);
}

void Console::switchToShell() {
  if (terminalFeatures.canMoveCursor) std::fputs(shellScreenCodes, out_);
  std::fflush(out_);
}

void Console::switchToGameScreen() {
  if (terminalFeatures.canMoveCursor) std::fputs(gameScreenCodes, out_);
  drawnLines_.clear();
}

}  // namespace club::terminal
