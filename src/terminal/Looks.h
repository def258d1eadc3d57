// How the things on a page look, and where they lie. Signs that take no room stand around them in its lines, so that
// whoever lays it out needn't know of either. Where there are no colours, brackets tell what can be typed: [7].
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "host/Node.h"
#include "terminal/Lines.h"

namespace club::terminal {

enum class Look {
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
  Ball,
  Bar,
  Meant,
  Held,
  Way,
  Gold,
  Purple
};

std::string with(Look look, const std::string& text);
std::string onPaper(const Color& paper, const std::string& text);  // a shirt
std::string touchedAs(size_t place, const std::string& text);  // the choice that has this place on the page
std::string keyed(const std::string& number);                  // as it's typed
std::string withoutLooks(const std::string& text);

inline constexpr size_t frame = 4;  // columns
Lines framed(const Lines& lines, const std::string& title, size_t width);

// What the terminal can do. It's the same for the whole program.
struct Ink {
  bool movesCursor = false, hasColors = false;
};
inline Ink ink;

struct Spot {
  size_t place = 0, row = 0, from = 0, to = 0;  // columns
};
struct Painting {
  Lines lines;  // as the terminal understands them
  std::vector<Spot> spots;
};
// What Enter takes is marked, and what he has picked up
Painting paint(const Lines& lines, std::optional<size_t> meant = {}, std::optional<size_t> held = {});

}  // namespace club::terminal
