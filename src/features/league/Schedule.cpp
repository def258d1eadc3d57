#include "features/league/Schedule.h"

#include "core/Lang.h"
#include "game/match/Score.h"
#include "tessel/control/refill.h"

namespace club::league {
namespace {

struct FixtureBar : View {
  Ui<Image> background{this, "background"};
  Ui<ClubLabel> home{this, "home"}, away{this, "away"};
  Ui<Score> score{this, "score"};

  void initView(const Value& fixture, size_t index) {
    const auto [homeSide, awaySide] = sidesOf(fixture);
    const bool isPlayed = !homeSide.goals.isAbsent() && !awaySide.goals.isAbsent();
    background->color = rowColor(index);
    home->initView(homeSide.club);
    away->initView(awaySide.club);
    score->set("VS");
    if (isPlayed) score->set(homeSide.goals, awaySide.goals, ":");
  }
};

}  // namespace

SchedulePage::SchedulePage() {
  rounds->fill = [](RoundView& round, const Value& fixtures, size_t index) {
    round.title->set(trans("league_leagueRound_2", index + 1));
    refill<FixtureBar>(*round.content, fixtures,
                       [](FixtureBar& bar, const Value& fixture, size_t row) { bar.initView(fixture, row); });
  };
}

void SchedulePage::initView(const League& season) {
  rounds->refresh(season.rounds());
  if (season.rounds().size() > 0) rounds->scrollToCellImmediate(static_cast<size_t>(season.roundIndex()));
}

}  // namespace club::league
