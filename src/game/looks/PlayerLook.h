// A footballer's look, from the table `CardModel`. Missing details are random, but stay the same during the
// session.
#pragma once

#include <string>

namespace club {

struct PlayerModelData {
  std::string faceMesh = "Face1", faceTexture = "FaceTexture1_B";
  // Only used if `faceHairTexID` is empty. Despite the name, true means no facial hair.
  bool isUseFaceHair = false;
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
