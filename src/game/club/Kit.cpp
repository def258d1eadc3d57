#include "game/club/Kit.h"

#include <algorithm>
#include <cmath>

#include "core/Tables.h"
#include "game/account/PlayerInfoModel.h"
#include "game/club/KitColor.h"
#include "game/club/randomItem.h"

namespace club {
namespace {

constexpr const char *black = "0.141,0.141,0.141,1", *red = "0.690,0.047,0.047,1",
                     *white = "0.803,0.803,0.803,1";

constexpr const char* kitFields[] = {"mask",         "maskRedChannel", "maskGreenChannel", "maskBlueChannel",
                                     "backNumColor", "trouNumColor",   "chestAd"};

Value kitOf(const Value& row) {
  const Value kit = Value::record();
  for (const char* field : kitFields)
    if (!row[field].text().empty()) kit.set(field, row[field]);
  return kit;
}

Value mostDifferentKit(const char* table, const Value& kit) {
  const double hue = hsvOf(kit["maskRedChannel"]).hue;
  double most = -1;
  Value found;
  for (const auto& [id, row] : tables()[table].entries()) {
    const double hueDifference = std::abs(hsvOf(row["maskRedChannel"]).hue - hue);
    const double distance = std::min(hueDifference, 360 - hueDifference);
    if (distance <= most) continue;
    most = distance;
    found = row;
  }
  return kitOf(found);
}

constexpr double maxDarkValue = 0.3;
enum class Shade { Dark, Medium, Light };
Shade shadeOf(const Value& color) {
  if (isPale(color)) return Shade::Light;
  return hsvOf(color).value < maxDarkValue ? Shade::Dark : Shade::Medium;
}

const char* numberColorOn(Shade first, Shade second) {
  const auto isEither = [&](Shade shade) { return first == shade || second == shade; };
  if (isEither(Shade::Light)) return isEither(Shade::Dark) ? red : black;
  return white;
}

}  // namespace

Value kitFrom(const char* table, const Value& id) {
  const Value row = tables()[table][id];
  return row.isRecord() ? kitOf(row) : Value();
}

Value spectatorColorsFrom(const Value& row) {
  return {
      {"firstColor", row["FirstColor"]}, {"secondColor", row["SecondColor"]}, {"maskTex", row["MaskTex"]}};
}

bool hasLargeSecondColor(const Value& mask) { return tables()["ShirtMask"][mask]["assistColour"] == 1; }

Value kitInCrestColors(const Value& colorId) {
  const Value kit = kitOf(tables()["TeamLogoColor"][colorId.text()]);
  kit.set("colorId", colorId.text());
  return kit;
}

Value initialKitPatternIds() {
  const Value ids = Value::list();
  for (const auto& [id, pattern] : tables()["ShirtMask"].entries())
    if (pattern["initial"] == 1) ids.push(id);
  return ids;
}

Value keeperKitFor(const Value& kit) { return mostDifferentKit("GKShirt", kit); }
Value awayKitFor(const Value& kit) { return mostDifferentKit("AwayShirt", kit); }

void setReadableNumberColors(const Value& kit) {
  kit.set("backNumColor", numberColorOn(shadeOf(kit["maskRedChannel"]), shadeOf(kit["maskGreenChannel"])));
  kit.set("trouNumColor", shadeOf(kit["maskBlueChannel"]) == Shade::Light ? black : white);
}

// The icons with odd numbers show kits of outfield footballers. The next icon shows their goalkeeper's kit.
void pickRandomKitIcons(Kits& kits) {
  const int outfield = 2 * host().random.integer(1, 3) - 1;
  kits.small = "Npc" + std::to_string(outfield);
  kits.gkSmall = "Npc" + std::to_string(outfield + 1);
}

Value spectatorColorsFor(const Value& kit) {
  const Value colors = tables()["TeamLogoColor"][kit["colorId"].text()];
  if (!colors.isRecord()) return {};
  return {{"firstColor", colors["FirstColor"]},
          {"secondColor", colors["SecondColor"]},
          {"maskTex", tables()["ShirtMask"][kit["mask"]]["auditorMask"]}};
}

Value plainSpectatorColorsFor(const Value& kit) {
  return {{"maskTex", "SpectatorsMask1"},
          {"firstColor", kit["maskRedChannel"]},
          {"secondColor", kit["maskGreenChannel"]}};
}

// ---- All kits of a club ----

namespace {

Kits kitsInCrestColors(const Value& crest, bool sharesRandomPattern) {
  Kits kits;
  kits.home = kitInCrestColors(crest["colorId"]);
  kits.home.set("mask", randomItem(initialKitPatternIds()));
  kits.away = awayKitFor(kits.home);
  if (sharesRandomPattern) kits.away.set("mask", kits.home["mask"]);
  kits.spectators = spectatorColorsFor(kits.home);
  pickRandomKitIcons(kits);
  return kits;
}

Kits presetKits(const Value& crest, bool sharesRandomPattern) {
  const Value team = tables()["InitTeam"][crest], home = tables()["InitShirt"][team["homeKit"]];
  Kits kits{.home = kitOf(home),
            .away = kitOf(tables()["InitShirt"][team["awayKit"]]),
            .small = team["small"],
            .gkSmall = team["gkSmall"],
            .spectators = spectatorColorsFrom(home)};
  if (!sharesRandomPattern) return kits;
  const Value pattern = randomItem(initialKitPatternIds());
  for (const Value& kit : {kits.home, kits.away}) {
    kit.set("mask", pattern);
    setReadableNumberColors(kit);
  }
  return kits;
}

}  // namespace

Kits kitsFor(const Value& crest, bool sharesRandomPattern) {
  Kits kits = crest.isRecord() ? kitsInCrestColors(crest, sharesRandomPattern)
                               : presetKits(crest, sharesRandomPattern);
  kits.homeGk = keeperKitFor(kits.home);
  kits.awayGk = keeperKitFor(kits.away);
  return kits;
}

Kits currentKits() {
  const PlayerInfoModel me;
  return {.home = me.getTeamUniform(UniformType::Home),
          .away = me.getTeamUniform(UniformType::Away),
          .homeGk = me.getTeamUniform(UniformType::HomeGk),
          .awayGk = me.getTeamUniform(UniformType::AwayGk),
          .small = me.getSmallTeamUniform(),
          .gkSmall = me.data["shirt"]["gkSmall"],
          .spectators = me.getSpectators()};
}

void setCurrentKits(const Kits& kits) {
  const PlayerInfoModel me;
  me.setTeamUniform(UniformType::Home, kits.home);
  me.setTeamUniform(UniformType::Away, kits.away);
  me.setTeamUniform(UniformType::HomeGk, kits.homeGk);
  me.setTeamUniform(UniformType::AwayGk, kits.awayGk);
  me.setSmallTeamUniform(kits.small);
  me.setGkSmallTeamUniform(kits.gkSmall);
  me.setSpectators(kits.spectators);
}

}  // namespace club
