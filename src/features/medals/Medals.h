// Views and functions that the badge screens share. The code calls badges medals.
#pragma once

#include <array>
#include <string>

#include "game/card/CardFace.h"
#include "game/card/CardMedals.h"
#include "game/items/ItemBox.h"
#include "host/ClarifiedText.h"
#include "host/Labels.h"
#include "tessel/Request.h"
#include "tessel/Screen.h"

namespace club::medals {

inline constexpr Scene<void()> MedalRules{"ui/controllers/medal/MedalRuleCtrl"};

inline constexpr Endpoint medalEquip{"medal/equip", "pmid", "pcid", "position"};
inline constexpr Endpoint medalSingleUnload{"medal/unloadMedal", "pcid", "pmid"};
inline constexpr Endpoint medalUpgrade{"medal/upgrade", "pmid"};
inline constexpr Endpoint medalUpgradeBenediction{"medal/upgradeBless", "pmid"};
inline constexpr Endpoint medalChangeBenediction{"medal/changeBless", "pmid"};
inline constexpr Endpoint medalDecomposition{"medal/decomposition", "pmid"};
inline constexpr Endpoint decompositionAll{"medal/decompositionAll", "pmids"};

Medal medalFromCatalogue(const Value& medalId);
bool isOwned(const Medal& medal);
std::vector<Value> medalsInBag();  // records, best first
std::string gradeText(int grade);  // such as "SS"
Value medalOnCard(const Value& pcid, const Value& slot);

// ---- In words ----

// Returns the possible values of the extra attribute, such as "3%-5%", or "" if the badge has none.
std::string extraAttributeRange(const Value& row, const char* separator);

struct Line {
  std::string title, name, level;
  bool isBlessingEffect = false;
  bool isEmpty() const { return name.empty() && level.empty(); }
};
using Lines = std::array<Line, 4>;  // attribute, extra attribute, skill, blessing
Lines effectLines(const Medal& medal);
Lines upgradedEffectLines(const Medal& medal, const Value& nextRow);

struct LineView : View {
  Ui<ClarifiedText> name{this, "name"};
  Ui<Text> level{this, "level"};
  Ui<TerminalLabel> blessing{this, "(blessing)"};
  void initView(const Line& line);
};

struct MedalView : View {
  Ui<ItemBox> box{this, "box"};
  Ui<Image> mark{this, "benediction"};
  Ui<Text> name{this, "name"}, shape{this, "shape"};
  Ui<Node> lines{this, "attributes"};

  void initView(const Medal& medal) { initView(medal, effectLines(medal)); }
  void initView(const Medal& medal, const Lines& effects);
};

struct MedalRow : View {
  Ui<ItemBox> box{this, "box"};
  Ui<Text> name{this, "name"};
  Ui<QualityText> grade{this, "grade"};
  Ui<Node> border{this, "border"}, broken{this, "broken"};
  Ui<VmButton> btnClick{this, "btnClick"};

  void initView(const Value& record);
  void mark(bool isChosen) { border->show(isChosen); }
};

}  // namespace club::medals
