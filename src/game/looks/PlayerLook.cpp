#include "game/looks/PlayerLook.h"

#include <algorithm>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "core/Tables.h"
#include "game/club/randomItem.h"
#include "host/Host.h"
#include "libs/Text.h"
#include "rules/Hair.h"

namespace club {
namespace {

// ---- Options for random looks ----

constexpr const char* faceMeshes[] = {"Face1", "Face2", "FaceOrlique", "FaceQvaristo"};

constexpr const char* somatotypes[] = {"Thin", "Normal", "Strong"};

// The faces available for each skin colour. Face 9 of skin A is "FaceTexture9_A".
struct Skin {
  std::string_view codes;  // values of `bodyTextureID`, each a single character
  char letter;
  std::vector<int> faces;
};
const Skin& skinOf(const std::string& code) {
  static const Skin skins[] = {
      {"1A", 'A', {9}},          {"2B", 'B', {1, 3, 4, 5, 6, 7, 8, 10, 17, 23, 26, 27}},
      {"3C", 'C', {13, 14, 18}}, {"4D", 'D', {21, 22, 24, 25, 28}},
      {"5E", 'E', {12, 15, 16}}, {"6", 'F', {2, 11, 19, 20}}};
  for (const Skin& skin : skins)
    if (code.size() == 1 && skin.codes.find(code) != std::string_view::npos) return skin;
  return skins[1];  // an unknown code gets skin B
}

std::string pickFaceTexture(const Skin& skin) {
  return "FaceTexture" + std::to_string(randomItem(skin.faces)) + '_' + skin.letter;
}

const char* textureOf(const std::string& hairMesh) {
  const auto* hair = std::ranges::find(hairs, hairMesh, &Hair::mesh);
  return hair == std::end(hairs) ? "" : hair->texture;
}

// ---- A card's model ----

PlayerModelData lookOf(const Value& row) {
  const auto fieldOr = [&](const char* field, auto makeDefault) {
    const std::string id = row[field].text();
    return id.empty() ? std::string(makeDefault()) : id;
  };
  const std::string skin = row["bodyTextureID"].text(), hairColor = row["hairColor"].text();
  PlayerModelData look;
  look.hairMesh = fieldOr("hairID", [] { return randomItem(hairs).mesh; });
  look.hairTexture = fieldOr("hairTextureID", [&] { return textureOf(look.hairMesh); });
  look.faceMesh = fieldOr("faceID", [] { return randomItem(faceMeshes); });
  look.bodyTexture = "Body" + skin;
  look.faceTexture = fieldOr("faceTextureID", [&] { return pickFaceTexture(skinOf(skin)); });
  look.removesFaceHair = row["isUseFaceHair"] == 1;
  look.faceHairTexID = row["faceHairTexID"].text();
  look.bodyHairTexture = row["bodyHair"].text();
  look.beardTexture = row["beardID"].text();
  look.height = heightFrom(row);
  if (split(hairColor, ",").size() == 4) look.hairColor = hairColor;
  look.somato = somatotypes[somatotypeFrom(row) - 1];
  return look;
}

struct KnownLooks {
  std::unordered_map<std::string, PlayerModelData> byModel;
};

}  // namespace

double heightFrom(const Value& modelRow) { return std::clamp(modelRow["height"].num(), 160.0, 210.0); }
int somatotypeFrom(const Value& modelRow) { return std::clamp(modelRow["somatotype"].toint(), 1, 3); }

std::string modelIdOrDefault(const std::string& modelID) {
  return tables()["CardModel"].has(modelID) ? modelID : "MPendrow01";
}

const PlayerModelData& createPlayerData(const std::string& modelID) {
  auto& knownLooks = service<KnownLooks>().byModel;
  const auto found = knownLooks.find(modelID);
  if (found != knownLooks.end()) return found->second;
  return knownLooks.emplace(modelID, lookOf(tables()["CardModel"][modelIdOrDefault(modelID)])).first->second;
}

PlayerModelData getRandomModelData() {
  const Hair hair = randomItem(hairs);
  return {.faceMesh = randomItem(faceMeshes),
          .faceTexture = pickFaceTexture(skinOf("C")),
          .hairMesh = hair.mesh,
          .hairTexture = hair.texture,
          .beardTexture = host().random.integer(1, 2) == 1 ? "Beard1" : "",
          .bodyTexture = "BodyC",
          .height = static_cast<double>(host().random.integer(170, 190)),
          .somato = randomItem(somatotypes)};
}

}  // namespace club
