// The tutorial for new players. Each step belongs to a screen, and ends when the player opens the next step's
// screen. If that is the same screen, a button or the event in `until` ends the step.
#include <algorithm>

#include "features/grounds/CourtBuildModel.h"
#include "features/guide/GuideOverlays.h"
#include "features/story/Story.h"
#include "game/Screens.h"
#include "game/account/PlayerCardsMapModel.h"
#include "game/bars/ScreenLinks.h"
#include "game/guide/GuideModel.h"
#include "game/requests/Player.h"
#include "host/Session.h"
#include "host/Stage.h"
#include "tessel/BaseCtrl.h"
#include "tessel/ClickGate.h"
#include "tessel/ScreenWillOpen.h"

namespace club::guide {
namespace {

constexpr double unread = 0.5;        // seconds until the last step of a tutorial module counts as read
constexpr double openingPause = 0.2;  // seconds before a step appears; the story may open a dialogue first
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

// To resume the tutorial on the page `name`, these screens open one after another.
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

bool isWon(const Value& match) { return !match.isAbsent() && story::Stage{match.text()}.cleared(); }

// The server saves the last reported step, so a late report must not overwrite a newer one.
Task<> reportStep(int step) {
  const Value module = stepRow(step)["type"];
  for (int tries = 0; tries <= reportRetries; ++tries) {
    const Reply told = co_await req::playerGuide(module, step).asMessage();
    if (told.success && tries == 0) natevt().trig(native::PelloryBISendCounterTaskGuide, step);
    if (told.success) co_return;
    co_await seconds(reportPause, Clock::Real);
    if (stored::PlayerGuide.get()[module] != step) co_return;
  }
}

// Ignores the dialog that blocks the screen during a request.
std::shared_ptr<DialogFrame> newestDialog() {
  const SceneInfo* here = scenes().curSceneInfo();
  return here && !here->dialogs.empty() ? here->dialogs.back().frame : nullptr;
}

struct GuideLayer : View {
  const std::shared_ptr<DialogFrame> screen = newestDialog();
  const bool isLast = getCurModule().empty();
  const double begun = hostTime().unscaled;

  void update() override {
    if (screen && !alive(screen)) return destroy();
    const auto top = dialogs().top();
    const bool isCovered = top && top != screen && !top->blocksBackKey;
    const double age = hostTime().unscaled - begun;
    if (isCovered && isLast && age > unread) return destroy();
    for (const auto& overlay : children()) overlay->show(!isCovered && age > openingPause);
  }
};

class GuideManager {
 public:
  void screenOpens(const std::string& path) {
    ready_.clear();
    clear();
    if (path == Home.path && !std::exchange(resumed_, true) && resume()) return;
    if (const std::string module = unfinishedModuleOn(path); !module.empty())
      initCurModule(module);
    else if (path == Home.path)
      pauseModule();
  }

  void screenReady(const std::string& path) {
    ready_ = path;
    // Going home cancels the screens that still have to open
    if (path == Home.path && opened_ != path) toOpen_.clear();
    if (!toOpen_.empty()) return openNext(path);
    showDueStep();
    // No step is due here, so the tutorial pauses until the player opens one of its screens
    if (path == Home.path && !alive(layer_)) pauseModule();
  }

  void goOn() {
    ended_ = true;
    clear();
    showDueStep();
  }
  void done(std::string_view action) {
    if (stepRow(getCurStep())["until"] == action) goOn();
  }

 private:
  std::string ready_;  // path of the top screen once it is ready, or ""
  bool resumed_ = false;
  bool ended_ = false;
  std::vector<ScreenLink> toOpen_;
  std::string opened_;  // must be ready before the next screen in `toOpen_` opens
  std::shared_ptr<GuideLayer> layer_;

  void clear() {
    if (layer_) std::exchange(layer_, nullptr)->destroy();
  }

  // Reopens the screens of an interrupted tutorial. Returns false if it continues on the home screen.
  bool resume() {
    int step = resumeInterruptedModule();
    if (isWon(stepRow(step)["match"])) {  // the player won the match, but left before the next step
      skipPartContaining(step);
      step = resumeInterruptedModule();
    }
    const auto* page = std::ranges::find(pages, stepRow(step)["page"].text(), &Page::name);
    ended_ = true;
    if (page == std::end(pages)) return false;
    for (const std::string_view name : page->screens) toOpen_.push_back(*screens.find(name));
    opened_ = Home.path;
    return true;
  }

  void openNext(const std::string& path) {
    if (path != opened_) return;
    const ScreenLink next = toOpen_.front();
    toOpen_.erase(toOpen_.begin());
    if (next.name == "Card" && PlayerCardsMapModel().getPcidByCid(tutorialCard).isAbsent())
      return toOpen_.clear();
    opened_ = next.to().screen.path;
    if (toOpen_.empty()) skipToScreen(opened_);
    go(next);
  }

  // Shows the step that belongs to the current screen, even if the player has gone back or skipped steps.
  void showDueStep() {
    if (getCurModule().empty() || ready_.empty()) return;
    const int now = getCurStep(), next = getNextStep();
    const bool isHere = stepRow(now)["screen"] == ready_, isNextHere = stepRow(next)["screen"] == ready_;
    if (isNextHere && (ended_ || !isHere)) return begin(next);
    if (isHere) {
      if (!ended_) showAgain(now, [this] { goOn(); });
    } else if (const int behind = previousStepOn(ready_)) {
      showAgain(behind, [this] { clear(); });
    } else if (const int ahead = nextStepOn(ready_)) {
      begin(ahead);
    }
  }

  void begin(int step) {
    ended_ = false;
    clear();
    cacheStep(step);
    launch(reportStep(step));
    clickGate().pause();  // prevents an accidental tap on the new step
    show(stepRow(step), [this] { goOn(); });
  }

  void showAgain(int step, const std::function<void()>& goesOn) {
    if (!alive(layer_)) show(stepRow(step), goesOn);
  }

  void show(const Value& step, const std::function<void()>& goesOn) {
    layer_ = make<GuideLayer>();
    layer_->name = "Guide";
    layer_->canvas = std::make_unique<Canvas>(Canvas{.mode = Canvas::Mode::Overlay, .order = aboveDialogs});
    stage().root().add(layer_);
    for (const char* part : {"guidance", "textType"}) {
      const auto overlay = makeOverlay(step[part], step, goesOn);
      if (!overlay) continue;
      static_cast<Node&>(*overlay).name = step[part].text();
      overlay->hide();
      layer_->add(overlay);
    }
  }
};

LISTEN_TO_EVENT(ScreenWillOpen, [](const std::string& path) {
  if (isOpenGuide()) service<GuideManager>().screenOpens(path);
});
LISTEN_TO_EVENT(ScreenReady, [](const std::string& path) {
  if (isOpenGuide()) service<GuideManager>().screenReady(path);
});

void endStepBy(std::string_view event) {
  if (isOpenGuide()) service<GuideManager>().done(event);
}
LISTEN_TO_EVENT(story::Chosen, [] { endStepBy(story::Chosen.name); });
LISTEN_TO_EVENT(CourtBuildModel::Changed, [] { endStepBy(CourtBuildModel::Changed.name); });
LISTEN_TO_EVENT(PlayerCardsMapModel_ResetCardLevelData,
                [](const Value&) { endStepBy(PlayerCardsMapModel_ResetCardLevelData.name); });

}  // namespace
}  // namespace club::guide
