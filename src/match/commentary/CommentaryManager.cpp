#include "match/commentary/CommentaryManager.h"

#include "core/Tables.h"
#include "libs/Text.h"
#include "match/commentary/PlayByPlay.h"
#include "match/coregame/SkillFamily.h"
#include "rules/TableConstants.h"

namespace club::commentary {
namespace {

using playback::Action, playback::ActionType, playback::KeyFrame, playback::MatchState, playback::MatchStage,
    playback::ShootResult, playback::Slot;

constexpr double lateInMatch = 87 * playback::simulatedSecondsPerMinute;
constexpr double longPass = 15;  // in metres
constexpr double longKickVolume = 0.4, shortKickVolume = 0.15;

constexpr const char *ownPlayer = "13_001 | 13_003", *theirPlayer = "13_002 | 13_004",
                     *theirKeeper = "13_007 | 13_008";

// ---- Periods ----

struct Period {
  const char *startOccasion, *endOccasion;
};
constexpr Period periods[] = {{},  // indexed by `MatchStage`
                              {"firstHalfStarts", "firstHalfEnds"},
                              {"secondHalfStarts", "secondHalfEnds"},
                              {"firstExtraStarts", "firstExtraEnds"},
                              {"secondExtraStarts", "secondExtraEnds"},
                              {"shootOutStarts", ""},
                              {}};

// ---- Restarts ----

constexpr const char *freeKickSuffix = ".freeKick", *penaltySuffix = ".penalty";

struct Restart {
  MatchState event;
  ActionType action;
  const char* occasion;
  const char* outcomeSuffix = "";  // for example ".penalty" in "goal.penalty"
};
constexpr Restart restarts[] = {
    {MatchState::ThrowIn, ActionType::Pass, "throwInTaken"},
    {MatchState::CornerKick, ActionType::Pass, "cornerTaken"},
    {MatchState::GoalKick, ActionType::Pass, "goalKickTaken"},
    {MatchState::CenterDirectFreeKick, ActionType::Shoot, "freeKickShot", freeKickSuffix},
    {MatchState::PenaltyKick, ActionType::Shoot, "penaltyShot", penaltySuffix}};

// ---- The table `Commentary` ----

Value rowOf(const std::string& occasion) { return tables()["Commentary"][occasion]; }

std::string linesOf(const std::string& occasion) {
  std::string lines;
  for (const Value& line : rowOf(occasion)["say"].items())
    lines += (lines.empty() ? "" : " | ") + line.text();
  return lines;
}

std::string variantOf(const std::string& occasion, const std::string& suffix) {
  return rowOf(occasion + suffix).isAbsent() ? occasion : occasion + suffix;
}

void addLines(std::string& lines, const std::string& more) {
  lines += (lines.empty() || more.empty() ? "" : " | ") + more;
}

std::string missLines(const std::string& outcomeSuffix, playback::Vec3 end) {
  std::string lines = linesOf("missed" + outcomeSuffix);
  if (outcomeSuffix == penaltySuffix) return lines;
  const std::string missSuffix = "." + missKind(end);
  std::string specificLines = linesOf("missed" + outcomeSuffix + missSuffix);
  if (specificLines.empty()) specificLines = linesOf("missed" + missSuffix);
  // In open play, the specific lines are listed three times, so that they are chosen more often.
  for (int count = outcomeSuffix.empty() ? 3 : 1; count > 0; --count) addLines(lines, specificLines);
  return lines;
}

const char* parryOccasion(int limb) {
  constexpr int leftFoot = 1, rightFoot = 3;
  if (limb == 0) return "parried.body";
  return limb == leftFoot || limb == rightFoot ? "parried.foot" : "parried";
}

Line formationOf(const Value& team) {
  return {tables().row("Formation", team["formation"])["comment"].text()};
}

Tier tierOf(std::string_view name) {
  constexpr std::pair<std::string_view, Tier> tiers[] = {{"ENTER_MATCH", Tier::EnterMatch},
                                                         {"START_MATCH", Tier::StartMatch},
                                                         {"HEROIC_MOMENT", Tier::HeroicMoment},
                                                         {"SHOOT", Tier::Shoot},
                                                         {"SAVE", Tier::Save},
                                                         {"SKILL", Tier::Skill},
                                                         {"STEAL", Tier::Steal},
                                                         {"INTERCEPT", Tier::Intercept},
                                                         {"PASS", Tier::Pass},
                                                         {"DRIBBLE", Tier::Dribble}};
  for (const auto& [tierName, tier] : tiers)
    if (tierName == name) return tier;
  return Tier::Idle;
}

bool oneIn(int chances) { return host().random.integer(1, chances) == 1; }

}  // namespace

CommentaryManager::CommentaryManager(std::shared_ptr<match::MatchInfoModel> info,
                                     const playback::LiveMatch& live, AudienceAudioManager& crowd,
                                     std::string weather)
    : info_(std::move(info)), liveMatch_(live), crowdAudio_(crowd), weather_(std::move(weather)) {
  for (const Value& team : {info_->getPlayerTeamData(), info_->getOpponentTeamData()}) {
    for (const Value& athlete : team["athletes"].items()) {
      const Value nameRow = tables().row("CardNameCommentBexlan", athlete["cid"].text());
      SpokenName& spokenName = spokenNames_[{athlete["id"].toint()}];
      spokenName = {athlete["name"].text(), nameRow["commentNormal"].text(), nameRow["commentPassion"].text(),
                    !nameRow.isAbsent()};
      if (!spokenName.hasNameClip) spokenName.normal = composeLine(ownPlayer, {}).front().name;
    }
  }
}

// ---- Speaking ----

void CommentaryManager::say(const std::string& occasion, const Placeholders& placeholders) {
  say(occasion, linesOf(occasion), placeholders);
}

void CommentaryManager::say(const std::string& occasion, const std::string& lines,
                            const Placeholders& placeholders) {
  const Value row = rowOf(occasion);
  if (const Value whistle = row["whistle"]; !whistle.isAbsent()) queue.whistle(whistle.text());
  queue.offer(composeLine(lines, placeholders), tierOf(row["tier"].text()), row["append"].isTruthy());
}

CommentaryManager::SpokenName CommentaryManager::spokenNameAt(Slot slot) const {
  const auto found = spokenNames_.find(liveMatch_.athleteIdAt(slot));
  return found == spokenNames_.end() ? SpokenName{} : found->second;
}

// `N` is a footballer's name, which the commentator speaks only for the player's team. For opponents, he says nothing
// (`N`), "their player" (`N2`) or "their goalkeeper" (`K`). `P` is the shouted name.
Placeholders CommentaryManager::placeholdersFor(Slot slot) const {
  const SpokenName spoken = spokenNameAt(slot);
  const Line ownName{Clip(spoken.normal, spoken.name)};
  if (slot.isInPlayerTeam())
    return {{"N", ownName}, {"N2", ownName}, {"K", ownName}, {"P", {spoken.passion}}, {"team", {"homeTeam"}}};
  return {{"N", {Clip("", spoken.name)}},
          {"N2", {Clip(composeLine(theirPlayer, {}).front().name, spoken.name)}},
          {"K", composeLine(theirKeeper, {})},
          {"P", {spoken.passion}},
          {"team", {"awayTeam"}}};
}

// ---- The match ----

void CommentaryManager::onDisablePreMatch() {
  if (info_->isDemoMatch) return;
  const std::string weather = "." + weather_;
  const Placeholders formations{{"ours", formationOf(info_->getPlayerTeamData())},
                                {"theirs", formationOf(info_->getOpponentTeamData())}};
  say("opening", {{"greeting", composeLine(linesOf(variantOf("greeting", weather)), {})},
                  {"competition", competition()},
                  {"weather", composeLine(linesOf("weather" + weather), {})},
                  {"formations", composeLine(linesOf("formations"), formations)}});
}

Line CommentaryManager::competition() const {
  if (info_->getMatchType() != match::MatchType::QUEST) return composeLine(linesOf("competition"), {});
  const Value stage = tables()["QuestTeam"][info_->context.stage];
  const std::string kind = [&]() -> std::string {
    switch (stage["questNature"].toint()) {
      case QuestNatureType::LEAGUE: return "league." + stage["questCountry"].text();
      case QuestNatureType::SUPER_CUP: return "superCup";
      case QuestNatureType::NORMAL_CUP: return "nationalCup";
      case QuestNatureType::SMALL_EAR_CUP: return "secondCup";
      case QuestNatureType::BIG_EAR_CUP: return "greatestCup";
      default: return "";
    }
  }();
  return composeLine(linesOf("competition." + kind), {{"round", {stage["questRound"].text()}}});
}

std::pair<int, int> CommentaryManager::score() const {
  const KeyFrame& last = liveMatch_.keyFrame;
  return {last.playerScore + last.playerShootOutScore, last.opponentScore + last.opponentShootOutScore};
}

void CommentaryManager::onMatchEvent(const KeyFrame& frame, MatchState previous) {
  if (info_->isDemoMatch) return;
  announcePeriod(frame);
  const Placeholders offender = placeholdersFor(frame.foulAthlete);
  switch (frame.matchEvent) {
    case MatchState::NormalPlayOn:
      if (previous == MatchState::TimedKickOff && !shouldSkipRestartLine()) say("playGoesOnAfterGoal");
      shotAttempt_ = {};
      break;
    case MatchState::ThrowIn: say("throwInAwarded"); break;
    case MatchState::IndirectFreeKick: say("offside", offender); break;
    case MatchState::CenterDirectFreeKick:
      say("freeKickAwarded", {{"team", {frame.foulAthlete.isInPlayerTeam() ? "awayTeam" : "homeTeam"}}});
      crowdAudio_.react({CrowdEvent::Foul});
      break;
    case MatchState::WingDirectFreeKick:
      say("wideFreeKickAwarded");
      crowdAudio_.react({CrowdEvent::Foul});
      break;
    case MatchState::PenaltyKick:
      say("penaltyAwarded", placeholdersFor(fouledAthlete_));
      crowdAudio_.react({CrowdEvent::Penalty, fouledAthlete_.isInPlayerTeam()});
      break;
    case MatchState::GameOver: announceResult(frame); break;
    default: break;
  }
}

// Without graphics, play can restart while the commentator is still speaking.
bool CommentaryManager::shouldSkipRestartLine() const {
  return !host().options().rendersGraphics && queue.isSpeaking();
}

void CommentaryManager::announcePeriod(const KeyFrame& frame) {
  if (frame.matchEvent == MatchState::GameOver) return;
  const Placeholders placeholders{{"score", {format("%dv%d", score().first, score().second)}}};
  if (frame.stage != currentPeriod_) {
    const MatchStage endedPeriod = std::exchange(currentPeriod_, frame.stage);
    hasPeriodBegun_ = false;
    if (endedPeriod != MatchStage::None)
      say(periods[static_cast<size_t>(endedPeriod)].endOccasion, placeholders);
  }
  if (frame.matchEvent == MatchState::NormalPlayOn && !std::exchange(hasPeriodBegun_, true))
    say(periods[static_cast<size_t>(currentPeriod_)].startOccasion, placeholders);
}

void CommentaryManager::announceResult(const KeyFrame& frame) {
  const auto [playerScore, opponentScore] = score();
  std::string result = playerScore > opponentScore   ? "result.home"
                       : playerScore < opponentScore ? "result.away"
                                                     : "result.draw";
  if (playerScore != opponentScore && liveMatch_.inPenaltyShootOut)
    result += ".shootOut";
  else if (std::abs(frame.playerScore - frame.opponentScore) > 2)
    result += ".high";
  say("gameOver", {{"score", {format("%dv%d", playerScore, opponentScore)}},
                   {"result", composeLine(linesOf(result), {})}});
}

// ---- Actions of athletes ----

void CommentaryManager::onPlayerActionStart(const Action& action) {
  if (info_->isDemoMatch || isInReplay_) return;
  switch (action.type) {
    case ActionType::Dribble: return commentOnDribble(action);
    case ActionType::Pass: return commentOnPass(action);
    case ActionType::Catch: return commentOnReception(action);
    case ActionType::Shoot:
      if (!commentOnRestart(action)) shotAttempt_.shot = action.shot;
      return;
    case ActionType::Intercept: return commentOnInterception(action);
    case ActionType::Save: shotAttempt_.save = action; return;
    default: return;
  }
}

bool CommentaryManager::commentOnRestart(const Action& action) {
  if (!action.isStartOnNormalPlayOn || liveMatch_.keyFrame.matchEvent != MatchState::NormalPlayOn)
    return false;
  const MatchState event = liveMatch_.previousEvent;
  const bool isKickOff = event == MatchState::NontimedKickOff || event == MatchState::TimedKickOff;
  isAfterKickOffPass_ |= isKickOff && action.type == ActionType::Pass;
  for (const Restart& restart : restarts) {
    if (restart.event != event || restart.action != action.type) continue;
    shotAttempt_.outcomeSuffix = restart.outcomeSuffix;
    const bool isHigh = action.pass && action.pass->isHigh;
    say(variantOf(restart.occasion, isHigh ? ".high" : ""), placeholdersFor(action.slot));
  }
  return true;
}

void CommentaryManager::commentOnDribble(const Action& action) {
  const Slot slot = action.slot;
  const bool defendsNorth = slot.isInPlayerTeam() == liveMatch_.keyFrame.isPlayerOnNorth;
  const Run run{pitchZoneAt(action.start.position, defendsNorth),
                headingFromYaw(action.start.yaw, defendsNorth)};
  consecutiveDribbleCount_ = std::exchange(lastDribbler_, slot) == slot ? consecutiveDribbleCount_ + 1 : 1;
  // Passes between the two dribbles don't matter.
  if (consecutiveDribbleCount_ == 2) say(dribbleOccasion(run), placeholdersFor(slot));
  isAfterHighPass_ = false;

  if (action.dribble->foulAthlete) {
    fouledAthlete_ = slot;
  } else if (const Slot winner = action.dribble->stealAthlete) {
    Placeholders placeholders = placeholdersFor(winner);
    placeholders["loser"] = placeholdersFor(slot)["N"];
    say("steal", placeholders);
    crowdAudio_.react({CrowdEvent::BallWon, winner.isInPlayerTeam(),
                       pitchZoneAt(action.start.position, !defendsNorth).isInAttackingHalf});
  } else if (run.zone.isInAttackingHalf) {
    crowdAudio_.react({CrowdEvent::Attack, slot.isInPlayerTeam()});
  }
}

void CommentaryManager::commentOnPass(const Action& action) {
  if (commentOnRestart(action)) return;
  const bool defendsNorth = action.slot.isInPlayerTeam() == liveMatch_.keyFrame.isPlayerOnNorth;
  const PlayedPass playedPass{pitchZoneAt(action.start.position, defendsNorth),
                              pitchZoneAt(action.pass->targetPosition, defendsNorth), action.pass->isHigh};
  std::string lines;
  // Most ordinary passes get no comment.
  const char* const fallback = !oneIn(5) ? "" : oneIn(5) ? "pass.streak" : "pass";
  for (const std::string& occasion : passOccasions(playedPass, fallback)) addLines(lines, linesOf(occasion));
  say("pass", lines, placeholdersFor(action.slot));
  isAfterHighPass_ = playedPass.isHigh;
}

void CommentaryManager::commentOnReception(const Action& action) {
  if (std::exchange(isAfterKickOffPass_, false)) return;
  const bool isHigh = std::exchange(isAfterHighPass_, false);
  if (isHigh) return say("catch.high", placeholdersFor(action.slot));
  std::string lines = spokenNameAt(action.slot).hasNameClip ? linesOf("catch") : "";
  if (oneIn(3)) addLines(lines, linesOf("catch.told"));
  say("catch", lines, placeholdersFor(action.slot));
}

void CommentaryManager::commentOnInterception(const Action& action) {
  const bool defendsNorth = action.slot.isInPlayerTeam() == liveMatch_.keyFrame.isPlayerOnNorth;
  const PitchZone zone = pitchZoneAt(action.start.position, defendsNorth);
  say(zone.isInOpponentBox ? "intercept.box" : "intercept", placeholdersFor(action.slot));
  crowdAudio_.react({CrowdEvent::BallWon, action.slot.isInPlayerTeam(), zone.isInAttackingHalf});
}

// ---- Shots ----

void CommentaryManager::onShootStart(const Action& action) {
  const bool isSetPiece =
      action.isStartOnNormalPlayOn && (liveMatch_.previousEvent == MatchState::CenterDirectFreeKick ||
                                       liveMatch_.previousEvent == MatchState::PenaltyKick);
  if (info_->isDemoMatch || liveMatch_.inPenaltyShootOut || isSetPiece) return;
  say(!action.slot.isInPlayerTeam() ? "shotComing.opponent"
      : action.shot->isHeader()     ? "shotComing.header"
                                    : "shotComing",
      placeholdersFor(action.slot));
}

void CommentaryManager::onPostShoot(const playback::Shot&, const playback::Shot& actualShot) {
  if (info_->isDemoMatch) return;
  const Slot shooter = actualShot.shooter;
  const Placeholders placeholders = placeholdersFor(shooter);
  const bool hasExclaimedName = !spokenNameAt(shooter).passion.empty();
  if (const std::string skill = std::exchange(shotAttempt_.skill, ""); !skill.empty())
    return say(skill, hasExclaimedName && rowOf(skill)["nameFirst"].isTruthy() ? "P" : linesOf(skill),
               placeholders);
  if (hasExclaimedName) return say("shot.name", placeholders);
  const auto shot = std::exchange(shotAttempt_.shot, {});
  if (!shot) return;
  say(!shooter.isInPlayerTeam()                                               ? "shot.opponent"
      : shot->isHeader()                                                      ? "shot.header"
      : shot->shootAnimationType == playback::ShootAnimationType::volleyShoot ? "shot.volley"
                                                                              : "shot",
      placeholders);
}

void CommentaryManager::onShootBallFlyEnd(ShootResult) {
  if (const auto saveAction = std::exchange(shotAttempt_.save, {})) commentOnShotOutcome(*saveAction);
}

void CommentaryManager::commentOnShotOutcome(const Action& action) {
  const playback::Save& save = *action.save;
  const Slot shooter = liveMatch_.slotOf(save.shooter);
  const std::string outcomeSuffix = std::exchange(shotAttempt_.outcomeSuffix, "");
  const bool isCaught = save.shootResult == ShootResult::Caught,
             isGoal = save.shootResult == ShootResult::Goal;
  if (isCaught && outcomeSuffix == penaltySuffix) return;
  const bool hasFollowUp = outcomeSuffix.empty() && !liveMatch_.inPenaltyShootOut;
  Placeholders placeholders = placeholdersFor(action.slot);
  placeholders["S"] = placeholdersFor(shooter)["N"];
  placeholders["S2"] = placeholdersFor(shooter)["N2"];
  // Without graphics, there is no time to finish the line about the shot.
  if (!host().options().rendersGraphics) queue.stop();

  switch (save.shootResult) {
    case ShootResult::Caught: say(variantOf("caught", outcomeSuffix), placeholders); break;
    case ShootResult::Bounced:
      say(outcomeSuffix == penaltySuffix ? "parried.penalty" : parryOccasion(save.ikGoal), placeholders);
      if (hasFollowUp) say("cornerAwarded");
      break;
    case ShootResult::Miss:
      say("missed" + outcomeSuffix, missLines(outcomeSuffix, save.shootEndPosition), placeholders);
      if (hasFollowUp) say("goalKickAwarded");
      break;
    case ShootResult::Goal:
      placeholders["remark"] = composeLine(goalRemarkLines(shooter.isInPlayerTeam()), placeholders);
      // The remarks about the score don't suit a shoot-out.
      say(variantOf("goal", liveMatch_.inPenaltyShootOut ? penaltySuffix : outcomeSuffix), placeholders);
      break;
  }
  crowdAudio_.react(
      {isGoal ? CrowdEvent::Goal : CrowdEvent::NoGoal, shooter.isInPlayerTeam(), false, isCaught});
}

// Returns the possible remarks about the new score. `score()` doesn't include the new goal yet.
std::string CommentaryManager::goalRemarkLines(bool isByPlayerTeam) const {
  const auto [playerScore, opponentScore] = score();
  const int lead = (isByPlayerTeam ? playerScore - opponentScore : opponentScore - playerScore) + 1;
  const bool isLate = liveMatch_.time - liveMatch_.keyFrame.displayTimeOffset >= lateInMatch;
  if (lead > 2) return linesOf("remark.farAhead");
  if (lead < -2) return linesOf("remark.farBehind");
  if (lead > 0) return linesOf("remark.ahead");
  return linesOf(std::string(lead == 0 ? "remark.level" : "remark.behind") + (isLate ? ".late" : ""));
}

void CommentaryManager::onBallActionStart(const playback::BallAction& action) {
  if (isInReplay_) return;
  if (action.type == playback::BallActionType::Shoot) crowdAudio_.playKickSound(1);
  if (action.type == playback::BallActionType::Pass) playPassSound(action);
}

void CommentaryManager::playPassSound(const playback::BallAction& action) {
  crowdAudio_.playKickSound(
      playback::distanceOnGround(action.start, action.end) > longPass ? longKickVolume : shortKickVolume);
}

// ---- Skills, and the player's choices ----

void CommentaryManager::onAthleteSkill(const playback::SkillCast& cast) {
  if (info_->isDemoMatch || !cast.slot.isInPlayerTeam() || cast.skillId.empty()) return;
  const std::string& skill = cast.skillId;
  const Value row = rowOf(skill);
  if (row["isCheered"].isTruthy()) crowdAudio_.react({CrowdEvent::Skill, true});
  if (match::familyOf(skill) == match::SkillFamily::Shooting)
    shotAttempt_.skill = skill;  // announced with the shot
  else if (row["oneIn"].isAbsent() || oneIn(row["oneIn"].toint()))
    say(skill, placeholdersFor(cast.slot));
}

void CommentaryManager::onManualOperateStart(const Action& action) {
  canPlayerShoot_ = action.offer && action.offer->isShootEnabled;
}

void CommentaryManager::onManualOperateActivated() {
  if (!info_->isDemoMatch) say(canPlayerShoot_ ? "heroicMoment.shot" : "heroicMoment");
}

}  // namespace club::commentary
