// Opens screens and touches each choice there. Each touch runs in a copy of the process, so it doesn't
// change the club for the next touch.
//
//   Explorer explorer(40, PROJECT_DIR);
//   explorer.visit(TransferMarket.path, [&] {
//     for (const Choice& choice : explorer.choices())
//       explorer.runInChildProcess([&] {
//         use(choice, "");
//         explorer.note("touched", pathWithoutNumbers(*choice.view));
//       });
//   });
//   explorer.notes("touched");
#pragma once

#include <functional>
#include <map>
#include <set>
#include <string>
#include <utility>
#include <vector>

#include "bots/Pilot.h"
#include "terminal/Page.h"
#include "terminal/TrialClient.h"
#include "trial/TemporaryFolder.h"

namespace club::bots {

std::string pathWithoutNumbers(const Node& node);

class Explorer {
  TemporaryFolder folder_;

 public:
  terminal::TrialClient client;
  Pilot pilot{client.host, [](const std::string&) {}};

  Explorer(int level, const std::string& contentFolder);

  // Opens the screen in a child process, and runs `work` there. Several visits can run in parallel.
  void visit(const std::string& screen, const std::function<void()>& work);
  // Leaves out selected choices, choices that need more than a tap, and all but one of similar rows.
  static std::vector<terminal::Choice> choices();
  void runInChildProcess(const std::function<void()>& work);
  // Touches the choice. Returns false to ignore the choices that appear afterwards.
  using Touch = std::function<bool(const terminal::Choice& choice, const std::string& path)>;
  // Calls `touch` for the choices on the screen, and for new ones after a touch that may lead to costs.
  void follow(const std::string& screen, const Touch& touch);
  std::set<std::string> collectInChildProcess(const std::function<std::set<std::string>()>& work);

  void note(const std::string& kind, const std::string& text);
  std::set<std::string> notes(const std::string& kind);

 private:
  std::map<int, std::string> screensByChildProcess_;            // by process id
  std::set<std::pair<std::string, std::string>> writtenNotes_;  // by this process and its parents

  void follow(const terminal::Choice& choice, const std::string& parentPath, const Touch& touch,
              bool isOnScreen);
  int startChildProcess(const std::string& screen, const std::function<void()>& work);
  void waitForChildProcess(int pid);
  void show(const std::string& screen);
};

}  // namespace club::bots
