#include "match/overlay/HighlightsPage.h"

#include <algorithm>
#include <map>

#include "core/Lang.h"
#include "game/account/PlayerCardsMapModel.h"
#include "host/Labels.h"
#include "libs/Text.h"
#include "match/coregame/MatchScene.h"
#include "match/overlay/GoalWords.h"
#include "match/overlay/MatchClock.h"
#include "match/overlay/TeamsView.h"

namespace club::match {
namespace {

CardModel cardOf(const Value& scorer, bool isSelf) {
  const Value pcid = isSelf ? PlayerCardsMapModel().getPcidByCid(scorer["cid"]) : Value();
  return pcid.isAbsent() ? CardModel::fromCatalogue(scorer["cid"]) : CardModel::owned(pcid);
}

}  // namespace

HighlightsPage::HighlightsPage(MatchScene& match) : teams(this, "teams", *match.info), match_(match) {
  scrollView->fill = [this](HighlightsItemView& row, const MatchHighlight& goal, size_t index) {
    fill(row, goal, index);
  };
  btnPlayback->onClickIf([this] { return std::ranges::count(isSelected_, true) > 0; },
                         [this] { playSelectedGoals(); });
}

void HighlightsPage::initView(const std::string& score) {
  const auto& goals = match_.playbackManager.getMatchHighlightsData();
  isSelected_.assign(goals.size(), false);
  scoreText->set(score);
  if (const std::string missing = listUnrecordedGoals(match_); !missing.empty())
    unrecorded->set(trans("highlights_unrecorded", missing));
  scrollView->refresh(goals);
  scrollView->show(!goals.empty());
}

void HighlightsPage::fill(HighlightsItemView& row, const MatchHighlight& goal, size_t index) {
  const bool isSelf = match_.info->isPlayer(goal.goalPlayer);
  row.selfContent->show(isSelf);
  row.opposedContent->show(!isSelf);
  HighlightsItemInfo& info = isSelf ? *row.selfContent : *row.opposedContent;

  info.side->set(sideLabel(*match_.info, isSelf));
  const Value scorer = match_.info->athlete(goal.goalPlayer);
  const CardModel card = cardOf(scorer, isSelf);
  info.card->initView({.card = card, .place = {team::Group::Candidate, 0}, .canBeLifted = false});
  info.card->show(card.exists());
  info.cardName->set(trans("highlights_goalInfo", scorer["name"]));
  info.moment->set(formatTimeForPanel(goal.goalTime));
  info.goalInfo->set(goalHeadline(goal.goalCount));

  const auto toggle = [this, index, sign = info.chooseSign->sharedThis()] {
    isSelected_[index] = !isSelected_[index];
    sign->show(isSelected_[index]);
  };
  info.chooseSign->show(isSelected_[index]);
  info.onClick(toggle);
}

void HighlightsPage::playSelectedGoals() {
  std::vector<int> positions;
  for (size_t i = 0; i < isSelected_.size(); ++i)
    if (isSelected_[i]) positions.push_back(static_cast<int>(i) + 1);
  match_.playbackManager.startPlaybackMatchHighlights(positions);
}

namespace {

std::string listGoals(const MatchScene& match, bool includesRecordedGoals) {
  const MatchInfoModel& info = *match.info;
  const std::vector<MatchHighlight>& recordedGoals = match.playbackManager.getMatchHighlightsData();
  std::map<int, int> goalCounts;
  std::multimap<int, std::string> byMinute;
  for (const bool isPlayerTeam : {true, false}) {
    const Value team = isPlayerTeam ? info.getPlayerTeamData() : info.getOpponentTeamData();
    const Value stats = team["stats"], events = stats["event"];
    // The penalties of a shoot-out come last, and aren't goals.
    const int goalCount = static_cast<int>(events.size()) - stats["penaltyScore"].toint();
    for (int i = 0; i < goalCount; ++i) {
      const Value goal = events[i];
      const int striker = goal["striker"].toint(), count = ++goalCounts[striker];
      const auto recorded = std::ranges::find_if(recordedGoals, [&](const MatchHighlight& highlight) {
        return highlight.goalPlayer.number == striker && highlight.goalCount == count;
      });
      const bool isRecorded = recorded != recordedGoals.end();
      if (isRecorded && !includesRecordedGoals) continue;
      // The statistics also count the stoppage time of the first half, unlike the clock on the screen.
      const int minute = isRecorded ? minuteAt(recorded->goalTime) : static_cast<int>(goal["time"].num());
      byMinute.emplace(minute, format("%d' ", minute) + info.athlete({striker})["name"].text() + " (" +
                                   sideLabel(info, isPlayerTeam) + ')');
    }
  }
  std::vector<std::string> goals;
  for (const auto& [minute, text] : byMinute) goals.push_back(text);
  return join(goals, ", ");
}

}  // namespace

std::string listAllGoals(const MatchScene& match) { return listGoals(match, true); }
std::string listUnrecordedGoals(const MatchScene& match) { return listGoals(match, false); }

LABELS({"matchHighlightsView", "highlights"},
       {"matchHighlightsView/scrollView", "select the goals to watch again"}, {"btnRecord", "continue"},
       {"btnPlayback", "watch the selected goals"}, {"selfContent", ""}, {"opposedContent", ""},
       {"selfContent/card", hiddenLabel}, {"opposedContent/card", hiddenLabel}, {"moment", "#"});
ROLES({"btnPlayback", continueRole}, {"btnRecord", continueRole});

ICON_LABELS({"chooseSign", "(chosen)"});

}  // namespace club::match
