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
  struct ListRow {
    std::string key, text;
    bool operator==(const ListRow&) const = default;
  };
  struct NumberedPage {
    bool isRead = false;
    std::map<std::string, size_t> numbers;
    std::vector<ListRow> listRows;
  };
  std::string screenPath_;
  std::map<std::pair<std::shared_ptr<const Node>, std::string>, NumberedPage> numberedPages_;

  static void keepNumbersBelowRemovedRow(Page& page, NumberedPage& numberedPage);
  static void assign(Entry& entry, bool usesLetters, std::map<std::string, size_t>& numbers);
};

}  // namespace club::terminal
