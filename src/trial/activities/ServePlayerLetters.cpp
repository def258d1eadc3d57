// An event in which a footballer joins the club if the club already has a certain other footballer
#include <iterator>

#include "trial/activities/Activities.h"

namespace club {
namespace {

// Two other footballers write at each event. After eight events, the first two write again.
constexpr const char* writers[][2] = {
    {"Olivanca3", "Eldergate4"},  {"Akosombra3", "Bjorkvinge4"}, {"Bragelino3", "Charbonnet4"},
    {"Dellavorna3", "Bozkirak4"}, {"Chukwandu3", "Coolamarra4"}, {"Gletscher3", "Dendervelt4"},
    {"Arrecife3", "Atlasoui4"},   {"Galdocha3", "Cinqueresi4"},
};
constexpr const char* kind = "TimeLimitLetter";

Value letters(const TrialClub& club) {
  const Value event = club.modeState(kind);  // empty when the event begins again
  if (!event.has("number")) event.set("number", club.modeState("playerLetters").add("eventCount", 1));
  const auto index = static_cast<size_t>(event["number"].num()) - 1;
  const Value rows = Value::list();
  Value wantedCid = club.player["cards"][0]["cid"];
  for (const char* writer : writers[index % std::size(writers)]) {
    const bool ownsWantedCard = club.players().has(wantedCid);
    rows.push({{"value", ownsWantedCard ? 1 : 0},
               {"condition", 1},
               {"conditionDesc", Value::record({{wantedCid, "Have this player in your club"}})},
               {"param", Value::record({{wantedCid, ownsWantedCard ? 1 : -1}})},
               {"contents", {{"card", makeItemList(writer)}}}});
    wantedCid = writer;
  }
  return {{"list", addRewardStatus(club, kind, rows)}};
}
REGISTER(ServerActivity,
         {kind, "Player Letters", "These players will join your club if you grant their wishes.", letters});

}  // namespace
}  // namespace club
