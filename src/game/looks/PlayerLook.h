// A footballer's face, hair and body
#pragma once

#include <string>

namespace club {

struct PlayerModelData {
  std::string faceMesh = "Face1", faceTexture = "FaceTexture1_B";
  bool isUseFaceHair = false;  // despite its name, `true` removes the default facial hair
  std::string faceHairTexID{};
  std::string hairMesh{}, hairTexture{};
  std::string hairColor = black;
  std::string beardTexture{};
  std::string bodyTexture = "Body1", bodyHairTexture{};
  double height = 180;  // in cm
  std::string somato = "Normal";

  static constexpr const char* black = "0.071,0.031,0.012,1";
};

std::string modelIdOrDefault(const std::string& modelID);
const PlayerModelData& createPlayerData(const std::string& modelID);
PlayerModelData getRandomModelData();

}  // namespace club
