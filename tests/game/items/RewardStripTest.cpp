#include "game/items/RewardStrip.h"
#include "support/Client.h"

namespace club {
namespace {

struct Task : View {
  Ui<RewardStrip> rewards{this, "rewards"};
};

struct Tasks : testing::Test {
  Client c;
  std::shared_ptr<ListView<Task>> tasks = c.open<ListView<Task>>();
  Tasks() {
    const Value items = Value::list();
    for (int id = 1; id <= 12; ++id) items.push({{"id", 1000 + id}, {"num", 2}});
    tasks->objectName = "tasks";
    tasks->fill = [items](Task& row) { row.rewards->initView({{"item", items}}); };
    tasks->refresh(Value::list(std::vector<Value>(30, 1)));
    c.frames(3);
  }
};

TEST_F(Tasks, DraggingATasksRewardsAlsoScrollsTheTaskList) {
  EXPECT_EQ(c.text("tasks/0/addNumText"), "x2");
  c.drag("tasks/0/rewards", {-250, 50});
  EXPECT_GT(tasks->getItem(0)->rewards->getScrollNormalizedPos(), 0);
  EXPECT_LT(tasks->getScrollNormalizedPos(), 1);
}

}  // namespace
}  // namespace club
