// Gives choices the numbers or letters that the player types to select them.
#pragma once

#include <map>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "terminal/Page.h"

namespace club::terminal {

class ChoiceNumbers {
 public:
  // Numbers that the player hasn't read yet may still change.
  void assign(Page& page, bool isRead = true);

 private:
  struct Numbers {
    size_t last = 0;
    std::map<std::string, size_t> byKey{};
    size_t of(const std::string& key);
  };
  struct ListRow {
    std::string key, text;
    bool operator==(const ListRow&) const = default;
  };
  struct NumberedPage {
    bool isRead = false;
    Numbers entries{};
    std::map<std::string, Numbers> buttonsByRow{};
    std::vector<ListRow> listRows{};

    void keepNumbersBelowRemovedRow(const Page& page);
    void assign(Entry& entry, bool usesShirtNumbers);
  };
  std::map<std::pair<std::shared_ptr<const Node>, std::string>, NumberedPage> numberedPages_;
};

}  // namespace club::terminal
