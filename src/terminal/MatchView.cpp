#include "terminal/MatchView.h"

#include <algorithm>
#include <map>
#include <utility>

#include "host/Graphics.h"
#include "host/Labels.h"
#include "host/Pointer.h"
#include "libs/Text.h"
#include "terminal/Labels.h"
#include "terminal/Pitch.h"
#include "terminal/Touch.h"
#include "tessel/Audio.h"
#include "tessel/Dialogs.h"

namespace club::terminal {
namespace {

std::string wayOf(const Choice& move) {
  const auto* option = dynamic_cast<const match::OptionButton*>(&*move.view);
  if (!option) return isSwipe(move) ? move.label : "";
  if (!option->receiver.isAbsent()) return "";
  const std::string way = directionOf(*option);
  return way.empty() ? option->name : way;
}

// Returns initials: "ul" for up and left, "s" for a shot, "sl" for a shot to the left.
std::string letterOf(const Entry& entry) {
  std::string letters;
  if (entry.choices.size() == 1)
    for (const std::string& word : split(wayOf(entry.choices.front()), " ")) letters += word.substr(0, 1);
  return letters;
}

void addShirts(const match::MatchScene& match, Page& page) {
  std::map<std::string, std::string> shirts;
  for (const Value& athlete : match.info->getPlayerTeamData()["athletes"].items()) {
    const auto [shirt, isNew] = shirts.try_emplace(plain(athlete["name"].text()), athlete["number"].text());
    if (!isNew) shirt->second.clear();
  }
  page.usesShirtNumbers = true;
  bool isNext = true;
  for (Entry* entry : entriesOf(page)) {
    const bool leadsOn = std::ranges::any_of(entry->choices, &Choice::onlyContinues);
    entry->shirt = leadsOn && std::exchange(isNext, false) ? "Enter" : letterOf(*entry);
    for (const std::string& text : entry->columns)
      if (const auto shirt = shirts.find(text); shirt != shirts.end() && !entry->choices.empty())
        entry->shirt = std::exchange(shirt->second, "");
  }
}

}  // namespace

bool isWatchingMatch() {
  const auto* const match = match::MatchScene::current();
  return match && isReachable(*match->display);
}

bool isMatchMenuOpen() {
  const auto* match = match::MatchScene::current();
  if (!match || match->isEnding()) return false;
  const auto skills = match->display->find("statePanel");
  return dialogs().top() || (skills && skills->isShown());
}

std::string scoreLine(const match::MatchScene& match) {
  const playback::KeyFrame& last = match.playback.live.keyFrame;
  const Value own = match.info->getPlayerTeamData(), other = match.info->getOpponentTeamData();
  const bool hasFinalScore = !own["stats"].isAbsent();
  const auto nameOf = [](const Value& team) { return plain(sanitizedUserText(team["teamName"].text())); };
  const auto bar = match.display->find("teamScore");
  const auto clock = bar ? std::dynamic_pointer_cast<Text>(bar->find("time")) : nullptr;
  return format("%s %d-%d %s  %s", nameOf(own).c_str(),
                hasFinalScore ? own["stats"]["score"].toint() : last.playerScore,
                hasFinalScore ? other["stats"]["score"].toint() : last.opponentScore, nameOf(other).c_str(),
                clock ? join(split(clock->text(), " "), "").c_str() : "");
}

void addMatchInfo(const match::MatchScene& match, Page& page) {
  if (isWatchingMatch()) {
    if (const std::string& words = audio().getPlayer("commentary")->words; !words.empty())
      page.commentary = '"' + plain(words) + '"';
    page.title.clear();
  }
  addShirts(match, page);
  page.score = scoreLine(match) + (match.playback.replays.isPlaying() ? "  (replay)" : "");
}

void keepMenu(const match::MatchScene& match, Page& page, Part& menu) {
  const auto isInMenu = [](const Entry& entry) {
    const Node* around = entry.choices.empty() ? nullptr : entry.choices.front().view->parent();
    return around && hasRole(*around, barRole);
  };
  const auto shown = std::ranges::find_if(
      page.bars, [&](const Part& part) { return std::ranges::any_of(part.loose, isInMenu); });
  if (shown != page.bars.end()) {
    menu = *shown;
  } else if (isWatchingMatch() && !match.isEnding() && page.exits.empty()) {
    size_t place = choicesOf(page).size();
    for (Entry& entry : menu.loose)
      for (Choice& choice : entry.choices) choice.place = place++;
    page.bars.push_back(menu);
  }
}

}  // namespace club::terminal
