// Chooses what the commentator says during a match.
#pragma once

#include <map>
#include <string>

#include "game/match/MatchInfoModel.h"
#include "host/Node.h"
#include "match/commentary/AudienceAudioManager.h"
#include "match/commentary/CommentaryQueue.h"
#include "playback/LiveMatch.h"
#include "playback/MatchListener.h"

namespace club::commentary {

class CommentaryManager final : public Node, public playback::MatchListener {
 public:
  CommentaryManager(std::shared_ptr<match::MatchInfoModel> info, const playback::LiveMatch& live,
                    AudienceAudioManager& crowd, std::string weather);

  CommentaryQueue queue{*this};

  void onDestroy() override { queue.destroy(); }
  void onDisablePreMatch() override;
  void onMatchEvent(const playback::KeyFrame& frame, playback::MatchState previous) override;
  void onPlayerActionStart(const playback::Action& action) override;
  void onAthleteSkill(const playback::SkillCast& skill) override;
  void onShootStart(const playback::Action& action) override;
  void onPostShoot(const playback::Shot&, const playback::Shot& actualShot) override;
  void onShootBallFlyEnd(playback::ShootResult) override;
  void onManualOperateStart(const playback::Action& action) override;
  void onManualOperateActivated() override;
  void onBallActionStart(const playback::BallAction& action) override;
  void onManualOperateViewPass(const playback::BallAction& action) override { playPassSound(action); }
  void initPlaybackClip(const playback::ReplaySummary&) override { isInReplay_ = true; }
  void onPlaybackEnds() override { isInReplay_ = false; }

 private:
  struct SpokenName {
    std::string name, normal, passion;  // the name as text, and recordings of a calm and an excited voice
    bool hasNameClip = false;
  };
  struct ShotAttempt {
    std::string outcomeSuffix, skill;
    std::optional<playback::Shot> shot;
    std::optional<playback::Action> save;
  };

  const std::shared_ptr<match::MatchInfoModel> info_;
  const playback::LiveMatch& liveMatch_;
  AudienceAudioManager& crowdAudio_;
  const std::string weather_;
  std::map<playback::AthleteId, SpokenName> spokenNames_;

  playback::MatchStage currentPeriod_ = playback::MatchStage::None;
  bool hasPeriodBegun_ = false;
  bool isInReplay_ = false;
  bool canPlayerShoot_ = false;

  playback::Slot lastDribbler_, fouledAthlete_;
  int consecutiveDribbleCount_ = 0;
  bool isAfterHighPass_ = false, isAfterKickOffPass_ = false;
  ShotAttempt shotAttempt_;

  // ---- Speaking ----
  void say(const std::string& occasion, const Placeholders& placeholders = {});
  void say(const std::string& occasion, const std::string& lines, const Placeholders& placeholders);
  Placeholders placeholdersFor(playback::Slot slot) const;
  SpokenName spokenNameAt(playback::Slot slot) const;

  // ---- The match ----
  Line competition() const;
  bool shouldSkipRestartLine() const;
  void announcePeriod(const playback::KeyFrame& frame);
  void announceResult(const playback::KeyFrame& frame);
  std::pair<int, int> score() const;  // includes shoot-out goals

  // ---- Actions ----
  bool commentOnRestart(const playback::Action& action);  // returns false if play doesn't restart now
  void commentOnDribble(const playback::Action& action);
  void commentOnPass(const playback::Action& action);
  void commentOnReception(const playback::Action& action);
  void commentOnInterception(const playback::Action& action);
  void commentOnShotOutcome(const playback::Action& action);
  std::string goalRemarkLines(bool isByPlayerTeam) const;
  void playPassSound(const playback::BallAction& action);
};

}  // namespace club::commentary
