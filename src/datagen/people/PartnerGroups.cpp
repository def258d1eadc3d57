#include "datagen/people/PartnerGroups.h"

#include <array>

#include "datagen/people/Tables.h"

namespace club::datagen {
namespace {

constexpr std::array bonusByPartnerCount = {0, 0, 35, 40, 45, 50};
constexpr int lowestGroupQuality = 4;

std::vector<std::string> cardsOf(const CollectibleFootballer& footballer) {
  std::vector<std::string> ids;
  for (const int quality : footballer.qualities)
    if (quality >= lowestGroupQuality) ids.push_back(footballer.cardId(quality));
  return ids;
}

}  // namespace

std::vector<PartnerGroup> partnerGroups(World& world) {
  std::vector<PartnerGroup> groups;
  for (const Value& row : world.list("Friends").items()) {
    PartnerGroup group{row["name"].text(), {}};
    for (const Value& key : row["people"].items()) group.people.push_back(&world.footballer(key.view()));
    groups.push_back(std::move(group));
  }
  return groups;
}

std::string chemistrySkillId(const std::string& cardId) { return "C" + cardId; }

// The partners' best cards form one group, their second-best cards the next group, and so on.
Value makeChemistryGroupTable(World& world, Rng&) {
  constexpr size_t minGroupSize = 3;
  Rows rows;
  int id = 0;
  for (const PartnerGroup& group : partnerGroups(world))
    for (size_t rank = 0;; ++rank) {
      std::vector<std::string> cards;
      for (const CollectibleFootballer* footballer : group.people)
        if (const auto footballerCards = cardsOf(*footballer); rank < footballerCards.size())
          cards.push_back(footballerCards[rank]);
      if (cards.size() < minGroupSize) break;
      for (const std::string& card : cards) {
        Value partners = Value::list();
        for (const std::string& partner : cards)
          if (partner != card) partners.push(partner);
        ++id;
        rows[card] = Value::list({{{"ID", id},
                                   {"chemicalBonus", bonusByPartnerCount.at(partners.size())},
                                   {"chemicalName", group.name},
                                   {"cids", partners}}});
      }
    }
  return tableFromRows(rows);
}

}  // namespace club::datagen
