#include <gtest/gtest.h>

#include "support/Client.h"
#include "tessel/SceneStack.h"
#include "tessel/View.h"

namespace club {
namespace {

constexpr const char* rowPrefab = "Assets/Tests/Row.prefab";

struct Row : View {
  Ui<Text> label{this, "label"};
  virtual std::string edition() { return "base"; }
  Row() { canvas = std::make_unique<Canvas>(); }
};
REGISTER_VIEW(Row, "tests/Row", rowPrefab);

struct OtherRow : Row {
  std::string edition() override { return "other"; }
};
REGISTER_VIEW(OtherRow, "tests.Row", "Assets/Tests/OtherRow.prefab", "other");

struct Table : View {
  Ui<Row> first{this, "first"};
};

TEST(Resources, MakeThePrefabsView) {
  Client c;
  const auto row = res().instantiate<Row>(rowPrefab);
  ASSERT_NE(row, nullptr);
  EXPECT_EQ(row->name, "Row");
  EXPECT_EQ(row->canvas->camera, "UICamera");
  EXPECT_NE(row->find("label"), nullptr);
  EXPECT_EQ(res().instantiate<Row>("Assets/Tests/Effect.prefab"), nullptr) << "a plain object is no row";
  c.host().assets.remove(rowPrefab);
  EXPECT_EQ(res().instantiate(rowPrefab), nullptr);
}

TEST(Resources, AnEditionTakesOverPrefabsAndParts) {
  HostOptions options;
  options.flags = {"other"};
  Client c(std::move(options));
  EXPECT_EQ(res().instantiate<Row>(rowPrefab)->edition(), "other");
  EXPECT_EQ(modules().make<Row>("tests.Row")->edition(), "other");
  EXPECT_EQ(c.open<Table>()->first->edition(), "other");
}

TEST(Resources, CountWhoKeepsAnAssetLoaded) {
  Client c;
  res().cacheRes("a");
  res().cacheRes("a");
  res().uncacheRes("a");
  EXPECT_TRUE(res().isCached("a"));
  res().uncacheRes("a");
  res().uncacheRes("a");
  EXPECT_FALSE(res().isCached("a"));
}

TEST(Resources, DestroyAllSparesWhatOnlyARestartEnds) {
  Client c;
  const auto scene = c.open<Node>(), kept = c.open<Node>(), forGood = c.open<Node>();
  res().keepAcrossScenes(*kept);
  res().keepAcrossScenesAndDestroyAll(*forGood);
  res().loadScene(rowPrefab);
  c.frames();
  EXPECT_TRUE(scene->gone() && !kept->gone());
  res().destroyAll();
  EXPECT_TRUE(kept->gone() && !forGood->gone());
  res().saveCurObjects();
  const auto later = c.open<Node>();
  res().destroyAllExceptSaved();
  EXPECT_TRUE(later->gone() && !forGood->gone());
}

TEST(Resources, ADeepCollectionTakesThreeRounds) {
  Client c;
  int64_t done = 0;
  res().collectGarbageDeep([&] { done = gameClock().frame; });
  c.frames(10);
  EXPECT_EQ(done, 3);
}

}  // namespace
}  // namespace club
