// Describes a match, for example its teams and their statistics:
//
//   MatchInfoModel info;
//   info.initFrom(reply.val);
//   info.getPlayerTeamData()["teamName"]
#pragma once

#include <string>
#include <vector>

#include "playback/Ids.h"
#include "rules/MatchConstants.h"
#include "tessel/StoreKeys.h"

namespace club::playback {
struct KeyFrame;
}

namespace club::match {

struct MatchContext {
  std::string stage{};
  Value playerLineUps{};  // by default, the player's saved line-ups
  Value specialEventMatchId{};
};

class MatchInfoModel {
 public:
  void initFrom(const Value& matchRecord);

  // ---- The match ----

  Value data;
  MatchContext context;
  bool isDemoMatch = false;

  Value getBaseInfo() const { return data["baseInfo"]; }
  Value getPlayerTeamData() const { return data["player"]; }
  Value getOpponentTeamData() const { return data["opponent"]; }
  std::string getMatchType() const { return getBaseInfo()["matchType"].text(); }
  std::string getStadiumName() const { return getBaseInfo()["stadiumName"].text(); }
  std::string getKickoffTime() const { return getBaseInfo()["kickoffTime"].text(); }
  Value getResult() const { return data["result"]; }  // the recorded result of a replayed match
  // True if an interrupted match costs neither an attempt nor its price
  bool isFreeUntilOver() const { return data["isFreeUntilOver"].isTruthy(); }
  bool isReplay() const { return getBaseInfo()["isReplay"].isTruthy(); }
  bool isFriendMatch() const { return getMatchType() == MatchType::FRIEND; }
  bool usesWeatherAndGrass() const { return getMatchType() != MatchType::QUEST; }
  bool needsTicketToSkip() const { return !isFriendMatch() && !isReplay(); }
  bool isSpecialStage() const;
  bool startsAfterKickOff() const;
  bool canEndEarly() const;  // true if a certain lead or number of goals ends the match early

  // ---- Teams and athletes ----

  bool isPlayer(playback::AthleteId id) const;
  Value athlete(playback::AthleteId id) const;
  static std::string clubAndManagerName(const Value& team);
  static Value captainIdOf(const Value& team);               // the captain's id, or absent if there is none
  static std::vector<Value> getStarters(const Value& team);  // sorted by position

  // ---- During the match ----

  bool isSkipped() const { return data["isSkipMatch"] == true; }
  bool isGivenUp() const { return data["isGiveUpMatch"] == true; }
  bool isAuto() const { return data["isAuto"] == true; }
  void setIsSkipped(bool on) const { data.set("isSkipMatch", on); }
  void setIsGivenUp(bool on) const { data.set("isGiveUpMatch", on); }
  void setIsAuto(bool on) const { data.set("isAuto", on); }

  std::vector<Value> substitutedPcids;
  bool isSubstitutedPlayer(const Value& pcid) const;

  void updateLineUp(const playback::KeyFrame& frame) const;

  // ---- The end of the match ----

  void setStatistics(const Value& player, const Value& opponent) const;
  void addOperationData(const Value& operations) const { data.set("ops", operations); }
  // Returns 1 for a win, 0 for a draw, and -1 for a defeat. `result` is the server's reply after the match.
  int getMatchResult(const Value& result) const;
  int getMatchResultByScore() const;
};

}  // namespace club::match
