// If the player presses only Enter, no page may charge or use up anything, or start a match. There are two
// exceptions: answers to a question that he could read, and matches that cost only energy.
#include <gtest/gtest.h>

#include <algorithm>
#include <cstdio>
#include <map>
#include <memory>

#include "bots/AllScreens.h"
#include "bots/Explorer.h"
#include "bots/Possessions.h"
#include "core/Tables.h"
#include "features/activities/Kinds.h"
#include "game/Screens.h"
#include "host/Stage.h"
#include "match/coregame/MatchScene.h"
#include "terminal/PageReader.h"
#include "terminal/Terminal.h"
#include "tessel/StoreKeys.h"
#include "tessel/dialog/Boxes.h"

namespace club::terminal {

using namespace bots;

namespace {

constexpr double readingTime = 1.5;                    // s
constexpr int enterCount = 4, enterCountInLesson = 8;  // a lesson begins with explanations

bool showsQuestion() {
  return std::ranges::any_of(choicesOf(pageOf(stage().root())), [](const Choice& choice) {
    return nearest<GeneralBox>(&*choice.view) && !choice.isExit;
  });
}

struct PressingOnlyEnter : testing::Test {
  Explorer explorer{40, PROJECT_DIR};

  Possessions possessions() const { return possessionsOf(explorer.client.clubState); }

  void pressEnterOnly(const std::string& screen, int count) {
    const std::unique_ptr<std::FILE, int (*)(std::FILE*)> nowhere{std::fopen("/dev/null", "w"), std::fclose};
    Terminal terminal(explorer.client.host, nowhere.get());
    const auto look = [&] {
      for (double left = readingTime; left > 0; left -= frameTime)
        explorer.client.host.runFrame(frameTime), terminal.draw();
    };
    look();
    for (int i = 0; i < count && !match::MatchScene::current(); ++i) {
      const std::string page = terminal.page({.rows = 23, .columns = 79});
      const auto before = possessions();
      const bool wasAsked = showsQuestion();
      terminal.execute("");
      look();
      const bool showsEnergyCost =
          page.find("Energy: ") != page.npos || page.find("start (10 energy)") != page.npos;
      if (showsEnergyCost && terminal.page({.rows = 23, .columns = 79}).starts_with(" MATCH DAY")) return;
      if (wasAsked) continue;
      for (const std::string& what : usedUp(before, possessions()))
        explorer.note("paid", screen + ": " + what + " on the page " + page.substr(0, page.find('\n')));
      if (match::MatchScene::current())
        explorer.note("paid", screen + ": a match on the page " + page.substr(0, page.find('\n')));
    }
  }

  void expectNothingPaid() {
    for (const std::string& payment : explorer.notes("paid")) ADD_FAILURE() << payment;
    for (const std::string& screen : explorer.notes("broken")) ADD_FAILURE() << "ended there: " << screen;
  }
};

TEST_F(PressingOnlyEnter, SpendsNothingOnAnyScreen) {
  for (const std::string& screen : screenPathsToTest())
    explorer.visit(screen, [&] { pressEnterOnly(screen, enterCount); });
  expectNothingPaid();
}

TEST_F(PressingOnlyEnter, SpendsNothingInAnyActivity) {
  for (const activities::ActivityKind& kind : activities::activityKinds)
    explorer.visit(Home.path, [&] {
      go(Activities, std::string(kind.name));
      pressEnterOnly(std::string(kind.name), enterCount);
    });
  expectNothingPaid();
}

// The tutorial also points at choices that cost something.
TEST_F(PressingOnlyEnter, SpendsNothingDuringATutorial) {
  std::set<std::string> screens;
  for (const auto& [id, step] : tables()["Guide"].entries()) screens.insert(step["screen"].text());
  for (const std::string& screen : screens)
    explorer.visit(Home.path, [&] {
      const Value seen = stored::PlayerGuide.get();
      for (const auto& [module, step] : seen.entries())
        if (module != "main" && module != "curModule") seen.set(module, 0);
      open(screen);
      pressEnterOnly(screen, enterCountInLesson);
    });
  expectNothingPaid();
}

}  // namespace
}  // namespace club::terminal
