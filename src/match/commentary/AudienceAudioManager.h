// Crowd sounds during a match: a constant murmur, chants, and cheers.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "core/Scope.h"
#include "host/Node.h"
#include "playback/LiveMatch.h"
#include "playback/MatchListener.h"
#include "tessel/Audio.h"

namespace club::commentary {

inline constexpr const char* matchAudioPath = "Assets/MorvaneRes/Game/Audio/Match/";
inline constexpr const char* kickBallAudioPath = "Assets/MorvaneRes/Game/Audio/Match/kick_ball.mp3";
inline constexpr const char* swipeScreenAudioPath = "Assets/MorvaneRes/Game/Audio/Match/swipe_screen.mp3";

enum class CrowdEvent { Attack, BallWon, Goal, NoGoal, Foul, Penalty, Skill, Substitution };

struct CrowdTrigger {
  CrowdEvent event;
  bool isByPlayerTeam = false;     // a penalty counts for the team that takes it
  bool isInAttackingHalf = false;  // for `BallWon`
  bool isCaught = false;           // for `NoGoal`
};

class AudienceAudioManager final : public Node, public playback::MatchListener {
 public:
  explicit AudienceAudioManager(const playback::LiveMatch& live) : liveMatch_(live) {}

  void react(const CrowdTrigger& trigger);
  void playKickSound(double volume);
  void playSwipeSound();
  // Plays these cheers one after another.
  void cheer(std::vector<int> cheers);

  void fadeVolume(double factor = 0, double seconds = 1);
  void destroyAllAudio();

  void onStart() override;
  void onDestroy() override { destroyAllAudio(); }
  void onDisablePreMatch() override;
  void onMatchEvent(const playback::KeyFrame&, playback::MatchState) override { chantIfAhead(); }
  void onNormalPlayOn(const playback::KeyFrame& frame, playback::MatchState) override;

 private:
  struct Layer {
    const char* player;
    double volume;
  };
  static constexpr Layer ambience{"audienceBg", 0.7}, echo{"audienceBg2", 0.46}, murmur{"audienceBg3", 0.3},
      chants{"audienceBg5", 0.46}, entrance{"audienceBg6", 0.4};
  static constexpr std::array<Layer, 2> cheering{
      {{"audienceCheerFirst", 0.85}, {"audienceCheerSecond", 0.85}}};
  static constexpr std::array layers{ambience, echo, murmur, chants, entrance, cheering[0], cheering[1]};

  const playback::LiveMatch& liveMatch_;
  Scope soundTasks_{this};
  playback::PerSlot<playback::AthleteId> athletesOnPitch_{};
  double volumeFactor_ = 1;
  int lastChantNumber_ = 0;
  TaskHandle chantTask_;
  std::vector<int> queuedCheers_;

  int lead() const { return liveMatch_.keyFrame.playerScore - liveMatch_.keyFrame.opponentScore; }
  Deferred<bool> play(const Layer& layer, const std::string& track, bool loop = false);

  Task<> playAmbience();
  Task<> playCrowdLoop();
  void chantIfAhead();
  void startChant(int number);
  Task<> chant(int number);
  void playNextCheer();
  Task<> playCheer(Layer layer, int number);
};

}  // namespace club::commentary
