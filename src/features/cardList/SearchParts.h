// What the dialogs that search among cards are made of.
#pragma once

#include <array>
#include <vector>

#include "tessel/View.h"
#include "tessel/control/ListView.h"

namespace club::cardList {

Value positionTexts();  // by code, such as "GK"
Value qualityTexts();   // by tag, such as "5_Plus"
Value nationTexts();

struct NationItem : VmButton {
  Ui<Image> flag{this, "flag"};
  Ui<Text> nation{this, "nation"};

  void initView(const Value& key);  // "" for none
};

// One nation or none, from a list that unfolds: by first letters
class NationChoice : public View {
 public:
  Ui<NationItem> btnNation{this, "btnNation"};  // the chosen one; unfolds the others

  NationChoice();
  void initView(const Value& nation);
  const Value& chosen() const { return selected_; }

 private:
  Ui<Node> boxes_{this, "nationList"};
  Value selected_ = "";

  void choose(const Value& nation);
  void fillBoxes();
};

struct SkillItem : VmButton {
  Ui<Image> icon{this, "icon"};
  Ui<Node> empty{this, "empty"};
  Ui<Text> skillName{this, "skillName"};
  Ui<Node> selected{this, "selected"};

  void initView(const Value& sid);  // absent for an empty place
};

constexpr size_t maxSkills = 3;

// Those that are searched for. A touch at any place, also an empty one, leads to all skills.
struct SkillPlaces : View {
  const char* nothing = "any";  // what an empty one says
  void initView(const std::vector<Value>& skills, const Pressed& clicked);
};

// All skills, of which so many can be chosen. One that is taken out leaves its place to the next.
class SkillList : public ListView<SkillItem> {
 public:
  SkillList();
  Callback<size_t> changed;  // how many there are now

  void initView(const std::vector<Value>& skills);
  std::vector<Value> chosen() const;

 private:
  std::array<Value, maxSkills> selected_;
  bool isSelected(const Value& sid) const;
  void toggle(const Value& sid);
};

}  // namespace club::cardList
