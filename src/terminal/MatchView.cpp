#include "terminal/MatchView.h"

#include <algorithm>
#include <utility>

#include "game/team/ShowsFootballer.h"
#include "host/Graphics.h"
#include "host/Labels.h"
#include "host/Pointer.h"
#include "libs/Text.h"
#include "terminal/Labels.h"
#include "terminal/Objects.h"
#include "terminal/Pitch.h"
#include "terminal/PlainText.h"
#include "terminal/Touch.h"
#include "tessel/Audio.h"
#include "tessel/Dialogs.h"

namespace club::terminal {
namespace {

template <class V>
const V* viewIn(const Entry& entry) {
  return entry.choices.size() == 1 ? dynamic_cast<const V*>(&*entry.choices.front().view) : nullptr;
}

bool showsFootballers(const Node& node) {
  return dynamic_cast<const team::ShowsFootballer*>(&node) || hasVisibleChild(node, showsFootballers);
}

// Returns the receiver of a pass, or a footballer in a dialog over the match.
Value footballerIn(const Entry& entry, const match::MatchInfoModel& match) {
  if (const auto* const option = viewIn<match::OptionButton>(entry)) return option->receiver;
  if (const auto* const view = viewIn<team::ShowsFootballer>(entry))
    for (const Value& athlete : match.getPlayerTeamData()["athletes"].items())
      if (athlete["pcid"] == view->footballerId()) return athlete;
  return {};
}

// Returns initials: "ul" for up and left, "s" for a shot, "sl" for a shot to the left.
std::string initialsOf(const Entry& entry) {
  const auto* const option = viewIn<match::OptionButton>(entry);
  std::string words = option ? option->directionName->text() : "", initials;
  if (option && words.empty()) words = option->objectName;
  if (entry.choices.size() == 1 && isSwipe(entry.choices.front())) words = entry.choices.front().label.text;
  for (const std::string& word : split(words, " ")) initials += word.substr(0, 1);
  return initials;
}

void assignKeys(const match::MatchInfoModel& match, Page& page, bool hasSelection) {
  page.usesShirtNumbers = canPauseMatch() || (page.dialog && showsFootballers(*page.dialog));
  bool continuesWithEnter = !hasSelection;  // otherwise, Enter takes the selected choice
  for (Entry* entry : entriesOf(page)) {
    if (const Value footballer = footballerIn(*entry, match); !footballer.isAbsent())
      entry->fixedKey = footballer["number"].text();
    else if (std::ranges::any_of(entry->choices, &Choice::onlyContinues) &&
             std::exchange(continuesWithEnter, false))
      entry->fixedKey = "Enter";
    else if (entry->fixedKey.empty())
      entry->fixedKey = initialsOf(*entry);
  }
}

}  // namespace

bool isWatchingMatch() {
  const auto* const match = match::MatchScene::current();
  return match && isReachable(*match->display);
}

bool canPauseMatch() { return isWatchingMatch() && !match::MatchScene::current()->isEnding(); }

bool isDialogOverMatch() {
  const auto* match = match::MatchScene::current();
  if (!match || match->isEnding()) return false;
  // At half-time, a pause would also stop the break's "continue" button.
  const auto skillPanel = match->playback.isFrozen() ? nullptr : match->display->find("statePanel");
  return dialogs().topDialog() || (skillPanel && skillPanel->isShown());
}

bool isInMatchMenu(const Choice& choice) {
  const Node* const parent = choice.view->parent();
  return match::MatchScene::current() && parent && hasRole(*parent, barRole);
}

bool needsAnswerInMatch(const Choice& choice) {
  return !isInMatchMenu(choice) && !(isMatchDecision(choice) && match::MatchScene::current()->info->isAuto());
}

int goalCountOf(const match::MatchScene& match) {
  const playback::KeyFrame& last = match.playback.live.keyFrame;
  return last.playerScore + last.opponentScore + last.playerShootOutScore + last.opponentShootOutScore;
}

std::string scoreLine(const match::MatchScene& match) {
  const playback::KeyFrame& lastFrame = match.playback.live.keyFrame;
  const Value playerTeam = match.info->getPlayerTeamData(), opponentTeam = match.info->getOpponentTeamData();
  const bool hasFinalScore = !playerTeam["stats"].isAbsent();
  const auto teamName = [](const Value& team) {
    return onBackground(shirtColor(team), ' ' + plainText(sanitizedUserText(team["teamName"].text())) + ' ');
  };
  // The demo match is a final on neutral ground.
  const bool isAway = match.info->getBaseInfo()["home"] == match::Ground::Away && !match.info->isDemoMatch;
  const auto scoreBar = match.display->find("teamScore");
  const auto clock = scoreBar ? std::dynamic_pointer_cast<Text>(scoreBar->find("time")) : nullptr;
  return format("%s%s %d-%d %s  %s", teamName(playerTeam).c_str(), isAway ? "(away) " : "",
                hasFinalScore ? playerTeam["stats"]["score"].toint() : lastFrame.playerScore,
                hasFinalScore ? opponentTeam["stats"]["score"].toint() : lastFrame.opponentScore,
                teamName(opponentTeam).c_str(), clock ? join(split(clock->text(), " "), "").c_str() : "");
}

void addMatchInfo(const match::MatchScene& match, Page& page, bool hasSelection, bool isPaused) {
  if (isWatchingMatch()) {
    if (const std::string& comment = audio().getPlayer("commentary")->spokenText; !comment.empty())
      page.commentary = '"' + plainText(comment) + '"';
    page.title.clear();
  }
  assignKeys(*match.info, page, hasSelection);
  page.score = scoreLine(match) + (isPaused                                    ? "  (the match is paused)"
                                   : match.playback.replays.isPlaying()        ? "  (replay)"
                                   : match.info->isAuto() && !match.isEnding() ? "  (your team decides)"
                                                                               : "");
}

}  // namespace club::terminal
