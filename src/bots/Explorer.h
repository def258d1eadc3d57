// Opens screens by their paths and tries what they offer, each touch in a copy of the process, so that the next one
// finds all as it was. What a copy has seen it notes in a file.
//
//   Explorer explorer(40, PROJECT_DIR);
//   explorer.visit(TransferMarket.path, [&] {
//     for (const Choice& choice : explorer.choices())
//       explorer.runInCopy([&] { use(choice, ""); explorer.note("touched", placeOf(*choice.view)); });
//   });
//   explorer.noted("touched");
#pragma once

#include <functional>
#include <set>
#include <string>
#include <vector>

#include "terminal/Page.h"
#include "terminal/Pilot.h"
#include "terminal/TrialClient.h"
#include "trial/Folder.h"

namespace club::terminal {

std::string pathOf(const Node& node);  // on its screen; the rows of a list are one

class Explorer {
  Folder folder_;

 public:
  TrialClient client;
  Pilot pilot{client.host, [](const std::string&) {}};

  Explorer(int level,
           const std::string& content);  // a manager who has come in, lacks nothing and needs no tutorial

  // In a copy. Several go side by side.
  void visit(const std::string& screen, const std::function<void()>& work);
  // In sight, and touched to do something: one for each place. Who writes, moves or has chosen something sees it.
  static std::vector<Choice> choices();
  void runInCopy(const std::function<void()>& work);
  // Tries all of them, and then what they lead to if that may cost something. `touch` answers whether it goes on.
  using Touch = std::function<bool(const Choice& choice, const std::string& way)>;
  void follow(const std::string& screen, const Touch& touch);
  std::set<std::string> resultOf(const std::function<std::set<std::string>()>& work);  // in a copy, too

  void note(const std::string& kind, const std::string& what) const;
  std::set<std::string> noted(const std::string& kind);  // "broken" are copies that have crashed

 private:
  int copyCount_ = 0;

  void follow(const Choice& choice, const std::string& from, const Touch& touch, bool isOnScreen);
  int begin(const std::function<void()>& work);  // answers which process it is
  void await(int copy);
  void show(const std::string& screen);
};

}  // namespace club::terminal
