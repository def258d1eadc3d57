// Every change to a value is recorded, and can be undone.
#include <gtest/gtest.h>

#include <algorithm>
#include <functional>
#include <optional>
#include <stdexcept>

#include "libs/ChangeRecorder.h"
#include "libs/Order.h"

namespace club {
namespace {

struct RecordedChanges : testing::Test {
  const Value club = {{"money", 100}, {"cards", Value::list({{{"lvl", 1}}, {{"lvl", 2}}, {{"lvl", 3}}})}},
              cards = club["cards"], first = cards[0];
};

TEST_F(RecordedChanges, CanBeUndoneEvenInNestedValues) {
  const Value before = club.clone();
  const std::function<void()> all[] = {[&] { club.set("money", 50); },
                                       [&] { club.set("debts", 50); },
                                       [&] { club.take("money"); },
                                       [&] { club.clear(); },
                                       [&] { first.set("lvl", 99); },
                                       [&] { cards.push(4); },
                                       [&] { cards.insert(1, 4); },
                                       [&] { cards.set(1, 4); },
                                       [&] { cards.take(0).set("lvl", 99); },
                                       [&] { cards.clear(); },
                                       [&] { std::ranges::reverse(cards.mutableElements()); },
                                       [&] {
                                         const Value fresh = {{"lvl", 4}};
                                         cards.push(fresh);
                                         fresh.set("lvl", 5);
                                       }};
  for (size_t i = 0; i < std::size(all); ++i) {
    const ChangeRecorder changes;
    all[i]();
    EXPECT_TRUE(changes.hasChanges()) << i;
    changes.undo();
    EXPECT_EQ(club, before) << i;
    EXPECT_FALSE(changes.hasChanges()) << i;
  }
  EXPECT_TRUE(club["cards"].isSameObject(cards) && cards[0].isSameObject(first))
      << "undo must restore the objects themselves, not copies";
}

TEST_F(RecordedChanges, RestoringTheOldValuesCountsAsNoChange) {
  const ChangeRecorder changes;
  club.set("money", 50);
  club.set("money", 100);
  first.set("lvl", 1);
  std::ranges::sort(cards.mutableElements(), {}, numericField("lvl"));
  const Value own = {{"made", "since"}};
  own.set("lvl", 7);
  EXPECT_FALSE(changes.hasChanges());
  first.set("lvl", 2);
  EXPECT_FALSE(changes.hasChanges(first)) << "only changes to the list itself count";
  EXPECT_TRUE(changes.hasChanges());
}

TEST_F(RecordedChanges, AreUndoneOnlyBackToTheLastCommit) {
  ChangeRecorder changes;
  club.set("money", 50);
  const Value fresh = {{"lvl", 4}};
  cards.push(fresh);
  changes.commit();
  const Value kept = club.clone();
  club.set("money", 10);
  fresh.set("lvl", 5);
  cards.clear();
  changes.undo();
  EXPECT_EQ(club, kept);
  EXPECT_TRUE(changes.hasChanges()) << "changes before `commit` still count";
}

TEST_F(RecordedChanges, CannotBeUndoneOnceTheirRecorderIsGone) {
  std::optional<ChangeRecorder> changes(std::in_place);
  club.set("money", 50);
  changes.reset();
  changes.emplace();
  EXPECT_FALSE(changes->hasChanges());
  club.set("money", 10);
  changes->undo();
  EXPECT_EQ(club["money"], 50);
}

TEST_F(RecordedChanges, ARehearsalChangesNothing) {
  const Value before = club.clone();
  const auto pay = [&] {
    club.add("money", -30);
    first.set("lvl", 2);
    if (club["money"].num() < 0) throw std::runtime_error("too expensive");
  };
  ChangeRecorder changes;
  for (int payment = 1; payment <= 3; ++payment) {
    const Value beforeRehearsal = club.clone();
    rehearse(pay);
    EXPECT_EQ(club, beforeRehearsal);
    pay();
  }
  EXPECT_THROW(rehearse(pay), std::runtime_error);
  EXPECT_EQ(club["money"], 10);
  changes.undo();
  EXPECT_EQ(club, before) << "changes before and after a rehearsal are undone in the right order";
  EXPECT_FALSE(changes.hasChanges());
}

}  // namespace
}  // namespace club
