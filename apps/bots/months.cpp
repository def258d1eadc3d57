// Plays a club day after day, and ends with 1 at the first thing that must not happen. Every week it tells how long an
// answer of the trial server takes by now. Whoever comes only every so many days sees more of the year in less time.
//
// The computer's date may be wrong at some starts: each year that is named is one, spread over the visits. 0 is a start
// with the right date, to compare what he has in the end.
//
// usage: months SEED VISITS [DAYS BETWEEN [YEAR]...]
#include "bots/Months.h"

#include <cstdint>
#include <exception>
#include <iostream>
#include <vector>

#include "emulator/harness/Console.h"
#include "trial/Folder.h"

constexpr int firstYear = 4;  // among the arguments

int main(int argc, char** argv) {
  if (argc < 3) {
    std::cerr << "usage: months SEED VISITS [DAYS BETWEEN [YEAR]...]\n";
    return 2;
  }
  using emulator::numberAt;
  const auto seed = numberAt<std::uint64_t>(argc, argv, 1, 1);
  const int visits = numberAt<int>(argc, argv, 2, 1, 1), between = numberAt<int>(argc, argv, 3, 1, 1);
  std::vector<int> years;
  for (int i = firstYear; i < argc; ++i) years.push_back(numberAt<int>(argc, argv, i, 0, 0));
  if (!std::freopen("/dev/null", "w", stdout)) return 1;  // the log; errors are told below
  const club::Folder folder;
  try {
    club::terminal::Months months(seed, folder.path, PROJECT_DIR, between);
    const int starts = static_cast<int>(years.size());
    for (int visit = 1, start = 0; visit <= visits; ++visit) {
      if (start < starts && visit > (start + 1) * visits / (starts + 1))
        months.startIn(years[static_cast<size_t>(start++)]);
      months.visit();
      if (visit % 7 == 1 || visit == visits) std::cerr << months.report() << '\n';
    }
  } catch (const std::exception& fault) {
    std::cerr << fault.what() << '\n';
    return 1;
  }
}
