#include "terminal/Styles.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "libs/Text.h"
#include "terminal/DisplayWidth.h"

namespace club::terminal {
namespace {

// Private-use Unicode characters mark the styles and clickable areas.
constexpr uint32_t end = 0xE000, looks = 0xE001, papers = 0xE100, inks = 0xE200, places = 0xE300,
                   drawnPlaces = 0xF000, behind = 0xF900;

struct StyleCodes {
  const char *colored, *plain;
};
constexpr StyleCodes styleCodes[] = {
    {"36", ""},               // Key
    {"1", "1"},               // Words
    {"1;97;44", "1;4"},       // Main
    {"1;32", "1;4"},          // Chosen
    {"1;32", "1"},            // Heading
    {"90", ""},               // Caption
    {"1;97;48;5;22", "7"},    // Title
    {"33", "1"},              // News
    {"1;31", "1"},            // Waits
    {"32", ""},               // Done
    {"90", "2"},              // Faint
    {"32", ""},               // Frame
    {"38;5;34;48;5;22", ""},  // Grass
    {"48;5;236", ""},         // Bar
    {"1;30;46", "7"},         // Selected
    {"1;30;43", "1;4"},       // Held
    {"1;33", "1"},            // Gold
    {"35", ""},               // Purple
};

uint32_t numberOf(const Color& color) {
  const auto step = [](double part) {
    return static_cast<uint32_t>(std::lround(std::clamp(part, 0.0, 1.0) * 5));
  };
  return 16 + 36 * step(color.r) + 6 * step(color.g) + step(color.b);
}

bool isLight(uint32_t color) {
  const uint32_t cube = color - 16;
  return 3 * (cube / 36) + 6 * (cube / 6 % 6) + cube % 6 > 25;
}

std::string codeOf(uint32_t sign) {
  // `format` would be too slow here.
  if (sign >= inks && sign < places)
    return terminalFeatures.hasColors ? "38;5;" + std::to_string(sign - inks) : "";
  if (sign >= papers && sign < inks)
    return terminalFeatures.hasColors
               ? (isLight(sign - papers) ? "1;30;48;5;" : "1;97;48;5;") + std::to_string(sign - papers)
               : "1";
  const StyleCodes& codes = styleCodes[sign - looks];
  return terminalFeatures.hasColors ? codes.colored : codes.plain;
}

void eachPiece(std::string_view line, const auto& tell) {
  uint32_t sign = 0;
  size_t from = 0;
  for (size_t at = 0; at < line.size();) {
    const std::string_view character = characterAt(line, at);
    const uint32_t code = (line[at] & 0x80) ? codePoint(character) : 0;
    if (code >= end && code < behind) {
      tell(sign, line.substr(from, at - from));
      sign = code, from = at + character.size();
    }
    at += character.size();
  }
  tell(sign, line.substr(from));
}

std::string between(uint32_t sign, const std::string& text) {
  return text.empty() ? "" : toUtf8(sign) + text + toUtf8(end);
}

std::string ruled(const std::string& left, const std::string& title, const std::string& right, size_t width) {
  std::string line = left + title;
  while (displayWidth(line) + 1 < width) line += "─";
  return styled(Style::Frame, line + right);
}

}  // namespace

std::string styled(Style look, const std::string& text) {
  return between(looks + static_cast<uint32_t>(look), text);
}
std::string onBackground(const Color& background, const std::string& text) {
  return between(papers + numberOf(background), text);
}
std::string inColor(const Color& ink, const std::string& text) { return between(inks + numberOf(ink), text); }
std::string clickable(size_t index, const std::string& text) {
  return between(places + static_cast<uint32_t>(std::min<size_t>(index, drawnPlaces - places - 1)), text);
}
std::string clickableDrawing(size_t index, const std::string& text) {
  return between(drawnPlaces + static_cast<uint32_t>(std::min<size_t>(index, behind - drawnPlaces - 1)),
                 text);
}
std::string keyLabel(const std::string& number, const std::string& text) {
  const bool isClear = terminalFeatures.hasColors && !std::isdigit(static_cast<unsigned char>(text[0]));
  return number.empty() ? "" : styled(Style::Key, isClear ? number : '[' + number + ']');
}

std::string withoutStyles(const std::string& text) {
  std::string all;
  eachPiece(text, [&](uint32_t, std::string_view piece) { all += piece; });
  return all;
}

Lines framed(const Lines& lines, const std::string& title, size_t width) {
  const std::string side = styled(Style::Frame, "│");
  Lines box{ruled("╭─", title.empty() ? "" : styled(Style::Heading, ' ' + title + ' '), "╮", width)};
  for (const std::string& line : lines) box.push_back(side + ' ' + padded(line, width - frame) + ' ' + side);
  box.push_back(ruled("╰", "", "╯", width));
  return box;
}

PaintedLines paint(const Lines& lines, std::optional<size_t> selected, std::optional<size_t> held) {
  PaintedLines painting;
  // Added last, so that the arrow keys prefer texts to drawings
  std::vector<ClickArea> drawings;
  std::vector<uint32_t> open;
  for (const std::string& line : lines) {
    std::string painted, last;
    size_t column = 0;
    eachPiece(line, [&](uint32_t sign, std::string_view piece) {
      if (sign == end && !open.empty())
        open.pop_back();
      else if (sign > end)
        open.push_back(sign);
      if (piece.empty()) return;
      const size_t from = std::exchange(column, column + displayWidth(piece));
      std::vector<std::string> codes{"0"};
      std::optional<Style> mark;
      for (const uint32_t each : open) {
        if (each < places) {
          if (const std::string code = codeOf(each); !code.empty()) codes.push_back(code);
          continue;
        }
        const bool isDrawn = each >= drawnPlaces;
        const size_t index = each - (isDrawn ? drawnPlaces : places), row = painting.lines.size();
        if (index == selected || index == held) mark = index == selected ? Style::Selected : Style::Held;
        auto& spots = isDrawn ? drawings : painting.clickAreas;
        if (!spots.empty() && spots.back().place == index && spots.back().row == row &&
            spots.back().to == from)
          spots.back().to = column;
        else
          spots.push_back({index, row, from, column});
      }
      if (mark) codes = {"0", codeOf(looks + static_cast<uint32_t>(*mark))};
      const std::string code = "\033[" + join(codes, ";") + 'm';
      if (terminalFeatures.canMoveCursor && std::exchange(last, code) != code) painted += code;
      painted += piece;
    });
    painting.lines.push_back(terminalFeatures.canMoveCursor ? painted + "\033[0m" : painted);
  }
  std::ranges::copy(drawings, std::back_inserter(painting.clickAreas));
  return painting;
}

}  // namespace club::terminal
