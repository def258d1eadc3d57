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

TEST(Resources, InstantiatingAPrefabCreatesItsRegisteredView) {
  Client c;
  const auto row = resources().instantiate<Row>(rowPrefab);
  ASSERT_NE(row, nullptr);
  EXPECT_EQ(row->objectName, "Row");
  EXPECT_EQ(row->canvas->camera, "UICamera");
  EXPECT_NE(row->find("label"), nullptr);
  EXPECT_EQ(resources().instantiate<Row>("Assets/Tests/Effect.prefab"), nullptr)
      << "a plain object must not be returned as a row";
  c.host().assets.remove(rowPrefab);
  EXPECT_EQ(resources().instantiate(rowPrefab), nullptr);
}

TEST(Resources, AnEditionSpecificViewReplacesTheDefaultEvenInNestedPrefabs) {
  HostOptions options;
  options.flags = {"other"};
  Client c(std::move(options));
  EXPECT_EQ(resources().instantiate<Row>(rowPrefab)->edition(), "other");
  EXPECT_EQ(modules().make<Row>("tests.Row")->edition(), "other");
  EXPECT_EQ(c.open<Table>()->first->edition(), "other");
}

TEST(Resources, DestroyAllKeepsOnlyObjectsMarkedToSurviveIt) {
  Client c;
  const auto scene = c.open<Node>(), kept = c.open<Node>(), forGood = c.open<Node>();
  resources().keepAcrossScenes(*kept);
  resources().keepUntilRestart(*forGood);
  scenes().loadScene(rowPrefab);
  c.frames();
  EXPECT_TRUE(scene->isDestroyed() && !kept->isDestroyed());
  resources().destroyAll();
  EXPECT_TRUE(kept->isDestroyed() && !forGood->isDestroyed());
}

TEST(Resources, ADeepGarbageCollectionTakesThreeFrames) {
  Client c;
  int64_t done = 0;
  resources().collectGarbageDeep([&] { done = hostTime().frame; });
  c.frames(10);
  EXPECT_EQ(done, 3);
}

}  // namespace
}  // namespace club
