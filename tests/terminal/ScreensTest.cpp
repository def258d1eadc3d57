// Every registered screen and dialog opens with the trial club, also those that a player seldom gets to.
#include <gtest/gtest.h>

#include <algorithm>
#include <fstream>
#include <set>

#include "game/Screens.h"
#include "host/Modules.h"
#include "host/Stage.h"
#include "libs/Debug.h"
#include "libs/Text.h"
#include "terminal/Pilot.h"
#include "terminal/TrialClient.h"
#include "terminal/Words.h"
#include "tessel/BaseCtrl.h"
#include "trial/Folder.h"

namespace club::terminal {
namespace {

// They need a match under way; whoever plays one opens them.
const std::set<std::string_view> inMatches = {
    "ui/controllers/match/MatchCtrl",
    "ui/controllers/match/formation2/MatchFormationPageCtrl",
};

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

std::set<std::string> screens() {
  std::set<std::string> paths;
  for (const Module& module : registered<Module>()) {
    if (module.path.starts_with("ui/controllers/") && !inMatches.contains(module.path) &&
        modules().make<BaseCtrl>(module.path))
      paths.insert(modulePath(module.path));
  }
  return paths;
}

// All words of the game's own texts
std::set<std::string> vocabulary() {
  std::ifstream file(PROJECT_DIR "/texts/en.json");
  std::string word;
  std::set<std::string> all;
  for (char c; file.get(c);)
    if (isLetter(c))
      word += lowerCase({&c, 1});
    else
      all.insert(std::exchange(word, ""));
  return all;
}

// Buttons whose names a player might not understand, and for which no file has other words. Proper names are
// understood.
std::string unclearButtons(const std::set<std::string>& known) {
  std::string all;
  for (const Choice& choice : choicesOf(pageOf(stage().root()))) {
    const std::string words = wordsOf(*choice.view);
    const bool isTold = choice.label.find(words) != std::string::npos;
    const bool isClear =
        hasWords(*choice.view) || isupper(choice.view->name.front()) ||
        std::ranges::all_of(split(words, " "), [&](const auto& word) { return known.contains(word); });
    if (choice.label.empty() || (isTold && !isClear)) all += choice.view->name + " \"" + choice.label + "\" ";
  }
  return all;
}

TEST(Screens, AllOpenWithTheTrialClub) {
  const Folder folder;
  ErrorWatch watch;
  TrialClient client(40, {.folder = folder.path, .content = PROJECT_DIR});
  Pilot pilot(client.host, [](const std::string&) {});
  pilot.arrives(Login.path);
  pilot.tap("touchArea");
  pilot.arrives(Home.path);
  const std::set<std::string> all = screens(), known = vocabulary();
  for (const char* path : nothingLeadsTo) EXPECT_TRUE(all.contains(path)) << path << " is gone";
  for (const std::string& path : all) {
    watch.errors.clear();
    scenes().push(path);
    pilot.wait(1);
    const SceneInfo* screen = scenes().curSceneInfo();
    EXPECT_TRUE(screen && screen->path == path && screen->view) << path << " didn't open";
    EXPECT_EQ(join(watch.errors, "\n"), "") << path;
    EXPECT_EQ(unclearButtons(known), "") << path;
    dialogs().closeAll();
    scenes().change(Home.path);
    pilot.wait(1);
  }
}

}  // namespace
}  // namespace club::terminal
