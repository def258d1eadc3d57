#include "features/arena/SeasonResult.h"

#include "core/Lang.h"
#include "host/Labels.h"
#include "host/Tween.h"
#include "tessel/ScreenReady.h"

namespace club::arena {
namespace {

constexpr double enlarged = 3, flight = 0.75, growth = 0.4;
constexpr double untilFirstStar = 0.8;  // seconds

std::string signedText(int points) { return (points > 0 ? "+" : "") + std::to_string(points); }

}  // namespace

// ---- The grade ----

GradePanel::GradePanel() { next->hide(); }

void GradePanel::settle(int score) {
  const Grade grade = gradeForScore(score);
  icon->initView(grade);
  next->hide();
  starText->set("");
  gradeText->set("(" + grade.name() + ")");
  level->scale = {1, 1};
}

Task<> GradePanel::move(int from, int to) {
  const InputLock moving{this};
  from = clampedScore(from);
  to = clampedScore(to);
  level->scale = {enlarged, enlarged};
  co_await level->play("ArenaScheduleLevel");
  const int way = to > from ? 1 : -1;
  int step = gradeForScore(from).step;
  for (int score = from; score != to; score += way) {
    const Grade point = gradeForScore(way > 0 ? score + 1 : score);  // the grade whose star or point changes
    if (std::exchange(step, point.step) != point.step) co_await animateTo(point, way > 0 ? 0 : point.lit);
    if (point.isTopStage())
      co_await showCount(way > 0 ? point.number : point.number - 1);
    else
      co_await animateStar(point.lit, way > 0);
  }
  co_await level->play("ArenaScheduleLevel3");
  settle(to);
}

Task<> GradePanel::animateTo(Grade grade, int lit) {
  starText->set("");
  next->sprite = gradeStagePicture(grade.stage, PictureSize::Large);
  next->show();
  co_await level->play("ArenaScheduleLevel2");
  next->hide();
  icon->initView(grade);
  icon->light(lit);
  co_await seconds(untilFirstStar);
}

Task<> GradePanel::animateStar(int number, bool on) {
  if (const auto turned = icon->star(number)) star->position = turned->position;
  icon->light(on ? number : number - 1);
  co_await star->play(on ? "ArenaScheduleLevelStar" : "ArenaScheduleLevelStar2");
}

Task<> GradePanel::showCount(int points) {
  starText->set(points);
  starText->scale = {};
  co_await tween(*starText, growth, Ease::OutBack).to(starText->scale.x, 1).to(starText->scale.y, 1);
}

// ---- The panel ----

SeasonResult::SeasonResult() {
  flyingMedal->hide();
  sweepEffect->hide();
}

void SeasonResult::initView(const Zone& zone) {
  const Season season;
  const Finish finish = season.finish();
  const int before = season.in(zone).score();
  zone_ = &zone;
  hasCollectedReward_ = season.hasCollectedReward();
  rank->set(finish.name());
  score->set(signedText(finish.points()));
  medals->set("x" + finish.medals(season.stage()).text());
  medalIcon->sprite = flyingMedal->sprite = target->sprite = currencyIcon(zone.medals);
  cup->sprite = zone.cup();
  showRewardState();
  // `before` doesn't include the season's points, which the server adds when the club leaves the season.
  grade->settle(hasCollectedReward_ ? before + finish.points() : before);
}

void SeasonResult::showRewardState() {
  const char* outcome = Season().finish().points() > 0 ? "arena_winner_desc" : "arena_lose_desc";
  title->set(trans(hasCollectedReward_ ? "arena_match_end" : outcome));
  rewardText->set(trans(hasCollectedReward_ ? "arena_quite" : "collectReward"));
  received->show(hasCollectedReward_);
}

void SeasonResult::follow() {
  const Season season;
  if (hasCollectedReward_ || !season.hasCollectedReward()) return;
  hasCollectedReward_ = true;
  showRewardState();
  animateMedal();
  const int before = season.in(*zone_).score();
  animation_ = grade->run(grade->move(before, before + season.finish().points()));
}

void SeasonResult::animateMedal() {
  Image& medal = *flyingMedal;
  medal.position = medalIcon->position;
  medal.show();
  tween(medal, flight, Ease::OutQuart)
      .to(medal.position.x, target->position.x)
      .to(medal.position.y, target->position.y)
      .then([this] {
        flyingMedal->hide();
        sweepEffect->show();
      });
}

LABELS({"ArenaSchedule/score", "grade points"}, {"ArenaSchedule/rank", "result: #"}, {"medelText", ""},
       {"rewardEffectView", "your grade"});

ROLES({"ArenaSchedule/btnReward", mainActionRole});

}  // namespace club::arena
