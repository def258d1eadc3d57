// Lets the player pick the captain and the set-piece takers.
#include <algorithm>
#include <optional>
#include <utility>

#include "core/Lang.h"
#include "core/Tables.h"
#include "game/team/KeyRoles.h"
#include "game/team/LineUps.h"
#include "game/team/ShowsFootballer.h"
#include "game/team/positionName.h"
#include "host/ClarifiedText.h"
#include "host/Host.h"
#include "host/Labels.h"
#include "host/TerminalOnlyText.h"
#include "rules/MatchConstants.h"
#include "tessel/BaseCtrl.h"
#include "tessel/control/addPart.h"
#include "tessel/dialog/DialogView.h"

namespace club::lineup {
using namespace team;

namespace {

constexpr double barHeight = 60, boardHeight = barHeight * match::starterCount;
const std::string textKeyPrefix = "formation_keyPlayer_";
const std::string images = "Assets/MorvaneRes/Game/UI/Scene/Formation/Images/";

double rowY(size_t row) { return boardHeight - barHeight * (static_cast<double>(row) + 0.5); }

std::string skillText(const KeyRole& role, const CardModel& card, const char* levelPrefix) {
  const auto skill = findUnlockedSkill(card, role.skill);
  return skill ? skill->getName() + levelPrefix + std::to_string(skill->getLevel() + skill->getBonusLevels())
               : "";
}

std::string ratingText(const KeyRole& role, const CardModel& card) {
  if (!role.ability) return "";
  const RoleRating rating = roleRating(role, card);
  return trans(textKeyPrefix + std::string(rating.ability) + "_attr", rating.value);
}

// ---- The view ----

struct RoleArea : View {
  Ui<ClarifiedText> skillAttr{this, "skillAttr"};
  Ui<Text> normalAttr{this, "normalAttr"};
};

struct InfoBoard : View {
  Ui<Text> keyPlayerTypeName{this, "keyPlayerTypeName"}, keyPlayerName{this, "keyPlayerName"},
      skillAttr{this, "skillAttr"}, normalAttr{this, "normalAttr"};
};

struct PlayerBar : VmButton, ShowsFootballer {
  Ui<Image> background{this, "background"};
  Ui<Text> playerName{this, "playerName"}, positionText{this, "position"};
  Ui<InfoBoard> info{this, "info"};
  std::vector<std::shared_ptr<RoleArea>> areas;  // by role
  Value pcid;
  PlayerBar() {
    for (const KeyRole& role : keyRoles)
      areas.push_back(addPart<RoleArea>(*this, role.field + std::string("AttrArea")));
  }
  Value footballerId() const override { return pcid; }
};

struct Marker : View {
  Ui<Image> picture{this, "picture"};
  Ui<TerminalOnlyText> holder{this, "holder"};
  bool enabled = false;
  Callback<> pressed, released;
  Callback<double> moved;

  bool accepts(MessageKind) const override { return enabled; }
  void onPointerDown(const PointerEvent&) override { pressed(); }
  void onDrag(const PointerEvent& event) override { moved(event.movement.y); }
  void onPointerUp(const PointerEvent&) override { released(); }
};

struct KeyPlayerView : DialogView {
  Ui<BackButton> btnClose{this, "btnClose"};
  Ui<TerminalLabel> steps{this, "Select a role to compare skills, and then a player."};
  Ui<VmButton> btnConfirm{this, "btnConfirm"};
  Ui<Node> content{this, "content", Size{800, boardHeight}}, highLightBar{content, "highLightBar"};
  std::vector<std::shared_ptr<PlayerBar>> bars;
  std::vector<std::shared_ptr<Marker>> markers;  // by role
  KeyPlayerView() {
    for (size_t row = 0; row < match::starterCount; ++row) {
      bars.push_back(addPart<PlayerBar>(*content, std::to_string(row + 1)));
      bars.back()->position.y = rowY(row);
    }
    for (const KeyRole& role : keyRoles) markers.push_back(addPart<Marker>(*content, role.field));
  }
};

// ---- Dragging the markers ----

struct KeyPlayerCtrl : CtrlOf<KeyPlayerView> {
  std::vector<CardModel> starters;
  Value holders = Value::record();  // {role: the card's `pcid`}
  double fingerY = 0;
  std::optional<size_t> tappedRole;  // in the terminal

  void init() override {
    for (size_t role = 0; role < view->markers.size(); ++role) {
      Marker& marker = *view->markers[role];
      marker.pressed = [this, role] {
        fingerY = view->markers[role]->position.y;
        showDragState(role, true);
      };
      marker.moved = [this, role](double dy) { move(role, dy); };
      // In the terminal, the player taps a role, and then a footballer or the role again.
      marker.released = [this, role] {
        const bool waitsForTap = !host().options().rendersGraphics && std::exchange(tappedRole, role) != role;
        if (!waitsForTap) letGo(role);
      };
    }
    for (size_t row = 0; row < view->bars.size(); ++row)
      view->bars[row]->onClickIf([this, row] { return tappedRole && row < starters.size(); },
                                 [this, row] {
                                   view->markers[*tappedRole]->position.y = rowY(row);
                                   letGo(*tappedRole);
                                 });
    view->btnConfirm->onClick([this] { close(holders); });
  }

  void refresh() override {
    const Value team = KeyRoleChoice.read(args);
    starters.clear();
    for (const auto& [position, pcid] : team["init"].entries())
      if (const CardModel card = CardModel::owned(pcid, team); card.exists()) {
        fillBar(*view->bars[starters.size()], position, card);
        starters.push_back(card);
      }
    for (size_t row = 1; row < view->bars.size(); row += 2) view->bars[row]->background->color = {0, 0, 0, 0};
    for (size_t role = 0; role < view->markers.size(); ++role) {
      assign(role, team[keyRoles[role].field]);
      showDragState(role, false);
    }
  }

  static void fillBar(PlayerBar& bar, const Value& position, const CardModel& card) {
    bar.pcid = card.getPcid();
    bar.playerName->set(card.getName());
    bar.positionText->set(positionName(tables()["Num2LetterPos"][position]));
    for (size_t role = 0; role < bar.areas.size(); ++role) {
      bar.areas[role]->skillAttr->set(skillText(keyRoles[role], card, "LV"),
                                      skillText(keyRoles[role], card, " Lv."));
      bar.areas[role]->normalAttr->set(ratingText(keyRoles[role], card));
    }
  }

  void assign(size_t role, const Value& holder) {
    Marker& marker = *view->markers[role];
    marker.enabled = !starters.empty();
    marker.picture->sprite =
        images + (marker.enabled ? "KeyPlayerButtonNormal.png" : "KeyPlayerButtonDisable.png");
    for (size_t row = 0; row < starters.size(); ++row)
      if (starters[row].getPcid() == holder) {
        marker.position.y = rowY(row);
        marker.holder->set('(' + starters[row].getName() + ')');
      }
    holders.set(keyRoles[role].field, holder);
  }

  double withinRows(double y) const { return std::clamp(y, rowY(starters.size() - 1), rowY(0)); }
  size_t rowOf(size_t role) const {
    return static_cast<size_t>((boardHeight - withinRows(view->markers[role]->position.y)) / barHeight);
  }

  void move(size_t role, double dy) {
    fingerY += dy;
    view->markers[role]->position.y = withinRows(fingerY);
    showDragState(role, true);
  }

  void letGo(size_t role) {
    assign(role, starters[rowOf(role)].getPcid());
    showDragState(role, false);
    tappedRole.reset();
  }

  void showDragState(size_t role, bool isDragged) {
    for (size_t i = 0; i < view->markers.size(); ++i) view->markers[i]->show(!isDragged || i == role);
    const size_t targetRow = isDragged ? rowOf(role) : starters.size();
    for (size_t row = 0; row < view->bars.size(); ++row) {
      view->bars[row]->areas[role]->show(isDragged && row < starters.size());
      view->bars[row]->info->show(isDragged && row == targetRow);
    }
    view->highLightBar->show(isDragged);
    if (!isDragged) return;
    view->highLightBar->position.y = rowY(targetRow);
    const InfoBoard& info = *view->bars[targetRow]->info;
    const CardModel& card = starters[targetRow];
    info.keyPlayerTypeName->set(trans(textKeyPrefix + keyRoles[role].field + "_detail") + ':');
    info.keyPlayerName->set("  " + card.getName());
    info.skillAttr->set(skillText(keyRoles[role], card, " Lv."));
    info.normalAttr->set(ratingText(keyRoles[role], card));
  }
};

SCREEN(KeyRoleChoice, KeyPlayerCtrl, "Assets/MorvaneRes/Game/UI/Scene/Formation/FormationKeyPlayer.prefab");

ICON_LABELS({"highLightBar", ""});

LABELS({"FormationKeyPlayer", "captain and set pieces"}, {"FormationKeyPlayer/info", hiddenLabel},
       {"FormationKeyPlayer/captain", "captain"}, {"spotKick", "penalties"},
       {"FormationKeyPlayer/corner", "corners"}, {"freeKickShoot", "free kicks at goal"},
       {"freeKickPass", "free kicks into the box"});

}  // namespace
}  // namespace club::lineup
