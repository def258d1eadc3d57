// Puts face, hair, body and kit on the model of a footballer:
//
//   replaceMesh(*player, createPlayerData(card["modelID"].text()));
//   replaceKitNew(*player, {.shirt = co_await generateBaseTexture(kit), ...});
#pragma once

#include "core/Device.h"
#include "game/looks/PlayerLook.h"
#include "host/PlayerBuilder.h"

namespace club {

enum class Detail { ByQuality, Full };

void replaceMesh(PlayerBuilder& model, const PlayerModelData& look, Detail detail = Detail::ByQuality);
std::string bodyMesh(const std::string& somato, bool isDetailed);

struct KitParts {
  Value shirt;      // textures of `club/KitTextures.h`
  Value nameNum{};  // absent for the one that the model comes with
  int place = 1;    // in the squad, which says which name and number are his
  Value backNumColor, trouNumColor;
  std::string printingStyle{};  // where name and number stand; "" for the usual one
};
void replaceKitNew(PlayerBuilder& model, const KitParts& parts);

void switchMaterialQuality(PlayerBuilder& model, DeviceLevel level);

}  // namespace club
