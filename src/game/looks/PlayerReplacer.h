// Sets the face, hair, body and kit of a footballer's model:
//
//   replaceMesh(*player, createPlayerData(card["modelID"].text()));
//   replaceKit(*player, {.shirt = co_await generateBaseTexture(kit), ...});
#pragma once

#include "core/Device.h"
#include "game/looks/PlayerLook.h"
#include "host/PlayerBuilder.h"

namespace club {

enum class Detail { ByQuality, Full };

void replaceMesh(PlayerBuilder& model, const PlayerModelData& look, Detail detail = Detail::ByQuality);
std::string bodyMeshPath(const std::string& somato, bool isDetailed);

struct PrintedKit {
  Value shirt;
  Value nameNumTexture{};
  int place = 1;  // the footballer's index in the squad, from 1
  Value backNumColor, trouNumColor;
  std::string printingStyle{};
  double brightness = 110 / 255.0;  // lower in bad weather
};
void replaceKit(PlayerBuilder& model, const PrintedKit& kit);

void switchMaterialQuality(PlayerBuilder& model, PerformanceLevel level);

}  // namespace club
