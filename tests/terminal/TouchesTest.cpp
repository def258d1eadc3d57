// Whatever a page offers does something, and whatever shows here and not there is told. Each screen opens, and each
// of its touches is tried in a copy of the process, so that the next one finds all as it was.
#include <gtest/gtest.h>

#include <algorithm>

#include "game/Screens.h"
#include "host/Stage.h"
#include "libs/Text.h"
#include "match/coregame/MatchScene.h"
#include "terminal/Reading.h"
#include "terminal/Touch.h"
#include "terminal/Words.h"
#include "terminal/players/AllScreens.h"
#include "terminal/players/DoubleTaps.h"
#include "terminal/players/Explorer.h"

namespace club::terminal {
namespace {

constexpr double answered = 1.75, glance = 0.25;  // s

// These may do nothing: by what they are called, or where they lie
constexpr struct {
  std::string_view object, why;
} exceptions[] = {
    {"btnReset", "nothing is chosen yet"},
    {"btnSearch", "no name is written yet"},
    {"AdvanceGroupJp", "it's a card's page, and opens here without one"},
    {"AscendPage", "the same"},
    {"MedalPage", "the same"},
    {"PasterAvailable", "the same"},
    {"RebornJp", "the same"},
};

bool mayDoNothing(const Choice& choice) {
  const auto names = split(placeOf(*choice.view), "/");
  return std::ranges::any_of(exceptions,
                             [&](const auto& each) { return std::ranges::count(names, each.object); });
}

// But for clocks, which go on by themselves
std::string told() {
  const Page page = pageOf(stage().root());
  std::string all;
  for (const std::string& word : split(page.notice + ' ' + printed(page), " "))
    if (word.find(':') == std::string::npos) all += word + ' ';
  return all;
}

struct Touches : testing::Test {
  Explorer explorer{40, PROJECT_DIR};

  void touch(const Choice& choice) {
    const std::string before = told();
    const size_t asked = explorer.client.server.received.size();
    const auto isAnswered = [&] {
      return explorer.client.server.received.size() != asked || told() != before;
    };
    use(choice, "");
    for (double waited = 0; !isAnswered(); waited += glance) {
      if (waited > answered)
        return explorer.note("idle", placeOf(*choice.view) + " \"" + textOf(choice) + '"');
      explorer.pilot.wait(glance);
    }
    explorer.pilot.wait(answered);
    if (!match::MatchScene::current()) look();
  }

  void look() {
    for (const auto& layer : stage().root().children()) look(*layer);
  }
  void look(const Node& node) {
    const bool isMark = typeid(node) == typeid(Node) && node.children().empty();
    if (isMark && !hasSign(node) && !isLeftOut(node))
      explorer.note(node.shown() ? "shown" : "hidden", placeOf(node));
    if (node.shown())
      for (const auto& child : node.children()) look(*child);
  }
};

TEST_F(Touches, DoSomethingAndPagesTellWhatShows) {
  for (const std::string& screen : allScreens())
    explorer.visit(screen, [&] {
      look();
      for (const Choice& choice : Explorer::choices())
        if (!mayDoNothing(choice)) explorer.inACopy([&] { touch(choice); });
    });
  for (const std::string& place : explorer.noted("idle"))
    ADD_FAILURE() << place << " does nothing. `onClickWhile` says when it does (tessel/VmButton.h).";
  const std::set<std::string> shown = explorer.noted("shown");
  for (const std::string& place : explorer.noted("hidden"))
    EXPECT_FALSE(shown.contains(place))
        << place << " shows here and not there. `SIGNS` in the screen's file says what "
        << "that tells; \"\" if it only adorns.";
  for (const std::string& screen : explorer.noted("broken")) ADD_FAILURE() << "ended there: " << screen;
}

// `double-taps` tries all screens.
TEST(TouchesTwice, NeitherCostNorDecide) {
  DoubleTaps taps(40, PROJECT_DIR);
  for (const std::string_view screen : {BuyEnergy.path, Grounds.path}) taps.tryAll(std::string(screen));
  for (const std::string& fault : taps.found()) ADD_FAILURE() << fault;
  for (const std::string& fault : taps.broken()) ADD_FAILURE() << "ended there: " << fault;
}

// Where the explorer doesn't get by himself
struct FurtherOn : Reading {
  FurtherOn() { open(Home); }

  void expectAnswerTo(const char* button) {
    if (offered(button) == 0) return;
    const std::string before = page();
    tap(button);
    EXPECT_NE(page(), before) << button;
  }
};

TEST_F(FurtherOn, APurchaseOffersWhatDoesSomething) {
  open(Shop, "item");
  tap("storeItemList/2/priceBtn");
  expectAnswerTo("lawBtn");
}

TEST_F(FurtherOn, AStickerOffersItsSkillIfThatTellsMore) {
  open(CardStickers, "Curupeva6", true);
  expectAnswerTo("btnSkill");
}

}  // namespace
}  // namespace club::terminal
