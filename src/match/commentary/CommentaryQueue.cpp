#include "match/commentary/CommentaryQueue.h"

namespace club::commentary {
namespace {

constexpr const char *voiceChannel = "commentary", *whistleChannel = "whistle";
constexpr double lineLoudness = 4, whistleLoudness = 0.4;  // 1 is the loudness of the recording

std::string pathOf(const std::string& clip) {
  return "Assets/MorvaneRes/Game/Audio/Commentary/" + clip + ".mp3";
}

}  // namespace

AudioPlayer& CommentaryQueue::voice() {
  const auto channel = audio().getPlayer(voiceChannel);
  if (channel != voice_) {
    stop();
    voice_ = channel;
  }
  return *voice_;
}

void CommentaryQueue::offer(const Line& line, Tier tier, bool append) {
  if (line.empty()) return;
  voice();  // first forgets lines for a destroyed audio player
  if (tier < tier_ || (tier == tier_ && !append)) return;
  if (tier > tier_) stop();
  for (const Line& passage : splitForSubtitles(line))
    for (const Clip& clip : passage)
      if (!clip.name.empty()) queue_.emplace_back(clip.name, subtitleOf(passage));
  if (std::exchange(tier_, tier) == Tier::Idle) speechTasks_.run(speak());
}

Task<> CommentaryQueue::speak() {
  while (!queue_.empty()) {
    const Clip clip = queue_.front();
    queue_.pop_front();
    const Deferred<bool> over = voice_->playToEnd(pathOf(clip.name), lineLoudness);
    voice_->spokenText = clip.words;
    co_await over;
  }
  voice_->spokenText.clear();
  tier_ = Tier::Idle;
}

void CommentaryQueue::stop() {
  speechTasks_.clear();
  queue_.clear();
  tier_ = Tier::Idle;
  if (!isAlive(voice_)) return;
  voice_->stop();
  voice_->spokenText.clear();
}

void CommentaryQueue::whistle(const std::string& clip) {
  audio().getPlayer(whistleChannel)->playAudio(pathOf(clip), whistleLoudness);
}

void CommentaryQueue::playScriptedClip(const std::string& clip) {
  voice().playAudio(pathOf("DemoMatch/" + clip));
  voice_->loop = false;
}

bool CommentaryQueue::isSpeaking() const {
  return isAlive(voice_) && (tier_ != Tier::Idle || voice_->isPlaying());
}

void CommentaryQueue::fadeOut(double seconds) { voice().fadeTo(0, seconds); }

void CommentaryQueue::destroy() {
  stop();
  for (const char* channel : {voiceChannel, whistleChannel}) audio().getPlayer(channel)->destroy();
}

}  // namespace club::commentary
