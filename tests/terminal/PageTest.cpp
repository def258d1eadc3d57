#include <gmock/gmock.h>

#include "bots/Pilot.h"
#include "core/Tables.h"
#include "game/AssetFinder.h"
#include "game/card/PowerCounter.h"
#include "game/club/CrestDrawing.h"
#include "game/guide/PointingHand.h"
#include "game/items/ItemBox.h"
#include "game/match/Score.h"
#include "game/pay/Price.h"
#include "game/team/PitchToken.h"
#include "host/Labels.h"
#include "host/Ui.h"
#include "support/Client.h"
#include "terminal/ChoiceNumbers.h"
#include "terminal/Layout.h"
#include "terminal/MessageLine.h"
#include "terminal/PageReader.h"
#include "terminal/Rows.h"
#include "terminal/Styles.h"
#include "tessel/BackButton.h"
#include "tessel/Popups.h"
#include "tessel/VmButton.h"
#include "tessel/control/ButtonGroup.h"
#include "tessel/control/ListView.h"

namespace club::terminal {

using namespace bots;

namespace {

using testing::AllOf;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

struct Working : VmButton {
  Working() {
    onClick([] {});
  }
};

struct Offer : View {
  Ui<Text> price{this, "price"}, name{this, "name"};
  Ui<Working> btnBuy{this, "btnBuy"}, btnGive{this, "btnGive"};
};

struct InfoBar : View {
  Ui<Working> btnBack{this, "btnBack"}, btnMoney{this, "btnMoney"}, btnDiamond{this, "btnDiamond"};
  Ui<Text> txtGold{btnMoney, "txtGold"};
};

struct Shop : View {
  Ui<InfoBar> infoBar{this, "infoBar"};
  Ui<ButtonGroup> tabs{this, "tabs", ButtonGroup::Names{"cards", "milk"}};
  Ui<Text> welcome{this, "welcome"}, hidden{this, "hidden"}, visitors{this, "visitorNum"};
  Ui<Working> btnQuickSale{this, "btnQuickSale"};
  Ui<InputField> teamName{this, "teamName"};
  Ui<Node> offers{this, "offers"};
  Ui<Offer> first{offers, "0"}, second{offers, "1"};

  Shop() {
    objectName = "Shop";
    txt(*infoBar->txtGold, "500");
    txt(*welcome, "<b>The</b> best of today");
    txt(*visitors, "7");
    txt(*hidden, "not yet");
    hidden->hide();
    teamName->set("Ann");
    txt(*first->name, "Milk");
    txt(*first->price, "50");
    txt(*second->name, "Old bread");
    txt(*second->price, "5");
    second->btnGive->hide();
    tabs->selectMenuItem("milk");
  }
  static void txt(Text& text, const char* words) { text.set(words); }
};

struct ShopPage : testing::Test {
  Client c;
  std::shared_ptr<Shop> shop = c.open<Shop>();
  ShopPage() { c.frames(); }

  std::string lines(Window window, size_t sheet = 1) const {
    Page page = pageOf(stage().root());
    ChoiceNumbers().assign(page);
    const auto [shown, bars, count] = layOut(page, window, sheet);
    std::string all;
    for (const Lines& part : {shown, {"~"}, bars})
      for (const std::string& line : part) all += rtrim(withoutStyles(line)) + '\n';
    return all;
  }
};

TEST_F(ShopPage, ShowsItsTitleTabsOffersAndBackButtonInThisOrder) {
  EXPECT_EQ(lines({23, 79}),
            R"( ONE MOMENT                                                           money 500
[1] cards  [2]●milk
The best of today  Visitor 7  [3] quick sale  [4] team name: "Ann"

Offers
[5] Milk       price 50  [5a] buy  [5b] give
[6] Old bread  price 5  buy
~
[7] diamonds  b back
)");
}

TEST_F(ShopPage, RepeatsAHeadingWhenItsRowsContinueOnTheNextSheet) {
  EXPECT_THAT(lines({7, 60}), HasSubstr("\n[1] cards  [2]●milk\nThe best of today"));
  EXPECT_THAT(lines({7, 60}), HasSubstr("\nOffers\n[5] Milk       price 50  [5a] buy  [5b] give\n~"));
  EXPECT_THAT(lines({7, 60}, 2), HasSubstr("\nOffers (more)\n[6] Old bread  price 5  buy\n~"));
  EXPECT_THAT(lines({6, 60}, 2), HasSubstr("\nOffers\n[5] Milk")) << "a heading stays with its first row";
}

TEST_F(ShopPage, WrapsLongRowsOntoAnIndentedLine) {
  EXPECT_THAT(lines({23, 30}), HasSubstr("[5] Milk  price 50  [5a] buy\n    [5b] give\n[6] Old bread"));
}

TEST_F(ShopPage, OffersNoChoicesForDisabledOrCoveredButtons) {
  shop->btnQuickSale->acceptTouches(false);
  EXPECT_EQ(choicesOf(pageOf(stage().root())).size(), 9);
  c.open<View>()->canvas = std::make_unique<Canvas>(Canvas{.order = 5, .blocksTouchesBelow = true});
  EXPECT_TRUE(isEmpty(pageOf(stage().root())));
}

TEST(Page, IsEmptyUntilTheFirstFrame) {
  Client c;
  const auto shop = c.open<Shop>();
  EXPECT_TRUE(isEmpty(pageOf(stage().root())));
  c.frames();
  EXPECT_FALSE(isEmpty(pageOf(stage().root())));
}

TEST_F(ShopPage, ACloseButtonIsLabelledBackButACancelButtonIsNot) {
  Ui<Working> clear{&*shop, "btnCancel"};
  EXPECT_THAT(lines({23, 79}), HasSubstr("~\n[7] cancel  [8] diamonds  b back\n"));
  Ui<BackButton> leave{&*shop, "btnClose"};
  EXPECT_THAT(lines({23, 79}), HasSubstr("~\n[7] cancel  [8] diamonds  b back\n"))
      << "must show only one way to leave";
}

TEST_F(ShopPage, ShowsDisabledButtonsAsText) {
  Ui<VmButton> sign{&*shop, "btnSign"}, owner{&*shop, "btnOwner"};
  Ui<Text> label{sign, "label"}, name{owner, "name"};
  label->set("Signed In");
  name->set("Ann");
  sign->onClick([] {});
  const auto touches = [] { return choicesOf(pageOf(stage().root())).size(); };
  const size_t all = touches();
  sign->acceptTouches(false);
  EXPECT_EQ(touches(), all - 1);
  EXPECT_THAT(lines({23, 79}), HasSubstr("  Signed In  Ann  [3] quick sale"));
}

TEST_F(ShopPage, ChoicesKeepTheirNumbersWhenOthersDisappear) {
  ChoiceNumbers numbers;
  const auto labels = [&] {
    Page page = pageOf(stage().root());
    numbers.assign(page);
    std::vector<std::string> all;
    for (const Choice& choice : choicesOf(page)) all.push_back(choice.number + ' ' + choice.view->objectName);
    return all;
  };
  shop->infoBar->hide();
  shop->tabs->hide();
  shop->offers->hide();
  EXPECT_THAT(labels(), ElementsAre("1 btnQuickSale", "2 teamName"));
  shop->btnQuickSale->hide();
  shop->infoBar->show();
  EXPECT_THAT(labels(), ElementsAre("2 teamName", " btnMoney", "3 btnDiamond", " btnBack"));
  shop->btnQuickSale->show();
  shop->infoBar->hide();
  EXPECT_THAT(labels(), ElementsAre("1 btnQuickSale", "2 teamName"));
}

// Players get used to the numbers of answers.
TEST_F(ShopPage, NumbersTheChoicesOfEachDialogFromOne) {
  ChoiceNumbers numbers;
  const auto answers = [&] {
    c.frames();
    Page page = pageOf(stage().root());
    numbers.assign(page);
    std::string all;
    for (const Choice& choice : choicesOf(page)) all += choice.number + ' ' + choice.view->objectName + "  ";
    return all;
  };
  const Box note = showAlertPop("tips", "It is late.");
  EXPECT_EQ(answers(), "1 button2  ");
  EXPECT_THAT(pageText(pageOf(stage().root())), testing::StartsWith(" TIPS\nIt is late."));
  showConfirmPop("tips", "Buy it?", {});
  EXPECT_EQ(answers(), "1 button2   button1  ");
}

// ---- The meaning of positions, pictures and marks ----

template <class V>
std::string pageWith(Client& c) {
  c.open<V>();
  c.frames();
  return pageText(pageOf(stage().root()));
}

struct Club : View {
  Ui<Text> name{this, "name"};
};
struct Result : View {
  Ui<Node> results{this, "results"}, first{results, "0"};
  Ui<Club> home{first, "home"}, away{first, "away"};
  Ui<Score> score{first, "score"};
  Result() {
    home->name->set("Harbour");
    score->set("1:2");
    away->name->set("Lions");
  }
};

Entry text(const char* words) { return {"", {{.text = words}}, {}}; }

TEST(PageSheets, FitIntoEvenTheSmallestWindow) {
  Page page;
  page.title = "skills";
  const Entry skill{"", {{.text = std::string(20, 'x')}}, {}};
  page.body = {{"skill effects on your team", {}, std::vector<Entry>(30, skill)}};
  for (const Window window : {Window{9, 39}, Window{4, 19}, Window{3, 19}})
    for (size_t sheet = 1, count = 1; sheet <= count; ++sheet) {
      const Sheet shown = layOut(page, window, sheet);
      count = shown.count;
      EXPECT_TRUE(canFit(shown.lines, window.columns) && shown.lines.size() <= window.rows)
          << join(shown.lines, "\n");
    }
}

TEST(PageSheets, KeepAFootballersNameBesideHisQuality) {
  Page page;
  page.body = {
      {"",
       {text("No luck this time."), {"", {{.text = "S", .kind = Cell::Kind::Quality}}, {}}, text("Mateo")},
       {}}};
  EXPECT_THAT(withoutStyles(join(layOut(page, {22, 24}).lines, "\n")), HasSubstr("\nS  Mateo"));
}

TEST(PageSheets, LargeBalancesStillFitOnOneLine) {
  const auto balance = [](const std::string& name, const std::string& amount) {
    return Entry{"", {}, {{nullptr, {name, amount}, ""}}};
  };
  for (const char* money : {"10,020K", "12,802.7K"}) {
    Page page;
    page.title = "home";
    page.bars = {{"",
                  {text("Harbour Town"), text("squad Lv.40"), balance("energy", "100/120"),
                   balance("money", money), balance("diamonds", "1200")},
                  {}}};
    EXPECT_EQ(layOut(page, {22, 79}).lines.size(), 1) << money;
  }
}

TEST(PageSheets, ThePartThatTheTutorialPointsAtComesFirst) {
  Page page;
  page.title = "story";
  for (int part = 0; part < 9; ++part) page.body.push_back({"part", {text("x")}, {}});
  page.body.push_back(
      {"stage",
       {text("costs 10 energy"),
        {"", {}, {{.view = nullptr, .label = {.text = "start"}, .key = "", .isTutorialTarget = true}}}},
       {}});
  page.body.push_back({"a win brings", {text("money")}, {}, 1});
  EXPECT_THAT(withoutStyles(join(layOut(page, {7, 50}).lines, "\n")),
              HasSubstr("Stage  Costs 10 energy   start\nA win brings  money\nPart"));
}

TEST(Rows, ShowTheirCommonLabelOnceAsAHeading) {
  const Entry one{"", {{.text = std::string(20, 'x')}, {"points", "12"}, {.text = "Wide 3-4-3"}}, {}};
  const auto lines = [&](size_t count) {
    Lines all;
    for (const Lines& together : layOutRows(std::vector<Entry>(count, one), 41)) append(all, together);
    return withoutStyles(join(all, "\n"));
  };
  EXPECT_THAT(lines(1), AllOf(HasSubstr("points 12"), HasSubstr("Wide 3-4-3")));
  EXPECT_THAT(lines(3), AllOf(HasSubstr("points"), HasSubstr("    12  Wide 3-4-3")));
}

TEST(Rows, AlignEvenIfTheirNumbersDifferInLength) {
  const auto row = [](const char* number) {
    return Entry{
        .key = "",
        .cells = {{.text = "dribble", .states = {State::NextStep}}, {.text = "up right"}, {.text = "90%"}},
        .choices = {{.view = make<View>(), .label = {}, .key = "", .number = number}},
        .number = number};
  };
  for (const size_t width : {39, 60}) {
    Lines all;
    for (const Lines& together : layOutRows({row("9"), row("Enter")}, width)) append(all, together);
    EXPECT_TRUE(canFit(all, width)) << join(all, "\n");
    const auto isAligned = [](const std::string& line) { return withoutStyles(line).find("▸dribble") == 7; };
    EXPECT_EQ(std::ranges::count_if(all, isAligned), 2) << join(all, "\n");
  }
}

TEST(Rows, ContinueOnANewLineAfterASentenceIfTheyAreTooLong) {
  const Entry task{
      "", {{.text = "Debut"}, {.text = "Win once."}, {"done", "0/1"}, {.text = "money x300K"}}, {}};
  const std::vector<Lines> rows = layOutRows({task}, 30);
  ASSERT_EQ(rows.size(), 1u);
  EXPECT_THAT(rows[0],
              testing::ElementsAre(HasSubstr("Debut  Win once."), HasSubstr("done 0/1  money x300K")));
}

TEST(Rows, StandSideBySideIfASpaceFitsBetweenThem) {
  const std::vector<Entry> rows(2, text("abc"));
  EXPECT_EQ(layOutRows(rows, 9).size(), 1);
  EXPECT_EQ(layOutRows(rows, 8).size(), 2);
}

TEST(Page, ShowsTheScoreBetweenTheTwoClubs) {
  Client c;
  EXPECT_THAT(pageWith<Result>(c), HasSubstr("Harbour  1:2  Lions"));
}

struct Sound : View {
  Ui<Slider> volume{this, "volume", Range{0, 10, 1}};
  Ui<Node> volumeRedPoint{volume, "volumeRedPoint"};
  Sound() { volume->set(7); }
};

TEST(Page, ShowsASlidersValueEvenIfItHasARedDot) {
  Client c;
  EXPECT_THAT(pageWith<Sound>(c), AllOf(HasSubstr("volume"), HasSubstr("7")));
}

struct Letter : View {
  Ui<Text> letter{this, "letter"};
};
struct Alphabet : View {
  Ui<ListView<Letter, std::string>> letters{this, "lettersOfAlphabet",
                                            ListLayout{.view = {100, 60}, .cell = {100, 20}}};
  Alphabet() {
    letters->fill = [](Letter& row, const std::string& of) { row.letter->set(of); };
    letters->refresh({"A", "B", "C", "D", "E", "F"});
  }
};

TEST(Page, ShowsRowsInOrderAfterScrolling) {
  Client c;
  const auto alphabet = c.open<Alphabet>();
  for (const size_t first : {2, 3, 1}) {
    alphabet->letters->scrollToCellImmediate(first);
    c.frames();
    Page page = pageOf(stage().root());
    std::string seen;
    for (const Entry* row : entriesOf(page)) seen += wordsOf(row->cells);
    EXPECT_EQ(seen, std::string("ABCDEF").substr(first, 3));
  }
}

LABELS({"lettersOfAlphabet", "letters that have come"});

TEST(Page, ShowsAListsHeadingEvenIfTheListIsEmpty) {
  Client c;
  const auto alphabet = c.open<Alphabet>();
  alphabet->letters->refresh({"A"});
  c.frames();
  EXPECT_THAT(pageText(pageOf(stage().root())), HasSubstr("Letters that have come\n A\n"));
  alphabet->letters->refresh({});
  c.frames();
  EXPECT_THAT(pageText(pageOf(stage().root())), HasSubstr("Letters that have come  none\n"));
}

struct Deal : View {
  Ui<Image> frame{this, "frame"};
  Ui<Amount> price{this, "price", "blackM"};
  Ui<ItemBox> prize{this, "prize"};
  Ui<Working> btnMail{this, "btnMail"}, btnShop{this, "btnShop"}, btnOpen{this, "btnOpen"};
  Ui<Text> inscription{btnOpen, "inscription"};
  Ui<Node> shopRedPoint{btnShop, "shopRedPoint"}, mailGuideArrow{btnMail, "mailGuideArrow"};
  Deal() {
    frame->sprite = getCardBox("5_Plus");
    price->setCount(50);
    prize->initView(GameItem::ofCurrency("d", 30));
    inscription->set("Read it");
  }
};

TEST(Page, ShowsRedDotsArrowsAndPicturesAsText) {
  Client c;
  const std::string page = pageWith<Deal>(c);
  for (const char* words : {"S+", "Price 50 black gold medals", "Diamonds", "▸mail", "!shop"})
    EXPECT_THAT(page, HasSubstr(words));
  EXPECT_THAT(page, Not(HasSubstr("prize"))) << "diamonds need no label";
  EXPECT_THAT(page, Not(HasSubstr("open"))) << "a button with a text needs no label";
}

struct CrestChoice : View {
  Ui<Node> crests{this, "crests"};
  Ui<CrestDrawing> logo{crests, "logo"};
  CrestChoice() { logo->initView({{"boardId", "Board1"}, {"iconId", "FigureWolf"}, {"colorId", "1"}}); }
};

TEST(Page, ShowsTheColoursAndSymbolOfACrest) {
  Client c;
  EXPECT_THAT(pageWith<CrestChoice>(c), AllOf(HasSubstr("Red and white"), HasSubstr("wolf")));
}

struct Partners : View {
  Ui<Node> pitch{this, "pitch"};
  Ui<team::PitchToken> first{pitch, "0"}, second{pitch, "1"};
  Partners() {
    const CardModel card = CardModel::fromCatalogue((*tables()["Card"].entries().begin()).key);
    first->initView(
        {.card = card, .partnerStatus = team::PartnerStatus{.number = 1, .inWords = "needs Ann S"}});
    second->initView({.card = card,
                      .partnerStatus = team::PartnerStatus{.wantedBy = {1, 3}, .inWords = "partner of Bea"}});
  }
};

TEST(Page, ShowsWhichFootballersLackTheirPartner) {
  Client c;
  const std::string page = pageWith<Partners>(c);
  for (const char* words : {"weaker  needs Ann S  ", "weaker  partner of Bea\n"})
    EXPECT_THAT(page, HasSubstr(words));
}

struct Misplaced : View {
  Ui<Node> pitch{this, "pitch"};
  Ui<team::PitchToken> token{pitch, "0"};
  Misplaced() {
    const CardModel card = CardModel::fromCatalogue((*tables()["Card"].entries().begin()).key);
    int position = 1;
    while (getPowerDiscount(card, position) == 0) ++position;
    token->initView({.card = card, .place = {team::Group::Starter, position}});
  }
};

// An event may also weaken footballers in their usual position.
TEST(Page, ShowsHowMuchWeakerAFootballerIsOutOfPosition) {
  Client c;
  EXPECT_THAT(pageWith<Misplaced>(c), testing::ContainsRegex("[1-9][0-9]% weaker"));
}

struct Talk : View {
  Ui<Text> words{this, "words"};
  Ui<Working> btnContinue{this, "btnContinue"};
};

TEST(Page, ShowsOnlyTheTopmostContinueButton) {
  Client c;
  const auto greeting = c.open<Talk>(), coach = c.open<Talk>();
  greeting->words->set("Welcome"), coach->words->set("Listen");
  coach->canvas = std::make_unique<Canvas>(Canvas{.order = 5});
  const auto page = [&] {
    c.frames();
    return pageText(pageOf(stage().root()));
  };
  EXPECT_THAT(page(), HasSubstr("Listen  [1] continue\n\nWelcome\n"));
  coach->destroy();
  EXPECT_THAT(page(), HasSubstr("Welcome  [1] continue\n"));
}

struct Lesson : View {
  struct Hand : guide::PointingHand {
    std::shared_ptr<Node> target() const override { return parent()->find("btnAnswer"); }
  };
  Ui<Talk> speech{this, "S22"};
  Ui<Working> btnAnswer{this, "btnAnswer"};
  Ui<Hand> hand{this, "hand"};
};

TEST(Page, ATutorialThatOnlyExplainsAButtonDoesNotMarkItAsTheNextStep) {
  Client c;
  const auto lesson = c.open<Lesson>();
  lesson->canvas = std::make_unique<Canvas>(Canvas{.order = 5});
  lesson->speech->words->set("This is how you answer.");
  const auto page = [&] {
    c.frames();
    return pageText(pageOf(stage().root()));
  };
  EXPECT_THAT(page(), AllOf(HasSubstr("continue"), HasSubstr("] answer")));
  lesson->speech->btnContinue->hide();
  EXPECT_THAT(page(), HasSubstr("]▸answer"));
}

struct Summary : Working {  // a touch beside the button also closes it
  Ui<BackButton> btnConfirm{this, "btnConfirm"};
};

TEST(Page, AResultOffersOnlyToContinue) {
  Client c;
  c.open<Summary>()->canvas = std::make_unique<Canvas>();
  c.frames();
  EXPECT_THAT(pageText(pageOf(stage().root())), AllOf(HasSubstr("[1] continue\n"), Not(HasSubstr("close"))));
}

struct Trained : View {
  Ui<PowerChangeValue> change{this, "change"};
};

TEST(Page, AnnouncesEachChangeOfPowerBelowThePageBecauseItDisappears) {
  Client c;
  const auto card = c.open<Trained>();
  MessageLine message;
  for (const char* time : {"first", "second"}) {
    card->change->initView("+9");
    c.frames();
    const Page page = pageOf(stage().root());
    EXPECT_THAT(pageText(page), Not(HasSubstr("+9")));
    message.update(page.notices, false);
    EXPECT_THAT(message.text(), HasSubstr("+9")) << time;
    message.clear();
    c.seconds(3);
    message.update(pageOf(stage().root()).notices, false);
  }
}

struct Notes : View {
  Ui<Text> sent{this, "sent"}, ranks{this, "ranks"};
  Ui<Working> btnSweep{this, "btnSweep"};
  Notes() {
    sent->set("Energy sent. Points: +30");
    ranks->set("Your rank: none  Your server's rank: 2");
  }
};

TEST(Page, SeparatesWordsAndKeepsSentences) {
  Client c;
  const std::string page = pageWith<Notes>(c);
  for (const char* words : {"Energy sent. Points: +30", "Your rank: none Your server's rank: 2", "] rush\n"})
    EXPECT_THAT(page, HasSubstr(words));
}

struct Bargain : View {
  Ui<Price> price{this, "price"};
  Ui<Working> btnBuy{this, "btnBuy"}, btnRefresh{this, "btnRefresh"};
  Ui<Price> cost{btnRefresh, "cost", "m"};
  Bargain() {
    price->setCount(60, " X ");
    cost->setCount("1,000K"), cost->set("2,000K");
  }
};

TEST(Page, ShowsPricesWithTheirCurrency) {
  Client c;
  EXPECT_THAT(pageWith<Bargain>(c), HasSubstr("Price 60 diamonds  [1] buy  [2] refresh for 2,000K money"));
}

}  // namespace
}  // namespace club::terminal
