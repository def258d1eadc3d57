// Starts the game, takes the given steps, and saves the page as a picture (SVG).
//
//   open PATH [ARGUMENTS]    opens a screen: open ui/controllers/quest/QuestPageCtrl ["Q103"]
//   tap NAME                 touches an object: tap cards/0
//   wait SECONDS
//   until WORDS              waits until the page contains the words
//   anything else            is entered as if the player had typed it
//
// usage: screenshot FILE.svg LEVEL [STEP]...
//
// NO_COLOR in the environment turns off the picture's colours.
#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <fstream>
#include <iostream>
#include <memory>
#include <string>
#include <vector>

#include "bots/Pilot.h"
#include "libs/Json.h"
#include "libs/Text.h"
#include "terminal/Styles.h"
#include "terminal/Terminal.h"
#include "terminal/TrialClient.h"
#include "tessel/StoreKeys.h"
#include "trial/FixedStartDate.h"
#include "trial/TemporaryFolder.h"

using namespace club;

namespace {

constexpr int cellWidth = 9, cellHeight = 18, baseline = 14, margin = 8;  // in pixels
constexpr const char *paper = "#16181d", *ink = "#d4d6da";

// ---- What the terminal shows ----

struct Look {
  std::string foreground = ink, background = paper;
  bool isBold = false, isReversed = false, isUnderlined = false;
  bool operator==(const Look&) const = default;
};

struct Cell {
  std::string character = " ";
  Look look;
};
using Screen = std::vector<std::vector<Cell>>;

std::string colorOf(int number) {
  constexpr const char* basic[] = {"#16181d", "#e05561", "#3fbf7f", "#e5c04b", "#4d8fe0", "#c678dd",
                                   "#35b5c9", "#d4d6da", "#7f848e", "#ff6b78", "#5fdf9f", "#ffdf6b",
                                   "#6fafff", "#e08fff", "#5fd7e7", "#ffffff"};
  constexpr int cube = 16, greys = 232;
  if (number < cube) return basic[number];
  if (number >= greys)
    return format("#%02x%02x%02x", 8 + 10 * (number - greys), 8 + 10 * (number - greys),
                  8 + 10 * (number - greys));
  const auto part = [](int step) { return step == 0 ? 0 : 55 + 40 * step; };
  const int color = number - cube;
  return format("#%02x%02x%02x", part(color / 36), part(color / 6 % 6), part(color % 6));
}

void change(Look& look, const std::vector<std::string>& codes) {
  for (size_t i = 0; i < codes.size(); ++i) {
    const int code = std::atoi(codes[i].c_str());
    if (code == 0) look = {};
    if (code == 1) look.isBold = true;
    if (code == 2) look.foreground = colorOf(8);
    if (code == 4) look.isUnderlined = true;
    if (code == 7) look.isReversed = true;
    if (code >= 30 && code <= 37) look.foreground = colorOf(code - 30);
    if (code >= 90 && code <= 97) look.foreground = colorOf(code - 90 + 8);
    if (code >= 40 && code <= 47) look.background = colorOf(code - 40);
    if ((code == 38 || code == 48) && i + 2 < codes.size()) {
      (code == 38 ? look.foreground : look.background) = colorOf(std::atoi(codes[i + 2].c_str()));
      i += 2;
    }
  }
}

Screen screenOf(const std::string& output, size_t rows, size_t columns) {
  Screen screen(rows, std::vector<Cell>(columns));
  Look look;
  size_t row = 0, column = 0;
  for (size_t index = 0; index < output.size();) {
    if (output.compare(index, 2, "\033[") == 0) {
      const size_t end = output.find_first_of("ABCDEFGHJKhlm", index);
      const std::string arguments = output.substr(index + 2, end - index - 2);
      const size_t number = std::max(1, std::atoi(arguments.c_str())) - 1;
      if (output[end] == 'm') change(look, split(arguments, ";"));
      if (output[end] == 'H') row = number, column = 0;
      if (output[end] == 'G') column = number;
      index = end + 1;
      continue;
    }
    const std::string character(characterAt(output, index));
    index += character.size();
    const size_t width = terminal::displayWidth(character);
    if (row < rows && column < columns && width > 0) screen[row][column] = {character, look};
    if (width == 2 && column + 1 < columns) screen[row][column + 1] = {"", look};
    column += width;
  }
  return screen;
}

// ---- The picture ----

std::string rectangle(double x, double y, double width, double height, const std::string& color) {
  return format("<rect x=\"%g\" y=\"%g\" width=\"%g\" height=\"%g\" fill=\"%s\"/>", x, y, width, height,
                color.c_str());
}

// Draws block and braille characters as rectangles, because fonts may leave gaps between them.
std::string drawnBlock(uint32_t code, double x, double y, const std::string& color) {
  constexpr double half = 0.5, eighth = 0.125;
  const auto part = [&](double left, double top, double width, double height) {
    return rectangle(x + left * cellWidth, y + top * cellHeight, width * cellWidth, height * cellHeight,
                     color);
  };
  if (code == 0x2580) return part(0, 0, 1, half);
  if (code >= 0x2581 && code <= 0x2588)
    return part(0, 1 - (code - 0x2580) * eighth, 1, (code - 0x2580) * eighth);
  if (code >= 0x2589 && code <= 0x258F) return part(0, 0, (0x2590 - code) * eighth, 1);
  if (code == 0x2590) return part(half, 0, half, 1);
  if (code < 0x2800 || code > 0x28FF) return "";
  std::string dots;
  constexpr int bits[4][2] = {{0, 3}, {1, 4}, {2, 5}, {6, 7}};
  for (int down = 0; down < 4; ++down)
    for (int right = 0; right < 2; ++right)
      if ((code - 0x2800) >> bits[down][right] & 1)
        dots += part(right * half + eighth, down * half / 2 + eighth / 2, half / 2, eighth);
  return dots;
}

std::string svgOf(const Screen& screen) {
  const size_t columns = screen.front().size();
  const double width = columns * cellWidth + 2 * margin, height = screen.size() * cellHeight + 2 * margin;
  std::string svg = format(
                        "<svg xmlns=\"http://www.w3.org/2000/svg\" width=\"%g\" height=\"%g\" viewBox=\"0 0 "
                        "%g %g\" font-family=\"'DejaVu Sans Mono', Menlo, Consolas, monospace\" "
                        "font-size=\"15\" xml:space=\"preserve\">\n",
                        width, height, width, height) +
                    format("<rect width=\"100%%\" height=\"100%%\" rx=\"6\" fill=\"%s\"/>\n", paper);
  for (size_t row = 0; row < screen.size(); ++row) {
    const double y = margin + static_cast<double>(row) * cellHeight;
    std::string papers, texts;
    for (size_t from = 0, end = 0; from < columns; from = end) {
      Look look = screen[row][from].look;
      if (look.isReversed) std::swap(look.foreground, look.background);
      const auto isPlain = [&](size_t column) { return screen[row][column].character.size() == 1; };
      std::string text;
      for (end = from; end < columns && screen[row][end].look == screen[row][from].look &&
                       (end == from || (isPlain(end) && isPlain(from)));)
        text += screen[row][end++].character;
      while (end < columns && screen[row][end].character.empty()) ++end;
      const double x = margin + static_cast<double>(from) * cellWidth, textWidth = (end - from) * cellWidth;
      if (look.background != paper) papers += rectangle(x, y, textWidth, cellHeight, look.background);
      const std::string block = text.size() == 1 ? "" : drawnBlock(codePointOf(text), x, y, look.foreground);
      texts += block;
      if (!block.empty() || (trim(text).empty() && !look.isUnderlined)) continue;
      texts += format("<text x=\"%g\" y=\"%g\" textLength=\"%g\" fill=\"%s\"%s%s>", x, y + baseline,
                      textWidth, look.foreground.c_str(), look.isBold ? " font-weight=\"bold\"" : "",
                      look.isUnderlined ? " text-decoration=\"underline\"" : "") +
               htmlspecialchars(text) + "</text>";
    }
    if (!(papers + texts).empty()) svg += papers + texts + '\n';
  }
  return svg + "</svg>\n";
}

// ---- The game ----

class Player {
 public:
  explicit Player(int level)
      : client_(level, {.folder = folder_.path, .contentFolder = PROJECT_DIR}, {.date = fixedStartDate}) {
    turnOnColors();
    if (level > 0) {
      pilot_.logIn();
      bots::markTutorialFinished(stored::PlayerGuide.get());
    }
    terminal_.say("");  // removes the welcome message
    wait(settlingTime);
  }

  void take(const std::string& step) {
    const size_t blank = std::min(step.find(' '), step.size());
    const std::string verb = step.substr(0, blank), rest = trim(step.substr(blank));
    if (verb == "open")
      open(rest);
    else if (verb == "tap")
      pilot_.tap(rest);
    else if (verb == "until")
      return waitFor(rest);
    else if (verb != "wait")
      terminal_.execute(step);
    wait(verb == "wait" ? std::atof(rest.c_str()) : settlingTime);
  }

  Screen screen() {
    std::rewind(out_.get());
    terminal_.redraw();
    terminal_.draw();
    std::string output(static_cast<size_t>(std::ftell(out_.get())), ' ');
    std::rewind(out_.get());
    output.resize(std::fread(output.data(), 1, output.size(), out_.get()));
    return screenOf(output, window_.rows + 1, window_.columns + 1);
  }

 private:
  static constexpr double settlingTime = 1.5;

  TemporaryFolder folder_;
  terminal::TrialClient client_;
  bots::Pilot pilot_{client_.host, [](const std::string&) {}};
  std::unique_ptr<std::FILE, int (*)(std::FILE*)> out_{std::tmpfile(), std::fclose};
  const terminal::Window window_ = terminal::Console(out_.get()).window();
  terminal::Terminal terminal_{client_.host, out_.get()};

  static void turnOnColors() {
    terminal::terminalFeatures = {.canMoveCursor = true, .hasColors = !std::getenv("NO_COLOR")};
  }

  static void open(const std::string& screen) {
    const size_t blank = std::min(screen.find(' '), screen.size());
    Args args;
    if (blank < screen.size())
      for (const Value& each : parseJson(screen.substr(blank)).items()) args.push_back(each);
    terminal::open(screen.substr(0, blank), args);
  }

  void wait(double seconds) {
    for (; seconds > 0; seconds -= bots::frameTime) {
      client_.host.runFrame(bots::frameTime);
      terminal_.draw();
    }
  }

  void waitFor(const std::string& words) {
    constexpr double patience = 600, pollInterval = 0.1;
    for (double waited = 0; terminal_.page(window_).find(words) == std::string::npos;
         waited += pollInterval) {
      if (waited > patience) throw std::runtime_error("The page never says \"" + words + "\".");
      wait(pollInterval);
    }
  }
};

}  // namespace

int main(int argc, char** argv) {
  const std::vector<std::string> arguments{argv + 1, argv + argc};
  if (arguments.size() < 2) {
    std::cerr << "usage: screenshot FILE.svg LEVEL [STEP]...\n";
    return 2;
  }
  bots::discardLog();
  try {
    Player player(std::atoi(arguments[1].c_str()));
    for (size_t i = 2; i < arguments.size(); ++i) player.take(arguments[i]);
    std::ofstream file(arguments[0]);
    file << svgOf(player.screen());
    if (!file.flush()) throw std::runtime_error("Can't write " + arguments[0] + '.');
    return 0;
  } catch (const std::exception& problem) {
    std::cerr << problem.what() << '\n';
    return 1;
  }
}
