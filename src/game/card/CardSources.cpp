#include "game/card/CardSources.h"

#include "core/Tables.h"
#include "tessel/StoreKeys.h"

namespace club {
namespace {

constexpr int maxScoutLevel = 10, bestQuality = 7;

// `transferCondition` is "none", "condition", or the required scout level.
bool hasScoutLevel(const CardModel& card) {
  const double level = card.row["transferCondition"].num();
  return level >= 1 && level <= maxScoutLevel;
}

}  // namespace

Value getCardSources(const CardModel& card) { return tables()["CardAccess"][card.getCid()]["cardAccess"]; }

bool canGetFromDraws(const CardModel& card) {
  return card.getValid() && !card.row.has("outOfPrintTime") && !card.isPlusCard() &&
         card.row["packageWeight"].num() != 0;
}

bool canGetFromScouts(const CardModel& card) {
  return hasScoutLevel(card) && card.getCardQuality() != bestQuality;
}

// The table `Card` doesn't list other ways, so the quality decides.
bool canGetOtherwise(const CardModel& card) {
  const Value condition = card.row["transferCondition"];
  if (condition == "none") return false;
  if (condition == "condition") return true;
  const int quality = card.getCardQuality();
  return (quality == 4 && hasScoutLevel(card)) || quality == 5 || quality == 6;
}

bool isNeededForLetter(const Value& cid) {
  if (!tables()["LetterCards"].has(cid.text())) return false;
  for (const Value& letter : stored::FootballerLetters.get().items())
    if (letter["cond"]["card"].has(cid.text())) return false;
  return true;
}

Value getUsesInLetters(const CardModel& card) {
  const Value letters = Value::record();
  for (const auto& [id, letter] : tables()["Letter"].entries()) {
    const Value wantedCards = letter["finishCondition"]["card"];
    const bool isWanted = wantedCards.hasElement(card.getCid().text());
    letters.set(letter["ID"], !isWanted ? Value::record()
                                        : Value({{"rewardPlayer", letter["contents"]["card"][0]["id"]},
                                                 {"letterPlayer", wantedCards}}));
  }
  return letters;
}

}  // namespace club
