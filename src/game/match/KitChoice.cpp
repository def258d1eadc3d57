#include "game/match/KitChoice.h"

#include <algorithm>
#include <vector>

#include "core/Tables.h"
#include "game/club/Kit.h"
#include "game/club/KitColor.h"
#include "libs/Debug.h"
#include "rules/MatchConstants.h"

namespace club::match {
namespace {

using enum MatchUseShirtType;

struct Outfit {
  Value shirt, gkShirt;
};

// Combinations of kits to try, in this order. The visiting team changes its kit first.
struct Choice {
  MatchUseShirtType own, opponent;
};
constexpr Choice homeChoices[] = {{HOME, HOME}, {HOME, AWAY}, {AWAY, HOME}, {AWAY, AWAY}},
                 awayChoices[] = {{HOME, HOME}, {AWAY, HOME}, {HOME, AWAY}, {AWAY, AWAY}};

Outfit whiteBackup() { return {kitFrom("AwayShirt", "AwayWhite"), kitFrom("GKShirt", "menjiang1")}; }
Outfit blueBackup() { return {kitFrom("AwayShirt", "AwayBlue"), kitFrom("GKShirt", "menjiang2")}; }

// ---- Comparing kits ----

using Colors = std::vector<Value>;

Value mainColor(const Value& kit) { return kit["maskRedChannel"]; }
Colors largeColors(const Value& kit) {
  if (!hasLargeSecondColor(kit["mask"])) return {mainColor(kit)};
  return {mainColor(kit), kit["maskGreenChannel"]};
}

bool isCloseToAny(const Value& color, const Colors& others) {
  return std::ranges::any_of(others,
                             [&](const Value& otherColor) { return areColorsSimilar(color, otherColor); });
}

// ---- The kits of a team ----

bool isFilled(const Value& record) { return record.isRecord() && record.size() > 0; }

struct Wardrobe {
  Outfit home, away;
  Value spectators{};

  const Outfit& operator[](MatchUseShirtType type) const { return type == HOME ? home : away; }
};

Outfit makeOutfit(const Value& shirt, const Value& gkShirt = {}) {
  const Value kit = isFilled(shirt) ? shirt : whiteBackup().shirt;
  return {kit, isFilled(gkShirt) ? gkShirt : keeperKitFor(kit)};
}

Wardrobe ownWardrobe(const Value& team) {
  return {makeOutfit(team["homeShirt"], team["homeGkShirt"]),
          makeOutfit(team["awayShirt"], team["awayGkShirt"])};
}

Value presetClubOf(const Value& team) {
  return team["teamType"] == TeamType::ROBOT ? tables()["InitTeam"][team["robotID"]] : Value();
}

// `homeShirt` is a kit, or the id of a kit.
Wardrobe opponentWardrobe(const Value& team) {
  if (const Value preset = presetClubOf(team); preset.isRecord())
    return {makeOutfit(kitFrom("InitShirt", preset["homeKit"])),
            makeOutfit(kitFrom("InitShirt", preset["awayKit"])),
            spectatorColorsFrom(tables()["InitShirt"][preset["homeKit"]])};
  const Value shirt = team["homeShirt"];
  if (isFilled(shirt)) return {makeOutfit(shirt), makeOutfit(team["awayShirt"])};
  const Value home = kitFrom("HomeShirt", shirt);
  if (home.isAbsent()) return {makeOutfit({}), makeOutfit(team["awayShirt"])};
  return {makeOutfit(home), makeOutfit(awayKitFor(home)), spectatorColorsFrom(tables()["HomeShirt"][shirt])};
}

// ---- Choosing kits ----

void changeKeeperKit(Value& gkShirt, const Colors& others) {
  for (const auto& [id, row] : tables()["GKShirt"].entries()) {
    if (isCloseToAny(mainColor(row), others)) continue;
    gkShirt = kitFrom("GKShirt", id);
    return;
  }
}

void tellKeepersApart(Outfit& own, Outfit& opponent) {
  const Value ownColor = mainColor(own.shirt), opponentColor = mainColor(opponent.shirt);
  if (areColorsSimilar(mainColor(own.gkShirt), opponentColor))
    changeKeeperKit(own.gkShirt, {ownColor, opponentColor});
  const Value keeperColor = mainColor(own.gkShirt);
  if (isCloseToAny(mainColor(opponent.gkShirt), {ownColor, keeperColor}))
    changeKeeperKit(opponent.gkShirt, {ownColor, opponentColor, keeperColor});
}

void wear(const Value& team, const Outfit& worn) {
  team.set("currentUseShirt", worn.shirt);
  team.set("currentUseGKShirt", worn.gkShirt);
}

void setSpectators(const Value& team, const Value& kit) {
  if (!isFilled(team["spectators"])) team.set("spectators", plainSpectatorColorsFor(kit));
}

}  // namespace

bool areShirtsSimilar(const Value& a, const Value& b) {
  const Colors others = largeColors(b);
  return std::ranges::any_of(largeColors(a), [&](const Value& color) { return isCloseToAny(color, others); });
}

void chooseKits(const Value& match) {
  const Value player = match["player"], opponent = match["opponent"];
  const Wardrobe own = ownWardrobe(player), other = opponentWardrobe(opponent);
  if (const Value preset = presetClubOf(opponent); preset.isRecord()) opponent.set("logo", preset["logo"]);
  const bool isHome = match["baseInfo"]["home"] == Ground::Home;

  Choice chosen{BACKUP, BACKUP};
  Outfit ownWorn = isHome ? whiteBackup() : blueBackup(), otherWorn = isHome ? blueBackup() : whiteBackup();
  for (const Choice& choice : isHome ? homeChoices : awayChoices) {
    if (areShirtsSimilar(own[choice.own].shirt, other[choice.opponent].shirt)) continue;
    chosen = choice;
    ownWorn = own[choice.own];
    otherWorn = other[choice.opponent];
    break;
  }
  tellKeepersApart(ownWorn, otherWorn);
  echo("kits", static_cast<int>(chosen.own), static_cast<int>(chosen.opponent));

  wear(player, ownWorn);
  wear(opponent, otherWorn);
  player.set("useShirtType", static_cast<int>(chosen.own));
  opponent.set("useShirtType", static_cast<int>(chosen.opponent));
  if (!other.spectators.isAbsent()) opponent.set("spectators", other.spectators);
  setSpectators(player, own.home.shirt);
  setSpectators(opponent, other.home.shirt);
}

// ---- A special club ----

void setSpecificTeamShirt(const Value& team, const Value& club) {
  const Value look = tables()["SpecificTeamData"][club].clone();
  if (!look.isRecord()) return;
  for (const char* field : {"logo", "homeShirt", "awayShirt", "spectators", "nameNumType", "printingStyle"})
    team.set(field, look[field]);
}

// ---- A scripted match ----

namespace {

Value plainKit(const char* color, const char* numbers) {
  return {{"mask", "1"},
          {"maskRedChannel", color},
          {"maskGreenChannel", color},
          {"maskBlueChannel", color},
          {"backNumColor", numbers},
          {"trouNumColor", numbers}};
}

Value playerKits() {
  constexpr const char *navy = "0.067, 0.102, 0.169, 1.000", *white = "1.000, 1.000, 1.000, 1.000";
  const Value home = {
      {"mask", "Mask_31"},       {"maskRedChannel", navy}, {"maskGreenChannel", "0.449, 0.013, 0.183, 1.000"},
      {"maskBlueChannel", navy}, {"backNumColor", white},  {"trouNumColor", white},
      {"chestAd", "ondrixwhite"}};
  const Value keeper = plainKit("0,0,0,1", "0.7,0.7,0.7,1");
  keeper.set("chestAd", "ondrixwhite");
  return {{"logo", "TavelorPlayer"},
          {"homeShirt", home},
          {"awayShirt", plainKit("0.7,0.7,0.7,1", "0,0,0,1")},
          {"homeGkShirt", keeper}};
}

Value opponentKits() {
  constexpr const char* white = "1.000, 1.000, 1.000, 1.000";
  return {{"logo", "OskavelPlayer"},
          {"homeShirt",
           {{"mask", "1"},
            {"maskRedChannel", "0.596,0.092,0.165,0.000"},
            {"maskGreenChannel", "0.162,0.201,0.596,0.000"},
            {"maskBlueChannel", "0.592,0.090,0.165,0.000"},
            {"backNumColor", white},
            {"trouNumColor", white}}},
          {"awayShirt", plainKit("0,0,0,1", "0.7,0.7,0.7,1")},
          {"homeGkShirt", plainKit("0.7,0.7,0.7,1", "0,0,0,1")}};
}

}  // namespace

void setFixedKits(const Value& match) {
  for (const auto& [team, kits] :
       {std::pair{match["player"], playerKits()}, std::pair{match["opponent"], opponentKits()}}) {
    for (const auto& [field, value] : kits.entries())
      if (!team.has(field)) team.set(field, value);
    wear(team, {team["homeShirt"], team["homeGkShirt"]});
    setSpectators(team, team["homeShirt"]);
  }
}

}  // namespace club::match
