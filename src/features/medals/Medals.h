// What medal screens share: how a medal is told in words, and the three ways to make it stronger. Every
// answer about medals is in the account before whoever asked goes on.
#pragma once

#include <array>
#include <string>

#include "game/card/CardMedals.h"
#include "game/items/ItemBox.h"
#include "host/Labels.h"

namespace club::medals {

Medal catalogueMedal(const Value& medalId);  // one that nobody has
bool isOwned(const Medal& medal);
std::vector<Value> medalsInBag();  // records, the best first
std::string gradeIcon(int grade);  // "SS"
Value medalOn(const Value& pcid, const Value& position);

// ---- In words ----

// The attribute, an extra attribute, a skill and a blessing; "" for what it lacks.
struct Line {
  std::string title, name, level;
  bool isBlessingEffect = false;
  bool isEmpty() const { return name.empty() && level.empty(); }
};
using Lines = std::array<Line, 4>;
Lines linesOf(const Medal& medal);  // of one that nobody has, what it may give
Lines upgradedLines(const Medal& medal, const Value& nextRow);

struct LineView : View {
  Ui<Text> name{this, "name"}, level{this, "level"};
  Ui<TerminalText> blessing{this, "(blessing)"};  // which has no title
  void initView(const Line& line);
};

struct MedalView : View {
  Ui<ItemBox> box{this, "box"};
  Ui<Image> mark{this, "benediction"};
  Ui<Text> name{this, "name"}, shape{this, "shape"};
  Ui<Node> lines{this, "attributes"};

  void initView(const Medal& medal) { initView(medal, linesOf(medal)); }
  void initView(const Medal& medal, const Lines& words);
};

struct MedalRow : View {
  Ui<ItemBox> box{this, "box"};
  Ui<Text> name{this, "name"};
  Ui<Text> grade{this, "grade"};
  Ui<Node> border{this, "border"}, broken{this, "broken"};
  Ui<VmButton> btnClick{this, "btnClick"};

  void initView(const Value& record);
  void mark(bool chosen) { border->show(chosen); }
};

}  // namespace club::medals
