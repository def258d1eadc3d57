// A match with frames from the test:
//
//   MatchOnScreen match;
//   match.frame(0.1).isRestart = true;
//   match.frame(0.5).actions = {...};
//   match.listeners.add(listener);
//   match.play(1);
//
// Athletes keep the positions of the last frame.
#pragma once

#include <deque>
#include <memory>

#include "playback/Playback.h"

namespace club::playback {

struct MatchOnScreen : FrameSource, MatchDirector {
  std::deque<MatchFrame> frames;  // still to be played
  Listeners listeners;
  std::vector<Prompt> asked;
  bool answersAtOnce = true;

  MatchFrame& frame(double time) {
    MatchFrame next;
    if (!frames.empty()) next.poses = frames.back().poses, next.ball = frames.back().ball;
    next.time = time;
    return frames.emplace_back(std::move(next));
  }
  MatchFrame& keyFrame(double time, MatchState event) {
    MatchFrame& next = frame(time);
    next.isRestart = event == MatchState::NormalPlayOn;
    next.keyFrame = KeyFrame{.time = time, .matchEvent = event, .stage = MatchStage::FirstHalf};
    for (const Slot slot : athleteSlots) next.keyFrame->toAthleteId[slot] = {slot.index + 1};
    return next;
  }

  Playback& screen() {
    if (!screen_) {
      screen_ = std::make_unique<Playback>(*this, *this, listeners);
      screen_->endPreMatch();
    }
    return *screen_;
  }
  void play(double seconds) {
    constexpr double displayFrame = 1.0 / 32;
    for (double left = seconds; left > 1e-9; left -= displayFrame)
      screen().advance(displayFrame, displayFrame);
  }
  void answer() { isWaiting_ = false; }

  std::vector<MatchFrame> advance(double /*shownTime*/) override {
    std::vector<MatchFrame> ahead;
    while (!frames.empty() && !isWaiting_) {
      ahead.push_back(std::move(frames.front()));
      frames.pop_front();
      isWaiting_ = !ahead.back().prompts.empty();
    }
    return ahead;
  }
  void onKeyFrame(const KeyFrame& frame) override {
    if (frame.matchEvent != MatchState::NormalPlayOn) answer();
  }
  void onShotPrompt(const Action& action) override { ask({PromptKind::Shot, action.slot}); }
  void onChoicePrompt(const Action& action) override { ask({PromptKind::Choice, action.slot}); }

 private:
  std::unique_ptr<Playback> screen_;
  bool isWaiting_ = false;

  void ask(Prompt prompt) {
    asked.push_back(prompt);
    if (answersAtOnce) answer();
  }
};

}  // namespace club::playback
