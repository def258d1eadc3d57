// Measures how well painted texts can be read on the backgrounds that players' terminals have.
//
//   EXPECT_GE(lowestContrast(paint({text})), minContrast);
#pragma once

#include <gtest/gtest.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <string>
#include <utility>

#include "libs/Text.h"
#include "terminal/Styles.h"

namespace club::terminal {

// The Web Content Accessibility Guidelines ask for 3 for bold texts and drawings, and for 4.5 for small texts. No
// colour reaches 4.5 on all backgrounds: the best greys reach 3.7 on both Solarized Dark and Solarized Light.
constexpr double minContrast = 3;

using Rgb = std::array<int, 3>;
struct Theme {
  Rgb ink, paper;
};
constexpr Theme themes[] = {{{229, 229, 229}, {0, 0, 0}},         // black
                            {{0, 0, 0}, {255, 255, 255}},         // white
                            {{131, 148, 150}, {0, 43, 54}},       // Solarized Dark
                            {{101, 123, 131}, {253, 246, 227}}};  // Solarized Light

inline double luminance(const Rgb& color) {
  const auto light = [&](size_t channel) {
    const double value = color[channel] / 255.0;
    return value <= 0.04045 ? value / 12.92 : std::pow((value + 0.055) / 1.055, 2.4);
  };
  return 0.2126 * light(0) + 0.7152 * light(1) + 0.0722 * light(2);
}

inline double contrast(const Theme& colors) {
  const auto [darker, lighter] = std::minmax(luminance(colors.ink), luminance(colors.paper));
  return (lighter + 0.05) / (darker + 0.05);
}

inline Rgb paletteColor(int number) {
  constexpr int levels[] = {0, 95, 135, 175, 215, 255}, firstInCube = 16, firstGrey = 232;
  EXPECT_GE(number, firstInCube) << "terminals can change this colour";
  const int grey = 8 + 10 * (number - firstGrey);
  if (number >= firstGrey) return {grey, grey, grey};
  const int index = std::max(0, number - firstInCube);
  return {levels[index / 36], levels[index / 6 % 6], levels[index % 6]};
}

inline Theme colorsAfter(const std::string& codes, const Theme& theme) {
  Theme colors = theme;
  const std::vector<std::string> all = split(codes, ";");
  for (size_t i = 0; i < all.size(); ++i) {
    if (all[i] == "38" || all[i] == "48") {
      (all[i] == "38" ? colors.ink : colors.paper) = paletteColor(std::stoi(all.at(i + 2)));
      i += 2;
    } else if (all[i] == "7") {
      std::swap(colors.ink, colors.paper);
    } else {
      EXPECT_TRUE(all[i] == "0" || all[i] == "1" || all[i] == "4")
          << "terminals show the code " << all[i] << " in different colours";
    }
  }
  return colors;
}

inline double lowestContrast(const PaintedLines& painted) {
  double lowest = 21;  // black on white
  for (const std::string& piece : split(join(painted.lines, ""), "\033[")) {
    const size_t end = piece.find('m');
    if (end == piece.npos || trim(piece.substr(end + 1)).empty()) continue;
    for (const Theme& theme : themes)
      lowest = std::min(lowest, contrast(colorsAfter(piece.substr(0, end), theme)));
  }
  return lowest;
}

}  // namespace club::terminal
