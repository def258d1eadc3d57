// Sponsor tours: sponsors pay the club for tours, which other clubs can raid. The classes read the server's
// records for several screens.
#pragma once

#include <vector>

#include "tessel/Screen.h"

namespace club::escorts {

inline constexpr Scene<void()> Rules{"ui/controllers/transfort/TransportRuleCtrl"};
inline constexpr Dialog<void()> Journal{"ui/controllers/transfort/TransportJournalCtrl"},
    Invitation{"ui/controllers/transfort/TransportInvitationCtrl"},        // asks for a guard
    GuardRequests{"ui/controllers/transfort/TransportInviteHistoryCtrl"};  // from other managers
inline constexpr Dialog<void(Value pid, bool canRaid)> RaidTarget{
    "ui/controllers/transfort/TransportDetailResultCtrl"};

Value sponsorRow(const Value& level);
Value prices();  // prices, and how many bargains, maps and raids are free each day

// A server may send an empty record instead of nothing.
inline Value absentIfEmpty(const Value& reply) { return reply.size() > 0 ? reply : Value(); }

// The reward of a tour, or the part that a raid takes. The special reward may be absent.
struct Pay {
  Value record;

  Value usual() const { return record["baseReward"]; }
  Value special() const { return absentIfEmpty(record["specialReward"]); }
};

// A tour of the player's club, the offer of a sponsor, or a tour of another club
struct Tour {
  enum State { Offered = 1, Signed, Underway, Over };  // values of `status`

  Value record;

  Value sponsor() const { return record["sponsorId"]; }  // the sponsor's level, 1 to 5
  Value guard() const { return absentIfEmpty(record["guardPlayer"]); }
  Value arrives() const { return record["arrives"]; }
  Pay pay() const { return {record["sponsorReward"].isRecord() ? record["sponsorReward"] : record}; }
  Value lostReward() const { return record["robberyBaseRewardCount"]; }  // the part that raiders took
  Value lostSpecialReward() const { return record["robberySpecialRewardCount"]; }

  // Only for tours of the player's club
  State state() const { return static_cast<State>(record["status"].toint()); }
  bool isRewardCollected() const { return record["receiveGift"].isTrue(); }

  // Number of raids that can still take a reward
  Value raidsLeft() const { return record["robberyRewardTimes"]; }
  Value specialRewardRaidsLeft() const { return record["robberySpecialRewardTimes"]; }
};

struct Escort {
  Value data;            // reply to `transport/index`; absent before the first reply
  bool hasOffer = true;  // false after the sponsor has signed

  static Escort of(const Value& index);
  void updateTours(const Value& reply);  // from any request that changes the tours
  void updateOffer(const Value& reply);  // from a bargain

  Tour offer() const;
  std::vector<Tour> tours() const;                                   // in the order of the pages
  Tour other(size_t slot) const { return {data["express"][slot]}; }  // on the map
  int level() const;              // level of the sponsor who offers a contract, or 1
  bool hasSponsorSigned() const;  // the sponsor from the offer has signed
  bool isUnderway() const;        // a tour has a sponsor and hasn't arrived
  bool hasArrived() const;        // a tour has arrived, but the server hasn't confirmed this yet
  bool hasMapExpired() const;

  Value own(const char* field) const { return data["transport"][field]; }
  double bargainingCost() const;  // price of a bargain after the free ones
};

}  // namespace club::escorts
