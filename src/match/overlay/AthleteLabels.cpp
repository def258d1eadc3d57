// Shows names, skills and chances of success above the athletes.
#include <algorithm>
#include <cmath>
#include <deque>

#include "core/Lang.h"
#include "core/Tables.h"
#include "game/AssetFinder.h"
#include "host/Labels.h"
#include "match/coregame/SkillFamily.h"
#include "match/overlay/AthleteMarker.h"
#include "match/overlay/MatchPanel.h"
#include "tessel/Sounds.h"
#include "tessel/control/addPart.h"

namespace club::match {
namespace {

using namespace playback;

enum class Priority { Name, Rate, Skill };

constexpr Color white, blue{0.352, 0.882, 1}, yellow{1, 0.922, 0.392};

// The labels of these skills have a plus sign before their value, such as "+20%".
constexpr std::string_view raisingSkills[] = {"A07", "G01"}, teamRaisingSkills[] = {"B03", "G02", "G03"};

struct Label {
  std::string text;
  Priority priority;
  double showTime;  // in seconds
  Color color;
  std::string skillId{}, value{};
  bool namesAthlete = false;
};

struct LabelBar : AthleteMarker {
  using AthleteMarker::AthleteMarker;
  Ui<Text> text{this, "text"};
  Ui<Node> skillBar{this, "SkillBar"}, skillBarEffect{skillBar, "skillBarEffect"};
  Ui<Image> skillIcon{skillBar, "skillIcon"};
  Ui<Text> skillValue{skillBar, "skillValue"};
  Ui<Animator> animator{this, "animator", Clips{{"Empty", 0}, {"LabelBar", 0.3}}, Clock::Real};

  void initView(const Label& label) {
    text->set(label.text);
    text->color = label.color;
    skillBar->show(!label.skillId.empty());
    if (skillBar->isShown()) skillIcon->spriteOverride = getSkillIcon(label.skillId);
    skillValue->show(!label.value.empty());
    skillValue->set(label.value);
    animator->play(skillBar->isShown() ? "LabelBar" : "Empty");
    show();
  }
};

class AthleteLabels final : public MatchPanel {
 public:
  explicit AthleteLabels(MatchScene& scene) : MatchPanel(scene) { show(); }

  // ---- Events that create labels ----

  void onPlayerActionStart(const Action& action) override {
    switch (action.type) {
      case ActionType::Pass:
        if (!showRate(action.slot, "match_passRate", action.pass->successProbability)) showName(action.slot);
        break;
      case ActionType::Dribble:
        if (!showRate(action.slot, "match_dribbleRate", action.dribble->successProbability))
          showName(action.slot);
        break;
      case ActionType::Catch:
      case ActionType::Save:
      case ActionType::Move:
      case ActionType::Shoot: showName(action.slot); break;
      default: break;
    }
  }

  void onShootStart(const Action& action) override {
    showRate(action.slot, "match_shootRate", action.shot->goalProbability);
  }

  void onAthleteEffect(const DefenceSuccessRates& rates) override {
    constexpr double longShowTime = 3;  // in seconds
    showRate(rates.slot, "match_interceptRate", rates.interceptRate);
    showRate(rates.slot, "match_stealRate", rates.stealRate);
    showRate(rates.slot, "match_influenceRate", rates.influenceRate, longShowTime);
    showRate(rates.slot, "match_saveRate", rates.saveRate, longShowTime);
  }

  void onAthleteSkill(const SkillCast& cast) override {
    const std::string name = tables()["Skills"][cast.skillId]["skillName"].text();
    if (name.empty()) return;
    using enum SkillFamily;
    const SkillFamily family = familyOf(cast.skillId);
    constexpr double volume = 0.5;
    if (family == Dribbling || family == Shooting || family == Goalkeeping)
      UISoundManager::play("Match/playerSkill", volume);
    display(cast.slot, {.text = name,
                        .priority = Priority::Skill,
                        .showTime = 1,
                        .color = yellow,
                        .skillId = cast.skillId,
                        .value = valueOf(cast),
                        .namesAthlete = family == Passing || family == Shooting});
  }

  // ---- Hiding the labels ----

  void onHalfTime() override { removeAll(); }
  void onPenaltyShootOut() override { removeAll(); }
  void onDeadBallTime() override { removeAll(); }
  void onManualOperateActivated() override { removeAll(); }

 private:
  struct LabelQueue {
    std::shared_ptr<LabelBar> bar;
    std::deque<Label> labels;
    Priority priority = Priority::Name;
    TaskHandle task;
  };
  PerSlot<LabelQueue> queues_;

  void showName(Slot slot) {
    constexpr double showTime = 2;
    if (!match.deadBallScenes.inDeadBallTime())
      display(slot, {athleteRecordAt(slot)["name"].text(), Priority::Name, showTime, white});
  }

  // Shows nothing and returns false if the result is certain (0% or 100%).
  bool showRate(Slot slot, const char* text, double chance, double showTime = 1.2) {
    if (chance <= 0 || chance >= 1) return false;
    display(slot, {trans(text, std::lround(chance * 100)), Priority::Rate, showTime, blue});
    return true;
  }

  std::string valueOf(const SkillCast& cast) const {
    if (cast.parameter1 == 0) return athleteRecordAt(cast.target)["name"].text();
    std::string value = Value(cast.parameter1).text() + '%';
    if (std::ranges::count(teamRaisingSkills, cast.skillId)) return trans("match_skill_all") + '+' + value;
    return std::ranges::count(raisingSkills, cast.skillId) ? '+' + value : value;
  }

  void display(Slot slot, Label label) {
    LabelQueue& queue = queues_[slot];
    if (!queue.bar)
      queue.bar = addPart<LabelBar>(*this, std::to_string(onfieldIdOf(slot).number), match, slot);
    std::erase_if(queue.labels, [&](const Label& each) { return each.priority < label.priority; });
    if (!queue.labels.empty() && queue.labels.back().text == label.text) return;
    queue.labels.push_back(std::move(label));
    if (!queue.task.isRunning() || queue.labels.front().priority > queue.priority)
      queue.task = run(showWaiting(slot));
  }

  Task<> showWaiting(Slot slot) {
    LabelQueue& queue = queues_[slot];
    while (!queue.labels.empty()) {
      const Label label = std::move(queue.labels.front());
      queue.labels.pop_front();
      queue.priority = label.priority;
      queue.bar->initView(label);
      if (label.namesAthlete) run(nameLater(slot, label.showTime));
      co_await seconds(label.showTime, Clock::Real);
    }
    queue.bar->hide();
  }

  Task<> nameLater(Slot slot, double delay) {
    co_await seconds(delay, Clock::Real);
    showName(slot);
  }

  void removeAll() {
    for (LabelQueue& queue : queues_) {
      queue.labels.clear();
      queue.task.stop();
      if (queue.bar) queue.bar->hide();
    }
  }
};

PANEL(AthleteLabels, "athleteLabels", Layer::Athletes);

LABELS({"athleteLabels", hiddenLabel});

}  // namespace
}  // namespace club::match
