#include "features/cardDetail/Partners.h"

#include "core/Lang.h"
#include "features/cardDetail/Look.h"
#include "game/card/CardFace.h"
#include "host/Labels.h"

namespace club::cardDetail {
namespace {

constexpr Color countsColor = rgb(94, 70, 9), elseColor = rgb(53, 53, 53);

}  // namespace

void PartnerCard::initView(const CardModel& card, bool owned) {
  const CardFace face = circleFaceOf(card);
  backside->sprite = face.frame;
  ribbon->sprite = face.ribbon;
  signIcon->sprite = face.sign;
  playerIcon->sprite = face.portrait;
  playerIcon->color = owned ? Color{} : dimmed;
  name->set(card.getName());
  name->gradient = face.name;
  mask->show(!owned);
  showBonus(0);
}

void PartnerCard::showBonus(double value) {
  shadow->show(value <= 0);
  add->show(value > 0);
  addValue->set("+" + Value(value).text());
}

void GroupRow::initView(const Value& group, const ChemistryGroup& found) {
  chemicalName->set(group["chemicalName"]);
  plusValue->set("+" + Value(found.bonus).text() + ' ' + trans("allAttribute"));
  plusValue->color = found.isActive ? countsColor : elseColor;
  for (Image* part : {&*bg, &*leftBg, &*rightBg}) part->color = found.isActive ? Color{} : dimmed;
  add->show(found.isActive && found.extra > 0);
  addValue->set(trans("extra_value") + Value(found.extra).text());
  for (size_t i = 0; i < partnerCards_.size(); ++i) {
    PartnerCard& card = *partnerCards_[i];
    card.show(i < found.partners.size());
    if (i >= found.partners.size()) continue;
    const ChemistryGroup::Partner& one = found.partners[i];
    card.initView(CardModel::catalogue(one.cid), one.isOwned);
    if (found.isActive) card.showBonus(one.strength.value);
    card.onClickIf([this] { return static_cast<bool>(clickPartner); }, [this, one] { clickPartner(one); });
  }
}

ICON_LABELS({"owner/mask", "(not owned)"}, {"bestPartner/mask", "(not owned)"}, {"owner/shadow", ""},
            {"bestPartner/shadow", ""}, {"chemicalView/mask", "(not owned)"}, {"group/mask", "(not owned)"},
            {"partner/mask", "(not owned)"}, {"chemicalView/shadow", ""}, {"group/shadow", ""},
            {"partner/shadow", ""});

}  // namespace club::cardDetail
