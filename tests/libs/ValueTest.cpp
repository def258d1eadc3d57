#include <gtest/gtest.h>

#include <cmath>

#include "libs/Value.h"

namespace club {
namespace {

TEST(Value, DistinguishesNumericFromTextKeysAndZeroFromFalse) {
  const Value record = {{6, "number"}, {"6", "text"}, {"no", false}, {"zero", 0}, {"empty", ""}};
  EXPECT_EQ(record[6].text(), "number");
  EXPECT_EQ(record["6"].text(), "text");
  EXPECT_TRUE(record["none"].isAbsent());
  EXPECT_FALSE(record["no"].isAbsent() || record["no"].isTruthy());
  EXPECT_NE(record["zero"], record["no"]);
}

TEST(Value, ZeroEmptyTextAndAbsentValuesCountAsFalse) {
  for (const Value& nothing : {Value(), Value(false), Value(0), Value("0"), Value("")})
    EXPECT_FALSE(nothing.isTruthy());
  for (const Value& something : {Value(true), Value(-1), Value("no"), Value::list(), Value::record()})
    EXPECT_TRUE(something.isTruthy());
}

static_assert(!std::is_assignable_v<Value, int>, "an assignment to `record[key]` would be lost");

TEST(Value, ConvertsNumericTextToNumbersAndOtherTextToZero) {
  const struct {
    Value value;
    double number;
  } cases[] = {{" 12.5 ", 12.5}, {"0x1F", 31}, {"-.5", -0.5}, {"+3", 3},    {"1e3", 1000},
               {"12a", 0},       {"inf", 0},   {"nan", 0},    {"0xnan", 0}, {"", 0},
               {"- 1", 0},       {"--1", 0},   {{}, 0},       {true, 0},    {Value::list({1}), 0}};
  for (const auto& c : cases) EXPECT_EQ(c.value.num(), c.number) << c.value.text();
}

TEST(Value, RoundsHalvesUp) {
  EXPECT_EQ(Value("2.5").toint(), 3);
  EXPECT_EQ(Value(-2.5).toint(), -2);
  EXPECT_EQ(Value(0.285 * 100).toint(), 29) << "0.285 * 100 is slightly less than 28.5";
  EXPECT_EQ(Value(1e300).toint() + Value(1e300).toint(), 2'000'000'000);
  EXPECT_EQ(Value(NAN).toint(), 0);
}

TEST(Value, PrintsNumbersWithoutUnnecessaryDigits) {
  EXPECT_EQ(Value(3.0).text(), "3");
  EXPECT_EQ(Value(-0.0).text(), "0");
  EXPECT_EQ(Value(0.1 + 0.2).text(), "0.3");
  EXPECT_EQ(Value(1234567890123456).text(), "1234567890123456");
}

TEST(Value, CopiesShareTheirContentsButClonesDoNot) {
  const Value player = {{"cards", Value::list({1, 2})}};
  const Value cards = player["cards"];
  cards.push(3);
  EXPECT_EQ(player["cards"].size(), 3);

  const Value own = player.clone();
  own["cards"].push(4);
  EXPECT_EQ(cards.size(), 3);
}

TEST(Value, PartsSharedWithinARecordStaySharedWithinItsClone) {
  const Value team = {{"name", "Reds"}};
  const Value match = {{"home", team}, {"winner", team}};
  match.set("self", match);
  const Value copy = match.clone();
  EXPECT_TRUE(copy["home"].isSameObject(copy["winner"]));
  EXPECT_FALSE(copy["home"].isSameObject(team));
  EXPECT_TRUE(copy["self"].isSameObject(copy));
  copy.set("self", {});  // breaks the cycle, which would never be freed
  match.set("self", {});
}

TEST(Value, FindsKeysInLargeRecordsAfterRemovals) {
  const Value record = Value::record();
  for (int i = 0; i < 1000; ++i) record.set("a key past the short form " + std::to_string(i), i);
  for (int i = 0; i < 1000; i += 2) record.set("a key past the short form " + std::to_string(i), {});
  record.set("a key past the short form 3", "three");
  record.set("new", 1);
  EXPECT_EQ(record.size(), 501);
  EXPECT_TRUE(record["a key past the short form 500"].isAbsent());
  EXPECT_EQ(record["a key past the short form 999"].num(), 999);
  std::vector<std::string> first;
  for (const auto& [key, value] : record.entries())
    if (first.size() < 2) first.push_back(value.text());
  EXPECT_EQ(first, (std::vector<std::string>{"1", "three"}));
}

TEST(Value, DistinguishesKeysThatDifferInASingleByte) {
  const Value record = Value::record();
  for (size_t size = 0; size <= 20; ++size) {
    const std::string key(size, 'a');
    record.set(key, size);
    EXPECT_EQ(Value(key).text(), key);
    for (size_t i = 0; i < size; ++i) {
      std::string other = key;
      other[i] = '\xC3';
      EXPECT_FALSE(record.has(other)) << size << ' ' << i;
      EXPECT_NE(Value(other), key);
    }
  }
  for (size_t size = 0; size <= 20; ++size) EXPECT_EQ(record[std::string(size, 'a')], size);
}

TEST(Value, EqualityIsDeepAndIgnoresKeyOrder) {
  EXPECT_EQ((Value{{"a", 1}, {"b", Value::list({1, "2"})}}), (Value{{"b", Value::list({1, "2"})}, {"a", 1}}));
  EXPECT_NE((Value{{"a", 1}}), (Value{{"b", 1}}));
  EXPECT_NE(Value::list(), Value::record());
}

TEST(Value, ANumberEqualsItsPrintedText) {
  EXPECT_EQ((Value{{"a", 1}}), (Value{{"a", "1"}}));
  EXPECT_EQ(Value("0.3"), Value(0.3));
  for (const char* other : {"01", "1.0", " 1", ""}) EXPECT_NE(Value(1), Value(other));
  EXPECT_NE(Value(0), Value(""));
}

TEST(Value, AListCanBeChangedWhileLoopingOverIt) {
  const Value list = Value::list({1, 2, 3});
  double sum = 0;
  for (const Value& item : list.items()) {
    sum += item.num();
    if (item == 1) list.push(10);
    if (item == 2) list.take(0);
  }
  EXPECT_EQ(sum, 13);  // the 3 has moved to a position that the loop had already read
}

TEST(Value, InvalidWritesThrowAnError) {
  EXPECT_THROW(Value().set("a", 1), ValueError);
  EXPECT_THROW(Value("text").push(1), ValueError);
  EXPECT_THROW(Value::list({1}).set(2, 1), ValueError);
  EXPECT_THROW(Value::record().set(Value(), 1), ValueError);
}

TEST(Value, StoresObjectsByReference) {
  struct Model : SharedObject {
    int level = 3;
  };
  const auto model = std::make_shared<Model>();
  const Value handed = Value::list({model});
  EXPECT_EQ(handed[0].as<Model>(), model);
  EXPECT_EQ(Value(5).as<Model>(), nullptr);
  EXPECT_EQ(model.use_count(), 2);
}

}  // namespace
}  // namespace club
