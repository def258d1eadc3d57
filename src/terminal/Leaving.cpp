#include "terminal/Leaving.h"

#include <algorithm>
#include <memory>
#include <string_view>

#include "features/escorts/Raid.h"
#include "features/lineup/LineUpCtrl.h"
#include "features/peak/Peak.h"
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

// The result of the last match while it still shows, if the match was of this type
Value shownResult(std::string_view type) {
  const Value result = stored::MatchResult.get();
  return result["matchType"] == type ? result["settlement"] : Value();
}

const BaseCtrl* openDialog(std::string_view path) {
  const SceneInfo* screen = scenes().curSceneInfo();
  if (!screen) return nullptr;
  const auto dialog = std::ranges::find(screen->dialogs, path, &DialogInfo::path);
  return dialog == screen->dialogs.end() ? nullptr : dialog->ctrl.get();
}

// Between two matches, either the last result shows or the board of the series.
bool isInSeries() {
  if (match::MatchScene::current())
    return peak::Series{shownResult(match::MatchType::PEAK)}.isLostOnLeaving();
  const BaseCtrl* const board = openDialog(peak::SeriesBoard.path);
  return board && peak::SeriesBoard.read(board->arguments()).isLostOnLeaving();
}
bool isInRaid() {
  if (match::MatchScene::current())
    return escorts::Raid{shownResult(match::MatchType::TRANSPORT)}.isHalfway();
  const BaseCtrl* const board = openDialog(escorts::RaidResult.path);
  return board && std::get<1>(escorts::RaidResult.read(board->arguments())).isHalfway();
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
  if (isInRaid()) return "This raid isn't over. It brings nothing if you leave.";
  const auto match = matchUnderWay();
  if (!match || match->isReplay() || match->isDemoMatch) return "";
  const std::string type = match->getMatchType();
  const bool isContinued = type == match::MatchType::PEAK && peak::Peak().keepsSeries(),
             isTryLost = std::ranges::count(takesTry, type) > 0 && !isContinued;
  return std::string("This match isn't over, and won't count if you leave.") +
         (isTryLost ? " The try that it took is gone." : "");
}

}  // namespace club::terminal
