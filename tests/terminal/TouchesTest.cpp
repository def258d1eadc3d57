// Every choice must have an effect, and every object that is shown only sometimes must have a label. The
// tests open each screen, and try each touch in a copy of the process.
#include <gtest/gtest.h>

#include <algorithm>

#include "bots/AllScreens.h"
#include "bots/DoubleTapTester.h"
#include "bots/Explorer.h"
#include "features/cardDetail/panels/Panels.h"
#include "game/Screens.h"
#include "game/account/Account.h"
#include "game/pay/AttemptButton.h"
#include "game/pay/Currency.h"
#include "host/Labels.h"
#include "host/Stage.h"
#include "libs/Text.h"
#include "match/coregame/MatchScene.h"
#include "terminal/Labels.h"
#include "terminal/Reading.h"
#include "terminal/Touch.h"
#include "tessel/dialog/Boxes.h"
#include "trial/Managers.h"

namespace club::terminal {
namespace {

constexpr double answered = 1.75, glance = 0.25;  // s

// Objects that may do nothing, by their names or the names of objects around them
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
  const auto names = split(pathWithoutNumbers(*choice.view), "/");
  return std::ranges::any_of(exceptions,
                             [&](const auto& each) { return std::ranges::count(names, each.object); });
}

// Returns the words on the page, without times.
std::string told() {
  const Page page = pageOf(stage().root());
  std::string all;
  for (const Notice& notice : page.notices) all += notice.text + ' ';
  for (const std::string& word : split(pageText(page), " "))
    if (word.find(':') == std::string::npos) all += word + ' ';
  return all;
}

struct Taps : testing::Test {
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
        return explorer.note("idle", pathWithoutNumbers(*choice.view) + " \"" + textOf(choice) + '"');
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
    if (isMark && !hasDefinedIconLabel(node) && !isOmittedFromPage(node))
      explorer.note(node.isShown() ? "shown" : "hidden", pathWithoutNumbers(node));
    if (node.isShown())
      for (const auto& child : node.children()) look(*child);
  }
};

TEST_F(Taps, EveryTapHasAnEffectAndEveryIconItRevealsHasALabel) {
  for (const std::string& screen : screenPathsToTest())
    explorer.visit(screen, [&] {
      look();
      for (const Choice& choice : Explorer::choices())
        if (!mayDoNothing(choice)) explorer.runInChildProcess([&] { touch(choice); });
    });
  for (const std::string& place : explorer.notes("idle"))
    ADD_FAILURE() << place << " does nothing. Use `onClickIf` to say when it works (tessel/VmButton.h).";
  const std::set<std::string> shown = explorer.notes("shown");
  for (const std::string& place : explorer.notes("hidden"))
    EXPECT_FALSE(shown.contains(place))
        << place << " is shown only sometimes. Tell the player its meaning with `ICON_LABELS` in the "
        << "screen's file, or use \"\" for a decoration.";
  for (const std::string& screen : explorer.notes("broken")) ADD_FAILURE() << "ended there: " << screen;
}

// The server has emptied the account, so it refuses everything that costs something. The client doesn't know that.
struct Costs : testing::Test {
  Explorer explorer{50, PROJECT_DIR};
  std::vector<std::string> refusalsForCosts{"You don't have enough "};  // their first words

  bool hasBeenRefused() const {
    return std::ranges::any_of(explorer.client.server.received, [this](const ServerRequest& request) {
      return std::ranges::any_of(refusalsForCosts,
                                 [&](const auto& words) { return request.refusal.starts_with(words); });
    });
  }

  void loseAll() {
    for (const Currency& currency : currencies()) explorer.client.clubInfo.set(currency.key, 0);
    for (const char* goods : {"item", "equips", "equipPieces"})
      for (const Value& stock : explorer.client.clubState["player"][goods].items()) stock.set("num", 0);
  }

  bool touch(const Choice& choice, const std::string& way) {
    const bool decides = nearest<GeneralBox>(&*choice.view) || hasRole(*choice.view, irreversibleRole) ||
                         dynamic_cast<const AttemptButton*>(&*choice.view);
    explorer.client.server.received.clear();
    use(choice, "");
    bool isRefused = false;
    for (double waited = 0; waited < answered && !isRefused; waited += glance) {
      explorer.pilot.wait(glance);
      isRefused = hasBeenRefused();
    }
    const bool acts = std::ranges::any_of(explorer.client.server.received, &ServerRequest::hasChangedState);
    if (isRefused != choice.hasConsequences && (isRefused || (acts && !decides)))
      explorer.note(isRefused ? "untold" : "free", way);
    return !isRefused;
  }

  void expectAllTold() {
    for (const std::string& touched : explorer.notes("untold"))
      ADD_FAILURE()
          << touched
          << " costs something. Show a `Price` (pay/Price.h), or give it the role `irreversibleRole`.";
    for (const std::string& touched : explorer.notes("free"))
      ADD_FAILURE() << touched << " costs nothing, but a `Price` beside it says so.";
    for (const std::string& screen : explorer.notes("broken")) ADD_FAILURE() << "ended there: " << screen;
  }
};

TEST_F(Costs, AreShownOnAllPaidChoicesAndNoFreeOnes) {
  for (const std::string& screen : screenPathsToTest())
    explorer.visit(screen, [&] {
      loseAll();
      explorer.follow(screen,
                      [this](const Choice& choice, const std::string& way) { return touch(choice, way); });
    });
  expectAllTold();
}

// Ids of footballers. `grown` can be trained, and ascends by using up `copy`. `equipped` can be upgraded.
constexpr int grown = 9001, copy = 9002, equipped = 9003;

struct Subject {
  const char* name;
  ScreenCall screen;
  const char* touches = "";  // names of buttons that complete the page
};

struct CostsOnDetailPages : Costs {
  CostsOnDetailPages() {
    for (const char* words : {"This player isn't in your club.", "He can't be advanced yet."})
      refusalsForCosts.push_back(words);
  }

  void giveCards() {
    const TrialClub club(explorer.client.clubState);
    for (const int pcid : {grown, copy, equipped}) {
      const Value card = club.card(
          "Acudim4", pcid == equipped ? CardLevels{.lvl = 10} : CardLevels{.lvl = 40, .upgrade = 4});
      card.set("pcid", pcid);
      for (const Value& slot : card["equips"].items()) slot.set("isEquip", pcid == equipped);
    }
    applyAccount(club.reply());
  }

  void show(const Subject& subject) {
    go(subject.screen);
    explorer.pilot.wait(answered);
    for (const std::string& name : split(subject.touches, " "))
      if (!name.empty()) {
        explorer.pilot.tap(name);
        explorer.pilot.wait(glance);
      }
  }

  // Takes the copy and the equipment from the server's account. The client still shows both.
  void loseCards() {
    const Value cards = explorer.client.clubState["player"]["cards"];
    for (size_t i = cards.size(); i-- > 0;) {
      for (const Value& slot : cards[i]["equips"].items()) slot.set("isEquip", false);
      if (cards[i]["pcid"] == copy) cards.take(i);
    }
  }
};

TEST_F(CostsOnDetailPages, AreShownOnAllPaidChoicesAndNoFreeOnes) {
  using namespace cardDetail;
  const Value all = Value::list({grown});
  const Subject subjects[] = {
      {"the card", CardDetail(all, 0)},
      {"its level", LevelUp(grown)},
      {"its training", TrainPage(grown)},
      {"its training in a panel", TrainPanel(grown)},
      {"its smart training", SmartTraining(grown), "attribute1"},
      {"its rebirth", AscendPage(grown), "btnPlus scroll/0/btnArea btnConfirm"},
      {"its rebirth in a panel", AscendPanel(grown), "btnAdd scroll/0/btnArea btnConfirm"},
      {"an upgrade", CardDetail(Value::list({equipped}), 0)},
      {"an upgrade in a panel", UpgradePanel(equipped)},
      {"a skill", SkillDetail(grown, 0)},
      {"its equipment", Equipment(copy, 0)},
      {"a stage", StoryMap("Q1301")},
      {"an opponent", ShowManager(managers(1)[0]["pid"], 1)}};
  for (const Subject& subject : subjects)
    explorer.visit(Home.path, [&] {
      giveCards();
      show(subject);
      loseAll();
      loseCards();
      explorer.follow(subject.name,
                      [this](const Choice& choice, const std::string& way) { return touch(choice, way); });
    });
  expectAllTold();
}

// `double-taps` tries all screens.
TEST(TapsInQuickSuccession, TheSecondTapNeverSpendsOrDecidesAnything) {
  DoubleTapTester taps(40, PROJECT_DIR);
  for (const std::string_view screen : {BuyEnergy.path, Grounds.path}) taps.testScreen(std::string(screen));
  for (const std::string& fault : taps.problems()) ADD_FAILURE() << fault;
  for (const std::string& fault : taps.crashes()) ADD_FAILURE() << "ended there: " << fault;
}

struct StickersInAnAlbum : Reading {};

// The explorer doesn't reach this page.
TEST_F(StickersInAnAlbum, ShowTheirSkillsButDoNotOfferSkillDetails) {
  open(Home);
  open(CardStickers, "Curupeva6", true);
  EXPECT_THAT(page(), HasSubstr("Silk Touch"));
  EXPECT_EQ(offered("btnSkill"), 0) << page();
}

}  // namespace
}  // namespace club::terminal
