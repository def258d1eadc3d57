// If the server refuses to send data, a screen must stay closed, or show only texts that are right. All
// screens are tested automatically.
#include <functional>
#include <regex>
#include <set>

#include "bots/AllScreens.h"
#include "features/activities/Kinds.h"
#include "features/escorts/Tours.h"
#include "features/worldBoss/WorldBoss.h"
#include "game/Screens.h"
#include "terminal/Reading.h"
#include "trial/guild/Guilds.h"

namespace club::terminal {

using namespace bots;

namespace {

// The texts of these screens change by themselves or are covered by a letter.
constexpr std::string_view changing[] = {Home.path, "ui/controllers/guild/GuildJoinCtrl", Letters.path};

struct RefusedQueries : Reading {
  using Deed = std::function<void()>;
  const std::string start = escorts::Rules.path;  // a screen that sends no requests

  RefusedQueries() : Reading({.level = 40}) {
    joinGuild(club, 4);
    logInAgain();
    open(Escorts);  // so that there are tours to look at
  }

  // Returns each text with its place, without times that count down.
  static std::set<std::string> said() {
    static const std::regex time{R"((\d+(?=:| ?([dhms]|days|hours|minutes|seconds)\b)|:\d+)+)"};
    Page page = pageOf(stage().root());
    std::set<std::string> all;
    for (const Entry* entry : entriesOf(page))
      for (const Cell& cell : entry->cells)
        all.insert(entry->key + ": " + std::regex_replace(wordsOf(cell), time, "#"));
    return all;
  }

  std::set<std::string> questionsOf(const Deed& deed) {
    const size_t before = server.received.size();
    deed();
    std::set<std::string> paths;
    for (size_t i = before; i < server.received.size(); ++i) paths.insert(server.received[i].path);
    return paths;
  }

  void expectNoClaims(const std::string& name, const Deed& prepare, const Deed& show) {
    prepare();
    const std::set<std::string> questions = questionsOf(show);
    if (c.has("button2")) return;  // the screen needs arguments
    std::set<std::string> right = said();
    for (const std::string& question : questions) {
      prepare();
      server.once(question, {.val = "busy", .code = 9});
      show();
      while (c.has("button2")) tap("button2");
      const std::set<std::string> claims =
          scenes().curSceneInfo()->path == start ? std::set<std::string>() : said();
      prepare();
      show();
      right.merge(said());  // some texts appear only once
      for (const std::string& claim : claims)
        EXPECT_TRUE(right.contains(claim)) << claim << "\non " << name << " without " << question;
    }
  }

  void look(const ScreenCall& screen, const std::string& name) {
    const auto come = [&] {
      dialogs().closeScreenDialogs();
      scenes().change(start);
      waitUntilIdle();
      go(screen);
      waitUntilIdle();
    };
    const auto comeBack = [&](bool isMadeAnew) {
      open(escorts::Rules);
      if (isMadeAnew) scenes().clearSceneCache();
      scenes().back();
      waitUntilIdle();
    };
    expectNoClaims(name, [] {}, come);
    expectNoClaims(name + ", after a return,", come, [&] { comeBack(false); });
    expectNoClaims(name + ", rebuilt on a return,", come, [&] { comeBack(true); });
  }
};

TEST_F(RefusedQueries, NeverMakeAScreenShowWrongInformation) {
  for (const auto& kind : activities::activityKinds)
    look(Activities(std::string(kind.name)), std::string(kind.name));
  for (const char* tab : {"gacha", "item", "giftBox", "agent"}) look(Shop(tab), tab);
  look(escorts::RaidTarget("manager7", true), "a raid");
  look(worldBoss::Ranks(true), "the ranks of managers");
  for (const std::string& path : screenPathsToTest())
    if (path != start && !std::ranges::count(changing, path))
      look({{path.c_str(), Screen::Kind::Scene}}, path);
  c.errors();  // screens without their arguments send incomplete requests, which are logged
}

}  // namespace
}  // namespace club::terminal
