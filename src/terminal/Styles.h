// Marks the style and the choice of each text on a page. The marks are characters without width, so the
// layout can ignore them. `paint` turns the marks into codes for the terminal, and finds the areas to click.
// A number that the player can type has brackets, [7], if the terminal has no colours or another number
// follows.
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
std::string clickable(size_t index, const std::string& text);  // `index` is the choice's index on the page
std::string clickableDrawing(size_t index, const std::string& text);  // for a choice that also has a text
std::string keyLabel(const std::string& number,
                     const std::string& text = "");  // such as "7" or "[7]"
std::string withoutStyles(const std::string& text);

inline constexpr size_t frame = 4;  // columns that the left and right edges of a frame need together
Lines framed(const Lines& lines, const std::string& title, size_t width);

struct TerminalFeatures {
  bool canMoveCursor = false, hasColors = false;
};
inline TerminalFeatures terminalFeatures;

struct ClickArea {
  size_t place = 0, row = 0, from = 0, to = 0;  // `from` and `to` are columns
};
struct PaintedLines {
  Lines lines;  // contain codes for the terminal
  std::vector<ClickArea> clickAreas;
};
// `selected` is the choice that Enter activates, and `held` is the choice that the player is moving.
PaintedLines paint(const Lines& lines, std::optional<size_t> selected = {}, std::optional<size_t> held = {});

}  // namespace club::terminal
