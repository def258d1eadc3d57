// Rules for every touch on every screen. A touch must have an effect. The page must show the cost of a touch, and must
// show no cost for a free touch. Enter must not use anything up before the player has selected the choice. If the
// server refuses a request, the reply must not change the club. Every object that is shown only sometimes must have a
// label. The tests open each screen, and try each touch in a copy of the process.
#include <gtest/gtest.h>

#include <algorithm>
#include <cstdlib>
#include <functional>

#include "bots/AllScreens.h"
#include "bots/DoubleTapTester.h"
#include "bots/Explorer.h"
#include "bots/HiddenCostDetector.h"
#include "features/cardDetail/panels/Panels.h"
#include "game/Screens.h"
#include "game/items/Kinds.h"
#include "game/pay/Currency.h"
#include "host/Stage.h"
#include "libs/Json.h"
#include "libs/Text.h"
#include "match/coregame/MatchScene.h"
#include "rules/TableConstants.h"
#include "support/Account.h"
#include "terminal/Consequences.h"
#include "terminal/Reading.h"
#include "terminal/SometimesShown.h"
#include "terminal/Touch.h"
#include "tessel/ClickGate.h"
#include "tessel/StoreKeys.h"
#include "tessel/dialog/Boxes.h"
#include "trial/Managers.h"

namespace club::terminal {

using namespace bots;

namespace {

constexpr double answered = 1.75, glance = 0.25, longestAnimation = 10;  // s

// Objects that may do nothing, by their names or the names of objects around them
constexpr struct {
  std::string_view object, why;
} exceptions[] = {
    {"btnReset", "nothing is chosen yet"},
    {"btnSearch", "no name is written yet"},
    {"goPayBtn", "the page opens here without its event"},
    {"purchaseBtn", "the dialog opens here without an offer"},
    {"pdPurchaseBtn", "the club has earned no box yet"},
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

// The account as the client knows it
std::string belongings() {
  const Value all = Value::record();
  for (const Currency& currency : currencies()) all.set(currency.key, balanceOf(currency.key));
  for (const ItemKind& kind : itemKinds())
    if (kind.stock) all.set(kind.key, kind.stock->getMap());
  all.set("card", stored::PlayerCardsByPcid.get());
  return toJson(all);
}

// Returns the account's money, tickets and number of footballers.
std::vector<double> fundsOf(const Value& account) {
  using namespace CommonConstants;
  std::vector<double> funds{static_cast<double>(account["cards"].size())};
  for (const Currency& currency : currencies()) funds.push_back(account["info"][currency.key].num());
  for (const int ticket : {TrainItemId, SweepItemId, SkillItemId, OneTicket, TenTicket}) {
    funds.push_back(0);
    for (const Value& stock : account["item"].items())
      if (stock["id"] == ticket) funds.back() += stock["num"].num();
  }
  return funds;
}

bool hasPaid(const Value& before, const Value& after) {
  return !std::ranges::equal(fundsOf(before), fundsOf(after), std::less_equal());
}

// The server carries out each request, notes the costs, and then refuses the request if it would change the club.
struct Touches : testing::Test {
  Explorer explorer{50, PROJECT_DIR};
  bool isRefused = false, isPaid = false, usesUp = false;

  Touches() {
    GameServer& server = explorer.client.server;
    const Value club = explorer.client.clubState, account = club["player"];
    const auto before = std::make_shared<std::string>();
    const auto possessions = std::make_shared<Possessions>();
    server.beforeEachReply([=] { *before = toJson(account), *possessions = possessionsOf(club); });
    server.shouldRefuse = [=, this](const std::string& path) {
      if (toJson(account) == *before) return false;
      isPaid |= hasPaid(parseJson(*before), account);
      usesUp |= !usedUp(*possessions, possessionsOf(club)).empty();
      explorer.note("refused", path);
      return isRefused = true;
    };
  }

  // An item that the player uses up isn't a cost. The server calls it "these".
  bool hasTooLittle() const {
    return std::ranges::any_of(explorer.client.server.received, [](const ServerRequest& request) {
      return request.refusal.starts_with("You don't have enough ") && !request.refusal.ends_with("of these.");
    });
  }

  // Returns false if the server has refused a request.
  bool touch(const Choice& choice, const std::string& way) {
    for (int i = 0; i < longestAnimation / glance && clickGate().isLocked(); ++i) explorer.pilot.wait(glance);
    const bool isAnswer = nearest<GeneralBox>(&*choice.view),
               decides = isAnswer || isIrreversible(*choice.view),
               isTakenUnselected = !isAnswer && isTakenByEnter(*choice.view);
    const std::string oldPage = told(), oldBelongings = belongings();
    explorer.client.server.received.clear();
    const auto hasEffect = [&] { return !explorer.client.server.received.empty() || told() != oldPage; };
    use(choice, "");
    for (double waited = 0; !hasEffect(); waited += glance) {
      if (waited > answered) {
        if (!mayDoNothing(choice)) explorer.note("no effect", way);
        return true;
      }
      explorer.pilot.wait(glance);
    }
    explorer.pilot.wait(answered);
    isPaid |= hasTooLittle();
    if (isPaid && (!choice.hasConsequences || choice.opensQuestion)) explorer.note("hidden cost", way);
    if (usesUp && isTakenUnselected) explorer.note("accidental use", way);
    const bool isConfirmed = choice.mustBeSelected && !choice.opensQuestion && !decides;
    if (!isPaid && isConfirmed && !mayDoNothing(choice) && !match::isMatchScreen(currentScreenPath()))
      explorer.note("wrong price", way);
    if (isRefused && belongings() != oldBelongings) explorer.note("changed despite refusal", way);
    if (!match::MatchScene::current()) noteIcons(explorer);
    return !isRefused && !isPaid;
  }

  void follow(const std::string& screen) {
    noteIcons(explorer);
    explorer.follow(screen,
                    [this](const Choice& choice, const std::string& way) { return touch(choice, way); });
  }

  void expectAllRulesKept() {
    for (const std::string& touched : explorer.notes("no effect"))
      ADD_FAILURE() << touched << " does nothing. Use `onClickIf` to say when it works (tessel/VmButton.h).";
    for (const std::string& touched : explorer.notes("hidden cost"))
      ADD_FAILURE()
          << touched
          << " costs something. Show its `Price` (pay/Price.h), or give it the role `irreversibleRole`.";
    for (const std::string& touched : explorer.notes("accidental use"))
      ADD_FAILURE() << touched
                    << " uses something up, and Enter takes it although the player hasn't selected it."
                    << " Show its `Price`, or give it the role `irreversibleRole`.";
    for (const std::string& touched : explorer.notes("wrong price"))
      ADD_FAILURE() << touched
                    << " shows a price, but pays nothing. Use an `AskedPrice` if it opens a question, and a "
                       "`PriceTag` if it opens a dialog (pay/Price.h).";
    for (const std::string& touched : explorer.notes("changed despite refusal"))
      ADD_FAILURE() << touched << " has changed the club, although the server refused it.";
    expectLabelsOnNotedIcons(explorer);
    for (const std::string& screen : explorer.notes("broken")) ADD_FAILURE() << "ended there: " << screen;
  }
};

TEST_F(Touches, HaveAnEffectShowTheirCostAndChangeNothingIfRefused) {
  for (const std::string& screen : screenPathsToTest()) explorer.visit(screen, [&] { follow(screen); });
  expectAllRulesKept();
  if (std::getenv("SCREEN")) return;  // a few screens may have no costs
  EXPECT_GE(explorer.notes("refused").size(), screenPathsToTest().size() / 12)
      << "too few touches have led to a refused request";
}

// Ids of footballers. `grown` can be trained, and ascends by using up `copy`. `equipped` can be upgraded.
constexpr int grown = 9001, copy = 9002, equipped = 9003;

struct Subject {
  const char* name;
  ScreenCall screen;
  const char* touches = "";  // names of buttons that complete the page
};

struct TouchesOnDetailPages : Touches {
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
};

TEST_F(TouchesOnDetailPages, KeepTheSameRules) {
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
      {"an opponent", ShowManager(managers(1)[0]["pid"], 1)},
      {"event items", Activities("NewYearExchange")}};
  for (const Subject& subject : subjects)
    explorer.visit(Home.path, [&] {
      giveCards();
      show(subject);
      follow(subject.name);
    });
  expectAllRulesKept();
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
