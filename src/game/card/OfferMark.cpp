#include "game/card/OfferMark.h"

#include "core/Tables.h"
#include "game/account/PlayerCardsMapModel.h"
#include "game/card/CardPartners.h"
#include "game/card/CardSources.h"

namespace club {

std::string idOfLetterAskingFor(const Value& cid) { return tables()["LetterCards"][cid.text()][0].text(); }

OfferMark offerMark(const Value& cid) {
  if (PlayerCardsMapModel().isExistCardID(cid)) return OfferMark::None;
  if (isNeededForLetter(cid)) return OfferMark::Letter;
  if (getBestPartnerInTeams().contains(cid.text())) return OfferMark::BestPartner;
  return getChemicalCidsInTeams().contains(cid.text()) ? OfferMark::Chemistry : OfferMark::None;
}

}  // namespace club
