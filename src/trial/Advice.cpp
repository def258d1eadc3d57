// Suggests two ways to get stronger after a lost match. The suggestions change each time.
#include <algorithm>

#include "core/Tables.h"
#include "trial/Matches.h"

namespace club {
namespace {

enum ConditionType { Always = 1, ManagerLevel, GrownCard };

bool isOpen(const TrialClub& club, const Value& advice) {
  if (advice["jump"] == "PlayerLetter" && club.player["letter"]["list"].size() == 0) return false;
  const Value condition = advice["condition"];
  switch (advice["conditionType"].toint()) {
    case ManagerLevel: return club.info["lvl"].num() >= condition[0].num();
    case GrownCard:
      return std::ranges::any_of(club.player["cards"].elements(), [&](const Value& card) {
        return tables()["Card"][card["cid"]]["quality"].num() >= condition[0].num() &&
               card["upgrade"].num() >= condition[1].num();
      });
    default: return true;
  }
}

Value adviceFor(const TrialClub& club) {
  std::vector<Value> open;
  for (const auto& [id, advice] : tables()["LoseGuide"].entries())
    if (isOpen(club, advice)) open.push_back(id);
  const Value matches = club.modeState("matches"), both = Value::list();
  for (int i = 0; i < 2 && !open.empty(); ++i) {
    const double turn = matches["advice"].num();
    matches.set("advice", turn + 1);
    both.push(open[static_cast<size_t>(turn) % open.size()]);
  }
  return both;
}

REGISTER(AfterMatch, [](const TrialClub& club, const PlayedMatch& played, const Value& result) {
  if (!played.isWon() || result["settlement"]["isPass"] == false) result.set("loseGuide", adviceFor(club));
});

}  // namespace
}  // namespace club
