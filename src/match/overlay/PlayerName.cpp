// The name and skills of the footballer who has the ball
#include "game/AssetFinder.h"
#include "game/card/SkillItemModel.h"
#include "host/Labels.h"
#include "match/overlay/AthletePanel.h"

namespace club::match {
namespace {

using namespace playback;

constexpr char hiddenSkillLetter = 'M';  // in the ids of mentality skills and of chemistry

struct SkillIcon : View {
  Ui<Image> icon{this, "icon"};
  Ui<Text> name{this, "name"};
  Ui<Node> markedIcon{this, "markedIcon"};  // shown while an opponent's tight marking disables the skill

  void initView(const Value& id, bool isMarked) {
    icon->spriteOverride = getMatchSkillIcon(id);
    name->set(SkillItemModel::fromId(id).getName());
    markedIcon->show(isMarked);
    show(!icon->spriteOverride.empty());
  }
};

struct PlayerName final : AthletePanel {
  using AthletePanel::AthletePanel;
  Ui<Node> skillBox{this, "skillBox"};
  Ui<SkillIcon> skills[4]{{skillBox, "view1"}, {skillBox, "view2"}, {skillBox, "view3"}, {skillBox, "view4"}};

  void onBallOwnerChange(Slot owner) override {
    if (!isReplayPlaying()) display(owner);
  }
  void onMatchEvent(const KeyFrame&, MatchState) override { hide(); }
  void initPlaybackClip(const ReplaySummary&) override { hide(); }
  void onShootStart(const Action&) override { hide(); }
  void onManualOperateStart(const Action& offer) override { display(offer.slot); }
  void onAthleteBuff(const BuffChange& buff) override {
    if (!buff.markedSkillId.empty())
      match.info->athlete(buff.athleteId)["markedSkillSet"].set(buff.markedSkillId, !buff.hasBuffEnded);
  }

  void display(Slot owner) {
    show(owner.isAthlete());
    if (!owner.isAthlete()) return;
    fill(owner);
    showSkills(athleteRecordAt(owner));
  }
  void showSkills(const Value& athlete) {
    size_t next = 0;
    bool hasVisibleSkill = false;
    for (const auto& [id, level] : athlete["skills"].entries()) {
      if (next == std::size(skills)) break;
      if (id.text().find(hiddenSkillLetter) != std::string::npos) continue;
      skills[next]->initView(id, athlete["markedSkillSet"][id].isTruthy());
      hasVisibleSkill |= skills[next]->isShown();
      ++next;
    }
    for (; next < std::size(skills); ++next) skills[next]->hide();
    skillBox->show(hasVisibleSkill);
  }
};

PANEL(PlayerName, "playerName", Layer::Bar);

ICON_LABELS({"markedIcon", "(blocked by his marker)"});

}  // namespace
}  // namespace club::match
