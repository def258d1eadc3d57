#include <map>

#include "game/Screens.h"
#include "game/card/CardModel.h"
#include "game/team/PlayerTeamsModel.h"
#include "libs/Text.h"
#include "terminal/ChoiceNumbers.h"
#include "terminal/Drawings.h"
#include "terminal/Pictures.h"
#include "terminal/Reading.h"
#include "terminal/Styles.h"

namespace club::terminal {
namespace {

struct Drawings : Reading {
  Drawings() : Reading({.level = 40}) { terminalFeatures = {.canMoveCursor = true, .hasColors = true}; }
  ~Drawings() override { terminalFeatures = {}; }

  static Lines lines(Window window) {
    Page shown = pageOf(stage().root());
    ChoiceNumbers().assign(shown);
    return layOut(std::move(shown), window).lines;
  }
  static std::string text(Window window) { return withoutStyles(join(lines(window), "\n")); }
};

TEST_F(Drawings, AppearBesideTheTextWithoutHidingIt) {
  open(CardDetail, Value::list({PlayerTeamsModel().getCurrentTeam()["init"]["2"]}), 0);
  terminalFeatures.hasColors = false;
  const std::string drawn = text({40, 120});
  EXPECT_THAT(drawn, HasSubstr("⣿⣿⣿"));
  terminalFeatures = {};
  const std::string written = text({40, 120});
  EXPECT_THAT(written, Not(HasSubstr("⣿")));
  for (const std::string& word : split(join(split(written, "\n"), " "), " "))
    EXPECT_THAT(toLowerCase(drawn), HasSubstr(toLowerCase(word)));
}

TEST_F(Drawings, AreLeftOutInSmallWindows) {
  open(CardDetail, Value::list({PlayerTeamsModel().getCurrentTeam()["init"]["2"]}), 0);
  EXPECT_THAT(text({16, 50}), Not(HasSubstr("⣿")));
}

TEST_F(Drawings, KeepTheNamesOfAGoalkeepersAttributesApartFromTheChart) {
  for (const auto& [place, pcid] : PlayerTeamsModel().getCurrentTeam()["init"].entries())
    if (CardModel::owned(pcid).isGKPlayer()) open(CardDetail, Value::list({pcid}), 0);
  const std::vector<Drawing> drawings = pageOf(stage().root()).drawings;
  ASSERT_EQ(drawings.size(), 1u);
  const std::string chart = withoutStyles(join(drawings[0].front(), "\n"));
  EXPECT_THAT(chart, testing::AllOf(HasSubstr("\nLaunching "), HasSubstr(" Composure\n")));
}

// Each starter can be clicked twice: in his row, and on the pitch.
long starterCountOnPitch(const Lines& page) {
  std::map<size_t, int> areas;
  for (const ClickArea& area : paint(page).clickAreas) ++areas[area.choiceIndex];
  return std::ranges::count(areas, 2, &std::pair<const size_t, int>::second);
}

TEST_F(Drawings, LetThePlayerClickStartersOnThePitch) {
  open(LineUp);
  EXPECT_EQ(starterCountOnPitch(lines({40, 120})), 11);
}

TEST_F(Drawings, ShowThePitchBesideALongRow) {
  open(LineUp);
  for (const char* button : {"formationBtn", "13/radioBox", "btnConfirm"}) tap(button);
  constexpr Window usual{23, 80};
  ASSERT_THAT(text(usual), HasSubstr("usually CFW"));
  EXPECT_EQ(starterCountOnPitch(lines(usual)), 11) << text(usual);
}

TEST_F(Drawings, ShowCupTieWinnersInTheNextRound) {
  const auto part = [](Node& parent, const std::string& name, auto child) {
    child->objectName = name;
    parent.add(child);
    return child;
  };
  const auto tree = part(stage().root(), "tree", std::make_shared<Node>());
  const auto addRound = [&](const std::string& name, const std::vector<std::pair<const char*, bool>>& clubs) {
    const auto round = part(*tree, name, std::make_shared<Node>());
    for (const auto& [club, isThrough] : clubs) {
      const auto line = part(*round, "club", std::make_shared<Node>());
      part(*line, "name", std::make_shared<Text>())->set(club);
      part(*line, "through", std::make_shared<Node>())->show(isThrough);
    }
  };
  addRound("round1", {{"Ash", true}, {"Birch", false}, {"Cedar", false}, {"Dill", true}});
  addRound("round2", {{"Ash", false}, {"Dill", true}});
  std::vector<Drawing> drawings;
  collectDrawings(*tree, drawings);
  ASSERT_EQ(drawings.size(), 1u);
  Lines lines;
  for (const std::string& line : drawings[0].front()) lines.push_back(withoutStyles(line));
  EXPECT_THAT(lines, testing::ElementsAre(testing::ContainsRegex("^Ash +┐ +$"),
                                          testing::ContainsRegex("^Birch +┴ Ash +┐ +$"),
                                          testing::ContainsRegex("^Cedar +┐ +│ +$"),
                                          testing::ContainsRegex("^Dill +┴ Dill +┴ Dill +$")));
}

TEST_F(Drawings, ShowTheColoursOfCrestsAndKits) {
  constexpr const char *navy = "0.05,0.13,0.27,1", *white = "1,1,1,1";
  Image crest;
  crest.material = {{"_RColor", navy}, {"_GColor", white}};
  PlayerModel footballer;
  footballer.kit = {{"shirt", {{"mask", "Mask_03"}, {"maskRedChannel", navy}, {"maskGreenChannel", white}}}};
  for (const std::string& description : {describePicture(crest), describeShirt(footballer)}) {
    EXPECT_THAT(withoutStyles(description), testing::StartsWith("   navy and white"));
    EXPECT_THAT(paint({description}).lines[0], testing::ContainsRegex("48;5;17m .*48;5;231m .*navy"));
  }
}

TEST_F(Drawings, ShowHowFullAProgressBarIs) {
  Image bar;
  bar.objectName = "progressBar";
  for (const auto& [fill, shown] :
       {std::pair{0.0, "──────────"}, {0.35, "━━━━──────"}, {1.0, "━━━━━━━━━━"}, {7.0, "━━━━━━━━━━"}}) {
    bar.fill = fill;
    EXPECT_EQ(withoutStyles(progressBarText(bar)), shown) << fill;
  }
  bar.objectName = "portrait";
  EXPECT_EQ(progressBarText(bar), "");
}

}  // namespace
}  // namespace club::terminal
