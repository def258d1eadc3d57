// The tutorial for new players
#include <algorithm>
#include <utility>

#include "features/grounds/CourtBuildModel.h"
#include "features/guide/GuideOverlays.h"
#include "features/story/Story.h"
#include "game/Screens.h"
#include "game/account/PlayerCardsMapModel.h"
#include "game/bars/ScreenLinks.h"
#include "game/guide/GuideModel.h"
#include "host/Session.h"
#include "host/Stage.h"
#include "tessel/BaseCtrl.h"
#include "tessel/ClickGate.h"
#include "tessel/Request.h"
#include "tessel/ScreenWillOpen.h"

namespace club::guide {
namespace {

constexpr Endpoint playerGuide{"player/guide", "module", "step"};

constexpr double readingTime = 0.5;   // seconds
constexpr double openingPause = 0.2;  // gives the story time to open a dialogue
constexpr int aboveDialogs = 9000;
constexpr int reportRetries = 10;
constexpr double reportPause = 3;

constexpr const char* tutorialCard = "Welgarth1";

const ScreenLinks screens = {
    {"MainLine", StoryMap},
    {"Reward", TaskRewards},
    {"Management", OwnedCards},
    {"Card", [] { return CardDetail(Value::list({PlayerCardsMapModel().getPcidByCid(tutorialCard)})); }},
    {"TransferMarket", TransferMarket},
    {"League", EnterLeague},
    {"Training", Training},
    {"PlayerLetter", Letters},
};

// `screens` open one after another when the tutorial resumes on this page.
struct Page {
  std::string_view name;
  std::vector<std::string_view> screens;
};
const Page pages[] = {{"MainLine", {"MainLine"}},
                      {"Reward", {"MainLine", "Reward"}},
                      {"Management", {"MainLine", "Management"}},
                      {"Card", {"MainLine", "Management", "Card"}},
                      {"TransferMarket", {"TransferMarket"}},
                      {"LeagueWelcome", {"League"}},
                      {"LeagueMain", {"League"}},
                      {"Training", {"Training"}},
                      {"PlayerLetter", {"MainLine", "PlayerLetter"}}};

bool isWon(const Value& match) { return !match.isAbsent() && story::Stage{match.text()}.isCleared(); }

// Stops retrying when the player reaches another step.
Task<> reportStep(int step) {
  const Value module = stepRow(step)["type"];
  for (int retries = 0; retries <= reportRetries; ++retries) {
    const Reply reply = co_await playerGuide(module, step).asBackgroundAction();
    // Analytics counts only steps whose first report succeeded.
    if (reply.success && retries == 0) natevt().trig(native::PelloryBISendCounterTaskGuide, step);
    if (reply.success) co_return;
    co_await seconds(reportPause, Clock::Real);
    if (stored::PlayerGuide.get()[module] != step) co_return;
  }
}

std::shared_ptr<DialogFrame> newestDialog() {
  const SceneInfo* scene = scenes().curSceneInfo();
  return scene && !scene->dialogs.empty() ? scene->dialogs.back().frame : nullptr;
}

struct GuideLayer : View {
  const std::shared_ptr<DialogFrame> ownDialog = newestDialog();
  const bool isLastStep = getCurModule().empty();  // showing the last step completes its module
  const double shownAt = hostTime().realTime;

  void update() override {
    if (ownDialog && !isAlive(ownDialog)) return destroy();
    const auto top = dialogs().topDialog();
    const bool isCovered = top && top != ownDialog && !top->isWaitDialog;
    const double age = hostTime().realTime - shownAt;
    // No later step would replace the last step, so it ends when the player opens a dialog.
    if (isCovered && isLastStep && age > readingTime) return destroy();
    for (const auto& overlay : children()) overlay->show(!isCovered && age > openingPause);
  }
};

class GuideManager {
 public:
  void onScreenWillOpen(const std::string& path) {
    readyScreen_.clear();
    clear();
    if (path == Home.path && !std::exchange(hasResumed_, true) && resume()) return;
    if (const std::string module = unfinishedModuleOn(path); !module.empty())
      initCurModule(module);
    else if (path == Home.path)
      pauseModule();
  }

  void onScreenReady(const std::string& path) {
    readyScreen_ = path;
    // Stops opening screens if the player has returned to the home screen
    if (path == Home.path && awaitedScreen_ != path) screensToOpen_.clear();
    if (!screensToOpen_.empty()) return openNext(path);
    showDueStep();
    // Pauses the tutorial if no step is due on the home screen
    if (path == Home.path && !isAlive(layer_)) pauseModule();
  }

  void endStep() {
    hasStepEnded_ = true;
    clear();
    showDueStep();
  }
  void endStepOn(std::string_view action) {
    const int step = getCurStep();
    if (stepRow(step)["until"] != action) return;
    endStep();
    if (getCurStep() != step) endStepOn(action);  // the same action may end the next step, too
  }

 private:
  std::string readyScreen_;  // a path; empty until the screen is ready
  bool hasResumed_ = false;
  bool hasStepEnded_ = false;
  std::vector<ScreenLink> screensToOpen_;
  std::string awaitedScreen_;  // must be ready before the next screen in `screensToOpen_` opens
  std::shared_ptr<GuideLayer> layer_;

  void clear() {
    if (layer_) std::exchange(layer_, nullptr)->destroy();
  }

  // Returns false if no screen has to be reopened.
  bool resume() {
    int step = resumeInterruptedModule();
    if (isWon(stepRow(step)["match"])) {  // the player won the match, but left before the next step
      skipPartContaining(step);
      step = resumeInterruptedModule();
    }
    const auto* page = std::ranges::find(pages, stepRow(step)["page"].text(), &Page::name);
    hasStepEnded_ = true;
    if (page == std::end(pages)) return false;
    for (const std::string_view name : page->screens) screensToOpen_.push_back(*screens.find(name));
    awaitedScreen_ = Home.path;
    return true;
  }

  void openNext(const std::string& path) {
    if (path != awaitedScreen_) return;
    const ScreenLink next = screensToOpen_.front();
    screensToOpen_.erase(screensToOpen_.begin());
    if (next.name == "Card" && PlayerCardsMapModel().getPcidByCid(tutorialCard).isAbsent())
      return screensToOpen_.clear();
    awaitedScreen_ = next.to().screen.path;
    if (screensToOpen_.empty()) skipToScreen(awaitedScreen_);
    go(next);
  }

  void showDueStep() {
    if (getCurModule().empty() || readyScreen_.empty()) return;
    const int currentStep = getCurStep(), nextStep = getNextStep();
    const bool isHere = stepRow(currentStep)["screen"] == readyScreen_,
               isNextHere = stepRow(nextStep)["screen"] == readyScreen_;
    if (isNextHere && (hasStepEnded_ || !isHere)) return begin(nextStep);
    if (isHere) {
      if (!hasStepEnded_) showAgain(currentStep, [this] { endStep(); });
    } else if (const int earlierStep = previousStepOn(readyScreen_)) {
      showAgain(earlierStep, [this] { clear(); });
    } else if (const int laterStep = nextStepOn(readyScreen_)) {
      begin(laterStep);
    }
  }

  void begin(int step) {
    hasStepEnded_ = false;
    clear();
    cacheStep(step);
    launch(reportStep(step));
    clickGate().closeBriefly();  // prevents an accidental tap on the new step
    show(stepRow(step), [this] { endStep(); });
  }

  void showAgain(int step, const std::function<void()>& onContinue) {
    if (!isAlive(layer_)) show(stepRow(step), onContinue);
  }

  void show(const Value& step, const std::function<void()>& onContinue) {
    layer_ = make<GuideLayer>();
    layer_->objectName = "Guide";
    layer_->canvas = std::make_unique<Canvas>(Canvas{.mode = Canvas::Mode::Overlay, .order = aboveDialogs});
    stage().root().add(layer_);
    for (const char* field : {"guidance", "textType"}) {
      const auto overlay = makeOverlay(step[field], step, onContinue);
      if (!overlay) continue;
      overlay->objectName = step[field].text();
      overlay->hide();
      layer_->add(overlay);
    }
  }
};

LISTEN_TO_EVENT(ScreenWillOpen, [](const std::string& path) {
  if (isGuideEnabled()) service<GuideManager>().onScreenWillOpen(path);
});
LISTEN_TO_EVENT(ScreenReady, [](const std::string& path) {
  if (isGuideEnabled()) service<GuideManager>().onScreenReady(path);
});

void endStepBy(std::string_view event) {
  if (isGuideEnabled()) service<GuideManager>().endStepOn(event);
}
LISTEN_TO_EVENT(story::Chosen, [] { endStepBy(story::Chosen.name); });
LISTEN_TO_EVENT(CourtBuildModel::Changed, [] { endStepBy(CourtBuildModel::Changed.name); });
LISTEN_TO_EVENT(PlayerCardsMapModel_AddCardData,
                [](const Value&) { endStepBy(PlayerCardsMapModel_AddCardData.name); });
LISTEN_TO_EVENT(PlayerCardsMapModel_ResetCardLevelData,
                [](const Value&) { endStepBy(PlayerCardsMapModel_ResetCardLevelData.name); });

}  // namespace
}  // namespace club::guide
