// A footballer's face, hair and body
#pragma once

#include <string>

#include "libs/Value.h"

namespace club {

struct PlayerModelData {
  std::string faceMesh = "Face1", faceTexture = "FaceTexture1_B";
  bool removesFaceHair = false;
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

// These functions correct invalid values in a row of the table `CardModel`.
double heightFrom(const Value& modelRow);
int somatotypeFrom(const Value& modelRow);  // 1 thin, 2 normal, 3 strong

}  // namespace club
