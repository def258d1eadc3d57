// How a footballer looks. A card's model says it; what that leaves open is drawn once, so that he looks the
// same all session long.
#pragma once

#include <string>

namespace club {

// Ids of assets, "" for none
struct PlayerModelData {
  std::string faceMesh = "Face1", faceTexture = "FaceTexture1_B";
  bool isUseFaceHair = false;  // then there is none unless it's given
  std::string faceHairTexID{};
  std::string hairMesh{}, hairTexture{};
  std::string hairColor = black;
  std::string beardTexture{};
  std::string bodyTexture = "Body1", bodyHairTexture{};
  double height = 180;  // cm
  std::string somato = "Normal";

  static constexpr const char* black = "0.071,0.031,0.012,1";
};

std::string existingModel(const std::string& modelID);  // another one stands for those that the tables lack
const PlayerModelData& createPlayerData(const std::string& modelID);
PlayerModelData getRandomModelData();  // for referees: another one with every call

}  // namespace club
