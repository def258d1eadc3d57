// Where a button, a banner or a piece of advice leads. A feature goes by the path of its module, so nobody
// includes it only to go there, and one that isn't built yet says that it isn't open. The places to which a
// bar, a menu or a column of a table may lead stand in one table:
//
//   const Targets places = {
//       {"btnStore", Target::Scene, "ui/controllers/store/StoreCtrl"},
//       {"btnEmail", Target::Way, "ui/controllers/mail/MailListCtrl"},
//       {"btnHub", Target::Dialog, "ui/controllers/startGame/StartGameMainCtrl", [] { return Args{true}; }},
//   };
//
//   TargetButtons buttons{this, places};                           // in a view: a button for each
//   if (const Target* to = advice.find(row["jump"].text())) go(*to);
//
// A `Way` asks the server first, and then perhaps opens something. It stands in the feature's own file:
//
//   Task<> openMail(Args) {
//     const Reply mails = co_await req::mailList();
//     if (mails.success) openDialog(MailList, mails.val);
//   }
//   WAY(openMail, "ui/controllers/mail/MailListCtrl");
#pragma once

#include <functional>
#include <initializer_list>
#include <string>
#include <string_view>
#include <vector>

#include "host/Modules.h"
#include "host/Task.h"
#include "libs/Value.h"

namespace club {

class VmButton;

struct Target {
  std::string_view name;  // of the button, or what the game's tables and the server call it
  enum How { Scene, Dialog, Change, Way } how;
  const char* path;
  Args (*args)() = nullptr;
  const char* feature = nullptr;  // by its key, where a mark tells that it is new until the player goes there
};

void go(const Target& target);
void go(const Target& target, Args args);  // in the place of its own

class Targets : public std::vector<Target> {
 public:
  // Only at the root of a file, so that tests find every table
  Targets(std::initializer_list<Target> all);
  // Of a table that has more columns, and this one as `leadsTo`
  template <class Row, size_t N>
  explicit Targets(const Row (&rows)[N]) {
    for (const Row& row : rows) push_back(row.leadsTo), addRegistered({row.leadsTo});
  }
  const Target* find(std::string_view name) const;
};

// A view's buttons that lead somewhere, made from their table.
class TargetButtons {
 public:
  using Opens = std::function<bool(const Target&)>;  // whether the player may go there now
  TargetButtons(Node* owner, const Targets& targets, Opens opens = {});
  VmButton& operator[](std::string_view name) const;

 private:
  std::vector<std::shared_ptr<VmButton>> buttons_;
};

struct Way : Shared {
  virtual Task<> go(Args args) = 0;
};

template <Task<> (*work)(Args)>
struct WayBy : Way {
  Task<> go(Args args) override { return work(std::move(args)); }
};

}  // namespace club

// An edition's own one names its flag last.
#define WAY(work, path, ...) REGISTER_MODULE(::club::WayBy<work>, path __VA_OPT__(, ) __VA_ARGS__)
