// Arguments of the developers' programs
#include <gtest/gtest.h>

#include "emulator/harness/Console.h"

namespace emulator {
namespace {

char program[] = "program";

TEST(Arguments, AnInvalidNumberEndsTheProgramWithAnError) {
  const auto read = [](const char* text) {
    std::string typed = text;
    char* words[] = {program, typed.data()};
    std::exit(numberArgument<int>(2, words, 1, 0, 1) == 7 ? 0 : 1);
  };
  EXPECT_EXIT(read("7"), testing::ExitedWithCode(0), "");
  for (const char* text : {"", "x", "7x", "7 ", "0", "-7", "7.5", "99999999999"})
    EXPECT_EXIT(read(text), testing::ExitedWithCode(2), "program: no such number: " + std::string(text))
        << text;
}

TEST(Arguments, NumbersCanBeFractionalOrOmitted) {
  char half[] = "0.5";
  char* words[] = {program, half};
  EXPECT_EQ(numberArgument<double>(2, words, 1, 1), 0.5);
  EXPECT_EQ(numberArgument<double>(2, words, 2, 1), 1);
}

}  // namespace
}  // namespace emulator
