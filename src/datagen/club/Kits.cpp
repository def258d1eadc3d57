// The colours of shirts and crests
#include <algorithm>
#include <array>

#include "datagen/club/Tables.h"

namespace club::datagen {
namespace {

using Colors = std::array<std::string, 3>;

constexpr std::string_view black = "0.141,0.141,0.141,1.000", red = "0.690,0.047,0.047,1.000",
                           white = "0.803,0.803,0.803,1.000";

struct Shade {
  bool isLight, isDark;
};

Shade shadeOf(std::string_view hexColor) {
  const auto [min, max] = std::ranges::minmax(colorChannels(hexColor));
  const double saturation = max > 0 ? 1 - min / max : 0;
  return {saturation <= 0.3 && max >= 0.6, max < 0.3};
}

// The number must be readable on both main colours of the shirt.
std::string_view shirtNumberColor(const Colors& colors) {
  const Shade a = shadeOf(colors[0]), b = shadeOf(colors[1]);
  if ((a.isLight && b.isDark) || (a.isDark && b.isLight)) return red;
  return a.isLight || b.isLight ? black : white;
}

Value kit(const Colors& colors) {
  return {{"maskRedChannel", rgbaText(colors[0])},
          {"maskGreenChannel", rgbaText(colors[1])},
          {"maskBlueChannel", rgbaText(colors[2])},
          {"backNumColor", shirtNumberColor(colors)},
          {"trouNumColor", shadeOf(colors[2]).isLight ? black : white}};
}

Value shirt(World& world, const std::string& mask, const Colors& colors) {
  Value row = {{"mask", mask}};
  for (const auto& [member, value] : kit(colors).entries()) row.set(member, value);
  row.set("shirtName", "");
  row.set("FirstColor", rgbaText(colors[0]));
  row.set("SecondColor", rgbaText(colors[1]));
  row.set("MaskTex", world.table("ShirtMask")[mask]["auditorMask"]);
  return row;
}

struct Country {
  const char* name;
  Colors colors;
  const char* mask;
};
const Country countries[] = {
    {"Portugal", {"#8c1c2c", "#1c6b3a", "#8c1c2c"}, "Mask_01"},
    {"Netherlands", {"#f26b1d", "#ffffff", "#ffffff"}, "Mask_06"},
    {"France", {"#20368c", "#ffffff", "#c8202f"}, "Mask_07"},
    {"Italy", {"#1f5fbf", "#ffffff", "#ffffff"}, "Mask_08"},
    {"England", {"#f5f5f5", "#1c2a5e", "#1c2a5e"}, "Mask_15"},
    {"Spain", {"#c31b23", "#f4c21b", "#1d2a57"}, "Mask_16"},
};

Colors colorsOf(const Value& list) { return {list[0].text(), list[1].text(), list[2].text()}; }

struct CrestColor {
  const char *main, *second, *third;
};
constexpr CrestColor crestColors[] = {
    {"#c1121f", "#ffffff", "#780000"}, {"#003049", "#ffffff", "#669bbc"}, {"#1b7a43", "#ffffff", "#0b3d20"},
    {"#f2b705", "#1d1d1d", "#8a6800"}, {"#5a189a", "#f1e9ff", "#240046"}, {"#e85d04", "#ffffff", "#6a2c00"},
    {"#111111", "#f5f5f5", "#4a4a4a"}, {"#f5f5f5", "#111111", "#9a9a9a"}, {"#0096c7", "#ffffff", "#023e8a"},
    {"#1450a3", "#f2c14e", "#0b2a57"}, {"#7a1f3d", "#f4d58d", "#3d0f1e"}, {"#2a9d8f", "#ffffff", "#144f48"},
    {"#d00000", "#14213d", "#ffffff"}, {"#14213d", "#fca311", "#e5e5e5"}, {"#6b8e23", "#fff8dc", "#36480f"},
    {"#d6006e", "#ffffff", "#5c002f"}, {"#8c5e2a", "#e6d5b8", "#3f2a12"}, {"#87bfff", "#14213d", "#ffffff"},
    {"#3a5a40", "#dad7cd", "#1b2b1e"}, {"#ffd400", "#c1121f", "#7a0b14"}, {"#b7410e", "#fefae0", "#5a1f05"},
    {"#495057", "#ffd60a", "#212529"}, {"#00838f", "#f5f5f5", "#00363b"}, {"#9d4edd", "#10002b", "#e0aaff"},
};

}  // namespace

Value makeHomeShirtTable(World& world, Rng& rng) {
  std::vector<std::string> masks;
  for (const auto& [mask, row] : world.table("ShirtMask").entries())
    if (row["initial"].num() == 1) masks.push_back(mask.text());

  Value table = Value::record();
  for (const Country& country : countries)
    table.set("2016" + std::string(country.name), shirt(world, country.mask, country.colors));
  for (const Club& club : world.clubs)
    table.set(club.key, shirt(world, pick(rng, masks), {club.firstColor, club.secondColor, club.firstColor}));
  return table;
}

Value makeStarterClubShirtTable(World& world, Rng&) {
  Value table = Value::record();
  for (const Value& club : world.list("StarterClubs").items()) {
    const auto add = [&](const std::string& suffix, const Value& mask, const Colors& colors, bool isHome) {
      const Value row = shirt(world, mask.text(), colors);
      row.set("chestAd", club["chestAd"]);
      if (!isHome)
        for (const char* field : {"FirstColor", "SecondColor", "MaskTex"}) row.set(field, "");
      table.set(club["key"].text() + suffix, row);
    };
    const Colors homeColors = colorsOf(club["home"]), awayColors = colorsOf(club["away"]);
    add("Home", "Mask_01", homeColors, true);
    add("Home2", club["homeMask"], homeColors, true);
    // The two away kits exchange the shirt's second colour and the colour of the shorts.
    add("Away", "Mask_01", {awayColors[0], awayColors[2], awayColors[1]}, false);
    add("Away2", club["awayMask"], awayColors, false);
  }
  return table;
}

Value makeCrestColorTable(World&, Rng&) {
  Value table = Value::record();
  int id = 0;
  for (const auto& [main, second, third] : crestColors) {
    Value row = {
        {"redChannel", rgbaText(main)}, {"greenChannel", rgbaText(second)}, {"blueChannel", rgbaText(third)}};
    for (const auto& [member, value] : kit({main, second, third}).entries()) row.set(member, value);
    row.set("FirstColor", rgbaText(main));
    row.set("SecondColor", rgbaText(second));
    ++id;
    table.set(std::to_string(id), row);
  }
  return table;
}

}  // namespace club::datagen
