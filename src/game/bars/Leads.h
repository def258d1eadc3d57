// The buttons of a bar, a menu or a column that lead somewhere, as one table:
//
//   const Leads leads = {
//       {"btnStore", Shop},
//       {"btnMoney", Shop("item")},
//       {"btnNotice", [] { return Notice(stored::Channel.get()); }},  // asked for when the player goes there
//       {"btnGuild", EnterGuild, "guild"},  // a feature with a mark until he has been there
//   };
//
//   LeadButtons buttons{this, leads};                              // in a view: a button for each
//   if (const Lead* to = leads.find(row["jump"].text())) go(*to);  // or by a name in a table
#pragma once

#include <functional>
#include <memory>
#include <string_view>
#include <vector>

#include "host/Node.h"
#include "tessel/Screen.h"

namespace club {

class VmButton;

struct Lead {
  std::string_view name;
  std::function<Target()> to;
  const char* feature = nullptr;  // by its key
};

void go(const Lead& lead);

struct Leads : std::vector<Lead> {
  using std::vector<Lead>::vector;
  const Lead* find(std::string_view name) const;
};

class LeadButtons {
 public:
  using Opens = std::function<bool(const Lead&)>;  // whether the player may go there now
  LeadButtons(Node* owner, const Leads& leads, Opens opens = {});
  VmButton& operator[](std::string_view name) const;

 private:
  std::vector<std::shared_ptr<VmButton>> buttons_;
};

}  // namespace club
