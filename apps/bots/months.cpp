// Simulates a player who visits the club regularly, and stops at the first failed check.
//
//   usage: months SEED VISITS [DAYS_BETWEEN [YEAR]...]
//
// For each YEAR, starts the game once with the clock set to that year.
#include <cstdint>
#include <exception>
#include <iostream>
#include <vector>

#include "bots/RegularVisitor.h"
#include "emulator/harness/Console.h"
#include "trial/TemporaryFolder.h"

constexpr int firstYear = 4;  // index of the first YEAR argument

int main(int argc, char** argv) {
  if (argc < 3) {
    std::cerr << "usage: months SEED VISITS [DAYS_BETWEEN [YEAR]...]\n";
    return 2;
  }
  using emulator::numberArgument;
  const auto seed = numberArgument<std::uint64_t>(argc, argv, 1, 1);
  const int visits = numberArgument<int>(argc, argv, 2, 1, 1),
            between = numberArgument<int>(argc, argv, 3, 1, 1);
  std::vector<int> years;
  for (int i = firstYear; i < argc; ++i) years.push_back(numberArgument<int>(argc, argv, i, 0, 0));
  club::bots::discardLog();
  const club::TemporaryFolder folder;
  try {
    club::bots::RegularVisitor months(seed, folder.path, PROJECT_DIR, between);
    const int starts = static_cast<int>(years.size());
    for (int visit = 1, start = 0; visit <= visits; ++visit) {
      if (start < starts && visit > (start + 1) * visits / (starts + 1))
        months.restartWithWrongYear(years[static_cast<size_t>(start++)]);
      months.visit();
      if (visit % 7 == 1 || visit == visits) std::cerr << months.report() << '\n';
    }
  } catch (const std::exception& fault) {
    std::cerr << fault.what() << '\n';
    return 1;
  }
}
