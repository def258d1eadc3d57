#include "terminal/Styles.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "libs/Text.h"

namespace club::terminal {
namespace {

// Code points beyond Unicode mark the styles and clickable areas. They begin with a byte that UTF-8 never
// contains, so no text from a server can act as a mark.
constexpr char markByte = '\xF7';
constexpr uint32_t end = 0x1C0000, firstStyle = end + 1, firstBackground = end + 0x100,
                   firstColor = end + 0x200, firstChoice = end + 0x300, firstDrawnChoice = end + 0x20000,
                   firstUnusedMark = end + 0x40000;

struct StyleCodes {
  const char *withColors, *withoutColors;
};
// Terminals can change the first 16 colours, so the styles use only the others. A text without a background has a
// medium brightness, because the page can be black or white.
constexpr StyleCodes styleCodes[] = {
    {"38;5;33", ""},                // Key
    {"1", "1"},                     // Bold
    {"1;38;5;231;48;5;25", "1;4"},  // Main
    {"1;38;5;64", "1;4"},           // Chosen
    {"1;38;5;64", "1"},             // Heading
    {"38;5;244", ""},               // Caption
    {"1;38;5;231;48;5;22", "7"},    // Title
    {"38;5;136", "1"},              // Message
    {"1;38;5;167", "1"},            // Attention
    {"38;5;64", ""},                // Done
    {"38;5;244", "2"},              // Covered
    {"38;5;64", ""},                // Frame
    {"38;5;114;48;5;22", ""},       // Grass
    {"38;5;231;48;5;236", ""},      // Bar
    {"1;38;5;16;48;5;38", "7"},     // Selected
    {"1;38;5;16;48;5;178", "1;4"},  // PickedUp
    {"1;38;5;16;48;5;203", "1"},    // GradeSS
    {"1;38;5;16;48;5;178", "1"},    // GradeS
    {"1;38;5;16;48;5;141", ""},     // GradeA
    {"1;38;5;16;48;5;74", ""},      // GradeB
    {"1;38;5;16;48;5;71", ""},      // GradeC
    {"1;38;5;16;48;5;246", ""},     // GradeD
    {"38;5;250;48;5;16", ""},       // Chart
};

uint32_t paletteIndex(const Color& color) {
  constexpr double levels[] = {0, 95, 135, 175, 215, 255};
  const auto level = [&](double channel) {
    return static_cast<uint32_t>(
        std::ranges::min_element(levels, {}, [&](double each) { return std::abs(each - channel * 255); }) -
        levels);
  };
  return 16 + 36 * level(color.r) + 6 * level(color.g) + level(color.b);
}

// Eyes see green as the lightest colour, and blue as the darkest.
bool isLight(uint32_t color) {
  const uint32_t cube = color - 16, red = cube / 36, green = cube / 6 % 6, blue = cube % 6;
  return 4 * red + 8 * green + blue > 18;
}

std::string escapeCode(uint32_t mark) {
  // `format` would be too slow here.
  const bool hasColors = terminalFeatures.hasColors;
  if (mark < firstBackground) {
    if (mark - firstStyle >= std::size(styleCodes)) return "";
    const StyleCodes& codes = styleCodes[mark - firstStyle];
    return hasColors ? codes.withColors : codes.withoutColors;
  }
  if (mark >= firstColor) return hasColors ? "38;5;" + std::to_string(mark - firstColor) : "";
  const uint32_t background = mark - firstBackground;
  return hasColors
             ? (isLight(background) ? "1;38;5;16;48;5;" : "1;38;5;231;48;5;") + std::to_string(background)
             : "1";
}

bool isClickable(uint32_t mark) { return mark >= firstChoice; }
size_t choiceIndexOf(uint32_t mark) {
  return mark - (mark < firstDrawnChoice ? firstChoice : firstDrawnChoice);
}

// Returns the codes of all styles around a text. The highlight of a choice replaces these styles.
std::string escapeCodes(const std::vector<uint32_t>& openMarks, std::optional<size_t> selectedIndex,
                        std::optional<size_t> pickedUpIndex) {
  std::string codes;
  std::optional<Style> highlight;
  for (const uint32_t mark : openMarks)
    if (!isClickable(mark)) {
      if (const std::string code = escapeCode(mark); !code.empty()) codes += ';' + code;
    } else if (choiceIndexOf(mark) == selectedIndex) {
      highlight = Style::Selected;
    } else if (choiceIndexOf(mark) == pickedUpIndex) {
      highlight = Style::PickedUp;
    }
  if (highlight) codes = ';' + escapeCode(firstStyle + static_cast<uint32_t>(*highlight));
  return "\033[0" + codes + 'm';
}

// A text with several styles has several pieces, but only one area.
void addClickArea(const ClickArea& area, std::vector<ClickArea>& areas) {
  const bool continuesLastArea = !areas.empty() && areas.back().choiceIndex == area.choiceIndex &&
                                 areas.back().row == area.row && areas.back().to == area.from;
  if (continuesLastArea)
    areas.back().to = area.to;
  else
    areas.push_back(area);
}

// Every text for the terminal passes through this function. Control characters are left out, because they could move
// the cursor, change the window's title or reverse the text.
void forEachPiece(std::string_view line, const auto& handle) {
  uint32_t mark = 0;
  size_t from = 0;
  for (size_t index = 0; index < line.size();) {
    const std::string_view character = characterAt(line, index);
    const bool isMark = character.front() == markByte;
    if (isMark || !isVisibleCharacter(character)) {
      handle(mark, line.substr(from, index - from));
      mark = isMark ? codePointOf(character) : 0, from = index + character.size();
    }
    index += character.size();
  }
  handle(mark, line.substr(from));
}

std::string encoded(uint32_t mark) {
  const auto byte = [mark](int shift) { return static_cast<char>(0x80 | (mark >> shift & 0x3F)); };
  return {markByte, byte(12), byte(6), byte(0)};
}

std::string withMark(uint32_t mark, const std::string& text) {
  return text.empty() ? "" : encoded(mark) + text + encoded(end);
}

std::string horizontalEdge(const std::string& left, const std::string& title, const std::string& right,
                           size_t width) {
  std::string line = left + title;
  while (displayWidth(line) + 1 < width) line += "─";
  return styled(Style::Frame, line + right);
}

}  // namespace

std::string styled(Style style, const std::string& text) {
  return withMark(firstStyle + static_cast<uint32_t>(style), text);
}
std::string onBackground(const Color& background, const std::string& text) {
  return withMark(firstBackground + paletteIndex(background), text);
}
std::string inColor(const Color& color, const std::string& text) {
  return withMark(firstColor + paletteIndex(color), text);
}
std::string clickable(size_t choiceIndex, const std::string& text) {
  return withMark(
      firstChoice + static_cast<uint32_t>(std::min<size_t>(choiceIndex, firstDrawnChoice - firstChoice - 1)),
      text);
}
std::string clickableDrawing(size_t choiceIndex, const std::string& text) {
  return withMark(firstDrawnChoice + static_cast<uint32_t>(std::min<size_t>(
                                         choiceIndex, firstUnusedMark - firstDrawnChoice - 1)),
                  text);
}
std::string keyLabel(const std::string& number, const std::string& text) {
  const bool standsOut = terminalFeatures.hasColors && !std::isdigit(static_cast<unsigned char>(text[0]));
  return number.empty() ? "" : styled(Style::Key, standsOut ? number : '[' + number + ']');
}

std::string withoutStyles(const std::string& text) {
  std::string plainText;
  forEachPiece(text, [&](uint32_t, std::string_view piece) { plainText += piece; });
  return plainText;
}

Lines framed(const Lines& lines, const std::string& title, size_t width) {
  const std::string side = styled(Style::Frame, "│");
  Lines box{horizontalEdge("╭─", title.empty() ? "" : styled(Style::Heading, ' ' + title + ' '), "╮", width)};
  for (const std::string& line : lines)
    box.push_back(side + ' ' + padded(line, width - frameWidth) + ' ' + side);
  box.push_back(horizontalEdge("╰", "", "╯", width));
  return box;
}

PaintedLines paint(const Lines& lines, std::optional<size_t> selectedIndex,
                   std::optional<size_t> pickedUpIndex) {
  PaintedLines result;
  // Clickable areas in drawings come last, so that the arrow keys prefer text.
  std::vector<ClickArea> drawings;
  std::vector<uint32_t> openMarks;
  for (const std::string& line : lines) {
    std::string painted, lastCodes;
    size_t column = 0;
    forEachPiece(line, [&](uint32_t mark, std::string_view piece) {
      if (mark == end && !openMarks.empty())
        openMarks.pop_back();
      else if (mark > end)
        openMarks.push_back(mark);
      if (piece.empty()) return;
      const size_t from = std::exchange(column, column + displayWidth(piece));
      for (const uint32_t each : openMarks)
        if (isClickable(each))
          addClickArea({choiceIndexOf(each), result.lines.size(), from, column},
                       each < firstDrawnChoice ? result.clickAreas : drawings);
      const std::string codes = escapeCodes(openMarks, selectedIndex, pickedUpIndex);
      if (terminalFeatures.canMoveCursor && std::exchange(lastCodes, codes) != codes) painted += codes;
      painted += piece;
    });
    std::ranges::replace(painted, '\n', ' ');  // a name may contain "\n"
    result.lines.push_back(terminalFeatures.canMoveCursor ? painted + "\033[0m" : painted);
  }
  std::ranges::copy(drawings, std::back_inserter(result.clickAreas));
  return result;
}

}  // namespace club::terminal
