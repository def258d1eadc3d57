// Suggests ways to get stronger after an unsuccessful match.
#include <algorithm>

#include "core/Tables.h"
#include "trial/Matches.h"
#include "trial/SampleCard.h"
#include "trial/lineup/LineUps.h"

namespace club {
namespace {

constexpr const char* experienceAdvice = "Lose2";

enum ConditionType { Always = 1, ManagerLevel, UpgradedCard };

bool canRaiseAStarter(const TrialClub& club) {
  for (const auto& [position, pcid] : activeLineUp(club)["init"].entries()) {
    if (pcid == 0) continue;
    const Value card = club.requireCard(pcid);
    if (card["lvl"].num() < levelLimitOf(card)) return true;
  }
  return false;
}

bool isAvailable(const TrialClub& club, const Value& id, const Value& advice) {
  if (advice["jump"] == "PlayerLetter" && club.player["letter"]["list"].size() == 0) return false;
  if (id == experienceAdvice && !canRaiseAStarter(club)) return false;
  const Value condition = advice["condition"];
  switch (advice["conditionType"].toint()) {
    case ManagerLevel: return club.info["lvl"].num() >= condition[0].num();
    case UpgradedCard:
      return std::ranges::any_of(club.player["cards"].elements(), [&](const Value& card) {
        return tables()["Card"][card["cid"]]["quality"].num() >= condition[0].num() &&
               card["upgrade"].num() >= condition[1].num();
      });
    default: return true;
  }
}

Value adviceFor(const TrialClub& club) {
  std::vector<Value> available;
  for (const auto& [id, advice] : tables()["LoseGuide"].entries())
    if (isAvailable(club, id, advice)) available.push_back(id);
  const Value matches = club.modeState("matches"), chosen = Value::list();
  for (int i = 0; i < 2 && !available.empty(); ++i) {
    const double turn = matches["advice"].num();
    matches.set("advice", turn + 1);
    chosen.push(available[static_cast<size_t>(turn) % available.size()]);
  }
  return chosen;
}

REGISTER(AfterMatch, [](const TrialClub& club, const PlayedMatch& played, const Value& result) {
  if (!played.isWon() || result["settlement"]["isPass"] == false) result.set("loseGuide", adviceFor(club));
});

}  // namespace
}  // namespace club
