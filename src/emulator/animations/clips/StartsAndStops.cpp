// Clips of athletes who start running, slow down or stop
#include "emulator/animations/clips/families.h"

namespace emulator::clips {
namespace {

// clang-format off
constexpr RecordedFrame recordedPC002[] = {
    {-0.009, 0.248, -0.127}, {0.015, 0.501, -0.106}, {0.038, 0.979, -0.293}, {0.128, 1.485, 0.138},
};

constexpr RecordedFrame recordedP31[] = {
    {0.038, 0.294, 0}, {0.048, 0.59, 0}, {0.052, 0.874, 0}, {0.057, 1.127, 0},
    {0.065, 1.31, 0}, {0.059, 1.509, 0}, {0.06, 1.623, 0}, {0.061, 1.701, 0},
    {0.06, 1.738, 0}, {0.052, 1.757, 0},
};

constexpr Row rows[] = {
    Row("P1_2", 5, -0.076, 0.046)         .enter(0).leave(0),
    Row("P2_2", 5, -0.018, 0.524)         .enter(0).leave(2.9).via(4, -0.013, 0.239),
    Row("P3_5", 4, -0.072, 1.129),
    Row("P_C001", 3, 0.02, 0.78, -0.224)  .touch(2, 0.08, 0.85, 0.02, 0.39),
    Row("P_C002", 2, 0.015, 0.501, -0.106).touch(2, 0.15, 0.86, 0.1, 0.38).recorded(recordedPC002),
    Row("P_B001", 7, 0.009, 0.047)        .withShortOverlap().enter(0).leave(0),
    Row("P_B002", 5, -0.089, 0.08)        .withShortOverlap().enter(0).leave(0),
    Row("P3_1", 8, 0.061, 1.701)          .recorded(recordedP31),
};
// clang-format on

}  // namespace

constinit const std::span<const Row> startsAndStops = rows;

}  // namespace emulator::clips
