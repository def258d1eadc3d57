#include "terminal/Leaving.h"

#include <algorithm>
#include <memory>
#include <string_view>

#include "features/lineup/LineUpCtrl.h"
#include "features/peak/Series.h"
#include "features/training/Training.h"
#include "match/coregame/MatchScene.h"
#include "tessel/BaseCtrl.h"
#include "tessel/SceneStack.h"

namespace club::terminal {
namespace {

// Matches whose beginning uses up one of a few tries
constexpr std::string_view takesTry[] = {match::MatchType::LADDER, match::MatchType::PEAK,
                                         match::MatchType::WORLDBOSS, match::MatchType::TRANSPORT,
                                         match::MatchType::GUILDWAR};

// The match that he plays, from the moment at which the server has begun it
std::shared_ptr<match::MatchInfoModel> matchUnderWay() {
  const match::CurrentMatch& staged = match::currentMatch();
  if (staged.course && !staged.isOnScreen) return match::MatchInfoModel::getInstance();
  const auto* match = match::MatchScene::current();
  return match && !match->isEnding() ? match->info : nullptr;
}

bool isInQuiz() {
  const SceneInfo* screen = scenes().curSceneInfo();
  if (!screen || screen->path != training::BrainQuiz.path || !screen->view) return false;
  const auto questions = screen->view->find("operateArea");
  return questions && questions->isVisible();
}

// A series of games against one opponent that goes on: its board shows, or still the result of the last game.
bool isInSeries() {
  const Value result = stored::MatchResult.get();
  if (match::MatchScene::current())
    return result["matchType"] == match::MatchType::PEAK && peak::Series{result["settlement"]}.hasNextGame();
  const SceneInfo* screen = scenes().curSceneInfo();
  return screen && std::ranges::any_of(screen->dialogs, [](const DialogInfo& dialog) {
           return dialog.path == peak::SeriesBoard.path && dialog.ctrl &&
                  peak::SeriesBoard.read(dialog.ctrl->arguments()).hasNextGame();
         });
}

bool isEditingLineUp() {
  const SceneInfo* screen = scenes().curSceneInfo();
  const auto* editor = screen ? dynamic_cast<const lineup::LineUpCtrl*>(screen->ctrl.get()) : nullptr;
  return editor && editor->hasUnsaved();
}

}  // namespace

std::string lossOnLeaving() {
  if (isEditingLineUp()) return "This line-up isn't saved. Its changes are gone if you leave.";
  if (isInQuiz()) return "This quiz isn't over. The try that it took is gone if you leave.";
  if (isInSeries()) return "This series isn't over. The challenge that it took is gone if you leave.";
  const auto match = matchUnderWay();
  if (!match || match->isReplay() || match->isDemoMatch) return "";
  const bool isTryLost = std::ranges::count(takesTry, match->getMatchType()) > 0;
  return std::string("This match isn't over, and won't count if you leave.") +
         (isTryLost ? " The try that it took is gone." : "");
}

}  // namespace club::terminal
