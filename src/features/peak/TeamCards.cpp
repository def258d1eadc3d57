#include "features/peak/TeamCards.h"

#include <algorithm>

#include "core/Tables.h"
#include "game/Screens.h"
#include "host/Labels.h"
#include "host/Tween.h"

namespace club::peak {
namespace {

// `cardHeight` is in pixels, and `swapTime` in seconds.
constexpr double cardHeight = 150, swapTime = 0.3;

}  // namespace

void TeamCard::initView(int newTeam, const Value& lineUp, bool isShown) {
  team = newTeam;
  const bool exists = lineUp.isRecord();
  formation->set(exists ? tables().row("Formation", lineUp["formationID"])["name"] : Value("——"));
  empty->show(!exists);
  const CardModel leader = CardModel::owned(lineUp["captain"]);
  captain->show(exists && leader.exists());
  if (captain->isShown()) captain->initView(leader);
  hides->set(!isShown);
  hidden->show(!isShown);
  hides->onChange = [this](bool on) { hidden->show(on); };
  btnMatchSettings->onClick([newTeam] { go(MatchSettings, "Peak" + std::to_string(newTeam)); });
  btnFormation->onClick([newTeam] { go(TeamLineUp, makeLineUpEditor(newTeam)); });
}

void TeamCard::showEditButtons(Editing editing) {
  btnUp->show(editing == Editing::Order);
  btnDown->show(editing == Editing::Order);
  hides->show(editing == Editing::Hiding);
  btnFormation->show(editing == Editing::Nothing);
}

TeamCards::TeamCards() {
  for (size_t index = 0; index < cards_.size(); ++index) {
    positions_[index] = cards_[index]->position = {0, -cardHeight * static_cast<double>(index)};
    const TeamCard& card = *cards_[index];
    card.btnUp->onClick([this, &card] { move(card, -1); });
    card.btnDown->onClick([this, &card] { move(card, 1); });
  }
}

void TeamCards::move(const TeamCard& card, int step) {
  if (animation_.isRunning()) return;
  const auto index =
      static_cast<size_t>(std::ranges::find(cards_, &card, &std::shared_ptr<TeamCard>::get) - cards_.begin());
  const size_t otherIndex = (index + static_cast<size_t>(step + teamCount)) % teamCount;
  std::swap(cards_[index], cards_[otherIndex]);
  putInOrder();
  animation_ = run(glide(index, otherIndex));
}

// The order of the objects is also the order on the terminal's page.
void TeamCards::putInOrder() {
  for (size_t index = 0; index < cards_.size(); ++index) cards_[index]->setSiblingIndex(index);
}

Task<> TeamCards::glide(size_t index, size_t otherIndex) {
  const auto goTo = [this](size_t i) {
    TeamCard& card = *cards_[i];
    return tween(card, swapTime, Ease::InOutQuad).to(card.position.y, positions_[i].y);
  };
  goTo(index);
  co_await goTo(otherIndex);
}

void TeamCards::initView(const Teams& ownTeams) {
  animation_.stop();
  std::ranges::sort(cards_, {}, [](const auto& card) { return card->objectName; });  // puts moved cards back
  putInOrder();
  for (size_t index = 0; index < cards_.size(); ++index) {
    const int number = static_cast<int>(index) + 1, team = ownTeams.teamInGame(number);
    cards_[index]->position = positions_[index];
    cards_[index]->initView(team, ownTeams.lineUpInGame(number), ownTeams.isVisibleToOthers(team));
  }
  showEditButtons(Editing::Nothing);
}

void TeamCards::showEditButtons(Editing editing) {
  for (const auto& card : cards_) card->showEditButtons(editing);
}

std::array<int, teamCount> TeamCards::teamOrder() const {
  std::array<int, teamCount> order{};
  for (size_t index = 0; index < cards_.size(); ++index)
    order[cards_[index]->team - 1] = static_cast<int>(index) + 1;
  return order;
}

std::array<int, teamCount> TeamCards::teamVisibility() const {
  std::array<int, teamCount> visibility{};
  for (const auto& card : cards_) visibility[card->team - 1] = card->hides->isOn() ? 0 : 1;
  return visibility;
}

LABELS({"hides", "hidden"}, {"formationView/playerName", "captain #"},
       {"formationView/btnSetHome", "pitch and weather"});
ICON_LABELS({"formationView/hidden", "(hidden)"}, {"formationView/empty", "(no team)"});

}  // namespace club::peak
