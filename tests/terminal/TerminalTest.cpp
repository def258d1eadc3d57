// Plays the client in a window of 80x24 characters, with typed lines and the pages of real screens.
#include <gmock/gmock.h>

#include <regex>
#include <set>

#include "bots/Possessions.h"
#include "game/Screens.h"
#include "game/account/LevelNotices.h"
#include "game/account/PlayerInfoModel.h"
#include "game/guide/PointingHand.h"
#include "game/items/ShowReward.h"
#include "game/pay/Price.h"
#include "host/Controls.h"
#include "host/Labels.h"
#include "host/Stage.h"
#include "libs/Debug.h"
#include "libs/Text.h"
#include "match/coregame/MatchScene.h"
#include "terminal/Terminal.h"
#include "terminal/TrialClient.h"
#include "tessel/ClickGate.h"
#include "tessel/Popups.h"
#include "tessel/SceneStack.h"
#include "tessel/VmButton.h"
#include "tessel/control/Stepper.h"
#include "tessel/dialog/DialogView.h"
#include "trial/FixedStartDate.h"
#include "trial/TemporaryFolder.h"

namespace club::terminal {

using namespace bots;

namespace {

using testing::AllOf;
using testing::HasSubstr;
using testing::Not;

constexpr double frameTime = 1.0 / 32;
constexpr double doublePressGap = 0.1;  // in seconds
constexpr Window window{23, 79};        // without the prompt, and without the last column

class Player {
 public:
  explicit Player(int level, double startTime = 2)
      : client_(level, {.folder = folder_.path, .contentFolder = PROJECT_DIR}, {.date = fixedStartDate}) {
    look(startTime);
  }
  ~Player() { EXPECT_EQ(join(watch_.errors, "\n"), ""); }

  double secondsPerFrame = frameTime;

  void wait(double seconds) {
    for (; seconds > 0; seconds -= secondsPerFrame) client_.host.runFrame(secondsPerFrame);
  }
  void look(double seconds, const std::string& partialInput = "") {
    for (; seconds > 0; seconds -= secondsPerFrame) {
      wait(secondsPerFrame);
      terminal_.draw(partialInput);
    }
  }
  void type(const std::string& line, double seconds = 1.5) {
    terminal_.execute(line);
    look(seconds);
  }
  void holdEnter(double repeatInterval = frameTime) {  // after the first press
    for (double held = 0; held < 2; held += repeatInterval) type("", repeatInterval);
    look(1);
  }
  // For choices that have a price or can't be undone
  void typeAndConfirm(const std::string& line, double seconds = 1.5) {
    type(line);
    type("", seconds);
  }
  void continueUntilOffered(const std::string& choice) {
    for (int i = 0; i < 100 && numberOf(choice).empty(); ++i) type("");
  }
  void press(TerminalInput::Key key) {
    terminal_.handleInput({key});
    look(frameTime);
  }
  void aimAt(const std::string& words) {
    const std::vector<std::string> lines = split(page(), "\n");
    const auto line =
        std::ranges::find_if(lines, [&](const std::string& each) { return each.find(words) != each.npos; });
    ASSERT_NE(line, lines.end()) << words << " isn't on the page " << page();
    lastClick_ = {static_cast<size_t>(line - lines.begin()),
                  displayWidth(line->substr(0, line->find(words)))};
  }
  void click(const std::string& words, double holdingTime = 0) {
    aimAt(words);
    clickAgain(holdingTime);
  }
  void doubleClick(const std::string& words) {
    aimAt(words);
    clickAgain(0, doublePressGap);
    clickAgain();
  }
  void clickAgain(double holdingTime = 0, double seconds = 1.5) {  // at the same place
    terminal_.handleInput({TerminalInput::Key::MousePress, "", lastClick_});
    look(holdingTime);
    pageDuringClick_ = page();
    terminal_.handleInput({TerminalInput::Key::MouseRelease, "", lastClick_});
    look(seconds);
  }
  const std::string& pageDuringClick() const { return pageDuringClick_; }
  std::string keyHints() { return terminal_.keyHints(); }
  std::string prompt() const { return terminal_.promptText(); }
  void clickHint(const std::string& words) {  // the hints end in the last column
    const size_t column = window.columns - displayWidth(keyHints()) + keyHints().find(words);
    for (const auto key : {TerminalInput::Key::MousePress, TerminalInput::Key::MouseRelease})
      terminal_.handleInput({key, "", {window.rows, column}});
    look(1.5);
  }
  void holdAndReleaseOnLastLine(const std::string& words, double holdingTime) {
    aimAt(words);
    terminal_.handleInput({TerminalInput::Key::MousePress, "", lastClick_});
    look(holdingTime);
    terminal_.handleInput({TerminalInput::Key::MouseRelease, "", {window.rows, 0}});
    look(1.5);
  }
  void dragToHint(const std::string& words, const std::string& hint) {
    aimAt(words);
    terminal_.handleInput({TerminalInput::Key::MousePress, "", lastClick_});
    terminal_.handleInput({TerminalInput::Key::MouseDrag, "", {window.rows, 0}});
    clickHint(hint);
  }
  std::string page(Window shown = window) {
    terminal_.readPage();
    return terminal_.page(shown);
  }
  std::string shownPage() const { return terminal_.page(window); }
  void warn(const char* of) { terminal_.warn(of); }
  void hear(int first, int last) {  // delivers numbered messages to the chat, which shows them within seconds
    const Value newestFirst = Value::list();
    for (int word = last; word >= first; --word)
      newestFirst.push({{"seq", word},
                        {"content", format("word %d", word)},
                        {"sender", {{"pid", "manager1"}, {"name", "Ann"}}}});
    client_.server.once("msg/receive", {.val = {{"world", newestFirst}}});
  }
  void finishConversation() {
    for (int i = 0; i < 30 && page().find("continue") != std::string::npos; ++i) type("");
  }
  bool hasLeft() const { return client_.host.isQuitting(); }
  const Value& club() const { return client_.clubInfo; }  // on the server
  void slowDownReplies(double delay) {
    client_.server.replyDelay = [=] { return delay; };
  }
  void startArenaBreak() {  // after the first visit to the arena
    client_.clubState["ladder"].set("restUntil", client_.host.time.unixTime + 500);
  }
  void own(const Value& items) { client_.clubState["player"].set("item", items); }  // before login
  Possessions possessions() const { return possessionsOf(client_.clubState); }

  // These functions find the name for a number, and the number for a name. A symbol for the choice's state
  // stands between them.
  inline static const std::string sign = "(?:●|▸|✓|×|■|□|.)";
  std::string wordsAt(const std::string& number) {
    const std::string text = page();
    std::smatch found;
    std::regex_search(text, found, std::regex("\\[" + number + "\\]" + sign + "(\\S+)"));
    return found[1];
  }
  std::string numberOf(const std::string& words) {
    const std::string text = page();
    std::smatch found;
    std::regex_search(text, found, std::regex("\\[([0-9]+[a-z]?|[a-z]+)\\]" + sign + words));
    return found[1];
  }
  int minute() {  // in a match
    std::smatch found;
    const std::string text = page();
    return std::regex_search(text, found, std::regex(" (\\d+):\\d\\d[ \n]")) ? std::stoi(found[1]) : 0;
  }

 private:
  TerminalInput::CellPosition lastClick_{};
  std::string pageDuringClick_;
  TemporaryFolder folder_;
  ErrorCollector watch_;
  TrialClient client_;
  std::unique_ptr<std::FILE, int (*)(std::FILE*)> nowhere_{std::fopen("/dev/null", "w"), std::fclose};
  Terminal terminal_{client_.host, nowhere_.get()};
};

// A screen for the objects of a test
std::shared_ptr<View> pageOverAll() {
  const auto page = std::make_shared<View>();
  page->canvas = std::make_unique<Canvas>(Canvas{.order = 99, .blocksTouchesBelow = true});
  return page;
}

// Two screens. The second one covers the first while it's shown.
std::pair<std::shared_ptr<View>, std::shared_ptr<View>> pageAndCover() {
  const auto page = pageOverAll(), cover = pageOverAll();
  cover->canvas->order = 100;
  cover->hide();
  for (const auto& each : {page, cover}) stage().root().add(each);
  return {page, cover};
}

struct TutorialSpeech : View {
  Ui<Node> secretary{this, "S1"};
  Ui<Text> text{secretary, "txtDialog"};
  TutorialSpeech() {
    canvas = std::make_unique<Canvas>(Canvas{.mode = Canvas::Mode::Overlay, .order = 9000});
  }
};

void goToTheStory(Player& player) {
  for (const char* line : {"1", "", "2", "1", ""}) player.type(line);
  for (std::string on = player.numberOf("continue"); !on.empty(); on = player.numberOf("continue"))
    player.type(on);  // the introduction
}

TEST(Terminal, ExplainsTheKeysOnTheFirstPage) {
  Player player(0);
  EXPECT_THAT(player.page(), HasSubstr("? shows all keys"));
  EXPECT_THAT(player.page({9, 39}), HasSubstr("q quits")) << "must remain in a small window";
  player.type("1 Ann");
  EXPECT_THAT(player.page(), HasSubstr("account: \"Ann\""));
  player.type("1");
  EXPECT_THAT(player.page(), HasSubstr("\"\" clears the field"));
  player.type("1 \"\"");
  EXPECT_THAT(player.page(), testing::ContainsRegex("account: \"\"[^\"]"));
  player.type("help");
  EXPECT_THAT(player.page(), HasSubstr("1 Ann          type Ann into field 1\nSpace  "));
}

TEST(Terminal, SkipsCutScenesThatContainNoText) {
  Player player(0);
  player.type("login");
  player.type("play", 3);
  EXPECT_THAT(player.page(), HasSubstr("The cup final."));
  const auto hasConceded = [&] { return player.page().find("and it's in.") != std::string::npos; };
  for (int frames = 0; frames < 1000 && !hasConceded(); ++frames) {
    player.type("", frameTime);
    ASSERT_THAT(player.page(), AllOf(Not(HasSubstr("skip the scene")), Not(HasSubstr("(replay)"))));
  }
  EXPECT_TRUE(hasConceded()) << player.page();
}

TEST(Terminal, ContinuesAMatchAfterAClickOrASelection) {
  Player player(0);
  player.type("login");
  player.type("play", 3);
  EXPECT_THAT(player.page(), HasSubstr("The cup final."));
  EXPECT_GT(player.page().find("continue"), player.page().rfind("┘")) << "longer texts would move the button";
  player.click("continue", 0.1);
  EXPECT_THAT(player.pageDuringClick(), HasSubstr("[Enter] continue")) << "another label may move the button";
  const std::string next = player.page();
  EXPECT_THAT(next, AllOf(HasSubstr("continue"), Not(HasSubstr("The cup final."))));
  player.press(TerminalInput::Key::Down);
  player.look(0.5);
  player.type("");
  EXPECT_THAT(player.page(), Not(HasSubstr("Nothing here")));
  EXPECT_NE(player.page(), next);
}

// The first match explains one thing after another.
TEST(Terminal, TheFirstMatchOffersOnlyThePassThatItsScriptExpects) {
  Player player(0);
  for (const char* line : {"login", "play"}) player.type(line);
  for (int i = 0; i < 300 && player.numberOf("pass").empty(); ++i) {
    player.type(player.page().find("shoot right") == std::string::npos ? "" : "shoot right", 0.5);
    EXPECT_THAT(player.page(), Not(HasSubstr("Score:")));
  }
  EXPECT_THAT(player.page(), AllOf(HasSubstr("[7]▸pass to  Tarnwick  80%"), Not(HasSubstr("90%"))));
}

TEST(Terminal, TellsThePlayerIfAChoiceHadNoEffect) {
  constexpr const char* told = "Nothing has changed.";
  Player player(40);
  for (const char* line : {"1", "open ui/controllers/guild/GuildJoinCtrl", "search"}) player.type(line);
  EXPECT_THAT(player.page(), HasSubstr(told));
  player.type("create an association");
  EXPECT_THAT(player.page(), Not(HasSubstr(told)));
  for (const char* line : {"open ui/controllers/itemList/ItemListMainCtrl", "equipment"}) player.type(line);
  EXPECT_THAT(player.page(), HasSubstr("This is already selected."));
}

TEST(Terminal, NamesAndInputKeepPrivateUseCharacters) {
  Player player(20);
  const auto news = pageOverAll();
  Ui<Text> text{&*news, "text"};
  text->set("Harbour \uE0B0Town \uF8FF!");
  stage().root().add(news);
  player.look(3, "\uE0B0zebra \uF8FF");
  player.type("\uE0B0zebra \uF8FF");
  EXPECT_THAT(player.page(), AllOf(HasSubstr("Harbour \uE0B0Town \uF8FF!"),
                                   HasSubstr("Nothing here is called \"\uE0B0zebra \uF8FF\"")));
}

TEST(Terminal, ADialogKeepsItsWidthWhenItsTextGetsShorter) {
  Player player(20);
  terminalFeatures.canMoveCursor = true;  // draws a frame around dialogs
  const auto letter = pageOverAll();
  Ui<Text> text{&*letter, "text"};
  const auto topEdge = [&] {
    const std::string page = player.page();
    return page.substr(page.find("╭"), page.find("╮") - page.find("╭"));
  };
  text->set(join(std::vector<std::string>(60, "word"), " "));
  stage().root().add(letter);
  player.look(3);
  const std::string before = topEdge();
  text->set("Bye.");
  player.look(3);
  EXPECT_THAT(player.page(), HasSubstr("Bye."));
  EXPECT_EQ(topEdge(), before);
  terminalFeatures = {};
}

TEST(Terminal, ABoxIsNumberedFromTopToBottomAlthoughSpeechAndContinueComeLast) {
  Player player(40);
  terminalFeatures.canMoveCursor = true;
  for (const char* line : {"1", "b"}) player.type(line);
  go(Letters);
  player.look(3);
  const std::string page = player.page();
  EXPECT_THAT(page, AllOf(HasSubstr("[1] answer"), HasSubstr("[3] continue")));
  terminalFeatures = {};
}

TEST(Terminal, BalancesBehindADialogStayCorrectAndInPlace) {
  Player player(40);
  terminalFeatures.canMoveCursor = true;  // draws a frame around dialogs
  for (const char* line : {"1", "b"}) player.type(line);
  showConfirmPop("tips", "Milk?", [] {});
  for (const auto& [money, text] : {std::pair(500.0, "money 500"), {12'345'000.0, "money 12,345K"}}) {
    PlayerInfoModel().setMoney(money);
    player.look(1);
    const std::string header = split(player.page(), "\n").front();
    EXPECT_THAT(header, testing::EndsWith(std::string(text) + "  diamonds 1200"));
    EXPECT_EQ(displayWidth(header), window.columns) << header;
  }
  terminalFeatures = {};
}

TEST(Terminal, NumbersBehindADialogStayCorrect) {
  Player player(40);
  terminalFeatures.canMoveCursor = true;  // draws a frame around dialogs
  for (const char* line : {"1", "b"}) player.type(line);
  Ui<Text> guests{&*scenes().curSceneInfo()->view, "guests"};
  guests->set("Guests left: 12");
  player.look(1);
  showConfirmPop("tips", "Milk?", [] {});
  for (int left = 11; left > 0; --left) {
    guests->set(format("Guests left: %d ", left));
    player.look(1);
    EXPECT_THAT(player.shownPage(), AllOf(HasSubstr(format("Guests left: %d ", left)), HasSubstr("Milk?")));
  }
  terminalFeatures = {};
}

TEST(Terminal, AListStaysInPlaceWhenATutorialTipCloses) {
  Player player(40);
  terminalFeatures.canMoveCursor = true;  // draws a frame around dialogs
  for (const char* line : {"1", "b", "players", "Emilio", "level up"}) player.type(line);
  const auto tutorial = std::make_shared<TutorialSpeech>();
  tutorial->text->set("One touch feeds him one card. Close this when he is full.");
  stage().root().add(tutorial);
  player.look(1);
  EXPECT_THAT(player.page(), HasSubstr("Close this when he is full."));
  player.click("Basic EXP Card");
  tutorial->destroy();
  player.look(1);
  player.clickAgain();
  EXPECT_THAT(player.page(), testing::ContainsRegex("Basic EXP Card +x23"));
  terminalFeatures = {};
}

TEST(Terminal, TheDrillButtonsStayInPlaceWhenAPlayerIsSelected) {
  Player player(40);
  terminalFeatures.canMoveCursor = true;  // draws a frame around dialogs
  for (const char* line : {"1", "b", "open ui/controllers/training/TrainCtrl", "shooting"}) player.type(line);
  const auto linesAbove = [&] { return split(split(player.page(), "Players ").front(), "\n").size(); };
  const size_t before = linesAbove();
  player.click("Bernardo");
  ASSERT_THAT(player.page(), HasSubstr("▸play the drill"));
  EXPECT_EQ(linesAbove(), before) << player.page();
  terminalFeatures = {};
}

// A touch may have a late effect.
TEST(Terminal, RemovesTheNoEffectMessageWhenThePageChanges) {
  Player player(20);
  const auto house = pageOverAll();
  Ui<Node> door{&*house, "door"};  // the title of the page
  Ui<VmButton> knock{&*house, "btnKnock"}, leave{&*house, "btnLeave"};
  Ui<Text> answer{&*house, "answer"};
  knock->onClick([&] {
    launch([&]() -> Task<> {
      co_await seconds(2);
      answer->set("Come in!");
    });
  });
  stage().root().add(house);
  player.look(3);
  player.type("knock", 1.5);
  EXPECT_THAT(player.page(), HasSubstr("Nothing has changed."));
  player.look(1);
  EXPECT_THAT(player.page(), AllOf(Not(HasSubstr("Nothing has changed.")), HasSubstr("Come in!")));
}

TEST(Terminal, SelectingATabShowsItsFirstSheet) {
  Player player(20);
  for (const char* line : {"1", "b", "store", "items", "stickers", "n"}) player.type(line);
  EXPECT_THAT(player.page(), HasSubstr("2 of "));
  player.type("players for fragments");
  EXPECT_THAT(player.page(), Not(HasSubstr("2 of ")));
}

TEST(Terminal, SelectingAnActivityShowsItsFirstSheet) {
  Player player(40);
  for (const char* line : {"1", "b", "activities", "n"}) player.type(line);
  ASSERT_THAT(player.page(), HasSubstr("2 of "));
  player.type("skill week");
  EXPECT_THAT(player.page(), HasSubstr("Skill upgrades"));
}

TEST(Terminal, ReturnsToTheSameSheetWhenADialogCloses) {
  Player player(40);
  for (const char* line : {"1", "b", "players", "sell", "n", "Michele Rocchessa", "tap btnSell"})
    player.type(line);
  ASSERT_THAT(player.page(), HasSubstr("SELL PLAYERS"));
  player.type("b");
  EXPECT_THAT(player.page(), AllOf(HasSubstr("2 of "), HasSubstr("(for sale)")));
}

TEST(Terminal, ShowsTabsOnTheSameSheetAsTheirContent) {
  Player player(40);
  for (const char* line : {"1", "b", "open ui/controllers/league/LeagueCtrl", "continue", "continue",
                           "continue", "silverloom", "", "continue", "n", "table"})
    player.type(line, 3);
  EXPECT_THAT(player.page(), AllOf(HasSubstr("LEAGUE"), HasSubstr("1 of "), HasSubstr("●table")));
  for (const char* line : {"top scorers", "table"})
    player.type(line, 3);  // nobody has scored, so the page has a single sheet
  EXPECT_THAT(player.page(), AllOf(HasSubstr("LEAGUE"), HasSubstr("1 of "), HasSubstr("●table")));
}

// On a phone, the tutorial keeps lists from scrolling.
TEST(Terminal, ThePlayerCanPageThroughAListDuringTheTutorial) {
  Player player(1);
  for (const char* line : {"1", "players"}) player.type(line);
  const std::string first = player.page();
  EXPECT_THAT(first, HasSubstr("1 of 2"));
  player.type("n");
  EXPECT_THAT(player.page(), HasSubstr("[29]"));
  player.type("n");
  EXPECT_EQ(player.page(), first);
}

TEST(Terminal, AReusedListRowShowsNoTextFromItsPreviousItem) {
  Player player(5);
  for (const char* line : {"1", "b", "tasks", "eleven collect", "", ""}) player.type(line);
  EXPECT_THAT(player.page(), HasSubstr("progress 0/1  Solid EXP Card x5  go"));
}

TEST(Terminal, EnterCollectsAllRewardsWithoutABreak) {
  Player player(50);
  for (const char* line : {"1", "b", "tasks"}) player.type(line);
  EXPECT_THAT(player.page(), HasSubstr("  collect"));
  for (int i = 0; i < 10; ++i) player.type("", 0.8);
  EXPECT_THAT(player.page(), AllOf(HasSubstr("TASKS"), Not(HasSubstr("  collect"))));
}

TEST(Terminal, TheOpenCommandCannotEnterOrLeaveAMatch) {
  Player player(1);
  const auto refuses = [&](const char* path) {
    player.type(std::string("open ") + path);
    EXPECT_THAT(player.page(), HasSubstr("You can't open or leave a match like this."));
  };
  refuses("ui/controllers/match/formation2/MatchFormationPageCtrl");
  goToTheStory(player);
  player.type(player.numberOf("start"));
  player.type("", 3);
  refuses("ui/controllers/home/HomeMainCtrl");
}

TEST(Terminal, AWordAloneIsNoCommandForDevelopersBecauseItMayNameAChoice) {
  Player player(20);
  player.type("server");
  EXPECT_THAT(player.page(), Not(HasSubstr("can't be trusted")));
}

TEST(Terminal, TypingExitQuitOrQLeavesTheGame) {
  for (const char* word : {"q", "quit", "exit"}) {
    Player player(1);
    player.type(word, frameTime);
    EXPECT_TRUE(player.hasLeft()) << word;
  }
}

TEST(Terminal, ATextInASelectedFieldIsNoCommand) {
  Player player(40);
  for (const char* line : {"1", "b", "chat"}) player.type(line);
  for (const std::string text : {"exit", "n", "?"}) {
    player.type("message");
    EXPECT_THAT(player.keyHints(), Not(HasSubstr("?: help")));
    player.type(text);
    EXPECT_THAT(player.page(), HasSubstr("message: \"" + text + '"'));
  }
  EXPECT_FALSE(player.hasLeft());
  for (const char* line : {"message", "b"}) player.type(line);
  EXPECT_THAT(player.page(), HasSubstr("HOME")) << "the player can leave the field without changing it";
}

// The player must see exactly the name that Enter confirms.
TEST(Terminal, ASecondEnterRightAfterTypingANameDoesNotConfirmIt) {
  Player player(1);
  for (const char* line : {"1", "open ui/controllers/teamCreate/TeamNameCtrl", ""}) player.type(line);
  EXPECT_THAT(player.page(), HasSubstr("CLUB NAME"));
  player.type("Lions", 0.5);
  EXPECT_THAT(player.page(), HasSubstr("team name: \"Lions\""));
  player.holdEnter();
  EXPECT_THAT(player.page(), HasSubstr("CLUB NAME")) << "holding Enter down may be a mistake";
  player.type("1 Harbour Lions");
  player.type("");
  EXPECT_THAT(player.page(), AllOf(HasSubstr("HOME"), HasSubstr("Harbour Lions  squad Lv")));
}

TEST(Terminal, AfterASlidersValueANumberIsTheNextChoiceAndArrowKeysStillMoveTheSlider) {
  Player player(40);
  for (const char* line : {"1", "b", "line-up", "tactics"}) player.type(line);
  ASSERT_EQ(player.numberOf("focus"), "2");
  player.type("focus 2");
  EXPECT_THAT(player.page(), HasSubstr("wings    ─●───  centre"));
  player.type("tempo 5");
  EXPECT_THAT(player.prompt(), testing::StartsWith(">")) << "the next number isn't the slider's value";
  player.press(TerminalInput::Key::Left);
  EXPECT_THAT(player.page(), HasSubstr("patient  ───●─  fast"));
  player.type(player.numberOf("confirm"));
  EXPECT_THAT(player.page(), Not(HasSubstr("TACTICS")));
}

TEST(Terminal, ANumberThatNamesNoChoiceMovesTheSliderAgain) {
  Player player(20);
  const auto gym = pageOverAll();
  Ui<Node> name{&*gym, "gym"};
  Ui<VmButton> rest{&*gym, "btnRest"};
  Ui<Slider> tickets{&*gym, "tickets", Range{0, 100, 1}};
  rest->onClick([] {});
  stage().root().add(gym);
  player.look(3);
  for (const char* line : {"tickets 50", "60"}) player.type(line);
  EXPECT_EQ(tickets->value(), 60) << player.page();
}

TEST(Terminal, EnterSendsATypedMessageOrGiftCode) {
  Player player(40);
  for (const char* line : {"1", "b", "chat", "Good evening!"}) player.type(line);
  EXPECT_THAT(player.keyHints(), HasSubstr("Enter: send"));
  player.type("");
  EXPECT_THAT(player.page(), HasSubstr("level 40  Good evening!"));
  player.type("I am > you");
  EXPECT_THAT(player.page(), HasSubstr("I am > you"));
  for (const char* line : {"b", "menu", "gift code", "WELCOME", ""}) player.type(line);
  EXPECT_THAT(player.page(), HasSubstr("This code isn't valid."));
}

// Players who use the mouse don't press Enter after typing.
TEST(Terminal, AClickOrAnArrowKeyPutsTypedTextIntoTheFieldWhosePromptIsShown) {
  Player player(1);
  for (const char* line : {"1", "open ui/controllers/teamCreate/TeamNameCtrl", ""}) player.type(line);
  player.look(1, "Lions");
  player.press(TerminalInput::Key::Down);
  EXPECT_THAT(player.page(), HasSubstr("team name: \"Lions\""));
  player.click("another name");
  EXPECT_THAT(player.page(), Not(HasSubstr("Lions")));
  player.look(1, player.numberOf("team name") + " Harbour Lions");  // the number isn't part of the name
  player.click("continue", 0.2);  // the name makes room for itself only after the click
  player.click("continue");
  EXPECT_THAT(player.page(), HasSubstr("HOME"));
  EXPECT_EQ(player.club()["name"].text(), "Harbour Lions");
}

// A name may cost something, so the player selects the button himself.
TEST(Terminal, EnterPaysForANewNameOnlyAfterThePlayerSelectsTheButton) {
  Player player(20);
  const auto office = pageOverAll();
  Ui<Node> desk{&*office, "desk"};  // the title of the page
  Ui<InputField> name{&*office, "name"};
  Ui<VmButton> found{&*office, "btnFound"};
  Ui<Price> price{found, "price", "d"};
  price->set(500);
  int foundedCount = 0;
  found->onClick([&] { ++foundedCount; });
  stage().root().add(office);
  player.look(3);
  for (const char* line : {"Lions", "", ""}) player.type(line);
  EXPECT_EQ(foundedCount, 0) << player.page();
  EXPECT_THAT(player.keyHints(), HasSubstr("Tab, then Enter: found for 500 diamonds"));
  player.press(TerminalInput::Key::Next);
  player.type("");
  EXPECT_EQ(foundedCount, 1) << player.page();
}

// ---- Payments by accident ----

TEST(Terminal, ADoublePressSelectsAPurchaseWithoutConfirmingIt) {
  Player player(50);
  for (const char* line : {"1", "b", "activities", "on the road"}) player.type(line);
  const double diamonds = player.club()["d"].num();
  player.doubleClick("explore ten times");
  EXPECT_EQ(player.club()["d"], diamonds) << player.page();
  player.press(TerminalInput::Key::Up);
  player.type("ten times", doublePressGap);
  for (int i = 0; i < 5; ++i) player.type("", doublePressGap);
  EXPECT_EQ(player.club()["d"], diamonds) << player.page();
  EXPECT_THAT(player.page(), HasSubstr("Press Enter or click once to confirm."));
  player.look(1);
  player.type("");
  EXPECT_LT(player.club()["d"].num(), diamonds) << player.page();
}

TEST(Terminal, ADoublePressDoesntSkipAPageOfADialog) {
  Player player(40);
  for (const char* line : {"1", "b", "play", "league"}) player.type(line);
  while (player.page().find("Turn the pages") == std::string::npos) player.type("");
  player.type("", doublePressGap);
  player.type("");
  EXPECT_THAT(player.page(), HasSubstr("Clubs this season"));
}

struct GiftView : DialogView {
  Ui<VmButton> collect{this, "collect"}, open{this, "open"};
  GiftView() {
    collect->onClick([this] { collect->hide(), open->show(); });
    open->hide();
  }
};
REGISTER_VIEW(GiftView, "", "Assets/Tests/Gift.prefab");

TEST(Terminal, AfterAButtonOfADialogHasDisappearedEscWorksAtOnce) {
  Player player(20);
  const auto gift = dialogs().showDialog<GiftView>();
  player.look(2);
  player.aimAt("collect");
  player.clickAgain(0, doublePressGap);
  player.press(TerminalInput::Key::Escape);
  player.look(1);
  EXPECT_FALSE(isAlive(gift)) << player.page();
}

struct ResultView : DialogView {
  Ui<VmButton> collect{this, "collect"};
  Ui<Text> result{this, "result"};
  Ui<BackButton> btnClose{this, "btnClose"};
  ResultView() {
    collect->onClick([this] { collect->hide(), result->set("You have won a ball"); });
  }
};
REGISTER_VIEW(ResultView, "", "Assets/Tests/Result.prefab");

TEST(Terminal, ADoublePressDoesntCloseTheResult) {
  Player player(20);
  const auto result = dialogs().showDialog<ResultView>();
  player.look(2);
  player.press(TerminalInput::Key::Down);
  player.type("", doublePressGap);
  player.type("");
  EXPECT_TRUE(isAlive(result)) << player.page();
}

TEST(Terminal, ADoublePressDoesntSkipAReward) {
  Player player(20);
  showReward({{"d", 50}, {"m", 70}, {"csp", 3}}, {.isGranted = true});
  player.look(2);
  player.type("", doublePressGap);
  player.type("");
  EXPECT_THAT(player.page(), HasSubstr("Money"));
}

TEST(Terminal, OnePressIsEnoughToContinueAfterAReward) {
  Player player(50);
  for (const char* line : {"1", "b", "mail"}) player.type(line);
  player.type("collect all", 0.35);
  EXPECT_THAT(player.page(), HasSubstr("Diamonds"));
  player.type("");
  EXPECT_THAT(player.page(), Not(HasSubstr("Diamonds")));
}

TEST(Terminal, ADoubleClickAnswersAQuestion) {
  Player player(50);
  for (const char* line : {"1", "b", "store"}) player.type(line);
  player.click("recruit ten");
  ASSERT_THAT(player.page(), HasSubstr("Recruit ten players for 2000 diamonds?"));
  player.doubleClick("OK");
  EXPECT_THAT(player.page(), HasSubstr("You don't have enough diamonds."));
}

// Each keyboard has another delay before it repeats a key, and another speed.
TEST(Terminal, HoldingEnterDownPaysNothingAndAnswersNoQuestion) {
  for (const double timeUntilKeyRepeats : {0.25, 0.45, 0.66, 1.0, 1.5})
    for (const double repeatInterval : {frameTime, 0.1, 0.35}) {
      Player player(50);
      for (const char* line : {"1", "b", "activities", "on the road"}) player.type(line);
      const double diamonds = player.club()["d"].num();
      player.type("ten times", timeUntilKeyRepeats);
      player.holdEnter(repeatInterval);
      EXPECT_EQ(player.club()["d"].num(), diamonds) << player.page();

      for (const char* line : {"b", "store"}) player.type(line);
      player.type(player.numberOf("recruit ten"), timeUntilKeyRepeats);
      player.holdEnter(repeatInterval);
      EXPECT_THAT(player.page(), HasSubstr("Recruit ten players for 2000 diamonds?"));
      player.type("");
      EXPECT_THAT(player.page(), HasSubstr("You don't have enough diamonds."));
    }
}

// A slow connection can deliver both lines together, so the player hasn't seen that he must confirm.
TEST(Terminal, TheSameLineTypedTwicePaysNothing) {
  Player player(50);
  for (const char* line : {"1", "b", "activities", "on the road"}) player.type(line);
  const double diamonds = player.club()["d"].num();
  for (const double gap : {frameTime, 0.5, 1.0}) {
    player.type("ten times", gap);
    player.type("ten times");
    EXPECT_EQ(player.club()["d"].num(), diamonds) << player.page();
  }
}

// Energy needs no confirmation. The second line waits for the effect of the first one.
TEST(Terminal, ALineRepeatedAtOnceSpendsEnergyOnlyOnce) {
  Player player(20);
  const auto gym = pageOverAll();
  Ui<Node> name{&*gym, "gym"};
  Ui<VmButton> rest{&*gym, "btnRest"}, train{&*gym, "btnTrain"};
  Ui<Price> price{train, "price", "sp"};
  price->set("6");
  int trained = 0;
  rest->onClick([] {});
  train->onClick([&] { ++trained; });
  stage().root().add(gym);
  player.look(3);
  player.type("train", doublePressGap);
  player.type("train");
  EXPECT_EQ(trained, 1) << player.page();
  player.type("train");
  EXPECT_EQ(trained, 2) << player.page();
}

TEST(Terminal, APlayerWhoTypesQuicklyCanBuyAndAnswerAtOnce) {
  Player player(50);
  for (const char* line : {"1", "b"}) player.type(line);
  player.type("store", 0.5);
  player.type(player.numberOf("recruit ten"), 0.2);
  EXPECT_THAT(player.page(), HasSubstr("Recruit ten players for 2000 diamonds?"));
  player.type("1");
  EXPECT_THAT(player.page(), HasSubstr("You don't have enough diamonds."));
}

TEST(Terminal, EachPressSpendsATicketButADoublePressSpendsNone) {
  Player player(40);
  for (const char* line : {"1", "b", "players", "Niels Windemolen", "power header"}) player.type(line);
  ASSERT_THAT(player.page(), HasSubstr("you have 8"));
  player.press(TerminalInput::Key::Next);
  for (int i = 0; i < 4; ++i) player.type("", 0.5);
  EXPECT_THAT(player.page(), HasSubstr("you have 4"));
  player.type("", doublePressGap);
  player.type("");
  EXPECT_THAT(player.page(), AllOf(HasSubstr("you have 4"), HasSubstr("Press Enter or click once")));
}

TEST(Terminal, OnlyEscCancelsAPaymentThatThePlayerHasJustConfirmed) {
  for (const auto key :
       {TerminalInput::Key::Down, TerminalInput::Key::MousePress, TerminalInput::Key::Escape}) {
    Player player(40);
    for (const char* line : {"1", "b", "players", "Niels Windemolen", "power header"}) player.type(line);
    player.press(TerminalInput::Key::Next);
    const Possessions before = player.possessions();
    player.type("", doublePressGap);
    player.press(key);
    if (key == TerminalInput::Key::MousePress) player.press(TerminalInput::Key::MouseRelease);
    player.look(1);
    const bool isCancelled = key == TerminalInput::Key::Escape;
    EXPECT_EQ(usedUp(before, player.possessions()).empty(), isCancelled) << player.page();
    EXPECT_EQ(player.page().find("You have cancelled") != std::string::npos, isCancelled) << player.page();
  }
}

TEST(Terminal, RushUsesUpTicketsOnlyAfterAConfirmation) {
  Player player(50);
  for (const char* line : {"1", "b", "play", "story"}) player.type(line);
  player.finishConversation();
  player.type("previous chapter", 3);
  const Possessions before = player.possessions();
  player.type("rush once");
  EXPECT_THAT(usedUp(before, player.possessions()), testing::IsEmpty()) << player.page();
  player.type("", 3);
  EXPECT_THAT(usedUp(before, player.possessions()), testing::ElementsAre("item 2")) << player.page();
}

TEST(Terminal, EnterGivesEventItemsAwayOnlyAfterThePlayerSelectsTheExchange) {
  Player player(50);
  for (const char* line : {"1", "b", "activities", "exchange"}) player.type(line);
  const Possessions before = player.possessions();
  for (int i = 0; i < 3; ++i) player.type("");
  EXPECT_THAT(usedUp(before, player.possessions()), testing::IsEmpty()) << player.page();
  EXPECT_THAT(player.keyHints(), HasSubstr("Tab, then Enter: Money x100K exchange"));
  player.press(TerminalInput::Key::Next);
  player.type("");
  EXPECT_THAT(usedUp(before, player.possessions()), testing::ElementsAre("event item 1")) << player.page();
}

// The first line of the page shows balances without numbers.
TEST(Terminal, ANumberThatThePageDoesNotShowSelectsNothing) {
  Player player(50);
  for (const char* line : {"1", "b", "friends"}) player.type(line);
  for (int number = 1; number < 30; ++number)
    if (player.page().find(format("[%d]", number)) == std::string::npos) {
      player.type(std::to_string(number));
      EXPECT_THAT(player.page(), HasSubstr(format("Nothing here is called %d.", number)));
    }
  player.type("diamonds");
  EXPECT_THAT(player.page(), Not(HasSubstr("FRIENDS"))) << "the name works";
}

TEST(Terminal, ANumberGoesIntoATextFieldOnlyIfThePlayerHasSelectedTheField) {
  Player player(50);
  for (const char* line : {"1", "b", "friends", "find friends", ""}) player.type(line);
  EXPECT_THAT(player.prompt(), testing::StartsWith("name>"));
  player.type("2");
  EXPECT_THAT(player.page(), HasSubstr("●my friends"));
  for (const char* line : {"find friends", "99"}) player.type(line);
  EXPECT_THAT(player.page(),
              AllOf(HasSubstr("To write this number, select \"name\" first."), HasSubstr("name: \"\"")));
  player.look(1, "2");
  player.press(TerminalInput::Key::Down);
  EXPECT_THAT(player.page(), HasSubstr("name: \"\"")) << "an arrow key keeps only texts";
  player.type("name");
  EXPECT_THAT(player.prompt(), testing::StartsWith("Text for name>"));
  player.type("2");
  EXPECT_THAT(player.page(), HasSubstr("name: \"2\""));
}

TEST(Terminal, EnterConfirmsTacticsThatThePlayerChangedWithTheMouse) {
  Player player(40);
  for (const char* line : {"1", "b", "line-up", "tactics"}) player.type(line);
  player.click("long");
  EXPECT_THAT(player.page(), testing::ContainsRegex("short +(─)+●  long"));
  player.click("short");
  EXPECT_THAT(player.page(), testing::ContainsRegex("short +●(─)+  long"));
  player.click("passing  ");
  EXPECT_THAT(player.page(), testing::ContainsRegex("short +●(─)+  long"))
      << "the name only selects the slider";
  EXPECT_THAT(player.keyHints(), HasSubstr("Left/Right: passing   Enter: go to confirm"));
  player.type("");
  EXPECT_THAT(player.page(), HasSubstr("TACTICS")) << "the first Enter must not leave the page";
  EXPECT_THAT(player.keyHints(), HasSubstr("Enter: confirm"));
  player.type("");
  EXPECT_THAT(player.page(), Not(HasSubstr("TACTICS")));
  player.type("tactics");
  EXPECT_THAT(player.page(), testing::ContainsRegex("short +●(─)+  long"));
}

TEST(Terminal, TheMouseWheelTurnsThePageAndRemovesItsHint) {
  Player player(40);
  for (const char* line : {"1", "b", "players", "nonsense"}) player.type(line);
  ASSERT_THAT(player.page(), AllOf(HasSubstr("1 of "), HasSubstr("Nothing here is called")));
  player.press(TerminalInput::Key::WheelDown);
  EXPECT_THAT(player.page(), AllOf(HasSubstr("2 of "), Not(HasSubstr("Nothing here is called"))));
}

TEST(Terminal, TellsThePlayerToWaitOnlyWhileTheGameIsBusy) {
  Player player(40);
  for (const char* line : {"1", "b", "line-up"}) player.type(line);
  clickGate().lock();
  player.type("11 > 12", 1.5);
  EXPECT_THAT(player.page(), HasSubstr("One moment..."));
  player.type("?");
  EXPECT_THAT(player.keyHints(), HasSubstr("close help"));
  player.type("");
  clickGate().unlock();
  player.look(1);
  EXPECT_THAT(player.page(), Not(HasSubstr("One moment...")));
}

TEST(Terminal, EnterContinuesAfterThePlayerPicksACrest) {
  Player player(1);
  for (const char* line : {"1", "open ui/controllers/teamCreate/TeamLogoCreateCtrl"}) player.type(line, 3);
  EXPECT_THAT(player.keyHints(), HasSubstr("Enter: Esterlow")) << "nothing can be confirmed yet";
  player.click("Rookhaven (black and yellow)");
  EXPECT_THAT(player.keyHints(), HasSubstr("Enter: confirm"));
  player.press(TerminalInput::Key::Left);
  EXPECT_THAT(player.keyHints(), HasSubstr("Enter: confirm")) << "no crest is beside the highlighted choice";
  player.type("", 3);
  EXPECT_THAT(player.page(), HasSubstr("YOUR KITS"));
}

TEST(Terminal, EnterSelectsOnlyChoicesOnTheVisibleSheet) {
  Player player(40);
  for (const char* line : {"1", "b", "world boss"}) player.type(line, 3);
  EXPECT_THAT(player.page(), AllOf(HasSubstr("1 of 2"), HasSubstr("Opponents")));
  EXPECT_THAT(player.keyHints(), HasSubstr("Enter: CD Serradouro   PgDn: more"));
  player.type("n");
  EXPECT_THAT(player.keyHints(), HasSubstr("Enter: more"));

  for (const char* line : {"b", "store", "items"}) player.type(line);
  for (int i = 0; i < 30 && player.keyHints().find("Vitamin Pack") == std::string::npos; ++i)
    player.press(TerminalInput::Key::Next);
  ASSERT_THAT(player.keyHints(), HasSubstr("Enter: Vitamin Pack")) << player.page();
  player.press(TerminalInput::Key::PageDown);
  EXPECT_THAT(player.keyHints(), HasSubstr("Enter: more"));
  player.press(TerminalInput::Key::Down);
  EXPECT_THAT(player.keyHints(), HasSubstr("Enter: 1X Recruit Giftpack buy"));
}

TEST(Terminal, EnterDoesNotStartAMatchThatHasNoAttemptsLeft) {
  Player player(20);
  const auto tour = pageOverAll();
  Ui<VmButton> look{&*tour, "btnLook"}, start{&*tour, "btnConfirm"};
  Ui<Price> energy{start, "energy", "sp"};
  Ui<TerminalLabel> noneLeft{start, "(locked)"};
  energy->set(10);
  for (VmButton* button : {&*look, &*start}) button->onClick([] {});
  noneLeft->hide();
  stage().root().add(tour);
  player.look(3);
  EXPECT_THAT(player.keyHints(), HasSubstr("Enter: confirm"));
  noneLeft->show();
  player.look(1);
  EXPECT_THAT(player.keyHints(), Not(HasSubstr("confirm"))) << player.page();
}

TEST(Terminal, ThePlayerCanPayAtOnceWhenHeReturnsFromADialog) {
  Player player(20);
  const auto stall = pageOverAll();
  Ui<Node> stand{&*stall, "stand"};  // the title of the page
  Ui<VmButton> take{&*stall, "btnTake"};
  Ui<Price> price{take, "price", "m"};
  price->set("500");
  int taken = 0;
  take->onClick([&] { ++taken; });
  stage().root().add(stall);
  player.look(3);
  const auto news = pageOverAll();
  news->canvas->order = 100;
  Ui<Text> text{&*news, "text"};
  Ui<VmButton> close{&*news, "btnClose"};
  text->set("News!");
  close->onClick([&] { news->destroy(); });
  stage().root().add(news);
  player.look(3);
  for (const char* line : {"", "take", ""}) player.type(line, 0.5);
  EXPECT_EQ(taken, 1) << player.page();
}

TEST(Terminal, EnterClosesTheHelp) {
  Player player(20);
  player.type("?");
  EXPECT_THAT(player.keyHints(), HasSubstr("Enter: close help"));
  player.type("");
  EXPECT_THAT(player.page(), AllOf(HasSubstr("WELCOME"), Not(HasSubstr("PgDn"))));
}

struct Hand : guide::PointingHand {
  std::shared_ptr<Node> pointedNode;
  std::shared_ptr<Node> target() const override { return pointedNode; }
};

TEST(Terminal, ShowsTheSheetThatTheTutorialPointsAt) {
  Player player(20);
  const auto book = pageOverAll();
  Ui<Text> text{&*book, "text"};
  text->set(join(std::vector<std::string>(60, "A line."), "\n"));
  Ui<VmButton> first{&*book, "btnFirst"}, second{&*book, "btnSecond"};
  first->onClick([] {}), second->onClick([] {});
  Ui<Hand> hand{&*book, "hand"};
  hand->pointedNode = first->sharedThis<Node>();
  stage().root().add(book);
  player.look(3);
  EXPECT_THAT(player.page(), HasSubstr("3 of 3"));
  player.type("n");
  EXPECT_THAT(player.page(), HasSubstr("1 of 3"));
  hand->pointedNode = second->sharedThis<Node>();
  player.look(1);
  EXPECT_THAT(player.page(), HasSubstr("3 of 3"));
}

// A name may mean a choice on another sheet, together with its price.
TEST(Terminal, ChargesOnlyIfThePriceIsVisible) {
  Player player(20);
  const auto stall = pageOverAll();
  Ui<Text> text{&*stall, "text"};
  text->set(join(std::vector<std::string>(60, "A line."), "\n"));
  Ui<VmButton> take{&*stall, "btnTake"}, wave{&*stall, "btnWave"};
  Ui<Price> price{take, "price", "m"};
  price->set("500");
  int taken = 0, waved = 0;
  take->onClick([&] { ++taken; });
  wave->onClick([&] { ++waved; });
  stage().root().add(stall);
  player.look(3);
  ASSERT_THAT(player.page(), Not(HasSubstr("500")));
  player.type("take");
  EXPECT_EQ(taken, 0);
  EXPECT_THAT(player.page(), HasSubstr("500 money"));
  player.type("");
  EXPECT_EQ(taken, 1);
  player.type("n");
  player.type("wave");
  EXPECT_EQ(waved, 1);
  EXPECT_THAT(player.page(), HasSubstr("wave"));
}

TEST(Terminal, ASelectedPurchaseIsNotPaidAfterThePriceBesideItHasRisen) {
  Player player(20);
  const auto stall = pageOverAll();
  Ui<Price> price{&*stall, "price"};
  Ui<PricedButton> take{&*stall, "btnTake", *price};
  price->set("5");
  int taken = 0;
  take->onClick([&] { ++taken; });
  stage().root().add(stall);
  player.look(3);
  player.type("take");
  price->set("500");
  player.look(2);
  player.type("");
  EXPECT_EQ(taken, 0) << player.page();
  for (const char* line : {"take", ""}) player.type(line);
  EXPECT_EQ(taken, 1) << player.page();
}

TEST(Terminal, OnlyThePurchaseItselfMustBeConfirmed) {
  Player player(40);
  for (const char* line : {"1", "b", "store", "items", "rush pack", "increase"}) player.type(line);
  EXPECT_THAT(player.page(), HasSubstr("buy for 120 diamonds"));
  player.click("increase", 2);
  EXPECT_THAT(player.page(), Not(HasSubstr("buy for 180 diamonds"))) << "a held button repeats";
  player.type("buy");
  EXPECT_THAT(player.page(), HasSubstr("click once to confirm"));
}

TEST(Terminal, TheTabKeySelectsADialogsFirstChoice) {
  Player player(40);
  for (const char* line : {"1", "b", "players", "rocchessa", "level up"}) player.type(line, 2);
  ASSERT_THAT(player.page(), HasSubstr("Basic EXP Card     x25"));
  player.press(TerminalInput::Key::Next);
  player.type("", 2);
  EXPECT_THAT(player.page(), HasSubstr("Basic EXP Card     x24"));
}

TEST(Terminal, ACardIsOnlyUsedAfterAConfirmationIfExperienceWouldBeLost) {
  Player player(40);
  for (const char* line : {"1", "b", "players", "rocchessa", "level up", "advanced"}) player.type(line, 2);
  EXPECT_THAT(player.page(), AllOf(HasSubstr("Advanced EXP Card  x2"), HasSubstr("click once to confirm")));
  EXPECT_THAT(player.keyHints(), Not(HasSubstr("repeat")));
  player.type("", 2);
  EXPECT_THAT(player.page(), HasSubstr("Advanced EXP Card  x1"));
}

TEST(Terminal, EnterTakesTheTutorialsSuggestionOnlyIfItIsFree) {
  Player player(20);
  const auto square = pageOverAll();
  Ui<VmButton> stay{&*square, "btnStay"}, go{&*square, "btnGo"};
  Ui<Node> arrow{go, "guideArrow"};
  int gone = 0;
  stay->onClick([] {});
  go->onClick([&] { ++gone; });
  stage().root().add(square);
  player.look(3);
  player.type("");
  EXPECT_EQ(gone, 1) << player.page();
  Ui<Price> price{go, "price", "m"};
  price->set("500");
  player.look(3);
  player.type("");
  EXPECT_EQ(gone, 1) << player.page();
  EXPECT_THAT(player.page(), HasSubstr("Press Tab to select \"go for 500 money\""));
  player.press(TerminalInput::Key::Next);
  player.type("");
  EXPECT_EQ(gone, 2) << "the player has selected it";
}

// Reading a long page takes processor time.
TEST(Terminal, APageIsReadOnlyEveryFewSecondsWhileNothingHappens) {
  struct RecordingButton : VmButton {
    mutable std::set<double> readAt;
    bool accepts(MessageKind kind) const override {
      readAt.insert(hostTime().realTime);
      return VmButton::accepts(kind);
    }
  };
  Player player(20);
  const auto page = pageOverAll();
  Ui<RecordingButton> button{&*page, "btnStart"};
  button->onClick([] {});
  stage().root().add(page);
  const auto readsIn = [&](double seconds) {
    button->readAt.clear();
    player.look(seconds);
    return button->readAt.size();
  };
  player.look(10);
  EXPECT_LE(readsIn(10), 5U);
  player.press(TerminalInput::Key::Down);
  EXPECT_GE(readsIn(0.5), 10U) << "at once";
}

TEST(Terminal, ThePageStaysVisibleDuringARequestThatTheGameSendsByItself) {
  Player player(20);
  const auto page = pageOverAll();
  Ui<Text> offers{&*page, "offers"};
  offers->set("Three offers");
  stage().root().add(page);
  for (int phase = 0; phase < 8; ++phase) {
    player.look(8 + phase / 8.0);
    offers->hide();
    for (int i = 0; i < 16; ++i) {
      player.look(frameTime);
      ASSERT_THAT(player.shownPage(), HasSubstr("Three offers")) << phase;
    }
    offers->show();
  }
}

TEST(Terminal, AShortMessageAppearsEvenIfThePlayerHasDoneNothingForLong) {
  Player player(20);
  for (int count = 1; count < 6; ++count) {
    player.look(8 + count / 2.0);
    showToast(format("Rain number %d", count).c_str());
    player.look(3);
    EXPECT_THAT(player.shownPage(), HasSubstr(format("Rain number %d", count)));
  }
}

// A phone shows them one after another.
TEST(Terminal, ShowsAllEventBannersTogetherInsteadOfOneByOne) {
  Player player(20);
  for (const char* line : {"1", "b"}) player.type(line);
  const auto hasAll = AllOf(HasSubstr("New Faces"), HasSubstr("Match Bets"), HasSubstr("World Boss"));
  for (int i = 0; i < 3; ++i, player.look(6)) EXPECT_THAT(player.page(), hasAll);
  for (const char* line : {"grounds", "b"}) player.type(line, 3);
  EXPECT_THAT(player.page(), hasAll) << "after a return";
}

TEST(Terminal, EnterOnAnEmptyPageDoesNotAffectTheNextPage) {
  Player player(20);
  const auto black = pageOverAll();
  Ui<Node> story{&*black, "story"};  // the title of the page
  Ui<VmButton> next{&*black, "btnNext"};
  int turned = 0;
  next->onClick([&] { ++turned; });
  next->hide();
  stage().root().add(black);
  player.look(3);
  for (int page = 0; page < 3; ++page) {  // in different frames
    player.look(2 + page * frameTime);
    player.type("");
    next->show();
    player.look(1);
    EXPECT_EQ(turned, page);
    player.type("");
    EXPECT_EQ(turned, page + 1);
    next->hide();
  }
}

TEST(Terminal, EnterWorksAsSoonAsTheFirstPageAppears) {
  Player player(20, 0.6);
  ASSERT_THAT(player.page(), HasSubstr("WELCOME"));
  player.type("");
  EXPECT_THAT(player.page(), Not(HasSubstr("WELCOME")));
}

TEST(Terminal, InputRightAfterADialogOpensDoesNotCloseIt) {
  Player player(20);
  for (const char* line : {"", "b"}) {
    showAlertPop("tips", "News!");
    player.look(0.1);
    player.type(line);
    EXPECT_THAT(player.page(), AllOf(HasSubstr("The page has just changed"), HasSubstr("News!"))) << line;
    player.type(line);
    EXPECT_THAT(player.page(), Not(HasSubstr("News!"))) << line;
  }
}

TEST(Terminal, ALineTypedJustBeforeADialogOpensDoesNotCloseIt) {
  Player player(40);
  for (const char* line : {"1", "b", "store"}) player.type(line);
  player.type("b", 0);
  showAlertPop("tips", "News!");
  player.look(2);
  EXPECT_THAT(player.page(), AllOf(HasSubstr("The page has just changed"), HasSubstr("News!")));
}

TEST(Terminal, ALineTypedDuringARequestDoesNotCloseTheNoticeThatTheRequestHasFailed) {
  Player player(40);
  for (const char* line : {"1", "b"}) player.type(line);
  player.type("store", frameTime);
  clickGate().lock();
  player.type("1", 5);
  showAlertPop("tips", "No answer!");
  clickGate().unlock();
  player.look(2);
  EXPECT_THAT(player.page(), AllOf(HasSubstr("The page has just changed"), HasSubstr("No answer!")));
}

TEST(Terminal, ShowsALevelUpUntilThePlayerPressesEnter) {
  Player player(5);
  for (const char* line : {"1", "b"}) player.type(line);
  announceLevelUp({.befLvl = 2, .aftLvl = 3, .befSp = 100, .aftSp = 120});
  player.look(60);
  EXPECT_THAT(player.page(), AllOf(HasSubstr("LEVEL UP"), HasSubstr("New level 3")));
  player.type("", 0.5);
  EXPECT_THAT(player.page(), Not(HasSubstr("LEVEL UP")));
}

// A phone shows a notice for a second, while the player may still look at the keyboard.
TEST(Terminal, ANoticeStaysVisibleUntilThePlayerDoesSomethingElse) {
  Player player(1);
  for (const char* line : {"1", "b", "grounds"}) player.type(line);
  player.look(60);
  EXPECT_THAT(player.page(), HasSubstr("Unlocks at squad level 10."));
  for (const char* line : {"grounds", "mail"}) player.type(line, 0.5);
  EXPECT_THAT(player.page(), Not(HasSubstr("Unlocks at squad level 10.")))
      << "must disappear after the player's next steps";
}

// The previous notice may still be visible.
TEST(Terminal, ARepeatedNoticeReplacesThePreviousOne) {
  Player player(1);
  for (const char* line : {"1", "b"}) player.type(line);
  for (int i = 0; i < 3; ++i) {
    player.type("grounds", 0.7);
    EXPECT_THAT(player.page(), testing::EndsWith(" \nUnlocks at squad level 10.")) << i;
  }
}

TEST(Terminal, AWarningAboutAFullDiskStaysVisibleOnEveryPage) {
  Player player(0);
  player.warn("The disk is full.");
  EXPECT_THAT(player.page(), AllOf(HasSubstr("The disk is full."), HasSubstr("Select with arrows")));
  player.type("1 Ann");
  EXPECT_THAT(player.page(), HasSubstr("The disk is full."));
  player.type("q");
  EXPECT_THAT(player.page(),
              AllOf(HasSubstr("The disk is full. You will lose unsaved changes if you leave now."),
                    Not(HasSubstr("the match is paused"))));
  EXPECT_FALSE(player.hasLeft());
  player.type("q");
  EXPECT_TRUE(player.hasLeft());
}

TEST(Terminal, AStoryStageShowsItsTasksRewardsAndEnergyCost) {
  Player player(1);
  goToTheStory(player);
  player.type("");  // where the hand points
  EXPECT_THAT(player.keyHints(), testing::StartsWith("Enter: start"));
  player.click("●1-1");
  EXPECT_THAT(player.keyHints(), testing::StartsWith("Enter: start")) << "the tutorial still points there";
  player.click("players");
  player.type("b", 3);
  EXPECT_THAT(player.keyHints(), testing::StartsWith("Enter: start"));
  for (const char* line :
       {"STORY", "\nStage  1-1 Portugal, season 1, matchday 1  FC Aldeiral B  Opponent's power 131\n",
        "▸start  Energy: 10, or 2 if you don't win  Attempts 20/20", "] replay the story\n",
        "Rush tickets 15\n", "\nHow to earn stars (three stars unlock rush)\n Win the match ",
        "\nPossible rewards\n", "\nChapter  The Empty Ground  Chapter 1  ", "\nStages\n", "●1-1", "  b back"})
    EXPECT_THAT(player.page(), HasSubstr(line));
}

TEST(Terminal, PagesFitIntoWindowsOfAnySize) {
  Player player(20);
  const auto expectFits = [&] {
    for (const Window least : {Window{4, 19}, {9, 29}, {23, 79}, {199, 399}}) {
      const std::vector<std::string> lines = split(player.page(least), "\n");
      EXPECT_LE(lines.size(), least.rows) << player.page(least);
      for (const std::string& line : lines) EXPECT_LE(displayWidth(line), least.columns) << line;
    }
  };
  for (const char* line :
       {"", "b", "profile", "b", "line-up", "b", "store", "b", "play", "league", "1", "2"}) {
    player.type(line);
    expectFits();
  }
}

TEST(Terminal, AMatchWithASubstitutionCanBePlayedByTyping) {
  Player player(1);
  goToTheStory(player);
  player.type(player.numberOf("start"));
  player.continueUntilOffered("substitute");
  player.type(player.numberOf("substitute"));
  player.type(player.numberOf("\\S+ +CFW"));
  player.type(player.numberOf("\\S+ +CFW") + " > " + player.numberOf("\\S+ +[A-D] +\\d+"));
  const int leftAt = player.minute();
  const auto isHeld = [&] {
    player.look(60);
    EXPECT_THAT(player.page(), HasSubstr("(the match is paused)"));
    return player.minute() == leftAt;
  };
  EXPECT_TRUE(isHeld());
  EXPECT_THAT(player.page(), HasSubstr("Substitutions: 1/3"));
  player.type("b");
  player.type(player.numberOf("save"), 0);
  player.type("q");
  EXPECT_THAT(player.page(), HasSubstr("won't count if you leave"));
  EXPECT_TRUE(isHeld());
  player.type("");
  EXPECT_FALSE(player.hasLeft());

  player.continueUntilOffered("pass");
  const std::string page = player.page();
  EXPECT_THAT(page, AllOf(HasSubstr("Your choice"), HasSubstr("┌──"), Not(HasSubstr("skip the scene"))));
  EXPECT_THAT(player.page({15, 49}), AllOf(HasSubstr("Your choice"), HasSubstr("┌──")));
  EXPECT_LE(split(player.page({4, 19}), "\n").size(), 4);
  EXPECT_TRUE(std::regex_search(page, std::regex("\\[\\d+\\].pass to +\\S+ +\\d+%"))) << page;
  EXPECT_TRUE(std::regex_search(page, std::regex("\\[(u|d|l|r)[lr]?\\].dribble +\\1"))) << page;
  const auto lines = split(page, "\n");
  EXPECT_EQ(lines.size(), window.rows) << page;
  for (const std::string& line : lines) EXPECT_LE(utf8len(line), window.columns) << line;

  player.type("", 0.1);
  EXPECT_THAT(player.page(), HasSubstr("Select something")) << "the match is paused";
  for (int i = 0; i < 5 && player.keyHints().find("pass") == std::string::npos; ++i)
    player.press(TerminalInput::Key::Down);
  EXPECT_THAT(player.keyHints(), testing::ContainsRegex("Enter: pass to [A-Z]"));
  for (int i = 0; i < 20; ++i) player.press(TerminalInput::Key::Down);
  EXPECT_THAT(player.keyHints(), testing::ContainsRegex("Enter: (pass|dribble|shoot)"))
      << "the arrows must not lead to the menu, which can end the match";

  // A click on the menu during a decision takes effect when the decision has been made.
  player.click("tactics");
  EXPECT_THAT(player.page(), HasSubstr("when play continues"));
  const std::string pass = player.numberOf("pass");
  for (const auto& [menu, gap] : {std::pair{"t", 0.0}, {"c", 0.1}, {"t", 0.8}}) {
    player.type(menu, gap);
    player.type(pass);
    EXPECT_EQ(player.numberOf("pass"), pass) << "the player typed the number for the page after " << menu;
  }
  player.type(pass);
  player.look(10);
  EXPECT_THAT(player.page(), HasSubstr("TACTICS"));
  player.press(TerminalInput::Key::Down);
  EXPECT_THAT(player.keyHints(), HasSubstr("Left/Right: focus"));
  player.type("");
  EXPECT_THAT(player.page(), HasSubstr("TACTICS"))
      << "nothing can be confirmed yet, but Enter must not cancel";
  player.click("left back goes forward");
  player.press(TerminalInput::Key::Next);
  EXPECT_THAT(player.keyHints(), HasSubstr("right midfielder goes forward")) << "the selection must stay";
  player.type("b");
  player.type(pass);
  EXPECT_THAT(player.page(), HasSubstr("Nothing here is called " + pass + '.'))
      << "the number of a hidden choice selects no other choice";

  // The clock stops at the end of a half, and never runs backwards.
  int minute = 0;
  for (int i = 0; i < 1000 && player.page().find("Break") == std::string::npos; ++i) {
    player.wait(0.5);
    const int now = player.minute();
    EXPECT_TRUE(minute <= now && now <= 45) << player.page();
    minute = now;
  }
  EXPECT_EQ(minute, 45);
  player.press(TerminalInput::Key::Next);
  EXPECT_THAT(player.page(), testing::ContainsRegex("\\[[a-z]\\] continue"))
      << "Enter takes the selected choice";

  // The server plays the rest of a match that is skipped.
  player.continueUntilOffered("skip the match");
  player.typeAndConfirm(player.numberOf("skip the match"), 8);
  std::smatch score;
  const std::string end = player.page();
  ASSERT_TRUE(std::regex_search(end, score, std::regex("Score (\\d+) - (\\d+)"))) << end;
  EXPECT_THAT(end, HasSubstr(" " + score.str(1) + "-" + score.str(2) + " ")) << "in the title, too";
  player.type("q");
  EXPECT_TRUE(player.hasLeft()) << "nothing can be lost any more";
}

TEST(Terminal, TheLineUpDoesNotOpenAfterAMatchThatThePlayerSkips) {
  Player player(1);
  goToTheStory(player);
  player.type(player.numberOf("start"));
  player.continueUntilOffered("pass to");
  player.type("c");
  player.typeAndConfirm("k", 8);
  EXPECT_THAT(player.page(), AllOf(HasSubstr("You have"), Not(HasSubstr("LINE-UP"))));
}

TEST(Terminal, TheHelpStopsNothingOutsideMatches) {
  Player player(50);
  for (const char* line : {"1", "b", "activities", "lucky wheel"}) player.type(line);
  player.type("spin the wheel", 0.5);
  player.type("?", 10);
  EXPECT_THAT(player.page(), HasSubstr("CONGRATULATIONS"));
}

TEST(Terminal, TheDecisionCountdownPausesWhileThePlayerTypesOrReadsTheHelp) {
  Player player(1);
  goToTheStory(player);
  player.type(player.numberOf("start"));
  player.continueUntilOffered("pass");
  const auto secondsLeft = [&] {
    std::smatch found;
    const std::string page = player.page();
    return std::regex_search(page, found, std::regex("Seconds left (\\d+)")) ? std::stoi(found[1]) : -1;
  };
  player.look(frameTime, "pas");
  const int left = secondsLeft();
  player.look(30, "pas");
  EXPECT_EQ(secondsLeft(), left) << player.page();
  player.type("?", 30);
  EXPECT_EQ(secondsLeft(), left) << player.page();
  EXPECT_THAT(player.page(), HasSubstr("pass to number 8"));
  player.type("", 2);
  EXPECT_LT(secondsLeft(), left);
}

TEST(Terminal, StartsAMatchWhenThePlayerPressesEnter) {
  Player player(1);
  goToTheStory(player);
  player.type(player.numberOf("start"), 0.5);
  EXPECT_THAT(player.page(), AllOf(HasSubstr("Kick-off"), HasSubstr("continue")));
  player.type("", 0.5);
  EXPECT_THAT(player.page(), Not(HasSubstr("Kick-off")));
  player.type("shoelaces", 0.5);
  EXPECT_THAT(player.page(), HasSubstr("Nothing here is called"));
  player.look(10);
  EXPECT_THAT(player.page(), Not(HasSubstr("Nothing here is called"))) << "a match doesn't wait";
}

TEST(Terminal, TheSkipCommandFirstSkipsTheLineUpsAndThenTheMatch) {
  Player player(1);
  goToTheStory(player);
  player.type(player.numberOf("start"));
  player.type("");
  const auto comes = [&] { return player.page().find("[Enter] skip the line-ups") != std::string::npos; };
  for (int i = 0; i < 50 && !comes(); ++i) player.look(0.5);
  player.type("skip", 3);
  EXPECT_THAT(player.page(), HasSubstr("skip the match (1 rush ticket)"));
  player.typeAndConfirm("skip", 3);
  EXPECT_THAT(player.page(), AllOf(HasSubstr("You have "), Not(HasSubstr("\n\"")))) << "no commentary";

  player.look(5);
  EXPECT_THAT(player.page(), HasSubstr("[Enter] continue"));
  player.press(TerminalInput::Key::Down);
  EXPECT_THAT(player.keyHints(), AllOf(HasSubstr("Enter: highlights"), Not(HasSubstr("play on"))));
  EXPECT_THAT(player.page(), AllOf(Not(HasSubstr("[Enter]")), Not(HasSubstr("paused"))));
  player.type("");
  EXPECT_THAT(player.page(), AllOf(HasSubstr("Not recorded: "), Not(HasSubstr("Select the goals"))));
}

TEST(Terminal, OnlyASecondClickSkipsTheMatchAndPaysTheTicket) {
  Player player(1);
  goToTheStory(player);
  player.type(player.numberOf("start"));
  player.continueUntilOffered("skip the match");
  player.click("skip the match");
  EXPECT_THAT(player.page(), AllOf(HasSubstr("click once"), HasSubstr("paused")));
  player.clickAgain(0, 5);
  EXPECT_THAT(player.page(), HasSubstr("You have "));
}

TEST(Terminal, GoingBackContinuesAPausedMatchInASimpleTerminalInsteadOfGivingItUp) {
  Player player(20);
  goToTheStory(player);
  player.type(player.numberOf("start"));
  player.continueUntilOffered("skip the match");
  terminalFeatures.needsTranscript = true;
  player.type("skip");
  player.type("b");
  EXPECT_THAT(player.page(), Not(HasSubstr("It will count as a defeat.")));
  player.type("b");
  EXPECT_THAT(player.page(), HasSubstr("It will count as a defeat."));
  terminalFeatures = {};
}

TEST(Terminal, TheEnterHintNamesTheChoiceThatThePlayerIsTyping) {
  Player player(40);
  for (const char* line : {"1", "b"}) player.type(line);
  EXPECT_THAT(player.keyHints(), HasSubstr("Enter: play"));
  player.look(1, "line-up");
  EXPECT_THAT(player.keyHints(), HasSubstr("Enter: line-up"));
  player.look(1, "nonsense");
  EXPECT_THAT(player.keyHints(), Not(HasSubstr("Enter")));
}

TEST(Terminal, ChoosingAShotDoesNotDuplicateTheMatchMenu) {
  Player player(1);
  goToTheStory(player);
  player.type(player.numberOf("start"));
  for (int i = 0; i < 300 && player.page().find("Choose a shot") == std::string::npos; ++i) player.type("");
  ASSERT_THAT(player.page(), HasSubstr("Choose a shot"));
  EXPECT_EQ(split(player.page(), "substitute").size(), 2U) << player.page();
}

TEST(Terminal, ThePlayerCanTypeTheDirectionOfAShotBeforeItAppears) {
  Player player(1);
  goToTheStory(player);
  player.type(player.numberOf("start"));
  player.continueUntilOffered("shoot +from");
  player.type("s", 0.1);
  player.type("sl", 3);
  EXPECT_THAT(player.page(), AllOf(HasSubstr("Shot "), Not(HasSubstr("shoot left"))));
  player.type("sl", 0.3);
  EXPECT_THAT(player.page(), HasSubstr("Nothing here is called")) << "there is no shot to wait for";
}

// The menu works only after the shot, so the match must continue.
TEST(Terminal, AMatchPausedDuringAShotCanBeSkipped) {
  Player player(1);
  goToTheStory(player);
  player.type(player.numberOf("start"));
  player.continueUntilOffered("shoot straight");
  player.type("shoot straight", 1);
  player.press(TerminalInput::Key::Next);
  EXPECT_THAT(player.keyHints(), HasSubstr("Enter: tactics"));
  player.typeAndConfirm("skip", 8);
  EXPECT_THAT(player.page(), HasSubstr("You have "));
}

// A decision hides the menu, but the player has read the price before.
TEST(Terminal, AMatchCanBeSkippedDuringADecision) {
  Player player(1);
  goToTheStory(player);
  EXPECT_THAT(player.page(), HasSubstr("Rush tickets 15"));
  player.type(player.numberOf("start"));
  player.continueUntilOffered("pass");
  player.typeAndConfirm("skip", 3);
  EXPECT_THAT(player.page(), AllOf(HasSubstr("You have "), Not(HasSubstr("when play continues"))))
      << "the match must not wait for the decision";
  for (int i = 0; i < 20 && player.page().find("Rush tickets") == std::string::npos; ++i) player.type("");
  EXPECT_THAT(player.page(), HasSubstr("Rush tickets 14"));
}

TEST(Terminal, DrillsCanBePlayedByTyping) {
  Player player(20);
  for (const char* line : {"1", "b"}) player.type(line);
  const auto begin = [&](const char* drill, double secondsAfterRules = 1.5) {
    player.type("open ui/controllers/training/TrainCtrl");
    for (const char* words : {drill, "\\S+ \\S+ +A "}) player.type(player.numberOf(words));
    player.typeAndConfirm(player.numberOf("play the drill"));
    player.type("b", secondsAfterRules);  // closes the rules
  };
  const auto isOver = [&] { return !player.numberOf("continue").empty(); };

  begin("shoot", 0.4);
  EXPECT_THAT(player.page(), testing::ContainsRegex("Misses left 3, then the drill ends\\.\n"
                                                    ".*shoot left \\((nobody|boards|keeper)\\)"));
  player.type(player.numberOf("shoot left"));
  EXPECT_THAT(player.page(), Not(HasSubstr("has just changed"))) << "the player has seen the goal";
  std::set<size_t> columnsOfLastChoice;
  for (int i = 0; i < 200 && !isOver(); ++i) {
    for (const std::string& line : split(player.page(), "\n"))
      if (const size_t column = line.find("shoot right"); column != line.npos)
        columnsOfLastChoice.insert(column);
    player.type(player.numberOf("shoot left"));
  }
  EXPECT_EQ(columnsOfLastChoice.size(), 1u) << "the mouse would hit another choice";
  player.type("");
  EXPECT_THAT(player.page(), HasSubstr("Drills left 4"));

  begin("tackling");
  constexpr const char* taps[] = {"left", "right", "", ""};
  for (int i = 0; i < 200 && !isOver(); ++i) player.type(taps[i % std::size(taps)], 0.2);
  EXPECT_THAT(player.page(), HasSubstr("now level")) << "the tackle must have succeeded";

  begin("goalkeeping");
  for (int i = 0; i < 50 && player.keyHints().find("Enter: to the ball") == std::string::npos; ++i)
    player.look(0.1);
  player.type("", 3);
  EXPECT_THAT(player.page(), AllOf(Not(HasSubstr(" > 9")), HasSubstr("Score 1")));
}

TEST(Terminal, ANumberThatFitsNoChoiceOrSeveralIsExplained) {
  Player player(40);
  for (const char* line : {"1", "b"}) player.type(line);
  const std::string market = player.numberOf("transfer market");
  player.type(market + " 5");
  EXPECT_THAT(player.page(), AllOf(HasSubstr("HOME"), HasSubstr("transfer market isn't a text field.")));
  player.type(market);
  const std::string row = player.numberOf("\\S+ \\S+ +[SABCD]");
  player.type(row);
  EXPECT_THAT(player.page(),
              AllOf(HasSubstr("Which one: " + row + "a "), HasSubstr(" details, " + row + "b ")));
}

TEST(Terminal, NumbersStartAgainWhenThePlayerReturnsToAPageWithoutFixedNumbers) {
  Player player(40);
  for (const char* line : {"1", "b", "activities", "daily gift", "lucky wheel", "help", "b"})
    player.type(line);
  EXPECT_NE(player.numberOf("spin the wheel"), "1") << "a dialog must not give the page new numbers";
  for (const char* line : {"b", "activities"}) player.type(line);
  EXPECT_EQ(player.numberOf("spin the wheel"), "1") << player.page();
}

TEST(Terminal, AcceptsTypingAheadExceptForPurchases) {
  Player player(40);
  for (const char* line : {"play", "close"}) player.type(line);
  const auto typeFast = [&](const char* first, const char* second) {
    player.type(first, frameTime);
    player.type(second, 3);
  };
  typeFast("line-up", "tactics");
  EXPECT_THAT(player.page(), HasSubstr("TACTICS"));
  player.type("b");
  typeFast("energy", "buy");
  EXPECT_THAT(player.page(), AllOf(HasSubstr("to confirm"), HasSubstr("left today: 2/2")));
  player.type("");
  EXPECT_THAT(player.page(), HasSubstr("left today: 1/2"));
  for (const char* line : {"b", "b", "store"}) player.type(line);
  typeFast("recruit ten", "1");
  EXPECT_THAT(player.page(), AllOf(HasSubstr("Recruit ten players"), HasSubstr("has just changed")));
}

TEST(Terminal, EachTypedLineActsOnThePageToWhichThePreviousOneHasLed) {
  const std::pair<std::vector<std::string>, std::string> cases[] = {
      {{"store", "b", "players"}, "PLAYERS "},
      {{"transfer market", "b", "players"}, "PLAYERS "},  // opens after a reply
      {{"store", "2"}, "●items"},
      {{"players", "n"}, "2 of 2"},
      {{"line-up", "tactics", "b", "b", "tasks"}, "TASKS"},
      {{"Meusonnet", "next player", "stickers"}, "Chascomar's Stickers"},  // an animation delays the second
      {{"chat", "message", "q"}, "message: \"q\""},
      {{"players", "?"}, "Arrows, Tab    select"},
      {{"line-up", "11 > 12", "b", "1", "b"}, "SAVE CHANGES"},  // the player couldn't expect this question
      {{"store", "shoelaces", "b"}, "Nothing here is called \"shoelaces\"."}};
  for (const auto& [gap, replyDelay] : {std::pair{frameTime, 0.0}, {0.1, 0.0}, {0.1, 0.7}})
    for (const auto& [lines, result] : cases) {
      Player player(40);
      for (const char* line : {"1", "b"}) player.type(line);
      player.slowDownReplies(replyDelay);
      for (const std::string& line : lines) player.type(line, gap);
      player.look(3);
      EXPECT_THAT(player.page(), HasSubstr(result)) << join(lines, ", ") << " every " << gap << " s";
    }
}

TEST(Terminal, ASlowComputerLosesNoTypedLine) {
  for (const double secondsPerFrame : {0.1, 0.15, 0.2}) {
    Player player(40);
    for (const char* line : {"1", "b"}) player.type(line);
    player.secondsPerFrame = secondsPerFrame;
    for (const char* line : {"store", "b", "players", "b", "tasks", "b", "friends"}) player.type(line, 0);
    player.look(10);
    EXPECT_THAT(player.page(), HasSubstr("FRIENDS")) << secondsPerFrame;
  }
}

TEST(Terminal, AsksForPatienceOnlyIfALineTakesLong) {
  Player player(40);
  for (const char* line : {"1", "b"}) player.type(line);
  for (const char* line : {"store", "b", "players", "b", "tasks", "b", "mail", "b"}) player.type(line, 0);
  for (double seconds = 0; seconds < 4; seconds += 0.1) {
    player.look(0.1);
    EXPECT_THAT(player.page(), Not(HasSubstr("One moment")));
  }
  EXPECT_THAT(player.page(), HasSubstr("HOME"));
}

TEST(Terminal, ThePlayerCanCancelALineOrQuitWhileARequestHangs) {
  Player player(40);
  for (const char* line : {"1", "b", "friends"}) player.type(line);
  clickGate().lock();
  player.type("find friends");
  player.press(TerminalInput::Key::Escape);
  EXPECT_THAT(player.page(), HasSubstr("You have cancelled your last choice."));
  clickGate().unlock();
  player.look(2);
  EXPECT_THAT(player.page(), AllOf(HasSubstr("HOME"), Not(HasSubstr("Nothing here"))));
  clickGate().lock();
  player.type("find friends", 0.1);
  player.type("q");
  EXPECT_TRUE(player.hasLeft());
}

TEST(Terminal, ALineThatHasWaitedLongShowsItsEffectAtOnce) {
  Player player(40);
  for (const char* line : {"1", "b", "store"}) player.type(line);
  clickGate().lock();
  player.type("items", 8);
  clickGate().unlock();
  player.look(0.5);
  EXPECT_THAT(player.shownPage(), HasSubstr("●items"));
}

// "b" could also be the start of "buy".
TEST(Terminal, ALineTypedRightAfterBIsCarriedOut) {
  Player player(40);
  for (const char* line : {"1", "b", "energy"}) player.type(line);
  ASSERT_NE(player.numberOf("buy"), "") << player.page();
  player.type("b", 0);
  player.type("store", 2);
  EXPECT_THAT(player.page(), HasSubstr("STORE"));
}

TEST(Terminal, AWaitingNumberSelectsNothingIfItsChoiceHasChanged) {
  Player player(20);
  const auto club = pageOverAll();
  Ui<Node> name{&*club, "club"};
  Ui<VmButton> rest{&*club, "btnRest"}, button{&*club, "btnMember"};
  Ui<Text> words{button, "words"};
  words->set("visit Bob");
  int count = 0;
  rest->onClick([] {});
  button->onClick([&] { ++count; });
  stage().root().add(club);
  player.look(3);
  const std::string number = player.numberOf("visit bob");
  ASSERT_NE(number, "");
  clickGate().lock();
  player.type(number, 0.3);
  words->set("remove Cem");
  player.look(0.3);
  clickGate().unlock();
  player.look(1);
  EXPECT_EQ(count, 0) << player.page();
  player.type(number);
  EXPECT_EQ(count, 1) << player.page();
}

TEST(Terminal, AClickDoesNotOvertakeATypedLine) {
  Player player(40);
  for (const char* line : {"1", "b", "store"}) player.type(line);
  clickGate().lock();
  player.type("friends' tips", 0.3);
  player.click("items", 0.1);
  EXPECT_THAT(player.page(), HasSubstr("One moment..."));
  clickGate().unlock();
  player.look(3);
  EXPECT_THAT(player.page(), AllOf(HasSubstr("●recruit players"), HasSubstr("●friends' tips")));
}

// The second row moves up after an answer to the first.
TEST(Terminal, InputTypedAheadReachesTheIntendedRowEvenIfRowsMoveUp) {
  Player player(40);
  for (const char* line : {"1", "b", "friends", "find", "friend requests"}) player.type(line);
  player.type("1b", 0.5);
  player.type("2b", 3);
  EXPECT_THAT(player.page(), AllOf(Not(HasSubstr("Dunmere")), HasSubstr("Norneth")));
}

TEST(Terminal, RowsKeepTheirNumbersWhenARowAboveDisappears) {
  Player player(40);
  for (const char* line : {"1", "b", "friends", "find", "friend requests"}) player.type(line);
  const std::string number = player.numberOf(" *Norneth");
  ASSERT_NE(number, "") << player.page();
  player.type("1b");
  EXPECT_EQ(player.numberOf(" *Norneth"), number) << player.page();
}

// "skip" may have been meant for a replay that has just ended.
TEST(Terminal, DoesNotPayIfTheTypedWordMeantAnotherChoiceAMomentAgo) {
  Player player(20);
  const auto stall = pageOverAll();
  Ui<Node> stand{&*stall, "stand"};  // the title of the page
  Ui<VmButton> taste{&*stall, "btnTakeASip"}, take{&*stall, "btnTakeIt"};
  Ui<Price> price{take, "price", "m"};
  price->set("500");
  int taken = 0;
  taste->onClick([] {});
  take->onClick([&] { ++taken; });
  stage().root().add(stall);
  player.look(3);
  player.type("take");
  taste->hide();
  player.look(0.5);
  player.type("take");
  EXPECT_EQ(taken, 0) << player.page();
  player.type("");
  EXPECT_EQ(taken, 1) << player.page();
}

TEST(Terminal, DoesNotAcceptAnAnswerBeforeThePlayerCanReadTheQuestion) {
  Player player(40);
  int bought = 0;
  showConfirmPop("tips", "Milk?", [] {});
  player.look(3);
  showConfirmPop("tips", "A castle?", [&] { ++bought; });
  player.look(0.4);
  player.type("1");
  EXPECT_EQ(bought, 0);
  player.type("1");
  EXPECT_EQ(bought, 1);
}

TEST(Terminal, ThePlayerCanTypeAChoicesNameInsteadOfItsNumber) {
  Player player(40);
  for (const char* line : {"play", "close", "line-up", "tact"}) player.type(line);
  EXPECT_THAT(player.page(), HasSubstr("TACTICS"));
  player.type("tempo");
  EXPECT_THAT(player.page(), HasSubstr("Type a number from 1 to 5."));
  player.type("tempo 5");
  EXPECT_THAT(player.page(), testing::ContainsRegex("patient  (─)+●  fast"));
  for (const char* line : {"focus 1", "wing 1"}) player.type(line);
  EXPECT_THAT(player.page(), testing::ContainsRegex("wing  +─●──  +left"));
  player.type("tempo slow");
  EXPECT_THAT(player.page(),
              AllOf(HasSubstr("Type a number from 1 to 5."), testing::ContainsRegex("patient  (─)+●  fast")));
  for (int i = 0; i < 2; ++i) {
    player.type("left back stays on");
    EXPECT_THAT(player.page(), HasSubstr("■left back stays"));
  }
  player.type("left");
  EXPECT_THAT(player.page(), HasSubstr("Which one: "));
  player.type("shoelaces");
  EXPECT_THAT(player.page(), HasSubstr("Nothing here is called \"shoelaces\"."));
  player.type("clear line-up");
  EXPECT_THAT(player.page(), HasSubstr("Close this window first.")) << "the line-up is below it";
  player.type("cancel");
  EXPECT_THAT(player.page(), AllOf(HasSubstr("LINE-UP"), Not(HasSubstr("shoelaces"))));
}

TEST(Terminal, EnterClosesADialogWithoutChoices) {
  Player player(40);
  for (const char* line : {"play", "sign", "", "play", "arena", "daily rewards"}) player.type(line);
  EXPECT_THAT(player.page(), HasSubstr("DAILY REWARDS"));
  player.type("");
  EXPECT_THAT(player.page(), HasSubstr("ARENA"));

  const auto rules = pageOverAll();
  Ui<Text> text{&*rules, "text"};
  text->set(join(std::vector<std::string>(30, "A line."), "\n"));
  Ui<VmButton> close{&*rules, "btnClose"};
  close->onClick([&] { rules->destroy(); });
  stage().root().add(rules);
  player.look(2);
  const std::string first = player.page();
  player.type("");
  EXPECT_THAT(player.page(), AllOf(HasSubstr("A line."), Not(first))) << "there is more to read";
  player.type("");
  EXPECT_THAT(player.page(), HasSubstr("ARENA"));
}

// The player may press Enter for something else, or before he has read the question.
TEST(Terminal, EnterAnswersASurprisingQuestionOnlyAfterThePlayerSelectsTheAnswer) {
  Player player(40);
  for (const char* line : {"1", "b"}) player.type(line, 3);
  int bought = 0;
  showConfirmPop("tips", "Milk?", [&] { ++bought; });
  player.look(0.7);
  for (int i = 0; i < 3; ++i) player.type("");
  EXPECT_EQ(bought, 0) << player.page();
  EXPECT_THAT(player.keyHints(), HasSubstr("Tab, then Enter: OK"));
  player.press(TerminalInput::Key::Next);
  player.type("");
  EXPECT_EQ(bought, 1) << player.page();
}

TEST(Terminal, ASurprisingQuestionIgnoresClicksAndNumbersForASecond) {
  Player player(40);
  for (const char* line : {"1", "b"}) player.type(line);
  for (const bool isClick : {true, false}) {
    const auto answer = [&] { isClick ? player.click("OK") : player.type("1"); };
    int bought = 0;
    player.type("activities", 0.7);
    showConfirmPop("tips", "Milk?", [&] { ++bought; });
    player.look(0.5);
    answer();
    EXPECT_EQ(bought, 0) << player.page();
    answer();
    EXPECT_EQ(bought, 1) << player.page();
    player.type("b");
  }
}

// The arrow key and Enter were meant for the match.
TEST(Terminal, AnArrowKeyDoesNotSelectTheAnswerToAQuestionThatHasJustSurprisedThePlayer) {
  Player player(20);
  goToTheStory(player);
  player.type(player.numberOf("start"));
  player.continueUntilOffered("skip the match");
  for (const auto key : {TerminalInput::Key::Escape, TerminalInput::Key::Next}) {
    player.press(key);
    player.look(0.6);
  }
  ASSERT_THAT(player.page(), HasSubstr("It will count as a defeat."));
  player.type("");
  EXPECT_THAT(player.page(), HasSubstr("It will count as a defeat."));
}

TEST(Terminal, EnterSavesAChangedLineUpAfterEsc) {
  Player player(40);
  for (const char* line : {"1", "b", "line-up", "11 > 12"}) player.type(line);
  for (const auto key : {TerminalInput::Key::Escape, TerminalInput::Key::Left}) {
    player.press(key);
    player.look(0.6);
  }
  EXPECT_THAT(player.keyHints(), HasSubstr("Enter: save")) << "the arrow key was meant for the line-up";
  player.type("");
  EXPECT_THAT(player.page(), HasSubstr("HOME"));
}

// The player wants to play a match, and doesn't know that it costs diamonds during the break.
TEST(Terminal, EnterPaysAnUnexpectedPriceOnlyAfterThePlayerSelectsTheAnswer) {
  Player player(40);
  for (const char* line : {"1", "b", "play", "arena", "b"}) player.type(line);
  player.startArenaBreak();
  for (const char* line : {"play", "arena"}) player.type(line);
  const double diamonds = player.club()["d"].num();
  player.type(player.numberOf("challenge"), 2.5);
  for (int i = 0; i < 3; ++i) player.type("");
  EXPECT_THAT(player.page(), HasSubstr("Skip your team's break"));
  EXPECT_EQ(player.club()["d"].num(), diamonds) << player.page();
  player.press(TerminalInput::Key::Next);
  player.type("");
  EXPECT_LT(player.club()["d"].num(), diamonds) << player.page();
}

// A slow connection can deliver Esc even before the question opens.
TEST(Terminal, APlayerWhoseEscCameTooEarlyDoesNotBuyByAccident) {
  for (const double timeUntilEsc : {frameTime, 0.15}) {
    Player player(50);
    for (const char* line : {"1", "b", "store"}) player.type(line);
    player.type(player.numberOf("recruit ten"), timeUntilEsc);
    player.press(TerminalInput::Key::Escape);
    player.look(0.4);
    for (int i = 0; i < 3; ++i) player.type("");
    EXPECT_THAT(player.page(), Not(HasSubstr("enough diamonds"))) << timeUntilEsc;
    player.press(TerminalInput::Key::Next);
    player.type("");
    EXPECT_THAT(player.page(), HasSubstr("You don't have enough diamonds."));
  }
}

TEST(Terminal, EnterStartsAStoryMatch) {
  Player player(1);
  goToTheStory(player);
  for (int i = 0; i < 2; ++i) player.type("");  // selects the stage, and starts its match
  EXPECT_THAT(player.page(), HasSubstr("MATCH DAY"));
}

// A player who presses the key twice to go even faster would lose his decisions.
TEST(Terminal, TheKeyForTheSpeedLeavesDecisionsToTheTeamOnlyAfterThePlayerCanReadThis) {
  Player player(1);
  goToTheStory(player);
  player.type(player.numberOf("start"));
  player.continueUntilOffered("play faster");
  const std::string key = player.numberOf("play faster");
  for (int i = 0; i < 3; ++i) player.type(key, 0.3);
  EXPECT_THAT(player.page(), HasSubstr("[" + key + "] let the team decide"));
  player.look(1);
  player.type(key, 0.5);
  EXPECT_THAT(player.page(), HasSubstr("[" + key + "] decide yourself"));
}

// A club of level 3 has no transfer market yet, and fewer events.
TEST(Terminal, TheKeysOfTheHomePageAndTheMatchMenuNeverChange) {
  for (const int level : {3, 20, 60}) {
    Player player(level);
    for (const char* line : {"1", "b"}) player.type(line);
    const std::pair<const char*, const char*> keys[] = {
        {"play", "1"}, {"store", "10"}, {"menu", "13"}, {"players", "14"}, {"tasks", "16"}};
    for (const auto& [name, key] : keys) EXPECT_EQ(player.numberOf(name), key) << player.page();
    EXPECT_EQ(player.numberOf("New Faces"), "33") << "after the first team";
  }
  Player player(1);
  goToTheStory(player);
  player.type(player.numberOf("start"));
  player.continueUntilOffered("skip the match");
  for (const auto& [name, key] : {std::pair{"tactics", "t"}, {"substitute", "c"}, {"skip the match", "k"}})
    EXPECT_EQ(player.numberOf(name), key) << player.page();
}

TEST(Terminal, TheButtonsOfAConversationStayUnderTheMouse) {
  Player player(20);
  terminalFeatures.canMoveCursor = true;  // draws a frame around dialogs
  std::set<size_t> buttonRows;
  for (const int words : {5, 30}) {
    const auto speech = pageOverAll();
    Ui<Text> text{&*speech, "text"};
    text->set(join(std::vector<std::string>(words, "word"), " "));
    Ui<VmButton> next{&*speech, "btnContinue"};
    next->onClick([] {});
    stage().root().add(speech);
    player.look(2);
    const std::string page = player.page();
    buttonRows.insert(split(page.substr(0, page.find("continue")), "\n").size());
    speech->destroy();
  }
  EXPECT_EQ(buttonRows.size(), 1u);
  terminalFeatures = {};
}

TEST(Terminal, ThePageStaysInPlaceWhenSomebodySpeaksLonger) {
  Player player(40);
  terminalFeatures.canMoveCursor = true;
  for (const char* line : {"1", "b"}) player.type(line);
  const auto tutorial = std::make_shared<TutorialSpeech>();
  stage().root().add(tutorial);
  std::set<size_t> buttonRows;
  for (const int words : {5, 30}) {
    tutorial->text->set(join(std::vector<std::string>(words, "word"), " "));
    player.look(1);
    const std::string page = player.page();
    EXPECT_THAT(page, HasSubstr("word word"));
    buttonRows.insert(split(page.substr(0, page.find("grounds")), "\n").size());
  }
  EXPECT_EQ(buttonRows.size(), 1u);
  terminalFeatures = {};
}

// The tutorial points at the upgrade, which costs 875K money, and then at the button that finishes it at
// once, which costs 180 diamonds.
TEST(Terminal, DuringATutorialEnterPaysOnlyForASelectedChoice) {
  Player player(40);
  for (const char* line : {"1", "b", "grounds", "", "stadium", "shop"}) player.type(line);
  ASSERT_THAT(player.page(), AllOf(HasSubstr("▸upgrade"), HasSubstr("875K")));
  for (int i = 0; i < 3; ++i) player.type("");
  EXPECT_THAT(player.page(), HasSubstr("Press Tab to select \"upgrade\""));
  player.press(TerminalInput::Key::Next);
  player.type("");
  EXPECT_THAT(player.page(), AllOf(HasSubstr("Under construction"), HasSubstr("180 diamonds")));
  for (int i = 0; i < 3; ++i) player.type("");
  EXPECT_THAT(player.page(), HasSubstr("Under construction"));
}

TEST(Terminal, EnterDoesNotHideTheButtonThatTheTutorialPointsAt) {
  Player player(40);
  for (const char* line : {"1", "b", "open ui/controllers/transferMarket/TransferMarketCtrl", "", "", ""})
    player.type(line, 3);
  EXPECT_THAT(player.page(), HasSubstr("▸buy"));
}

TEST(Terminal, EnterRepeatsAnActionOnlyIfItIsFree) {
  Player player(40);
  for (const char* line : {"1", "b", "players", "Niels Windemolen", "level up"}) player.type(line);
  ASSERT_THAT(player.page(), HasSubstr("x25"));
  player.press(TerminalInput::Key::Next);
  for (int i = 0; i < 2; ++i) player.type("");
  EXPECT_THAT(player.page(), HasSubstr("x23"));
  for (const char* line : {"b", "b", "more player slots"}) player.type(line);
  player.press(TerminalInput::Key::Next);
  for (const char* line : {"", "", "b"}) player.type(line);
  EXPECT_THAT(player.page(), HasSubstr("1150")) << "he has paid once";
}

TEST(Terminal, EnterClosesADialogWhoseChoicesAreAllLocked) {
  Player player(40);
  for (const char* line : {"1", "b", "players", "Jasper Ooievaar"}) player.type(line);
  for (const char* choice : {"level up", "Advanced EXP Card", "Advanced EXP Card"}) player.click(choice);
  ASSERT_THAT(player.page(), HasSubstr("Advance the player to raise his level further."));
  player.type("");
  EXPECT_THAT(player.page(), Not(HasSubstr("EXP Card")));
  EXPECT_THAT(player.keyHints(), Not(HasSubstr("level up"))) << "this would only open the dialog again";

  player.click("level up");
  const auto hand = std::make_shared<Hand>();
  hand->pointedNode = stage().root().find("level1");
  stage().root().add(hand);
  player.type("");
  EXPECT_THAT(player.page(), Not(HasSubstr("EXP Card"))) << "the tutorial points at a locked choice";
}

TEST(Terminal, EnterDoesNotReopenTheLevelUpDialogAfterTheLastExperienceCard) {
  Player player(40);
  player.own(Value::list({{{"id", 1001}, {"num", 1}}}));
  for (const char* line : {"1", "b", "players", "Matteo Sanvitelli"}) player.type(line);
  player.click("level up");
  player.click("Basic EXP Card");
  ASSERT_THAT(player.page(), HasSubstr("x0")) << player.page();
  player.type("");
  EXPECT_THAT(player.page(), Not(HasSubstr("EXP Card")));
  EXPECT_THAT(player.keyHints(), Not(HasSubstr("level up")));
}

// The first refresh of a day is free, and its button has a price from then on.
TEST(Terminal, EnterDoesNotRepeatAFreeActionThatNowHasAPrice) {
  Player player(20);
  const auto stall = pageOverAll();
  Ui<Node> stand{&*stall, "stand"};  // the title of the page
  Ui<VmButton> look{&*stall, "btnLook"}, refresh{&*stall, "btnRefresh"};
  Ui<Price> price{refresh, "price", "d"};
  int refreshCount = 0;
  look->onClick([] {});
  refresh->onClick([&] { ++refreshCount, price->set(20); });
  stage().root().add(stall);
  player.look(3);
  for (const auto key : {TerminalInput::Key::Next, TerminalInput::Key::Next}) player.press(key);
  for (int i = 0; i < 3; ++i) player.type("", 3);
  EXPECT_EQ(refreshCount, 1) << player.page();
}

TEST(Terminal, ThePlayerPaysOnlyThePriceThatHeHasSelected) {
  Player player(20);
  const auto stall = pageOverAll();
  Ui<Node> stand{&*stall, "stand"};  // the title of the page
  Ui<VmButton> look{&*stall, "btnLook"}, refresh{&*stall, "btnRefresh"};
  Ui<Price> price{refresh, "price", "d"};
  price->set(20);
  int refreshCount = 0;
  look->onClick([] {});
  refresh->onClick([&] { ++refreshCount; });
  stage().root().add(stall);
  player.look(3);
  player.type("refresh");
  price->set(30);
  player.look(3);
  player.type("");
  EXPECT_EQ(refreshCount, 0) << player.page();
  player.typeAndConfirm("refresh");
  EXPECT_EQ(refreshCount, 1) << player.page();
}

TEST(Terminal, StepperButtonsDoNotMoveWhenALimitIsReached) {
  Player player(20);
  const auto page = pageOverAll();
  Ui<Stepper> count{&*page, "count"};
  count->setRange(1, 3);
  stage().root().add(page);
  player.look(2);
  player.click("decrease");
  EXPECT_EQ(count->number(), 1);
  player.click("increase");
  player.clickAgain();
  EXPECT_EQ(count->number(), 3) << player.page();
  player.click("decrease");
  player.clickAgain();
  EXPECT_EQ(count->number(), 1) << player.page();
}

TEST(Terminal, TheNegotiateButtonStaysInPlaceWhenItStartsToCostDiamonds) {
  Player player(40);
  for (const char* line : {"1", "b", "open ui/controllers/transfort/TransportMainCtrl"}) player.type(line);
  player.click("negotiate");
  player.type("");
  for (int i = 0; i < 2; ++i) {
    player.clickAgain();
    player.type("");
  }
  ASSERT_THAT(player.page(), HasSubstr("for 10 diamonds"));
  for (int i = 0; i < 2; ++i) player.clickAgain();  // the first click shows that the price has changed
  EXPECT_THAT(player.page(), HasSubstr("You have no free negotiations left"));
}

// A ticket buys nothing else, so the player may go on with Enter, but not when diamonds replace the tickets.
TEST(Terminal, AChoiceStaysSelectedWhileItCostsTicketsButNotWhenItCostsDiamonds) {
  Player player(20);
  const auto office = pageOverAll();
  Ui<VmButton> browse{&*office, "btnBrowse"}, sign{&*office, "btnSign"};
  Ui<Price> price{sign, "price", Price::ticket};
  price->set(1);
  browse->onClick([] {});
  int signedCount = 0;
  sign->onClick([&] { ++signedCount; });
  stage().root().add(office);
  player.look(3);
  for (int i = 0; i < 3 && player.keyHints().find("Enter: sign") == std::string::npos; ++i)
    player.press(TerminalInput::Key::Next);
  for (int i = 0; i < 2; ++i) player.type("", 3);
  EXPECT_EQ(signedCount, 2) << player.page();
  price->currency = "d";
  for (int i = 0; i < 2; ++i) player.type("", 3);
  EXPECT_EQ(signedCount, 2) << player.page();
}

TEST(Terminal, AClickOnlyAsksWhenDiamondsHaveJustReplacedTheTickets) {
  Player player(40);
  for (const char* line : {"1", "b", "open ui/controllers/gacha/GachaMainCtrl"}) player.type(line);
  const auto recruit = [&] {
    player.click("recruit one");
    for (int i = 0; i < 10 && player.page().find("recruit one") == std::string::npos; ++i) player.type("");
  };
  for (int i = 0; i < 10 && player.page().find("one for 200 diamonds") == std::string::npos; ++i) recruit();
  EXPECT_THAT(player.page(), HasSubstr("diamonds 1200"));
  player.click("recruit one");
  EXPECT_THAT(player.page(), HasSubstr("Recruit one player for 200 diamonds?"));
  player.type("b");
  EXPECT_THAT(player.page(), HasSubstr("diamonds 1200"));
}

TEST(Terminal, OnlyASecondClickSignsASponsor) {
  Player player(40);
  for (const char* line : {"1", "b", "open ui/controllers/league/LeagueCtrl"}) player.type(line);
  player.finishConversation();
  player.click("Silverloom");
  EXPECT_THAT(player.page(), AllOf(HasSubstr("Tallowick Motors"), HasSubstr("click once to confirm")));
  EXPECT_THAT(player.keyHints(), HasSubstr("Enter: Silverloom Shirts sign"));
  player.clickAgain();
  EXPECT_THAT(player.page(), Not(HasSubstr("Tallowick Motors")));
}

TEST(Terminal, TheArrowsStartFromTheChoiceThatEnterHasUsed) {
  Player player(20);
  const auto kitchen = pageOverAll();
  Ui<VmButton> soup{&*kitchen, "btnSoup"}, bread{&*kitchen, "btnBread"};
  std::string eaten;
  soup->onClick([&] { eaten += "soup "; });
  bread->onClick([&] { eaten += "bread "; });
  Ui<Hand> hand{&*kitchen, "hand"};
  hand->pointedNode = soup->sharedThis<Node>();
  stage().root().add(kitchen);
  player.look(2);
  player.type("");
  hand->hide();
  player.look(1);
  player.press(TerminalInput::Key::Next);
  player.type("");
  EXPECT_EQ(eaten, "soup bread ");
}

TEST(Terminal, AClickDoesNotPayForAChoiceThatHasJustMovedUnderTheMouse) {
  Player player(20);
  const auto stall = pageOverAll();
  Ui<Node> stand{&*stall, "stand"};  // the title of the page
  Ui<VmButton> confirm{&*stall, "btnConfirm"}, refresh{&*stall, "btnRefresh"}, look{&*stall, "btnLook"};
  Ui<Price> price{refresh, "price", "d"};
  price->set(20);
  int refreshCount = 0;
  look->onClick([] {});
  confirm->onClick([&] { confirm->hide(); });
  refresh->onClick([&] { ++refreshCount; });
  stage().root().add(stall);
  player.look(3);
  player.click("confirm");
  confirm->show();
  player.look(3);
  player.clickAgain(0, 0.7);
  ASSERT_FALSE(confirm->isShown());
  player.clickAgain();
  EXPECT_EQ(refreshCount, 0) << player.page();
  player.clickAgain();
  EXPECT_EQ(refreshCount, 1) << player.page();
}

TEST(Terminal, AFootballersPageAppearsOnlyWhenItIsComplete) {
  Player player(40);
  for (const char* line : {"1", "b"}) player.type(line);
  player.type(player.numberOf("\\S+ +S "), 0);
  for (int frame = 0; frame < 32; ++frame) {
    player.look(frameTime);
    const std::string page = player.page();
    if (page.find("PLAYER ") != page.npos) EXPECT_THAT(page, HasSubstr("Attributes")) << frame;
  }
  EXPECT_THAT(player.page(), HasSubstr("PLAYER "));
}

// The tutorial shows how to sign a sponsor, but the player must choose one.
TEST(Terminal, EnterDoesNotChooseASponsorForThePlayer) {
  Player player(8);
  for (const char* line : {"1", "b", "play", "league", "", "", ""}) player.type(line);
  player.look(2);
  player.type("");
  EXPECT_THAT(player.page(), AllOf(HasSubstr("Press Tab to select"), HasSubstr("Sponsors")));
}

struct RaisingALevel : testing::Test {
  Player player{5};

  RaisingALevel() {
    for (const char* line : {"1", "b"}) player.type(line);
    player.type(player.numberOf("\\S+ +C "));
    player.type(player.numberOf("raise the level"));
  }
  int cards() {
    std::smatch found;
    const std::string page = player.page();
    return std::regex_search(page, found, std::regex("Basic EXP Card +x(\\d+)")) ? std::stoi(found[1]) : -1;
  }
};

TEST_F(RaisingALevel, TheHoldCommandUsesCardsUntilThePlayerPressesEnter) {
  const int before = cards();
  player.type("1 hold", 4);
  const int held = cards();
  EXPECT_THAT(player.keyHints(), testing::StartsWith("Enter: let go"));
  player.type("");
  EXPECT_LT(held, before - 1);
  player.look(3);
  EXPECT_EQ(cards(), held);
}

TEST_F(RaisingALevel, HoldingTheMouseButtonUsesCardsUntilItIsReleased) {
  const int before = cards();
  player.click("Basic EXP Card");
  EXPECT_EQ(cards(), before - 1);
  player.click("Basic EXP Card", 2);
  const int after = cards();
  EXPECT_LT(after, before - 2);
  player.look(3);
  EXPECT_EQ(cards(), after);
}

TEST(Terminal, AHeldButtonStopsBeforeExperienceWouldBeLost) {
  Player player(40);
  for (const char* line : {"1", "b", "players", "rocchessa", "level up"}) player.type(line, 2);
  player.press(TerminalInput::Key::Down);
  player.click("Basic EXP Card", 7);
  EXPECT_THAT(player.page(), AllOf(HasSubstr("Basic EXP Card     x14"), HasSubstr("(14 lost)")));
}

TEST_F(RaisingALevel, TheMouseButtonCanBeReleasedOnTheLastLine) {
  const int before = cards();
  player.holdAndReleaseOnLastLine("Basic EXP Card", 1);
  const int after = cards();
  EXPECT_LT(after, before);
  player.look(3);
  EXPECT_EQ(cards(), after);
}

TEST(Terminal, SelectingARoleAndThenAFootballerGivesHimTheRole) {
  Player player(40);
  for (const char* line : {"1", "b", "line-up", "captain and set pieces", "penalties"}) player.type(line);
  EXPECT_THAT(player.page(), HasSubstr("Shoot "));
  const std::string midfielder = player.wordsAt(player.numberOf("\\S+ +LMF"));
  player.click(midfielder);
  EXPECT_THAT(player.page(), HasSubstr("penalties (" + midfielder + ")"));
  player.type("captain");
  EXPECT_THAT(player.page(), Not(HasSubstr("penalties"))) << "the skills for this role are compared";
  player.type("captain");
  EXPECT_THAT(player.page(), HasSubstr("penalties"));
}

TEST(Terminal, MarksTheSelectedRowOfALongList) {
  Player player(40);
  for (const char* line : {"1", "b", "activities", "savings plan"}) player.type(line, 2);
  EXPECT_THAT(player.page(), HasSubstr("It pays back more"));
  player.type("n");
  EXPECT_THAT(player.page(), HasSubstr("●Savings Plan"));
}

TEST(Terminal, ShowsNewMessagesInALongChat) {
  Player player(40);
  for (const char* line : {"1", "b", "chat"}) player.type(line);
  player.hear(1000, 1040);
  player.look(5);
  ASSERT_THAT(player.page(), HasSubstr("word 1040"));
  for (const std::string& line : {player.numberOf("Ann") + 'a', std::string("b")}) player.type(line);
  player.hear(1041, 1060);
  player.look(5);
  EXPECT_THAT(player.page(), HasSubstr("word 1060"));
}

TEST(Terminal, FootballersCanBeSwappedOrRemovedByTyping) {
  Player player(5);
  for (const char* line : {"1", "b"}) player.type(line);
  player.type(player.numberOf("line-up"));
  const std::string starter = player.numberOf("\\S+ +CFW"), button = player.numberOf("show partners");
  if (player.page().find("\nBench") == std::string::npos) player.type("n");
  const std::string substitute = player.numberOf("\\S+ +[A-D] +\\d+");
  const auto nameAt = [&](const std::string& number) {
    for (int sheet = 0; sheet < 3 && player.wordsAt(number).empty(); ++sheet) player.type("n");
    return player.wordsAt(number);
  };
  const std::string first = nameAt(starter), second = nameAt(substitute);
  player.type(starter + " > " + substitute);
  EXPECT_EQ(nameAt(starter), second) << player.page();
  EXPECT_EQ(nameAt(substitute), first);
  for (const std::string& slip : {button + " > " + substitute, substitute + " > " + button}) {
    player.type(slip);
    EXPECT_EQ(nameAt(substitute), first) << slip;
  }
  player.type(substitute + " >");
  EXPECT_EQ(nameAt(substitute), "nobody") << player.page();
}

TEST(Terminal, FootballersCanBeSwappedWithTheArrowKeys) {
  Player player(40);
  for (const char* line : {"1", "b", "line-up"}) player.type(line);
  const std::string first = player.wordsAt("8"), third = player.wordsAt("10");
  for (int i = 0; i < 20 && !player.keyHints().starts_with("Enter: " + first); ++i)
    player.press(TerminalInput::Key::Down);
  const auto carryDown = [&](int rows) {
    player.press(TerminalInput::Key::Space);
    for (; rows > 0; --rows) player.press(TerminalInput::Key::Down);
  };
  carryDown(2);
  EXPECT_THAT(player.keyHints(), HasSubstr("Enter: move to " + third));
  player.press(TerminalInput::Key::Escape);
  EXPECT_EQ(player.wordsAt("8"), first);
  for (int i = 0; i < 2; ++i) player.press(TerminalInput::Key::Up);
  carryDown(2);
  player.type("");
  EXPECT_EQ(player.wordsAt("8") + ' ' + player.wordsAt("10"), third + ' ' + first) << player.page();
}

TEST(Terminal, AFootballerDroppedOnTheHintForMoreComesAlongToTheNextSheet) {
  Player player(40);
  for (const char* line : {"1", "b", "line-up"}) player.type(line);
  const std::string number = "8", starter = player.wordsAt(number);
  player.dragToHint(starter, "PgDn");
  ASSERT_THAT(player.page(), HasSubstr("2 of 2"));
  EXPECT_THAT(player.keyHints(), HasSubstr("Moving " + starter));
  player.click("Rocchessa");
  player.look(1);
  for (int i = 0; i < 2 && player.wordsAt(number).empty(); ++i) player.type("n");
  EXPECT_EQ(player.wordsAt(number), "Rocchessa") << player.page();
}

TEST(Terminal, EscapeContinuesAMatchThatAnArrowKeyHasPaused) {
  Player player(1);
  goToTheStory(player);
  player.type(player.numberOf("start"));
  player.continueUntilOffered("tactics");
  EXPECT_THAT(player.keyHints(), HasSubstr("Tab: pause and select"));
  player.press(TerminalInput::Key::Down);
  player.look(1);
  EXPECT_THAT(player.page(), HasSubstr("(the match is paused)"));
  EXPECT_THAT(player.keyHints(), HasSubstr("Esc: play on"));
  player.press(TerminalInput::Key::Escape);
  player.look(1);
  EXPECT_THAT(player.page(), Not(HasSubstr("(the match is paused)")));
}

// Enter would open the shop for energy there.
TEST(Terminal, TheUpKeyNeverSelectsTheBalancesAtTheTopOfThePage) {
  Player player(40);
  for (const char* line : {"1", "b"}) player.type(line);
  for (int i = 0; i < 5; ++i) {
    player.press(TerminalInput::Key::Up);
    EXPECT_THAT(player.keyHints(), AllOf(HasSubstr("Enter: "), Not(HasSubstr("energy"))));
  }
}

// The pitch beside the table also shows the footballers' numbers.
TEST(Terminal, ArrowKeysMoveTheSelectionOnlyWithinTheLineUpTable) {
  Player player(40);
  for (const char* line : {"1", "b", "line-up"}) player.type(line);
  const std::string name = player.wordsAt("11");
  terminalFeatures.canMoveCursor = true;  // draws the pitch
  player.look(1);
  for (int i = 0; i < 20 && player.keyHints().find(name) == std::string::npos; ++i)
    player.press(TerminalInput::Key::Down);
  const std::string selected = player.keyHints();
  player.press(TerminalInput::Key::Right);
  EXPECT_EQ(player.keyHints(), selected);
  terminalFeatures = {};
}

TEST(Terminal, EnterConfirmsAFormationThatThePlayerHasPicked) {
  Player player(40);
  for (const char* line : {"1", "b", "line-up", "formation"}) player.type(line);
  player.click("Diamond MF");
  EXPECT_THAT(player.keyHints(), HasSubstr("Enter: confirm"));
  player.type("");
  EXPECT_THAT(player.page(), AllOf(HasSubstr("LINE-UP"), HasSubstr("Diamond MF 4-4-2")));
}

TEST(Terminal, AfterAReturnThePagesMainActionIsSelectedAndOtherwiseTheLastChoice) {
  struct Return {
    std::vector<std::string> pages;
    std::string choice, enterHint, hintAfterDown;
  };
  const std::vector<Return> returns{
      {{}, "tasks", "Enter: play", "Enter: grounds"},                                   // a dialog
      {{}, "friends", "Enter: play", "Enter: grounds"},                                 // a screen
      {{"play", "story"}, "line-up", "Enter: start", "Enter: replay"},                  // costs energy
      {{"menu"}, "gift code", "Enter: gift code", "Enter: badges"},                     // no main action
      {{"players"}, "Meusonnet", "Enter: Gilles Meusonnet", "Enter: Mateo Iberrante"},  // a list
      {{"mail"}, "Welcome", "Enter: Welcome", "Enter: From the Sponsors"},  // a list below a main action
      {{"players", "Niels Windemolen"}, "Elite Track", "Enter: Elite Track Top", "Enter: Prime Yoghurt"},
      {{"play", "arena"},  // each row has a main action
       "details",
       "Enter: Belstad FC details",
       "Enter: Yarmont Utd details"}};
  for (const Return& each : returns) {
    Player player(40);
    for (const char* line : {"1", "b"}) player.type(line);
    for (const std::string& page : each.pages) player.type(page);
    player.finishConversation();
    const std::string before = player.page().substr(0, 40);
    player.click(each.choice);
    ASSERT_THAT(player.page(), Not(HasSubstr(before)));
    player.press(TerminalInput::Key::Escape);
    player.look(1.5);
    EXPECT_THAT(player.keyHints(), HasSubstr(each.enterHint)) << player.page();
    player.press(TerminalInput::Key::Down);
    EXPECT_THAT(player.keyHints(), HasSubstr(each.hintAfterDown)) << player.page();
  }
}

// The way out was the last selection there.
TEST(Terminal, EnterDoesNotLeaveAPageThatThePlayerOpensAgain) {
  Player player(20);
  const auto [hall, garden] = pageAndCover();
  Ui<Node> stairs{&*hall, "stairs"}, pond{&*garden, "pond"};  // the titles of the pages
  Ui<VmButton> leave{&*hall, "btnBack"}, dance{&*hall, "btnDance"}, enter{&*garden, "btnIndoors"};
  dance->onClick([] {});
  leave->onClick([&] { garden->show(); });
  enter->onClick([&] { garden->hide(); });
  player.look(3);
  player.click("back");
  player.type("indoors");
  EXPECT_THAT(player.page(), HasSubstr("dance"));
  EXPECT_THAT(player.keyHints(), Not(HasSubstr("Enter: back")));
}

TEST(Terminal, EnterDoesNotUndoWhatItHasDone) {
  Player player(20);
  const auto club = pageOverAll();
  Ui<Node> door{&*club, "door"};  // the title of the page
  Ui<VmButton> look{&*club, "btnLook"}, membership{&*club, "btnMembership"};
  Ui<Text> action{membership, "action"};
  action->set("join");
  look->onClick([] {});
  membership->onClick([&] { action->set(action->text() == "join" ? "resign" : "join"); });
  stage().root().add(club);
  player.look(3);
  for (const auto key : {TerminalInput::Key::Next, TerminalInput::Key::Next}) player.press(key);
  ASSERT_THAT(player.keyHints(), HasSubstr("Enter: join"));
  for (int i = 0; i < 2; ++i) player.type("");
  EXPECT_EQ(action->text(), "resign") << player.page();
  player.type("", 0.3);
  player.click("resign");
  EXPECT_EQ(action->text(), "join") << "an Enter without an effect must not refuse the next click";
}

TEST(Terminal, EnterDoesNotRepeatAChoiceThatHadNoEffect) {
  Player player(40);
  for (const char* line : {"1", "b", "play", "story"}) player.type(line);
  player.finishConversation();
  player.click("●14-1");
  EXPECT_THAT(player.page(), HasSubstr("This is already selected."));
  EXPECT_THAT(player.keyHints(), HasSubstr("Enter: start"));
}

// Such as a letter. The player was typing for the page below.
TEST(Terminal, APageThatOpensByItselfIgnoresInputForASecond) {
  Player player(20);
  const auto [study, letter] = pageAndCover();
  Ui<Node> desk{&*study, "desk"}, stamp{&*letter, "stamp"};  // the titles of the pages
  Ui<VmButton> open{&*study, "btnOpen"}, write{&*study, "btnWrite"}, answer{&*letter, "btnAnswer"};
  int answerCount = 0;
  open->onClick([&] { letter->show(); });
  write->onClick([] {});
  answer->onClick([&] { ++answerCount, letter->hide(); });
  player.look(3);
  player.type("write", 10);
  letter->show();
  player.look(0.7, "1");
  player.type("1");
  EXPECT_EQ(answerCount, 0);
  EXPECT_THAT(player.page(), HasSubstr("The page has just changed"));
  player.type("1");
  EXPECT_EQ(answerCount, 1);
  player.type("open", 0.7);
  player.type("1");
  EXPECT_EQ(answerCount, 2) << "the player has opened it himself";
}

TEST(Terminal, AMessageAboutThePageDisappearsWhenThePlayerSelectsSomethingElse) {
  Player player(40);
  for (const char* line : {"1", "b", "store", "recruit players", "recruit players"}) player.type(line);
  ASSERT_THAT(player.page(), HasSubstr("This is already selected."));
  player.press(TerminalInput::Key::Down);
  EXPECT_THAT(player.page(), Not(HasSubstr("This is already selected.")));
}

TEST(Terminal, TheFirstArrowKeySelectsATabRatherThanAPurchase) {
  Player player(40);
  for (const char* line : {"1", "b", "store", "items"}) player.type(line);
  player.press(TerminalInput::Key::Down);
  EXPECT_THAT(player.keyHints(), HasSubstr("Enter: recruit players"));
}

TEST(Terminal, ArrowKeysContinueFromTheLastOpenedOffer) {
  Player player(40);
  for (const char* line : {"1", "b", "store", "gift boxes"}) player.type(line);
  player.click("Training Box");
  player.clickAgain();
  ASSERT_THAT(player.page(), HasSubstr("GIFT BOX"));
  player.press(TerminalInput::Key::Escape);
  player.look(1.5);
  player.press(TerminalInput::Key::Up);
  EXPECT_THAT(player.keyHints(), HasSubstr("Enter: Starter Box"));
}

TEST(Terminal, SelectingAStarterThenASubstituteMakesASubstitution) {
  Player player(1);
  goToTheStory(player);
  player.type(player.numberOf("start"));
  player.continueUntilOffered("substitute");
  player.type(player.numberOf("substitute"));
  ASSERT_THAT(player.page(), HasSubstr("Substitutions: 0/3"));
  const std::string striker = player.wordsAt(player.numberOf("\\S+ +CFW")),
                    substitute = player.wordsAt(player.numberOf("\\S+ +[A-D] +\\d+"));
  player.click(striker);
  EXPECT_THAT(player.keyHints(), HasSubstr("Moving " + striker + ": select a player"));
  player.click(substitute);
  EXPECT_THAT(player.page(), HasSubstr("Substitutions: 1/3"));
  for (const char* footballer : {"\\S+ +LMF", "\\S+ +[A-D] +\\d+ +OMF"})
    player.type(player.numberOf(footballer));
  EXPECT_THAT(player.page(), HasSubstr("Substitutions: 2/3")) << "typed";
  player.click("save");
  player.type("");
  EXPECT_THAT(player.page(), Not(HasSubstr("Substitutions"))) << "Enter leads back to the match";
}

TEST(Terminal, TheLineUpDuringAMatchSelectsFootballersByShirtNumber) {
  Player player(1);
  goToTheStory(player);
  player.type(player.numberOf("start"));
  player.continueUntilOffered("substitute");
  player.type("c");
  const Value team = match::MatchScene::current()->info->getPlayerTeamData()["athletes"], starter = team[0],
              substitute = team[match::starterCount], namesake = team[1];
  const auto expectShirtNumbers = [&](size_t count) {
    for (size_t i = 0; i < count; ++i)
      EXPECT_EQ(player.numberOf(team[i]["name"].text() + " +[A-Z]"), team[i]["number"].text())
          << player.page();
  };
  expectShirtNumbers(team.size());
  for (const char* line : {"captain and set pieces", "captain"}) player.type(line);
  expectShirtNumbers(match::starterCount);
  EXPECT_EQ(player.numberOf("confirm"), "a") << "numbers are for footballers";
  player.type("b");
  player.type(starter["number"].text() + " > " + substitute["number"].text());
  EXPECT_THAT(player.page(), HasSubstr("Substitutions: 1/3"));
  expectShirtNumbers(team.size());

  // A server can send the same number twice.
  namesake.set("number", substitute["number"]);
  player.look(1);
  player.type(substitute["number"].text() + " > " + starter["number"].text());
  EXPECT_THAT(player.page(), HasSubstr("Which one: "));
  player.type(substitute["name"].text() + " > " + starter["name"].text());
  EXPECT_THAT(player.page(), HasSubstr("Substitutions: 0/3"));
}

TEST(Terminal, TheHintsShowHowToContinueAndTheFirstArrowKeySelectsThat) {
  struct Case {
    std::vector<std::string> steps;
    std::string hints;
    TerminalInput::Key key;
    std::string hintsAfterKey;
  };
  const std::string league = "open ui/controllers/league/LeagueCtrl",
                    guilds = "open ui/controllers/guild/GuildJoinCtrl",
                    clubName = "open ui/controllers/teamCreate/TeamNameCtrl",
                    drills = "open ui/controllers/training/TrainCtrl",
                    events = "open ui/controllers/specialEvents/SpecialEventsMainCtrl";
  const std::vector<std::string> signedUp{league, "", "", "", "silverloom", "", "", "b", league};
  const std::vector<Case> cases{
      {signedUp, "Tab, then Enter: play the match   PgDn: more", TerminalInput::Key::Next, "Enter: play"},
      {{guilds, "fenburg", "apply"}, "Enter: more", TerminalInput::Key::PageDown, "Enter: more   ?"},
      {{clubName}, "Tab, then Enter: continue", TerminalInput::Key::Next, "Enter: continue"},
      {{clubName, "Lions"}, "Enter: continue", TerminalInput::Key::Next, "Enter: continue"},
      {{drills, "", "", ""}, "Tab, then Enter: play", TerminalInput::Key::Next, "Enter: play"},
      {{guilds, "fenburg", "apply", "open ui/controllers/guild/GuildChallengeCtrl"},
       "Enter: England All-Star play",
       TerminalInput::Key::PageDown,
       "Enter: Spain All-Star play"},
      {{events, ""}, "Tab, then Enter: challenge", TerminalInput::Key::Next, "Enter: challenge"},
      {{"b"}, "Tab, then Enter: OK", TerminalInput::Key::Next, "Enter: OK"}};
  for (const Case& each : cases) {
    Player player(40);
    for (const char* line : {"1", "b"}) player.type(line);
    for (const std::string& line : each.steps) player.type(line, 3);
    EXPECT_THAT(player.keyHints(), testing::StartsWith(each.hints)) << player.page();
    player.press(each.key);
    EXPECT_THAT(player.keyHints(), testing::StartsWith(each.hintsAfterKey)) << player.page();
  }
}

TEST(Terminal, EscapeCancelsLeavingAndThePageStaysOpen) {
  Player player(40);
  for (const char* line : {"1", "b", "line-up"}) player.type(line);
  player.type(player.numberOf("Navegante") + " > " + player.numberOf("Windemolen"));
  player.type("q");
  ASSERT_THAT(player.page(), HasSubstr("press Enter to keep playing"));
  player.type("b");
  EXPECT_THAT(player.page(), testing::AllOf(HasSubstr("LINE-UP"), Not(HasSubstr("keep editing"))));
}

TEST(Terminal, ClickingAKeyHintDoesTheSameAsPressingTheKey) {
  Player player(40);
  for (const char* line : {"1", "b", "line-up"}) player.type(line);
  player.clickHint("PgDn");
  EXPECT_THAT(player.page(), HasSubstr("2 of 2"));
  player.clickHint("?");
  EXPECT_THAT(player.page(), HasSubstr("Arrows, Tab    select"));
}

}  // namespace
}  // namespace club::terminal
