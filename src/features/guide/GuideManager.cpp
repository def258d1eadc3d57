// The tutorial leads a new player through the screens, one step at a time. No screen knows of it: a step
// shows once the screen that its row of `Guide` names can be used. A step ends when the next one's screen
// comes; where both stand on the same screen, by a button of its own or by what its row calls `until`.
#include <algorithm>

#include "features/grounds/CourtBuildModel.h"
#include "features/guide/GuideOverlays.h"
#include "features/story/Story.h"
#include "game/Screens.h"
#include "game/account/PlayerCardsMapModel.h"
#include "game/bars/Leads.h"
#include "game/guide/GuideModel.h"
#include "game/requests/Player.h"
#include "host/Session.h"
#include "host/Stage.h"
#include "tessel/BaseCtrl.h"
#include "tessel/ClickGate.h"
#include "tessel/ScreenOpens.h"

namespace club::guide {
namespace {

constexpr double unread = 0.5;  // seconds, at most
constexpr int aboveDialogs = 9000;
constexpr int reportRetries = 10;
constexpr double reportPause = 3;

constexpr const char* tutorialCard = "Welgarth1";  // by `cid`

const Leads screens = {
    {"MainLine", StoryMap},
    {"Reward", TaskRewards},
    {"Management", OwnedCards},
    {"Card", [] { return CardDetail(Value::list({PlayerCardsMapModel().getPcidByCid(tutorialCard)})); }},
    {"TransferMarket", TransferMarket},
    {"League", EnterLeague},
    {"Training", Training},
    {"PlayerLetter", Letters},
};

// What opens, each when the one before can be used, to take the tutorial up again at a step on this page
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

// The server takes the tutorial up here after a restart. An old step must not follow a later one.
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

// Of the screens, or null: what blocks them for a request goes before anybody has read a word.
std::shared_ptr<DialogFrame> newestDialog() {
  const SceneInfo* here = scenes().curSceneInfo();
  return here && !here->dialogs.empty() ? here->dialogs.back().frame : nullptr;
}

// What a step shows lies over its screen and goes with it, but doesn't lie over what opens above that, such as
// words after a match. The last step of a module has been read once the player opens something.
struct GuideLayer : View {
  const std::shared_ptr<DialogFrame> screen = newestDialog();
  const bool isLast = getCurModule().empty();
  const double begun = gameClock().unscaled;

  void update() override {
    if (screen && !alive(screen)) return destroy();
    const auto top = dialogs().top();
    const bool isCovered = top && top != screen && !top->blocksBackKey;
    if (isCovered && isLast && gameClock().unscaled - begun > unread) return destroy();
    for (const auto& overlay : children()) overlay->show(!isCovered);
  }
};

class GuideManager {
 public:
  void screenOpens(const std::string& path) {
    ready_.clear();
    clear();
    if (path == Home.path && !std::exchange(resumed_, true) && resume()) return;
    if (const std::string module = moduleStartedBy(path); !module.empty())
      initCurModule(module);
    else if (path == Home.path)
      pauseCurModule();
  }

  void screenReady(const std::string& path) {
    ready_ = path;
    if (path == Home.path && opened_ != path) toOpen_.clear();  // he has left what was to come back
    if (!toOpen_.empty()) return openNext(path);
    showDueStep();
    if (path == Home.path && !alive(layer_)) pauseCurModule();  // what should have opened hasn't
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
  std::string ready_;  // the screen on top, once it can be used
  bool resumed_ = false;
  bool ended_ = false;        // the step that showed last has done its work
  std::vector<Lead> toOpen_;  // to come back to where the player broke off,
  std::string opened_;        // and what lies below the first of them
  std::shared_ptr<GuideLayer> layer_;

  void clear() {
    if (layer_) std::exchange(layer_, nullptr)->destroy();
  }

  // False if it goes on at home.
  bool resume() {
    int step = enterReturnPoint();
    if (isWon(stepRow(step)["match"])) {  // he left before he had read what comes of that
      passReturnPoint(step);
      step = enterReturnPoint();
    }
    const auto* page = std::ranges::find(pages, stepRow(step)["page"].text(), &Page::name);
    ended_ = true;
    if (page == std::end(pages)) return false;
    for (const std::string_view name : page->screens) toOpen_.push_back(*screens.find(name));
    opened_ = Home.path;
    return true;
  }

  void openNext(const std::string& path) {
    if (path != opened_) return;  // something came in between
    const Lead next = toOpen_.front();
    toOpen_.erase(toOpen_.begin());
    if (next.name == "Card" && PlayerCardsMapModel().getPcidByCid(tutorialCard).isAbsent())
      return toOpen_.clear();
    opened_ = next.to().screen.path;
    if (toOpen_.empty()) resumeFrom(opened_);
    go(next);
  }

  // Who has gone back is led from there again, and who is ahead by himself is met where he is.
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
    clickGate().pause();  // so that nobody taps a new step away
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
      layer_->add(overlay);
    }
  }
};

LISTEN_TO_EVENT(ScreenOpens, [](const std::string& path) {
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
