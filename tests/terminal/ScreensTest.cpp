// Every registered screen and dialog opens with the trial club, also those that a player seldom gets to, and says
// what it shows.
#include <gmock/gmock.h>

#include <algorithm>
#include <fstream>
#include <map>
#include <set>

#include "bots/AllScreens.h"
#include "bots/Pilot.h"
#include "game/Screens.h"
#include "game/pay/Price.h"
#include "host/Graphics.h"
#include "host/Labels.h"
#include "host/Modules.h"
#include "host/Stage.h"
#include "libs/Debug.h"
#include "libs/Json.h"
#include "libs/Text.h"
#include "terminal/Labels.h"
#include "terminal/TrialClient.h"
#include "tessel/BaseCtrl.h"
#include "trial/Folder.h"

namespace club::terminal {
namespace {

// No button, table or task of the client opens these. Whoever adds a way to one takes its line away.
constexpr const char* nothingLeadsTo[] = {
    "ui/controllers/activity/content/SignTipCtrl",
    "ui/controllers/cardDetail/BreakThroughCtrl",
    "ui/controllers/cardDetail/CardDetailBaseInfoCtrl",
    "ui/controllers/cardDetail/PlayerInstructionCtrl",
    "ui/controllers/cardDetail/PlayerSkillCtrl",
    "ui/controllers/cardDetail/PlayerUpgradeCtrl",
    "ui/controllers/cardDetail/RebornCtrl",
    "ui/controllers/formation/FormationSelectTeamPageCtrl",
    "ui/controllers/home/BuyInfoBoardCtrl",  // but the next
    "ui/controllers/home/OtherMenuCtrl",
    "ui/controllers/login/CreateRoleCtrl",
    "ui/controllers/login/RuleBoardCtrl",
    "ui/controllers/login/SupportBoardCtrl",
    "ui/controllers/store/ChargeConfirmCtrl",
};

// Everybody understands these, though no text of the game happens to say them.
constexpr const char* plainWords[] = {"basic", "calendar", "create",     "details", "history", "lock",
                                      "logo",  "menu",     "position",   "select",  "stake",   "tactics",
                                      "total", "type",     "experience", "units"};

// What the game's texts say, but not the keys under which they stand
std::set<std::string> vocabulary() {
  std::ifstream file(PROJECT_DIR "/texts/en.json");
  const std::string json(std::istreambuf_iterator<char>(file), {});
  std::set<std::string> all(std::begin(plainWords), std::end(plainWords));
  for (const auto& [key, text] : readJson(json).entries()) {
    std::string word;
    for (const char c : text.text() + ' ')
      if (isLetter(c))
        word += lowerCase({&c, 1});
      else
        all.insert(std::exchange(word, ""));
  }
  return all;
}

bool isKnown(const std::string& words, const std::set<std::string>& known) {
  return std::ranges::all_of(split(lowerCase(words), " "), [&](const std::string& word) {
    const bool isOfSeveral = word.ends_with('s') && known.contains(word.substr(0, word.size() - 1));
    return !std::ranges::all_of(word, isLetter) || known.contains(word) || isOfSeveral;
  });
}

// Buttons whose names a player might not understand, and for which no file has other words. Proper names are
// understood.
std::string unclearButtons(const std::set<std::string>& known) {
  std::string all;
  for (const Choice& choice : choicesOf(pageOf(stage().root()))) {
    const std::string words = labelOf(*choice.view);
    const bool isTold = textOf(choice).find(words) != std::string::npos;
    const bool isClear =
        hasLabel(*choice.view) || isupper(choice.view->name.front()) || isKnown(words, known);
    if (textOf(choice).empty() || (isTold && !isClear))
      all += choice.view->name + " \"" + textOf(choice) + "\" ";
  }
  return all;
}

// The same for headings
std::string unclearHeadings(const std::set<std::string>& known) {
  const Page page = pageOf(stage().root());
  std::vector<std::string> all{lowerCase(page.title)};
  for (const auto* parts : {&page.tabs, &page.body})
    for (const Part& part : *parts) all.push_back(part.heading);
  std::erase_if(all, [&](const std::string& heading) {
    const bool isChosen = std::ranges::any_of(registered<ObjectLabel>(), [&](const ObjectLabel& each) {
      return lowerCase(each.words) == lowerCase(heading);
    });
    return isChosen || isKnown(heading, known);
  });
  return join(all, ", ");
}

// And for what figures count
void addUnclearCaptions(const Node& node, const std::set<std::string>& known, std::set<std::string>& all) {
  if (!node.isVisible() || isHidden(node)) return;
  const auto* text = dynamic_cast<const Price*>(&node) ? nullptr : dynamic_cast<const Text*>(&node);
  if (text && isNumeric(plain(text->text())) && !hasLabel(node) && !isKnown(labelOf(node), known))
    all.insert(node.name);
  for (const auto& child : node.children()) addUnclearCaptions(*child, known, all);
}

// What shows here and not there tells something by being there.
class Marks {
 public:
  void look(const Node& node, const std::string& screen) {
    const bool isMark = typeid(node) == typeid(Node) && node.children().empty();
    if (isMark && !hasIconLabel(node) && !isHidden(node))
      seen_[screen + '/' + node.name].insert(node.isShown());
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
    "A player wouldn't understand these names. `LABELS` in the screen's file says what they mean "
    "(host/Labels.h).";

// A page that is opened without what it is about asks the server for nothing in particular.
bool isOfNothingGiven(const std::string& error) { return error.find(" lacks ") != error.npos; }

TEST(Screens, OpenWithUnderstandableNames) {
  const std::set<std::string> known = vocabulary();
  Marks marks;
  for (const int level : {5, 50}) {
    const Folder folder;
    ErrorWatch watch;
    TrialClient client(level, {.folder = folder.path, .content = PROJECT_DIR});
    Pilot pilot(client.host, [](const std::string&) {});
    pilot.logIn();
    const std::set<std::string> all = allScreens();
    for (const char* path : nothingLeadsTo) EXPECT_TRUE(all.contains(path)) << path << " is gone";
    for (const std::string& path : all) {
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
      std::set<std::string> captions;
      addUnclearCaptions(stage().root(), known, captions);
      EXPECT_THAT(captions, testing::IsEmpty()) << wordsSayIt;
      for (const auto& layer : stage().root().children()) marks.look(*layer, layer->name);
      dialogs().closeAll();
      scenes().change(Home.path);
      pilot.wait(1);
    }
  }
  EXPECT_EQ(marks.withoutWords(), "")
      << "They show here and not there. `ICON_LABELS` in the screen's file says "
         "what that tells; \"\" if they only adorn.";
}

}  // namespace
}  // namespace club::terminal
