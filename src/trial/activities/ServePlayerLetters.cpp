// An event in which a footballer joins the club if the club already has a certain other footballer
#include "trial/activities/Activities.h"

namespace club {
namespace {

Value letters(const TrialClub& club) {
  constexpr const char* writers[] = {"Olivanca3", "Eldergate4"};
  const Value rows = Value::list();
  Value wantedCid = club.player["cards"][0]["cid"];
  for (const char* writer : writers) {
    const bool ownsWantedCard = club.players().has(wantedCid);
    rows.push({{"value", ownsWantedCard ? 1 : 0},
               {"condition", 1},
               {"conditionDesc", Value::record({{wantedCid, "Have this player in your club"}})},
               {"param", Value::record({{wantedCid, ownsWantedCard ? 1 : -1}})},
               {"contents", {{"card", makeItemList(writer)}}}});
    wantedCid = writer;
  }
  return {{"list", addRewardStatus(club, "TimeLimitLetter", rows)}};
}
REGISTER(ServerActivity, {"TimeLimitLetter", "Player Letters",
                          "These players will join your club if you grant their wishes.", letters});

}  // namespace
}  // namespace club
