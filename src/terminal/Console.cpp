#include "terminal/Console.h"

#include <sys/ioctl.h>
#include <unistd.h>

#include <algorithm>
#include <utility>

#include "libs/Text.h"

namespace club::terminal {
namespace {

constexpr const char *toBegin = "\033[H\033[2K> ", *leavePrompt = "\0337\033[2;1H", *toPrompt = "\033[J\0338",
                     *lineEnd = "\033[K\n", *nothing = "\033[H\033[J";

}  // namespace

// Without the last column, which some terminals wrap
Window Console::window() const {
  constexpr Window usual{24, 80}, least{5, 20};
  winsize size{};
  if (::ioctl(::fileno(out_), TIOCGWINSZ, &size) != 0 || size.ws_row == 0)
    size = {.ws_row = usual.rows, .ws_col = usual.columns, .ws_xpixel = 0, .ws_ypixel = 0};
  return {std::max<size_t>(size.ws_row, least.rows) - 1, std::max<size_t>(size.ws_col, least.columns) - 1};
}

void Console::draw(const std::string& lines) {
  if (std::exchange(drawn_, lines) == lines) return;
  std::fputs((leavePrompt + join(split(lines, "\n"), lineEnd) + toPrompt).c_str(), out_);
  std::fflush(out_);
}

void Console::prompt() {
  std::fputs(toBegin, out_);
  drawn_.clear();
}

void Console::clear() {
  std::fputs(nothing, out_);
  std::fflush(out_);
}

void Console::begin() {
  std::fputs(nothing, out_);
  prompt();
}

}  // namespace club::terminal
