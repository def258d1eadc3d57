// A card's badges and their effects. The player can fit, strengthen or take off badges.
#include <cmath>

#include "core/Lang.h"
#include "core/Tables.h"
#include "features/cardDetail/Look.h"
#include "features/cardDetail/Parts.h"
#include "game/AssetFinder.h"
#include "game/Screens.h"
#include "game/card/Abilities.h"
#include "game/card/CardMedals.h"
#include "game/card/CardStrength.h"
#include "game/card/SkillItemModel.h"
#include "host/ClarifiedText.h"
#include "host/Labels.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Popups.h"
#include "tessel/Request.h"
#include "tessel/control/GradientTextButton.h"
#include "tessel/control/LevelText.h"
#include "tessel/control/addPart.h"

namespace club::cardDetail {
namespace {

constexpr Endpoint medalUnload{"medal/unload", "pcid"};

constexpr int positionCount = 5;
constexpr int maxRows = 5;
constexpr double tipWidth = 1060;
constexpr const char* leftAligned = "3";
const std::string pictures = "Assets/MorvaneRes/Game/UI/Scene/CardDetail/Images/Medal/";

std::string pictureOf(const Medal& medal, int position) {
  if (medal.record.isRecord())
    return "Assets/MorvaneRes/Game/UI/Common/Images/Medal/" + medal.getPic() + ".png";
  return pictures + "Medal_Default" + std::to_string(position) + ".png";
}
void showMark(Image& mark, const Medal& medal) {
  mark.show(medal.getBenedictionState() > 0);
  mark.sprite = pictures + "Benediction" + std::to_string(medal.getBenedictionState()) + ".png";
}

std::string shapeAt(int position) {
  for (const auto& [id, row] : tables()["Medal"].entriesView())
    if (row["medalType"].num() == position) return row["medalQualityName"].text();
  return "";
}

struct MedalSlot : VmButton {
  Ui<Image> border{this, "border"}, icon{this, "icon"}, mark{this, "benediction"};
  Ui<Text> name{this, "name"};
  Ui<Node> canFit{this, "canFit"}, cannotFit{this, "cannotFit"}, broken{this, "broken"};

  void initView(int position, const Medal& medal, bool isFull) {
    const bool isEmpty = !medal.record.isRecord();
    border->sprite = pictures + "Medal_Border" + std::to_string(position) + ".png";
    icon->sprite = pictureOf(medal, position);
    name->set(isEmpty ? shapeAt(position) : medal.getName());
    showMark(*mark, medal);
    broken->show(medal.isBroken());
    canFit->show(isEmpty && !isFull);
    cannotFit->show(isEmpty && isFull);
  }
};

struct SkillRow : View {
  Ui<Text> name{this, "name"};
  Ui<LevelText> level{this, "level"};
  Ui<Image> icon{this, "icon"};
  void initView(const Value& sid, const Value& skillLevel) {
    const SkillItemModel skill = SkillItemModel::fromId(sid);
    name->set(skill.getName());
    icon->sprite = getSkillIcon(skill.getIconIndex());
    level->set("Lv.", skillLevel);
  }
};

struct TextRow : View {
  Ui<ClarifiedText> name{this, "name"};
  Ui<Text> value{this, "value"};
};

struct MedalInfo : View {
  Ui<Image> icon{this, "icon"}, mark{this, "benediction"};
  Ui<Node> broken{this, "broken"};
  Ui<Text> markText{this, "benedictionText"}, name{this, "medalName"};
  Ui<Node> blessBar{this, "benedictionBar"};
  Ui<Text> blessName{blessBar, "benedictionName"};
  Ui<LevelText> blessLevel{blessBar, "benedictionLevel"};
  Ui<Node> rows{this, "attributes"};

  void initView(const Medal& medal) {
    icon->sprite = pictureOf(medal, 0);
    broken->show(medal.isBroken());
    showMark(*mark, medal);
    const int marks = medal.getBenedictionState();
    markText->set(marks > 0 ? trans("benediction_desc", marks) : "");
    name->set(medal.getName());
    const auto [bless, level] = medal.first("bless");
    blessBar->show(!bless.isAbsent());
    blessName->set(SkillItemModel::fromId(bless).getName());
    blessLevel->set("Lv", level);

    rows->clearChildren();
    int index = 0;
    const auto add = [&](const char* field, const char* titleKey, const auto& nameOf, const auto& valueOf) {
      const auto [key, value] = medal.first(field);
      if (key.isAbsent()) return;
      const auto row = addPart<TextRow>(*rows, std::to_string(index++));
      row->name->set(trans(titleKey) + ":" + nameOf(key), trans(titleKey) + ": " + nameOf(key));
      row->value->set(valueOf(value));
    };
    const auto attribute = [](const Value& key) { return trans(key.text()); };
    add("baseAttribute", "breakThrough_baseAttr", attribute,
        [](const Value& points) { return "+" + points.text(); });
    add("extraAttribute", "extra_attr", attribute,
        [](const Value& ratio) { return "+" + Value(std::round(ratio.num() * 1e6) / 1e4).text() + "%"; });
    add(
        "skill", "skill_attr", [](const Value& sid) { return SkillItemModel::fromId(sid).getName(); },
        [](const Value& levels) { return "+Lv" + levels.text(); });
  }
};

struct MedalPageView : View {
  Ui<SkinImage> bottom{this, "bottom", "Border"}, bottomTitle{this, "bottomTitle", "Titlebar"},
      bottomTitleBar1{this, "bottomTitleBar1", "Titlebar_Progress"},
      bottomTitleBar2{this, "bottomTitleBar2", "Titlebar_Progress"};
  Ui<Node> slotArea{this, "slots"};
  Parts<MedalSlot> slots = addParts<MedalSlot>(*slotArea, "m", positionCount);
  Ui<Text> count{this, "count"}, power{this, "power"};
  Ui<Node> skillArea{this, "skills"}, blessArea{this, "benedictions"}, attributeArea{this, "attributes"};
  Parts<SkillRow> skills = addParts<SkillRow>(*skillArea, "s", maxRows),
                  blessings = addParts<SkillRow>(*blessArea, "b", maxRows);
  Parts<TextRow> attributes = addParts<TextRow>(*attributeArea, "a", attributeCount);
  Ui<MedalInfo> info{this, "infoArea"};
  Ui<VmButton> btnMenu{this, "btnMenu"}, btnTip{this, "btnTip"}, btnUnload{this, "btnUnload"},
      btnReplace{this, "btnReplace"}, btnStrengthin{this, "btnStrengthin"};
  Ui<Text> unloadText{btnUnload, "unloadText"};

  void showCard(const CardModel& card) {
    const MedalEffects totals = getCombinedMedalEffects(card);
    count->set(std::to_string(getMedals(card).size()) + "/" + std::to_string(getMedalSlotCount(card)));
    power->set(getPower(card) - getPowerWithoutMedals(card));
    showRows(skills, totals.skill);
    showRows(blessings, totals.bless);
    showAttributes(card, totals);
    const bool canUnload = card.isOperable() && hasMedal(card);
    btnUnload->acceptTouches(canUnload);
    ButtonColorConfig::setGradientColor(*unloadText, canUnload);
  }
  static void showRows(const Parts<SkillRow>& rows, const Value& levels) {
    for (const auto& row : rows) row->hide();
    size_t index = 0;
    for (const auto& [sid, level] : levels.entries()) {
      if (index >= rows.size()) break;
      rows[index]->show();
      rows[index++]->initView(sid, level);
    }
  }
  void showAttributes(const CardModel& card, const MedalEffects& totals) {
    const CardStrength strength(card);
    size_t index = 0;
    for (const std::string_view attribute : attributesInPentagonOrder(card)) {
      const double total = strength.getAbility(attribute).sum(),
                   points = totals.baseAttribute[attribute].num(),
                   ratio = totals.extraAttribute[attribute].num();
      // Badges add `points`, and then increase the sum by `ratio`.
      const double withoutBadges = (total - points - points * ratio) / (1 + ratio),
                   bonus = total - withoutBadges;
      attributes[index]->name->set(trans(std::string(attribute)));
      attributes[index++]->value->set(bonus > 0 ? "+ " + Value(std::floor(bonus)).text() : "0");
    }
  }
};

struct MedalPageCtrl : CtrlOf<MedalPageView> {
  void init() override {
    view->btnMenu->onClick([] { go(Blessings); });
    view->btnTip->onClick([] {
      showBox({.title = "medal_tip_title",
               .content = "medal_tip_content",
               .button2Text = "confirm",
               .textAlignment = leftAligned,
               .width = tipWidth,
               .type = DialogType::GeneralBox},
              {.mode = DialogMode::Overlay});
    });
    view->btnUnload->onClick([this] { run(takeAllOff()); });
    view->btnReplace->onClickIf([this] { return canFit(position_); }, [this] { fit(position_); });
    view->btnStrengthin->onClickIf([this] { return card_.isOperable(); }, [this] { strengthen(); });
  }
  void refresh() override {
    const auto [id, squad] = MedalPage.read(args);
    card_ = findCard(id, squad);
    position_ = 0;
    if (!card_.exists()) return;
    view->showCard(card_);
    for (int index = 0; index < positionCount; ++index) showSlot(index);
    showInfo({});
  }

 private:
  CardModel card_;
  int position_ = 0;

  bool isFull() const { return std::ssize(getMedals(card_).elements()) >= getMedalSlotCount(card_); }

  void showSlot(int index) {
    // Goalkeepers wear badges of other shapes, at positions 6 to 10.
    const int position = index + 1 + (card_.isGKPlayer() ? positionCount : 0);
    MedalSlot& slot = *view->slots[index];
    slot.initView(position, {getMedalAt(card_, position)}, isFull());
    slot.onClickIf([this, position] { return canChoose(position); }, [this, position] { choose(position); });
  }
  void showInfo(const Medal& medal) {
    const bool exists = medal.record.isRecord();
    view->info->show(exists);
    view->btnStrengthin->show(exists);
    if (exists) view->info->initView(medal);
  }

  // Touching an empty slot hides the details of the selected badge.
  bool canChoose(int position) const {
    return getMedalAt(card_, position).isRecord() || canFit(position) || view->info->isShown();
  }
  void choose(int position) {
    position_ = position;
    const Medal medal{getMedalAt(card_, position)};
    showInfo(medal);
    if (!medal.record.isRecord()) fit(position);
  }
  bool canFit(int position) const {
    return position > 0 && card_.isOperable() && (!isFull() || getMedalAt(card_, position).isRecord());
  }
  void fit(int position) {
    if (canFit(position)) go(MedalFitting, position, card_.getPcid());
  }
  void strengthen() {
    const Medal medal{getMedalAt(card_, position_)};
    if (!card_.isOperable() || !medal.record.isRecord()) return;
    if (medal.canUpgrade()) return go(MedalStrengthening, medal.record);
    showBox({.title = "instruction",
             .content = "medal_upgrade_fail_tip",
             .button2Text = "confirm",
             .hideCloseIcon = true,
             .textAlignment = leftAligned});
  }
  Task<> takeAllOff() {
    if (card_.isOperable() && hasMedal(card_)) co_await medalUnload(card_.getPcid());
  }
};
SCREEN(MedalPage, MedalPageCtrl, "Assets/MorvaneRes/Game/UI/Scene/CardDetail/MedalPage.prefab");

LABELS({"MedalPage", ""}, {"MedalPage/btnMenu", "all blessings"}, {"MedalPage/slots", "worn"},
       {"MedalPage/infoArea", "selected badge"}, {"benedictionBar", "blessing"},
       {"btnUnload", "take all off"}, {"MedalPage/count", "badges"}, {"MedalPage/power", "power from badges"},
       {"MedalPage/attributes", "attributes added by badges"}, {"infoArea/attributes", "attributes"},
       {"MedalPage/skills", "skill levels added by badges"}, {"MedalPage/benedictions", "blessings"},
       {"MedalPage/btnStrengthin", "upgrade"});

ICON_LABELS({"MedalPage/broken", "(broken)"}, {"canFit", "(empty)"},
            {"cannotFit", "(empty, better players can wear more)"});

}  // namespace
}  // namespace club::cardDetail
