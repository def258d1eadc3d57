#include "match/overlay/PostMatchPages.h"

#include <algorithm>

#include "host/Labels.h"
#include "tessel/Audio.h"
#include "tessel/BackKey.h"
#include "tessel/Sounds.h"

namespace club::match {
namespace {

struct Result {
  int status;
  const char *state, *leave, *sound;
};
constexpr Result results[] = {{1, "Win", "WinLeave", "Match/matchWin"},
                              {0, "Draw", "DrawLeave", "Match/matchDraw"},
                              {-1, "Lose", "LoseLeave", "Match/matchLose"}};

// In these modes, a draw achieves nothing.
constexpr std::string_view matchesToWin[] = {MatchType::QUEST, MatchType::LADDER, MatchType::SPECIFIC,
                                             MatchType::GUILDCHALLENGE, MatchType::GUILDWAR};

const Result& resultOf(const MatchScene& match) {
  return *std::ranges::find(results, match.info->getMatchResult(match.shownMatch->result), &Result::status);
}

Clips resultClips() {
  constexpr double appearTime = 2, leaveTime = 0.4;  // in seconds
  Clips clips;
  for (const Result& result : results) {
    clips.push_back({result.state, appearTime});
    clips.push_back({result.leave, leaveTime});
  }
  return clips;
}

}  // namespace

MatchResultView::MatchResultView() : animator(this, "animator", resultClips()) {}

PostMatchPages::PostMatchPages(MatchScene& scene)
    : MatchPanel(scene),
      matchDataView(this, "matchDataView", *scene.info),
      matchHighlightsView(this, "matchHighlightsView", scene) {
  matchDataView->hide();
  matchHighlightsView->hide();
}

Task<> PostMatchPages::showAll() {
  // True if the player leaves from the page with the result, false if from the page with the highlights
  const Deferred<bool> leaveChoice;
  matchDataView->btnContinue->onClick([leaveChoice] { leaveChoice.give(true); });
  matchDataView->btnHighlights->onClick([this, leaveChoice] {
    if (!leaveChoice.hasValue()) showHighlights();
  });
  matchHighlightsView->btnRecord->onClick([leaveChoice] { leaveChoice.give(false); });
  show();
  co_await showResult();
  showStatistics();
  if (!co_await leaveChoice) co_return;
  co_await matchResultView->animator->play(resultOf(match).leave);
  co_await matchDataView->animator->play("MoveOut");
  co_await seconds(0.1);
}

Task<> PostMatchPages::showResult() {
  const Result& result = resultOf(match);
  matchResultView->win->show(result.status > 0);
  matchResultView->draw->show(result.status == 0);
  matchResultView->lose->show(result.status < 0);

  const Value type = match.shownMatch->result["matchType"];
  matchResultView->onlyWinsCount->show(std::ranges::count(matchesToWin, type.view()) > 0);
  const bool isSpecial = match.info->isSpecialStage();
  for (Node* const text : {&*matchResultView->won, &*matchResultView->lost})
    text->show(!isSpecial && isOwnMatch(*match.info));
  for (Node* const text : {&*matchResultView->passed, &*matchResultView->failed}) text->show(isSpecial);
  for (size_t i = 0; i < std::size(matchResultView->titles); ++i)
    matchResultView->titles[i]->sprite =
        std::string("Assets/MorvaneRes/Game/UI/Match/Overlay/Images/SettlementSystem/MatchResult/") +
        (isSpecial ? "Success" : "Win") + "_Title_" + std::to_string(i + 1) + ".png";

  UISoundManager::play(type == MatchType::LEAGUE ? "League/LeagueMatchResult" : result.sound, 1);
  co_await matchResultView->animator->play(result.state);
}

void PostMatchPages::showStatistics() {
  const MatchInfoModel& info = *match.info;
  MatchDataView& page = *matchDataView;
  if (info.isGivenUp()) {
    page.statistics->initView({}, {});
  } else {
    page.statistics->initView(info.getPlayerTeamData()["stats"], info.getOpponentTeamData()["stats"]);
    page.goals->set(listAllGoals(match));
  }
  page.btnHighlights->show(!match.playbackManager.getMatchHighlightsData().empty() ||
                           !listUnrecordedGoals(match).empty());
  const bool isLost = resultOf(match).status < 0;
  page.winObjs->show(!isLost);
  page.failObjs->show(isLost);
  audio().getPlayer("matchResult")->playAudio("Assets/MorvaneRes/Game/Audio/UI/Match/scorePanel.wav");
  page.show();
  page.animator->play("MoveIn");
}

void PostMatchPages::showHighlights() {
  matchResultView->hide();
  matchDataView->hide();
  matchHighlightsView->initView(matchDataView->statistics->scoreText->text());
  matchHighlightsView->show();
  setBackKey("match", [this] {
    if (!matchHighlightsView->isVisible()) return;  // the selected goals are being played
    matchHighlightsView->hide();
    matchResultView->show();
    matchDataView->show();
  });
}

LABELS({"matchDataView", ""});

ICON_LABELS({"settlementSystem/win", ""}, {"settlementSystem/lose", ""}, {"settlementSystem/draw", "Draw"});

}  // namespace club::match
