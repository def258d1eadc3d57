#include <gtest/gtest.h>

#include <algorithm>

#include "host/Controls.h"
#include "support/Client.h"
#include "terminal/ParsedLine.h"

namespace club::terminal {
namespace {

Choice choice(const char* number, const char* label, const std::vector<std::string>& row = {},
              const std::shared_ptr<View>& view = std::make_shared<View>(), const char* value = "") {
  Cells cells;
  for (const std::string& text : row) cells.push_back(cellFromLabel(text));
  return {.view = view,
          .label = cellFromLabel(label),
          .key = number,
          .value = value,
          .number = number,
          .cellsInRow = std::move(cells)};
}

struct TypedLine : testing::Test {
  Client c;
  std::vector<Choice> choices{choice("1", "tactics (!)"),
                              choice("2", "team name", {}, std::make_shared<InputField>(), "\"Lions\""),
                              choice("3", "reward"),
                              choice("4", "rewards of the season"),
                              choice("5a", "buy", {"Milk", "price 5"}),
                              choice("5b", "give", {"Milk", "price 5"}),
                              choice("6", "buy", {"(new)", "Old bread", "price 2"}),
                              choice("7", "", {"1-1", "(chosen)"}),
                              choice("8", "", {"Ann Lee", "CFW"}),
                              choice("9", "", {"Talmira League"}),
                              choice("10", "", {"League"}),
                              choice("11", "", {"pass", "Bo Berg", "45%"}),
                              choice("12", "", {"pass", "Di Bergen", "9%"}),
                              choice("u", "", {"dribble", "up", "60%"}),
                              choice("ul", "", {"dribble", "up left", "70%"}),
                              choice("13", "", {"60 Diamonds", "price 8"}),
                              choice("14", "", {"10X Ticket", "price 8"}),
                              choice("14a", "take", {"10X Ticket", "price 8"}),
                              choice("15", "", {"7X Ticket", "price 5"}),
                              choice("16", "", {"7X Ticket", "price 6"}),
                              choice("18", "left back stays", {}, std::make_shared<Toggle>(), "off"),
                              choice("19", "left back stays behind"),
                              choice("20", "sell", {"Cheese (next step)", "price 3"}),
                              choice("21", "(chosen) heading 3"),
                              choice("", "close")};
};

TEST_F(TypedLine, SelectsAChoiceByItsNumberOrName) {
  struct Case {
    const char *line, *found, *rest = "";
  };
  for (const auto& [line, found, rest] : {Case{"1", "1"},
                                          {"tact", "1"},
                                          {"Tactics", "1"},
                                          {"3", "3"},
                                          {"reward", "3"},
                                          {"rewards", "4"},
                                          {"5b", "5b"},
                                          {"milk buy", "5a"},
                                          {"give", "5b"},
                                          {"old", "6"},
                                          {"1-1", "7"},
                                          {"ann", "8"},
                                          {"lee", "8"},
                                          {"league", "10"},
                                          {"clo", ""},
                                          {"2 The Cats", "2", "The Cats"},
                                          {"team name Cats", "2", "Cats"},
                                          {"ann hold", "8", "hold"},
                                          {"left back stays on", "18", "on"},
                                          {"pass berg", "11"},
                                          {"pass bo", "11"},
                                          {"bergen", "12"},
                                          {"pass 12", "12"},
                                          {"u", "u"},
                                          {"dribble up", "u"},
                                          {"up left", "ul"},
                                          {"5 give", "5b"},
                                          {"60 diamonds", "13"},
                                          {"10x", "14"},
                                          {"10x ticket price 8", "14"},
                                          {"10x take", "14a"}}) {
    const ParsedLine is = parseLine(choices, line);
    ASSERT_TRUE(is.choice) << line << ": " << is.problem;
    EXPECT_EQ(is.choice->number, found) << line;
    EXPECT_EQ(is.argument, rest) << line;
  }
}

TEST_F(TypedLine, IsRejectedWithAReasonIfAmbiguousOrUnknown) {
  for (const auto& [line, problem] : {std::pair{"17", "Nothing here is called 17."},
                                      {"60", "Nothing here is called 60."},
                                      // although "Old bread" begins with it
                                      {"o", "Nothing here is called o."},
                                      {"pass", "Which one: 11 pass, 12 pass?"},
                                      {"5", "Which one: 5a Milk buy, 5b Milk give?"},
                                      {"buy", "Which one: 5a Milk buy, 6 Old bread buy?"},
                                      {"rew", "Which one: 3 reward, 4 rewards of the season?"},
                                      {"ann lie", "Nothing here is called \"ann lie\"."},
                                      {"rewards of milk", "Nothing here is called \"rewards of milk\"."},
                                      {"7x", "Which one: 15 7X Ticket, 16 7X Ticket?"},
                                      {"tictacs", "Nothing here is called \"tictacs\"."}}) {
    const ParsedLine is = parseLine(choices, line);
    EXPECT_FALSE(is.choice) << line;
    EXPECT_EQ(is.problem, problem);
  }
}

}  // namespace
}  // namespace club::terminal
