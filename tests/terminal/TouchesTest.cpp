// Whatever a page offers does something, and whatever shows here and not there is told. Each screen opens, and each
// of its touches is tried in a copy of the process, so that the next one finds all as it was.
#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

#include <fstream>
#include <regex>
#include <set>

#include "game/Screens.h"
#include "host/Stage.h"
#include "libs/Text.h"
#include "match/coregame/MatchScene.h"
#include "support/AllScreens.h"
#include "terminal/Reading.h"
#include "terminal/Terminal.h"
#include "terminal/Touch.h"
#include "terminal/TrialClient.h"
#include "terminal/Words.h"
#include "terminal/players/Pilot.h"
#include "tessel/SceneStack.h"
#include "tessel/StoreKeys.h"
#include "tessel/dialog/DialogView.h"
#include "trial/Folder.h"

namespace club::terminal {
namespace {

constexpr double opened = 1.5, answered = 1.75, glance = 0.25;  // s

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

using Places = std::set<std::string>;

std::string placeOf(const Node& node) {
  const std::string name = isNumber(node.name) ? "#" : node.name;
  return node.parent() && node.parent()->parent() ? placeOf(*node.parent()) + '/' + name : name;
}

// Who writes, moves or has chosen something sees that there.
bool isTried(const Choice& choice) {
  const View& view = *choice.view;
  const bool isMoved = (view.handles & View::Drag) && view.takes(View::Drag);
  const auto names = split(placeOf(view), "/");
  return !takesValue(view) && !isMoved && !draws(choice) &&
         textOf(choice).find("(chosen)") == std::string::npos &&
         std::ranges::none_of(exceptions,
                              [&](const auto& each) { return std::ranges::count(names, each.object); });
}

// But for clocks, which go on by themselves
std::string told() {
  const Page page = pageOf(stage().root());
  return std::regex_replace(page.notice + printed(page), std::regex("[0-9]+:[0-9:]+"), "");
}

class Explorer {
 public:
  Explorer() {
    pilot_.comeIn();
    pilot_.wait(opened);
    finishTutorial(stored::PlayerGuide.get());
  }

  void explore(const std::string& screen) {
    inACopy([&] {
      show(screen);
      look();
      for (const Choice& choice : choicesOf(pageOf(stage().root())))
        if (isTried(choice) && tried_.insert(placeOf(*choice.view)).second) inACopy([&] { touch(choice); });
    });
  }

  // What the copies have noted
  Places all(const std::string& kind) const {
    std::ifstream file(folder_.path + '/' + kind);
    Places places;
    for (std::string place; std::getline(file, place);) places.insert(place);
    return places;
  }

 private:
  Folder folder_;
  TrialClient client_{40, {.folder = folder_.path, .content = PROJECT_DIR}, "", false, 1'750'000'000};
  Pilot pilot_{client_.host, [](const std::string&) {}};
  Places tried_;

  static void inACopy(const auto& work) {
    const pid_t copy = ::fork();
    if (copy == 0) {
      work();
      ::_exit(0);
    }
    int ending = 0;
    ::waitpid(copy, &ending, 0);
    EXPECT_EQ(ending, 0);
  }
  void note(const std::string& kind, const std::string& place) {
    std::ofstream(folder_.path + '/' + kind, std::ios::app) << place + '\n';
  }

  // As its callers do
  void show(const std::string& screen) {
    open(screen);
    pilot_.wait(opened);
    if (!dynamic_cast<const DialogView*>(&*scenes().curSceneInfo()->view)) return;
    scenes().change(Home.path);
    pilot_.wait(opened);
    scenes().pushDialog(screen);
    pilot_.wait(opened);
  }

  void touch(const Choice& choice) {
    const std::string before = told();
    const size_t asked = client_.server.received.size();
    const auto isAnswered = [&] { return told() != before || client_.server.received.size() != asked; };
    use(choice, "");
    for (double waited = 0; !isAnswered(); waited += glance) {
      if (waited > answered) return note("idle", placeOf(*choice.view) + " \"" + textOf(choice) + '"');
      pilot_.wait(glance);
    }
    pilot_.wait(answered);
    if (!match::MatchScene::current()) look();
  }

  void look() {
    for (const auto& layer : stage().root().children()) look(*layer);
  }
  void look(const Node& node) {
    const bool isMark = typeid(node) == typeid(Node) && node.children().empty();
    if (isMark && !hasSign(node) && !isLeftOut(node)) note(node.shown() ? "shown" : "hidden", placeOf(node));
    if (node.shown())
      for (const auto& child : node.children()) look(*child);
  }
};

TEST(Touches, DoSomethingAndPagesTellWhatShows) {
  Explorer explorer;
  for (const std::string& screen : allScreens()) explorer.explore(screen);
  for (const std::string& place : explorer.all("idle"))
    ADD_FAILURE() << place << " does nothing. `onClickWhile` says when it does (tessel/VmButton.h).";
  const Places shown = explorer.all("shown");
  for (const std::string& place : explorer.all("hidden"))
    EXPECT_FALSE(shown.contains(place))
        << place << " shows here and not there. `SIGNS` in the screen's file says what "
        << "that tells; \"\" if it only adorns.";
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
