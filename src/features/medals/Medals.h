// Helpers for screens about medals. Replies to requests update the player's medals and cards automatically.
#pragma once

#include <array>
#include <string>

#include "game/card/CardMedals.h"
#include "game/items/ItemBox.h"
#include "host/Labels.h"

namespace club::medals {

Medal medalFromCatalogue(const Value& medalId);
bool isOwned(const Medal& medal);
std::vector<Value> medalsInBag();  // records, best first
std::string gradeText(int grade);  // "SS"
Value medalOnCard(const Value& pcid, const Value& position);

// ---- In words ----

// One effect of a medal. `Lines` has this order: attribute, extra attribute, skill, blessing. Missing effects
// are empty.
struct Line {
  std::string title, name, level;
  bool isBlessingEffect = false;
  bool isEmpty() const { return name.empty() && level.empty(); }
};
using Lines = std::array<Line, 4>;
Lines effectLines(const Medal& medal);  // shows ranges if the club doesn't own the medal
Lines upgradedEffectLines(const Medal& medal, const Value& nextRow);

struct LineView : View {
  Ui<Text> name{this, "name"}, level{this, "level"};
  Ui<TerminalText> blessing{this, "(blessing)"};
  void initView(const Line& line);
};

struct MedalView : View {
  Ui<ItemBox> box{this, "box"};
  Ui<Image> mark{this, "benediction"};
  Ui<Text> name{this, "name"}, shape{this, "shape"};
  Ui<Node> lines{this, "attributes"};

  void initView(const Medal& medal) { initView(medal, effectLines(medal)); }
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
