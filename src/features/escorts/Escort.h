// The sponsor tours of the player's club, and those of other clubs, which the player can raid
#pragma once

#include <vector>

#include "tessel/Screen.h"

namespace club::escorts {

inline constexpr Scene<void()> Rules{"ui/controllers/transfort/TransportRuleCtrl"};
inline constexpr Dialog<void()> Journal{"ui/controllers/transfort/TransportJournalCtrl"},
    Invitation{"ui/controllers/transfort/TransportInvitationCtrl"},
    GuardRequests{"ui/controllers/transfort/TransportInviteHistoryCtrl"};
inline constexpr Dialog<void(Value pid, bool canRaid)> RaidTarget{
    "ui/controllers/transfort/TransportDetailResultCtrl"};

Value sponsorRow(const Value& level);
Value prices();

// Some servers send {} where others send nothing.
inline Value absentIfEmpty(const Value& value) { return value.size() > 0 ? value : Value(); }

// The reward for a tour, or the share of it that a raider or a guard gets
struct Pay {
  Value record;

  Value base() const { return record["baseReward"]; }
  Value special() const { return absentIfEmpty(record["specialReward"]); }
};

// One of the player's own tours, a sponsor's offer, or another club's tour
struct Tour {
  enum State { Offered = 1, Signed, Underway, Over };  // values of `status`

  Value record;

  Value sponsorLevel() const { return record["sponsorId"]; }
  Value guard() const { return absentIfEmpty(record["guardPlayer"]); }
  Value arrivesAt() const { return record["arrivesAt"]; }
  Pay pay() const { return {record["sponsorReward"].isRecord() ? record["sponsorReward"] : record}; }
  Value lostRewardAmount() const { return record["robberyBaseRewardCount"]; }
  Value lostSpecialRewardAmount() const { return record["robberySpecialRewardCount"]; }

  State state() const { return static_cast<State>(record["status"].toint()); }
  bool isRewardCollected() const { return record["receiveGift"].isTruthy(); }

  Value raidsLeftOnTour() const { return record["robberyRewardTimes"]; }
  Value specialRewardsLeftOnTour() const { return record["robberySpecialRewardTimes"]; }
};

struct Escort {
  Value data;  // reply to `transport/index`; absent before the first reply
  bool isOfferCurrent = true;

  static Escort of(const Value& index);
  void updateOwnTours(const Value& reply);
  void updateOffer(const Value& reply);

  Tour offer() const;
  std::vector<Tour> ownToursAndOffer() const;
  Tour tourOnMap(size_t slot) const { return {data["express"][slot]}; }
  int sponsorLevel() const;
  bool hasActiveTour() const;
  bool hasRewardToCollect() const;
  bool canBargain() const;
  bool hasNewArrival() const;
  bool hasMapExpired() const;

  Value ownData(const char* field) const { return data["transport"][field]; }
  double bargainingCost() const;
};

}  // namespace club::escorts
