// Sponsors pay the club for tours, which other clubs can raid.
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
inline Value absentIfEmpty(const Value& reply) { return reply.size() > 0 ? reply : Value(); }

// The reward for a tour, or the share of it that a raid takes
struct Pay {
  Value record;

  Value usual() const { return record["baseReward"]; }
  Value special() const { return absentIfEmpty(record["specialReward"]); }
};

// One of the player's own tours, a sponsor's offer, or another club's tour
struct Tour {
  enum State { Offered = 1, Signed, Underway, Over };  // values of `status`

  Value record;

  Value sponsor() const { return record["sponsorId"]; }  // the sponsor's level, 1 to 5
  Value guard() const { return absentIfEmpty(record["guardPlayer"]); }
  Value arrives() const { return record["arrives"]; }
  Pay pay() const { return {record["sponsorReward"].isRecord() ? record["sponsorReward"] : record}; }
  Value lostRewardAmount() const { return record["robberyBaseRewardCount"]; }
  Value lostSpecialRewardAmount() const { return record["robberySpecialRewardCount"]; }

  // Other clubs' tours don't have these fields.
  State state() const { return static_cast<State>(record["status"].toint()); }
  bool isRewardCollected() const { return record["receiveGift"].isTrue(); }

  Value raidsLeft() const { return record["robberyRewardTimes"]; }
  Value specialRewardRaidsLeft() const { return record["robberySpecialRewardTimes"]; }
};

struct Escort {
  Value data;  // reply to `transport/index`; absent before the first reply
  bool isOfferCurrent = true;

  static Escort of(const Value& index);
  void updateTours(const Value& reply);
  void updateOffer(const Value& reply);

  Tour offer() const;
  std::vector<Tour> tours() const;
  Tour other(size_t slot) const { return {data["express"][slot]}; }
  int level() const;
  bool hasSponsorSigned() const;
  bool hasActiveTour() const;   // also true for a signed tour that hasn't started
  bool hasTourArrived() const;  // a tour has arrived, but the server hasn't confirmed this yet
  bool hasMapExpired() const;

  Value own(const char* field) const { return data["transport"][field]; }
  double bargainingCost() const;
};

}  // namespace club::escorts
