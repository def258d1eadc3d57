#include "match/commentary/AudienceAudioManager.h"

#include "host/Host.h"
#include "tessel/StoreKeys.h"

namespace club::commentary {
namespace {

constexpr double pauseAfterChant = 5, cheerFade = 1.5;  // in seconds

// A range of recordings, one of which is chosen at random
struct Tracks {
  int first = 0, last = 0;
  explicit operator bool() const { return first > 0; }
  int pick() const { return host().random.integer(first, last); }
};

// An event can cause several reactions, each with its own probability.
struct Reaction {
  CrowdEvent event;
  bool (*isSuitable)(const CrowdTrigger& trigger, int lead);
  int percent;
  Tracks cheer;
  int chant = 0;
  Tracks encore = {};
};
constexpr int encorePercent = 60;

constexpr bool always(const CrowdTrigger&, int) { return true; }
constexpr bool isOwn(const CrowdTrigger& trigger, int) { return trigger.isByPlayerTeam; }
constexpr bool isTheirs(const CrowdTrigger& trigger, int) { return !trigger.isByPlayerTeam; }
constexpr bool isBehind(const CrowdTrigger&, int lead) { return lead < 0; }
constexpr bool isOwnFarAhead(const CrowdTrigger& trigger, int lead) {
  return trigger.isByPlayerTeam && lead >= 2;
}
constexpr bool isOwnUpfield(const CrowdTrigger& trigger, int) {
  return trigger.isByPlayerTeam && trigger.isInAttackingHalf;
}
constexpr bool isTheirsSaved(const CrowdTrigger& trigger, int) {
  return !trigger.isByPlayerTeam && trigger.isCaught;
}
constexpr bool isTheirsWide(const CrowdTrigger& trigger, int) {
  return !trigger.isByPlayerTeam && !trigger.isCaught;
}

constexpr Reaction reactions[] = {
    {CrowdEvent::Attack, isBehind, 30, {}, 2},
    {CrowdEvent::Attack, isOwnFarAhead, 40, {}, 2},
    {CrowdEvent::BallWon, isOwnUpfield, 50, {3, 4}},
    {CrowdEvent::BallWon, isOwn, 40, {}, 1},
    {CrowdEvent::Goal, isOwn, 100, {1, 2}},
    {CrowdEvent::Goal, isTheirs, 40, {3, 4}},
    {CrowdEvent::NoGoal, isOwn, 100, {6, 6}, 0, {9, 10}},
    {CrowdEvent::NoGoal, isTheirsSaved, 100, {5, 5}, 0, {9, 10}},
    {CrowdEvent::NoGoal, isTheirsWide, 100, {5, 5}},
    {CrowdEvent::Foul, always, 100, {7, 8}},
    {CrowdEvent::Penalty, isOwn, 100, {3, 4}},
    {CrowdEvent::Penalty, isTheirs, 100, {7, 8}},
    {CrowdEvent::Skill, isOwn, 100, {3, 4}},
    {CrowdEvent::Substitution, always, 100, {9, 10}},
};

bool tossCoin(int percent) { return host().random.coin(percent / 100.0); }

// The 0 also precedes number 10: "audience_track4010.mp3".
std::string track(int layer, int number, const char* extension = ".mp3") {
  return "audience_track" + std::to_string(layer) + '0' + std::to_string(number) + extension;
}

}  // namespace

void AudienceAudioManager::react(const CrowdTrigger& trigger) {
  for (const Reaction& reaction : reactions) {
    if (reaction.event != trigger.event || !reaction.isSuitable(trigger, lead()) ||
        !tossCoin(reaction.percent))
      continue;
    if (reaction.chant) startChant(reaction.chant);
    if (!reaction.cheer) continue;
    std::vector<int> cheers{reaction.cheer.pick()};
    if (reaction.encore && tossCoin(encorePercent)) cheers.push_back(reaction.encore.pick());
    cheer(std::move(cheers));
  }
}

Deferred<bool> AudienceAudioManager::play(const Layer& layer, const std::string& track, bool loop) {
  const auto player = audio().getPlayer(layer.player);
  player->loop = loop;
  const auto over = player->playToEnd(matchAudioPath + track, layer.volume);
  if (volumeFactor_ != 1) player->fadeTo(volumeFactor_, 0);
  return over;
}

// ---- Background sound ----

void AudienceAudioManager::onStart() {
  soundTasks_.run(playAmbience());
  soundTasks_.run(playCrowdLoop());
  play(murmur, track(3, 1), true);
}

// Recording 1 is repeated. Recordings 3 and 4 follow each other at random.
Task<> AudienceAudioManager::playAmbience() {
  int number = playback::pick(std::array{1, 3, 4});
  while (co_await play(ambience, track(1, number, number == 1 ? ".wav" : ".mp3")))
    if (number != 1) number = host().random.integer(3, 4);
}

// Chooses two different recordings, and then switches between them at random.
Task<> AudienceAudioManager::playCrowdLoop() {
  const int first = host().random.integer(1, 6), second = (first + host().random.integer(0, 4)) % 6 + 1;
  while (true) {
    const std::string file = track(2, tossCoin(50) ? first : second);
    play(echo, file, true);
    co_await seconds(host().random.integer(3, 5) * assets().soundLength(matchAudioPath + file));
  }
}

// ---- Chants ----

void AudienceAudioManager::chantIfAhead() {
  if (lead() > 0 && !audio().getPlayer(chants.player)->isPlaying()) startChant(host().random.integer(3, 4));
}

void AudienceAudioManager::startChant(int number) {
  if (number == lastChantNumber_ && audio().getPlayer(chants.player)->isPlaying()) return;
  lastChantNumber_ = number;
  chantTask_ = soundTasks_.run(chant(number));
}

Task<> AudienceAudioManager::chant(int number) {
  if (!co_await play(chants, track(5, number))) co_return;
  co_await seconds(pauseAfterChant);
  chantIfAhead();
}

// ---- Cheers: a new cheer fades over the previous one ----

void AudienceAudioManager::cheer(std::vector<int> cheers) {
  queuedCheers_ = std::move(cheers);
  playNextCheer();
}

void AudienceAudioManager::playNextCheer() {
  if (queuedCheers_.empty() || valueOrOne(stored::AreSoundEffectsOn.get()) != 1) return;
  const int number = queuedCheers_.front();
  queuedCheers_.erase(queuedCheers_.begin());
  const auto first = audio().getPlayer(cheering[0].player), second = audio().getPlayer(cheering[1].player);
  const bool isFirstBusy = first->isPlaying();
  const auto previous = isFirstBusy ? first : second;
  soundTasks_.run(playCheer(cheering[isFirstBusy], number));
  if (previous->isPlaying()) previous->fadeTo(0, cheerFade).then([&player = *previous] { player.stop(); });
}

Task<> AudienceAudioManager::playCheer(Layer layer, int number) {
  if (co_await play(layer, track(4, number))) playNextCheer();
}

// ---- Other sounds ----

void AudienceAudioManager::playKickSound(double volume) {
  audio().getPlayer("other")->playAudio(kickBallAudioPath, volume);
}

void AudienceAudioManager::playSwipeSound() {
  audio().getPlayer("other")->playAudio(swipeScreenAudioPath, 0.4);
}

void AudienceAudioManager::onDisablePreMatch() { play(entrance, track(6, 2)); }

void AudienceAudioManager::onNormalPlayOn(const playback::KeyFrame& frame, playback::MatchState) {
  const auto previousAthletes = std::exchange(athletesOnPitch_, frame.toAthleteId);
  if (!previousAthletes[playback::playerGoalkeeper] || previousAthletes == athletesOnPitch_) return;
  react({CrowdEvent::Substitution});
  play(entrance, track(6, 1));
}

// ---- Volume and end ----

void AudienceAudioManager::fadeVolume(double factor, double seconds) {
  volumeFactor_ = factor;
  for (const Layer& layer : layers) audio().getPlayer(layer.player)->fadeTo(factor, seconds);
}

void AudienceAudioManager::destroyAllAudio() {
  soundTasks_.clear();
  for (const Layer& layer : layers) audio().getPlayer(layer.player)->destroy();
  audio().getPlayer("other")->destroy();
}

}  // namespace club::commentary
