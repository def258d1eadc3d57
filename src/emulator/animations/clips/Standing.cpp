// Clips of athletes who stand, wait, kick off or take a throw-in
#include "emulator/animations/clips/families.h"

namespace emulator::clips {
namespace {

// clang-format off
constexpr Row rows[] = {
    Row("A02", 24, 0.001, 0.006)         .enter(0).leave(0),
    Row("A01_2", 13, -0.081, -0.042)     .touch(2, 0.11, 0.37, 0.12, 0.37).enter(0).leave(0),
    Row("A01_4", 31, 0.011, -0.034)      .touch(0, 0.12, 0.41, 0.12, 0.41).touch(33, 0.13, 0.35, 0.12, 0.38).enter(0).leave(0),
    Row("A01_6", 5, -0.087, 0.032)       .withShortOverlap().touch(2, -0.33, 0.18, -0.3, 0.17).enter(0).leave(0),
    Row("A01_8", 17, 0.219, 1.805, 0.014).touch(0, 0.12, 0.42, 0.12, 0.42, 1.38).touch(12, 0.29, 2.6, 0.12, 0.85, 1.78).enter(0).leave(0),
    Row("A01_9", 15, -0.071, 0.89, 0.027).touch(0, -0.1, 0.42, -0.1, 0.42, 1.26).touch(9, -0.15, 1.37, -0.1, 0.58, 1.93).enter(0).leave(0),
    Row("A05_1", 6, 0.01, 0.19)          .enter(0).leave(0),
    Row("A05_2", 10, -0.426, 0.046)      .enter(0).leave(0),
    Row("A05_3", 10, 0.45, 0.02)         .enter(0).leave(0),
    Row("A05_4", 11, 0.03, -0.409)       .enter(0).leave(0),
    Row("A05_5", 16, 0.033, 0.721)       .enter(0).leave(0),
    Row("A05_6", 28, 0.12, -0.08)        .enter(0).leave(0).via(9, -0.12, 0.1).via(18, 0.14, 0.11),
    Row("A05_7", 31, -0.21, 0.1)         .enter(0).leave(0).via(10, 0.14, 0.08).via(20, -0.15, -0.12),
    Row("A05_8", 35, 0.04, 0.047)        .enter(0).leave(0).via(11, 0.14, -0.02).via(22, -0.03, 0.11),
    Row("A05_9", 26, 0.02, -0.157, 0.101).enter(0).leave(0).facing(1, 0.026).via(8, 0.15, -0.06).facing(13, 0.123).via(17, -0.1, -0.1),
    Row("A05_10", 27, -0.06, -0.19)      .enter(0).leave(0).via(9, 0.2, 0.1).via(18, -0.2, -0.05),
    Row("A05_11", 30, 0.17, 0.14)        .enter(0).leave(0).via(10, -0.22, 0.18).via(20, 0.23, -0.17),
    Row("A05_12", 33, -0.14, -0.05)      .enter(0).leave(0).via(11, 0.14, 0.09).via(22, -0.17, 0.09),
    Row("A05_13", 29, 0.05, 0.22)        .enter(0).leave(0).via(10, -0.12, 0.02).via(20, 0.1, 0.05),
};
// clang-format on

}  // namespace

constinit const std::span<const Row> standing = rows;

}  // namespace emulator::clips
