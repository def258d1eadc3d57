// Shows a card's skill and lets the player upgrade it.
#include <string_view>

#include "core/Lang.h"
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
#include "game/pay/Price.h"
#include "game/pay/RequireBalance.h"
#include "game/team/PlayerTeamsModel.h"
#include "host/ClarifiedText.h"
#include "host/Labels.h"
#include "host/TerminalOnlyText.h"
#include "libs/Text.h"
#include "rules/Prices.h"
#include "rules/TableConstants.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Popups.h"
#include "tessel/Request.h"
#include "tessel/control/LevelText.h"
#include "tessel/control/refill.h"

namespace club::cardDetail {
namespace {

constexpr Endpoint cardSkillLvlUp{"card/skillLvlUp", "pcid", "slot", "costType"};

// The server's names for the currencies
constexpr std::string_view ticketKey = "skillCoupon", diamondKey = "d";

constexpr const char* levelUpClip = "LevelUp";

bool isLocked() { return !isUnlocked("skillLvlUp"); }

struct Obstacle {
  bool (*applies)(const CardModel& card, const SkillItemModel& skill);
  const char* toastKey;
  const char *levelKey = nullptr, *tipKey = nullptr;  // shown instead of the next level's effects
  bool isPermanent = false;
};
constexpr Obstacle obstacles[] = {
    {[](const CardModel&, const SkillItemModel& skill) { return !skill.isOpen(); }, "skill_button_tip5"},
    {[](const CardModel&, const SkillItemModel&) { return isLocked(); }, "skill_button_tip6"},
    {[](const CardModel& card, const SkillItemModel& skill) {
       return skill.isAtMaxLevelWithAllAscensions(card);
     },
     "skill_button_tip4", "skillDetail_tip3", "skillDetail_tip3", true},
    {[](const CardModel& card, const SkillItemModel& skill) {
       return skill.isAtMaxLevelWithAllUpgrades(card);
     },
     "skill_button_tip2", "unlock_condition", "skillDetail_tip2"},
    {[](const CardModel&, const SkillItemModel& skill) { return skill.isAtCurrentMaxLevel(); },
     "skill_button_tip3", "unlock_condition", "skillDetail_tip1"}};

const Obstacle* obstacleTo(const CardModel& card, const SkillItemModel& skill) {
  for (const Obstacle& obstacle : obstacles)
    if (obstacle.applies(card, skill)) return &obstacle;
  return nullptr;
}

// Returns "" if the player has no ticket and may not use diamonds.
std::string_view currency() {
  if (ItemsMapModel.getNum(CommonConstants::SkillItemId) > 0) return ticketKey;
  return tables()["VIP"][PlayerInfoModel().getVipLevel()]["skillUp"].num() == 1 ? diamondKey : "";
}

const char* partnershipKey(const CardModel& card, const Value& partner) {
  const Value team = card.getTeam();
  const bool isInTeam = isPlayerInTeam(team, card.getPcid()),
             isPartnerInTeam = isCardIDInTeam(team, card.squad.cards, partner);
  if (isInTeam) return isPartnerInTeam ? "chemical_skillState4" : "chemical_skillState1";
  return isPartnerInTeam ? "chemical_skillState2" : "chemical_skillState3";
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
  explicit SkillInfo(const char* titleKey, Color color) : titleKey_(titleKey), color_(color) {}

  void showLevel(const SkillItemModel& skill, int ownLevel) {
    const int extraLevel = skill.isOpen() ? skill.getBonusLevels() : 0;
    const std::string extra =
        extraLevel > 0 ? "  <color=#2E8B57>+" + std::to_string(extraLevel) + "</color>" : "";
    const bool isEvent = skill.isEventSkill();
    const std::string title = trans(titleKey_), number = std::to_string(ownLevel) + extra;
    level->set(title + "Lv" + number, title + "level " + number);
    tip->set(isEvent ? textWithAmounts(skill.getDesc2(), skill.getEffectPlus(ownLevel + extraLevel)) : "");
    bars->clearChildren();
    if (!isEvent)
      refill<SkillBar>(*bars, gainsAtLevel(skill, ownLevel + extraLevel),
                       [this](SkillBar& bar, const Gain& gain) { bar.initView(gain, color_); });
  }
  void showLines(const std::string& first, const std::string& second) {
    level->set(first);
    tip->set(second);
    bars->clearChildren();
  }

 private:
  Ui<ClarifiedText> level{this, "level"};
  Ui<Text> tip{this, "tip"};
  Ui<Node> bars{this, "bars"};
  const char* titleKey_;
  Color color_;
};

struct SkillView : FlippingDialog {
  Ui<Image> icon{this, "icon"}, pasterSign{this, "pasterSign"};
  Ui<Animator> effect{this, "effect", Clips{{levelUpClip, 1}}};
  Ui<Text> name{this, "name"}, desc{this, "desc"}, exLevels{this, "exLevels"};
  Ui<Positions> positions{this, "positions"};
  Ui<Node> listArea{this, "listArea"};
  Ui<Text> listTitle{listArea, "listTitle"};
  Ui<ClarifiedText> list{listArea, "list"};

  Ui<Node> chemicalArea{this, "chemicalArea"};
  Ui<Text> chemicalDesc{chemicalArea, "chemicalDesc"};
  Ui<PartnerCard> partner{chemicalArea, "partner"};
  Ui<Node> stateArea{chemicalArea, "stateArea"};
  Ui<Text> state{stateArea, "state"};
  Ui<Node> active{stateArea, "active"}, notActive{stateArea, "notActive"};

  Ui<SkillInfo> current{this, "level1", "current_level_num", rgb(196, 197, 199)},
      next{this, "level2", "next_level_num", rgb(237, 208, 72)};
  Ui<Node> levelArea{this, "levelArea"};
  Ui<LevelText> level{levelArea, "level"};
  Ui<Image> levelBar{levelArea, "levelBar"};
  Ui<Node> lockPanel{this, "lockPanel"};
  Ui<Text> lockText{lockPanel, "lockText"};

  Ui<VmButton> btnLevelUp{this, "btnLevelUp"}, btnJump{this, "btnJump"};
  Ui<Node> itemArea{btnLevelUp, "itemArea"}, diamondArea{btnLevelUp, "diamondArea"};
  Ui<Price> itemCount{itemArea, "itemCount", Price::ticket};
  Ui<TerminalOnlyText> levelUpHint{btnLevelUp, "unlockHint"}, trainingHint{btnJump, "unlockHint"};

  void showSkill(const CardModel& card, const SkillItemModel& skill) {
    const Value sticker = skill.record["pType"];
    icon->sprite = getSkillIcon(skill.getIconIndex());
    name->set(skill.getName());
    pasterSign->show(skill.record.has("ptid"));
    pasterSign->sprite =
        "Assets/MorvaneRes/Game/UI/Common/Card/Paster/Image/Paster_Identity" + sticker.text() + ".png";
    desc->set(skill.getDesc());
    desc->show(!skill.isPartnerSkill());
    const std::vector<std::string> codes = skill.getPosition();
    positions->show(!codes.empty());
    positions->initView(codes);
    const bool hasMatch = !skill.getCombinedSkillNames().empty();
    const std::vector<std::string> names =
        hasMatch ? skill.getCombinedSkillNames() : skill.getCounteredSkillNames();
    listArea->show(!names.empty());
    listTitle->set(trans(hasMatch ? "skillDetail_match" : "skillDetail_restrain"));
    list->set(join(names, "\n"), join(names, ", "));
    chemicalArea->show(skill.isPartnerSkill());
    if (skill.isPartnerSkill()) showPartner(card, skill);
  }
  void showPartner(const CardModel& card, const SkillItemModel& skill) {
    const CardModel partnerCard = CardModel::fromCatalogue(skill.row["cardID2"]);
    chemicalDesc->set(trans("chemical_skillDesc1") + "<color=#FFD700FF> " + partnerCard.getName() +
                      " </color>" + trans("chemical_skillDesc2"));
    partner->initView(partnerCard, ownerHasPartner(card, partnerCard.getCid()));
    const bool isActive = isPartnerSkillActive(card, skill.row);
    stateArea->show(skill.isOpen());
    state->set(trans(partnershipKey(card, partnerCard.getCid())));
    active->show(isActive);
    notActive->show(!isActive);
  }

  void showLevels(const CardModel& card, const SkillItemModel& skill, const Obstacle* obstacle) {
    const int ownLevel = skill.getLevel(), maxLevel = skill.getSkillMaxLevel();
    const bool isUpgradable = skill.isOpen() && !isLocked();
    if (!isUpgradable) {
      const std::string upgrade = " +" + std::to_string(skill.getRequiredUpgrades());
      current->showLines(trans("unlock_condition"),
                         skill.record.has("ptid") ? "" : trans("upgrade_need", upgrade));
    } else if (skill.getEffectPlus(ownLevel).isAbsent()) {
      current->showLines(trans("skillNoEffectPlus"), trans("skillNoEffectPlus"));
    } else {
      current->showLevel(skill, ownLevel);
    }
    if (obstacle && obstacle->levelKey)
      next->showLines(trans(obstacle->levelKey), trans(obstacle->tipKey));
    else
      next->showLevel(skill, ownLevel + 1);

    levelArea->show(isUpgradable && !(obstacle && obstacle->isPermanent));
    level->set("Lv ", std::to_string(ownLevel) + "/" + std::to_string(maxLevel));
    levelBar->fill = maxLevel > 0 ? static_cast<double>(ownLevel) / maxLevel : 0;
    lockPanel->show(!isUpgradable && card.isOperable());
    const Value requiredLevel = tables()["LevelLimit"]["skillLvlUp"]["playerLevel"];
    lockText->set(skill.isOpen() ? trans("skill_open", requiredLevel) : trans("not_open"));
    exLevels->set(isUpgradable ? extraLevels(skill) : "");
  }
  static std::string extraLevels(const SkillItemModel& skill) {
    std::string lines;
    if (const int levels = skill.getPasterBonusLevels(); levels > 0)
      lines += trans("paster_skill_add", levels) + "\n";
    if (const int levels = skill.getMedalBonusLevels(); levels > 0)
      lines += trans("medal_skill_add", levels) + "\n";
    return lines;
  }

  void showButtons(bool enabled) {
    const std::string_view currencyKey = enabled ? currency() : "";
    btnJump->show(enabled);
    btnLevelUp->show(!currencyKey.empty());
    itemArea->show(currencyKey == ticketKey);
    diamondArea->show(currencyKey == diamondKey);
    itemCount->setCount(ItemsMapModel.getNum(CommonConstants::SkillItemId));
    levelUpHint->set(unlockHint(tables()["LevelLimit"]["skillLvlUp"]["playerLevel"]));
    trainingHint->set(unlockHint(tables()["LevelLimit"]["littleGame"]["playerLevel"]));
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
    const auto [id, index, squad] = SkillDetail.read(args);
    card_ = findCard(id, squad);
    index_ = static_cast<size_t>(index);
    if (!card_.exists() || index_ >= card_.getSkills().size()) return view->closeDialog();
    // `ptid` is the id of the sticker that gives the skill.
    view->hasFlipAnimation = !skill().record.has("ptid");
    showAll();
  }
  void onEnterScene() override {
    whileShown.on(PlayerCardsMapModel_ResetCardSkillData, [this](const Value& pcid) {
      if (pcid == card_.getPcid()) showAll();
    });
  }

 private:
  CardModel card_;
  size_t index_ = 0;

  SkillItemModel skill() const {
    return SkillItemModel::fromRecord(card_.getSkills()[index_], static_cast<int>(index_) + 1);
  }
  void showAll() {
    const SkillItemModel shown = skill();
    const Obstacle* const obstacle = obstacleTo(card_, shown);
    view->showSkill(card_, shown);
    view->showLevels(card_, shown, obstacle);
    view->showButtons(card_.isOperable() && shown.isOpen() && !(obstacle && obstacle->isPermanent));
  }

  Task<> levelUp() {
    const std::string_view currencyKey = currency();
    if (!card_.isOperable() || currencyKey.empty()) co_return;
    if (const Obstacle* obstacle = obstacleTo(card_, skill())) {
      showToast(obstacle->toastKey);
      co_return;
    }
    if (currencyKey == diamondKey) {
      // Players below this VIP level have the button, too, so that they learn about the offer.
      if (PlayerInfoModel().getVipLevel() < Prices::minVipLevelToBuySkillLevels) {
        if (co_await askToConfirm("consume_tips", trans("skill_tip", Prices::minVipLevelToBuySkillLevels)))
          go(Recharge, "vip", Prices::minVipLevelToBuySkillLevels);
        co_return;
      }
      if (!co_await askToConfirm("consume_tips",
                                 trans("skillDetail_costMoneyLevelUpTips", Prices::skillLevelPrice)))
        co_return;
      if (!co_await requireBalance(Prices::skillLevelPrice)) co_return;
    }
    const Reply reply = co_await cardSkillLvlUp(card_.getPcid(), index_, currencyKey);
    if (reply.success) view->effect->play(levelUpClip);
  }
};
SCREEN(SkillDetail, SkillCtrl, "Assets/MorvaneRes/Game/UI/Scene/SkillDetail/SkillDetail.prefab");

ICON_LABELS({"stateArea/active", "(active)"}, {"stateArea/notActive", "(inactive)"},
            {"btnLevelUp/diamondArea", "(no skill tickets left)"});

LABELS({"SkillDetail/listArea", ""}, {"SkillDetail", "skill"}, {"btnJump", "go to training"},
       {"stateArea", "state"}, {"itemArea/itemCount", "(1 skill ticket, you have #)"},
       {"SkillDetail/lockPanel", hiddenLabel}, {"SkillDetail/positions", "suits"},
       {"SkillDetail/btnLevelUp", "level up"});

ROLES({"SkillDetail/btnLevelUp", irreversibleRole});

}  // namespace
}  // namespace club::cardDetail
