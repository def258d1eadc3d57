// The lists of all screens: a page has as much of them as it can hold, and `n` comes to every row.
#include <gtest/gtest.h>

#include <algorithm>
#include <map>
#include <set>

#include "bots/AllScreens.h"
#include "bots/Explorer.h"
#include "host/Stage.h"
#include "libs/Text.h"
#include "terminal/Labels.h"
#include "terminal/Lists.h"

namespace club::terminal {
namespace {

constexpr Window windows[] = {{22, 79}, {14, 49}};  // below what is said above a page

constexpr size_t tooLong = 100;  // rows, to go through them all

using Rows = std::map<const ScrollList*, std::set<size_t>>;

void see(const Node& node, Rows& seen) {
  for (const auto& child : node.children()) {
    if (!child->isVisible() || isHidden(*child)) continue;
    if (const auto* list = dynamic_cast<const ScrollList*>(&*child); list && !list->cells().paged)
      for (size_t row = list->getStartVisibleItemIndex();
           list->count() > 0 && row <= list->getEndVisibleItemIndex(); ++row)
        seen[list].insert(row);
    see(*child, seen);
  }
}

struct ListsOfScreens : testing::Test {
  Explorer explorer{50, PROJECT_DIR};

  void lookThrough(const std::string& screen, Window window) {
    const std::string where = format("%s in %zu lines", screen.c_str(), window.rows);
    ChoiceNumbers numbers;
    Lists lists(numbers);
    Rows seen;
    Page page = lists.fill(window);
    for (int ends = 0; ends < 2 && page.hasMoreRows; page = lists.fill(window)) {
      numbers.assign(page);
      see(stage().root(), seen);
      const Sheet last = layOut(page, window, layOut(page, window).count);
      if (lists.hasMoreRows() && last.lines.size() + last.bars.size() < window.rows / 2)
        explorer.note("empty", where);
      if (std::ranges::any_of(seen, [](const auto& list) { return list.first->count() > tooLong; })) return;
      if (!lists.hasMoreRows()) ++ends;  // it may have begun in the middle
      lists.turn();
      explorer.pilot.wait(0.05);
    }
    if (!seen.empty()) see(stage().root(), seen);  // the rest may stand on several sheets
    for (const auto& [list, rows] : seen)
      if (rows.size() < list->count()) explorer.note("unseen", where + ": " + pathOf(*list));
  }
};

TEST_F(ListsOfScreens, FillTheirPagesAndShowEachRow) {
  for (const std::string& screen : allScreens())
    explorer.visit(screen, [&] {
      for (const Window window : windows) lookThrough(screen, window);
    });
  for (const std::string& where : explorer.noted("empty"))
    ADD_FAILURE() << "Half of a sheet is empty: " << where;
  for (const std::string& where : explorer.noted("unseen")) ADD_FAILURE() << "`n` leaves out rows: " << where;
  for (const std::string& screen : explorer.noted("broken")) ADD_FAILURE() << "ended there: " << screen;
}

}  // namespace
}  // namespace club::terminal
