// A table of the buttons that open other screens:
//
//   const ScreenLinks links = {
//       {"btnStore", Shop},
//       {"btnMoney", Shop("item")},
//       {"btnNotice", [] { return Notice(stored::Channel.get()); }},  // runs when the player taps the button
//       {"btnGuild", EnterGuild, "guild"},
//   };
//
//   LinkButtons buttons{this, links};                                    // adds the buttons to a view
//   if (const ScreenLink* to = links.find(row["jump"].text())) go(*to);  // finds a link by name
#pragma once

#include <functional>
#include <memory>
#include <string_view>
#include <vector>

#include "host/Node.h"
#include "tessel/Screen.h"

namespace club {

class VmButton;

struct ScreenLink {
  std::string_view name;
  std::function<ScreenCall()> to;
  const char* feature = nullptr;  // the feature's key in the table `LevelLimit`
};

void go(const ScreenLink& link);

struct ScreenLinks : std::vector<ScreenLink> {
  using std::vector<ScreenLink>::vector;
  const ScreenLink* find(std::string_view name) const;
};

class LinkButtons {
 public:
  using LinkGuard = std::function<bool(const ScreenLink&)>;  // returns false to keep the screen closed
  LinkButtons(Node* owner, const ScreenLinks& links, LinkGuard guard = {});
  VmButton& operator[](std::string_view name) const;

 private:
  std::vector<std::shared_ptr<VmButton>> buttons_;
};

}  // namespace club
