// Whatever a page offers does something, and whatever shows here and not there is told. Each screen opens, and each
// of its touches is tried in a copy of the process, so that the next one finds all as it was.
#include <gtest/gtest.h>

#include <algorithm>

#include "bots/AllScreens.h"
#include "bots/DoubleTaps.h"
#include "bots/Explorer.h"
#include "game/Screens.h"
#include "game/pay/Currency.h"
#include "host/Labels.h"
#include "host/Stage.h"
#include "libs/Text.h"
#include "match/coregame/MatchScene.h"
#include "terminal/Labels.h"
#include "terminal/Reading.h"
#include "terminal/Touch.h"
#include "tessel/dialog/Boxes.h"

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
  const auto names = split(pathOf(*choice.view), "/");
  return std::ranges::any_of(exceptions,
                             [&](const auto& each) { return std::ranges::count(names, each.object); });
}

// But for clocks, which go on by themselves
std::string told() {
  const Page page = pageOf(stage().root());
  std::string all;
  for (const std::string& word : split(join(page.notices, " ") + ' ' + printed(page), " "))
    if (word.find(':') == std::string::npos) all += word + ' ';
  return all;
}

struct Touches : testing::Test {
  Explorer explorer{50, PROJECT_DIR};

  void touch(const Choice& choice) {
    const std::string before = told();
    const size_t asked = explorer.client.server.received.size();
    const auto isAnswered = [&] {
      return explorer.client.server.received.size() != asked || told() != before;
    };
    use(choice, "");
    for (double waited = 0; !isAnswered(); waited += glance) {
      if (waited > answered)
        return explorer.note("idle", pathOf(*choice.view) + " \"" + textOf(choice) + '"');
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
    if (isMark && !hasIconLabel(node) && !isHidden(node))
      explorer.note(node.isShown() ? "shown" : "hidden", pathOf(node));
    if (node.isShown())
      for (const auto& child : node.children()) look(*child);
  }
};

TEST_F(Touches, DoSomethingAndPagesTellWhatShows) {
  for (const std::string& screen : sampledScreens())
    explorer.visit(screen, [&] {
      look();
      for (const Choice& choice : Explorer::choices())
        if (!mayDoNothing(choice)) explorer.runInCopy([&] { touch(choice); });
    });
  for (const std::string& place : explorer.noted("idle"))
    ADD_FAILURE() << place << " does nothing. `onClickWhile` says when it does (tessel/VmButton.h).";
  const std::set<std::string> shown = explorer.noted("shown");
  for (const std::string& place : explorer.noted("hidden"))
    EXPECT_FALSE(shown.contains(place))
        << place << " shows here and not there. `ICON_LABELS` in the screen's file says what "
        << "that tells; \"\" if it only adorns.";
  for (const std::string& screen : explorer.noted("broken")) ADD_FAILURE() << "ended there: " << screen;
}

// The server has nothing of his any more, so it refuses whatever costs something. His client doesn't know that.
struct Costs : testing::Test {
  Explorer explorer{50, PROJECT_DIR};

  void loseAll() {
    for (const Currency& currency : currencies()) explorer.client.club.set(currency.key, 0);
    for (const char* goods : {"item", "equips", "equipPieces"})
      for (const Value& stock : explorer.client.remembered["player"][goods].items()) stock.set("num", 0);
  }

  bool touch(const Choice& choice, const std::string& way) {
    const bool decides = nearest<GeneralBox>(&*choice.view) || hasRole(*choice.view, finalRole);
    explorer.client.server.received.clear();
    use(choice, "");
    bool isRefused = false;
    for (double waited = 0; waited < answered && !isRefused; waited += glance) {
      explorer.pilot.wait(glance);
      isRefused = told().find("You have too ") != std::string::npos;
    }
    const bool acts = std::ranges::any_of(explorer.client.server.received, &ServerRequest::hasChanges);
    if (isRefused != choice.costs && (isRefused || (acts && !decides)))
      explorer.note(isRefused ? "untold" : "free", way);
    return !isRefused;
  }
};

TEST_F(Costs, AreToldByWhatIsTouched) {
  for (const std::string& screen : sampledScreens())
    explorer.visit(screen, [&] {
      loseAll();
      explorer.follow(screen,
                      [this](const Choice& choice, const std::string& way) { return touch(choice, way); });
    });
  for (const std::string& touched : explorer.noted("untold"))
    ADD_FAILURE() << touched
                  << " costs something. Its price is a `Price` (pay/Price.h), or its role is `forGood`.";
  for (const std::string& touched : explorer.noted("free"))
    ADD_FAILURE() << touched << " costs nothing, but a `Price` beside it says so.";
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
