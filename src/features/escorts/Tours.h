// The sponsor tours of the player's club, and those of other clubs, which the player can raid
#pragma once

#include <vector>

#include "tessel/Request.h"
#include "tessel/Screen.h"

namespace club::escorts {

inline constexpr Scene<void()> Rules{"ui/controllers/transfort/TransportRuleCtrl"};
inline constexpr Dialog<void()> Journal{"ui/controllers/transfort/TransportJournalCtrl"},
    Invitation{"ui/controllers/transfort/TransportInvitationCtrl"},
    GuardRequests{"ui/controllers/transfort/TransportInviteHistoryCtrl"};
inline constexpr Dialog<void(Value pid, bool canRaid)> RaidTarget{
    "ui/controllers/transfort/TransportDetailResultCtrl"};

inline Request transportIndex(bool refresh = false) { return {"transport/index", {{"refresh", refresh}}}; }
inline constexpr Endpoint transportChangeMaxSponsor{"transport/changeMaxSponsor"};
inline constexpr Endpoint transportChangeRandSponsor{"transport/changeRandSponsor"};
inline constexpr Endpoint transportSign{"transport/sign"};
inline constexpr Endpoint transportStart{"transport/start"};
inline constexpr Endpoint transportOver{"transport/over"};
inline constexpr Endpoint transportReceive{"transport/receive"};
inline constexpr Endpoint transportRequestGuardList{"transport/requestGuardList"};
inline constexpr Endpoint transportGuardList{"transport/guardList"};
// `playerIds` is {manager's id: server's id}.
inline constexpr Endpoint transportGuardApply{"transport/guardApply", "playerIds"};
inline constexpr Endpoint transportAcceptGuard{"transport/acceptGuard", "playerId", "sid"};
inline constexpr Endpoint transportRemoveMark{"transport/removeMark", "markPlayerId"};
inline constexpr Endpoint transportGuardReceive{"transport/guardReceive", "id"};
inline constexpr Endpoint transportBattleLog{"transport/battleLog"};
inline constexpr Endpoint transportMark{"transport/mark", "markPlayerId", "sid"};
inline constexpr Endpoint transportBattle{"transport/battle", "transportPlayerId", "sid",
                                          optional("robberyId"), optional("ptid")};
inline constexpr Endpoint transportExpress{"transport/express", "expressPlayerId"};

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
  // A request for a guard contains the fields of `sponsorReward` directly.
  Pay pay() const { return {record["sponsorReward"].isRecord() ? record["sponsorReward"] : record}; }
  Value lostRewardAmount() const { return record["robberyBaseRewardCount"]; }
  Value lostSpecialRewardAmount() const { return record["robberySpecialRewardCount"]; }

  State state() const { return static_cast<State>(record["status"].toint()); }
  bool isRewardCollected() const { return record["receiveGift"].isTruthy(); }

  double raidsLeftOnTour() const { return record["robberyRewardTimes"].num(); }
  double specialRewardsLeftOnTour() const { return record["robberySpecialRewardTimes"].num(); }
};

struct Tours {
  Value data;  // reply to `transport/index`; absent before the first reply
  bool isOfferCurrent = true;

  static Tours of(const Value& index);
  void updateOwnTours(const Value& reply);
  void updateOffer(const Value& reply);

  Tour offer() const;
  std::vector<Tour> ownToursAndOffer() const;
  Tour tourOnMap(size_t slot) const { return {data["express"][slot]}; }
  int sponsorLevel() const;
  bool hasActiveTour() const;
  bool hasRewardToCollect() const;
  bool canBargain() const;  // possible during another tour if a new offer is waiting
  bool hasNewArrival() const;
  bool hasMapExpired() const;

  Value ownData(const char* field) const { return data["transport"][field]; }
  double bargainingCost() const;
};

}  // namespace club::escorts
