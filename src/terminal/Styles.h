// Marks the style and the choice of each text on a page. The marks are characters without width, so the layout can ignore
// them. `paint` turns the marks into codes for the terminal, and finds the areas to click. Without colours or
// before another number, a number that the player can type stands in brackets: [7].
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "host/Node.h"
#include "terminal/Lines.h"

namespace club::terminal {

enum class Style {
  Key,
  Words,
  Main,
  Chosen,
  Heading,
  Caption,
  Title,
  News,
  Waits,
  Done,
  Faint,
  Frame,
  Grass,
  Bar,
  Selected,
  Held,
  Gold,
  Purple
};

std::string styled(Style look, const std::string& text);
std::string onBackground(const Color& background, const std::string& text);  // such as a shirt's colour
std::string inColor(const Color& ink, const std::string& text);
std::string clickable(size_t index, const std::string& text);  // with the index of the choice on the page
std::string clickableDrawing(
    size_t index, const std::string& text);  // the text with the same choice comes first for the arrow keys
std::string keyLabel(const std::string& number,
                     const std::string& text = "");  // as the player types the number
std::string withoutStyles(const std::string& text);

inline constexpr size_t frame = 4;  // in columns
Lines framed(const Lines& lines, const std::string& title, size_t width);

// The features of the terminal in which the program runs
struct TerminalFeatures {
  bool movesCursor = false, hasColors = false;
};
inline TerminalFeatures terminalFeatures;

struct ClickArea {
  size_t place = 0, row = 0, from = 0, to = 0;  // `from` and `to` are columns
};
struct PaintedLines {
  Lines lines;  // contain codes for the terminal
  std::vector<ClickArea> clickAreas;
};
// `selected` is the choice that Enter takes, and `held` is the choice that the player is moving.
PaintedLines paint(const Lines& lines, std::optional<size_t> selected = {}, std::optional<size_t> held = {});

}  // namespace club::terminal
