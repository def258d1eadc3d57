// The looks of footballers on the pitch
#include <limits>
#include <map>

#include "datagen/people/Tables.h"
#include "libs/Text.h"
#include "rules/Hair.h"

namespace club::datagen {
namespace {

// The client uses this look for footballers without one.
constexpr const char* fallback = "MPendrow01";

struct Skin {
  const char* body;
  std::vector<std::string> faces;
};
const std::map<char, Skin> skins = {
    {'A', {"A", {"FaceTexture9_A"}}},
    {'B',
     {"B",
      {"FaceTexture1_B", "FaceTexture3_B", "FaceTexture4_B", "FaceTexture5_B", "FaceTexture6_B",
       "FaceTexture7_B", "FaceTexture8_B", "FaceTexture10_B", "FaceTexture17_B", "FaceTexture23_B",
       "FaceTexture26_B", "FaceTexture27_B"}}},
    {'C', {"C", {"FaceTexture13_C", "FaceTexture14_C", "FaceTexture18_C"}}},
    {'D',
     {"D", {"FaceTexture21_D", "FaceTexture22_D", "FaceTexture24_D", "FaceTexture25_D", "FaceTexture28_D"}}},
    {'E', {"5", {"FaceTexture12_E", "FaceTexture15_E", "FaceTexture16_E"}}},
    {'F', {"6", {"FaceTexture2_F", "FaceTexture11_F", "FaceTexture19_F", "FaceTexture20_F"}}},
};

const std::map<std::string, std::string> hairColors = {
    {"black", "#120803"}, {"dark", "#2b1a10"}, {"brown", "#5a3a22"}, {"fair", "#9a6b3a"},
    {"blond", "#d2ac68"}, {"red", "#8f3f1c"},  {"grey", "#8d8d8a"},  {"bleached", "#ece2c4"},
};

// Skin types and hair colours are picked at random, so repeated ones are more likely.
struct Region {
  std::vector<std::string> nations;
  std::string skin;
  std::vector<std::string> hair;
};
const std::vector<Region> regions = {
    {{"Brazil", "Colombia", "Ecuador", "CostaRica"},
     "DDEEFFB",
     {"black", "black", "dark", "brown", "bleached"}},
    {{"Mexico", "Chile", "Paraguay"}, "DDDEE", {"black", "black", "dark"}},
    {{"Argentina", "Uruguay", "Spain", "Portugal", "Italy", "Greece", "Turkey", "Armenia", "POR", "ITA",
      "SPA"},
     "BBDDD",
     {"black", "dark", "dark", "brown", "brown", "grey"}},
    {{"England", "Wales", "Scotland", "Ireland", "NorthernIreland", "Australia", "ENG"},
     "AABBBBF",
     {"dark", "brown", "brown", "fair", "blond", "red"}},
    {{"France", "Belgium", "Netherlands", "FRA", "NED"},
     "ABBBDEFF",
     {"black", "dark", "brown", "fair", "blond"}},
    {{"Germany", "Austria", "Switzerland", "Poland", "Czech", "Slovakia", "Slovenia"},
     "AABBBB",
     {"dark", "brown", "fair", "fair", "blond"}},
    {{"Sweden", "Denmark", "Norway", "Iceland", "Estonia"},
     "AAABB",
     {"brown", "fair", "blond", "blond", "red"}},
    {{"Croatia", "Serbia", "Bosnia", "Montenegro", "Macedonia"}, "BBBD", {"black", "dark", "brown", "brown"}},
    {{"Egypt", "Algeria", "Morocco", "Tunisia"}, "DDEE", {"black", "black", "dark"}},
    {{"Ghana", "Nigeria", "Cameroon", "Senegal", "CotedIvoire", "Gabon", "CongoDR", "Kenya"},
     "FFFFFE",
     {"black", "black", "black", "bleached"}},
    {{"Japan", "SouthKorea", "China"}, "BBCC", {"black", "black", "black", "dark", "fair"}},
};

const std::map<std::string, std::string> uniqueFaces = {{"MOrlique", "FaceOrlique"},
                                                        {"MQvaristo", "FaceQvaristo"}};

const Region& regionOf(const std::string& nation) {
  for (const Region& region : regions)
    for (const std::string& name : region.nations)
      if (name == nation) return region;
  throw std::out_of_range("no looks for " + nation);
}

Value makeLook(const std::string& id, const std::string& nation, const std::string& kitName, int height,
               int build, Rng& rng) {
  const Region& region = regionOf(nation);
  const Skin& skin =
      skins.at(region.skin[static_cast<size_t>(rng.integer(0, static_cast<int>(region.skin.size()) - 1))]);
  const Hair& hair = hairs[rng.integer(0, static_cast<int>(std::size(hairs)) - 1)];
  const std::string hairId = *hair.mesh ? hair.mesh : "Hairless";  // an empty id means random hair
  const std::string& color = hairColors.at(pick(rng, region.hair));
  const std::string texture = pick(rng, skin.faces);
  const std::string face = rng.coin(0.5) ? "Face1" : "Face2";
  const bool hasBeard = rng.coin(0.3);
  const auto uniqueFace = uniqueFaces.find(id);
  return {{"bodyTextureID", skin.body},
          {"faceID", uniqueFace == uniqueFaces.end() ? face : uniqueFace->second},
          {"faceTextureID", texture},
          {"hairID", hairId},
          {"hairTextureID", hair.texture},
          {"hairColor", rgbaText(color)},
          {"isUseFaceHair", 0},
          {"faceHairTexID", ""},
          {"bodyHair", ""},
          {"beardID", hasBeard ? "Beard1" : ""},
          {"height", height},
          {"somatotype", build},
          {"kitName", kitName},
          {"name", ""}};
}

}  // namespace

Value makeFootballerLookTable(World& world, Rng& rng) {
  const Value profiles = world.list("Profiles"), styles = world.list("PlayingStyles");
  Rows rows;
  for (const CollectibleFootballer& footballer : world.people) {
    Rng footballerRng(static_cast<uint64_t>(rng.integer(0, std::numeric_limits<int>::max())));
    const Value profile = profiles[footballer.key], style = styles[profile["style"].text()];
    const int usualHeight = footballerRng.integer(style["height"][0].toint(), style["height"][1].toint());
    const int height = profile.has("height") ? profile["height"].toint() : usualHeight;
    const int build = pick(footballerRng, style["build"].elements()).toint();
    const std::string id = "M" + footballer.key;
    rows[id] = makeLook(id, footballer.nation, toUpperCase(footballer.key), height, build, footballerRng);
  }
  // Several footballers share each of these looks, so there is no name on the shirt.
  const std::string countries[] = {"POR", "NED", "FRA", "ITA", "ENG", "SPA"};
  for (const std::string& country : countries)
    for (int number = 1; number <= looksPerCountry; ++number) {
      const std::string id = "M" + country + twoDigits(number);
      rows[id] = makeLook(id, country, "", rng.integer(170, 194), rng.integer(1, 3), rng);
    }
  rows[fallback] = makeLook(fallback, "ENG", "", 180, 2, rng);
  return tableFromRows(rows);
}

}  // namespace club::datagen
