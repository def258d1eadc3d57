// Adds styles and clickable areas to texts. Call `paint` before you print them.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "host/Node.h"
#include "terminal/Lines.h"

namespace club::terminal {

enum class Style {
  Key,
  Bold,
  Main,
  Chosen,
  Heading,
  Caption,
  Title,
  Message,
  Attention,
  Done,
  Covered,  // the page below a dialog
  Frame,
  Grass,
  Bar,
  Selected,
  PickedUp,
  GradeSS,  // also SSS
  GradeS,
  GradeA,
  GradeB,
  GradeC,
  GradeD,
  Chart  // stays last, because a test checks all styles up to this one
};

std::string styled(Style style, const std::string& text);
std::string onBackground(const Color& background, const std::string& text);
std::string inColor(const Color& color, const std::string& text);
std::string clickable(size_t choiceIndex, const std::string& text);
std::string clickableDrawing(size_t choiceIndex, const std::string& text);
std::string keyLabel(const std::string& number,
                     const std::string& text = "");  // "7", or "[7]" if "7" wouldn't stand out from the text
std::string withoutStyles(const std::string& text);

inline constexpr size_t frameWidth = 4;
Lines framed(const Lines& lines, const std::string& title, size_t width);

struct TerminalFeatures {
  bool canMoveCursor = false, hasColors = false;
  bool needsTranscript = false;  // a terminal that can't move its cursor shows pages below each other
};
inline TerminalFeatures terminalFeatures;

struct ClickArea {
  size_t choiceIndex = 0, row = 0, from = 0, to = 0;
};
struct PaintedLines {
  Lines lines;
  std::vector<ClickArea> clickAreas;
};
PaintedLines paint(const Lines& lines, std::optional<size_t> selectedChoiceIndex = {},
                   std::optional<size_t> pickedUpChoiceIndex = {});

}  // namespace club::terminal
