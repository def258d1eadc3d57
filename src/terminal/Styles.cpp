#include "terminal/Styles.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "libs/Text.h"

namespace club::terminal {
namespace {

// Private-use Unicode characters mark the styles and clickable areas.
constexpr uint32_t end = 0xE000, firstStyle = 0xE001, firstBackground = 0xE100, firstColor = 0xE200,
                   firstChoice = 0xE300, firstDrawnChoice = 0xF000, firstUnusedMark = 0xF900;

struct StyleCodes {
  const char *withColors, *withoutColors;
};
constexpr StyleCodes styleCodes[] = {
    {"36", ""},               // Key
    {"1", "1"},               // Bold
    {"1;97;44", "1;4"},       // Main
    {"1;32", "1;4"},          // Chosen
    {"1;32", "1"},            // Heading
    {"38;5;244", ""},         // Caption
    {"1;97;48;5;22", "7"},    // Title
    {"33", "1"},              // Message
    {"1;31", "1"},            // Attention
    {"32", ""},               // Done
    {"38;5;244", "2"},        // Faint
    {"32", ""},               // Frame
    {"38;5;34;48;5;22", ""},  // Grass
    {"97;48;5;236", ""},      // Bar
    {"1;30;46", "7"},         // Selected
    {"1;30;43", "1;4"},       // PickedUp
    {"1;33", "1"},            // Gold
    {"35", ""},               // Purple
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

bool isLight(uint32_t color) {
  const uint32_t cube = color - 16;
  return 3 * (cube / 36) + 6 * (cube / 6 % 6) + cube % 6 > 25;
}

std::string escapeCode(uint32_t mark) {
  // `format` would be too slow here.
  if (mark >= firstColor && mark < firstChoice)
    return terminalFeatures.hasColors ? "38;5;" + std::to_string(mark - firstColor) : "";
  if (mark >= firstBackground && mark < firstColor)
    return terminalFeatures.hasColors ? (isLight(mark - firstBackground) ? "1;30;48;5;" : "1;97;48;5;") +
                                            std::to_string(mark - firstBackground)
                                      : "1";
  const StyleCodes& codes = styleCodes[mark - firstStyle];
  return terminalFeatures.hasColors ? codes.withColors : codes.withoutColors;
}

void forEachPiece(std::string_view line, const auto& handle) {
  uint32_t mark = 0;
  size_t from = 0;
  for (size_t index = 0; index < line.size();) {
    const std::string_view character = characterAt(line, index);
    const uint32_t characterCode = (line[index] & 0x80) ? codePointOf(character) : 0;
    if (characterCode >= end && characterCode < firstUnusedMark) {
      handle(mark, line.substr(from, index - from));
      mark = characterCode, from = index + character.size();
    }
    index += character.size();
  }
  handle(mark, line.substr(from));
}

std::string withMark(uint32_t mark, const std::string& text) {
  return text.empty() ? "" : toUtf8(mark) + text + toUtf8(end);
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
    std::string painted, lastCode;
    size_t column = 0;
    forEachPiece(line, [&](uint32_t mark, std::string_view piece) {
      if (mark == end && !openMarks.empty())
        openMarks.pop_back();
      else if (mark > end)
        openMarks.push_back(mark);
      if (piece.empty()) return;
      const size_t from = std::exchange(column, column + displayWidth(piece));
      std::vector<std::string> codes{"0"};
      std::optional<Style> highlight;
      for (auto open = openMarks.begin(); open != openMarks.end(); ++open) {
        const uint32_t each = *open;
        if (each < firstChoice) {
          if (const std::string code = escapeCode(each); !code.empty()) codes.push_back(code);
          continue;
        }
        const bool isDrawn = each >= firstDrawnChoice;
        const size_t index = each - (isDrawn ? firstDrawnChoice : firstChoice), row = result.lines.size();
        if (index == selectedIndex || index == pickedUpIndex)
          highlight = index == selectedIndex ? Style::Selected : Style::PickedUp;
        auto& areas = isDrawn ? drawings : result.clickAreas;
        if (!areas.empty() && areas.back().choiceIndex == index && areas.back().row == row &&
            areas.back().to == from)
          areas.back().to = column;
        else
          areas.push_back({index, row, from, column});
      }
      if (highlight) codes = {"0", escapeCode(firstStyle + static_cast<uint32_t>(*highlight))};
      const std::string code = "\033[" + join(codes, ";") + 'm';
      if (terminalFeatures.canMoveCursor && std::exchange(lastCode, code) != code) painted += code;
      painted += piece;
    });
    result.lines.push_back(terminalFeatures.canMoveCursor ? painted + "\033[0m" : painted);
  }
  std::ranges::copy(drawings, std::back_inserter(result.clickAreas));
  return result;
}

}  // namespace club::terminal
