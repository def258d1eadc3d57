#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "core/Tables.h"
#include "game/looks/PlayerReplacer.h"
#include "host/Host.h"
#include "support/Client.h"
#include "tessel/StoreKeys.h"

namespace club {
namespace {

using testing::AnyOf, testing::HasSubstr;

const std::string players = "Assets/MorvaneRes/Game/Models/Players/";

struct FootballerLooks : testing::Test {
  Client c;
  PlayerBuilder model;

  // Looks up a model whose row has only these fields
  static const PlayerModelData& lookOf(const std::string& id, const Value& row) {
    tables()["CardModel"].set(id, row);
    return createPlayerData(id);
  }
};

}  // namespace

TEST_F(FootballerLooks, AFootballersRandomlyChosenFaceAndHairNeverChange) {
  int bald = 0;
  for (int i = 0; i < 200; ++i) {
    const std::string id = "drawn" + std::to_string(i);
    const PlayerModelData look = lookOf(id, {{"bodyTextureID", "6"}});
    EXPECT_THAT(look.faceTexture,
                AnyOf("FaceTexture2_F", "FaceTexture11_F", "FaceTexture19_F", "FaceTexture20_F"));
    EXPECT_EQ(look.bodyTexture, "Body6");
    EXPECT_EQ(look.hairMesh.empty(), look.hairTexture.empty());
    EXPECT_EQ(createPlayerData(id).hairMesh, look.hairMesh);
    EXPECT_EQ(createPlayerData(id).faceTexture, look.faceTexture);
    if (look.hairMesh.empty()) ++bald;
  }
  EXPECT_GT(bald, 5);
  EXPECT_LT(bald, 40);
}

TEST_F(FootballerLooks, CorrectsInvalidHeightsBuildsAndHairColours) {
  const PlayerModelData &small = lookOf("small", {{"height", 150}, {"hairColor", "1,1,1"}}),
                        &tall =
                            lookOf("tall", {{"height", 220}, {"somatotype", 5}, {"hairColor", "1, 0, 0, 1"}});
  EXPECT_EQ(small.height, 160);
  EXPECT_EQ(small.somato, "Thin");
  EXPECT_EQ(small.hairColor, PlayerModelData::black);
  EXPECT_EQ(tall.height, 210);
  EXPECT_EQ(tall.somato, "Strong");
  EXPECT_EQ(tall.hairColor, "1, 0, 0, 1");
  EXPECT_EQ(createPlayerData("nobody").height, createPlayerData("MPendrow01").height);
}

TEST_F(FootballerLooks, VeryShortHairHasATextureButNoMesh) {
  const struct {
    const char* mesh;
    bool hasMesh, isHairless;
  } cases[] = {
      {"Hair4", true, false}, {"Supershort", false, false}, {"Hairless", false, true}, {"", false, false}};
  for (const auto& [mesh, hasMesh, isHairless] : cases) {
    replaceMesh(model, {.hairMesh = mesh, .hairTexture = "HairTexture2"});
    EXPECT_EQ(model.look.has("hair"), hasMesh) << mesh;
    EXPECT_EQ(model.look["isHairless"], isHairless) << mesh;
    EXPECT_EQ(model.look["hairTexture"], players + "Hair/Textures/HairTexture2/HairTexture2.png");
  }
  assets().remove(players + "Hair/Hair4/Hair4.prefab");
  replaceMesh(model, {.hairMesh = "Hair4"});
  EXPECT_FALSE(model.look.has("hair"));
}

TEST_F(FootballerLooks, TheDefaultFacialHairCanBeReplacedOrRemoved) {
  replaceMesh(model, {});
  EXPECT_EQ(model.look["faceHairTexture"], players + "Face/Textures/FaceHair.png");
  replaceMesh(model, {.removesFaceHair = true});
  EXPECT_FALSE(model.look.has("faceHairTexture"));
  replaceMesh(model, {.faceHairTexID = "FaceHair3"});
  EXPECT_EQ(model.look["faceHairTexture"], players + "Face/Textures/FaceTexture3/FaceHair3.png");
}

TEST_F(FootballerLooks, TheLevelOfDetailDependsOnTheQualitySetting) {
  const struct {
    const char* quality;
    Detail detail;
    const char* body;
    bool hasDetailMap;
  } cases[] = {{"high", Detail::ByQuality, "Body_Normal_LOD1", true},
               {"middle", Detail::ByQuality, "Body_Normal_LOD2", true},
               {"low", Detail::ByQuality, "Body_Normal_LOD2", false},
               {"low", Detail::Full, "Body_Normal_LOD1", false}};
  for (const auto& [quality, detail, body, hasDetailMap] : cases) {
    stored::GraphicsQuality.set(quality);
    replaceMesh(model, {}, detail);
    replaceKit(model, {});
    EXPECT_THAT(model.look["body"].text(), HasSubstr(body)) << quality;
    EXPECT_EQ(model.kit.has("detailMap"), hasDetailMap) << quality;
    EXPECT_EQ(model.kit["quality"], quality);
  }
}

TEST_F(FootballerLooks, NumbersHaveTheirPlaceInEachPrintingStyle) {
  replaceKit(model, {.place = 6, .printingStyle = "BrennorStyle"});
  EXPECT_EQ(model.kit["backNumPos"], Value::list({0.215, 0.7665, 0.273}));
  EXPECT_EQ(model.kit["cell"]["v"], 0.25);
  replaceKit(model, {});
  EXPECT_EQ(model.kit["backNumPos"], Value::list({0.215, 0.705, 0.273}));
}

}  // namespace club
