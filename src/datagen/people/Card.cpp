// The footballers' cards. A footballer can have one card of each quality, all with the same playing style.
#include <algorithm>
#include <array>
#include <cmath>
#include <functional>
#include <map>
#include <set>

#include "datagen/people/EquipmentPlanner.h"
#include "datagen/people/FootballerTraits.h"
#include "datagen/people/PartnerGroups.h"
#include "datagen/people/Tables.h"

namespace club::datagen {
namespace {

struct Quality {
  int attributes;  // average sum of the five attributes at level 1; cards vary by up to 10%
  int cheapest, dearest;
  int potential;
  int pieces, universalPieces;
  int mysteryPrice;  // the store agent's price in diamonds; 0 if he never offers these cards
  double scouted;    // fraction of this quality's cards that scouts can find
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
constexpr int mostSkills = 6;

const std::map<std::string, std::string> nationNames = {
    {"CotedIvoire", "Ivory Coast"}, {"SouthKorea", "South Korea"}, {"NorthernIreland", "Northern Ireland"},
    {"CostaRica", "Costa Rica"},    {"CongoDR", "DR Congo"},       {"Czech", "Czech Republic"},
};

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

// Returns four ids from the table `Grid`: those of the strongest attributes. Outfield players use ids 1 to 5,
// and goalkeepers use 6 to 10.
Value gridOf(const Shares& shares, bool keeps) {
  constexpr const char* outfield[] = {"1", "2", "3", "5", "4"};
  std::array<int, attributeCount> order = {0, 1, 2, 3, 4};
  std::ranges::sort(order, std::greater{}, [&](int attribute) { return shares[attribute]; });
  Value grid = Value::list();
  for (int slot = 0; slot < 4; ++slot)
    grid.push(keeps ? std::to_string(6 + order[slot]) : std::string(outfield[order[slot]]));
  return grid;
}

Value skillList(const FootballerTraits& player, int quality, bool hasPartners) {
  const bool chemistry = hasPartners && quality >= minQualityForChemistry;
  const int own = std::min(quality, mostSkills) - (chemistry ? 1 : 0);
  Value skills = listOf({player.skills.begin(), player.skills.begin() + own});
  if (chemistry) skills.push(chemistrySkillId(player.footballer.cardId(quality)));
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
  const auto nationName = nationNames.find(footballer.nation);
  // A plus card shows the footballer in his best season. Special cards can't be drawn or scouted.
  const Value season = player.profile["plus"];
  const bool plus = season["quality"].num() == quality;
  const bool special = plus || (quality == 7 && footballer.qualities.size() == 1);
  const double strength = plus ? 1 : player.strength;

  Value row = {{"ID", id},
               {"baseID", footballer.key},
               {"name", footballer.given + " " + footballer.key},
               {"name2", footballer.key},
               {"nation", nationName == nationNames.end() ? footballer.nation : nationName->second},
               {"nationIcon", footballer.nation},
               {"quality", quality},
               {"qualitySpecial", plus ? 1 : 0},
               {"mainPosition", linesOf(footballer.positions)},
               {"position", listOf(footballer.positions)},
               {"foot", player.foot},
               {"birthday", player.birthday},
               {"profile", plus ? season["profile"] : player.profile["profile"]},
               {"pictureID", id},
               {"modelID", "M" + footballer.key}};
  distributeAttributes(row, static_cast<int>(std::lround(level.attributes * (1 + 0.1 * strength))),
                       player.shares, footballer.isGoalkeeper());
  row.set("grouthType", growthOf(player));
  row.set("skill", skillList(player, quality, hasPartners));
  row.set("grid", gridOf(player.shares, footballer.isGoalkeeper()));
  row.set("equipBase", equipment.plan(quality, player.rng));

  const double price = level.cheapest + (level.dearest - level.cheapest) * (strength + 1) / 2;
  row.set("price", std::lround(price / priceStep) * priceStep);
  row.set("potential", level.potential);
  row.set("cardPiece", level.pieces);
  row.set("generalPiece", level.universalPieces);
  row.set("mysteryPrice", level.mysteryPrice);
  row.set("packageWeight", special ? 0 : 100);

  const bool scouted = player.rng.coin(level.scouted) && !special;
  const int scoutLevel = player.rng.integer(level.firstScoutLevel, level.lastScoutLevel);
  row.set("transferCondition", special ? "condition" : scouted ? std::to_string(scoutLevel) : "none");
  row.set("transferWeight", scouted ? 100 : 0);
  row.set("numberPriority", quality);
  row.set("numberPreference", listOf(player.numbers));
  row.set("valid", 1);
  return row;
}

}  // namespace

Value makeCardTable(World& world, Rng& rng) {
  const Value profiles = world.list("Profiles"), styles = world.list("PlayingStyles");
  const Value models = world.table("CardModel");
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
      rows[footballer.cardId(quality)] = row;
    }
  }
  return tableFromRows(rows);
}

}  // namespace club::datagen
