// Shows how skills, weather and grass affect the athletes.
#include <algorithm>
#include <cmath>
#include <map>

#include "core/Lang.h"
#include "core/Tables.h"
#include "features/grounds/Technology.h"
#include "game/team/positionName.h"
#include "host/Labels.h"
#include "host/TerminalOnlyText.h"
#include "libs/Debug.h"
#include "libs/Text.h"
#include "match/overlay/BuffItem.h"
#include "match/overlay/MatchPanel.h"
#include "match/overlay/TeamsView.h"
#include "tessel/control/LevelText.h"
#include "tessel/control/addPart.h"
#include "tessel/control/refill.h"

namespace club::match {
namespace {

using namespace playback;

const std::string images = "Assets/MorvaneRes/Game/UI/";

struct StateItem : View {
  Ui<Image> positionImage{this, "positionImage"};
  Ui<TerminalOnlyText> affectedPlayer{this, "affectedPlayer"};  // empty if no skill affects him
  Ui<Text> playerName{this, "playerName"}, positionText{this, "positionText"}, valueText{this, "valueText"};
  Ui<Node> up{this, "up"}, down{this, "down"};
  Ui<Node> buffList{this, "buffList"};

  void init(const Value& athlete) {
    id_ = athlete["id"];
    skills_.clear();
    buffList->clearChildrenNow();
    playerName->set(athlete["name"]);
    showPosition(athlete);
    showValue();
  }
  bool isFor(const Value& athlete) const { return id_ == athlete["id"]; }
  bool isAffected() const { return !skills_.empty(); }

  void showPosition(const Value& athlete) {
    const int role = athlete["role"].toint();
    constexpr int lastForward = 5, lastMidfielder = 20;
    const int flag = role == SpecificPosNum::GOALKEEPER_POS ? 4
                     : role > lastMidfielder                ? 3
                     : role > lastForward                   ? 2
                                                            : 1;
    positionImage->sprite =
        images + "Match/Overlay/Images/Common/PosColorFlag" + std::to_string(flag) + ".png";
    positionText->set(positionName(tables()["Num2LetterPos"][athlete["role"].text()]));
  }

  void apply(const BuffChange& buff) {
    auto skill = std::ranges::find(skills_, buff.skillId, &Skill::id);
    if (skill == skills_.end()) {
      if (buff.hasBuffEnded)
        return echoInfo("cannot find buff to be removed. BuffId=" + std::to_string(buff.buffId));
      skills_.push_back({buff.skillId, 0, 0, addPart<BuffItem>(*buffList, buff.skillId)});
      skill = std::prev(skills_.end());
    }
    skill->value += buff.hasBuffEnded ? -buff.value : buff.value;
    skill->times += buff.hasBuffEnded ? -1 : 1;
    skill->item->fill(skill->id, skill->value, skill->times);
    if (skill->times == 0) {
      skill->item->destroyNow();
      skills_.erase(skill);
    }
    showValue();
  }

  void showValue() {
    double value = 0;
    for (const Skill& skill : skills_) value += skill.value;
    affectedPlayer->set(isAffected() ? playerName->text() : "");
    const bool isLoss = value < -tolerance;  // ended effects can leave a tiny difference
    // Without `tolerance`, 0.145 would become 14%.
    valueText->set(std::to_string(std::lround(std::abs(value) * 100 + tolerance)) + "%");
    valueText->color = isLoss ? lossColor : gainColor;
    up->show(!isLoss);
    down->show(isLoss);
  }

 private:
  struct Skill {
    std::string id;
    double value;
    int times;
    std::shared_ptr<BuffItem> item;
  };
  Value id_;
  std::vector<Skill> skills_;
};

struct Condition : View {
  Ui<Image> icon{this, "icon"};
  Ui<Text> conditionName{this, "conditionName"}, effect{this, "conditionEffect"};
  Ui<LevelText> level{this, "level"};

  void init(const Value& building, int buildingLevel, const std::string& picture, const char* key,
            const char* field) {
    show(!building.text().empty());
    conditionName->set(getBuildingName(building));
    icon->sprite = images + picture;
    level->show(buildingLevel > 0);
    effect->show(buildingLevel > 0);
    level->set("Lv", buildingLevel);
    effect->set(trans(key, tables()["Building"][building][buildingLevel][field]));
  }
};

class StatePanel final : public MatchPanel {
 public:
  Ui<VmButton> mask{this, "mask"};
  Ui<TerminalLabel> noSkillEffects{this, "No skill affects a player right now."};
  Ui<Node> leftPanel{this, "leftPanel"}, rightPanel{this, "rightPanel"};
  Ui<Condition> weather{this, "weather"}, grass{this, "grass"};
  Ui<Node> skillGroup{this, "skillGroup"};
  Ui<Text> grassDesc{this, "grassDesc"};
  Ui<Text> atkBuffTxt{this, "atkBuffTxt"}, defBuffTxt{this, "defBuffTxt"};

  explicit StatePanel(MatchScene& scene) : MatchPanel(scene) {
    mask->onClick([] { send(ShowStatePanel, false); });
    events_.on(ShowStatePanel, [this](bool on) { show(on); });
    nameTeamInHeading(*leftPanel, match.info->getPlayerTeamData());
    nameTeamInHeading(*rightPanel, match.info->getOpponentTeamData());
    updatePlayerState();
    if (!match.info->isDemoMatch) showConditions(match.info->getBaseInfo());
  }

  void onDeployed() override { updatePlayerState(); }
  void onMatchEvent(const KeyFrame&, MatchState) override { updatePlayerState(); }

  void onAthleteBuff(const BuffChange& buff) override {
    const auto row = rows_.find(buff.onfieldId.number);
    if (row != rows_.end() && shouldShowBuff(buff.skillId, buff.value)) row->second->apply(buff);
    showIfNobodyIsAffected();
  }

 private:
  std::map<int, std::shared_ptr<StateItem>> rows_;
  Scope events_{this};

  void updatePlayerState() {
    for (const auto& [team, panel] : {std::pair{match.info->getPlayerTeamData(), &leftPanel},
                                      {match.info->getOpponentTeamData(), &rightPanel}})
      for (const Value& athlete : MatchInfoModel::getStarters(team)) {
        const int onfieldId = athlete["onfieldId"].toint();
        auto& row = rows_[onfieldId];
        if (!row) row = addPart<StateItem>(**panel, "state" + std::to_string(onfieldId));
        if (row->isFor(athlete))
          row->showPosition(athlete);
        else
          row->init(athlete);
      }
    showIfNobodyIsAffected();
  }
  void showIfNobodyIsAffected() {
    noSkillEffects->show(
        std::ranges::none_of(rows_, [](const auto& row) { return row.second->isAffected(); }));
  }

  void showConditions(const Value& base) {
    const std::string sky = base["weatherTech"].text(), ground = base["grassTech"].text();
    weather->init(sky, base["weatherTechLvl"].toint(), "Match/Loading/Images/Icon_" + sky + ".png",
                  "reduce_num", "skillEffect");
    grass->init(ground, base["grassTechLvl"].toint(),
                "Scene/Court/Images/TechnologyHall/Details/" + ground + "_Icon.png", "reduce_point",
                "attrEffect");

    const Value weakenedSkills = tables()["BuildingBase"][sky]["skillAffect"];
    skillGroup->show(weakenedSkills.isList());
    refill<grounds::EffectSkill>(*skillGroup, weakenedSkills);
    grassDesc->set(effectOf(getBuildingDescription(ground).text()));

    for (const auto& [text, buff, key] : {std::tuple{&*atkBuffTxt, base["playerBuff"], "guildwar_atkBuff"},
                                          {&*defBuffTxt, base["opponentBuff"], "guildwar_defBuff"}}) {
      text->show(!buff.isAbsent());
      text->set(trans(key, tables()["GuildWarBuff"][buff]["effect"]));
    }
  }

  // Returns the part after the first comma.
  static std::string effectOf(const std::string& description) {
    for (const char* comma : {"，", ","})
      if (const auto parts = split(description, comma); parts.size() > 1) return parts[1];
    return "";
  }
};

PANEL(StatePanel, "statePanel", Layer::Notice);

LABELS({"leftPanel", "skill effects on #"}, {"rightPanel", "skill effects on #"}, {"buffList/image", "#"},
       {"buffList/countText", "# times"}, {"statePanel/mask", "close"},
       {"statePanel/playerName", hiddenLabel}, {"statePanel/positionText", hiddenLabel},
       {"statePanel/valueText", hiddenLabel}, {"buffList/valueText", ""},
       {"weather/conditionEffect", hiddenLabel}, {"grass/conditionEffect", ""},
       {"skillGroup", "weakened skills"}, {"statePanel", ""}, {"statePanel/weather", ""},
       {"weather/conditionName", "weather: #"}, {"statePanel/grass", ""},
       {"grass/conditionName", "grass: #"});

ROLES({"statePanel/mask", closeRole});

ICON_LABELS({"statePanel/up", ""}, {"statePanel/down", ""});

}  // namespace
}  // namespace club::match
