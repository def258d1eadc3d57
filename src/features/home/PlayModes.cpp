// The game modes behind the "play" button, with the levels at which they unlock
#include <algorithm>
#include <ranges>

#include "core/Format.h"
#include "core/Lang.h"
#include "core/Tables.h"
#include "features/home/HiddenEntries.h"
#include "features/home/Home.h"
#include "game/Screens.h"
#include "game/account/Unlock.h"
#include "game/bars/ScreenLinks.h"
#include "game/guide/GuideModel.h"
#include "game/redDot/RedDot.h"
#include "host/Graphics.h"
#include "host/Labels.h"
#include "host/TerminalOnlyText.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Popups.h"
#include "tessel/Request.h"
#include "tessel/Sounds.h"
#include "tessel/control/addPart.h"
#include "tessel/dialog/DialogView.h"

namespace club::home {
namespace {

constexpr Endpoint peakCheckOpen{"peak/checkOpen"};

struct Mode {
  ScreenLink link;      // its `feature` only marks the mode as seen
  const char* feature;  // key in `LevelLimit`, or "" if the mode is always unlocked
  AnyWaiting redDots;
  std::function<bool()> modeRedDot;  // not shown on the home screen's "play" button
  const char* jingle = "";

  bool isMarked() const { return redDots() || (modeRedDot && modeRedDot()); }
};

constexpr Route<void()> EnterPeak{"ui/controllers/peak/PeakEntrance"};

const Mode modes[] = {
    {{"questBoxView", StoryMap("", true)}, "", {"letter"}, {}, "Quest/questEnter"},
    {{"leagueBoxView", EnterLeague, "league"}, "league", {"leagueLimit"}, {}, "League/leagueEnter"},
    {{"trainBoxView", Training, "littleGame"},
     "littleGame",
     {},
     IsNewFeature{"littleGame"},
     "Training/trainingEnter"},
    {{"ladderBoxView", Ladder, "ladder"}, "ladder", {"ladderRecord"}, {}, "Ladder/ladderEnter"},
    {{"specialQuestBoxView", SpecialEvents, "specific"}, "specialMatch", {"specific"}, {}},
    {{"peakBoxView", EnterPeak}, "peak", {"peak"}, {}},
    {{"arenaBoxView", Arena, "arena"}, "arena", {"arenaHonor"}, AnyWaiting{"arenaZone"}},
    {{"transfortBoxView", Escorts},
     "WorldTournament",
     {"transport"},
     AnyWaiting{"transportApply", "transportLog"}},
};

auto availableModes() {
  return std::views::filter(modes, [hidden = hiddenButtonNames()](const Mode& mode) {
    return std::ranges::count(hidden, mode.link.name) == 0;
  });
}

Task<> openPeak() {
  const Reply reply = co_await peakCheckOpen();
  if (!reply.success) co_return;
  if (reply.val["open"].isTruthy()) co_return go(ScreenLink{"peak", PeakSeries, "peak"});
  const Value nextOpenAt = reply.val["nextTime"];
  showToast(nextOpenAt == -1 ? trans("peak_full_service") : trans("peak_next_open", formatDate(nextOpenAt)));
}
ROUTE(EnterPeak, openPeak);

constexpr Color lockedTint{0, 0.67, 1};

struct ModeBox : View {
  Ui<Image> boxImg{this, "boxImg"};
  Ui<VmButton> enterBtn{this, "enterBtn"};
  Ui<Node> redPoints{enterBtn, "redPoints"};
  Ui<Node> flash{this, "flash"}, title{this, "title"};
  Ui<TerminalOnlyText> opensAt{this, "opensAt"};

  void showLock(const char* feature) {
    const bool isOpen = isUnlocked(feature);
    boxImg->color = isOpen ? Color{} : lockedTint;
    enterBtn->acceptTouches(isOpen);
    flash->show(isOpen);
    title->show(isOpen);
    opensAt->set(unlockHint(tables()["LevelLimit"][feature]["playerLevel"]));
  }
};

struct PlayModesView : DialogView {
  Ui<Animator> animator{
      this, "animator",
      Clips{{"MoveIn", 0.8}, {.name = "Stay", .length = 2, .loops = true}, {"MoveOut", 0.4}}};
  std::vector<std::shared_ptr<ModeBox>> boxes;
  Ui<Node> guideArrow{this, "guideArrow"};
  Callback<const Mode&> clickMode;

  PlayModesView() {
    animation = Animation::None;
    for (const Mode& mode : availableModes()) {
      const std::string name(mode.link.name);
      const auto box = addPart<ModeBox>(*animator, name);
      box->showLock(mode.feature);
      box->enterBtn->onClick([this, &mode] { clickMode(mode); });
      addPart<RedDot>(*box->redPoints, name + "RedPoint", [&mode] { return mode.isMarked(); });
      boxes.push_back(box);
    }
  }

  Task<> enter() {
    const ClickLock entering{this};
    showMarks(false);
    co_await animator->play("MoveIn");
    showMarks(true);
  }
  void showMarks(bool isVisible) {
    for (const auto& box : boxes) box->redPoints->show(isVisible);
    guideArrow->show(isVisible && needsArrowToNextMatch());
    if (isVisible) animator->play("Stay");
  }
  void close(NextStep then) override { run(leave(std::move(then))); }
  Task<> leave(NextStep then) {
    const ClickLock leaving{this};
    showMarks(false);
    co_await animator->play("MoveOut");
    closeDialog();
    if (then) then();
  }
};

struct PlayModesCtrl : CtrlOf<PlayModesView> {
  // Closes the dialog before the mode opens, so that the player doesn't return to an open dialog.
  void init() override {
    view->clickMode = [this](const Mode& mode) {
      view->closeDialog();
      if (*mode.jingle) UIBgmManager::play(mode.jingle);
      go(mode.link);
    };
  }
  void onEnterScene() override {
    if (getLoadType() == LoadType::Pop)
      view->showMarks(true);
    else
      whileShown.run(view->enter());
  }
};

SCREEN(PlayModes, PlayModesCtrl, "Assets/MorvaneRes/Game/UI/Scene/StartGame/StartGame.prefab");

LABELS({"StartGame", "play"}, {"arenaBoxView", "Talmira League"}, {"ladderBoxView", "arena"},
       {"leagueBoxView", "league"}, {"questBoxView", "story"}, {"trainBoxView", "training"},
       {"peakBoxView", "final duel"}, {"specialQuestBoxView", "special tournament"},
       {"transfortBoxView", "sponsor tours"}, {"arenaBoxView/opensAt", "Talmira League: # (locked)"},
       {"ladderBoxView/opensAt", "arena: # (locked)"}, {"leagueBoxView/opensAt", "league: # (locked)"},
       {"peakBoxView/opensAt", "final duel: # (locked)"},
       {"specialQuestBoxView/opensAt", "special tournament: # (locked)"},
       {"trainBoxView/opensAt", "training: # (locked)"},
       {"transfortBoxView/opensAt", "sponsor tours: # (locked)"});

ROLES({"questBoxView/enterBtn", mainActionRole});

ICON_LABELS({"StartGame/flash", ""}, {"StartGame/title", ""});

}  // namespace
}  // namespace club::home

namespace club {

bool anyModeNeedsAttention() {
  return std::ranges::any_of(home::availableModes(), [](const home::Mode& mode) { return mode.redDots(); });
}

}  // namespace club
