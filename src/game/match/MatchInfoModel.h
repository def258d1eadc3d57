// The match about to be played, being played or just played: the server's description of it, completed with
// what screens and simulator need. Everything about a match reads it.
//
//   const auto match = MatchInfoModel::getInstance();
//   match->getPlayerTeamData()["teamName"]
//
// It outlives `clearInstance` for those who hold it: the settlement goes on reading while the next match
// begins with a new one.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/match/MatchConstants.h"
#include "playback/Ids.h"
#include "tessel/StoreKeys.h"

namespace club::playback {
struct KeyFrame;
}

namespace club::match {

// What a mode tells about the match that it starts.
struct About {
  std::string stage{};  // of the story
  Value lineUps{};      // from which changes are made, as in `PlayerTeamsModel`; absent: the account's
  Value event{};        // the special event's match, as not everybody suits every one
};

class MatchInfoModel {
 public:
  static std::shared_ptr<MatchInfoModel> getInstance();
  static void clearInstance();

  MatchInfoModel();  // over the stored description
  void initWithProtocol(const Value& protocol);

  // ---- What it is ----

  Value data;  // the store's own record
  About about;
  bool isDemoMatch = false;  // a scripted one

  Value getBaseInfo() const { return data["baseInfo"]; }
  Value getPlayerTeamData() const { return data["player"]; }
  Value getOpponentTeamData() const { return data["opponent"]; }
  std::string getMatchType() const { return getBaseInfo()["matchType"].text(); }
  std::string getStadiumName() const { return getBaseInfo()["stadiumName"].text(); }
  std::string getKickoffTime() const { return getBaseInfo()["kickoffTime"].text(); }
  Value getResult() const { return data["result"]; }  // of a stored match
  bool isReplay() const { return getBaseInfo()["isReplay"].isTrue(); }
  bool isFriendMatch() const { return getMatchType() == MatchType::FRIEND; }
  bool isUseWeatherGrassTech() const { return getMatchType() != MatchType::QUEST; }
  bool isCostSweepCupon() const { return !isFriendMatch() && !isReplay(); }  // to skip it
  bool isSpecialStage() const;
  bool notStartFromBeginning() const;
  bool isEndByCondition() const;  // a lead or a goal may end it

  // ---- Who plays ----

  bool isPlayer(playback::AthleteId id) const;                   // he belongs to the own squad
  Value athlete(playback::AthleteId id) const;                   // his record, absent for nobody
  static std::string displayName(const Value& team);             // with the manager's name
  static Value captainOf(const Value& team);                     // his id, absent if nobody stands there
  static std::vector<Value> getInitTeamData(const Value& team);  // the eleven by position

  // ---- During the match ----

  bool isSkipMatch() const { return data["isSkipMatch"] == true; }
  bool isGiveUpMatch() const { return data["isGiveUpMatch"] == true; }
  bool isAuto() const { return data["isAuto"] == true; }
  void setIsSkipMatch(bool on) const { data.set("isSkipMatch", on); }
  void setIsGiveUpMatch(bool on) const { data.set("isGiveUpMatch", on); }
  void setIsAuto(bool on) const { data.set("isAuto", on); }

  std::vector<Value> substitutedPlayers;  // the cards that have gone off, by `pcid`
  bool isSubstitutedPlayer(const Value& pcid) const;

  void updateLineUp(const playback::KeyFrame& frame) const;  // if a new one has come into force

  // ---- Its end ----

  void updateStatisticsData(const Value& player, const Value& opponent) const;
  void addOperationData(const Value& operations) const { data.set("ops", operations); }
  int getMatchResult() const;  // 1 won, 0 drawn, -1 lost
  int getMatchResultByScore() const;
};

}  // namespace club::match
