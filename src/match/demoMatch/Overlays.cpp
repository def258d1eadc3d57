#include "match/demoMatch/Overlays.h"

#include "core/Lang.h"
#include "host/Labels.h"
#include "host/Time.h"
#include "libs/Text.h"
#include "match/coregame/OnScreen.h"

namespace club::demoMatch {

using namespace playback;
using commentary::CommentaryQueue;

namespace {

constexpr double pressTime = 0.68, slideTime = 1.32, restTime = 0.75;  // of a pointing hand, in seconds
constexpr double lineMargin = 80;                                      // in pixels

void speak(CommentaryQueue* voice, const Value& lines, size_t page) {
  if (page < lines.size()) voice->playScriptedClip(lines[page].text());
}

}  // namespace

// ---- Dialogue ----

void DemoMatchDialog::start() {
  dismissButton->onClick([this] { pageTurn_.give(true); });
}

Task<> DemoMatchDialog::showDialog(Value item, CommentaryQueue* voice) {
  const Value pages = item["items"], lines = item["audioOnShow"];
  show();
  for (size_t page = 0; page < pages.size(); ++page) {
    const bool isLast = page + 1 == pages.size();
    text->set(trans(pages[page].text()));
    speak(voice, lines, page);
    if (kind_ == Kind::Fading) animator->play("MoveIn");

    pageTurn_ = {};
    if (kind_ == Kind::Spoken)
      listeners_.on(AudioPlayerFinished, [this](const std::string& player) {
        if (player == "commentary") pageTurn_.give(true);
      });
    co_await pageTurn_;
    listeners_.clear();

    if (lines.size() > 0 && voice->isSpeaking()) {
      if (kind_ == Kind::Spoken && isLast)
        voice->fadeOut();
      else
        voice->stop();
    }
    // Waits, so that one `AudioPlayerFinished` event doesn't turn two pages
    if (kind_ == Kind::Spoken) co_await nextFrame();
    if (kind_ == Kind::Fading && !isLast) co_await animator->play("MoveOut");
  }
  if (const Value line = item["audioOnDismiss"]; !line.isAbsent()) voice->playScriptedClip(line.text());
  hide();
}

Task<> DemoMatchNote::showDialog(Value item) {
  text->set(trans(item["items"][0].text()));
  show();
  co_await animator->play("MoveIn");
  hide();
}

// ---- The score ----

Task<> DemoMatchScoreBoard::showDialog(Value item, CommentaryQueue* voice) {
  const auto fields = split(trans(item["items"][0].text()), ",");
  Text* const texts[] = {&*homeTeam,     &*awayTeam,     &*time,        &*homePreScore,
                         &*awayPreScore, &*homeNewScore, &*awayNewScore};
  for (size_t i = 0; i < std::size(texts); ++i) texts[i]->set(i < fields.size() ? fields[i] : "");
  show();
  speak(voice, item["audioOnShow"], 0);
  co_await boardAnim->play("MoveIn");

  const bool homeChanges = homePreScore->text() != homeNewScore->text();
  const bool awayChanges = awayPreScore->text() != awayNewScore->text();
  if (awayChanges && homeChanges) awayScoreAnim->play("ChangeScore");
  if (homeChanges)
    co_await homeScoreAnim->play("ChangeScore");
  else if (awayChanges)
    co_await awayScoreAnim->play("ChangeScore");
  co_await boardAnim->play("MoveOut");
  hide();
}

// ---- Where to shoot ----

Vec3 DemoMatchFixTargetShoot::shotTarget(Vec3 ball) {
  return {ball.x > 0 ? 1.2 - goalHalfWidth : goalHalfWidth - 1.2, goalHeight - 1,
          ball.z > 0 ? goalLineZ : -goalLineZ};
}

void DemoMatchFixTargetShoot::showDialog(const Playback& playback) {
  playback_ = &playback;
  cycleStartedAt_ = hostTime().realTime;
  hand->position = match::projectToScreen(playback.camera, playback.ball.position);
  updatePositions();
  show();
}

void DemoMatchFixTargetShoot::updatePositions() {
  const Vec2 from = match::projectToScreen(playback_->camera, playback_->ball.position),
             to = match::projectToScreen(playback_->camera, shotTarget(playback_->ball.position));
  const Vec2 offset{to.x - from.x, to.y - from.y};
  ballLight->position = from;
  target->position = to;
  line->position = {from.x + offset.x / 2, from.y + offset.y / 2};
  line->size.y = std::hypot(offset.x, offset.y) - lineMargin;
  line->rotation = std::atan2(-offset.x, offset.y) * degrees;
}

void DemoMatchFixTargetShoot::update() {
  if (!isShown()) return;
  updatePositions();
  double time = hostTime().realTime - cycleStartedAt_;
  if (time > pressTime + slideTime + restTime) cycleStartedAt_ = hostTime().realTime, time = 0;
  const double fraction = std::clamp((time - pressTime) / slideTime, 0.0, 1.0);
  const Vec2 from = ballLight->position, to = target->position;
  hand->position = {std::lerp(from.x, to.x, fraction), std::lerp(from.y, to.y, fraction)};
  play(fraction < 1 ? "GuideHandDown" : "GuideHandUp");
}

void DemoMatchFixTargetShoot::play(const std::string& state) {
  if (std::exchange(handAnimation_, state) != state) handAnimator->play(state);
}

void DemoMatchFreeShoot::showDialog(const Playback& playback) {
  playback_ = &playback;
  show();
  update();
}

void DemoMatchFreeShoot::update() {
  if (isShown()) ballLight->position = match::projectToScreen(playback_->camera, playback_->ball.position);
}

// ---- Which button to tap ----

void HeroOneOption::showDialog(std::shared_ptr<Node> target) {
  target_ = std::move(target);
  hand->position = target_->position;
  show();
  handAnimator->play("GuideHandClick");
}

void HeroOneOption::lateUpdate() {
  if (isAlive(target_)) hand->position = target_->position;
}

Task<> HeroTwoOptions::showDialog(Value item, std::shared_ptr<Node> target1, std::shared_ptr<Node> target2,
                                  CommentaryQueue* voice) {
  constexpr double showTime = 1.5;
  target1_ = std::move(target1), target2_ = std::move(target2);
  speak(voice, item["audioOnShow"], 0);
  lateUpdate();
  show();
  co_await seconds(showTime, Clock::Real);
  hide();
}

void HeroTwoOptions::lateUpdate() {
  constexpr double below = 15;
  if (isAlive(target1_)) option1->position = {target1_->position.x, target1_->position.y - below};
  if (isAlive(target2_)) option2->position = {target2_->position.x, target2_->position.y - below};
}

LABELS({"dismissButton", "continue"}, {"DemoMatchManager/scoreBoard", hiddenLabel});
ROLES({"dismissButton", continueRole});

}  // namespace club::demoMatch
