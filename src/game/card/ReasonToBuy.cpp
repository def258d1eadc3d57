#include "game/card/ReasonToBuy.h"

#include "core/Tables.h"
#include "game/account/PlayerCardsMapModel.h"
#include "game/card/CardPartners.h"
#include "game/card/CardSources.h"

namespace club {

std::string idOfLetterAskingFor(const Value& cid) { return tables()["LetterCards"][cid.text()][0].text(); }

ReasonToBuy reasonToBuy(const Value& cid) {
  if (PlayerCardsMapModel().ownsCard(cid)) return ReasonToBuy::None;
  if (isNeededForLetter(cid)) return ReasonToBuy::Letter;
  if (getBestPartnersOfStarters().contains(cid.text())) return ReasonToBuy::BestPartner;
  return getChemistryPartnersOfStarters().contains(cid.text()) ? ReasonToBuy::Chemistry : ReasonToBuy::None;
}

}  // namespace club
