#include "game/team/LineUpEditor.h"

#include <algorithm>

#include "game/team/KeyRoles.h"
#include "game/team/Tactics.h"
#include "host/Session.h"
#include "rules/MatchConstants.h"

namespace club::team {
namespace {

constexpr Endpoint teamClear{"team/clear", "ptid", "teamType"};

void removeMissingCards(const Value& team) {
  for (const Value& seats : {team["init"], team["rep"]})
    for (const auto& [place, pcid] : seats.entries())
      if (!CardModel::owned(pcid).exists()) seats.set(place, 0);
}

std::vector<CardModel> cardsOn(std::initializer_list<Value> allSeats) {
  std::vector<CardModel> cards;
  for (const Value& seats : allSeats)
    for (const auto& [place, pcid] : seats.entries())
      if (pcid != 0) cards.push_back(CardModel::owned(pcid));
  return cards;
}

bool hasDuplicates(const std::vector<CardModel>& cards, Value (CardModel::*id)() const) {
  std::vector<std::string> ids;
  for (const CardModel& card : cards) ids.push_back((card.*id)().text());
  std::ranges::sort(ids);
  return std::ranges::adjacent_find(ids) != ids.end();
}

}  // namespace

const LineUpOptions regularLineUpOptions = {
    .save = [](const req::LineUp& lineUp) { return req::saveLineUp("team/save", lineUp); },
    .clear = [](const Value& teamId, const Value& teamType) -> Request {
      return teamClear(teamId, teamType);
    },
    .teamType = "normal",
    .clearConfirmation = "formation_clearNonDefaultFormation",
    .hasMultipleTeams = true};

LineUpEditor::LineUpEditor(PlayerTeamsModel teams, CardSelectionRules cards, LineUpOptions lineUpOptions)
    : options(std::move(lineUpOptions)),
      saved(std::move(teams)),
      viewSettings(service<LineUpViewSettings>()),
      cardPool_(std::move(cards)) {
  load(saved.getCurrentTeamId());
}

void LineUpEditor::load(int teamId) {
  team = saved.getTeam(teamId);
  reload();
  positionFilter.clear();
  updateCandidates();
}

void LineUpEditor::reload() {
  team = saved.getTeam(team["tid"].toint()).clone();
  savedTeam_ = team.clone();
  startersAtTakerUpdate_ = team["init"].clone();
  currentTeamId = savedCurrentTeamId_ = saved.getCurrentTeamId();
  selectedType = saved.getSelectedType();
}

bool LineUpEditor::hasChanges() const { return team != savedTeam_ || currentTeamId != savedCurrentTeamId_; }

// On the bench, different cards of the same footballer are allowed.
std::string LineUpEditor::lineUpProblem() const {
  const std::vector<CardModel> starters = cardsOn({team["init"]});
  if (starters.size() != match::starterCount) return "formation_validType_initPlayers_notEnough";
  if (hasDuplicates(starters, &CardModel::getBaseID) ||
      hasDuplicates(cardsOn({team["rep"]}), &CardModel::getCid))
    return "formation_validType_hasSamePlayer";
  return "";
}

std::string LineUpEditor::cannotClearMainTeamReason() const {
  if (options.hasMultipleTeams && team["tid"] == saved.getCurrentTeamId())
    return "formation_notClearDefaultFormation";
  return "";
}

void LineUpEditor::save() {
  saved.setTeam(team);
  saved.setCurrentTeamId(currentTeamId);
  saved.setSelectedType(selectedType);
  savedTeam_ = team.clone();
  savedCurrentTeamId_ = currentTeamId;
}

Value LineUpEditor::pcidAt(const CardPlace& place) const {
  if (place.group != Group::Candidate) return seats(place.group)[std::to_string(place.number)];
  const size_t number = static_cast<size_t>(place.number), uniqueCount = candidates.uniqueCards.size();
  return (number < uniqueCount ? candidates.uniqueCards[number]
                               : candidates.duplicateCards.at(number - uniqueCount))
      .getPcid();
}

void LineUpEditor::seat(const CardPlace& place, const Value& pcid) {
  if (place.group != Group::Candidate) seats(place.group).set(std::to_string(place.number), pcid);
}

void LineUpEditor::replaceCandidate(const CardPlace& place, const Value& pcid) {
  if (place.group != Group::Candidate) return;
  const auto uniqueCount = static_cast<int>(candidates.uniqueCards.size());
  auto& list = place.number < uniqueCount ? candidates.uniqueCards : candidates.duplicateCards;
  const auto card = list.begin() + (place.number < uniqueCount ? place.number : place.number - uniqueCount);
  if (pcid == 0)
    list.erase(card);
  else
    *card = CardModel::owned(pcid, team);
}

bool LineUpEditor::move(const CardPlace& from, const CardPlace& to) {
  if (from.group == Group::Candidate && to.group == Group::Candidate) return true;
  const Value movedPcid = pcidAt(from), otherPcid = pcidAt(to);
  seat(from, otherPcid);
  seat(to, movedPcid);
  if (from.group != to.group && (hasDuplicates(cardsOn({team["init"]}), &CardModel::getBaseID) ||
                                 hasDuplicates(cardsOn({team["init"], team["rep"]}), &CardModel::getCid))) {
    seat(from, movedPcid);
    seat(to, otherPcid);
    return false;
  }
  replaceCandidate(from, otherPcid);
  replaceCandidate(to, movedPcid);
  return true;
}

void LineUpEditor::remove(const CardPlace& from) {
  seat(from, 0);
  updateCandidates();
}

void LineUpEditor::changeFormation(const Value& formationID) {
  team.set("formationID", formationID.num());
  team.set("init", club::changeFormation(formationID, team["init"]));
}

void LineUpEditor::recommend() {
  const Value proposal = getRecommendedTeam(team["formationID"], cardPool_);
  team.set("init", proposal["init"]);
  team.set("rep", proposal["rep"]);
  // Intended: the position filter applies again after the next change.
  candidates = getCandidates(team, viewSettings.order, cardPool_);
}

void LineUpEditor::clear() {
  for (const Group group : {Group::Starter, Group::Bench})
    for (const auto& [place, pcid] : seats(group).entries()) seats(group).set(place, 0);
  team.set("tactics", normalizedTactics({}));
  currentTeamId = saved.getCurrentTeamId();
  updateCaptainAndTakers();
  updateCandidates();
}

std::vector<Value> LineUpEditor::newlyBenchedPcids() const {
  std::vector<Value> pcids;
  for (const auto& [slot, pcid] : team["rep"].entries())
    if (!isPlayerOnBench(savedTeam_, pcid)) pcids.push_back(pcid);
  return pcids;
}

void LineUpEditor::updateCaptainAndTakers() {
  if (team["init"] == startersAtTakerUpdate_) return;
  startersAtTakerUpdate_ = team["init"].clone();
  for (const auto& [role, pcid] : bestCaptainAndTakers(team, keepsCaptainAndTakers).entries())
    team.set(role, pcid);
}

void LineUpEditor::updateCandidates() {
  for (const Value& each : {team, savedTeam_}) removeMissingCards(each);
  candidates = getCandidates(team, viewSettings.order, cardPool_);
  const auto isHidden = [&](const CardModel& card) {
    return !positionFilter.empty() &&
           std::ranges::none_of(positionFilter, [&](const std::string& code) { return card.plays(code); });
  };
  std::erase_if(candidates.uniqueCards, isHidden);
  std::erase_if(candidates.duplicateCards, isHidden);
}

}  // namespace club::team
