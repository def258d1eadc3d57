// Buttons that select the order of a list. A second tap on a button reverses the order.
//
//   Ui<SortBar> sorts{this, "sorts", SortBar::Names{"power", "name"}};
//
//   sorts->select({"power", true});   // doesn't call `onChange`
//   sorts->onChange = [this](const SortOrder& sorting) { sort(sorting); };
#pragma once

#include <map>
#include <string>
#include <vector>

#include "tessel/View.h"

namespace club {

struct SortOrder {
  std::string field;
  bool isDescending = true;  // true if the highest value comes first

  bool operator==(const SortOrder&) const = default;
  operator Value() const { return {{"by", field}, {"falls", isDescending}}; }
  static SortOrder from(const Value& record) { return {record["by"].text(), record["falls"].isTruthy()}; }
};

struct SortButton : VmButton {
  Ui<Node> up{this, "up"}, down{this, "down"}, selected{this, "selected"};
};

class SortBar : public View {
 public:
  using Names = std::vector<const char*>;
  explicit SortBar(const Names& names);

  Callback<const SortOrder&> onChange;
  std::string descendingOnlyField;
  void select(const SortOrder& sorting, bool withArrow = true);

 private:
  std::map<std::string, std::shared_ptr<SortButton>> buttons_;
  std::map<std::string, bool> isDescending_;
  SortOrder currentOrder_;
};

}  // namespace club
