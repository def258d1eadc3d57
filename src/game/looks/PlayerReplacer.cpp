#include "game/looks/PlayerReplacer.h"

#include <algorithm>

#include "game/club/KitTextures.h"
#include "game/looks/QualitySetting.h"
#include "host/Assets.h"
#include "libs/Debug.h"
#include "libs/Text.h"

namespace club {
namespace {

const std::string players = "Assets/MorvaneRes/Game/Models/Players/",
                  cloths = "Assets/MorvaneRes/Game/ClothMaker/Textures/";

Value asset(const std::string& folder, const std::string& id, const std::string& ending) {
  if (id.empty() || id == "null") return {};
  return players + folder + id + '/' + id + ending;
}

std::string levelOfDetail(bool isDetailed) { return isDetailed ? "_LOD1.prefab" : "_LOD2.prefab"; }

Value hairOf(const PlayerModelData& look) {
  if (look.hairMesh == "Hairless" || look.hairMesh == "Supershort") return {};
  const Value hair = asset("Hair/", look.hairMesh, ".prefab");
  if (hair.isAbsent() || assets().has(hair.text())) return hair;
  echoInfo("no hair " + hair.text());
  return {};
}

Value faceHairOf(const PlayerModelData& look) {
  const std::string textures = players + "Face/Textures/";
  if (look.faceHairTexID.empty()) return look.removesFaceHair ? Value() : Value(textures + "FaceHair.png");
  return textures + join(split(look.faceHairTexID, "Hair"), "Texture") + '/' + look.faceHairTexID + ".png";
}

Value bodyHairOf(const PlayerModelData& look) {
  if (look.bodyHairTexture.empty()) return players + "Body/Textures/BodyHair.png";
  return asset("Body/Textures/BodyHair/", look.bodyHairTexture, ".png");
}

struct PrintingStyle {
  std::string_view name;
  Vec3 backNumPos, trouNumPos;
  double numFrameX, numFrameY;
};
constexpr PrintingStyle printingStyles[] = {
    {"NormalStyle", {0.215, 0.705, 0.273}, {0.84, 0.08, 0.05}, 0, 0.73},
    {"BrennorStyle", {0.215, 0.7665, 0.273}, {0.84, 0.08, 0}, 0.0672, 0.73},
    {"TavelorStyle", {0.215, 0.705, 0.273}, {0.84, 0.08, 0.05}, 0, 0.73},
};
const PrintingStyle& styleOf(const std::string& name) {
  const auto* style = std::ranges::find(printingStyles, name, &PrintingStyle::name);
  return style == std::end(printingStyles) ? printingStyles[0] : *style;
}

Value listOf(const Vec3& place) { return Value::list({place.x, place.y, place.z}); }

}  // namespace

std::string bodyMeshPath(const std::string& somato, bool isDetailed) {
  return players + "Body/" + somato + "/Body_" + somato + levelOfDetail(isDetailed);
}

void replaceMesh(PlayerBuilder& model, const PlayerModelData& look, Detail detail) {
  const PerformanceLevel quality = getQualityLevel();
  const bool isDetailed = detail == Detail::Full || quality == PerformanceLevel::High;
  model.look = {{"face", asset("Face/", look.faceMesh, levelOfDetail(isDetailed))},
                {"faceTexture", asset("Face/Textures/", look.faceTexture, ".jpg")},
                {"faceHairTexture", faceHairOf(look)},
                {"hair", hairOf(look)},
                {"hairTexture", asset("Hair/Textures/", look.hairTexture, ".png")},
                {"hairColor", look.hairColor},
                {"beardTexture", asset("Beard/", look.beardTexture, ".png")},
                {"body", bodyMeshPath(look.somato, isDetailed)},
                {"height", look.height},
                {"bodyTexture", asset("Body/Textures/", look.bodyTexture, ".jpg")},
                {"bodyHairTexture", bodyHairOf(look)},
                {"isHairless", look.hairMesh == "Hairless"},
                {"quality", qualityName(quality)}};
}

void replaceKit(PlayerBuilder& model, const PrintedKit& kit) {
  const PerformanceLevel quality = getQualityLevel();
  const PrintingStyle& style = styleOf(kit.printingStyle);
  model.kit = {{"shirt", kit.shirt},
               {"nameNum", kit.nameNumTexture},
               {"cell", getUVWH(kit.place)},
               {"shading", cloths + "ClothMultiply/kit_shading_multiply.jpg"},
               {"normalMap", cloths + "Normalmap.tga"},
               {"backNumColor", kit.backNumColor},
               {"trouNumColor", kit.trouNumColor},
               {"illumination", kit.brightness},
               {"backNumPos", listOf(style.backNumPos)},
               {"trouNumPos", listOf(style.trouNumPos)},
               {"numFramePos", Value::list({style.numFrameX, style.numFrameY})},
               {"detailMap", quality == PerformanceLevel::Low ? Value() : Value(cloths + "Detailmap.jpg")},
               {"quality", qualityName(quality)}};
}

void switchMaterialQuality(PlayerBuilder& model, PerformanceLevel level) {
  for (const Value& part : {model.look, model.kit})
    if (part.isRecord()) part.set("quality", qualityName(level));
}

}  // namespace club
