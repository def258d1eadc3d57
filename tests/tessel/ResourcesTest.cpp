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
  const auto row = res().Instantiate<Row>(rowPrefab);
  ASSERT_NE(row, nullptr);
  EXPECT_EQ(row->name, "Row");
  EXPECT_EQ(row->canvas->camera, "UICamera");
  EXPECT_NE(row->find("label"), nullptr);
  EXPECT_EQ(res().Instantiate<Row>("Assets/Tests/Effect.prefab"), nullptr) << "a plain object is no row";
  c.host().assets.remove(rowPrefab);
  EXPECT_EQ(res().Instantiate(rowPrefab), nullptr);
}

TEST(Resources, AnEditionTakesOverPrefabsAndParts) {
  HostOptions options;
  options.flags = {"other"};
  Client c(std::move(options));
  EXPECT_EQ(res().Instantiate<Row>(rowPrefab)->edition(), "other");
  EXPECT_EQ(modules().make<Row>("tests.Row")->edition(), "other");
  EXPECT_EQ(c.open<Table>()->first->edition(), "other");
}

TEST(Resources, CountWhoKeepsAnAssetLoaded) {
  Client c;
  res().CacheRes("a");
  res().CacheRes("a");
  res().UncacheRes("a");
  EXPECT_TRUE(res().isCached("a"));
  res().UncacheRes("a");
  res().UncacheRes("a");
  EXPECT_FALSE(res().isCached("a"));
}

TEST(Resources, DestroyAllSparesWhatOnlyARestartEnds) {
  Client c;
  const auto scene = c.open<Node>(), kept = c.open<Node>(), forGood = c.open<Node>();
  res().KeepAcrossScenes(*kept);
  res().KeepAcrossScenesAndDestroyAll(*forGood);
  res().LoadScene(rowPrefab);
  c.frames();
  EXPECT_TRUE(scene->gone() && !kept->gone());
  res().DestroyAll();
  EXPECT_TRUE(kept->gone() && !forGood->gone());
  res().SaveCurObjects();
  const auto later = c.open<Node>();
  res().DestroyAllExceptSaved();
  EXPECT_TRUE(later->gone() && !forGood->gone());
}

TEST(Resources, ADeepCollectionTakesThreeRounds) {
  Client c;
  int64_t done = 0;
  res().CollectGarbageDeep([&] { done = gameClock().frame; });
  c.frames(10);
  EXPECT_EQ(done, 3);
}

}  // namespace
}  // namespace club
