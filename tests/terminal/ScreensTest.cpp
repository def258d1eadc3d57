// Every registered screen and dialog must open with the trial club and have understandable labels, even if
// players rarely see it.
#include <gmock/gmock.h>

#include <algorithm>
#include <filesystem>
#include <iterator>
#include <map>
#include <set>

#include "bots/AllScreens.h"
#include "bots/Explorer.h"
#include "bots/Pilot.h"
#include "game/Screens.h"
#include "game/bars/InfoBar.h"
#include "game/pay/Price.h"
#include "host/Graphics.h"
#include "host/Labels.h"
#include "host/Modules.h"
#include "host/Stage.h"
#include "libs/Debug.h"
#include "libs/Text.h"
#include "support/Texts.h"
#include "terminal/ChoiceNumbers.h"
#include "terminal/Labels.h"
#include "terminal/Layout.h"
#include "terminal/Lists.h"
#include "terminal/MisplacedLabels.h"
#include "terminal/Objects.h"
#include "terminal/PageReader.h"
#include "terminal/PlainText.h"
#include "terminal/SometimesShown.h"
#include "terminal/Styles.h"
#include "terminal/Touch.h"
#include "terminal/TrialClient.h"
#include "tessel/BaseCtrl.h"
#include "tessel/dialog/Boxes.h"
#include "trial/TemporaryFolder.h"

namespace club::terminal {

using namespace bots;

namespace {

// Screens that can't be reached from the home page of a grown club within a few minutes, by the reason
const std::map<std::string_view, std::vector<std::string_view>> unreachedScreens = {
    {"no code opens it",
     {"activity/content/SignTipCtrl", "cardDetail/BreakThroughCtrl", "cardDetail/CardDetailBaseInfoCtrl",
      "cardDetail/PlayerInstructionCtrl", "cardDetail/PlayerSkillCtrl", "cardDetail/PlayerUpgradeCtrl",
      "cardDetail/RebornCtrl", "cardIndex/QualitySearchCtrl", "cardIndex/SearchDlgCtrl",
      "formation/FormationSelectTeamPageCtrl", "home/BuyInfoBoardCtrl", "home/OtherMenuCtrl",
      "login/CreateRoleCtrl", "login/RuleBoardCtrl", "login/SupportBoardCtrl", "store/ChargeConfirmCtrl"}},
    {"only a screen that no code opens leads there",
     {"cardIndex/SelectSkillsDlgCtrl", "contactQXT/contactQXTCtrl"}},
    {"other editions open it", {"activity/content/SevenDayLoginCtrl"}},
    {"no reward contains an envelope", {"crusade/CrusadeMailDetailCtrl"}},
    {"part of the login",
     {"login/AccountCtrl", "login/LoginCtrl", "login/ServerListCtrl", "loginPlate/SignPlateCtrl",
      "teamCreate/TeamLogoCreateCtrl", "teamCreate/TeamNameCtrl", "teamCreate/TeamUniformCtrl"}},
    {"its event is on other days", {"activity/content/BelatedGiftCtrl"}},
    {"an arena season takes hours",
     {"arena/ArenaAllotTeamCtrl", "arena/ArenaRewardCtrl", "arena/schedule/ArenaOutPageCtrl",
      "arena/schedule/ArenaOutSchedulePageCtrl", "arena/schedule/ArenaScheduleCtrl",
      "arena/schedule/ArenaScheduleListCtrl", "arena/schedule/GroupPageCtrl",
      "arena/schedule/PersonScheduleCtrl", "court/technologyHall/HomeCourtTechnologyCtrl"}},
    {"for managers without an association",
     {"guild/GuildCreateCtrl", "guild/GuildInvitationCtrl", "guild/GuildJoinCtrl"}},
    {"an association war takes hours",
     {"guild/guildWar/GuildBuffStoreCtrl", "guild/guildWar/GuildDataShowCtrl",
      "guild/guildWar/GuildWarAttackCtrl", "guild/guildWar/GuildWarDefenceCtrl",
      "guild/guildWar/GuildWarMyDataCtrl", "guild/guildWar/GuildWarRoundSettlementCtrl",
      "guild/guildWar/GuildWarSettlementCtrl", "guild/guildWar/OurPartSeatsDetailCtrl",
      "guild/guildWar/SelfDetailBattleCtrl"}},
    {"needs several matches",
     {"league/LeagueBuyChallengeTimesCtrl", "peak/PeakHistoryMainCtrl", "quest/ChapterClearedCtrl"}},
    {"needs an item that the club lacks",
     {"itemList/OptionRewardCtrl", "itemList/RedPacketDescCtrl", "settings/SpecialTeamCtrl"}},
    {"for managers who have paid a lot", {"showgirl/ShowGirlCtrl", "store/HonorStoreCtrl"}},
    {"the test touches the messages of only one chat", {"chat/ChatRedPacketCtrl"}},
    {"needs a selected footballer", {"training/brain/BrainTrainingCtrl"}},
};

// Common words that don't appear in the game's texts
constexpr const char* plainWords[] = {"basic",      "calendar", "create",  "details",   "help",
                                      "history",    "lock",     "logo",    "menu",      "position",
                                      "select",     "stake",    "tactics", "total",     "type",
                                      "experience", "units",    "score",   "statistics"};

// Returns all words in the game's texts, without the keys of the texts
std::set<std::string> vocabulary() {
  std::set<std::string> all(std::begin(plainWords), std::end(plainWords));
  for (const auto& [key, text] : english().entries()) {
    std::string word;
    for (const char c : text.text() + ' ')
      if (isLetter(c))
        word += toLowerCase({&c, 1});
      else
        all.insert(std::exchange(word, ""));
  }
  return all;
}

bool isKnown(const std::string& words, const std::set<std::string>& known) {
  return std::ranges::all_of(split(toLowerCase(words), " "), [&](const std::string& word) {
    const bool isOfSeveral = word.ends_with('s') && known.contains(word.substr(0, word.size() - 1));
    return !std::ranges::all_of(word, isLetter) || known.contains(word) || isOfSeveral;
  });
}

// Returns the buttons whose names a player might not understand and that have no label. Proper names need no
// label.
std::string unclearButtons(const std::set<std::string>& known) {
  std::string all;
  for (const Choice& choice : choicesOf(pageOf(stage().root()))) {
    const std::string words = labelOf(*choice.view);
    const bool isTold = textOf(choice).find(words) != std::string::npos;
    const bool isClear =
        hasDefinedLabel(*choice.view) || isupper(choice.view->objectName.front()) || isKnown(words, known);
    if ((textOf(choice).empty() && !choice.isChosen()) || (isTold && !isClear))
      all += choice.view->objectName + " \"" + textOf(choice) + "\" ";
  }
  return all;
}

// Does the same for headings.
std::string unclearHeadings(const std::set<std::string>& known) {
  const Page page = pageOf(stage().root());
  std::vector<std::string> all{toLowerCase(page.title)};
  for (const auto* parts : {&page.tabs, &page.body})
    for (const Section& part : *parts) all.push_back(part.heading);
  std::erase_if(all, [&](const std::string& heading) {
    const bool isChosen = std::ranges::any_of(registeredEntries<ObjectLabel>(), [&](const ObjectLabel& each) {
      return toLowerCase(each.text) == toLowerCase(heading);
    });
    return isChosen || isKnown(heading, known);
  });
  return join(all, ", ");
}

// Does the same for the captions of numbers.
void addUnclearCaptions(const Node& node, const std::set<std::string>& known, std::set<std::string>& all) {
  if (!node.isVisible() || isOmittedFromPage(node)) return;
  const auto* text = dynamic_cast<const Price*>(&node) ? nullptr : dynamic_cast<const Text*>(&node);
  if (text && looksNumeric(plainText(text->text())) && !hasDefinedLabel(node) &&
      !isKnown(labelOf(node), known))
    all.insert(node.objectName);
  for (const auto& child : node.children()) addUnclearCaptions(*child, known, all);
}

// Returns the numbers that a player could type, although the page doesn't show them.
std::string hiddenNumbers() {
  Page page = pageOf(stage().root());
  ChoiceNumbers().assign(page);
  const Sheet sheet = layOut(page, {.rows = 1000, .columns = 200});
  const std::string text = withoutStyles(join(sheet.lines, "\n") + join(sheet.bars, "\n"));
  std::string all;
  for (const Choice& choice : choicesOf(page))
    if (!choice.number.empty() && text.find('[' + choice.number + ']') == text.npos)
      all += choice.number + ' ' + textOf(choice) + '\n';
  return all;
}

// Returns the numbers in the order in which the player reads them. The page is too narrow for columns.
std::vector<int> numbersAsRead() {
  Page page = pageOf(stage().root());
  ChoiceNumbers().assign(page);
  const std::vector<Choice> choices = choicesOf(page);
  std::vector<int> numbers;
  for (const ClickArea& area : paint(layOut(page, {.rows = 1000, .columns = 12}).lines).clickAreas)
    if (const std::string& number = choices[area.choiceIndex].number; !number.empty())
      numbers.push_back(std::stoi(number));
  return numbers;
}

// Finds objects without a label that are shown only sometimes. Such an object means something, so the page
// needs words for it.
class Marks {
 public:
  void look(const Node& node, const std::string& screen) {
    const bool isMark = typeid(node) == typeid(Node) && node.children().empty();
    if (isMark && !hasDefinedIconLabel(node) && !isOmittedFromPage(node))
      seen_[screen + '/' + node.objectName].insert(node.isShown());
    if (node.isShown())
      for (const auto& child : node.children()) look(*child, screen);
  }
  std::string withoutWords() const {
    std::string all;
    for (const auto& [mark, states] : seen_)
      if (states.size() > 1) all += mark + ' ';
    return all;
  }

 private:
  std::map<std::string, std::set<bool>> seen_;
};

constexpr const char* wordsSayIt =
    "A player wouldn't understand these names. Add `LABELS` to the screen's file "
    "(host/Labels.h).";

constexpr const char* nameTheDialog =
    "These labels apply on screens of other features. Add the name of the dialog or of a parent: "
    "{\"table/lose\", ...}. If the other screen needs a label, too, add one to its file.";

// A screen that is opened without its arguments sends incomplete requests.
bool isOfNothingGiven(const std::string& error) { return error.find(" lacks ") != error.npos; }

// Starts at the home page and touches every button that a player can reach, each in a copy of the process.
class Walk {
 public:
  // Returns the names of all views that appeared.
  std::set<std::string> views() {
    for (Ways ways{{"", {}}}; !ways.empty(); ways = newWays()) {
      seen_ = explorer_.notes("view");
      for (const auto& [way, buttons] : ways) explorer_.visit(Home.path, [&] { touchAll(way, buttons); });
    }
    expectLabelsOnNotedIcons(explorer_);
    EXPECT_THAT(explorer_.notes("misplaced label"), testing::IsEmpty()) << nameTheDialog;
    return explorer_.notes("view");
  }

 private:
  // The keys of the touches that lead to a page, and the paths of the page's new buttons
  using Ways = std::map<std::string, std::set<std::string>>;

  static constexpr double answered = 1.75;  // s
  static constexpr int rowsTouched = 30;    // of each list
  static constexpr int maxDullRows = 10;    // in succession
  Explorer explorer_{50, PROJECT_DIR};
  std::set<std::string> known_;  // paths of buttons
  std::set<std::string> seen_;   // names of views and paths of new buttons

  // Several screens have the same bars and dialogs. Only questions lead to a different page on each screen.
  static std::string placeOf(const Choice& choice) {
    const std::string path = pathWithoutNumbers(*choice.view);
    if (nearest<GeneralBox>(&*choice.view)) return currentScreenPath() + path;
    return nearest<InfoBar>(&*choice.view) ? choice.view->objectName : path;
  }

  static std::vector<Choice> touchable() {
    expandLists(stage().root());
    std::vector<Choice> all = choicesOf(pageOf(stage().root()));
    std::map<std::string, int> count;
    std::erase_if(all, [&](const Choice& choice) {
      return needsValue(*choice.view) || isSwipe(choice) || ++count[placeOf(choice)] > rowsTouched;
    });
    return all;
  }

  void touch(const Choice& choice) {
    use(choice, "");
    explorer_.pilot.wait(answered);
    noteViews(stage().root());
    for (const std::string& label : misplacedLabels()) explorer_.note("misplaced label", label);
    if (!match::MatchScene::current()) noteIcons(explorer_);
    explorer_.pilot.finishMatchOrDrill();
  }

  void touchAll(const std::string& way, const std::set<std::string>& buttons) {
    for (const std::string& key : split(way, "\t")) {
      const std::vector<Choice> all = touchable();
      const auto next = std::ranges::find(all, key, &Choice::key);
      if (next != all.end()) touch(*next);
    }
    if (way.empty()) note(way);
    std::map<std::string, int> dullRows;
    for (const Choice& choice : touchable()) {
      const std::string place = placeOf(choice);
      if (!buttons.contains(place) || dullRows[place] == maxDullRows) continue;
      const std::set<std::string> found = explorer_.collectInChildProcess([&] {
        const std::set<std::string> seenBefore = seen_;
        touch(choice);
        note(way + choice.key + '\t');
        std::set<std::string> newNames;
        std::ranges::set_difference(seen_, seenBefore, std::inserter(newNames, newNames.end()));
        return newNames;
      });
      dullRows[place] = found.empty() ? dullRows[place] + 1 : 0;
      seen_.insert(found.begin(), found.end());
    }
  }

  void note(const std::string& way) {
    noteViews(stage().root());
    for (const Choice& choice : touchable())
      if (const std::string place = placeOf(choice); !known_.contains(place)) {
        explorer_.note("button", place + '\t' + way);
        seen_.insert(place);
      }
  }
  void noteViews(const Node& node) {
    if (!node.isShown()) return;
    if (dynamic_cast<const View*>(&node)) {
      explorer_.note("view", node.objectName);
      seen_.insert(node.objectName);
    }
    for (const auto& child : node.children()) noteViews(*child);
  }

  // The shortest way to each new button
  Ways newWays() {
    std::map<std::string, std::string> shortest;
    for (const std::string& line : explorer_.notes("button")) {
      const size_t end = line.find('\t');
      const std::string button = line.substr(0, end), way = line.substr(end + 1);
      if (known_.contains(button)) continue;
      const auto [found, isFirst] = shortest.try_emplace(button, way);
      if (!isFirst && way.size() < found->second.size()) found->second = way;
    }
    Ways ways;
    for (const auto& [button, way] : shortest) {
      known_.insert(button);
      ways[way].insert(button);
    }
    return ways;
  }
};

TEST(Screens, EveryScreenNotListedAsAnExceptionCanBeReachedByTapping) {
  Walk walk;
  const std::set<std::string> shown = walk.views();
  std::set<std::string> unreached;
  for (const std::string& path : screenPathsOutsideMatches()) {
    const std::string view = std::filesystem::path(modules().make<BaseCtrl>(path)->viewPath).stem();
    if (!shown.contains(view)) unreached.insert(path);
  }
  for (const auto& [why, paths] : unreachedScreens)
    for (const std::string_view path : paths)
      EXPECT_EQ(unreached.erase("ui/controllers/" + std::string(path)), 1U)
          << path << " no longer exists, or a touch leads there: remove it from the list";
  EXPECT_THAT(unreached, testing::IsEmpty()) << "No touch leads there. List the reason.";
}

TEST(Screens, OpenWithoutErrorsAndHaveUnderstandableLabels) {
  const std::set<std::string> known = vocabulary();
  Marks marks;
  std::set<std::string> misplaced;
  for (const int level : {5, 50}) {
    const TemporaryFolder folder;
    ErrorCollector watch;
    TrialClient client(level, {.folder = folder.path, .contentFolder = PROJECT_DIR});
    Pilot pilot(client.host, [](const std::string&) {});
    pilot.logIn();
    for (const std::string& path : screenPathsToTest()) {
      SCOPED_TRACE(path + " at level " + std::to_string(level));
      watch.errors.clear();
      scenes().push(path);
      pilot.wait(1);
      const SceneInfo* screen = scenes().curSceneInfo();
      EXPECT_TRUE(screen && screen->path == path && screen->view) << "didn't open";
      std::erase_if(watch.errors, isOfNothingGiven);
      EXPECT_EQ(join(watch.errors, "\n"), "");
      EXPECT_EQ(unclearButtons(known), "") << wordsSayIt;
      EXPECT_EQ(unclearHeadings(known), "") << wordsSayIt;
      EXPECT_EQ(hiddenNumbers(), "");
      if (path != Home.path) EXPECT_TRUE(std::ranges::is_sorted(numbersAsRead()));
      std::set<std::string> captions;
      addUnclearCaptions(stage().root(), known, captions);
      EXPECT_THAT(captions, testing::IsEmpty()) << wordsSayIt;
      for (const auto& layer : stage().root().children()) marks.look(*layer, layer->objectName);
      misplaced.merge(misplacedLabels());
      dialogs().closeScreenDialogs();
      scenes().change(Home.path);
      pilot.wait(1);
    }
  }
  EXPECT_THAT(misplaced, testing::IsEmpty()) << nameTheDialog;
  EXPECT_EQ(marks.withoutWords(), "")
      << "These objects are shown only sometimes. Tell the player their meaning with `ICON_LABELS` in "
         "the screen's file, or use \"\" for decorations.";
}

}  // namespace
}  // namespace club::terminal
