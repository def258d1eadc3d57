#include "features/cardDetail/Partners.h"

#include "core/Lang.h"
#include "game/Dimmed.h"
#include "game/card/CardFace.h"
#include "host/Labels.h"

namespace club::cardDetail {
namespace {

constexpr Color activeColor = rgb(94, 70, 9), inactiveColor = rgb(53, 53, 53);

}  // namespace

void PartnerCard::initView(const CardModel& card, bool isOwned) {
  const CardFace face = circleFaceOf(card);
  backside->sprite = face.frame;
  ribbon->sprite = face.ribbon;
  signIcon->sprite = face.sign;
  playerIcon->sprite = face.portrait;
  playerIcon->color = isOwned ? Color{} : dimmed;
  name->set(card.getName());
  name->gradient = face.name;
  mask->show(!isOwned);
  showBonus(0);
}

void PartnerCard::showBonus(double value) {
  shadow->show(value <= 0);
  add->show(value > 0);
  addValue->set("+" + Value(value).text());
}

void GroupRow::initView(const Value& group, const ChemistryGroup& chemistry) {
  chemicalName->set(group["chemicalName"]);
  plusValue->set("+" + Value(chemistry.bonus).text() + ' ' + trans("allAttribute"));
  plusValue->color = chemistry.isActive ? activeColor : inactiveColor;
  for (Image* image : {&*bg, &*leftBg, &*rightBg}) image->color = chemistry.isActive ? Color{} : dimmed;
  add->show(chemistry.isActive && chemistry.extra > 0);
  addValue->set(trans("extra_value") + Value(chemistry.extra).text());
  for (size_t i = 0; i < partnerCards_.size(); ++i) {
    PartnerCard& card = *partnerCards_[i];
    card.show(i < chemistry.partners.size());
    if (i >= chemistry.partners.size()) continue;
    const ChemistryGroup::Partner& partner = chemistry.partners[i];
    card.initView(CardModel::fromCatalogue(partner.cid), partner.isOwned);
    if (chemistry.isActive) card.showBonus(partner.strength.value);
    card.onClickIf([this] { return static_cast<bool>(clickPartner); },
                   [this, partner] { clickPartner(partner); });
  }
}

LABELS({"add/addValue", ""});

ICON_LABELS({"owner/mask", "(not owned)"}, {"bestPartner/mask", "(not owned)"}, {"owner/shadow", ""},
            {"bestPartner/shadow", ""}, {"chemicalView/mask", "(not owned)"}, {"group/mask", "(not owned)"},
            {"partner/mask", "(not owned)"}, {"chemicalView/shadow", ""}, {"group/shadow", ""},
            {"partner/shadow", ""});

}  // namespace club::cardDetail
