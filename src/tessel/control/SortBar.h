// Buttons that say in which order a list stands: the one in force shows an arrow. A first tap takes the way
// that the button last had, falling at first, and the next one turns it round.
//
//   Ui<SortBar> sorts{this, "sorts", SortBar::Names{"power", "name"}};
//
//   sorts->choose({"power", true});   // tells nobody
//   sorts->changed = [this](const Sorting& sorting) { sort(sorting); };
#pragma once

#include <map>
#include <string>
#include <vector>

#include "tessel/View.h"

namespace club {

struct Sorting {
  std::string by;
  bool falls = true;  // the highest comes first

  bool operator==(const Sorting&) const = default;
  operator Value() const { return {{"by", by}, {"falls", falls}}; }
  static Sorting from(const Value& kept) { return {kept["by"].text(), kept["falls"].isTrue()}; }
};

struct SortButton : VmButton {
  Ui<Node> up{this, "up"}, down{this, "down"}, selected{this, "selected"};
};

class SortBar : public View {
 public:
  using Names = std::vector<const char*>;
  explicit SortBar(const Names& names);

  Callback<const Sorting&> changed;
  std::string descendingOnly;  // the name of an order that can't be turned round, and so has no arrow
  void choose(const Sorting& sorting, bool withArrow = true);

 private:
  std::map<std::string, std::shared_ptr<SortButton>> buttons_;
  std::map<std::string, bool> isDescending_;  // as each button had it last
  Sorting current_;
};

}  // namespace club
