#include <gmock/gmock.h>

#include "support/Player.h"
#include "tessel/Audio.h"
#include "tessel/control/GradientTextButton.h"
#include "tessel/control/MusicManager.h"
#include "tessel/control/TypeWriter.h"
#include "tessel/control/refill.h"

namespace club {
namespace {

using testing::ElementsAre;

TEST(Music, KeepsPlayingIfTheNextScreenHasTheSameMusicGroup) {
  Client c;
  const auto player = audio().getPlayer();
  const auto enter = [&](const char* group, const MusicManager::Playlist& list) {
    c.open<MusicManager>(group, list);
    c.frames();
    return player->clip;
  };
  const std::string first = enter("BGM", {"a", "b", "c"});
  EXPECT_TRUE(player->isPlaying() && player->loop);
  EXPECT_EQ(enter("BGM", {"a", "b", "c", "d"}), first);
  EXPECT_EQ(enter("match", {"e"}), "e");
  EXPECT_EQ(enter("silence", {}), "e");
  EXPECT_FALSE(player->isPlaying());
}

TEST(Music, PlaysEveryTrackBeforeRepeatingOne) {
  Client c;
  c.open<MusicManager>("BGM", MusicManager::Playlist{"a", "b", "c"});
  c.frames();
  std::set<std::string> played{audio().getPlayer()->clip};
  for (int i = 0; i < 2; ++i) {
    MusicManager::play();
    played.insert(audio().getPlayer()->clip);
  }
  EXPECT_EQ(played.size(), 3);
}

TEST(TypeWriter, TypesOneLineAfterAnother) {
  Client c;
  const auto weather = c.open<Text>(), grass = c.open<Text>();
  const auto crest = c.open<Image>();
  bool done = false;
  launch([&]() -> Task<> {
    co_await revealLines({{{weather, "Rain"}, {crest, "crest.png"}}, {{grass, "草地"}}}, 0.125, 0.5);
    done = true;
  });
  c.seconds(0.25);
  EXPECT_EQ(weather->text(), "Rai");
  c.seconds(0.3);
  EXPECT_EQ(crest->sprite, "crest.png");
  EXPECT_EQ(grass->text(), "");
  c.seconds(0.6);
  EXPECT_EQ(grass->text(), "草");
  c.seconds(0.3);
  EXPECT_TRUE(done);
  EXPECT_EQ(grass->text(), "草地");
}

TEST(Refill, LeavesExactlyOneChildForEachListEntry) {
  struct Box : View {
    Ui<Text> name{this, "name"};
  };
  Client c;
  const auto parent = c.open<Node>();
  const auto fill = [&](const Value& names) {
    refill<Box>(*parent, names, [](Box& box, const Value& name) { box.name->set(name); });
    c.frames();
    std::vector<std::string> children;
    for (const auto& child : parent->children())
      children.push_back(child->objectName + ' ' + static_cast<Box&>(*child).name->text());
    return children;
  };
  EXPECT_THAT(fill(Value::list({"a", "b"})), ElementsAre("0 a", "1 b"));
  EXPECT_THAT(fill(Value::list({"c"})), ElementsAre("0 c"));
  EXPECT_THAT(fill({}), ElementsAre());
}

TEST(GradientTextButton, ChangesItsGradientWhilePressed) {
  Client c;
  const auto button = c.open<GradientTextButton>();
  const auto label = make<Text>();
  const std::vector<GradientStop> dark{{0, {0, 0, 0, 1}}};
  ButtonColorConfig::setGradientColor(*label, true);
  button->gradientText = {{label, label->gradient, dark}};
  c.frames(3);
  button->onPointerDown({});
  EXPECT_EQ(label->gradient, dark);
  button->onPointerUp({});
  EXPECT_EQ(label->gradient.size(), 2);
}

}  // namespace
}  // namespace club
