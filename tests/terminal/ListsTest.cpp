// Every row of every list must appear on a sheet of its page, in windows of any size.
#include <gtest/gtest.h>

#include <algorithm>
#include <set>

#include "bots/AllScreens.h"
#include "bots/Explorer.h"
#include "host/Stage.h"
#include "libs/Text.h"
#include "terminal/ChoiceNumbers.h"
#include "terminal/Layout.h"
#include "terminal/Lists.h"
#include "terminal/PageReader.h"
#include "terminal/Styles.h"

namespace club::terminal {

using namespace bots;

namespace {

constexpr Window windows[] = {{22, 79}, {14, 49}};

struct ListsOfScreens : testing::Test {
  Explorer explorer{40, PROJECT_DIR};

  void turnSheets(const std::string& screen, Window window) {
    Page page = pageOf(stage().root());
    ChoiceNumbers().assign(page);
    std::set<size_t> seen;
    const size_t count = layOut(page, window).count;
    for (size_t sheet = 1; sheet <= count; ++sheet) {
      const auto [lines, bars, sheets] = layOut(page, window, sheet);
      const std::string where =
          format("%s in %zu lines, sheet %zu of %zu", screen.c_str(), window.rows, sheet, count);
      for (const Lines& part : {lines, bars})
        for (const ClickArea& area : paint(part).clickAreas) seen.insert(area.choiceIndex);
      if (lines.size() + bars.size() > window.rows) explorer.note("too long", where);
      if (sheet < count && lines.size() + bars.size() < window.rows / 3) explorer.note("empty", where);
    }
    page.exits.clear();  // a page shows only the first of its exits
    for (const Choice& choice : choicesOf(page))
      if (!seen.contains(choice.index))
        explorer.note("unseen", format("%s in %zu lines: ", screen.c_str(), window.rows) + textOf(choice));
  }
};

TEST_F(ListsOfScreens, EveryRowOfAListCanBeReadInAnyWindowSize) {
  for (const std::string& screen : screenPathsOutsideMatches())
    explorer.visit(screen, [&] {
      expandLists(stage().root());
      explorer.pilot.wait(0.1);
      for (const Window window : windows) turnSheets(screen, window);
    });
  for (const char* fault : {"unseen", "too long", "empty", "broken"})
    for (const std::string& where : explorer.notes(fault)) ADD_FAILURE() << fault << ": " << where;
}

}  // namespace
}  // namespace club::terminal
