#include "features/arena/SeasonResult.h"

#include "core/Lang.h"
#include "host/Labels.h"
#include "host/Tween.h"
#include "host/UnseenAnimations.h"
#include "tessel/ScreenReady.h"

namespace club::arena {
namespace {

constexpr double initialScale = 3;
constexpr double flightTime = 0.75, growTime = 0.4, firstStarDelay = 0.8;  // in seconds

std::string signedText(int points) { return (points > 0 ? "+" : "") + std::to_string(points); }

}  // namespace

// ---- The grade ----

GradePanel::GradePanel() { next->hide(); }

void GradePanel::showGrade(int score) {
  const Grade grade = gradeForScore(score);
  icon->initView(grade);
  next->hide();
  starText->set("");
  gradeText->set("(" + grade.name() + ")");
  level->scale = {1, 1};
}

Task<> GradePanel::animateGradeChange(int from, int to) {
  const ClickLock moving{this};
  from = clampedScore(from);
  to = clampedScore(to);
  level->scale = {initialScale, initialScale};
  co_await level->play("ArenaScheduleLevel");
  const int direction = to > from ? 1 : -1;
  int step = gradeForScore(from).step;
  for (int score = from; score != to; score += direction) {
    // The grade in which this step adds or removes a star
    const Grade changedGrade = gradeForScore(direction > 0 ? score + 1 : score);
    if (step != changedGrade.step)
      co_await animateTo(changedGrade, direction > 0 ? 0 : changedGrade.litStarCount);
    step = changedGrade.step;
    if (changedGrade.isInTopStage())
      co_await showCount(direction > 0 ? changedGrade.numberInName : changedGrade.numberInName - 1);
    else
      co_await animateStar(changedGrade.litStarCount, direction > 0);
  }
  co_await level->play("ArenaScheduleLevel3");
  showGrade(to);
}

Task<> GradePanel::animateTo(Grade grade, int litStarCount) {
  starText->set("");
  next->sprite = gradeStagePicture(grade.stage, PictureSize::Large);
  next->show();
  co_await level->play("ArenaScheduleLevel2");
  next->hide();
  icon->initView(grade);
  icon->light(litStarCount);
  co_await pauseForAnimation(firstStarDelay);
}

Task<> GradePanel::animateStar(int number, bool isLit) {
  if (const auto changedStar = icon->star(number)) star->position = changedStar->position;
  icon->light(isLit ? number : number - 1);
  co_await star->play(isLit ? "ArenaScheduleLevelStar" : "ArenaScheduleLevelStar2");
}

Task<> GradePanel::showCount(int points) {
  starText->set(points);
  starText->scale = {};
  co_await tween(*starText, growTime, Ease::OutBack).to(starText->scale.x, 1).to(starText->scale.y, 1);
}

// ---- The panel ----

SeasonResult::SeasonResult() {
  flyingMedal->hide();
  sweepEffect->hide();
}

void SeasonResult::initView(const Zone& zone) {
  const Season season;
  const Finish finish = season.finish();
  const int oldScore = season.recordIn(zone).score();
  warzone_ = &zone;
  hasCollectedReward_ = season.hasCollectedReward();
  rank->set(finish.name());
  score->set(signedText(finish.points()));
  medals->setCount(finish.medals(season.groupGrade()));
  medals->currency = zone.medalCurrency;
  medalIcon->sprite = flyingMedal->sprite = target->sprite = currencyIcon(zone.medalCurrency);
  cup->sprite = zone.cup();
  showRewardState();
  // `oldScore` doesn't include this season's points.
  grade->showGrade(hasCollectedReward_ ? oldScore + finish.points() : oldScore);
}

void SeasonResult::showRewardState() {
  const char* outcome = Season().finish().points() > 0 ? "arena_winner_desc" : "arena_lose_desc";
  title->set(trans(hasCollectedReward_ ? "arena_match_end" : outcome));
  rewardText->set(trans(hasCollectedReward_ ? "arena_quite" : "collectReward"));
  received->show(hasCollectedReward_);
}

void SeasonResult::animateIfCollected() {
  const Season season;
  if (hasCollectedReward_ || !season.hasCollectedReward()) return;
  hasCollectedReward_ = true;
  showRewardState();
  animateMedal();
  const int oldScore = season.recordIn(*warzone_).score();
  grade->run(grade->animateGradeChange(oldScore, oldScore + season.finish().points()));
}

void SeasonResult::animateMedal() {
  Image& medal = *flyingMedal;
  medal.position = medalIcon->position;
  medal.show();
  tween(medal, flightTime, Ease::OutQuart)
      .to(medal.position.x, target->position.x)
      .to(medal.position.y, target->position.y)
      .then([this] {
        flyingMedal->hide();
        sweepEffect->show();
      });
}

LABELS({"ArenaSchedule/score", "grade points"}, {"ArenaSchedule/rank", "result: #"}, {"medelText", ""},
       {"rewardEffectView", "your grade"});

ROLES({"rewardArea/btnReward", mainActionRole});

}  // namespace club::arena
