#include "terminal/Console.h"

#include <sys/ioctl.h>
#include <unistd.h>

#include <algorithm>
#include <cstdlib>
#include <string_view>
#include <utility>

#include "libs/Text.h"
#include "terminal/DisplayWidth.h"
#include "terminal/Styles.h"

namespace club::terminal {
namespace {

constexpr const char *toScreen = "\033[?1049h\033[?1002;1006h\033[H\033[J",
                     *toShell = "\033[?1002;1006l\033[?1049l\033[?25h";

std::string variable(const char* name) {
  const char* const value = std::getenv(name);
  return value ? value : "";
}

}  // namespace

Console::Console(std::FILE* out) : out_(out) {
  const std::string kind = variable("TERM");
  terminalFeatures.canMoveCursor = ::isatty(::fileno(out)) && !kind.empty() && kind != "dumb";
  terminalFeatures.hasColors = terminalFeatures.canMoveCursor && variable("NO_COLOR").empty();
  begin();
}

// Returns the size without the last row, which is for the typed line, and without the last column, where some
// terminals wrap.
Window Console::window() const {
  constexpr Window least{5, 20};
  constexpr unsigned short usualRows = 24, usualColumns = 80;
  const auto given = [](const char* name, unsigned short usual) {
    const int count = std::atoi(variable(name).c_str());
    return count > 0 && count < 1000 ? static_cast<unsigned short>(count) : usual;
  };
  winsize size{};
  if (::ioctl(::fileno(out_), TIOCGWINSZ, &size) != 0 || size.ws_row == 0)
    size = {.ws_row = given("LINES", usualRows),
            .ws_col = given("COLUMNS", usualColumns),
            .ws_xpixel = 0,
            .ws_ypixel = 0};
  return {std::max<size_t>(size.ws_row, least.rows) - 1, std::max<size_t>(size.ws_col, least.columns) - 1};
}

void Console::draw(const Lines& page, const std::string& typed, size_t cursor) {
  if (!terminalFeatures.canMoveCursor) return print(page);
  Lines lines = page;
  lines.resize(window().rows);
  lines.push_back(typed);
  drawnLines_.resize(lines.size(), "?");
  if (lines == drawnLines_ && cursor == cursorColumn_) return;
  std::string all = "\033[?25l";
  for (size_t row = 0; row + 1 < lines.size(); ++row)
    if (lines[row] != drawnLines_[row]) all += format("\033[%zuH", row + 1) + lines[row] + "\033[K";
  all += format("\033[%zuH", lines.size()) + typed + format("\033[K\033[%zuG", cursor + 1);
  std::fputs((all + "\033[?25h").c_str(), out_);
  std::fflush(out_);
  drawnLines_ = std::move(lines), cursorColumn_ = cursor;
}

// Without new input, prints a page at most every two seconds, and only if something other than numbers has
// changed.
void Console::print(Lines page) {
  std::erase_if(page, [](const std::string& line) { return trim(line).empty(); });
  constexpr std::chrono::seconds toRead{2};
  const auto words = [](const Lines& lines) {
    std::string all = join(lines, "\n");
    std::erase_if(all, [](unsigned char c) { return std::isdigit(c); });
    return all;
  };
  const auto now = std::chrono::steady_clock::now();
  if (page == drawnLines_ ||
      (!hasNewInput_ && (now < drawnAt_ + toRead || words(page) == words(drawnLines_))))
    return;
  std::fputs(('\n' + join(page, "\n") + "\n> ").c_str(), out_);
  std::fflush(out_);
  drawnLines_ = page, drawnAt_ = now, hasNewInput_ = false;
}

void Console::clear() {
  if (terminalFeatures.canMoveCursor) std::fputs(toShell, out_);
  std::fflush(out_);
}

void Console::begin() {
  if (terminalFeatures.canMoveCursor) std::fputs(toScreen, out_);
  drawnLines_.clear();
}

}  // namespace club::terminal
