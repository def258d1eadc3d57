// Plays a club day after day, and ends with 1 at the first thing that must not happen. Every week it tells how long an
// answer of the trial server takes by now. Whoever comes only every so many days sees more of the year in less time.
//
// The computer's date may be wrong at some starts: each year that is named is one, spread over the visits. 0 is a start
// with the right date, to compare what he has in the end.
//
// usage: months SEED VISITS [DAYS BETWEEN [YEAR]...]
#include "players/Months.h"

#include <algorithm>
#include <cstdlib>
#include <exception>
#include <iostream>

#include "trial/Folder.h"

constexpr int firstYear = 4;  // among the arguments

int main(int argc, char** argv) {
  if (argc < 3) {
    std::cerr << "usage: months SEED VISITS [DAYS BETWEEN [YEAR]...]\n";
    return 2;
  }
  if (!std::freopen("/dev/null", "w", stdout)) return 1;  // the log; errors are told below
  const club::Folder folder;
  try {
    club::terminal::Months months(std::strtoull(argv[1], nullptr, 10), folder.path, PROJECT_DIR,
                                  argc > 3 ? std::atoi(argv[3]) : 1);
    const int visits = std::atoi(argv[2]), starts = std::max(0, argc - firstYear);
    for (int visit = 1, start = 0; visit <= visits; ++visit) {
      if (start < starts && visit > (start + 1) * visits / (starts + 1))
        months.startIn(std::atoi(argv[firstYear + start++]));
      months.visit();
      if (visit % 7 == 1 || visit == visits) std::cerr << months.report() << '\n';
    }
  } catch (const std::exception& fault) {
    std::cerr << fault.what() << '\n';
    return 1;
  }
}
