// A card's skill: its effects at this level and the next, and the button that upgrades the skill
#include "core/Lang.h"
#include "core/Prices.h"
#include "core/TableConstants.h"
#include "core/Tables.h"
#include "features/cardDetail/FlippingDialog.h"
#include "features/cardDetail/Partners.h"
#include "features/cardDetail/Parts.h"
#include "features/cardDetail/Positions.h"
#include "features/cardDetail/SkillText.h"
#include "game/AssetFinder.h"
#include "game/Screens.h"
#include "game/account/PlayerCardsMapModel.h"
#include "game/account/PlayerInfoModel.h"
#include "game/account/Stock.h"
#include "game/account/Unlock.h"
#include "game/pay/Affordable.h"
#include "game/requests/Cards.h"
#include "game/team/PlayerTeamsModel.h"
#include "host/Labels.h"
#include "libs/Text.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Popups.h"
#include "tessel/control/refill.h"

namespace club::cardDetail {
namespace {

constexpr const char *byTicket = "skillCoupon", *byDiamonds = "d";  // the server's names for the currencies

constexpr const char* raisedClip = "LevelUp";

bool isLocked() { return !isUnlocked("skillLvlUp"); }

// Reasons why a skill can't be upgraded. The dialog shows the first one that applies. `level` and `tip`, if
// set, replace the description of the next level.
struct Obstacle {
  bool (*holds)(const CardModel& card, const SkillItemModel& skill);
  const char* toast;
  const char *level = nullptr, *tip = nullptr;
};
constexpr Obstacle obstacles[] = {
    {[](const CardModel&, const SkillItemModel& skill) { return !skill.isOpen(); }, "skill_button_tip5"},
    {[](const CardModel&, const SkillItemModel&) { return isLocked(); }, "skill_button_tip6"},
    {[](const CardModel& card, const SkillItemModel& skill) { return skill.isUpToMaxLevel30(card); },
     "skill_button_tip4", "skillDetail_tip3", "skillDetail_tip3"},
    {[](const CardModel& card, const SkillItemModel& skill) { return skill.isUpToMaxUpgradeMaxLevel(card); },
     "skill_button_tip2", "unlock_condition", "skillDetail_tip2"},
    {[](const CardModel&, const SkillItemModel& skill) { return skill.isUpToCurrentUpgradeMaxLevel(); },
     "skill_button_tip3", "unlock_condition", "skillDetail_tip1"}};
constexpr const Obstacle& atHighest = obstacles[2];

const Obstacle* obstacleTo(const CardModel& card, const SkillItemModel& skill) {
  for (const Obstacle& one : obstacles)
    if (one.holds(card, skill)) return &one;
  return nullptr;
}

// Returns null if the player has no ticket and can't pay in diamonds at this VIP level.
const char* currency() {
  if (ItemsMapModel.getNum(CommonConstants::SkillItemId) > 0) return byTicket;
  return tables()["VIP"][PlayerInfoModel().getVipLevel()]["skillUp"].num() == 1 ? byDiamonds : nullptr;
}

// Returns the key of a message about which of the two partners are in the line-up. The skill needs both.
const char* partnership(const CardModel& card, const Value& partner) {
  const Value team = card.getTeam();
  const bool here = isPlayerInTeam(team, card.getPcid()),
             there = isCardIDInTeam(team, card.squad.cards, partner);
  if (here) return there ? "chemical_skillState4" : "chemical_skillState1";
  return there ? "chemical_skillState2" : "chemical_skillState3";
}

// ---- The view ----

struct SkillBar : View {
  Ui<Text> attribute{this, "attribute"}, value{this, "value"};
  void initView(const Gain& gain, const Color& color) {
    attribute->set(trans(gain.attribute));
    value->set("+" + gain.points.text());
    attribute->color = value->color = color;
  }
};

class SkillInfo : public View {
 public:
  explicit SkillInfo(const char* titled, Color drawn) : title_(titled), color_(drawn) {}

  void showLevel(const SkillItemModel& skill, int own) {
    const int more = skill.isOpen() ? skill.getLevelEx() : 0;
    const std::string extra = more > 0 ? "  <color=#2E8B57>+" + std::to_string(more) + "</color>" : "";
    const bool isEvent = skill.isEventSkill();
    showLines(trans(title_) + "Lv" + std::to_string(own) + extra,
              isEvent ? filled(skill.getDesc2(), skill.getEffectPlus(own + more)) : "");
    if (!isEvent)
      refill<SkillBar>(*bars, gainsAtLevel(skill, own + more),
                       [this](SkillBar& bar, const Gain& gain) { bar.initView(gain, color_); });
  }
  void showLines(const std::string& first, const std::string& second) {
    level->set(first);
    tip->set(second);
    bars->clearChildren();
  }

 private:
  Ui<Text> level{this, "level"}, tip{this, "tip"};
  Ui<Node> bars{this, "bars"};
  const char* title_;
  Color color_;
};

struct SkillView : FlippingDialog {
  Ui<Image> icon{this, "icon"}, pasterSign{this, "pasterSign"};
  Ui<Animator> effect{this, "effect", Clips{{raisedClip, 1}}};
  Ui<Text> name{this, "name"}, desc{this, "desc"}, exLevels{this, "exLevels"};
  Ui<Positions> positions{this, "positions"};
  Ui<Node> listArea{this, "listArea"};
  Ui<Text> listTitle{listArea, "listTitle"}, list{listArea, "list"};

  Ui<Node> chemicalArea{this, "chemicalArea"};
  Ui<Text> chemicalDesc{chemicalArea, "chemicalDesc"};
  Ui<PartnerCard> partner{chemicalArea, "partner"};
  Ui<Node> stateArea{chemicalArea, "stateArea"};
  Ui<Text> state{stateArea, "state"};
  Ui<Node> active{stateArea, "active"}, notActive{stateArea, "notActive"};

  Ui<SkillInfo> current{this, "level1", "current_level_num", rgb(196, 197, 199)},
      next{this, "level2", "next_level_num", rgb(237, 208, 72)};
  Ui<Node> levelArea{this, "levelArea"};
  Ui<Text> level{levelArea, "level"};
  Ui<Image> levelBar{levelArea, "levelBar"};
  Ui<Node> lockPanel{this, "lockPanel"};
  Ui<Text> lockText{lockPanel, "lockText"};

  Ui<VmButton> btnLevelUp{this, "btnLevelUp"}, btnJump{this, "btnJump"};
  Ui<Node> itemArea{btnLevelUp, "itemArea"}, diamondArea{btnLevelUp, "diamondArea"};
  Ui<Text> itemCount{itemArea, "itemCount"};

  void showSkill(const CardModel& card, const SkillItemModel& skill) {
    const Value sticker = skill.record["pType"];
    icon->sprite = getSkillIcon(skill.getIconIndex());
    name->set(skill.getName());
    pasterSign->show(skill.record.has("ptid"));
    pasterSign->sprite =
        "Assets/MorvaneRes/Game/UI/Common/Card/Paster/Image/Paster_Identity" + sticker.text() + ".png";
    desc->set(skill.getDesc());
    desc->show(!skill.isChemicalSkill());
    const std::vector<std::string> places = skill.getPosition();
    positions->show(!places.empty());
    positions->initView(places);
    const bool hasMatch = !skill.getMatchName().empty();
    const std::vector<std::string> others = hasMatch ? skill.getMatchName() : skill.getRestrainedName();
    listArea->show(!others.empty());
    listTitle->set(trans(hasMatch ? "skillDetail_match" : "skillDetail_restrain"));
    list->set(join(others, "\n"));
    chemicalArea->show(skill.isChemicalSkill());
    if (skill.isChemicalSkill()) showPartner(card, skill);
  }
  void showPartner(const CardModel& card, const SkillItemModel& skill) {
    const CardModel other = CardModel::catalogue(skill.row["cardID2"]);
    chemicalDesc->set(trans("chemical_skillDesc1") + "<color=#FFD700FF> " + other.getName() + " </color>" +
                      trans("chemical_skillDesc2"));
    partner->initView(other, ownerHasPartner(card, other.getCid()));
    const std::string how = partnership(card, other.getCid());
    stateArea->show(skill.isOpen());
    state->set(trans(how));
    active->show(how == "chemical_skillState4");
    notActive->show(how != "chemical_skillState4");
  }

  void showLevels(const CardModel& card, const SkillItemModel& skill, const Obstacle* obstacle) {
    const int own = skill.getLevel(), most = skill.getSkillMaxLevel();
    const bool learns = skill.isOpen() && !isLocked();
    if (!learns) {
      const std::string upgrade = " +" + std::to_string(skill.getSkillOpenToNeedUpgrade());
      current->showLines(trans("unlock_condition"),
                         skill.record.has("ptid") ? "" : trans("upgrade_need", upgrade));
    } else if (skill.getEffectPlus(own).isAbsent()) {
      current->showLines(trans("skillNoEffectPlus"), trans("skillNoEffectPlus"));
    } else {
      current->showLevel(skill, own);
    }
    if (obstacle && obstacle->level)
      next->showLines(trans(obstacle->level), trans(obstacle->tip));
    else
      next->showLevel(skill, own + 1);

    levelArea->show(learns && obstacle != &atHighest);
    level->set("Lv " + std::to_string(own) + "/" + std::to_string(most));
    levelBar->fill = most > 0 ? static_cast<double>(own) / most : 0;
    lockPanel->show(!learns && card.isOperable());
    const Value opens = tables()["LevelLimit"]["skillLvlUp"]["playerLevel"];
    lockText->set(skill.isOpen() ? trans("skill_open", opens) : trans("not_open"));
    exLevels->set(learns ? extraLevels(skill) : "");
  }
  static std::string extraLevels(const SkillItemModel& skill) {
    std::string lines;
    if (const int more = skill.getPasterSkillExLvl(); more > 0)
      lines += trans("paster_skill_add", more) + "\n";
    if (const int more = skill.getMedalSkillExLvl(); more > 0) lines += trans("medal_skill_add", more) + "\n";
    return lines;
  }

  void showButtons(bool enabled) {
    const char* const pays = enabled ? currency() : nullptr;
    btnJump->show(enabled);
    btnLevelUp->show(pays != nullptr);
    itemArea->show(pays == byTicket);
    diamondArea->show(pays == byDiamonds);
    itemCount->set("x" + Value(ItemsMapModel.getNum(CommonConstants::SkillItemId)).text());
  }
};

// ---- The controller ----

struct SkillCtrl : CtrlOf<SkillView> {
  void init() override {
    view->btnLevelUp->onClick([this] { run(levelUp()); });
    view->btnJump->onClick([] {
      if (PlayerInfoModel().isTrainOpen())
        go(Training);
      else
        showToast(trans("train_level_not_enough", tables()["LevelLimit"]["littleGame"]["playerLevel"]));
    });
  }
  void refresh() override {
    const auto [id, place, squad] = SkillDetail.read(args);
    card_ = findCard(id, Squad::from(squad));
    place_ = static_cast<size_t>(place);
    if (!card_.exists() || place_ >= card_.getSkills().size()) return view->closeDialog();
    // A sticker's skill opens above the list of stickers, not in place of the card
    view->turns = !skill().record.has("ptid");
    showAll();
  }
  void onEnterScene() override {
    whileShown.on(PlayerCardsMapModel_ResetCardSkillData, [this](const Value& pcid) {
      if (pcid == card_.getPcid()) showAll();
    });
  }

 private:
  CardModel card_;
  size_t place_ = 0;

  SkillItemModel skill() const {
    return SkillItemModel::of(card_.getSkills()[place_], static_cast<int>(place_) + 1);
  }
  void showAll() {
    const SkillItemModel shown = skill();
    const Obstacle* const obstacle = obstacleTo(card_, shown);
    view->showSkill(card_, shown);
    view->showLevels(card_, shown, obstacle);
    view->showButtons(card_.isOperable() && shown.isOpen() && obstacle != &atHighest);
  }

  Task<> levelUp() {
    const char* const pays = currency();
    if (!card_.isOperable() || !pays) co_return;
    if (const Obstacle* obstacle = obstacleTo(card_, skill())) {
      showToast(obstacle->toast);
      co_return;
    }
    if (pays == byDiamonds) {
      if (PlayerInfoModel().getVipLevel() < Prices::minVipLevelForSkillTraining) {
        if (co_await confirmed("consume_tips", trans("skill_tip", Prices::minVipLevelForSkillTraining)))
          go(Recharge, "vip", Prices::minVipLevelForSkillTraining);
        co_return;
      }
      if (!co_await confirmed("consume_tips",
                              trans("skillDetail_costMoneyLevelUpTips", Prices::skillTrainingPrice)))
        co_return;
      if (!co_await affordable(Prices::skillTrainingPrice)) co_return;
    }
    const Reply raised = co_await req::cardSkillLvlUp(card_.getPcid(), place_, pays);
    if (raised.success) view->effect->play(raisedClip);
  }
};
SCREEN(SkillDetail, SkillCtrl, "Assets/MorvaneRes/Game/UI/Scene/SkillDetail/SkillDetail.prefab");

ICON_LABELS({"stateArea/active", "(active)"}, {"stateArea/notActive", "(inactive)"});

LABELS({"SkillDetail/listArea", ""}, {"SkillDetail", "skill"}, {"btnJump", "go to training"},
       {"stateArea", "state"}, {"itemArea/itemCount", "for a skill ticket (you have #)"},
       {"lockPanel/lockText", "upgrade: #"});

ROLES({"SkillDetail/btnLevelUp", irreversibleRole});

}  // namespace
}  // namespace club::cardDetail
