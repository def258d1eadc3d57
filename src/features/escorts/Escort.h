// Escorts: sponsors send the club on tours, which other clubs may raid on their way. What several screens ask
// of the server's records is read through these handles.
#pragma once

#include <vector>

#include "tessel/Screen.h"

namespace club::escorts {

inline constexpr Scene<void()> Rules{"ui/controllers/transfort/TransportRuleCtrl"};
inline constexpr Dialog<void()> Journal{"ui/controllers/transfort/TransportJournalCtrl"},
    Invitation{"ui/controllers/transfort/TransportInvitationCtrl"},        // to guard the own tour
    GuardRequests{"ui/controllers/transfort/TransportInviteHistoryCtrl"};  // of others
inline constexpr Dialog<void(Value pid, bool canRaid)> RaidTarget{
    "ui/controllers/transfort/TransportDetailResultCtrl"};

Value sponsorRow(const Value& level);
Value prices();  // and how much is free each day

// Where there is nobody, or nothing, a server may send an empty record.
inline Value absentIfEmpty(const Value& reply) { return reply.size() > 0 ? reply : Value(); }

// What a tour pays, or a raid takes of it. What is special may be missing.
struct Pay {
  Value record;

  Value usual() const { return record["baseReward"]; }
  Value special() const { return absentIfEmpty(record["specialReward"]); }
};

// One of the club's own, the one on offer, or another club's
struct Tour {
  enum State { Offered = 1, Signed, Underway, Over };  // as the server calls them

  Value record;

  Value sponsor() const { return record["sponsorId"]; }  // his level, 1 to 5
  Value guard() const { return absentIfEmpty(record["guardPlayer"]); }
  Value arrives() const { return record["arrives"]; }
  Pay pay() const { return {record["sponsorReward"].isRecord() ? record["sponsorReward"] : record}; }
  Value lost() const { return record["robberyBaseRewardCount"]; }  // to raids, of what it pays
  Value lostSpecial() const { return record["robberySpecialRewardCount"]; }

  // Of an own one
  State state() const { return static_cast<State>(record["status"].toint()); }
  bool isCollected() const { return record["receiveGift"].isTrue(); }

  // How many raids may still take something
  Value raidsLeft() const { return record["robberyRewardTimes"]; }
  Value specialRaidsLeft() const { return record["robberySpecialRewardTimes"]; }
};

struct Escort {
  Value data;            // of `transport/index`; absent until the server has told
  bool hasOffer = true;  // a sponsor who has signed is on offer no more

  static Escort of(const Value& index);
  void takeTours(const Value& reply);  // of everything that changes them
  void takeOffer(const Value& reply);  // of a bargain

  Tour offer() const;
  std::vector<Tour> tours() const;                                   // in the order in which they show
  Tour other(size_t slot) const { return {data["express"][slot]}; }  // on the map
  int level() const;                                                 // of the sponsor on offer; 1 without one
  bool hasSigned() const;   // who was on offer: another would take his place
  bool isUnderway() const;  // one has signed, and hasn't arrived yet
  bool hasArrived() const;  // one that the server doesn't know to be over yet
  bool hasMapExpired() const;

  Value own(const char* field) const { return data["transport"][field]; }
  double bargainPrice() const;  // once the free ones are spent
};

}  // namespace club::escorts
