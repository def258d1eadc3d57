// How the things on a page look, and where they lie. Signs that take no room stand around them in its lines, so that
// whoever lays it out needn't know of either. Where there are no colours, brackets tell what can be typed: [7].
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
std::string onBackground(const Color& paper, const std::string& text);  // a shirt
std::string inColor(const Color& ink, const std::string& text);
std::string clickable(size_t index, const std::string& text);  // the choice that has this place on the page
std::string clickableDrawing(size_t index, const std::string& text);  // beside a text for the same choice
std::string keyLabel(const std::string& number);                      // as it's typed
std::string withoutStyles(const std::string& text);

inline constexpr size_t frame = 4;  // columns
Lines framed(const Lines& lines, const std::string& title, size_t width);

// What the terminal can do. It's the same for the whole program.
struct TerminalFeatures {
  bool movesCursor = false, hasColors = false;
};
inline TerminalFeatures terminalFeatures;

struct ClickArea {
  size_t place = 0, row = 0, from = 0, to = 0;  // columns
};
struct Painting {
  Lines lines;  // as the terminal understands them
  std::vector<ClickArea> clickAreas;
};
// What Enter takes is marked, and what he has picked up
Painting paint(const Lines& lines, std::optional<size_t> meant = {}, std::optional<size_t> held = {});

}  // namespace club::terminal
