// Opens screens by their paths and tries the choices there. Each touch runs in a copy of the process, so the
// next touch finds the club unchanged. Copies write their results to a file.
//
//   Explorer explorer(40, PROJECT_DIR);
//   explorer.visit(TransferMarket.path, [&] {
//     for (const Choice& choice : explorer.choices())
//       explorer.runInChildProcess([&] { use(choice, ""); explorer.note("touched", placeOf(*choice.view)); });
//   });
//   explorer.noted("touched");
#pragma once

#include <functional>
#include <set>
#include <string>
#include <vector>

#include "bots/Pilot.h"
#include "terminal/Page.h"
#include "terminal/TrialClient.h"
#include "trial/TemporaryFolder.h"

namespace club::terminal {

std::string pathOf(const Node& node);  // path on the screen; all rows of a list have the same path

class Explorer {
  TemporaryFolder folder_;

 public:
  TrialClient client;
  Pilot pilot{client.host, [](const std::string&) {}};

  // The manager is logged in, has enough of everything, and has finished the tutorial.
  Explorer(int level, const std::string& contentFolder);

  // Opens the screen and runs `work` there, in a copy of the process. Several copies run at the same time.
  void visit(const std::string& screen, const std::function<void()>& work);
  // Returns one visible choice for each path. Leaves out choices that need a value or a drag, and choices
  // that are already selected.
  static std::vector<Choice> choices();
  void runInChildProcess(const std::function<void()>& work);
  // Tries all choices of a screen. After a choice that may lead to a payment, also tries the choices that
  // appear, unless `touch` has returned false.
  using Touch = std::function<bool(const Choice& choice, const std::string& way)>;
  void follow(const std::string& screen, const Touch& touch);
  std::set<std::string> resultFromChildProcess(const std::function<std::set<std::string>()>& work);

  void note(const std::string& kind, const std::string& what) const;
  // The kind "broken" contains errors and crashes of child processes
  std::set<std::string> noted(const std::string& kind);

 private:
  int childProcessCount_ = 0;

  void follow(const Choice& choice, const std::string& from, const Touch& touch, bool isOnScreen);
  int begin(const std::function<void()>& work);  // returns the id of the copy's process
  void await(int copy);
  void show(const std::string& screen);
};

}  // namespace club::terminal
