#include "features/guide/GuideOverlays.h"

#include <algorithm>

#include "core/Lang.h"
#include "game/account/PlayerInfoModel.h"
#include "game/guide/PointingHand.h"
#include "host/Labels.h"
#include "host/Stage.h"
#include "host/Tween.h"
#include "libs/Text.h"
#include "tessel/View.h"

namespace club::guide {
namespace {

// `Instruction` has no button of its own: the player must tap a button on the screen.
enum Kind { Speech, Instruction, Board, Pointer };

struct Overlay {
  std::string_view name;
  Kind kind;
  const char* control = "";
};
constexpr Overlay overlays[] = {{"C1", Speech},
                                {"C3", Speech},
                                {"S22", Speech},
                                {"S23", Speech},
                                {"S1", Instruction},
                                {"BlackScreen", Board},
                                {"ToStartGamePage", Pointer, "btnStart"},
                                {"ToMainLine", Pointer, "questBoxView"},
                                {"WatchEnemies", Pointer, "touchMask"},
                                {"QuestEnter", Pointer, "startBtn"},
                                {"NewCloseQuestReward", Pointer, "confirmBtn"},
                                {"ToHome", Pointer, "btnBack"},
                                {"ToPlayers", Pointer, "btnPlayers"},
                                {"ToCard", Pointer, "cards/0"},
                                {"ToExperience", Pointer, "level1"},
                                {"ToStadium", Pointer, "Stadium"},
                                {"ToStore", Pointer, "Store"},
                                {"ToLevelUp", Pointer, "btnLevelUp"},
                                {"ToSigning", Pointer, "players/0/btnBuy"},
                                {"ToLetter", Pointer, "letters/0"},
                                {"ToWishes", Pointer, "stages"},
                                {"ToAnswer", Pointer, "replyBtn"},
                                {"ToSponsor", Pointer, "confirmBtn"},
                                {"ToNextRound", Pointer, "startBtn"},
                                {"ToShooting", Pointer, "shoot"},
                                {"ToDrill", Pointer, "train"}};

constexpr double dimmedAlpha = 0.3, fadingTime = 1.5, leavingTime = 0.5;

std::string textOf(const Value& step) {
  return trans(step["text"].text(), sanitizedUserText(PlayerInfoModel().getName()));
}

struct GuideView : View {
  Ui<Text> txtDialog{this, "txtDialog"};
  Ui<VmButton> btnContinue{this, "btnContinue"};
};

struct GuideBlackScreenView : View {
  Ui<Node> board{this, "board"};
  Ui<Text> dialog{board, "dialog"};
  Ui<VmButton> btnContinue{this, "btnContinue"};
  std::function<void()> onContinue;
  std::optional<Tween> fading;

  void start() override {
    board->alpha = dimmedAlpha;
    fade(1, fadingTime, [this] { fade(dimmedAlpha, fadingTime, onContinue); });
    btnContinue->onClick([this] { fade(0, leavingTime, onContinue); });
  }
  void fade(double to, double time, std::function<void()> then) {
    if (fading) fading->kill();
    fading = tween(*board, time).to(board->alpha, to).then(std::move(then));
  }
};

// Finds a visible object by name or path, such as "cards/0".
std::shared_ptr<Node> findVisible(const Node& parent, std::string_view path) {
  const std::string_view name = path.substr(0, path.find('/'));
  for (const auto& node : parent.children()) {
    if (!node->isVisible()) continue;
    if (node->objectName == name) {
      const auto found = name == path ? node : findVisible(*node, path.substr(name.size() + 1));
      if (found) return found;
    }
    if (const auto found = findVisible(*node, path)) return found;
  }
  return nullptr;
}

struct GuidePointer : PointingHand {
  std::string control;
  std::shared_ptr<Node> target() const override { return findVisible(stage().root(), control); }
  void lateUpdate() override {
    const auto found = target();
    alpha = found ? 1 : 0;
    if (found) position = parent()->fromScreen(found->toScreen());
  }
};

}  // namespace

std::shared_ptr<View> makeOverlay(const Value& name, const Value& step, std::function<void()> onContinue) {
  const auto* overlay = std::ranges::find(overlays, name.text(), &Overlay::name);
  if (overlay == std::end(overlays)) return nullptr;
  if (overlay->kind == Pointer) {
    const auto pointer = make<GuidePointer>();
    pointer->control = overlay->control;
    return pointer;
  }
  if (overlay->kind == Board) {
    const auto board = make<GuideBlackScreenView>();
    board->dialog->set(textOf(step));
    board->onContinue = std::move(onContinue);
    return board;
  }
  const auto speaker = make<GuideView>();
  speaker->txtDialog->set(textOf(step));
  speaker->btnContinue->show(overlay->kind == Speech);
  speaker->btnContinue->onClick([onContinue = std::move(onContinue)] { onContinue(); });
  return speaker;
}

LABELS({"C1", "Anselmo, the coach"}, {"C3", "Anselmo, the coach"}, {"S1", "Ines, the secretary"},
       {"S22", "Ines, the secretary"}, {"S23", "Ines, the secretary"});
ROLES({"C1", speechRole}, {"C3", speechRole}, {"S1", speechRole}, {"S22", speechRole}, {"S23", speechRole});

}  // namespace club::guide
