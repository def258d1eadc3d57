// Lets the player choose between passes, dribbles and a shot.
#include <algorithm>
#include <cmath>

#include "core/Lang.h"
#include "emulator/athlete/ManualPlay.h"
#include "game/match/MatchEvents.h"
#include "host/Labels.h"
#include "libs/Text.h"
#include "match/coregame/OnScreen.h"
#include "match/coregame/stadium/GuideLine.h"
#include "match/overlay/MatchPanel.h"
#include "match/overlay/OptionButton.h"
#include "tessel/Audio.h"
#include "tessel/Sounds.h"
#include "tessel/control/addPart.h"

namespace club::match {
namespace {

using namespace playback;

constexpr int countdownSeconds = 10;
constexpr double speedUpTime = 0.2;  // in seconds
constexpr double highBrightness = 1.5, lowBrightness = 0.5;

struct ChoiceKind {
  ManualOperateType type;
  const char *name, *icon, *sound;
  double pixelsAboveTarget;
  double effectSeconds;  // how long the chosen option stays on screen
};
constexpr ChoiceKind kinds[] = {
    {ManualOperateType::Pass, "pass", "HeroTime_Button_icon_ChuanQiu", "afterPassSelectionSound", 20, 1},
    {ManualOperateType::Dribble, "dribble", "HeroTime_Button_icon_DaiQiu", "afterDribbleSelectionSound", 20,
     0.5},
    {ManualOperateType::Shoot, "shoot", "HeroTime_Button_icon_SheMen", "afterShootSelectionSound", 0, 1}};
constexpr const ChoiceKind &pass = kinds[0], &dribble = kinds[1], &shoot = kinds[2];
const ChoiceKind& kindOf(const OptionButton& button) {
  return *std::ranges::find(kinds, button.choice.type, &ChoiceKind::type);
}

std::string picture(const char* name) {
  return std::string("Assets/MorvaneRes/Game/UI/Match/Overlay/ManualOperate/") + name + ".png";
}

std::string nameOf(Vec3 direction) {
  constexpr double minComponent = 0.38;  // sine of 22.5 degrees; smaller deviations count as straight
  const auto nameOfSide = [](double component, const char* positiveName, const char* negativeName) {
    return std::string(std::abs(component) < minComponent ? "" : component > 0 ? positiveName : negativeName);
  };
  return trim(nameOfSide(direction.x, "up", "down") + ' ' + nameOfSide(direction.z, "left", "right"));
}

class ManualOperatePanel final : public MatchPanel {
 public:
  Ui<Animator> panelAnimator{this, "panelAnimator", Clips{{"HeroTimeCN", 1.5}}, Clock::Real};
  Ui<Node> options{this, "options"};
  Ui<Node> goalFrame{this, "effectHeroTimeGoal"};
  Ui<Text> countdownTime{this, "countdownTime"};
  Ui<TerminalLabel> noShot{this, "No shot: too far or bad angle"}, lastChoice{this, "Last pass or dribble"};

  explicit ManualOperatePanel(MatchScene& scene) : MatchPanel(scene) {
    size = screenSize;  // covers the whole screen, so that a drag can start anywhere
    match.runner->askForChoice = [this](const Action& action) { operation_ = run(operate(action)); };
    match.runner->playSplash = [this] {
      const Deferred<bool> over;
      run([this, over]() -> Task<> {
        co_await splash();
        over.give(true);
      });
      return over;
    };
    events_.on(DecisionLeftToComputer, [this] { choice_.give(nullptr); });
  }

  void lateUpdate() override {
    noShot->show(countdownTime->isShown() && !goalFrame->isShown());
    lastChoice->show(countdownTime->isShown() && isLastChoice_);
    // A button that would overlap a lower one moves up.
    std::vector<const OptionButton*> placed;
    for (const auto& button : buttons_) {
      button->follow(match.playback.camera);
      for (const OptionButton* lower : placed)
        if (lower->covers(*button)) button->position.y = lower->position.y + OptionButton::width;
      placed.push_back(&*button);
      std::ranges::sort(placed, {}, [](const OptionButton* each) { return each->position.y; });
    }
  }

  void onDrag(const PointerEvent& event) override {
    if (options->isShown() && !choice_.hasValue())
      match.playback.notify(&MatchListener::onFingerRotate, event.movement.x);
  }

  void onDisable() override {
    if (operation_.isRunning()) UISoundManager::stop();
    operation_.stop();
    slowdown_.end();
    clear();
  }

 private:
  using Choice = std::shared_ptr<OptionButton>;

  TaskHandle operation_;
  GameSpeed::Slowdown slowdown_;
  std::vector<Choice> buttons_;
  Deferred<Choice> choice_;
  bool isLastChoice_ = false;
  Scope events_{this};

  Task<> splash() {
    slowdown_ = gameSpeed().slowDownTo(pauseSpeed);
    countdownTime->hide();
    options->hide();
    noShot->hide();
    show();
    UISoundManager::play("Match/heroMatch_fireballMoveIn", 1);
    UIBgmManager::play("Match/heroMatch_titleMoveIn", 1);
    panelAnimator->show();
    co_await panelAnimator->play("HeroTimeCN");
    panelAnimator->hide();
  }

  Task<> operate(Action action) {
    const bool isScripted = match.info->isDemoMatch;
    match.playback.notify(&MatchListener::onManualOperateActivated);
    offer(action.slot, *action.offer);
    if (action.offer->manualOperateTimes == 1 && !isScripted) co_await splash();

    slowdown_ = gameSpeed().slowDownTo(isScripted ? pauseSpeed : decisionSpeed);
    UISoundManager::play("Match/heroMatch_bgm", 1, true);
    options->show();
    show();
    TaskHandle countdownTask;
    if (!isScripted) countdownTask = run(countDown());
    const Choice choice = co_await choice_;
    countdownTask.stop();
    UISoundManager::stop();
    countdownTime->hide();
    if (choice) {
      match.playback.notify(&MatchListener::onManualOperateChoice, choice->choice.type);
      match.runner->answer(choice->choice);
      co_await showChoice(choice);
    } else {
      match.runner->answer(PromptKind::Choice);
    }
    slowdown_.end(speedUpTime);
    hide();  // stops this task at its next wait
    match.playback.notify(&MatchListener::onManualOperateDeactivated);
  }

  Task<> countDown() {
    countdownTime->show();
    for (double secondsLeft = countdownSeconds; secondsLeft > 0; secondsLeft -= countdownTimeStep()) {
      countdownTime->set(std::ceil(secondsLeft));
      co_await nextFrame();
    }
    choice_.give(nullptr);
  }

  // ---- Options ----

  void offer(Slot ballOwner, const OfferedActions& offer) {
    clear();
    choice_ = {};
    isLastChoice_ = offer.manualOperateTimes == emulator::maxManualOperateTimes;
    for (Character& athlete : match.playback.characters) athlete.brightness = lowBrightness;
    match.stadium->setPitchDarkened(true);
    match.playback.characters[ballOwner].brightness = highBrightness;

    const Vec3 feet = match.playback.characters[ballOwner].pose.position;
    for (const OfferedActions::Option& option : offer.passList) addPass(option, feet);
    for (const OfferedActions::Option& option : offer.dribbleList) addDribble(option, feet);
    goalFrame->show(offer.isShootEnabled);
    if (offer.isShootEnabled) {
      constexpr double height = 0.8;  // in metres
      const Vec3 goal{0, height, feet.z > 0 ? goalLineZ : -goalLineZ};
      OptionButton& button = add(shoot, offer.shootEnabledSkillId);
      button.targetPoint = [goal] { return goal; };
      button.distance->set(trans("match_shotDistance", std::round(distanceOnGround(feet, goal))));
    }
    lateUpdate();
  }

  void addPass(const OfferedActions::Option& option, Vec3 feet) {
    const Slot receiver = slotOf(OnfieldId{option.target});
    const Value athlete = athleteRecordAt(receiver);
    Character& character = match.playback.characters[receiver];
    character.brightness = highBrightness;
    OptionButton& button = add(pass, option.skillId);
    button.choice.targetOnfieldId = option.target;
    button.receiver = athlete;
    button.targetPoint = [this, receiver] { return match.headOf(receiver); };
    button.playerName->set(athlete["name"]);
    button.offsideWarning->set(option.mayBeOffside ? trans("match_mayBeOffside") : "");
    button.edgeMarker = addPart<Node>(button, "atEdge");
    showRate(button, option);
    button.marks = {mark(option.targetPosition),
                    line(GuideLine::Run, character.pose.position, option.targetPosition)};
    if (match.info->isDemoMatch)
      button.marks.push_back(line(option.skillId.empty() ? GuideLine::Pass : GuideLine::SkillPass, feet,
                                  option.targetPosition, option.isHigh ? GuideLine::High : GuideLine::Flat));
  }

  void addDribble(const OfferedActions::Option& option, Vec3 feet) {
    constexpr double arrowAhead = 2, buttonAhead = 2.7;  // in metres
    const Vec3 direction = unit(flat(option.targetPosition - feet));
    OptionButton& button = add(dribble, option.skillId);
    button.choice.directionIndex = option.target;
    button.direction = direction;
    button.directionName->set(nameOf(direction));
    button.targetPoint = [point = feet + direction * buttonAhead] { return point; };
    showRate(button, option);
    const auto arrow = mark(feet + direction * arrowAhead);
    arrow->yaw = yawToward(direction);
    button.marks = {arrow};
  }

  OptionButton& add(const ChoiceKind& kind, const std::string& skillId) {
    const auto earlierCount =
        std::ranges::count(buttons_, kind.type, [](const auto& button) { return button->choice.type; });
    const auto button = addPart<OptionButton>(*options, kind.name + std::to_string(earlierCount + 1));
    buttons_.push_back(button);
    button->choice.type = kind.type;
    button->pixelsAboveTarget = kind.pixelsAboveTarget;
    button->image->sprite = picture(kind.icon);
    button->showSkill(skillId);
    button->acceptTouches(match.runner->allows(kind.type));
    button->onClick([this, self = button.get()] {
      if (choice_.hasValue()) return;
      constexpr double loudness = 2;
      play("heroTimeSelectionSound.wav", loudness);
      choice_.give(self->sharedThis<OptionButton>());
    });
    match.runner->regManualOperateButton(kind.type, button);
    return *button;
  }

  static void showRate(OptionButton& button, const OfferedActions::Option& option) {
    const long percent = std::lround(option.successProbability * 100);
    button.rate->set(std::to_string(std::clamp(percent, 1L, 99L)) + "%");
  }

  std::shared_ptr<Prop> mark(Vec3 point) {
    constexpr double aboveGrass = 0.1;
    const auto mark = addPart<Prop>(*options, "mark");
    mark->worldPosition = {point.x, aboveGrass, point.z};
    return mark;
  }

  std::shared_ptr<Prop> line(GuideLine::Kind kind, Vec3 from, Vec3 target,
                             GuideLine::Height height = GuideLine::Flat) {
    constexpr double gap = 0.5;
    const auto line = addPart<GuideLine>(*options, kind == GuideLine::Run ? "runLine" : "passLine");
    line->draw(kind, from, target - unit(target - from) * gap, height);
    return line;
  }

  // ---- After the choice ----

  Task<> showChoice(Choice choice) {
    const ChoiceKind& kind = kindOf(*choice);
    restoreBrightness();
    for (const auto& button : buttons_) {
      button->show(button == choice && &kind == &shoot);
      button->acceptTouches(false);
      for (const auto& mark : button->marks) mark->show(button == choice);
    }
    goalFrame->hide();
    constexpr double loudness = 4;
    play(std::string(kind.sound) + ".mp3", loudness);
    co_await seconds(kind.effectSeconds, Clock::Real);
  }

  void restoreBrightness() {
    for (Character& athlete : match.playback.characters) athlete.brightness = 1;
    match.stadium->setPitchDarkened(false);
  }

  void clear() {
    restoreBrightness();
    buttons_.clear();
    options->clearChildrenNow();
    goalFrame->hide();
  }

  static void play(const std::string& sound, double loudness) {
    audio()
        .getPlayer("manualOperateClick")
        ->playAudio("Assets/MorvaneRes/Game/Audio/UI/Match/" + sound, loudness);
  }
};

PANEL(ManualOperatePanel, "manualOperatePanel", Layer::Prompt);

LABELS({"manualOperatePanel/countdownTime", "seconds left #"}, {"manualOperatePanel/options", ""},
       {"options/pass", "pass to"}, {"options/playerName", "player name"}, {"manualOperatePanel/rate", ""});

ICON_LABELS({"options/mark", ""});

}  // namespace
}  // namespace club::match
