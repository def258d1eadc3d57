// Parts of the dialogs that search for cards
#pragma once

#include <array>
#include <vector>

#include "tessel/View.h"
#include "tessel/control/ListView.h"

namespace club::cardList {

Value positionNamesByCode();  // keyed by code, such as "GK"
Value qualityNamesByTag();    // keyed by tag, such as "5_Plus"
Value nationNamesByKey();

struct NationItem : VmButton {
  Ui<Image> flag{this, "flag"};
  Ui<Text> nation{this, "nation"};

  void initView(const Value& key);
};

class NationPicker : public View {
 public:
  Ui<NationItem> btnNation{this, "btnNation"};

  NationPicker();
  void initView(const Value& nation);
  const Value& selectedNation() const { return selectedNation_; }

 private:
  Ui<Node> nationList{this, "nationList"};
  Value selectedNation_ = "";

  void choose(const Value& nation);
  void fillNationList();
};

struct SkillItem : VmButton {
  Ui<Image> icon{this, "icon"};
  Ui<Node> empty{this, "empty"};
  Ui<Text> skillName{this, "skillName"};
  Ui<Node> selected{this, "selected"};

  void initView(const Value& sid);
};

constexpr size_t maxSelectedSkills = 3;

struct SkillSlots : View {
  const char* emptyText = "any";
  void initView(const std::vector<Value>& skills, const PointerHandler& clickHandler);
};

class SkillPicker : public ListView<SkillItem> {
 public:
  SkillPicker();
  Callback<size_t> onSelectedCountChange;

  void initView(const std::vector<Value>& skills);
  std::vector<Value> selectedSkills() const;

 private:
  std::array<Value, maxSelectedSkills> selectedSkills_;
  bool isSelected(const Value& sid) const;
  void toggle(const Value& sid);
};

}  // namespace club::cardList
