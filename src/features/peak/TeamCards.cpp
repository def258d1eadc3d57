#include "features/peak/TeamCards.h"

#include <algorithm>

#include "core/Tables.h"
#include "game/Screens.h"
#include "host/Tween.h"
#include "host/Words.h"

namespace club::peak {
namespace {

constexpr double height = 150, glides = 0.3;  // seconds

}  // namespace

void TeamCard::initView(int itsTeam, const Value& lineUp, bool isShown) {
  team = itsTeam;
  const bool exists = lineUp.isRecord();
  formation->set(exists ? tables().row("Formation", lineUp["formationID"])["name"] : Value("——"));
  empty->show(!exists);
  const CardModel leader = CardModel::own(lineUp["captain"]);
  captain->show(exists && leader.exists());
  if (captain->shown()) captain->initView(leader);
  hides->set(!isShown);
  hidden->show(!isShown);
  hides->onChange = [this](bool on) { hidden->show(on); };
  btnSetHome->onClick([itsTeam] { go(MatchSettings, "Peak" + std::to_string(itsTeam)); });
  btnFormation->onClick([itsTeam] { go(TeamLineUp, editOf(itsTeam)); });
}

void TeamCard::showFor(Editing editing) {
  for (VmButton* button : {&*btnUp, &*btnDown}) button->show(editing == Editing::Order);
  hides->show(editing == Editing::Hiding);
  btnFormation->show(editing == Editing::Nothing);
}

TeamCards::TeamCards() {
  for (size_t place = 0; place < cards_.size(); ++place) {
    spots_[place] = cards_[place]->position = {0, -height * static_cast<double>(place)};
    const TeamCard& card = *cards_[place];
    card.btnUp->onClick([this, &card] { move(card, -1); });
    card.btnDown->onClick([this, &card] { move(card, 1); });
  }
}

// The first one goes up to the last place, and back. One at a time.
void TeamCards::move(const TeamCard& card, int way) {
  if (gliding_.running()) return;
  const auto place =
      static_cast<size_t>(std::ranges::find(cards_, &card, &std::shared_ptr<TeamCard>::get) - cards_.begin());
  const size_t other = (place + static_cast<size_t>(way + teams)) % teams;
  std::swap(cards_[place], cards_[other]);
  gliding_ = run(glide(place, other));
}

Task<> TeamCards::glide(size_t place, size_t other) {
  const auto goTo = [this](size_t spot) {
    TeamCard& card = *cards_[spot];
    return tween(card, glides, Ease::InOutQuad).to(card.position.y, spots_[spot].y);
  };
  const Tween one = goTo(place);
  co_await goTo(other);
}

void TeamCards::initView(const Teams& own) {
  gliding_.stop();
  std::ranges::sort(cards_, {}, [](const auto& card) { return card->name; });  // back to where they began
  for (size_t place = 0; place < cards_.size(); ++place) {
    const int number = static_cast<int>(place) + 1, team = own.at(number);
    cards_[place]->position = spots_[place];
    cards_[place]->initView(team, own.lineUpAt(number), own.isShown(team));
  }
  showFor(Editing::Nothing);
}

void TeamCards::showFor(Editing editing) {
  for (const auto& card : cards_) card->showFor(editing);
}

std::array<int, teams> TeamCards::places() const {
  std::array<int, teams> places{};
  for (size_t place = 0; place < cards_.size(); ++place)
    places[cards_[place]->team - 1] = static_cast<int>(place) + 1;
  return places;
}

std::array<int, teams> TeamCards::shownTeams() const {
  std::array<int, teams> shown{};
  for (const auto& card : cards_) shown[card->team - 1] = card->hides->on() ? 0 : 1;
  return shown;
}

SIGNS({"formationView/hidden", "(hidden)"}, {"formationView/empty", "(no team)"});

}  // namespace club::peak
