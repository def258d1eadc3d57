// Plays a club day after day, and ends with 1 at the first thing that must not happen. Every week it tells how long an
// answer of the trial server takes by now. Whoever comes only every so many days sees more of the year in less time.
//
// usage: months SEED VISITS [DAYS BETWEEN]
#include "terminal/Months.h"

#include <cstdlib>
#include <exception>
#include <iostream>

#include "trial/Folder.h"

int main(int argc, char** argv) {
  if (argc < 3 || argc > 4) {
    std::cerr << "usage: months SEED VISITS [DAYS BETWEEN]\n";
    return 2;
  }
  if (!std::freopen("/dev/null", "w", stdout)) return 1;  // the log; errors are told below
  const club::Folder folder;
  try {
    club::terminal::Months months(std::strtoull(argv[1], nullptr, 10), folder.path, PROJECT_DIR,
                                  argc > 3 ? std::atoi(argv[3]) : 1);
    for (int visit = 1; visit <= std::atoi(argv[2]); ++visit) {
      months.visit();
      if (visit % 7 == 1) std::cerr << months.report() << '\n';
    }
  } catch (const std::exception& fault) {
    std::cerr << fault.what() << '\n';
    return 1;
  }
}
