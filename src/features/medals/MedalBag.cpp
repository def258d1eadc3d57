// A list of the player's badges, with buttons to search, strengthen and dismantle them
#include <algorithm>
#include <set>

#include "core/Lang.h"
#include "core/Tables.h"
#include "features/medals/Medals.h"
#include "game/Screens.h"
#include "game/account/PlayerInfoModel.h"
#include "game/account/Stock.h"
#include "game/bars/InfoBar.h"
#include "game/pay/Currency.h"
#include "game/pay/Purchase.h"
#include "host/Labels.h"
#include "libs/Text.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Popups.h"
#include "tessel/control/ButtonGroup.h"
#include "tessel/control/Choices.h"
#include "tessel/control/PickList.h"
#include "tessel/dialog/DialogView.h"

namespace club::medals {
namespace {

constexpr Dialog<void(Value search)> MedalSearch{"ui/controllers/medal/MedalSearchCtrl"};
constexpr Dialog<void()> MedalSplit{"ui/controllers/medal/MedalSplitBoardCtrl"};
constexpr Event<Value> MedalsSearched{"MedalSearch_Confirmed"};

constexpr int gradeCount = 5, firstRareGrade = 4;
constexpr const char* attributes[] = {"shoot",       "dribble",   "steal",      "intercept",    "pass",
                                      "goalkeeping", "composure", "commanding", "anticipation", "launching"};

// ---- The search: {attributes, shape, quality} ----

bool isSearching(const Value& search) {
  return search["attributes"].size() > 0 || search["shape"].isTruthy() || search["quality"].isTruthy();
}

bool isFound(const Value& record, const Value& search) {
  const Value row = Medal{record}.row(), extraAttribute = Medal{record}.first("extraAttribute").key,
              wantedAttributes = search["attributes"];
  if (wantedAttributes.size() > 0 && std::ranges::count(wantedAttributes.elements(), extraAttribute) == 0)
    return false;
  if (search["shape"].isTruthy() && row["medalQualityName"] != search["shape"]) return false;
  return !search["quality"].isTruthy() || row["quality"] == search["quality"];
}

// ---- The question before a split ----

double stardustFrom(const Value& record) { return Medal{record}.row()["decompositionBase"].num(); }

std::string splitQuestion(const Value& record) {
  const Medal medal{record};
  const int grade = medal.row()["quality"].toint();
  std::string question = trans("split_medal_content", medal.getName(), stardustFrom(record));
  if (grade >= firstRareGrade) question += '\n' + trans("split_medal_rare", gradeText(grade));
  if (record["bless"].size() > 0) question += '\n' + trans("split_medal_blessed");
  return question;
}

// ---- The bag ----

struct MedalListView : View {
  Ui<InfoBar> infoBar{this, "infoBar"};
  Ui<PickList<MedalRow>> medals{this, "medals", ListLayout{.view = {560, 420}, .cell = {130, 150}}};
  Ui<Text> stardust{this, "stardust"}, benediction{this, "benedictionCount"};
  Ui<Node> info{this, "info"};
  Ui<MedalView> medal{info, "medal"};
  Ui<VmButton> btnSplit{info, "btnSplit"}, btnStrengthin{info, "btnStrengthin"};
  Ui<VmButton> btnMenu{this, "btnMenu"}, btnAutoSplit{this, "btnAutoSplit"}, btnHelp{this, "btnHelp"},
      btnSearch{this, "btnSearch"};
  Ui<Text> searchText{btnSearch, "searchText"};
};

struct MedalListCtrl : CtrlOf<MedalListView> {
  Value search;

  void init() override {
    view->medals->onSelectionChange = [this](const Value& medal) {
      view->info->show(!medal.isAbsent());
      if (!medal.isAbsent()) view->medal->initView({medal});
    };
    view->medals->idOf = [](const Value& medal) { return medal["pmid"]; };
    view->btnSplit->onClick([this] { run(split(view->medals->selectedItem())); });
    view->btnStrengthin->onClick([this] { strengthen({view->medals->selectedItem()}); });
    view->btnMenu->onClick([] { go(Blessings); });
    view->btnAutoSplit->onClick([] { go(MedalSplit); });
    view->btnSearch->onClick([this] { go(MedalSearch, search); });
    view->btnHelp->onClick([] { go(MedalRules); });
  }
  void refresh() override {
    showMedals(Pick::Same);
    showMaterial();
  }
  void onEnterScene() override {
    whileShown.on(PlayerMedalsMapModel.changed, [this] { showMedals(Pick::Same); });
    whileShown.on(PlayerInfo, [this] { showMaterial(); });
    whileShown.on(MedalsSearched, [this](const Value& newSearch) {
      search = newSearch;
      showMedals(Pick::First);
    });
  }

  void showMedals(Pick pick) {
    std::vector<Value> medals = medalsInBag();
    std::erase_if(medals, [this](const Value& record) { return !isFound(record, search); });
    view->medals->refresh(medals, pick);
    view->searchText->set(trans(isSearching(search) ? "pos_be_selected_title" : "select"));
  }
  void showMaterial() {
    view->stardust->setCount(balanceOf("sd"));
    view->benediction->setCount(balanceOf("bs"));
  }

  Task<> split(Value medal) {
    if (co_await askToConfirm("split_medal", splitQuestion(medal))) buy(medalDecomposition(medal["pmid"]));
  }
  static void strengthen(const Medal& medal) {
    if (medal.canUpgrade())
      go(MedalStrengthening, medal.record);
    else
      showAlertPop("instruction", "medal_upgrade_fail_tip");
  }
};

SCREEN(Medals, MedalListCtrl, "Assets/MorvaneRes/Game/UI/Scene/Medal/Prefab/MedalListCanvas.prefab");

// ---- The search ----

struct ChoiceTab : VmButton {
  Ui<Text> text{this, "text"};
};

struct SingleChoice : ButtonGroup {
  std::vector<Value> keys;

  template <class Name>
  void initView(const std::vector<Value>& options, const Value& current, Name nameOf) {
    keys = options;
    createMenuItems<ChoiceTab>(
        keys, [&](ChoiceTab& tab, const Value& key) { tab.text->set(nameOf(key)); }, [](const Value&) {});
    for (size_t index = 0; index < keys.size(); ++index)
      if (keys[index] == current) selectMenuItem(index);
  }
  Value selectedKey() const {
    return currentMenuTag().isAbsent() ? Value() : keys.at(static_cast<size_t>(currentMenuTag().toint()));
  }
};

struct MedalSearchView : DialogView {
  Ui<BackButton> btnClose{this, "btnClose"};
  Ui<Choices> attributes{this, "attributes"};
  Ui<SingleChoice> shape{this, "shape"}, quality{this, "quality"};
  Ui<VmButton> btnConfirm{this, "btnConfirm"}, btnReset{this, "btnReset"};
};

struct MedalSearchCtrl : CtrlOf<MedalSearchView> {
  void init() override {
    view->btnConfirm->onClick([this] {
      submitSearch({{"attributes", view->attributes->selectedKeys()},
                    {"shape", view->shape->selectedKey()},
                    {"quality", view->quality->selectedKey()}});
    });
    view->btnReset->onClick([this] { submitSearch({}); });
  }
  void refresh() override {
    const Value search = MedalSearch.read(args), names = Value::record();
    for (const char* attribute : attributes) names.set(attribute, trans(attribute));
    std::set<std::string> shapes;
    for (const auto& [id, row] : tables()["Medal"].entries()) shapes.insert(row["medalQualityName"].text());
    std::vector<Value> qualities;
    for (int grade = 1; grade <= gradeCount; ++grade) qualities.push_back(grade);
    view->attributes->initView(names, search["attributes"]);
    view->shape->initView({shapes.begin(), shapes.end()}, search["shape"],
                          [](const Value& shape) { return shape; });
    view->quality->initView(qualities, search["quality"],
                            [](const Value& grade) { return gradeText(grade.toint()); });
  }

  void submitSearch(const Value& search) {
    send(MedalsSearched, search);
    view->close();
  }
};

SCREEN(MedalSearch, MedalSearchCtrl, "Assets/MorvaneRes/Game/UI/Scene/Medal/Prefab/MedalSearchBoard.prefab");

// ---- Whole grades at once ----

struct MedalSplitBoardView : DialogView {
  Ui<BackButton> btnClose{this, "btnClose"};
  Ui<Choices> qualities{this, "qualityArea"};
  Ui<VmButton> btnConfirm{this, "btnConfirm"};
};

struct MedalSplitBoardCtrl : CtrlOf<MedalSplitBoardView> {
  void init() override {
    view->btnConfirm->onClick([this] { run(split(view->qualities->selectedKeys())); });
  }
  void refresh() override {
    const Value names = Value::record();
    for (int grade = 1; grade <= gradeCount; ++grade)
      names.set(std::to_string(grade), trans("medal_quality", gradeText(grade)));
    view->qualities->initView(names);
  }

  static std::string warningFor(const std::vector<Value>& medals) {
    std::vector<std::string> rareKinds;
    bool hasBlessing = false;
    for (const Value& record : medals) {
      const int grade = Medal{record}.row()["quality"].toint();
      hasBlessing |= record["bless"].size() > 0;
      if (grade >= firstRareGrade && std::ranges::count(rareKinds, gradeText(grade)) == 0)
        rareKinds.push_back(gradeText(grade));
    }
    if (hasBlessing) rareKinds.push_back(trans("benediction"));
    // All languages use this separator.
    return rareKinds.empty() ? "" : trans("medal_split_tip2") + join(rareKinds, "、") + ' ' + trans("medal");
  }

  Task<> split(Value qualities) {
    std::vector<Value> medals = medalsInBag();
    std::erase_if(medals, [&](const Value& record) {
      return !qualities.hasElement(Medal{record}.row()["quality"].text());
    });
    if (medals.empty()) {
      showToast(qualities.size() == 0 ? "medal_split_tip3" : "medal_split_tip4");
      co_return;
    }
    double stardust = 0;
    const Value pmids = Value::list();
    for (const Value& record : medals) {
      stardust += stardustFrom(record);
      pmids.push(record["pmid"]);
    }
    if (!co_await askToConfirm(trans("medal_split_title", stardust), warningFor(medals))) co_return;
    const Reply reply = co_await buy(decompositionAll(pmids));
    if (!reply.success) co_return;
    send(MedalsSearched, Value());  // resets the search
    view->close();
  }
};

SCREEN(MedalSplit, MedalSplitBoardCtrl,
       "Assets/MorvaneRes/Game/UI/Scene/Medal/Prefab/MedalSplitBoard.prefab");

LABELS({"attributes/level", "#"}, {"MedalListCanvas/btnMenu", "all blessings"},
       {"MedalListCanvas/medals", "badges"}, {"MedalListCanvas/info", "selected badge"},
       {"MedalSplitBoard", "dismantle badges"}, {"benedictionCount", "Star Charms"},
       {"btnAutoSplit", "dismantle several"}, {"MedalListCanvas/btnSplit", "dismantle"},
       {"MedalListCtrl", "badges"}, {"stardust", "Will Essence"}, {"MedalSearchBoard/shape", "shape"},
       {"MedalSearchBoard/quality", "grade"}, {"qualityArea", "grades"},
       {"MedalSearchBoard/attributes", "extra attribute"}, {"MedalListCanvas/btnStrengthin", "upgrade"});

}  // namespace
}  // namespace club::medals
