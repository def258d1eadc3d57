// The footballers' cards, with their attributes, skills and prices
#include <algorithm>
#include <array>
#include <cmath>
#include <functional>
#include <set>

#include "datagen/people/EquipmentPlanner.h"
#include "datagen/people/FootballerTraits.h"
#include "datagen/people/PartnerGroups.h"
#include "datagen/people/Tables.h"

namespace club::datagen {
using namespace sides;

namespace {

struct Quality {
  int attributeSum;  // average at level 1
  int minPrice, maxPrice;
  int potential;
  int pieces, universalPieces;
  int mysteryPrice;     // what the agent in the store charges, in diamonds
  double scoutedShare;  // fraction of this quality's cards that scouts can find
  int firstScoutLevel, lastScoutLevel;
};
constexpr Quality qualities[] = {
    {},
    {12, 50000, 90000, 0, 10, 5, 0, 1, 1, 1},
    {18, 120000, 220000, 0, 20, 10, 0, 1, 1, 3},
    {27, 300000, 550000, 0, 30, 20, 0, 0.8, 2, 5},
    {40, 750000, 1300000, 250, 50, 50, 400, 0.6, 4, 8},
    {60, 1800000, 3000000, 900, 80, 150, 1800, 0.35, 7, 10},
    {85, 4200000, 6000000, 1900, 120, 400, 8000, 0.12, 9, 10},
    {115, 8000000, 10000000, 4000, 200, 1000, 0, 0, 0, 0},
};
constexpr int priceStep = 10000;
constexpr int maxSkills = 6;

const char* lineOf(const std::string& position) {
  if (position == "GK") return "GK";
  if (position.front() == 'F') return "FW";
  return position == "DL" || position == "DC" || position == "DR" ? "DF" : "MF";
}

std::string linesOf(const std::vector<std::string>& positions) {
  std::string lines;
  for (const std::string& position : positions)
    if (lines.find(lineOf(position)) == lines.npos)
      lines += (lines.empty() ? "" : "#") + std::string(lineOf(position));
  return lines;
}

Value listOf(const std::vector<std::string>& texts) {
  Value list = Value::list();
  for (const std::string& text : texts) list.push(text);
  return list;
}

// Returns the strongest attributes, as ids in the table `Grid`.
Value gridOf(const Shares& shares, bool isGoalkeeper) {
  constexpr const char* outfieldIds[] = {"1", "2", "3", "5", "4"};  // in the order of `NormalPlayerAttribute`
  std::array<int, attributeSetSize> order = {0, 1, 2, 3, 4};
  std::ranges::sort(order, std::greater{}, [&](int attribute) { return shares[attribute]; });
  Value grid = Value::list();
  for (int slot = 0; slot < 4; ++slot)
    grid.push(isGoalkeeper ? std::to_string(6 + order[slot]) : std::string(outfieldIds[order[slot]]));
  return grid;
}

Value skillList(const FootballerTraits& player, int quality, bool hasPartners) {
  const bool hasChemistry = hasPartners && quality >= minQualityForChemistrySkill;
  const int ownSkillCount = std::min(quality, maxSkills) - (hasChemistry ? 1 : 0);
  Value skills = listOf({player.skills.begin(), player.skills.begin() + ownSkillCount});
  if (hasChemistry) skills.push(chemistrySkillId(player.footballer.cardId(quality)));
  return skills;
}

const char* growthOf(const FootballerTraits& player) {
  const auto& [pass, dribble, shoot, intercept, steal] = player.shares;
  return !player.footballer.isGoalkeeper() && dribble + shoot > intercept + steal ? "A" : "D";
}

Value cardRow(FootballerTraits& player, int quality, bool hasPartners, const EquipmentPlanner& equipment) {
  const CollectibleFootballer& footballer = player.footballer;
  const Quality& level = qualities[quality];
  const std::string id = footballer.cardId(quality);
  const Value plusCard = player.profile["plus"];
  const bool isPlus = plusCard["quality"].num() == quality;
  // Special cards are neither in packs nor on the transfer market.
  const bool isSpecial = isPlus || (quality == 7 && footballer.qualities.size() == 1);
  const double strength = isPlus ? 1 : player.strength;

  Value row = {{"ID", id},
               {"baseID", footballer.key},
               {"name", footballer.givenName + " " + footballer.key},
               {"name2", footballer.key},
               {"nation", footballer.nation},
               {"nationIcon", footballer.nation},
               {"quality", quality},
               {"qualitySpecial", isPlus ? 1 : 0},
               {"mainPosition", linesOf(footballer.positions)},
               {"position", listOf(footballer.positions)},
               {"foot", player.foot},
               {"birthday", player.birthday},
               {"profile", isPlus ? plusCard["profile"] : player.profile["profile"]},
               {"pictureID", id},
               {"modelID", "M" + footballer.key}};
  distributeAttributes(row, static_cast<int>(std::lround(level.attributeSum * (1 + 0.1 * strength))),
                       player.shares, footballer.isGoalkeeper());
  row.set("grouthType", growthOf(player));
  row.set("skill", skillList(player, quality, hasPartners));
  row.set("grid", gridOf(player.shares, footballer.isGoalkeeper()));
  row.set("equipBase", equipment.plan(quality, player.rng));

  const double price = level.minPrice + (level.maxPrice - level.minPrice) * (strength + 1) / 2;
  row.set("price", std::lround(price / priceStep) * priceStep);
  row.set("potential", level.potential);
  row.set("cardPiece", level.pieces);
  row.set("generalPiece", level.universalPieces);
  row.set("mysteryPrice", level.mysteryPrice);
  row.set("packageWeight", isSpecial ? 0 : 100);

  const bool isScouted = player.rng.coin(level.scoutedShare) && !isSpecial;
  const int scoutLevel = player.rng.integer(level.firstScoutLevel, level.lastScoutLevel);
  row.set("transferCondition", isSpecial ? "condition" : isScouted ? std::to_string(scoutLevel) : "none");
  row.set("transferWeight", isScouted ? 100 : 0);
  row.set("numberPriority", quality);
  row.set("numberPreference", listOf(player.numbers));
  row.set("valid", 1);
  return row;
}

}  // namespace

Value makeCardTable(World& world, Rng& rng) {
  const Value profiles = world.list("Profiles"), styles = world.list("PlayingStyles");
  const Value models = world.table("CardModel"), nations = world.table("Nation");
  const EquipmentPlanner equipment(world);
  std::set<const CollectibleFootballer*> partners;
  for (const PartnerGroup& group : partnerGroups(world))
    partners.insert(group.people.begin(), group.people.end());

  Rows rows;
  for (const CollectibleFootballer& footballer : world.people) {
    const Value profile = profiles[footballer.key];
    FootballerTraits player = makeFootballerTraits(footballer, profile, styles[profile["style"].text()], rng);
    for (const int quality : footballer.qualities) {
      const Value row = cardRow(player, quality, partners.contains(&footballer), equipment);
      row.set("height", models["M" + footballer.key]["height"]);
      if (const Value name = nations[footballer.nation]["fullName"]; !name.isAbsent())
        row.set("nation", name);
      rows[footballer.cardId(quality)] = row;
    }
  }
  return tableFromRows(rows);
}

}  // namespace club::datagen
