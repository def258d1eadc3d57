#include "game/Screens.h"
#include "game/team/PlayerTeamsModel.h"
#include "terminal/ChoiceNumbers.h"
#include "terminal/Contrast.h"
#include "terminal/Reading.h"
#include "terminal/Styles.h"

namespace club::terminal {
namespace {

struct Styles : Reading {
  Styles() : Reading({.level = 40}) { terminalFeatures = {.canMoveCursor = true, .hasColors = true}; }
  ~Styles() override { terminalFeatures = {}; }
};

TEST_F(Styles, CanBeReadOnAnyBackground) {
  for (const bool hasColors : {true, false}) {
    terminalFeatures.hasColors = hasColors;
    for (int style = 0; style <= static_cast<int>(Style::Chart); ++style) {
      // Without colours, a dialog stands out only because the page below it is dim. Nobody has to read that page.
      if (!hasColors && static_cast<Style>(style) == Style::Covered) continue;
      const std::string text = styled(static_cast<Style>(style), "text");
      for (const std::string& line : {text, styled(Style::Bar, text)})
        EXPECT_GE(lowestContrast(paint({line})), minContrast)
            << "style " << style << ": " << paint({line}).lines[0].substr(1);
    }
  }
}

TEST_F(Styles, CanBeReadOnShirtsOfAnyColour) {
  constexpr int steps = 8;  // enough for all colours of the palette
  for (double red = 0; red <= steps; ++red)
    for (double green = 0; green <= steps; ++green)
      for (double blue = 0; blue <= steps; ++blue)
        EXPECT_GE(lowestContrast(paint({onBackground({red / steps, green / steps, blue / steps}, "10")})),
                  minContrast)
            << red << ' ' << green << ' ' << blue;
}

TEST_F(Styles, CanBeReadOnPagesWithDrawings) {
  const auto expectReadable = [](const char* name) {
    Page shown = pageOf(stage().root());
    ChoiceNumbers().assign(shown);
    for (const std::string& line : layOut(std::move(shown), {40, 120}).lines)
      EXPECT_GE(lowestContrast(paint({line})), minContrast) << name << ": " << withoutStyles(line);
  };
  open(LineUp);
  expectReadable("line-up");
  open(Grounds);
  expectReadable("grounds");
  open(CardDetail, Value::list({PlayerTeamsModel().getCurrentTeam()["init"]["2"]}), 0);
  expectReadable("attributes");
}

}  // namespace
}  // namespace club::terminal
